/** A stage brings something new, and gives the card that one of the next will ask for. */
import type { MapInfo } from '../../../../src/config/records/chapter';
import { type FoodName, THINGS } from '../../../cast';
import type { PropName } from '../../propIDs';
import type { Course, Fixture } from '../waves';

export interface Stage extends Course {
  name: string;
  /** A card that players should bring along stands here with its full name, and in `hand`. */
  desc: string;
  /** The recommended hand. It has no more cards than a new player can carry, and only those that he has by then. */
  hand: FoodName[];
  /** The recommended star level of the hand; without it, that of the mice. */
  stars?: number;
  /**
   * For the first win: cards, each in its bag, or props. What a boss of the stage drops is none of them, since a stage
   * that was won drops its prizes no more.
   */
  gifts: (FoodName | PropName)[];
  /** A card that spring mice drop, for this battle only. */
  loan?: FoodName;
  more?: Partial<MapInfo>;
}

export const holes = (column: number, ...rows: number[]) =>
  rows.map((row): Fixture => [THINGS.hole.modelID, row, column]);
