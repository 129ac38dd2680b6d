/*
 * Uses up a chosen number of one prop, starting from all that the player has. On a tap the prop's
 * hex ID decides the way: a gift, then a chest, then a currency prop. Gifts and chests each send
 * their own request and show the awards from the reply; the last kind is left to the inherited
 * `use`.
 */
import { onTap } from '../../components/base';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { ChestInfo, GiftInfo } from '../../config/records/prop';
import { MathUtil } from '../../core/mathUtil';
import { propNameOf } from '../../data/items';
import { ownedCount } from '../../data/ownedCount';
import { DIST_CURRENCY_PROP } from '../../define';
import { FormPath } from '../../define/client';
import { showAwards } from '../../dialog/claim';
import { baseTips } from '../../dialog/messageBox';
import { request } from '../../dialog/request';
import { register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { UsePicker } from './item/UsePicker';

/** Opens several gifts or chests at once, or turns props that stand for a currency into it. */
export class GiftUseForm extends UsePicker {
  static override prefabPath = FormPath.GIFT_USE_FORM;

  override loadForm(): void {
    super.loadForm();
    onTap(this.sureBtn, () => this.onClickSureUseGift());
  }

  override initForm(title: string, propsId: number): void {
    this.pickOwned(title, propsId, 'all');
  }

  onClickSureUseGift(): unknown {
    const propID = MathUtil.dec2hex(this.propsId);
    const gift = analysesPropConfig.getGiftInfoByID(propID);
    if (gift) return this.openGift(gift);
    const chest = analysesPropConfig.getChestInfoByID(propID);
    if (chest) return this.openChest(chest);
    // The keys of `DIST_CURRENCY_PROP` must be spelled the way `dec2hex` writes an ID. For any
    // other prop the tap sends nothing.
    return propID in DIST_CURRENCY_PROP && this.use();
  }

  private openGift({ giftName }: GiftInfo): unknown {
    return request(
      this.sureBtn,
      () => logicClient.ApiOpenGift(this.propsId, this.count),
      this.spending({ granted: (res) => showAwards(res.arrGiftDataList, giftName) }),
    );
  }

  private openChest({ chestName, keyPropsID, keyPropsCount }: ChestInfo): unknown {
    // An ID without `0x` means that the chest needs no key. Otherwise the keys must suffice for
    // the whole count: 3 chests at 2 keys each need 6, so with 5 the player gets the message and
    // no request is sent.
    if (keyPropsID?.includes('0x') && ownedCount(keyPropsID) < keyPropsCount * this.count) {
      return baseTips.openView(`缺少${propNameOf(keyPropsID)} `);
    }
    return request(
      this.sureBtn,
      () => logicClient.ApiOpenChest(this.propsId, this.count),
      this.spending({
        as: 'box',
        refusal: `${chestName} 开启失败`,
        granted: (res) => showAwards(res.arrGiftDataList, `${chestName} `),
      }),
    );
  }
}
register('GiftUseForm', GiftUseForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.GIFT_USE_FORM]: GiftUseForm;
  }
}
