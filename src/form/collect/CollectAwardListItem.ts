import { activityServerData } from '../../data/activityServerData';
import { register } from '../../engine';
import { type Milestone, MilestoneRow } from '../base/rows/MilestoneRow';

/** What a number of collected things brings. */
export class CollectAwardListItem extends MilestoneRow {
  protected reached({ awardType }: Milestone): number {
    return activityServerData.getCollectDataByType(awardType).length;
  }
}
register('CollectAwardListItem', CollectAwardListItem);
