/*
 * Lays out the waiting screen: a picture and a line of text, with the team's cells on a plate
 * below. The plate and the cells share teamNode, so that BattleWaitStartForm can hide them
 * together when there is no team.
 */
import { closeButton, FONT, onPicture, POPUP, plate } from '../../components/kit';
import { prefab } from '../../engine';
import { BattleWaitStartForm } from './BattleWaitStartForm';
import { hudPicture } from './hud/look';

/**
 * Four cells of 160 at scale 1.2 take 768 and the gaps a little more, which still fits the plate
 * of 812.
 */
export default prefab(BattleWaitStartForm, POPUP, (ui) => [
  ui.plain({ sprite: hudPicture('line_up'), at: [0, 70] }),
  ui.text('灶火已旺，准备开战', { ...onPicture(FONT.page), at: [0, -46] }),
  ui.node('teamNode', { at: [0, -188] }, [
    plate(ui, { size: [812, 212], at: [0, -6] }),
    ui.slots('teamGridNode', 4, {
      size: [160, 80],
      scale: 1.2,
      at: [0, 6],
      layout: { spacingX: 4, resize: 'container' },
    }),
  ]),
  closeButton(ui, 'closeBtn', [392, 206]),
]);
