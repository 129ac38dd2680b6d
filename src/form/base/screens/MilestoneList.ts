import { BaseForm, follow } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import type { Button, ComponentClass, Label, Node } from '../../../engine';
import { type Milestone, type MilestoneRow, sortByStatus } from '../rows/MilestoneRow';

/** The base of pop-ups that list milestones. Their prefab is `milestoneListPrefab(Class)`; they call `showMilestones`. */
export abstract class MilestoneList extends BaseForm {
  closeBtn!: Button;
  formTitleLabel!: Label;
  awardScrollViewNode!: Node;
  awardScrollList!: ScrollList<Milestone>;

  protected abstract rowType: ComponentClass<MilestoneRow>;
  protected columns = 1;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.awardScrollList = await setUpList(this.awardScrollViewNode, this.rowType, {
      colCount: this.columns,
      itemSpaceX: 4,
      itemSpaceY: 4,
    });
  }

  /** Sorts the milestones only now and not on later redraws, so that a row stays in place when its award is claimed. */
  protected showMilestones(title: string, milestones: readonly Milestone[]): void {
    this.formTitleLabel.text = title;
    this.awardScrollList.updateListData(sortByStatus(milestones));
    void follow(this, () => this.awardScrollList.refreshItemData());
  }
}
