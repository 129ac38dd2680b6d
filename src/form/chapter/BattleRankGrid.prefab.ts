/*
 * Lays out one place of the podium: the pile with its head and lid above, the player's name, level
 * and time below. `BattleRankGrid` raises `topNode`, so the head and the lid move together. The
 * stand is anchored at its bottom edge, so a taller picture grows upwards from the same line.
 */
import { COLOR, column, FONT, HEADING, label, NOTE, row, section, text } from '../../components/kit';
import { prefab } from '../../engine';
import { BattleRankGrid } from './BattleRankGrid';
import { chapterPicture } from './look';

export default prefab(BattleRankGrid, { size: [128, 400], blocker: true }, (ui) => [
  ui.plain({ at: [0, -98] }, [
    ui.node('topNode', {}, [
      ui.node('headNode', { scale: 1.75, at: [0, 54] }),
      ui.node('lidNode', { sprite: chapterPicture('lid'), at: [0, 23] }),
    ]),
    ui.sprite('standSprite', { anchor: [0.5, 0], at: [0, -4] }),
  ]),
  section(ui, { size: [128, 86], light: true, at: [0, -155] }, [
    column(ui, { gap: 0 }, [
      label(ui, 'roleNameLabel', { ...HEADING, fontSize: FONT.note, lineHeight: 24, maxWidth: 112 }),
      row(ui, { bind: 'levelNode', gap: 0, size: [0, 22] }, [
        text(ui, 'lv.', NOTE),
        label(ui, 'roleLevelLabel', { ...NOTE, maxWidth: 80 }),
      ]),
      label(ui, 'passTimeLabel', { fontSize: FONT.note, lineHeight: 22, bold: true, color: COLOR.rim }),
    ]),
  ]),
]);
