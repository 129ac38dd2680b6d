import { loader } from '../../core/loader';
import { newestRequest } from '../../core/pending';
import { type AssetKinds, Node, register, Skeleton } from '../../engine';

/**
 * A figure that is given one model after another. Its `name` is that of the model shown.
 *
 *     const figure = SkeletonView.create(this.node, 'Body');
 *     if (await figure.load('spine/cards/0x11110014/root')) figure.loop('IDLE1');
 */
export class SkeletonView extends Skeleton {
  override straightAlpha = true;
  override batched = true;

  /** On a new child of `parent`: the last one, or the one at `index`. */
  static create(parent: Node, nodeName: string, index?: number): SkeletonView {
    const node = new Node(nodeName);
    const view = node.addComponent(SkeletonView);
    parent.addChild(node, index);
    return view;
  }

  /** False when that model is shown already: its animation goes on. */
  show(data: AssetKinds['skeleton'], name: string): boolean {
    if (this.data === data && this.name === name) return false;
    this.data = data;
    this.name = name;
    return true;
  }

  /**
   * Loads the figure and shows its node. False when it cannot be had, which hides the node, and when a later `load` or
   * `hide` has overtaken this one.
   */
  async load(path: string, name = path): Promise<boolean> {
    const isNewest = newestRequest(this, 'figure');
    const data = await loader.loadOrNull(path, 'skeleton');
    if (!isNewest()) return false;
    if (data) this.show(data, name);
    this.node.active = data !== null;
    return data !== null;
  }

  /** What is still loading stays away too. */
  hide(): void {
    newestRequest(this, 'figure');
    this.node.active = false;
  }

  /** Unlike `play`, it does not start anew what plays already. False when there is no such animation. */
  loop(animation = 'IDLE1'): boolean {
    return this.playing === animation || this.play(animation, true);
  }
}
register('SkeletonView', SkeletonView);
