import { Component, Node, register, ScrollView, Sprite } from '../../engine';
import { setPicture } from '../base/pictures';
import { picture } from '../kit';

const HEIGHT = 24;

/**
 * Put this on the node of a list's or a menu's `ScrollView`. It shades the lower edge while there are more rows below,
 * so that the last row does not look cut off.
 */
export class MoreBelow extends Component {
  private shade: Node | null = null;

  override lateUpdate(): void {
    const content = this.node.getComponent(ScrollView)!.content!;
    const viewHeight = content.parent!.height;
    // A list that was emptied keeps the height of its content.
    const isFilled = content.children.some((row) => row.active);
    const hidden = isFilled ? content.height - content.y - viewHeight / 2 : 0;
    const share = Math.min(1, Math.max(0, hidden / HEIGHT));
    if (!share && !this.shade) return;
    this.shade ??= this.draw();
    this.shade.opacity = 255 * share;
    this.shade.y = (HEIGHT - viewHeight) / 2;
  }

  private draw(): Node {
    const shade = new Node('moreBelow');
    const sprite = Object.assign(shade.addComponent(Sprite), { kind: 'sliced', customSize: true });
    shade.setSize(this.node.width, HEIGHT);
    void setPicture(sprite, picture('more_below'));
    this.node.addChild(shade);
    return shade;
  }
}
register('MoreBelow', MoreBelow);
