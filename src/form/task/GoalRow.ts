import { onTap, setPicture, setShown } from '../../components/base';
import { picture } from '../../components/kit';
import { ScrollListItem } from '../../components/list';
import type { AwardPropInfo } from '../../config/records/prop';
import { awardRecords } from '../../data/items';
import { type Button, type Label, type Node, type ProgressBar, Sprite } from '../../engine';
import { fillItems } from '../base/PropGrid';

/** 'unmet': the goal is not reached; 'ready': the award can be claimed; 'done': it was claimed. */
export type GoalState = 'unmet' | 'ready' | 'done';

const GROUNDS = { unmet: 'section', ready: 'row_ready', done: 'row_done' };

/**
 * Base of rows for a goal. One button leads to the screen where the goal can be reached, another one claims its award.
 * Their prefab is `goalRowPrefab`.
 */
export class GoalRow<T = unknown> extends ScrollListItem<T> {
  typeSprite!: Sprite;
  nameLabel!: Label;
  descLabel!: Label;
  progressBar!: ProgressBar;
  countLabel!: Label;
  awardGridNode!: Node;
  gotoBtn!: Button;
  claimBtn!: Button;
  receivedNode!: Node;

  override bindComponent(): void {
    super.bindComponent();
    onTap(this.gotoBtn, () => this.itemData && this.callBack?.(this, this.itemData));
  }

  setTaskItemType(taskType: number): void {
    void setPicture(this.typeSprite, `image/form/task/task_type_${taskType}`);
  }

  protected showState(state: GoalState): void {
    void setPicture(this.node.getComponent(Sprite), picture(GROUNDS[state]));
    setShown(state === 'unmet', this.gotoBtn);
    setShown(state === 'ready', this.claimBtn);
    setShown(state === 'done', this.receivedNode);
    this.awardGridNode.opacity = state === 'done' ? 173 : 255;
  }

  protected showProgress(progress?: readonly [done: number, target: number]): void {
    const [done, target] = progress ?? [0, 0];
    setShown(progress !== undefined, this.progressBar);
    this.progressBar.progress = target > 0 ? done / target : 0;
    this.countLabel.text = progress ? `${done}/${target}` : '';
  }

  protected showGoods(awards?: readonly AwardPropInfo[]): Promise<unknown> {
    return fillItems(this.awardGridNode, awardRecords(awards));
  }
}
