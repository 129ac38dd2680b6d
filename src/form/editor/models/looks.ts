/** What the screens that show models share in their prefabs. */
import type { Pair } from '../../../components/kit';
import { slideMenu } from '../../../components/menu/looks';
import { type Bound, type Entry, Mask, type Node, type Ui } from '../../../engine';
import { well } from '../kit';
import { ModelPreview } from './ModelPreview';

export const MENU_WIDTH = 148;

/** The menu of a `ModelCatalogue`. */
export const catalogueMenu = <C>(ui: Ui<C>, name: Bound<C, Node>, options: { size: Pair; at?: Pair }): Entry =>
  slideMenu(ui, name, options);

/** The place of a `ModelPreview`: the figure's feet stand at `at`. */
export const modelPreview = <C>(ui: Ui<C>, name: Bound<C, Node>, at: Pair, scale = 1): Entry =>
  ui.node(name, { at, scale, with: [ModelPreview] });

/** A preview in a well of its own, which neither a boss nor a box as long as a lane can leave. */
export function previewWell<C>(
  ui: Ui<C>,
  name: Bound<C, Node>,
  { size, at, scale = 1 }: { size: Pair; at: Pair; scale?: number },
): Entry {
  const [width, height] = size;
  return well(ui, { size, at }, [
    ui.plain({ size: [width - 6, height - 6], with: [Mask] }, [modelPreview(ui, name, [0, -60 * scale], scale)]),
  ]);
}
