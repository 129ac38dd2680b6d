/*
 * Shows the tiers of ingots and the player's VIP progress. `bindComponent` has to finish before
 * `initShopRecharge`, because drawing needs the list that it creates. `initShopRecharge` stores
 * the tiers and draws them, and `update` then moves the bar. Tapping a tier opens the award form
 * with that tier, so no payment starts here.
 */
import { BinderForm, binder, follow, onTap, setPicture, setShown } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesRoleConfig } from '../../config/analysesRoleConfig';
import type { RechargeInfo } from '../../config/records/role';
import { formMgr } from '../../core/formMgr';
import { vipLevel } from '../../data/roleServerData';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, type ProgressBar, register, type Sprite } from '../../engine';
import { nextVipInfo, VipBar, wayTo } from '../vip/vipRules';
import { RechargeGrid } from './RechargeGrid';
import { doubleActivity } from './tiers';

/** The shop's tab that sells ingots. A bar above them shows the player's progress to the next VIP level. */
export class ShopRecharge extends BinderForm {
  tierListNode!: Node;
  progressLabel!: Label;
  nextLevelLabel!: Label;
  doubleDescLabel!: Label;
  vipSprite!: Sprite;
  vipBtn!: Button;
  vipProgressBar!: ProgressBar;
  /**
   * `draw` gives the bar its goal through `show`, and `update` calls `step` to move it.
   */
  private readonly bar = new VipBar(this);
  private tiers: RechargeInfo[] = [];
  private tierList!: ScrollList<RechargeInfo>;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    this.tierList = await setUpList(this.tierListNode, RechargeGrid, {
      colCount: 3,
      itemSpaceX: 4,
      itemSpaceY: 6,
      callBack: (_cell, tier) => formMgr.openFormPath(FormPath.RECHARGE_AWARD_FORM, tier),
    });
  }

  override onEnable(): void {
    onTap(this.vipBtn, () => formMgr.openFormPath(FormPath.VIP_FORM));
  }

  override update(): void {
    this.bar.step();
  }

  initShopRecharge(listId = 1): Promise<void> {
    // An ID without tiers gives an empty list.
    this.tiers = analysesRoleConfig.getRechargeInfosById(listId) ?? [];
    // The bubble's text is empty once the double activity has ended, because `doubleActivity` then
    // returns null.
    this.doubleDescLabel.text = doubleActivity()?.titleDesc ?? '';
    return follow(this, this.draw);
  }

  private draw(): void {
    this.updateVipLevelInfo(vipLevel());
    // The tiers go in again at each draw, although they are the same: a cell's double tag depends
    // on what has been paid, and not on the tier alone.
    this.tierList.replaceListData(this.tiers);
  }

  updateVipLevelInfo(level: number): void {
    const next = nextVipInfo(level);
    // Without a next record there is no goal to show, so the section around the button is hidden
    // and the rest is skipped.
    setShown(next !== undefined, this.vipBtn.node.parent);
    if (!next) return;
    void setPicture(this.vipSprite, `image/form/role/vip_${level}`);
    this.bar.show(next.vipExp);
    // A record of the player's own level still fills the bar, but there is no higher level to
    // point to, so the line stays empty.
    this.nextLevelLabel.text = next.level > level ? wayTo(next) : '';
  }
}
register('ShopRecharge', ShopRecharge);
