/*
 * A milestone row that is measured against the month's best stage, not against the stages of the
 * current run.
 */
import { register } from '../../engine';
import { MilestoneRow } from '../base/rows/MilestoneRow';
import { monthsBest } from './challengeRun';

export class ChallengeAwardListItem extends MilestoneRow {
  protected override showsProgress = false;

  protected reached(): number {
    return monthsBest();
  }
}
register('ChallengeAwardListItem', ChallengeAwardListItem);
