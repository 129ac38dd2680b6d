import { BaseForm, follow, onTap, setPicture } from '../../components/base';
import type { RechargeInfo } from '../../config/records/role';
import { formMgr } from '../../core/formMgr';
import { awardRecords, propRecord } from '../../data/items';
import { GAME_PROP_ID, RECHARGE_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register, type Sprite } from '../../engine';
import { purchase } from '../../payment/purchase';
import { fillItems } from '../base/PropGrid';
import { vipPoints } from '../vip/vipRules';
import { doubleEntries, noteTierPaid } from './tiers';

/** Shows what the player gets for a tier of ingots, and lets him pay for it. */
export class RechargeAwardFrom extends BaseForm {
  static override prefabPath = FormPath.RECHARGE_AWARD_FORM;
  override isAboutOne = true;

  closeBtn!: Button;
  rechargeBtn!: Button;
  descLabel!: Label;
  awardGridNode!: Node;
  iconSprite!: Sprite;

  override initForm(tier: RechargeInfo): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.rechargeBtn, () => this.onClickRechargeMoney(tier));
    void setPicture(this.iconSprite, `image/form/recharge/${tier.icon}`);
    return follow(this, () => this.showAwards(tier));
  }

  /** Runs again when the tier is paid for, here or on another device: that uses up the month's extra awards. */
  private showAwards(tier: RechargeInfo): Promise<unknown> {
    const { money, rechargeValue } = tier;
    const doubles = doubleEntries(tier);
    const extra = doubles.length > 0 ? ',每月首次双倍,额外送代币和海神魔晶' : '';
    this.descLabel.text = `充值${rechargeValue}元,获得${money}元宝,${money}VIP积分${extra}`;
    return fillItems(this.awardGridNode, [
      propRecord(GAME_PROP_ID.MONEY_PROPS_ID, money),
      propRecord(GAME_PROP_ID.VIP_PROPS_ID, money),
      ...doubles.flatMap((entry) => awardRecords(entry.arrAwardPropInfoList)),
    ]);
  }

  async onClickRechargeMoney(tier: RechargeInfo): Promise<void> {
    const before = vipPoints();
    const showRise = async () => {
      // The host may confirm the payment late, when the player has left this screen for a battle.
      if (!this.isValid) return;
      const form = await formMgr.openFormPath(FormPath.VIP_FORM);
      // If the new VIP points have not arrived yet, the VIP screen counts them up as soon as they do.
      if (vipPoints() > before) form?.updateForm();
    };
    const done = () => this.isValid && this.close();
    const offer = { yuan: tier.rechargeValue, rechargeType: RECHARGE_TYPE.MONEY };
    const outcome = await purchase(offer, { paid: showRise, done });
    if (outcome === 'paid' || outcome === 'pending') noteTierPaid(tier);
  }
}
register('RechargeAwardFrom', RechargeAwardFrom);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.RECHARGE_AWARD_FORM]: RechargeAwardFrom;
  }
}
