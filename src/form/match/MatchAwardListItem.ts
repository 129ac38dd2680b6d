/*
 * Measures an arena milestone against the player's current points and adds those points to its
 * description.
 */
import { register } from '../../engine';
import { type Milestone, MilestoneRow } from '../base/rows/MilestoneRow';
import { pvpPoints } from './standing';

export class MatchAwardListItem extends MilestoneRow {
  protected override showsProgress = false;

  protected reached(): number {
    return pvpPoints();
  }

  protected override describe(milestone: Milestone): string {
    // With 350 points, the text ends in "(350)".
    return `${super.describe(milestone)}(${pvpPoints()})`;
  }
}
register('MatchAwardListItem', MatchAwardListItem);
