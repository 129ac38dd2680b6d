/** Parts that the prefabs of screens with models share. */
import type { Pair } from '../../../components/kit';
import { slideMenu } from '../../../components/menu/look';
import { type Bound, type Entry, Mask, type Node, type Ui } from '../../../engine';
import { well } from '../kit';
import { ModelPreview } from './ModelPreview';

export const MENU_WIDTH = 148;

/** The menu of a `ModelCatalogue`. */
export const catalogueMenu = <C>(ui: Ui<C>, name: Bound<C, Node>, options: { size: Pair; at?: Pair }): Entry =>
  slideMenu(ui, name, options);

/** The height of the tallest boss. */
const TALLEST = 215;
/** The room below a model's feet. */
const FLOOR = 30;

/** A `ModelPreview` that is large enough for any boss. Collision boxes may be as long as a lane, and are cut off. */
export function previewWell<C>(ui: Ui<C>, name: Bound<C, Node>, { size, at }: { size: Pair; at: Pair }): Entry {
  const [width, height] = size;
  const scale = (height - FLOOR - 6) / TALLEST;
  return well(ui, { size, at }, [
    ui.plain({ size: [width - 6, height - 6], with: [Mask] }, [
      ui.node(name, { at: [0, FLOOR - height / 2], scale, with: [ModelPreview] }),
    ]),
  ]);
}
