import type { Node } from '../../engine';
import { GDcRunMode, GDcRunSortType } from './enums';
import { GDcRun } from './GDcRun';

/** Saves draw calls on everything below the canvas. */
export function optimiseDrawing(canvas: Node): GDcRun {
  const run = canvas.addComponent(GDcRun);
  run.mode = GDcRunMode.CutUITransform;
  run.sortType = GDcRunSortType.Auto;
  return run;
}
