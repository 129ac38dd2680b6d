/*
 * Lays out the screen of one ruin: the map with its doors on the left, and on the right the team,
 * the text of the chosen map, the vitality cost and the two buttons.
 */
import {
  button,
  FONT,
  featureButton,
  HEADING,
  heading,
  LEFT,
  label,
  NOTE,
  picture,
  row,
  section,
  stage,
} from '../../components/kit';
import { GODDESS_MAX_PASS_INDEX } from '../../define';
import { prefab } from '../../engine';
import { vitalityCost } from '../chapter/stageLook';
import { GoddessBattleItem } from './GoddessBattleItem';
import { goddessPicture, ROOM, teamSlots } from './look';

/**
 * The x of the whole right column. A width of 388 around 358 begins at 164, which leaves 16 beside
 * the stage, whose right edge is at 148.
 */
const SIDE = 358;

/**
 * battleMapNode gets one empty slot per map, which GoddessBattleItem fills later. The red lamp
 * sits 25 to the right of the award button's centre and 25 above it, so move both together.
 */
export default prefab(GoddessBattleItem, { size: ROOM }, (ui) => [
  stage(ui, { size: [700, 540], color: '#8763B5', focus: [0, 150], at: [-202, 0] }, [
    ui.plain({ sprite: goddessPicture('ruin') }),
    ui.node(
      'battleMapNode',
      {},
      Array.from({ length: GODDESS_MAX_PASS_INDEX }, () => ui.plain({})),
    ),
    featureButton(ui, 'goddessAwardBtn', { icon: 'chest', text: '通关奖励', at: [-290, 218] }),
    ui.node('redNode', { sprite: picture('lamp_red'), at: [-265, 243] }),
  ]),
  section(ui, { size: [388, 288], at: [SIDE, 126] }, [
    heading(ui, '出战卡牌', { width: 360, at: [0, 118] }),
    teamSlots(ui, 'teamNode', [0, -18]),
  ]),
  section(ui, { size: [388, 96], light: true, at: [SIDE, -74] }, [
    label(ui, 'mapNameLabel', { ...HEADING, ...LEFT, fontSize: FONT.name, maxWidth: 356, at: [-178, 18] }),
    label(ui, 'mapDescLabel', { ...NOTE, ...LEFT, maxWidth: 356, at: [-178, -20] }),
  ]),
  vitalityCost(ui, { width: 388, at: [SIDE, -162] }),
  row(ui, { at: [SIDE, -236] }, [
    button(ui, 'enterBattleBtn', { text: '选择卡牌', kind: 'secondary', look: 'l', width: 176 }),
    button(ui, 'startBattleBtn', { text: '开始战斗', look: 'l', width: 196 }),
  ]),
]);
