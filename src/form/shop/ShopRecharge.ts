import { BinderForm, fillSlots, follow, onTap, setPicture, setShown } from '../../components/base';
import { analysesRoleConfig } from '../../config/analysesRoleConfig';
import type { RechargeInfo } from '../../config/records/role';
import { formMgr } from '../../core/formMgr';
import { vipLevel } from '../../data/roleServerData';
import { FormPath } from '../../define/client';
import { leadTo } from '../../dialog/leadTo';
import { type Button, type Label, type Node, type ProgressBar, register, type Sprite } from '../../engine';
import { nextVipInfo, VipBar, wayTo } from '../vip/vipRules';
import { RechargeGrid } from './RechargeGrid';
import { doubleActivity } from './tiers';

/** The shop's tab that sells ingots. A bar above them shows the player's progress to the next VIP level. */
export class ShopRecharge extends BinderForm {
  rechargeGridNode!: Node;
  progressLabel!: Label;
  nextLevelLabel!: Label;
  doubleDescLabel!: Label;
  vipSprite!: Sprite;
  vipBtn!: Button;
  vipProgressBar!: ProgressBar;
  private readonly bar = new VipBar(this);
  private tiers: RechargeInfo[] = [];

  override onEnable(): void {
    onTap(this.vipBtn, () => leadTo(FormPath.VIP_FORM));
  }

  override update(): void {
    this.bar.step();
  }

  initShopRecharge(listId = 1): Promise<void> {
    this.tiers = analysesRoleConfig.getRechargeInfosById(listId) ?? [];
    this.doubleDescLabel.text = doubleActivity()?.titleDesc ?? '';
    return follow(this, this.draw);
  }

  private draw(): Promise<unknown> {
    this.updateVipLevelInfo(vipLevel());
    return this.showTiers();
  }

  updateVipLevelInfo(level: number): void {
    const next = nextVipInfo(level);
    setShown(next !== undefined, this.vipBtn.node.parent);
    if (!next) return;
    void setPicture(this.vipSprite, `image/form/role/vip_${level}`);
    this.bar.show(next.vipExp);
    this.nextLevelLabel.text = next.level > level ? wayTo(next) : '';
  }

  private showTiers(): Promise<unknown> {
    return fillSlots(this.rechargeGridNode, RechargeGrid, this.tiers, {
      onMake: (cell) =>
        cell.addGridEvent((_cell, tier: RechargeInfo) => formMgr.openFormPath(FormPath.RECHARGE_AWARD_FORM, tier)),
    });
  }
}
register('ShopRecharge', ShopRecharge);
