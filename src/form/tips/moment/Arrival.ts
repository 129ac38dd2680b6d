import { type Node, type Tween, tween } from '../../../engine';

const FIRST = 0.1;
/** Seconds between two prizes. If there are many, they follow each other faster. */
const stepOf = (count: number) => Math.min(0.08, 0.4 / count);
const END = { y: 0, opacity: 255, scaleX: 1, scaleY: 1 };

/** The animation in which prizes rise from the steam one after another, each to the middle of its parent node. */
export class Arrival {
  private coming: { node: Node; motion: Tween }[] = [];

  bring(prizes: readonly Node[]): void {
    this.finish();
    this.coming = prizes.map((node, i) => {
      Object.assign(node, { y: -46, opacity: 0, scaleX: 0.6, scaleY: 0.6 });
      const motion = tween(node)
        .delay(FIRST + i * stepOf(prizes.length))
        .to(0.12, { ...END, scaleX: 1.1, scaleY: 1.1 }, 'sineOut')
        .to(0.08, END);
      return { node, motion: motion.start() };
    });
  }

  /** Puts the prizes of the last list in their places, since the next list may use the same nodes. */
  private finish(): void {
    for (const { node, motion } of this.coming) {
      motion.stop();
      Object.assign(node, END);
    }
  }
}
