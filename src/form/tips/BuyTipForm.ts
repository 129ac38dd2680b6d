/*
 * Lets the player pick a count of one prop and buy it, either from a shop or from an open treasure
 * activity. `initForm` settles the source, the limit and the icon; from then on `shopProp` decides
 * which way is taken, since both the shown cost and the purchase look at it first. The cost is
 * worked out again from the current count, and `handOver` ends either kind of purchase.
 */
import { setPicture } from '../../components/base';
import { picture } from '../../components/kit';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import type { TreasureActivityInfo } from '../../config/records/activity';
import type { ShopPropInfo } from '../../config/records/game';
import { AudioMgr } from '../../core/AudioMgr';
import { MathUtil } from '../../core/mathUtil';
import { activityServerData } from '../../data/activityServerData';
import type { ItemRecord, PropRecord } from '../../data/items';
import { AUDIO_FILE_PATH, DIST_SHOP_VERIFY_TYPE_DESC } from '../../define';
import { BUY_TYPE, FormPath } from '../../define/client';
import { showAwards } from '../../dialog/claim';
import { onRequest } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Label, type Node, register, Sprite } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { Whole } from '../../protocols/calls';
import { mostOfUse, whileUseful } from '../base/bagRoom';
import { costIcon } from '../base/itemLook';
import { currencyName } from '../base/price';
import { CountPicker } from './item/CountPicker';

/** Called with the bought props, for a screen that uses or opens them at once. */
export type BuyCallBack = (bought: PropRecord[]) => unknown;

/**
 * `costType` only picks the icon of a treasure purchase; goods of a shop bring their own currency.
 * `most` of 0 or left out means that the caller sets no limit.
 */
type Opening = [buyType: number, costType: number, propsId: number, most?: number, buyCallBack?: BuyCallBack];

/**
 * Limit on the count when the caller gives none.
 */
const MOST = 999;
/** The price that is shown while no open treasure activity sells the prop. */
const UNSOLD_PRICE = 10_000;
/**
 * Used by both endings of `handOver` without a callback.
 */
const BOUGHT = '购买成功';

/** Buys props of a shop, or the prop that pays for the draws of a treasure activity. */
export class BuyTipForm extends CountPicker {
  static override prefabPath = FormPath.BUY_TIP_FORM;

  costText!: Label;
  costValueLabel!: Label;
  costIconNode!: Node;

  /**
   * One of `BUY_TYPE`; for a shop it also selects the list of goods and is sent with the purchase.
   */
  buyType = 0;
  /**
   * The goods being sold, or null for a treasure purchase and when the shop doesn't list the prop.
   */
  shopProp: ShopPropInfo | null = null;
  buyCallBack: BuyCallBack | null = null;

  private get isTreasure(): boolean {
    return this.buyType === BUY_TYPE.TREASURE_PROP;
  }

  override loadForm(): void {
    super.loadForm();
    // One handler serves both kinds of purchase: `onClickSureBuy` chooses the call, and `granted`
    // passes on the props from the answer.
    onRequest(
      this.sureBtn,
      () => this.onClickSureBuy(),
      this.spending<Whole<'logic/shop/BuyShopProp'>>({ granted: (res) => this.handOver(res.arrBasePropList) }),
    );
  }

  override initForm(...[buyType, costType, propsId, most = 0, buyCallBack]: Opening): void {
    this.buyType = buyType;
    // Cleared first, because a record left from an earlier opening would win over the treasure
    // activity in `updateCostValue` and `onClickSureBuy`.
    this.shopProp = null;
    this.propsId = propsId;
    this.maxCount = most || MOST;
    this.buyCallBack = buyCallBack ?? null;
    this.formTitleLabel!.text = this.isTreasure ? '购买活动道具' : '购买道具';
    if (this.isTreasure) this.setCostIcon(costType);
    else this.takeFromShop();
    // Comes last, when the goods, the limit and the icon are settled.
    this.setCount(1);
  }

  /**
   * Looks up the goods by shop type and prop. If there are none, `shopProp` stays null, so
   * confirming sends no purchase.
   */
  private takeFromShop(): void {
    // The configuration names props by the converted form of the id, so the number can't be
    // compared directly.
    const propID = MathUtil.dec2hex(this.propsId);
    const goods = analysesGameConfig.getShopPropInfosByType(this.buyType)?.find((one) => one.propID === propID);
    if (!goods) {
      this.showDesc('未找到相关的配置文件');
      return;
    }
    this.shopProp = goods;
    // The strictest limit wins: with no limit from the caller, 50 from the goods and 20 of use to
    // the player, it is min(999, 50, 20) = 20.
    this.maxCount = Math.min(this.maxCount, goods.maxBuyCount, mostOfUse(propID));
    this.showDesc(conditionsOf(goods));
    void setPicture(this.costIconNode.getComponent(Sprite), costIcon(goods.costCurrency));
    this.updateCostValue();
  }

  protected override describe(): void {
    this.updateCostValue();
  }

  /**
   * Shows the cost for the current count. It changes nothing when the shop has no such goods, or
   * while no treasure activity is open.
   */
  updateCostValue(): void {
    if (this.shopProp) {
      const { costCurrency } = this.shopProp;
      this.showCost(currencyName(costCurrency), costCurrency.costValue);
      this.showProp(this.propsId);
    } else if (this.isTreasure && activityServerData.getTreasureAwardOpenDataList().length) {
      // Looked up anew each time, so the price follows the activities that are open now.
      const activity = treasureSelling(this.propsId);
      this.showDesc(`最大购买数量${activity?.buyMaxCount ?? 0}`);
      this.showCost('消耗元宝:', activity?.costMoney ?? UNSOLD_PRICE);
      this.showProp(this.propsId, this.count);
    }
  }

  private showCost(caption: string, unitPrice: number): void {
    this.costText.text = caption;
    // The total, not the unit price: 3 pieces at 20 each show x60.
    this.costValueLabel.text = `x${this.count * unitPrice}`;
    this.costIconNode.active = true;
  }

  setCostIcon(costType: number): void {
    void setPicture(this.costIconNode.getComponent(Sprite), picture(`currency_${costType}`));
  }

  /**
   * Returns the running purchase, or undefined when there is nothing to buy. The count is read at
   * the time of the call.
   */
  onClickSureBuy() {
    const goods = this.shopProp;
    if (goods) {
      // The shop is told the index of the goods, while `whileUseful` gets the prop's id.
      return whileUseful(goods.propID, () => logicClient.ApiBuyShopProp(this.buyType, goods.propIndex, this.count));
    }
    const activity = this.isTreasure ? treasureSelling(this.propsId) : undefined;
    return activity && logicClient.ApiBuyTreasureProp(activity.uniqueId, this.count);
  }

  /**
   * A caller with a callback shows the result itself, so no award screen or message appears here;
   * a shop purchase still plays a sound. Otherwise a treasure purchase gives a short message, and
   * a shop purchase shows the awards.
   */
  private handOver(bought: ItemRecord[]): void {
    if (this.buyCallBack) {
      if (!this.isTreasure) AudioMgr.instance().playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
      this.buyCallBack(bought as PropRecord[]);
    } else if (this.isTreasure) slideTips.addTips(BOUGHT);
    else showAwards(bought, BOUGHT);
  }
}
register('BuyTipForm', BuyTipForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BUY_TIP_FORM]: BuyTipForm;
  }
}

/** The conditions for buying the goods, as a text. Conditions without a text are only checked by the server. */
const conditionsOf = ({ distVerifyType }: ShopPropInfo): string =>
  Object.entries(distVerifyType)
    .map(([type, value]) => DIST_SHOP_VERIFY_TYPE_DESC[Number(type)]?.replace('VERIFY_VALUE', String(value)) ?? '')
    .join('');

/**
 * The first open activity whose purchasable prop is this one. Open activities without a
 * configuration are passed over; undefined if none sells it.
 */
const treasureSelling = (propsId: number): TreasureActivityInfo | undefined =>
  activityServerData
    .getTreasureAwardOpenDataList()
    .map(({ uniqueId }) => analysesActivityConfig.getTreasureActivityInfoByUid(uniqueId))
    .find((activity) => activity?.buyPropID === MathUtil.dec2hex(propsId));
