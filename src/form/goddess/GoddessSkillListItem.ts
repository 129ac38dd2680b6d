/*
 * Shows one skill in the wish list with its name, its icon and the progress of its tasks.
 * updateItem sets up a row for a skill and refreshItem repaints just what changes with the
 * player's progress. Selection is separate from both, so marking a row does not touch its texts.
 */
import { onTap, setPicture, setShown } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import type { RoleSkillInfo } from '../../config/records/role';
import { SELECT_STATUS } from '../../define/client';
import { type Label, type Node, register, type Sprite } from '../../engine';
import { goddessPicture } from './look';
import { nameAt, showTasks, standingOf } from './skills';

export class GoddessSkillListItem extends ScrollListItem<RoleSkillInfo> {
  selectStatusNode!: Node;
  skillIconSprite!: Sprite;
  skillNameLabel!: Label;
  upLevelText!: Label;
  taskScriptNode1!: Node;
  taskDescLabel1!: Label;
  taskProgressLabel1!: Label;
  taskScriptNode2!: Node;
  taskDescLabel2!: Label;
  taskProgressLabel2!: Label;

  /**
   * Returns the promise of the icon, so a caller can wait for the picture; the texts are set
   * before it loads.
   */
  override updateItem(skill: RoleSkillInfo, index: number): Promise<void> {
    super.updateItem(skill, index);
    onTap(this.node, () => this.callBack?.(this, skill));
    this.refreshItem(skill);
    return setPicture(this.skillIconSprite, goddessPicture(skill.roleSkillId));
  }

  /**
   * Leaves the icon and the tap handler alone, as they depend on the skill and not on its level.
   * Without a next level the caption says that the skill is full.
   */
  override refreshItem(skill: RoleSkillInfo): void {
    const { level, next } = standingOf(skill);
    this.skillNameLabel.text = nameAt(skill, level);
    this.upLevelText.text = next ? '升级任务' : '已满级';
    showTasks(this, skill);
  }

  /**
   * The result tells the caller whether this row is now the selected one.
   */
  override updateItemStatus(_skill: RoleSkillInfo | null, status: SELECT_STATUS): boolean {
    this.resetItemStatus(status);
    return status === SELECT_STATUS.SELECT;
  }

  override resetItemStatus(status: SELECT_STATUS): void {
    setShown(status === SELECT_STATUS.SELECT, this.selectStatusNode);
  }
}
register('GoddessSkillListItem', GoddessSkillListItem);
