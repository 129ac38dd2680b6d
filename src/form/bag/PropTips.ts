/*
 * Shows a prop with its count, and lets the player sell, use or exchange it, or go to the place
 * where it is needed. `updateData` draws the head, then `actionsOf` picks the buttons from the
 * table's row, the count and whether the tip is in the bag. The handlers work on the row that
 * `showHead` stored in `propInfo`.
 */
import { onTap } from '../../components/base';
import { analysesConfig } from '../../config/analysesConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { PropInfo } from '../../config/records/prop';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import type { ItemRecord } from '../../data/items';
import { DIST_CURRENCY_PROP, EQUIP_SUB_TYPE, GAME_PROP_ID, PROP_SUBTYPE, PROP_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { showAwards, tellSuccess } from '../../dialog/claim';
import { request } from '../../dialog/request';
import { type Button, type Label, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { PropPanel } from './PropPanel';
import { canBeSold, hasWorkplace, isEquipProp, isPropOf, isUsable, openWorkplace } from './propKinds';
import { propDesc } from './tipTexts';

/** The tip of an ordinary prop, with buttons for what can be done with it. */
export class PropTips extends PropPanel {
  propCountLabel!: Label;
  propDescLabel!: Label;
  sellPropBtn!: Button;
  usePropBtn!: Button;
  gotoBtn!: Button;
  exchangePropBtn!: Button;

  protected override wire(): void {
    // The handlers read `propInfo` at the moment of the tap, not when they are wired. The `!`
    // relies on `updateData`, which shows a button only if the prop has a row.
    onTap(this.sellPropBtn, () => this.onClickSellProp(this.propInfo!));
    this.onSingleTap(this.usePropBtn, () => this.onClickUseProp(this.propInfo!));
    onTap(this.gotoBtn, () => openWorkplace(this.propInfo!));
    onTap(this.exchangePropBtn, () => this.onClickExchangeProp(this.propInfo!), { sound: null });
  }

  async updateData(prop: ItemRecord): Promise<void> {
    const { propsCount = 0 } = prop;
    const info = this.showHead(prop);
    this.propCountLabel.text = `数量:x${propsCount}`;
    // Without a row or with a count of 0 this is null, and each button below is hidden. It has to
    // happen before the early return, or the buttons of an earlier prop would stay.
    const actions = info && propsCount > 0 ? actionsOf(info, propsCount, this.isBagForm) : null;
    this.sellPropBtn.node.active = actions?.sell ?? false;
    this.usePropBtn.node.active = actions?.use ?? false;
    this.gotoBtn.node.active = actions?.goTo ?? false;
    this.exchangePropBtn.node.active = actions?.exchange ?? false;
    if (!info) return;
    this.propDescLabel.text = propDesc(info);
    await this.showSources(info);
  }

  onClickSellProp({ propID }: PropInfo): unknown {
    return formMgr.openFormPath(
      FormPath.SELL_TIP_FORM,
      analysesConfig.getLabelById('sell_prop'),
      MathUtil.hex2int(propID),
    );
  }

  /**
   * The first match wins. Changing the name opens its own form, experience props are opened as a
   * gift, and props in `DIST_CURRENCY_PROP` open the form for using gifts. For the rest, a request
   * to use one piece is sent from here.
   */
  onClickUseProp(info: PropInfo): unknown {
    const { propID, propName } = info;
    const propsId = MathUtil.hex2int(propID);
    if (propID === GAME_PROP_ID.ROLE_CHANGE_NAME) return formMgr.openFormPath(FormPath.CHANGE_NAME_FORM);
    if (isPropOf(info, PROP_SUBTYPE.EXPERIENCE_PROPS)) return this.openTrial(propID);
    if (propID in DIST_CURRENCY_PROP) return formMgr.openFormPath(FormPath.GIFT_USE_FORM, `开启${propName} `, propsId);
    return request(this.usePropBtn, () => logicClient.ApiRequestUsePropData(propsId, 1), {
      as: 'toast',
      lost: null,
      granted: () => tellSuccess(analysesConfig.getLabelById('use_success')),
    });
  }

  /**
   * Such a prop is looked up in the gift table under its own id. Without a row there, nothing is
   * sent. The row's name is the title of the awards.
   */
  private openTrial(propID: string): unknown {
    const gift = analysesPropConfig.getGiftInfoByID(propID);
    if (!gift) return;
    return request(this.usePropBtn, () => logicClient.ApiOpenGift(MathUtil.hex2int(propID), 1), {
      as: 'toast',
      granted(res) {
        showAwards(res.arrGiftDataList, gift.giftName);
        formMgr.closeFormPath(FormPath.GIFT_USE_FORM);
      },
    });
  }

  onClickExchangeProp(info: PropInfo): unknown {
    const exchange = exchangeOf(info);
    if (!exchange) return;
    const title = analysesConfig.getLabelById('exchange_material');
    // The id comes from the row of the exchange, which was found by the prop that it costs.
    return formMgr.openFormPath(FormPath.EXCHANGE_FORM, title, MathUtil.hex2int(exchange.propID));
  }
}
register('PropTips', PropTips);

/** The exchange that takes this prop. Materials are exchanged where cards are made. */
const exchangeOf = ({ propID, propType }: PropInfo) =>
  [PROP_TYPE.PROP, PROP_TYPE.EQUIPMENT].includes(propType)
    ? analysesPropConfig.getMaterialExchangeByCostID(propID)
    : undefined;

/** Decides which buttons are shown. Exchanging props and selling chips are possible outside the bag too. */
function actionsOf(info: PropInfo, count: number, isBagForm: boolean) {
  // The sign of the cost is ignored: with a `costCount` of -10, a count of 9 is too low and 10 is
  // enough. Without an exchange it is undefined, and the button stays hidden.
  const costCount = exchangeOf(info)?.costCount;
  const exchange = costCount !== undefined && count >= Math.abs(costCount);
  // Exchange takes the place of selling. As long as the count is too low for the exchange, the
  // prop can still be sold if its kind allows it.
  return {
    exchange,
    sell: !exchange && ((isBagForm && canBeSold(info)) || isEquipProp(info, EQUIP_SUB_TYPE.CHIP)),
    use: isBagForm && (isUsable(info) || isPropOf(info, PROP_SUBTYPE.CURRENCY)),
    goTo: isBagForm && hasWorkplace(info),
  };
}
