/** A stage brings something new, and gives the card that one of the next will ask for. */
import type { MapInfo } from '../../../../src/config/records/chapter';
import { type FoodName, THINGS } from '../../../cast';
import type { PropName } from '../../propIDs';
import type { Course, Fixture } from '../waves';

export interface Stage extends Course {
  name: string;
  desc: string;
  /** The hand that it recommends: no more than a new player can carry, and only what he has by then. */
  hand: FoodName[];
  /** How many stars it advises for them; as many as its mice have, unless told otherwise. */
  stars?: number;
  /** For the first win: cards, each in its bag, or props. */
  gifts: (FoodName | PropName)[];
  /** A card that spring mice drop, for this battle only. */
  loan?: FoodName;
  more?: Partial<MapInfo>;
}

export const holes = (column: number, ...rows: number[]) =>
  rows.map((row): Fixture => [THINGS.hole.modelID, row, column]);
