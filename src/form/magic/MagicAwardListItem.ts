/*
 * Hands the shared milestone row a function, not a number, so the highest floor is read at each
 * call.
 */
import { register } from '../../engine';
import { MilestoneRow } from '../base/rows/MilestoneRow';
import { highestFloor } from './tower';

export class MagicAwardListItem extends MilestoneRow {
  protected reached = highestFloor;
}
register('MagicAwardListItem', MagicAwardListItem);
