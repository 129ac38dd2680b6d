/*
 * Fills a hub panel with the state of the running consecutive-recharge activity.
 * `updateActivityInfo` stores the activity and its entries and then fills two parts at once.
 * `drawNext` picks one entry and counts the recharge days, which `updateItem` writes into the
 * labels and the bar. `showEquipment` dresses figures in the equipment of one chest. The button
 * claims nothing here but opens the full list.
 */
import { BinderForm, follow, onTap, playTap } from '../../components/base';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { formMgr } from '../../core/formMgr';
import { counted, rechargedToday, runningActivity, statusOf, summedTime } from '../../data/activityEntries';
import { activityServerData } from '../../data/activityServerData';
import { awardRecords, cardRecordOfModel, modelNameOf } from '../../data/items';
import {
  ACTIVITY_EXCHANGE_TYPE,
  ACTIVITY_ID,
  DATA_TYPE,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  MODEL_ID,
  ROLE_GANDER_TYPE,
  ACTIVITY_AWARD_RECEIVE_STATUS as STATUS,
} from '../../define';
import { BAG_EQUIP_POS_LAYER, FormPath } from '../../define/client';
import { openItemTips } from '../../dialog/itemTips';
import { type Button, type Label, type Node, type ProgressBar, register } from '../../engine';
import type { EquipData, GameActivityData } from '../../protocols/records';
import { fillItems } from '../base/PropGrid';
import { RoleView } from '../base/RoleView';

/** The panel counts the days on which the player has bought this many ingots, whatever the awards ask for. */
const DAY_COUNTS_FROM = 1280;
const PRIZE_CARD = MODEL_ID.MODEL_FOOD_NAINSOOK;

/** The hub's panel for recharging on several days in a row: one award, and the best of the later ones. */
export class ContinueRechargeItem extends BinderForm {
  activityDescLabel!: Label;
  activityProgressBar!: ProgressBar;
  progressLabel!: Label;
  awardGridNode!: Node;
  receiveActivityAwardBtn!: Button;
  awardCountLabel!: Label;
  equipNode!: Node;
  cardNode!: Node;
  cardHintLabel!: Label;

  currentActivityData: GameActivityData | undefined;
  arrEquipDataList: EquipData[] = [];
  private entries: ActivityAwardInfo[] = [];

  override onEnable(): void {
    onTap(this.receiveActivityAwardBtn, () => formMgr.openFormPath(FormPath.CONTINUE_RECHARGE_FORM));
    // If the tables don't have the card, its picture can't be tapped.
    const hasCard = modelNameOf(PRIZE_CARD) !== '';
    // The hint goes together with the tap handler, so that it doesn't invite a tap that does
    // nothing.
    this.cardHintLabel.node.active = hasCard;
    if (hasCard) onTap(this.cardNode, () => openItemTips(cardRecordOfModel(PRIZE_CARD)));
  }

  async updateActivityInfo(): Promise<void> {
    const running = runningActivity(ACTIVITY_ID.CONTINUOUS_DAILY_RECHARGE);
    const entries = running && analysesActivityConfig.getActivityInfoById(running.uniqueId)?.arrActivityAwardInfoList;
    // With no running activity, or one without entries, the panel stays as it is. Past this line
    // there is at least one entry, which `drawNext` relies on when it reads `entries[0]`.
    if (!entries?.length) return;
    this.currentActivityData = running;
    this.entries = entries;
    // `drawNext` takes no arguments and reads the two fields set above, so they must be set before
    // this call.
    await Promise.all([follow(this, this.drawNext), this.showEquipment(entries)]);
  }

  private drawNext(): Promise<void> {
    const { entries, currentActivityData: running } = this;
    // The first entry supplies the period for the count of days, whichever entry is drawn in the
    // end.
    const { beginTime, endTime } = summedTime(entries[0]!, running!);
    const days = activityServerData.getRechargeRecordListByDate(beginTime, endTime, DAY_COUNTS_FROM);
    // The first claimable entry in table order wins. If the second and the fourth can be claimed,
    // the second is drawn; if none can, the first entry of the list is.
    const ready = entries.find((entry) => statusOf(entry, running) === STATUS.RECEIVE_AWARD);
    return this.updateItem(ready ?? entries[0]!, days);
  }

  async updateItem(entry: ActivityAwardInfo, days: number): Promise<void> {
    const isAward = entry.activityExchangeType === ACTIVITY_EXCHANGE_TYPE.AWARD;
    this.receiveActivityAwardBtn.node.active = isAward;
    this.awardCountLabel.text = counted('领取', entry);
    if (!isAward) return;
    // A condition that the entry doesn't have counts as 0.
    const { [KEY.CONTINUOUS_RECHARGE_DAY]: day = 0, [KEY.TOTAL_RECHARGE]: amount = 0 } = entry.verifyAwardValues;
    // The number of entries in the activity serves as the total of days: with 7 entries and 3
    // counted days the description ends in 3/7.
    const count = analysesActivityConfig.getActivityInfoById(entry.uniqueId ?? 0)?.arrActivityAwardInfoList.length ?? 0;
    const today = rechargedToday();
    this.activityDescLabel.text = `第${day}天奖励,每日充值${amount}元宝 累计${days}/${count}天`;
    this.activityProgressBar.node.active = amount > 0;
    // A recharge of 320 out of 1280 gives 0.25. An amount of 0 would mean a division by zero, so
    // the bar is hidden and set to 0 instead.
    this.activityProgressBar.progress = amount > 0 ? today / amount : 0;
    this.progressLabel.text = `${today}/${amount}`;
    await fillItems(this.awardGridNode, awardRecords(entry.arrAwardPropInfoList));
  }

  /** Shows the equipment in the first chest that contains some, each piece on a figure of its own. */
  private showEquipment(entries: readonly ActivityAwardInfo[]): Promise<unknown> {
    // Looks up the equipment behind each award in entry order; props that yield no pieces give
    // empty lists, which the search below passes over.
    const chests = entries
      .flatMap((entry) => entry.arrAwardPropInfoList)
      .map(({ propID }) => analysesPropConfig.getAutoChestEquipDataList(propID));
    // If the lists hold 0, 2 and 5 pieces, the one with 2 is taken, and it fills two of the three
    // slots.
    this.arrEquipDataList = chests.find((pieces) => pieces.length) ?? [];
    const dressed = this.equipNode.children.map((slot, i) => {
      const equip = this.arrEquipDataList[i];
      // Slots without a piece are hidden, also when an earlier update had filled them.
      slot.active = equip !== undefined;
      if (!equip) return undefined;
      // Reuses the figure of an earlier update, so that repeated updates don't stack figures in
      // one slot.
      const figure = slot.findComponent(RoleView) ?? RoleView.create(slot, BAG_EQUIP_POS_LAYER);
      figure.addGridEvent(() => this.onClickEquip(equip));
      return figure.initRoleEquipData(0, ROLE_GANDER_TYPE.BOY, [equip.itemId]);
    });
    return Promise.all(dressed);
  }

  private onClickEquip(equip: EquipData): unknown {
    playTap();
    // The piece itself is copied and not changed; the copy gets the data type that marks it as
    // equipment.
    return openItemTips({ ...equip, dataType: DATA_TYPE.EQUIP });
  }
}
register('ContinueRechargeItem', ContinueRechargeItem);
