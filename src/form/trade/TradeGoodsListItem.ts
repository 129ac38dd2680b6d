/*
 * Searches the goods on sale and shows them in a grid. The filters live in `searchTradeGoods`: the
 * drop-downs write to it as soon as a choice is tapped, the text boxes only when the search button
 * is tapped. `updateTradeGoodsList` starts afresh for cards or props, and each search then goes
 * through `searchTradeGoodsDataList`. `bindComponent` has to finish first, because it creates the
 * list that the searches fill.
 */
import { BinderForm, binder, hide, listen, loadPrefab, makePart, onTap, setShown } from '../../components/base';
import { setUpList } from '../../components/list';
import { formMgr } from '../../core/formMgr';
import { COST_TYPE, TRADE_GOODS_TYPE } from '../../define';
import { FORM_EVENT, FormPath } from '../../define/client';
import { fetchFor, told } from '../../dialog/fetchFor';
import { type Button, type EditBox, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { SearchTradeGoods, TradeGoodsData } from '../../protocols/records';
import { fillIn, numberIn, onTyped, trimmed } from '../base/typed';
import { GOODS_GAPS, type GoodsList, isGoods, padGoods, removeGoods } from './goods';
import { TradeGoodsGrid } from './TradeGoodsGrid';
import { type SelectType, TradeSelectTypeItem } from './TradeSelectTypeItem';

const { CARD } = TRADE_GOODS_TYPE;
/**
 * Used both as the number of goods to ask for and as the size to which the grid is padded.
 */
const SEARCH_COUNT = 15;

/**
 * Makes a new object on each call, so filters set for one kind don't carry over to the next. A
 * `currencyType` of 0 is the choice for all currencies.
 */
const searchFor = (goodsType: number): SearchTradeGoods => ({
  goodsType,
  searchNum: SEARCH_COUNT,
  searchGoodsName: '',
  arrGoodsIds: [],
  currencyType: 0,
  minCurrencyValue: 0,
  maxCurrencyValue: 0,
  minCardLevel: 0,
});

/** The cards or the props that are on sale, with the filters of the search. */
export class TradeGoodsListItem extends BinderForm {
  goodsListNode!: Node;
  nameBox!: EditBox;
  minPriceBox!: EditBox;
  maxPriceBox!: EditBox;
  kindBtn!: Button;
  kindLabel!: Label;
  starChoicesNode!: Node;
  currencyBtn!: Button;
  currencyLabel!: Label;
  currencyChoicesNode!: Node;
  searchBtn!: Button;

  searchTradeGoods = searchFor(CARD);
  /**
   * The `type` of a choice is the value that goes into `currencyType`.
   */
  readonly arrCurrencyTypeList: SelectType[] = [
    { type: 0, label: '全部' },
    { type: COST_TYPE.COIN, label: '金币' },
    { type: COST_TYPE.MONEY, label: '元宝' },
  ];
  /**
   * Here `type` goes into `minCardLevel`: the second choice sets it to 7, the first sets it back
   * to 0.
   */
  readonly arrCardStarList: SelectType[] = [
    { type: 0, label: '卡牌' },
    { type: 7, label: '七星以上' },
  ];
  private goodsList!: GoodsList;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    // Both price boxes share this handler, although its name speaks only of the minimum.
    for (const box of [this.minPriceBox, this.maxPriceBox]) onTyped(box, () => this.onMinCurrencyValueChange(box));
    onTap(this.searchBtn, () => this.onClickSearchGoods());
    onTap(this.currencyBtn, () => this.toggle(this.currencyChoicesNode));
    // The star filter is for cards, so a tap does nothing while props are listed.
    onTap(this.kindBtn, () => this.searchTradeGoods.goodsType === CARD && this.toggle(this.starChoicesNode));
    this.goodsList = await setUpList(this.goodsListNode, TradeGoodsGrid, {
      ...GOODS_GAPS,
      colCount: 4,
      // Tells the list which cells are padding and not goods.
      isBlank: (goods) => !isGoods(goods),
      callBack: (_cell, goods) => this.onClickGoods(goods),
    });
    await this.addChoices(this.currencyChoicesNode, this.arrCurrencyTypeList, 'currencyType', this.currencyLabel);
    await this.addChoices(this.starChoicesNode, this.arrCardStarList, 'minCardLevel', this.kindLabel);
  }

  override onEnable(): void {
    listen(this, { [FORM_EVENT.TRADE_BUY_GOODS_SUCCESS]: this.tradeBuyGoodsSucc });
  }

  /** Lists all goods of one kind, at any price. */
  updateTradeGoodsList(kind: TRADE_GOODS_TYPE): Promise<void> {
    // The boxes and labels below are reset together with the filters; otherwise they would still
    // show the filters of the previous kind.
    this.searchTradeGoods = searchFor(kind);
    this.nameBox.text = '';
    for (const box of [this.minPriceBox, this.maxPriceBox]) box.text = '0';
    this.currencyLabel.text = '全部';
    this.kindLabel.text = kind === CARD ? '全部' : '道具';
    // Empties the grid before the search, so that goods of the previous kind don't stay while the
    // reply is on its way.
    this.goodsList.updateListData(padGoods([], SEARCH_COUNT));
    return this.searchTradeGoodsDataList();
  }

  /**
   * Writes the number that was read back into the box, so the player sees the value that a search
   * would use.
   */
  onMinCurrencyValueChange(box: EditBox): void {
    fillIn(box, numberIn(box));
  }

  /**
   * Copies the text boxes into the filters. The currency and the star level are already there from
   * the drop-downs.
   */
  onClickSearchGoods(): Promise<void> {
    Object.assign(this.searchTradeGoods, {
      searchGoodsName: trimmed(this.nameBox),
      minCurrencyValue: numberIn(this.minPriceBox),
      maxCurrencyValue: numberIn(this.maxPriceBox),
    });
    return this.searchTradeGoodsDataList();
  }

  private onClickGoods(goods: TradeGoodsData | null): unknown {
    // Repeats the search with the filters that are set when the buying form calls it, not with
    // those of the moment it was opened.
    const refresh = () => this.searchTradeGoodsDataList();
    return isGoods(goods) && formMgr.openFormPath(FormPath.BUY_TRADE_GOODS_FORM, goods, refresh);
  }

  /** Searches with the current filters. Goods that are reserved for the player come first, both cards and props. */
  async searchTradeGoodsDataList(): Promise<void> {
    hide(this.currencyChoicesNode, this.starChoicesNode);
    // Works on a copy, because the player may change filters or kind before the reply comes. The
    // reply is then still sorted by the kind that was asked for.
    const search = { ...this.searchTradeGoods };
    const res = await fetchFor(this, () => told(logicClient.ApiSearchTradeGoodsDataList(search)), 'search');
    // A search without a result leaves the grid as it was.
    if (!res) return;
    // Drops offers of the other kind: in a search for cards, a prop in this list is left out. The
    // reserved goods don't pass through this filter.
    const offered = res.arrTradeGoodsDataList.filter(({ goodsType }) => goodsType === search.goodsType);
    const found = [...res.arrPrivateTradeGoodsList, ...offered];
    this.goodsList.updateListData(padGoods(found, SEARCH_COUNT));
  }

  tradeBuyGoodsSucc(goods: TradeGoodsData): void {
    removeGoods(this.goodsList, goods);
  }

  private toggle(choices: Node): void {
    setShown(!choices.active, choices);
  }

  private async addChoices(
    dropDown: Node,
    choices: SelectType[],
    filter: 'currencyType' | 'minCardLevel',
    chosenLabel: Label,
  ): Promise<void> {
    const prefab = await loadPrefab(this.node, TradeSelectTypeItem);
    // The panel may have gone while the prefab was loading, so this is checked before any rows are
    // made.
    if (!prefab || !this.isValid) return;
    for (const choice of choices) {
      const row = makePart(prefab, TradeSelectTypeItem);
      row.updateSelectTypeItem(choice);
      dropDown.addChild(row.node);
      onTap(row.node, () => {
        hide(dropDown);
        // Reads `searchTradeGoods` at the time of the tap, since `updateTradeGoodsList` replaces
        // the object. No search starts here; the choice counts from the next one.
        this.searchTradeGoods[filter] = choice.type;
        chosenLabel.text = choice.label;
      });
    }
  }
}
register('TradeGoodsListItem', TradeGoodsListItem);
