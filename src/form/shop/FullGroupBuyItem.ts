/*
 * Shows the running group sale as a grid of offers and sells them. showSale builds the list once,
 * starts drawing from the stored data, and then asks the server for new counts. draw picks the
 * sale and hands its goods to the FullGroupGrid cells, whose buy button leads back here to the
 * purchase.
 */
import { BinderForm, eachDay, follow } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { FullGroupBuyPropInfo } from '../../config/records/activity';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { dateText } from '../../core/timeUtil';
import { activityServerData } from '../../data/activityServerData';
import { fetchFor, filled } from '../../dialog/fetchFor';
import { type Button, type Label, type Node, register } from '../../engine';
import type { Errand } from '../../net/Errands';
import { logicClient } from '../../net/LogicClient';
import { offerGoods } from '../base/offerGoods';
import { FullGroupGrid } from './FullGroupGrid';

/**
 * Takes the client as an argument and uses nothing of the tab, so it can be handed to the errands
 * after a purchase whose reply was lost.
 */
const loadCounts: Errand = (client) => client.ApiGetFullGroupBuyOpenDataList();

/** The shop's tab of the group buy: a sale with one stock for all players. */
export class FullGroupBuyItem extends BinderForm {
  propsScrollViewNode!: Node;
  endTimeLabel!: Label;
  /**
   * Keeps the promise rather than the finished list, so that a second showSale shares the list
   * even while the first is still building it.
   */
  private list: Promise<ScrollList<FullGroupBuyPropInfo>> | null = null;

  initFullGroupBuy(): Promise<void> {
    // The method is passed unbound: it relies on eachDay to call it with this component as `this`.
    return eachDay(this, this.showSale);
  }

  private async showSale(): Promise<void> {
    this.list ??= setUpList(this.propsScrollViewNode, FullGroupGrid, {
      colCount: 3,
      itemSpaceX: 2,
      itemSpaceY: 5,
      callBack: (cell, goods) => this.onClickFullGroupGridEvent(goods, cell.buyBtn),
    });
    const list = await this.list;
    // Drawing starts before the request, so the player sees the stored sale without waiting for
    // the server. It isn't awaited, so the fetch begins straight away.
    void follow(this, () => this.draw(list));
    await fetchFor(this, () => filled(logicClient.ApiGetFullGroupBuyOpenDataList()));
  }

  private draw(list: ScrollList<FullGroupBuyPropInfo>): void {
    // The newest list may not be here yet.
    const sale = activityServerData
      .getFullGroupBuyOpenDataList()
      .find(({ endTime }) => endTime > systemTimeMgr.systemTime);
    // The stored sale brings the id and the end time; the goods and prices come from the config
    // record with the same id.
    const info = sale && analysesActivityConfig.getFullGroupBuyActivityInfoByUid(sale.uniqueId);
    if (!sale || !info) return;
    // Goods with a negative awardIndex are left out of the list.
    const shown = info.arrFullGroupBuyPropInfoList.filter(({ awardIndex }) => awardIndex >= 0);
    // Each record is copied with the id of the sale added. The cells need that id to look up stock
    // and purchases, and the purchase sends it; the config's own records stay unchanged.
    list.replaceListData(shown.map((goods) => ({ ...goods, uniqueId: sale.uniqueId })));
    this.endTimeLabel.text = `活动结束时间：${dateText(sale.endTime)}`;
  }

  onClickFullGroupGridEvent(goods: FullGroupBuyPropInfo, button: Button): void {
    const { uniqueId = 0, awardIndex, propID, costType, costValue } = goods;
    offerGoods(button, {
      propID,
      price: () => ({ costType, costValue }),
      send: () => logicClient.ApiBuyFullGroupPropData(uniqueId, awardIndex),
      // Only the reply tells what was bought. Without it, the player sees by the counts whether he has it, as soon as the
      // line is back.
      async lookAgain() {
        await logicClient.errands.run(loadCounts);
        return undefined;
      },
    });
  }
}
register('FullGroupBuyItem', FullGroupBuyItem);
