import { BaseForm, follow, onTap } from '../../components/base';
import { analysesConfig } from '../../config/analysesConfig';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { heldCount, type PropRecord } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { COST_TYPE, GAME_PROP_ID, ROLE_BASE_ID } from '../../define';
import { BUY_TYPE, FORM_TYPE, FormPath, OFFSET_DIRECTION } from '../../define/client';
import { showAwards } from '../../dialog/claim';
import { type Button, type Label, type Node, register } from '../../engine';
import { openAtOnce } from '../bag/opening';

const MAX_BUY_COUNT = 1000;
const MARGIN = 16;

/** The player's coins, ingots and diamonds, above screens with `currencyBar = 'wanted'`. */
export class CurrencyView extends BaseForm {
  static override prefabPath = FormPath.CURRENCY_VIEW;
  override formType = FORM_TYPE.UI_TOP_TIPS;

  barNode!: Node;
  coinLabel!: Label;
  moneyLabel!: Label;
  insuranceLabel!: Label;
  coinBtn!: Button;
  coinAddBtn!: Button;
  moneyBtn!: Button;
  moneyAddBtn!: Button;
  insuranceBtn!: Button;
  insuranceAddBtn!: Button;

  override loadForm(): void {
    formMgr.updateOffsetX(this.barNode, OFFSET_DIRECTION.RIGHT, MARGIN);
    for (const button of [this.coinBtn, this.coinAddBtn]) onTap(button, () => this.onClickCoin());
    for (const button of [this.moneyBtn, this.moneyAddBtn]) onTap(button, () => this.onClickMoney());
    for (const button of [this.insuranceBtn, this.insuranceAddBtn]) onTap(button, () => this.onClickInsurance());
  }

  override initForm(): Promise<void> {
    return follow(this, this.notifyUpdateBaseValue);
  }

  notifyUpdateBaseValue(): void {
    this.coinLabel.text = MathUtil.toFixedWan(roleServerData.getRoleBaseValueById(ROLE_BASE_ID.COIN), 1);
    this.moneyLabel.text = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.MONEY);
    this.insuranceLabel.text = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.INSURANCE);
  }

  onClickCoin(): unknown {
    return quickBuy(GAME_PROP_ID.BUY_COIN);
  }

  onClickInsurance(): unknown {
    return quickBuy(GAME_PROP_ID.BUY_INSURANCE);
  }

  onClickMoney(): unknown {
    return formMgr.openFormPath(FormPath.SHOP_FROM);
  }
}
register('CurrencyView', CurrencyView);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.CURRENCY_VIEW]: CurrencyView;
  }
}

/** Spare: both functions show or hide the bar after an open screen has changed its `currencyBar`. */
export const currencyView = {
  openView: () => formMgr.placeCurrencyBar(),
  closeView: () => formMgr.placeCurrencyBar(),
};

/** Sells coins or diamonds. They are packed in gifts, which are opened right after the purchase. */
function quickBuy(giftID: string): unknown {
  const giftId = MathUtil.hex2int(giftID);
  const earlier = heldCount(giftId);
  // The server may not have put the new gifts into the bag yet, so they are added to the earlier count.
  const open = (bought: readonly PropRecord[]) =>
    openGifts(
      giftId,
      bought.reduce((sum, { propsCount }) => sum + propsCount, earlier),
    );
  return formMgr.openFormPath(FormPath.BUY_TIP_FORM, BUY_TYPE.QUICK, COST_TYPE.MONEY, giftId, MAX_BUY_COUNT, open);
}

/** Opens all gifts of this kind, also those of earlier purchases. If that fails, they stay in the bag. */
async function openGifts(giftId: number, count: number): Promise<void> {
  const contents = await openAtOnce(giftId, count);
  if (contents) showAwards(contents, analysesConfig.getLabelById('buy_success'));
}
