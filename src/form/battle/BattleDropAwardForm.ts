import { BaseForm, listen, onTap, setShown } from '../../components/base';
import { COLOR } from '../../components/kit';
import { type ScrollList, setUpList } from '../../components/list';
import { formMgr } from '../../core/formMgr';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { TimeUtil } from '../../core/timeUtil';
import { accountServerData } from '../../data/accountServerData';
import { activityServerData } from '../../data/activityServerData';
import { type ItemRecord, padList } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { ROLE_PRIVILEGE_TYPE } from '../../define';
import { BATTLE_EVENT } from '../../define/battle';
import { BAG_MENU_INDEX, FORM_EVENT, FormPath } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { PropGrid } from '../base/PropGrid';

const CELLS = 30;
const { DOUBLE_DROP, DOUBLE_EXP } = ROLE_PRIVILEGE_TYPE;

/** The props that have dropped in this battle so far, and the privileges that act on it. */
export class BattleDropAwardForm extends BaseForm {
  static override prefabPath = FormPath.BATTLE_DROP_AWARD_FORM;

  maskNode!: Node;
  closeBtn!: Button;
  formTitleLabel!: Label;
  propsScrollViewNode!: Node;
  doubleDropNode!: Node;
  doubleDropTimeLabel!: Label;
  doubleExpNode!: Node;
  doubleExpTimeLabel!: Label;
  battleSpeedNode!: Node;
  battleSpeedTimeLabel!: Label;
  battleSpeedLabel!: Label;

  propsScrollList!: ScrollList<ItemRecord | null>;
  /** Seconds since the privileges were shown last. */
  timeInterval = 0;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.maskNode, () => this.close());
    for (const panel of [this.doubleDropNode, this.doubleExpNode, this.battleSpeedNode])
      onTap(panel, () => formMgr.openFormPath(FormPath.BAG_FORM, BAG_MENU_INDEX.PROP));
    this.propsScrollList = await setUpList(this.propsScrollViewNode, PropGrid, {
      colCount: 4,
      itemSpaceX: 9,
      itemSpaceY: 9,
      // No tips in the middle of a battle.
      callBack: () => {},
    });
  }

  override initForm(drops: readonly ItemRecord[], title: string): void {
    this.formTitleLabel.text = title;
    this.propsScrollList.updateListData(padList(drops, CELLS));
    this.updatePrivilegeBonus();
  }

  override onEnable(): void {
    listen(this, {
      [BATTLE_EVENT.NOTIFY_BATTLE_GAME_RESULT_DATA]: this.makeWay,
      [FORM_EVENT.RESTART_BATTLE]: this.makeWay,
    });
  }

  /** This screen, and a bag opened from it, would hide the prize of the battle and lie over the next one. */
  private makeWay(): void {
    formMgr.closeFormPath(FormPath.BAG_FORM);
    this.close();
  }

  override update(dt: number): void {
    this.timeInterval += dt;
    if (this.timeInterval <= 1) return;
    this.timeInterval = 0;
    this.updatePrivilegeBonus();
  }

  updatePrivilegeBonus(): void {
    const ownEnd = (type: ROLE_PRIVILEGE_TYPE) => roleServerData.getRolePrivilegeDataByType(type)?.privilegeTime;
    const speed = roleServerData.getMaxBattleSpeedTime();
    showTimeLeft(this.doubleDropNode, this.doubleDropTimeLabel, ownEnd(DOUBLE_DROP), sharedEndOf(DOUBLE_DROP));
    showTimeLeft(this.doubleExpNode, this.doubleExpTimeLabel, ownEnd(DOUBLE_EXP), sharedEndOf(DOUBLE_EXP));
    showTimeLeft(this.battleSpeedNode, this.battleSpeedTimeLabel, speed?.privilegeTime);
    this.battleSpeedLabel.text = speed ? `${speed.value}倍加速` : '战斗加速';
  }
}
register('BattleDropAwardForm', BattleDropAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BATTLE_DROP_AWARD_FORM]: BattleDropAwardForm;
  }
}

/** While a privilege runs, the time that is left takes the place of the button. */
function showTimeLeft(panel: Node, time: Label, ownEnd?: number, sharedEnd?: number): void {
  const end = sharedEnd ?? ownEnd;
  const isRunning = end !== undefined;
  setShown(isRunning, panel.child('running'));
  setShown(!isRunning, panel.child('resting'));
  time.color = isRunning ? COLOR.yolk : COLOR.enamel;
  time.text = isRunning ? TimeUtil.formatTimeForSecond(end - systemTimeMgr.systemTime, true) : '点击使用';
}

/** The end of today's hours in which everybody on this server has the privilege. Undefined outside of these hours. */
function sharedEndOf(type: ROLE_PRIVILEGE_TYPE): number | undefined {
  const [privilege] = activityServerData.getSystemPrivilegeDataByType(accountServerData.getCurrentLogicGroupId(), type);
  const midnight = TimeUtil.systemZeroTime(0, systemTimeMgr.systemTime);
  const second = systemTimeMgr.systemTime - midnight;
  const hours = privilege?.arrDailyIntervalTimeList.find(
    (one) => one.startSecondTime <= second && second <= one.endSecondTime,
  );
  return hours && midnight + hours.endSecondTime;
}
