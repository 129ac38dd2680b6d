import { loader } from '../../core/loader';
import { newestRequest } from '../../core/pending';
import { type AssetKinds, Node, register, Skeleton } from '../../engine';

/**
 * A figure that can show one model after another. Its `name` is the name of the present model.
 *
 *     const figure = SkeletonView.create(this.node, 'Body');
 *     if (await figure.load('spine/cards/0x11110014/root')) figure.loop('IDLE1');
 */
export class SkeletonView extends Skeleton {
  override straightAlpha = true;
  override batched = true;

  /** Makes the figure on a new child of `parent`, which is the last child or the one at `index`. */
  static create(parent: Node, nodeName: string, index?: number): SkeletonView {
    const node = new Node(nodeName);
    const view = node.addComponent(SkeletonView);
    parent.addChild(node, index);
    return view;
  }

  /** Shows a model. False when it shows already: then its animation goes on. */
  show(data: AssetKinds['skeleton'], name: string): boolean {
    if (this.data === data && this.name === name) return false;
    this.data = data;
    this.name = name;
    return true;
  }

  /**
   * Loads the model and shows its node. False when it cannot be loaded, which hides the node, or when a later `load` or
   * `hide` was called meanwhile.
   */
  async load(path: string, name = path): Promise<boolean> {
    const isNewest = newestRequest(this, 'figure');
    const data = await loader.loadOrNull(path, 'skeleton');
    if (!isNewest()) return false;
    if (data) this.show(data, name);
    this.node.active = data !== null;
    return data !== null;
  }

  /** Hides the figure. A model that is still loading will not show either. */
  hide(): void {
    newestRequest(this, 'figure');
    this.node.active = false;
  }

  /** Repeats an animation. If it plays already, it just goes on. False when there is no animation of that name. */
  loop(animation = 'IDLE1'): boolean {
    return this.playing === animation || this.play(animation, true);
  }
}
register('SkeletonView', SkeletonView);
