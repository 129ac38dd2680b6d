import { BinderForm, binder } from '../../../components/base';
import { type Node, register, tween } from '../../../engine';

const HOPS = 3;

/** An animation: the lid flies off the steamer, and the guests jump for joy. */
export class Cheer extends BinderForm {
  /** The lid, which lies on the steamer when the animation begins. */
  lidNode!: Node;
  guestsNode!: Node;

  override onLoad(): void {
    binder.bindComponent(this);
  }

  override onEnable(): void {
    const lid = this.lidNode;
    const { y, angle } = lid;
    Object.assign(lid, { y: -130, angle: 0 });
    tween(lid)
      .to(0.22, { y: y + 14, angle: angle * 2 }, 'sineOut')
      .to(0.12, { y, angle })
      .start();
    this.guestsNode.children.forEach((guest, i) => {
      const hop = tween(guest).delay(i * 0.1);
      for (let n = 0; n < HOPS; n++) hop.by(0.13, { y: 20 }, 'sineOut').by(0.13, { y: -20 });
      hop.start();
    });
  }
}
register('Cheer', Cheer);
