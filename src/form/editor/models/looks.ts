/** What the screens that show models share in their prefabs. */
import type { Pair } from '../../../components/kit/look';
import type { Bound, Entry, Node, Ui } from '../../../engine';
import { ModelPreview } from './ModelPreview';

/** The place of a `ModelPreview`: the figure's feet stand at `at`. */
export const modelPreview = <C>(ui: Ui<C>, name: Bound<C, Node>, at: Pair, scale = 1): Entry =>
  ui.node(name, { at, scale, with: [ModelPreview] });
