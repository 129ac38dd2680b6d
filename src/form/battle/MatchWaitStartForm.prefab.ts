/*
 * Lays out the screen that presents a match, with our side on the left, the enemy on the right and
 * the versus picture between them. Each side has slots for figures and a label for names. The note
 * and button in overdueNode start hidden, and MatchWaitStartForm shows them after some seconds.
 */
import { button, COLOR, FONT, label, onPicture, POPUP, plate, text } from '../../components/kit';
import { prefab } from '../../engine';
import { hudPicture } from './hud/look';
import { MatchWaitStartForm } from './MatchWaitStartForm';

/**
 * The names sit 10 to the right of their figures on both sides: -340 against -350, and 360 against
 * 350.
 */
const SIDE_X = 330;
/**
 * Used for two slots on each side. A third member would be named but get no figure, since showSide
 * goes through the slots.
 */
const FIGURES = { size: [150, 2], scale: 1.4, layout: { kind: 'horizontal', resize: 'container' } } as const;
const NAMES = { ...onPicture(FONT.title), maxWidth: 460 };

export default prefab(MatchWaitStartForm, POPUP, (ui) => [
  ui.plain({ sprite: hudPicture('our_side'), at: [-SIDE_X, 0] }),
  ui.plain({ sprite: hudPicture('enemy_side'), at: [SIDE_X, 0] }),
  ui.slots('ourTeamGridNode', 2, { ...FIGURES, at: [-SIDE_X - 20, -110] }),
  ui.slots('enemyTeamGridNode', 2, { ...FIGURES, at: [SIDE_X + 20, -110] }),
  // Shifted to the right, since blanks follow each name.
  label(ui, 'ourNameLabel', { ...NAMES, at: [-SIDE_X - 10, -166] }),
  label(ui, 'enemyNameLabel', { ...NAMES, at: [SIDE_X + 30, -166] }),
  ui.plain({ sprite: hudPicture('versus') }),
  ui.node('overdueNode', { at: [0, -296], active: false }, [
    plate(ui, { size: [404, 38], solid: true, at: [0, 54] }, [
      text(ui, '比赛还没有开始，不想等可以离开', { bold: true, color: COLOR.enamel }),
    ]),
    button(ui, 'leaveBtn', { text: '不等了', look: 'l' }),
  ]),
]);
