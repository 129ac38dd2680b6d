import { activityServerData } from '../../data/activityServerData';
import { register } from '../../engine';
import { type Milestone, MilestoneRow } from '../base/rows/MilestoneRow';

/** The award for collecting a certain number of things. */
export class CollectAwardListItem extends MilestoneRow {
  protected reached({ awardType }: Milestone): number {
    return activityServerData.getCollectDataByType(awardType).length;
  }
}
register('CollectAwardListItem', CollectAwardListItem);
