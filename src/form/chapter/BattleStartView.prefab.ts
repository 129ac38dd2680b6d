/*
 * Lays out the sliding start panel: a handle that hides it, the podium on the left, and the drops,
 * cost and start button on the right. The podium's places become the children of
 * `mapWeeklyRankNode`, and `showFastest` fills as many as there are. The handle is centred at x
 * -470, so it sticks out past the panel's left edge at -450.
 */
import { button, COLOR, cells, heading, label, panel, picture, section } from '../../components/kit';
import { prefab } from '../../engine';
import { BattleStartView } from './BattleStartView';
import { chapterPicture } from './look';
import { podium, vitalityCost } from './stageLook';

const WIDTH = 408;

export default prefab(BattleStartView, { size: [900, 596] }, (ui) => [
  ui.node('hideNode', { sprite: picture('plate'), size: [48, 96], at: [-470, 0] }, [
    ui.plain({ sprite: chapterPicture('unfold'), angle: 90 }),
  ]),
  ...panel(ui, { size: [900, 596], titleName: 'battleMapNameLabel' }, [
    podium(ui, [-212, -8], (places) => ui.node('mapWeeklyRankNode', {}, places), [
      label(ui, 'rankDescLabel', { bold: true, color: COLOR.enamel }),
    ]),
    ui.plain({ at: [216, -8] }, [
      section(ui, { size: [WIDTH, 364], at: [0, 80] }, [
        heading(ui, '物品掉落', { width: WIDTH - 36, at: [0, 152] }),
        cells(ui, 'dropPropGridNode', 16, { columns: 4, at: [0, -20] }),
      ]),
      vitalityCost(ui, { width: WIDTH, at: [0, -150] }),
      button(ui, 'startBattleBtn', { text: '开始游戏', look: 'l', width: WIDTH - 4, at: [0, -228] }),
    ]),
  ]),
]);
