import { type ScrollList, setUpList } from '../../components/list';
import { roleServerData } from '../../data/roleServerData';
import { Label, type Node, register } from '../../engine';
import { type Milestone, milestonesOf, sortByStatus } from '../base/rows/MilestoneRow';
import { CollectAwardListItem } from './CollectAwardListItem';
import { CollectPanel } from './CollectPanel';
import { everyID } from './collectables';
import { STATISTICS } from './statistics';

/** The first page: how full the book is, what the role has done, and the milestones of the whole collection. */
export class CollectTotalItem extends CollectPanel {
  statisticsNode!: Node;
  awardScrollViewNode!: Node;
  awardScrollList!: ScrollList<Milestone>;

  override async bindComponent(): Promise<void> {
    await super.bindComponent();
    this.awardScrollList = await setUpList(this.awardScrollViewNode, CollectAwardListItem, { itemSpaceY: 4 });
  }

  protected fill(): void {
    this.awardScrollList.updateListData(sortByStatus(milestonesOf(this.awardType)));
  }

  /** It has no button for a dot: its rows tell what is to be claimed. */
  override draw(): void {
    this.awardScrollList.refreshItemData();
    this.showCount(everyID());
    STATISTICS.forEach(([, , value], i) => {
      const label = this.statisticsNode.children[i]!.child('value')!.getComponent(Label)!;
      label.text = value((baseId) => roleServerData.getRoleBaseValueById(baseId));
    });
  }
}
register('CollectTotalItem', CollectTotalItem);
