import type { Label, Node, ProgressBar } from '../../../engine';

/** The parts of a loading screen that show the progress. */
interface ProgressParts {
  progressNode: Node | null;
  loadProgressBar: ProgressBar | null;
  loadingText: Label | null;
  /** A cat that stands at the end of the bar's filled part. */
  catBar: Node | null;
}

/** Without steps to count, bar and text are hidden. */
export function showProgress(parts: ProgressParts, done: number, total: number): void {
  const { progressNode, loadProgressBar, loadingText, catBar } = parts;
  progressNode!.active = total > 0;
  loadingText!.text = total > 0 ? `[${done}/${total}][${Math.floor((100 * done) / total)}%]` : '';
  if (total > 0) loadProgressBar!.progress = done / total;
  const { node } = loadProgressBar!.bar!;
  catBar!.x = node.x + node.width;
}
