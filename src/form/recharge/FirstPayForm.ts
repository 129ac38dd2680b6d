/*
 * Presents one tier of the first purchase offer and takes it from payment to claim. initForm picks
 * the tier, showTier stores it and loads its awards, and updatePayAwardStatus turns its status
 * into one visible action. Payment and bill arrive separately, so isPaid covers the time between
 * them. Meanwhile update makes the shown award strike a pose from time to time.
 */
import { BaseForm, follow, onTap } from '../../components/base';
import { analysesTaskConfig } from '../../config/analysesTaskConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { formMgr } from '../../core/formMgr';
import { activityServerData } from '../../data/activityServerData';
import { awardRecords } from '../../data/items';
import { taskServerData } from '../../data/taskServerData';
import { ACTIVITY_AWARD_RECEIVE_STATUS as STATUS, TASK_TYPE } from '../../define';
import { FormPath, TREASURE_TYPE } from '../../define/client';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register } from '../../engine';
import { claimEntry } from '../activity/entryActions';
import { fillItems } from '../base/PropGrid';
import { showYuan } from '../base/yuan';
import { isHiddenUnlocked } from '../hidden/hiddenTime';
import { type Pose, showHeadline } from './headline';
import { buyFirst, firstOffer, firstStatus, priceIn } from './offers';

/**
 * Frames between two poses, about 4 seconds at 60 frames a second.
 */
const POSE_FRAMES = 240;

/** The texts about each offer, in the order of the offers in the table. */
const SALES_TEXTS = [
  { name: '洛丽塔', awardName: '超级体验卡牌', desc: '送钻石,送洛丽塔,送战斗卡槽,领先一大步' },
  { name: '爱心绅士', awardName: '永久性套装', desc: '送钻石,送精美套装,送百连抽,美哒哒' },
  { name: '十年老玩家', awardName: '限时老玩家称号', desc: '送钻石,送十年老玩家称号,送百连抽,怀念' },
  { name: '米苏章鱼烧', awardName: '永久不绑定章鱼烧', desc: '送钻石,送米苏章鱼全套装,送百连抽,完美' },
];

/** Shows a single offer: the first one whose award hasn't been taken. */
export class FirstPayForm extends BaseForm {
  static override prefabPath = FormPath.FIRST_PAY_FROM;

  closeBtn!: Button;
  rechargeRmbBtn!: Button;
  receiveActivityAwardBtn!: Button;
  /** Shows after the award was taken. The next offer comes when the screen is opened again. */
  receivedNode!: Node;
  awardPropNameLabel!: Label;
  awardPropDescLabel!: Label;
  awardDescLabel!: Label;
  rechargeValueLabel!: Label;
  douYinNode!: Node;
  activityAwardNode!: Node;
  awardViewNode!: Node;
  hiddenActivityNode!: Node;
  /**
   * Stays null when initForm finds no tier left to take, and then neither button nor the seal
   * shows.
   */
  activityAwardInfo: ActivityAwardInfo | null = null;
  rechargeValue = 0;
  runTime = POSE_FRAMES;
  /**
   * Null until the headline has loaded, so update has to allow for that.
   */
  private pose: Pose | null = null;
  /** Whether the player has paid or is paying. The offer counts as bought only when the bill arrives. */
  private isPaid = false;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    onTap(this.rechargeRmbBtn, () => this.onClickRechargeRmb());
    // The tier can't be null here, because the button is active only when a stored tier has the
    // status RECEIVE_AWARD.
    onTap(this.receiveActivityAwardBtn, () => claimEntry(this.receiveActivityAwardBtn, this.activityAwardInfo!));
    onTap(this.hiddenActivityNode, () => this.onClickHiddenActivityNode());
  }

  /**
   * The tier must be stored before updatePayAwardStatus is followed, since that method reads it.
   */
  override async initForm(): Promise<void> {
    const tiers = firstOffer(2)?.arrActivityAwardInfoList ?? [];
    const tier = tiers.find((entry) => firstStatus(entry) !== STATUS.RECEIVED);
    // Texts and tiers are matched by position. With four tiers, of which the first is taken, index
    // 1 is used; with all four taken, the last text at index 3 stays. An empty offer gives index
    // -1 and so no texts.
    const texts = SALES_TEXTS[tier ? tiers.indexOf(tier) : tiers.length - 1];
    this.awardPropNameLabel.text = texts?.name;
    this.awardPropDescLabel.text = texts?.awardName;
    this.awardDescLabel.text = texts?.desc;
    if (tier) await this.showTier(tier);
    await follow(this, this.updatePayAwardStatus);
  }

  /**
   * Stores tier and price before the first wait, so handlers don't depend on the pictures having
   * loaded. Headline and items load side by side, and only the headline's result, the pose
   * function, is kept.
   */
  private async showTier(tier: ActivityAwardInfo): Promise<void> {
    this.activityAwardInfo = tier;
    this.rechargeValue = priceIn(tier.verifyAwardValues);
    showYuan(this, this.rechargeValue);
    const awards = tier.arrAwardPropInfoList;
    [this.pose] = await Promise.all([
      showHeadline(this.awardViewNode, awards),
      fillItems(this.activityAwardNode, awardRecords(awards)),
    ]);
  }

  override update(): void {
    // Compares first and subtracts afterwards: starting from 240, the next 240 calls return here,
    // and the one after them poses and restarts the count.
    if (this.runTime-- > 0) return;
    this.runTime = POSE_FRAMES;
    // Passes true or false with equal chance.
    this.pose?.(Math.random() < 0.5);
  }

  /**
   * Compares a single status, so at most one of the three nodes is active. With no tier the status
   * is null and matches none of them.
   */
  updatePayAwardStatus(): void {
    const status = this.activityAwardInfo && firstStatus(this.activityAwardInfo);
    // After payment the status remains NOT_FINISHED until the bill is there. isPaid hides the
    // button during that time, so the player isn't invited to pay twice.
    this.rechargeRmbBtn.node.active = status === STATUS.NOT_FINISHED && !this.isPaid;
    this.receiveActivityAwardBtn.node.active = status === STATUS.RECEIVE_AWARD;
    this.receivedNode.active = status === STATUS.RECEIVED;
  }

  async onClickRechargeRmb(): Promise<void> {
    // A bill for this price may have arrived since the button was drawn, so it is checked again
    // before paying.
    if (activityServerData.getFirstPayRmbData(this.rechargeValue)) return slideTips.addTips('活动已经解锁');
    const outcome = await buyFirst(this.rechargeValue, this.activityAwardInfo!.awardIndex);
    // A pending payment counts as paid because it may still go through. Any other outcome clears
    // the flag, and the button returns if the tier is still unpaid.
    this.isPaid = outcome === 'paid' || outcome === 'pending';
    // The player may have closed the form while paying.
    if (this.isValid) this.updatePayAwardStatus();
  }

  /**
   * Opens the hidden treasure only if every hidden task is complete and isHiddenUnlocked agrees;
   * otherwise it opens the hidden tasks' screen.
   */
  onClickHiddenActivityNode(): unknown {
    const tasks = Object.values(analysesTaskConfig.getAcceptTaskByType(TASK_TYPE.HIDDEN) ?? {});
    // A task without data counts as not done. An empty task list passes this test, which leaves
    // the decision to isHiddenUnlocked.
    const isDone = tasks.every(({ taskId }) => taskServerData.getTaskDataById(taskId)?.complete === 1);
    return isDone && isHiddenUnlocked()
      ? formMgr.openFormPath(FormPath.TREASURE_FORM, TREASURE_TYPE.HIDDEN)
      : formMgr.openFormPath(FormPath.HIDDEN_ACTIVITY_FORM);
  }
}
register('FirstPayForm', FirstPayForm);

/**
 * Lets the compiler know which form class belongs to this path.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.FIRST_PAY_FROM]: FirstPayForm;
  }
}
