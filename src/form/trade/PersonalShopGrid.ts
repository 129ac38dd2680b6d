/*
 * Shows one place in the market, either a shop or a vacant place, and opens the shop's goods at a
 * tap. `updateItem` decides which it is and keeps the shop in `shop`, which the tap reads.
 */
import { setPicture, setShown } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { formMgr } from '../../core/formMgr';
import { plainName } from '../../core/words';
import { FormPath } from '../../define/client';
import { type Label, type Node, register, type Sprite } from '../../engine';
import type { PersonalShop } from '../../protocols/records';
import { lookOf, signedMoney } from './goods';

/** A place in the market without a shop. */
export const VACANT = { isVacant: true } as const;
/**
 * The two kinds are told apart by the key `isVacant`, not by its value, so a shop record must not
 * have such a key.
 */
export type ShopPlace = PersonalShop | typeof VACANT;

export class PersonalShopGrid extends ScrollListItem<ShopPlace> {
  shopNode!: Node;
  levelSprite!: Sprite;
  nameLabel!: Label;
  countLabel!: Label;
  coinLabel!: Label;
  moneyLabel!: Label;
  private shop: PersonalShop | null = null;

  override onLoad(): void {
    this.node.on('touch-end', () => this.shop && formMgr.openFormPath(FormPath.ROLE_GOODS_LIST_FORM, this.shop));
  }

  override updateItem(place: ShopPlace, index = 0): void {
    super.updateItem(place, index);
    // Set at every update, also to null: a cell that showed a shop before would otherwise still
    // open it when its place is vacant.
    this.shop = 'isVacant' in place ? null : place;
    setShown(this.shop !== null, this.shopNode);
    // The old texts and picture may stay, as `shopNode` is hidden.
    if (!this.shop) return;
    const { roleName, sellCardCount, sellPropCount, coin, money } = this.shop;
    this.nameLabel.text = plainName(roleName);
    // Cards and props are counted together: 3 cards and 4 props give `出售x7`.
    this.countLabel.text = `出售x${sellCardCount + sellPropCount}`;
    this.coinLabel.text = signedMoney(coin);
    this.moneyLabel.text = `元宝:${money}`;
    void setPicture(this.levelSprite, `image/form/trade/shop${lookOf(this.shop)}_big`);
  }
}
register('PersonalShopGrid', PersonalShopGrid);
