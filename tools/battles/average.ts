/** An average player. He knows more cards than a beginner, and gives each lane a brazier and a wall. */
import { FOOD_IDS, type FoodName } from '../../content/cast';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { ByHand, byHand, FRONT, LIGHTS, type Move, type Pace, type Sight } from './ByHand';
import type { Strategy } from './strategies';

/** How quick a player is. `sweeps` is the number of logic frames between two times that he collects fire. */
export const HABITS = {
  average: { rest: [18, 38], slips: 0, sweeps: 15 },
  slow: { rest: [45, 75], slips: 0.25, sweeps: 45 },
} satisfies Record<string, Pace & { sweeps: number }>;
export type Habit = keyof typeof HABITS;

/** @param breached lanes in which the player has lost before: they get more shooters than the others */
export const average = (seed: number, habit: Habit = 'average', breached: readonly number[] = []): Strategy =>
  byHand(seed, HABITS[habit], (...sight) => new Average(breached, ...sight));

const SHOOTERS: FoodName[] = ['bun', 'egg', 'tangyuan', 'shrimp', 'xiaolong', 'ice', 'zongzi', 'anise'];
const WALLS: FoodName[] = ['mooncake', 'tofu'];
/** How many more shooters a lane gets after the player has lost in it. */
const EXTRA = 2;
const COLUMNS = [1, 2, 3, 4, 5, 6, 7, 8];

class Average extends ByHand {
  protected readonly shooters: readonly FoodName[] = SHOOTERS;

  constructor(
    private readonly breached: readonly number[],
    ...sight: Sight
  ) {
    super(...sight);
  }

  /** Counts too few in a breached lane, so that the player goes on to arm it. */
  protected override shootersIn(row: number): number {
    return super.shootersIn(row) - (this.breached.includes(row) ? EXTRA : 0);
  }

  protected override rescue(): Move {
    const mouse = this.closest();
    return mouse ? (this.stop(mouse) ?? this.makeRoomForFlour(mouse)) : null;
  }

  /** Puts a shooter behind a mouse that has passed all shooters of its lane. Walls alone would never stop it. */
  private stop(mouse: EntityModel): Move {
    const [column, row] = [this.columnOf(mouse), this.rowOf(mouse)];
    const behind = COLUMNS.filter((one) => one < column);
    if (!behind.length || behind.some((one) => this.isShooter(this.foodAt(one, row)))) return super.rescue();
    const wall = behind.find((one) => this.foodAt(one, row));
    const isFull = behind.every((one) => !this.isFree(one, row));
    const canShoot = this.shooters.some((food) => this.isReady(food));
    return this.shoot(row, behind) ?? (isFull && canShoot && wall ? this.dig(wall, row) : super.rescue());
  }

  /** In a full lane in which the player has lost before, digs out the food before the mouse for a flour bag. */
  private makeRoomForFlour(mouse: EntityModel): Move {
    const [before, row] = [Math.max(1, this.columnOf(mouse) - 1), this.rowOf(mouse)];
    const isNeeded = this.breached.includes(row) && this.isReady('flourBag');
    return isNeeded && this.foodAt(before, row) ? this.dig(before, row) : null;
  }

  protected build(): Move {
    const [attacked, cold, weakest] = [this.attackedRow(), this.coldRow(), this.weakestRow()];
    const shot = attacked === undefined ? null : this.shoot(attacked);
    if (shot) return shot;
    if (cold !== undefined) return this.place('stove', 1, cold);
    if (this.shootersIn(weakest) < 2 && this.hasRoom(weakest)) return this.shoot(weakest);
    return this.furnish(['hotpot'], [6, 5]) ?? this.furnish(WALLS, [7, 8, 6]) ?? this.rearm() ?? this.strengthen();
  }

  /** In a quiet lane in which the player has lost before, digs out a wall among the shooters for one more shooter. */
  private rearm(): Move {
    if (!this.shooters.some((food) => this.isReady(food))) return null;
    for (const row of this.rows.filter((one) => this.breached.includes(one) && !this.isAttacked(one))) {
      const wall = FRONT.find((column) => WALLS.some((food) => FOOD_IDS[food] === this.foodAt(column, row)));
      if (wall) return this.dig(wall, row);
    }
    return null;
  }

  private isAttacked(row: number): boolean {
    return this.mice.some((mouse) => this.rowOf(mouse) === row);
  }

  /** Digs out a food if the lane has no room for the light. */
  protected override light(): Move {
    const row = this.darkRow();
    if (row === undefined || !this.isReady('pepper') || LIGHTS.some((column) => this.isFree(column, row)))
      return super.light();
    const column = LIGHTS.find((taken) => this.foodAt(taken, row));
    return column === undefined ? null : this.dig(column, row);
  }

  /** Puts one of these foods into each lane that has none of them. */
  private furnish(foods: readonly FoodName[], columns: number[]): Move {
    const ids = foods.map((food) => FOOD_IDS[food]);
    const isBare = (row: number) => !COLUMNS.some((column) => ids.includes(this.foodAt(column, row) ?? ''));
    for (const row of this.rows.filter(isBare)) {
      const move = this.first(foods, (food) => this.put(food, columns, row));
      if (move) return move;
    }
    return null;
  }
}
