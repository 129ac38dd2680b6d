/*
 * Lays out the ranking popup: on the left the podium with the player's own standing, on the right
 * the awards by place, with the row for the goal's award below them, and the tabs at the side.
 * That row starts out hidden. Its button and its seal share one place, so the form has to show one
 * and hide the other.
 */
import {
  button,
  HEADING,
  LEFT,
  label,
  NOTE,
  POPUP,
  panel,
  picture,
  seal,
  section,
  stage,
  text,
} from '../../components/kit';
import { sideTabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { itemPlaces } from '../base/rows/look';
import { OpenGroupRankForm } from './OpenGroupRankForm';

/**
 * The panel and the side tabs both take their size and position from here, so they move together.
 */
const FRAME = { size: [1160, 640], at: [54, -26] } as const;
/** The tops of the podium's three towers, for the first, the second and the third place. */
const LIDS = [
  [0, 29],
  [-115, -55],
  [115, -97],
] as const;

/**
 * The podium's slots are created in the order of LIDS, and the form fills them with the first,
 * second and third place in that same order. Reordering LIDS would put players on the wrong
 * towers.
 */
export default prefab(OpenGroupRankForm, POPUP, (ui) => [
  ...panel(ui, { ...FRAME, title: '开服排行', close: 'closeBtn' }, [
    stage(ui, { size: [368, 568], color: '#C93A2A', focus: [0, 84], at: [-374, -8] }, [
      ui.plain({ sprite: 'image/form/rank/empty_podium' }),
      ui.node(
        'podiumNode',
        {},
        LIDS.map((at) => ui.plain({ at })),
      ),
      section(ui, { size: [336, 54], light: true, at: [0, -240] }, [
        label(ui, 'ownRankLabel', { ...HEADING, maxWidth: 316, text: '未进排名' }),
      ]),
    ]),
    label(ui, 'activityTimeLabel', { ...LEFT, at: [-172, 254] }),
    button(ui, 'helpBtn', { text: '规则', kind: 'secondary', look: 's', at: [470, 254] }),
    ui.scrollList('awardScrollViewNode', { size: [740, 416], at: [188, 20] }),
    ui.node('baseAwardNode', { sprite: picture('row_ready'), size: [740, 96], active: false, at: [188, -244] }, [
      text(ui, '达标就有，不看名次', { ...NOTE, ...LEFT, at: [-350, -16] }),
      label(ui, 'baseAwardLabel', { ...HEADING, ...LEFT, maxWidth: 320, at: [-350, 14] }),
      itemPlaces(ui, 'baseGoodsNode', 3, { at: [92, 0] }),
      button(ui, 'awardBtn', { text: '领取', width: 130, at: [288, 0] }),
      seal(ui, 'receivedNode', '已领取', { at: [288, 0] }),
    ]),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: FRAME.size, at: FRAME.at }),
]);
