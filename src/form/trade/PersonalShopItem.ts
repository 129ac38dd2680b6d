import { BinderForm, binder, follow, loadPrefab, onTap, playTap, setPicture, setShown } from '../../components/base';
import { showPrice } from '../../components/kit';
import { BaseMenu } from '../../components/menu';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import type { PersonalShopInfo } from '../../config/records/game';
import type { CurrencyMap } from '../../config/records/prop';
import { MathUtil } from '../../core/mathUtil';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { dateText } from '../../core/timeUtil';
import { gameServerData } from '../../data/gameServerData';
import { COST_TYPE, GAME_CODE, PERSONAL_SHOP_TYPE, ROLE_BASE_ID } from '../../define';
import { askToPay } from '../../dialog/ask';
import type { Price } from '../../dialog/message';
import { baseTips } from '../../dialog/messageBox';
import { type Call, type Reply, request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, Label, type Node, register, type Sprite } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { PersonalShop } from '../../protocols/records';
import { priceInWords } from '../base/price';

/** Limits of a shop's level, with caption and unit. In a `PersonalShop`, the same fields count what has been used. */
export const LIMITS = [
  ['cardSellCount', '出售可上架的卡牌：', '张'],
  ['propSellCount', '出售时可上架的道具 ：', '个'],
  ['sellCardCount', '最多可出售的卡牌数量 ：', ''],
  ['sellPropCount', '最多可出售的道具数量：', ''],
  ['buyCardCount', '最多可购买的卡牌数量：', ''],
  ['buyPropCount', '最多可购买的道具数量：', ''],
] as const;

/** Whether the player can buy this level: any level if his shop has expired, otherwise only a higher one. */
const mayTake = (shop: PersonalShop, shopType: number) =>
  systemTimeMgr.systemTime > shop.expireTime || shop.shopType < shopType;

/** A new level may also end sooner than the one before it. */
const isRenewed = (now: PersonalShop, before: PersonalShop) =>
  now.shopType !== before.shopType || now.expireTime !== before.expireTime;

/** An operator's tables may ask for several currencies, whose amounts may be negative. */
function pricesIn(costs: CurrencyMap): Price[] {
  const prices = Object.entries(costs)
    .filter(([, amount]) => amount)
    .map(([currency, amount]) => ({ costType: Number(currency), costValue: Math.abs(amount) }));
  return prices.length ? prices : [{ costType: COST_TYPE.COIN, costValue: 0 }];
}

const inWords = (prices: readonly Price[]): string => prices.map(priceInWords).join('和');

/** Something that the player buys for his shop. */
interface ShopOrder {
  button: Button;
  /** Asked before the payment. Without one, the price stands beside the button. */
  question?: string;
  prices: Price[];
  call(): Call<Reply>;
  /** Compares the shop with an earlier record of it: after a lost reply, this tells whether it was paid for. */
  hasWorked(now: PersonalShop, before: PersonalShop): boolean;
  toast?: string;
}

/** Shows the levels that a shop can have, and how much the player has used of the limits of his own shop. */
export class PersonalShopItem extends BinderForm {
  baseMenuNode!: Node;
  captionLabel!: Label;
  titleLabel!: Label;
  levelSprite!: Sprite;
  expireLabel!: Label;
  taxLabel!: Label;
  dayLabel!: Label;
  limitsNode!: Node;
  privateCountLabel!: Label;
  privateNode!: Node;
  privateUsedLabel!: Label;
  privateBtn!: Button;
  costNode!: Node;
  priceNode!: Node;
  renewBtn!: Button;

  currentShopType: number = PERSONAL_SHOP_TYPE.CIVILIAN;
  /** Whether the player has chosen a level. Until then, the level of his own shop is shown. */
  private hasChosen = false;
  private menu!: BaseMenu;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onTap(this.renewBtn, () => this.onClickRenewPersonalShop());
    onTap(this.privateBtn, () => this.onClickBuyPrivateCount());
    const levels = Object.values(analysesGameConfig.getPersonalShopInfos());
    this.menu = this.baseMenuNode.getComponent(BaseMenu)!;
    await this.menu.init({
      direction: 'horizontal',
      menuNode: await loadPrefab(this.node, 'PersonalShopMenuGrid'),
      arrMenuItemDataList: levels,
      arrMenuLabelInfoList: levels.map(({ shopType, title }) => ({
        menuIndex: shopType,
        menuLabel: title,
        downIconImage: `small_shop${shopType}`,
        upIconImage: `small_shop${shopType}`,
      })),
      callBack: (shopType) => {
        playTap();
        this.hasChosen = true;
        this.updateSelectMenu(shopType);
      },
    });
  }

  updatePersonalShopData(): Promise<void> {
    this.hasChosen = false;
    return follow(this, this.draw);
  }

  private draw(): void {
    const own = this.hasChosen ? null : gameServerData.getPersonalShopData();
    // A shop without a level is 0.
    this.updateSelectMenu(own?.shopType || this.currentShopType);
  }

  updateSelectMenu(shopType: number): void {
    this.currentShopType = shopType;
    this.menu.updateMenuStatus(shopType);
    const level = analysesGameConfig.getPersonalShopInfoByType(shopType);
    if (!level) return;
    const shop = gameServerData.getPersonalShopData();
    this.showLevel(level, shop?.shopType === shopType ? shop : null);
    this.privateCountLabel.text = level.privateTradeCount + (shop?.buyPrivateCount ?? 0);
    setShown(shop !== null && mayTake(shop, shopType), this.costNode, this.renewBtn);
    // There is room for one price. The question before the payment names all.
    const { costType, costValue } = pricesIn(level.distCostCurrency).at(-1)!;
    showPrice(this.priceNode, costType, MathUtil.toFixedWan(costValue));
  }

  /** `own` is the player's shop if it has this level, otherwise null. */
  private showLevel(level: PersonalShopInfo, own: PersonalShop | null): void {
    void setPicture(this.levelSprite, `image/form/icon/shop${level.shopType}`);
    this.captionLabel.text = own ? '我的商店等级' : '商店等级';
    this.titleLabel.text = own ? `[${level.title}]` : level.title;
    this.expireLabel.text = own ? `过期时间:${dateText(own.expireTime)}` : '';
    this.taxLabel.text = `${level.tax}%`;
    this.dayLabel.text = `${level.day}天`;
    LIMITS.forEach(([field, , unit], i) => {
      const row = this.limitsNode.children[i]!;
      row.child('limit')!.getComponent(Label)!.text = level[field] + unit;
      row.child('used')!.getComponent(Label)!.text = own?.[field] ?? '';
    });
    setShown(own !== null, this.privateNode);
    this.privateUsedLabel.text = `已使用${own?.privateTradeCount ?? 0}次`;
  }

  onClickRenewPersonalShop(): unknown {
    const shop = gameServerData.getPersonalShopData();
    if (!shop) return;
    if (!mayTake(shop, this.currentShopType)) return baseTips.openView('交易过期或需要升级更高级的交易商店');
    const level = analysesGameConfig.getPersonalShopInfoByType(this.currentShopType);
    if (!level) return;
    const prices = pricesIn(level.distCostCurrency);
    return this.payFor(shop, {
      button: this.renewBtn,
      // There is room for one price beside the button.
      question:
        prices.length > 1 ? `${level.title}需要花费${inWords(prices)}，可用${level.day}天。是否确定？` : undefined,
      prices,
      call: () => logicClient.ApiRenewPersonalShop(level.shopType),
      hasWorked: (now, before) => now.shopType === level.shopType && isRenewed(now, before),
    });
  }

  onClickBuyPrivateCount(): unknown {
    const shop = gameServerData.getPersonalShopData();
    const level = shop && analysesGameConfig.getPersonalShopInfoByType(shop.shopType);
    if (!shop || !level?.distPrivateCostCurrency[ROLE_BASE_ID.MONEY]) return;
    const prices = pricesIn(level.distPrivateCostCurrency);
    return this.payFor(shop, {
      button: this.privateBtn,
      question: `购买私密交易次数需要花费${inWords(prices)}`,
      prices,
      call: () => logicClient.ApiBuyTradePrivateCount(1),
      hasWorked: (now, before) => now.buyPrivateCount > before.buyPrivateCount,
      toast: '购买私密交易次数成功',
    });
  }

  /**
   * `shown` is the shop as the player sees it when he taps. It may lack what he has paid for last: if the server tells that
   * before he pays again, it is what he wanted.
   */
  private payFor(shown: PersonalShop, { button, question, prices, call, hasWorked, toast }: ShopOrder): unknown {
    const isPaid = () => hasWorked(gameServerData.getPersonalShopData()!, shown);
    const pay = () =>
      request(button, call, {
        lookAgain: async () => (isPaid() ? { code: GAME_CODE.SUCCESS } : undefined),
        granted: () => toast && slideTips.addTips(toast),
      });
    return question ? askToPay(question, prices, pay, () => !isPaid()) : pay();
  }
}
register('PersonalShopItem', PersonalShopItem);
