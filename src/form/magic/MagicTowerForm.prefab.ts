/*
 * Lays out the tower screen: the scrolling tower on the left, and on the right the chosen floor's
 * name, its awards, three links to other screens, the cost and the battle buttons. MagicTowerForm
 * fills the named parts. Places count from the panel's middle: the right column is 584 wide around
 * x 268, so it runs from -24 to 560, while the tower's stage ends at -40.
 */
import {
  button,
  COLOR,
  FONT,
  featureButton,
  HEADING,
  heading,
  LEFT,
  label,
  NOTE,
  POPUP,
  panel,
  plate,
  section,
  stage,
  text,
} from '../../components/kit';
import { GAME_PROP_ID } from '../../define';
import { prefab } from '../../engine';
import { vitalityCost } from '../chapter/stageLook';
import { MagicTowerForm } from './MagicTowerForm';

/**
 * Both award counts begin right after their "×". The width limit keeps them apart: the first may
 * run from -118 to 2, and the second item's place starts at 34.
 */
const COUNT = { ...HEADING, ...LEFT, fontSize: FONT.title, maxWidth: 120 };

/**
 * The button for automatic battle starts inactive, since MagicTowerForm learns only from the
 * server whether the chosen floor offers it.
 */
export default prefab(MagicTowerForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 596], at: [0, -14], title: '魔塔', close: 'closeBtn' }, [
    stage(ui, { size: [520, 520], color: '#4B3F7E', focus: [0, 200], at: [-300, -8] }, [
      ui.scrollList('magicScrollViewNode', { size: [510, 510] }),
    ]),
    section(ui, { size: [584, 72], at: [268, 216] }, [
      label(ui, 'mapNameLabel', { ...HEADING, ...LEFT, fontSize: FONT.value, maxWidth: 360, at: [-270, 0] }),
      plate(ui, { size: [160, 40], at: [194, 0] }, [
        ui.plain({ sprite: `image/props/${GAME_PROP_ID.PRESTIGE}`, size: [40, 40], at: [-56, 0] }),
        label(ui, 'prestigeCountLabel', { ...HEADING, color: COLOR.enamel, maxWidth: 100, at: [18, 0] }),
      ]),
    ]),
    section(ui, { size: [584, 176], at: [268, 84] }, [
      heading(ui, '通关奖励', { width: 544, at: [0, 60] }),
      ui.node('floorAwardNode', { size: [72, 72], at: [-190, -4] }),
      text(ui, '×', { ...HEADING, at: [-134, -4] }),
      label(ui, 'propCount1Label', { ...COUNT, at: [-118, -4] }),
      ui.node('prestigeAwardNode', { size: [72, 72], at: [70, -4] }),
      text(ui, '×', { ...HEADING, at: [126, -4] }),
      label(ui, 'propCount2Label', { ...COUNT, at: [142, -4] }),
      text(ui, 'VIP等级越高，每层得到的威望越多', { ...NOTE, at: [0, -64] }),
    ]),
    plate(ui, { size: [580, 104], at: [268, -64] }, [
      featureButton(ui, 'awardPropBtn', { icon: 'chest', text: '层数奖励', at: [-170, 6] }),
      featureButton(ui, 'prestigeShopBtn', { icon: 'shop', text: '威望商城', at: [0, 6] }),
      featureButton(ui, 'magicRankBtn', { icon: 'rank', text: '排行榜', at: [170, 6] }),
    ]),
    vitalityCost(ui, { width: 584, at: [268, -158] }),
    button(ui, 'autoBattleBtn', { text: '自动战斗', kind: 'secondary', at: [200, -234], active: false }),
    button(ui, 'startBattleBtn', { text: '开始挑战', look: 'l', width: 260, at: [428, -234] }),
  ]),
);
