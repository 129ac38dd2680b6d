/*
 * Lays out the elite screen in three columns: the list of chapters, the boss of the chosen one,
 * and its stars, awards, cost and buttons. `EliteForm` fills the named nodes; the pictures and the
 * awards heading are fixed.
 */
import {
  button,
  FONT,
  HEADING,
  heading,
  IN_BAR,
  LEFT,
  label,
  onPicture,
  POPUP,
  panel,
  progressBar,
  section,
  stage,
} from '../../components/kit';
import { prefab } from '../../engine';
import { vitalityCost } from '../chapter/stageLook';
import { EliteForm } from './EliteForm';

const WIDTH = 484;
/**
 * 448, which leaves 18 on each side. Texts aligned to the left start at -INNER / 2, which is -224.
 */
const INNER = WIDTH - 36;

/**
 * Across the panel, the columns reach from -610 to -318, -302 to 110 and 126 to 610. That keeps
 * gaps of 16 between them and 30 at both edges, so a wider column needs the others moved.
 */
export default prefab(EliteForm, POPUP, (ui) =>
  panel(ui, { size: [1280, 596], at: [0, -14], title: '精英副本', close: 'closeBtn' }, [
    section(ui, { size: [292, 524], at: [-464, -8] }, [ui.scrollList('chapterListNode', { size: [280, 508] })]),
    stage(ui, { size: [412, 524], color: '#6B4A94', focus: [0, 10], at: [-96, -8] }, [
      ui.plain({ sprite: 'image/form/stages/elite' }),
      ui.node('bossNode', { scale: 1.6, at: [0, -116] }),
      label(ui, 'mapNameLabel', { ...onPicture(FONT.value), maxWidth: 360, at: [0, -222] }),
    ]),
    ui.plain({ at: [368, -8] }, [
      section(ui, { size: [WIDTH, 148], at: [0, 188] }, [
        label(ui, 'eliteDescLabel', { ...HEADING, ...LEFT, maxWidth: INNER, at: [-INNER / 2, 44] }),
        progressBar(ui, 'starProgressBar', { width: INNER - 30, at: [14, 0] }, [label(ui, 'starCountLabel', IN_BAR)]),
        ui.plain({ sprite: 'image/form/base/star_on', size: [44, 44], at: [20 - INNER / 2, 2] }),
        label(ui, 'openDescLabel', { ...LEFT, at: [-INNER / 2, -44] }),
      ]),
      section(ui, { size: [WIDTH, 212], at: [0, -2] }, [
        heading(ui, '三星通关奖励', { width: INNER, at: [0, 78] }),
        ui.scrollList('propListNode', { size: [456, 152], at: [0, -20] }),
      ]),
      vitalityCost(ui, { width: WIDTH, at: [0, -150] }),
      button(ui, 'autoBattleBtn', { text: '自动战斗', kind: 'secondary', width: 128, at: [-176, -228] }),
      button(ui, 'teamBtn', { text: '组队', kind: 'secondary', width: 112, at: [-46, -228] }),
      button(ui, 'startBattleBtn', { text: '开始游戏', look: 'l', width: 218, at: [131, -228] }),
    ]),
  ]),
);
