/*
 * Lists friends and opens the goods of the one that is tapped. `bindComponent` has to finish
 * before `updateFriendData` is called, because it creates the list that the latter fills. Each
 * visit fetches the shop from the server first, and the form gets that reply, not the record in
 * the list.
 */
import { BinderForm, binder, hide, show } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import { fetchFor, told } from '../../dialog/fetchFor';
import { type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { RoomRoleData } from '../../protocols/records';
import { FriendListGrid } from './FriendListGrid';
import { GOODS_GAPS } from './goods';

/** Lists the player's friends. A tap on a friend opens his shop. */
export class FriendShopItem extends BinderForm {
  friendListNode!: Node;
  private friendList!: ScrollList<RoomRoleData>;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    this.friendList = await setUpList(this.friendListNode, FriendListGrid, {
      ...GOODS_GAPS,
      colCount: 4,
      callBack: (_cell, friend) => this.visit(friend),
    });
  }

  /** Fetches the friends. The list is hidden until they have arrived. */
  async updateFriendData(): Promise<void> {
    hide(this.friendListNode);
    const friends = await fetchFor(this, () => logicClient.ApiGetFriendTradeDataList(), 'friends');
    // Without a result the list stays hidden. An empty array passes this check, so a player
    // without friends sees the empty list.
    if (!friends) return;
    show(this.friendListNode);
    this.friendList.updateListData(friends);
  }

  private async visit({ uin }: RoomRoleData): Promise<void> {
    const reply = await fetchFor(this, () => told(logicClient.ApiGetPersonalShopByUin(uin)), 'visit');
    const shop = reply?.personalShop;
    // A reply without a shop, or no reply, leaves the player on the list.
    if (shop) await formMgr.openFormPath(FormPath.ROLE_GOODS_LIST_FORM, shop);
  }
}
register('FriendShopItem', FriendShopItem);
