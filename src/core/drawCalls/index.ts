import type { Node } from '../../engine';
import { GDcRunMode, GDcRunSortType } from './enums';
import { GDcRun } from './GDcRun';

/**
 * Puts the scene's one run on its canvas. It leaves out what lies outside the screen and outside of lists, and keeps the
 * order: the renderer takes many textures into one draw call, so that sorting costs more than it saves.
 *
 * A part of the scene that gains nothing is left alone when it has a run of its own, of mode `No`.
 */
export function optimiseDrawing(canvas: Node): void {
  const run = canvas.addComponent(GDcRun);
  run.mode = GDcRunMode.CutUITransform;
  run.sortType = GDcRunSortType.Parent;
}
