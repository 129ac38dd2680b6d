/*
 * Takes an id from the edit box, asks the server for that player and lists what comes back.
 * bindComponent wires the button and the keyboard's return key to the same onClickSearchFriend and
 * sets up an empty list. A later initSearch only refreshes the rows, so earlier results survive a
 * change of tab.
 */
import { BinderForm, binder, follow, onTap } from '../../components/base';
import { Quiet, type ScrollList, setUpList } from '../../components/list';
import { errorLabel, request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type EditBox, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { RoomRoleData } from '../../protocols/records';
import { ungrouped } from '../base/typed';
import { FriendSearchListItem } from './FriendSearchListItem';

/** Searches for a player by his id. */
export class FriendSearchItem extends BinderForm {
  searchRoleNameEditBox!: EditBox;
  searchFriendBtn!: Button;
  friendScrollViewNode!: Node;
  friendScrollList!: ScrollList<RoomRoleData>;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onTap(this.searchFriendBtn, () => void this.onClickSearchFriend());
    this.searchRoleNameEditBox.node.on('edit-return', () => {
      // A phone's keyboard would cover what is found.
      this.searchRoleNameEditBox.finish();
      void this.onClickSearchFriend();
    });
    this.friendScrollList = await setUpList(this.friendScrollViewNode, FriendSearchListItem, { itemSpaceY: 4 });
    this.friendScrollList.updateListData([]);
  }

  /** Shows the panel again, with the results of the last search. */
  initSearch(): Promise<void> {
    return follow(this, () => this.friendScrollList.refreshItemData());
  }

  async onClickSearchFriend(): Promise<void> {
    const uin = Number(ungrouped(this.searchRoleNameEditBox));
    // An empty box gives 0 and text such as "12a" gives NaN; both fail the first test. The second
    // one stops Infinity, which a very long number turns into. In these cases nothing is sent and
    // the old results stay.
    if (!(uin > 0 && Number.isFinite(uin))) return;
    const search = () => logicClient.ApiSearchRoleData(uin, '');
    const reply = await request(this.searchFriendBtn, search, { as: 'toast', lost: errorLabel });
    // Without a reply the former rows and the former text remain.
    if (!reply) return;
    const { arrRoomRoleDataList: found } = reply;
    if (!found.length) slideTips.addTips('未找到该玩家');
    // Until now the empty list showed the hint from the prefab. After an answered search an empty
    // list means that nobody was found, so the text changes before the rows do.
    this.friendScrollViewNode.getComponent(Quiet)!.none = '找遍全城，没有这位玩家';
    this.friendScrollList.updateListData(found);
  }
}
register('FriendSearchItem', FriendSearchItem);
