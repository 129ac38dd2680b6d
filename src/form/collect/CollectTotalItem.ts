import { type ScrollList, setUpList } from '../../components/list';
import { roleServerData } from '../../data/roleServerData';
import { Label, type Node, register } from '../../engine';
import { type Milestone, milestonesOf, sortByStatus } from '../base/rows/MilestoneRow';
import { CollectAwardListItem } from './CollectAwardListItem';
import { CollectPanel } from './CollectPanel';
import { everyID } from './collectables';
import { STATISTICS } from './statistics';

/** The book's first page: how much is collected, what the player has achieved, and awards for the whole book. */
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

  /** This page has no button for a red dot, because its own rows show what can be claimed. */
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
