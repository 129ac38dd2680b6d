/*
 * Lists the skills of one type and shows the chosen one with its present level, its next level and
 * what stands between them. updateRoleSkillListByType fills the list and picks the first row; from
 * then on a tap on a row goes through choose, which stores currentSkillInfo and has draw paint it.
 * The buttons read currentSkillInfo too, so they act on the skill that was chosen last.
 * bindComponent must have finished first, because it creates the list.
 */
import { BinderForm, binder, follow, isDoubleTap, onTap, setPicture, setShown, showAnew } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesRoleConfig } from '../../config/analysesRoleConfig';
import { analysesTaskConfig } from '../../config/analysesTaskConfig';
import type { RoleSkillInfo, RoleSkillTask } from '../../config/records/role';
import { EventListener } from '../../core/EventListener';
import { propRecord } from '../../data/items';
import { ownedCount } from '../../data/ownedCount';
import { DIST_ROLE_SKILL_TYPE_ID, TASK_SCRIPT_TYPE } from '../../define';
import { FORM_EVENT, FormPath, GODDESS_TAB } from '../../define/client';
import { onRequest } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, type ProgressBar, register, type Sprite } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { showItem } from '../base/PropGrid';
import { goToTask, placeOfTask, SKILL_WAYS } from '../task/goTo';
import { GoddessSkillListItem } from './GoddessSkillListItem';
import { goddessPicture } from './look';
import { effectText, nameAt, showTasks, standingOf } from './skills';

/**
 * The player's skills of one type. Tasks unlock the next level of a skill, and the player then pays for it with props.
 */
export class GoddessWishItem extends BinderForm {
  skillScrollViewNode!: Node;
  skillIconSprite!: Sprite;
  skillNameLabel1!: Label;
  skillDescLabel1!: Label;
  skillNameLabel2!: Label;
  skillDescLabel2!: Label;
  upLevelNode!: Node;
  propGridNode!: Node;
  skillValueLabel!: Label;
  skillProgressBar!: ProgressBar;
  upLevelBtn!: Button;
  taskTipNode!: Node;
  taskScriptNode1!: Node;
  taskDescLabel1!: Label;
  taskProgressLabel1!: Label;
  taskScriptNode2!: Node;
  taskDescLabel2!: Label;
  taskProgressLabel2!: Label;
  gotoFormBtn!: Button;
  fulfilledNode!: Node;

  currentSkillInfo: RoleSkillInfo | undefined;
  private skillScrollList!: ScrollList<RoleSkillInfo>;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onTap(this.gotoFormBtn, () => this.onClickGoToForm());
    // The handler returns the running request, or undefined when there is nothing to send.
    onRequest(this.upLevelBtn, () => this.onClickRoleSkillLevelUp(), {
      lost: null,
      granted: () => slideTips.addTips('升级成功'),
    });
    this.skillScrollList = await setUpList(this.skillScrollViewNode, GoddessSkillListItem, {
      itemSpaceY: 2,
      // Rows report their own index, which choose needs to move the mark.
      callBack: (row, skill) => this.choose(row.scrollItemIdx, skill),
    });
  }

  updateRoleSkillListByType(type: number): void {
    // Ids without a config entry fall out through the empty array. An unknown type gives an empty
    // list, and choose then gets undefined as its skill.
    const skills = (DIST_ROLE_SKILL_TYPE_ID[type] ?? []).flatMap((id) => analysesRoleConfig.getRoleSkillById(id) ?? []);
    this.skillScrollList.updateListData(skills);
    this.choose(0, skills[0]);
  }

  private choose(row: number, skill: RoleSkillInfo | undefined): void {
    showAnew(this);
    // Stored before draw runs, because draw takes no arguments and reads the skill from here.
    this.currentSkillInfo = skill;
    this.skillScrollList.selectOnly(row);
    void follow(this, this.draw);
  }

  private draw(): void {
    const skill = this.currentSkillInfo;
    this.skillScrollList.refreshItemData();
    // All three groups are hidden first and at most one is shown below, so nothing remains from
    // the skill before. Without a skill the method ends here with the three hidden.
    setShown(false, this.upLevelNode, this.taskTipNode, this.fulfilledNode);
    if (!skill) return;
    const { record, level, now, next } = standingOf(skill);
    void setPicture(this.skillIconSprite, goddessPicture(skill.roleSkillId));
    this.skillNameLabel1.text = nameAt(skill, level);
    // At level 4 with a next level the two names are those of levels 4 and 5. At the top both
    // boxes name the same level, since there is no higher one to name.
    this.skillNameLabel2.text = nameAt(skill, next ? level + 1 : level);
    this.skillDescLabel1.text = effectText(skill, now?.addValue);
    this.skillDescLabel2.text = next ? effectText(skill, next.addValue) : `${effectText(skill, now?.addValue)}(满级)`;
    // The order matters: a full skill has no next level whose tasks could be checked. Finished
    // tasks lead to the payment, unfinished ones to the task lines.
    if (!next) this.fulfilledNode.active = true;
    else if (analysesTaskConfig.checkSkillProgressFull(next, record)) this.showCost(next);
    else {
      this.taskTipNode.active = true;
      showTasks(this, skill);
    }
  }

  /**
   * Shows the price of the next level against what the player holds. It does not block the button
   * when he holds too little.
   */
  private showCost({ propID, propCount }: RoleSkillTask): void {
    const cost = propRecord(propID, propCount);
    const held = ownedCount(cost.propsId);
    this.upLevelNode.active = true;
    showItem(this.propGridNode, cost);
    this.skillValueLabel.text = `${held}/${propCount}`;
    // Holding 3 of 12 gives 0.25. A price of 0 fills the bar, which also avoids dividing by zero.
    this.skillProgressBar.progress = propCount > 0 ? held / propCount : 1;
  }

  /**
   * The level is not sent, just the skill's id. Without a skill, or on a quick second tap, no
   * request is made.
   */
  private onClickRoleSkillLevelUp() {
    const skill = this.currentSkillInfo;
    return skill && !isDoubleTap(this.upLevelNode) ? logicClient.ApiRoleSkillLevelUp(skill.roleSkillId) : undefined;
  }

  private onClickGoToForm(): unknown {
    // Goes by the first task of the next level, even if that one is done and the second is not. A
    // full skill has no next level, so the button does nothing.
    const script = this.currentSkillInfo && standingOf(this.currentSkillInfo).next?.arrTaskScript[0];
    if (!script) return;
    // The forge is another panel of the same screen, so an event switches the menu there instead
    // of opening a form. The 0 is the equipment position to start with.
    if (script.taskScriptType === TASK_SCRIPT_TYPE.MAKE_EQUIP)
      return EventListener.emit(FORM_EVENT.GOTO_MAKE_EQUIP, GODDESS_TAB.FORGE, 0);
    const place = placeOfTask(script.taskScriptType, script, SKILL_WAYS);
    if (!place) return;
    // The bag opens over this screen, since the player only looks at his cards there.
    return script.taskScriptType === TASK_SCRIPT_TYPE.COLLECT_CARD_COUNT
      ? goToTask(place)
      : goToTask(place, FormPath.GODDESS_FORM);
  }
}
register('GoddessWishItem', GoddessWishItem);

declare module '../../core/events' {
  // The pair must stay in step with the parameters of updateSelectMenu in GoddessForm, which
  // listens for this event.
  interface Events {
    [FORM_EVENT.GOTO_MAKE_EQUIP]: [menu: number, subMenu: number];
  }
}
