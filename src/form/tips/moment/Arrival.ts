import { type Node, type Tween, tween } from '../../../engine';

const FIRST = 0.1;
/** Between two prizes; many come faster. */
const stepOf = (count: number) => Math.min(0.08, 0.4 / count);
const END = { y: 0, opacity: 255, scaleX: 1, scaleY: 1 };

/** Prizes rise from the steam one after another, each to its parent's middle. */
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

  /** Brings all that are still on their way at once; false when there were none. */
  finish(): boolean {
    const late = this.coming.filter(({ motion }) => motion.isRunning);
    this.coming = [];
    for (const { node, motion } of late) {
      motion.stop();
      Object.assign(node, END);
    }
    return late.length > 0;
  }
}
