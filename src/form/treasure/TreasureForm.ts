/*
 * Runs the treasure screen: it finds the open treasure of one type, shows what is left in its
 * pool, and sends the draws and the claim for the rest. `initForm` has to set
 * `treasureAwardOpenData` first, since the table row, the draw records and the time check are all
 * read through it. `updateAwardInfoList` then shows the pool from the row and the records. Draws
 * and claims go through `running`, which yields nothing outside the treasure's time, while the
 * history and the purchase use `info` and do not look at the clock.
 */
import { BaseForm, fillSlots, follow, isDoubleTap, onTap, setPicture, setShown } from '../../components/base';
import { picture, setGrey, showPrice } from '../../components/kit';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { TreasureActivityInfo } from '../../config/records/activity';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { spanText } from '../../core/timeUtil';
import { activityServerData } from '../../data/activityServerData';
import { heldCount, propNameOf, propRecord } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { COST_TYPE, DIST_OPEN_CURRENCY_PROP } from '../../define';
import { BUY_TYPE, FormPath, TREASURE_TYPE } from '../../define/client';
import { claiming } from '../../dialog/claim';
import { baseTips } from '../../dialog/messageBox';
import { request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register, type Sprite } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { TreasureAwardOpenData } from '../../protocols/records';
import { payIcon } from '../base/itemLook';
import { hiddenTimeLeft } from '../hidden/hiddenTime';
import { drawOptions, poolOf } from './pool';
import { rarePrizesOf, showRarePrize } from './rarePrize';
import { TreasureGrid } from './TreasureGrid';

/**
 * Shared by the draws and the surplus claim, so both report their prizes in the same way.
 */
const TOASTS = { as: 'toast' } as const;

/**
 * Draws from a pool that holds each prize a fixed number of times. After all rare prizes, the player can take the rest.
 */
export class TreasureForm extends BaseForm {
  static override prefabPath = FormPath.TREASURE_FORM;
  override isAboutOne = true;
  override isOfTheDay = true;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  formTitleSprite!: Sprite;
  activityDescLabel!: Label;
  activityTimeLabel!: Label;
  propCountLabel!: Label;
  costPropSprite!: Sprite;
  buyPropBtn!: Button;
  receiveAwardCountLabel!: Label;
  openOneBtn!: Button;
  openOneCountLabel!: Label;
  costPropNode1!: Node;
  openTenBtn!: Button;
  openTenCountLabel!: Label;
  costPropNode2!: Node;
  treasureGridNode!: Node;
  rareAwardNode!: Node;
  rareAwardNameLabel!: Label;
  surplusAwardBtn!: Button;
  surplusAwardLabel!: Label;
  openAwardBtn!: Button;

  /**
   * Null until `initForm` finds a treasure, and null again if a later call finds none. The getters
   * below accept both states.
   */
  treasureAwardOpenData: TreasureAwardOpenData | null = null;

  private get info(): TreasureActivityInfo | undefined {
    const open = this.treasureAwardOpenData;
    return open ? analysesActivityConfig.getTreasureActivityInfoByUid(open.uniqueId) : undefined;
  }

  /** The table's row, while the treasure is open by the server's clock. */
  private get running(): TreasureActivityInfo | undefined {
    // Both ends belong to the open time: a treasure from 100 to 200 still runs at 200, but not at
    // 201. Without a treasure both ends are 0, which no real clock time meets.
    const { beginTime = 0, endTime = 0 } = this.treasureAwardOpenData ?? {};
    return beginTime <= systemTimeMgr.systemTime && systemTimeMgr.systemTime <= endTime ? this.info : undefined;
  }

  private get records() {
    return activityServerData.getTreasureAwardDataList(this.treasureAwardOpenData?.uniqueId ?? 0);
  }

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    onTap(this.openAwardBtn, () => this.onClickOpenAward());
    onTap(this.buyPropBtn, () => this.onClickBuyProp());
    // The number is a place in `drawOptions`, which sorts by size: 0 is the small draw and 1 the
    // large one.
    onTap(this.openOneBtn, () => this.draw(this.openOneBtn, 0));
    onTap(this.openTenBtn, () => this.draw(this.openTenBtn, 1));
    onTap(this.surplusAwardBtn, () => this.onClickReceiveSurplusAward());
  }

  override async initForm(type = TREASURE_TYPE.PLAIN): Promise<void> {
    const find = () => activityServerData.getTreasureAwardOpenData(type);
    // No message tells of a treasure that has begun, or that the player has unlocked, since the list was fetched.
    const isOpening = this.treasureAwardOpenData === null;
    // A missing treasure counts as ending at 0, so it is asked for just like one that is over. One
    // whose end is still ahead is used without a request.
    if (isOpening && (find()?.endTime ?? 0) < systemTimeMgr.systemTime) await logicClient.ApiGetTreasureAwardOpenData();
    // The form may have been closed during the request, and then its parts must not be touched.
    if (!this.isValid) return;
    // Looks a second time, because the request may have brought a newer entry.
    const open = find();
    this.treasureAwardOpenData = open ?? null;
    // The field is already null here, so taps on the draw buttons find no running treasure and
    // send nothing.
    if (!open) return void baseTips.openView('活动已结束,或未配置');

    void setPicture(this.formTitleSprite, `texture/form/treasure/treasure_title_${open.activityType}`);
    this.activityDescLabel.text = open.activityDesc;
    this.activityTimeLabel.text =
      type === TREASURE_TYPE.HIDDEN
        ? (hiddenTimeLeft() ?? '活动未解锁')
        : `活动时间:${spanText(open, ' - ', 'yyyy-MM-dd')}`;
    // Only the first rare prize is shown large. Without one, the name is emptied, so that no
    // earlier name stays.
    const [rare] = rarePrizesOf(this.info);
    this.rareAwardNameLabel.text = rare ? propNameOf(rare) : '';
    // Not awaited, so a figure that loads slowly does not hold up the list of prizes.
    if (rare) void showRarePrize(this.rareAwardNode, rare);
    await follow(this, this.updateAwardInfoList);
  }

  async updateAwardInfoList(): Promise<void> {
    const { info } = this;
    if (!info) return;
    const { drawn, areRaresOut, isEmpty, shown } = poolOf(info, this.records);
    this.showCosts(info);
    this.receiveAwardCountLabel.text = `转动${drawn}/${info.totalAwardCount}次`;
    // Either the two draws with their prices are visible, or the surplus button, which stands in
    // the same place. The change comes when the last rare prize is out, even if common ones are
    // left.
    setShown(!areRaresOut, this.openOneBtn, this.openTenBtn, this.costPropNode1, this.costPropNode2);
    setShown(areRaresOut, this.surplusAwardBtn);
    // Once the whole pool is drawn, the button stays visible but cannot be pressed, and its text
    // says why.
    this.surplusAwardBtn.interactable = !isEmpty;
    this.surplusAwardLabel.text = isEmpty ? '已获所有奖励' : '领取剩余奖励';
    await fillSlots(this.treasureGridNode, TreasureGrid, shown);
  }

  private showCosts(info: TreasureActivityInfo): void {
    const { buyPropID } = info;
    // An id in this table stands for a currency, whose balance is one of the role's base values.
    // Any other id is a prop, counted among those the player holds.
    const currency = DIST_OPEN_CURRENCY_PROP[buyPropID];
    const icon = currency ? picture(`currency_${MathUtil.hex2int(buyPropID)}`) : payIcon(buyPropID);
    void setPicture(this.costPropSprite, icon);
    this.propCountLabel.text = currency ? roleServerData.getRoleBaseValueById(currency.baseId) : heldCount(buyPropID);
    // `drawOptions` gives both options or none. With none, both buttons turn grey, and the prices
    // and counts keep their earlier text.
    const [small, large] = drawOptions(info);
    for (const button of [this.openOneBtn, this.openTenBtn]) setGrey(button, !large);
    if (!small || !large) return;
    showPrice(this.costPropNode1, icon, `x${small.propCount}`);
    showPrice(this.costPropNode2, icon, `x${large.propCount}`);
    this.openOneCountLabel.text = `转${small.openAwardCount}次`;
    this.openTenCountLabel.text = `转${large.openAwardCount}次`;
  }

  private draw(button: Button, place: number): unknown {
    const info = this.running;
    const option = info && drawOptions(info)[place];
    // Stops when the treasure is not running, when it lacks the two options, or when the same
    // button was tapped just before.
    if (!option || isDoubleTap(button.node)) return;
    const { openAwardCount } = option;
    // The server is told the number of turns, not the place of the option in the list.
    const send = () => logicClient.ApiOpenTreasureAward(info.uniqueId, openAwardCount);
    // Neither of the two draws is paid before the player has seen what the other has left.
    return request(this, send, claiming(TOASTS));
  }

  onClickReceiveSurplusAward(): unknown {
    const info = this.running;
    if (!info) return;
    // Counts the pool again at the tap, by the same rule that shows the button. Common prizes may
    // still be left, as they are what is claimed here.
    if (!poolOf(info, this.records).areRaresOut) return baseTips.openView('未满足条件');
    return request(
      this.surplusAwardBtn,
      () => logicClient.ApiReceiveTreasureSurplusAward(info.uniqueId),
      claiming(TOASTS),
    );
  }

  onClickBuyProp(): unknown {
    const { info } = this;
    // A currency cannot be bought through this pop-up, so a tap does nothing for one.
    if (!info || info.buyPropID in DIST_OPEN_CURRENCY_PROP) return;
    // The table writes ids as hexadecimal text, while the pop-up takes a number: '1F' becomes 31.
    const propsId = MathUtil.hex2int(info.buyPropID);
    const bought = () => slideTips.addTips('购买成功');
    return formMgr.openFormPath(
      FormPath.BUY_TIP_FORM,
      BUY_TYPE.TREASURE_PROP,
      COST_TYPE.MONEY,
      propsId,
      info.buyMaxCount,
      bought,
    );
  }

  onClickOpenAward(): unknown {
    const prizes = this.info?.arrTreasureAwardInfoList;
    if (!prizes) return;
    // A record holds only the prize's index and how often it was drawn, so the prop comes from the
    // table. A prize of 5 pieces drawn 3 times is listed as 15. A record whose index is no longer
    // in the table is left out.
    const drawn = this.records.flatMap(({ awardIndex, receiveAwardCount }) => {
      const prize = prizes.find((one) => one.awardIndex === awardIndex);
      return prize ? [propRecord(prize.propID, prize.propCount * receiveAwardCount)] : [];
    });
    return formMgr.openFormPath(FormPath.AWARD_TIP_FORM, drawn, '抽奖记录', undefined, false);
  }
}
register('TreasureForm', TreasureForm);

/**
 * Merges this screen into the form manager's type map under its path. It affects type checking
 * only and adds nothing at run time.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.TREASURE_FORM]: TreasureForm;
  }
}
