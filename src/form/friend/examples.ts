/*
 * Opens the friend form in several states for the gallery: plain, with the action card, with a
 * search result and with the ranking. Each example starts from open, which enters the town first.
 */
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import { enterTown } from '../../gallery/enterTown';
import type { Examples } from '../../gallery/examples';
import { roomClient } from '../../net/RoomClient';
import { FriendRankItem } from './FriendRankItem';
import { FriendSearchItem } from './FriendSearchItem';

/** A tab without a list of its own. */
const SEARCH_TAB = 3;

async function open() {
  const town = await enterTown();
  // The form tells who is online by the room data, so this is requested for each player of the
  // town before the form opens.
  await Promise.all(town.stateSystem.uins.map((uin) => roomClient.ApiGetRoomRoleDataByUin(uin)));
  return (await formMgr.openFormPath(FormPath.FRIEND_FORM))!;
}

export default {
  FriendForm: open,
  async 'FriendForm.actions'() {
    const { friendScrollList } = await open();
    // Stands in for a finger on a row. The list must hold a row at index 3.
    friendScrollList.getItemGridByIndex(3)!.node.emit('touch-end');
  },
  async 'FriendForm.search'() {
    const form = await open();
    form.onClickMenuItem(SEARCH_TAB);
    // onClickMenuItem returns no promise, so the example waits for the panel through the host
    // itself.
    const search = (await form.panels.show(FriendSearchItem))!;
    search.searchRoleNameEditBox.text = '80005';
    await search.onClickSearchFriend();
  },
  async 'FriendForm.rank'() {
    const form = await open();
    form.onClickMenuItem(SEARCH_TAB);
    // Puts the ranking into the same host, although no tab of the form leads to it.
    await form.panels.show(FriendRankItem);
  },
} satisfies Examples;
