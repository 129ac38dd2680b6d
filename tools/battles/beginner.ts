/** A beginner: he does what a stage's description says, one thing every two seconds, and has no plan beyond that. */
import type { FoodName } from '../../content/cast';
import { ByHand, byHand, type Move } from './ByHand';
import type { Strategy } from './strategies';

export const beginner = (seed: number): Strategy =>
  byHand(seed, { rest: [18, 38], slips: 0 }, (...sight) => new Beginner(...sight));

class Beginner extends ByHand {
  protected readonly shooters: readonly FoodName[] = ['egg', 'tangyuan', 'xiaolong', 'ice', 'zongzi'];

  protected build(): Move {
    const [attacked, cold] = [this.attackedRow(), this.coldRow()];
    if (attacked !== undefined) return this.shoot(attacked);
    return cold === undefined ? this.strengthen() : this.place('stove', 1, cold);
  }
}
