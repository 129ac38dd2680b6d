/*
 * Lays out the guild boss panel: a stage with the boss and a plate for its number and hours, and a
 * board for what bosses drop. The head, the labels' words and the list's rows are filled in by
 * `GuildBattleBossItem`, whose fields bear the names used here.
 */
import { COLOR, FONT, heading, label, onPicture, plate, stage, text } from '../../../components/kit';
import { prefab } from '../../../engine';
import { PANEL } from '../look';
import { BOARD, buildingPlate, PICTURE, startLine } from './battleLook';
import { GuildBattleBossItem } from './GuildBattleBossItem';

/**
 * Shared by both lines of time; 284 leaves 12 on either side of the 308 wide plate.
 */
const HOURS = { fontSize: FONT.note, color: COLOR.enamel, maxWidth: 284 };

export default prefab(GuildBattleBossItem, { size: PANEL }, (ui) => [
  stage(ui, { size: [PICTURE.width, 568], color: '#8A3A4A', focus: [0, 56], at: [PICTURE.x, 0] }, [
    text(ui, '世界BOSS', { ...onPicture(38), at: [0, 242] }),
    buildingPlate(ui, [0, 192]),
    ui.plain({ sprite: 'image/form/guild/boss_wok' }),
    ui.sprite('bossHeadSprite', { size: [150, 150], at: [0, 56] }),
    plate(ui, { size: [308, 100], at: [0, -220] }, [
      label(ui, 'bossCountLabel', { fontSize: FONT.name, bold: true, color: COLOR.yolk, maxWidth: 284, at: [0, 27] }),
      label(ui, 'startTimeLabel', { ...HOURS, at: [0, -4] }),
      label(ui, 'activityTimeLabel', { ...HOURS, at: [0, -29] }),
    ]),
  ]),
  heading(ui, '各级BOSS掉落', { width: BOARD.width - 8, at: [BOARD.x, 266] }),
  ui.scrollList('awardListNode', { size: [BOARD.width, 432], at: [BOARD.x, 28] }),
  startLine(ui, BOARD),
]);
