/*
 * Lists the player's friends or his black list, swaps in a search panel on another tab, and opens
 * a card of actions for one player at a time. loadForm wires the buttons and builds the list and
 * the menu; initForm then asks the server for the friend data and selects the first tab. selectTab
 * marks the tab, closes the card and has updateFriendData fill the list from roleServerData. A
 * tapped row leads through onClickFriendItem to showFriend, which stores the player in friendData,
 * and the action buttons read their target from there.
 */
import { BaseForm, follow, hide, loadPrefab, onTap, PanelHost, playTap, setShown } from '../../components/base';
import { Quiet, type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import { formMgr } from '../../core/formMgr';
import { plainName } from '../../core/words';
import { accountServerData } from '../../data/accountServerData';
import { guildOf } from '../../data/guildOf';
import { roleServerData } from '../../data/roleServerData';
import { FRIEND_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { leadTo } from '../../dialog/leadTo';
import { request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { FriendData } from '../../protocols/records';
import { RoleHeadView } from '../base/RoleHeadView';
import { roleOfFriend } from '../chat/roleRecords';
import { block } from './block';
import { FriendListItem } from './FriendListItem';
import { FriendSearchItem } from './FriendSearchItem';

/** The tabs that list players, each with a text for an empty list and one for a short list. */
const LISTS: Partial<Record<number, { friendType: FRIEND_TYPE; none: string; more: string }>> = {
  0: {
    friendType: FRIEND_TYPE.WHITE,
    none: '碗筷摆好了，去“查找”里认识一位好友吧',
    more: '桌边还有空位，去“查找”里再认识几位吧',
  },
  1: { friendType: FRIEND_TYPE.BLACK, none: '黑名单是空的，大家都是好邻居', more: '' },
};
/**
 * It has no entry in LISTS, so updateFriendData hides the friend list while this tab is selected.
 */
const SEARCH_TAB = 3;
/**
 * Counts the tabs of the chat form, not of this one. That it equals SEARCH_TAB means nothing.
 */
const PRIVATE_CHAT_TAB = 3;

/** Friends, the black list, and a search for players. A tap on a row shows what can be done with that player. */
export class FriendForm extends BaseForm {
  static override prefabPath = FormPath.FRIEND_FORM;

  closeBtn!: Button;
  baseMenuNode!: Node;
  dialog!: Node;
  friendListNode!: Node;
  friendScrollViewNode!: Node;
  countLabel!: Label;
  panelNode!: Node;

  friendOptNode!: Node;
  headNode!: Node;
  roleNameLabel!: Label;
  roleUinLabel!: Label;
  roleLevelLabel!: Label;
  guildNameLabel!: Label;
  roleDetailBtn!: Button;
  chatFriendBtn!: Button;
  blackFriendBtn!: Button;
  deleteFriendBtn!: Button;

  baseMenu!: BaseMenu;
  friendScrollList!: ScrollList<FriendData>;
  panels!: PanelHost;
  /** The player whose actions were opened last. */
  friendData: FriendData | null = null;
  /**
   * Created by the first showFriend, then used again for each later player.
   */
  private roleHeadView: RoleHeadView | null = null;

  /**
   * selectTab needs the panels, the list and the menu, so all three must be set up before initForm
   * runs.
   */
  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.onAction(this.roleDetailBtn, (uin) => formMgr.openFormPath(FormPath.ROLE_INFO_FORM, uin));
    this.onAction(this.chatFriendBtn, (uin) => this.onClickChatFriend(uin));
    this.onAction(this.blackFriendBtn, (uin) => this.onClickBlackFriend(uin));
    this.onAction(this.deleteFriendBtn, (uin) => this.onClickDeleteFriend(uin));
    // The card stands beside the tapped row. Once the rows move it would stand beside somebody
    // else, so scrolling closes it.
    this.friendScrollViewNode.on('scrolling', () => hide(this.friendOptNode));

    this.panels = new PanelHost(this.panelNode);
    this.friendScrollList = await setUpList(this.friendScrollViewNode, FriendListItem, {
      colCount: 2,
      itemSpaceX: 4,
      itemSpaceY: 4,
      callBack: (cell, friend) => this.onClickFriendItem(cell, friend),
    });
    this.baseMenu = this.baseMenuNode.getComponent(BaseMenu)!;
    await this.baseMenu.init({
      direction: 'vertical',
      menuNode: await loadPrefab(this.node, 'FriendMenuItem'),
      arrMenuLabelInfoList: analysesConfig.getFormMenuLabelByType('friend') ?? [],
      callBack: (tab) => this.onClickMenuItem(tab),
    });
  }

  override initForm(): Promise<void> {
    // The reply isn't awaited, so the first tab opens without waiting for the server.
    void logicClient.ApiGetFriendDataList(roleServerData.getCurrentUin());
    return this.selectTab(0);
  }

  onClickMenuItem(tab: number): void {
    playTap();
    void this.selectTab(tab);
  }

  private async selectTab(tab: number): Promise<void> {
    // updateFriendData picks its list by the menu's selectIndex, so the menu has to learn of the
    // new tab first.
    this.baseMenu.updateMenuStatus(tab);
    hide(this.friendOptNode);
    void follow(this, this.updateFriendData);
    if (tab !== SEARCH_TAB) return this.panels.hide();
    // If the host gives back no panel, there is nothing to initialise and the call is skipped.
    await (await this.panels.show(FriendSearchItem))?.initSearch();
  }

  /**
   * The count covers the friends on whichever tab is open, even the black list. A friend counts as
   * online if there is room data for him: 12 friends, 3 of them with such data, give "3/12".
   */
  private updateFriendData(): void {
    const friends = roleServerData.getFriendDataListByType(FRIEND_TYPE.WHITE);
    const online = friends.filter(({ friendUin }) => roleServerData.getRoomRoleDataByUin(friendUin));
    this.countLabel.text = `在线好友 ${online.length}/${friends.length}`;
    const list = LISTS[this.baseMenu.selectIndex];
    setShown(list !== undefined, this.friendListNode);
    // On a tab without a list the hidden rows stay as they were; the next list tab replaces them.
    if (!list) return;
    const listed = roleServerData.getFriendDataListByType(list.friendType);
    this.friendScrollViewNode.getComponent(Quiet)!.say(list.none, list.more);
    this.friendScrollList.replaceListData(listed);
    // Whoever was just deleted, or moved to the other list, is missing from the new rows. His card
    // must not stay open, or its buttons would act on a player who is no longer shown.
    if (!listed.some(({ friendUin }) => friendUin === this.friendData?.friendUin)) hide(this.friendOptNode);
  }

  // ---------------------------------------------------------------- the actions

  private onClickFriendItem(cell: FriendListItem, friend: FriendData): void {
    // Each tap on a row toggles the card. If it is open, the tap closes it, even when another row
    // was tapped, and friendData stays unchanged.
    const card = this.friendOptNode;
    card.active = !card.active;
    if (!card.active) return;
    // Beside the tapped row, but never beyond the upper or the lower edge of the list.
    const { x, y } = this.dialog.toLocal(cell.node.worldPosition);
    // The farthest the card's centre may lie from the middle of the dialog. With a dialog 500 high
    // and a card 300 high this is 100: a row at y 180 puts the card at 100, a row at y -40 leaves
    // it at -40.
    const reach = (this.dialog.height - card.height) / 2;
    card.setPosition(x, Math.max(-reach, Math.min(reach, y)));
    this.showFriend(friend);
  }

  private showFriend(friend: FriendData): void {
    this.friendData = friend;
    // Room data comes first. A friend without it is drawn from his friend record instead.
    const role = roleServerData.getRoomRoleDataByUin(friend.friendUin) ?? roleOfFriend(friend);
    this.roleNameLabel.text = plainName(friend.friendName);
    this.roleUinLabel.text = friend.friendUin;
    this.roleLevelLabel.text = `Lv.${role.level}`;
    this.guildNameLabel.text = plainName(guildOf(role).guildName) || '暂无公会';
    // Somebody who is on the black list already can't be put there again.
    this.blackFriendBtn.interactable = friend.friendType !== FRIEND_TYPE.BLACK;
    this.roleHeadView ??= RoleHeadView.create(this.headNode);
    this.roleHeadView.updateRoleDirection(1, 0.65);
    void this.roleHeadView.initRoleEquipData(null, role.sirdarId, role.equipIds);
  }

  /**
   * Wires a button to the player whose card is open. friendData is read at the tap, not here, so
   * one binding serves all players. It can't be null by then as long as the button is reached
   * through the card, because opening the card sets it.
   */
  private onAction(button: Button | null, act: (friendUin: number) => unknown): void {
    onTap(button, () => {
      hide(this.friendOptNode);
      void act(this.friendData!.friendUin);
    });
  }

  /** Opens the private chat. Only players in the town can be reached there. */
  private onClickChatFriend(uin: number): Promise<unknown> {
    return leadTo(FormPath.CHAT_FORM, PRIVATE_CHAT_TAB, uin);
  }

  private onClickBlackFriend(uin: number): Promise<unknown> {
    // Without a current group the request carries group id 0.
    const groupId = accountServerData.getCurrentGroup()?.logicGroupId ?? 0;
    return request(null, () => block(uin, groupId), {
      as: 'toast',
      lost: null,
      done: () => slideTips.addTips('设置成功'),
    });
  }

  private onClickDeleteFriend(uin: number): Promise<unknown> {
    return request(null, () => logicClient.ApiDeleteFriendData(uin), {
      as: 'toast',
      lost: null,
      done: () => slideTips.addTips('删除成功'),
    });
  }
}
register('FriendForm', FriendForm);

/**
 * Adds this form's path to the type map of formMgr. It exists for the type checker alone and does
 * nothing at run time.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.FRIEND_FORM]: FriendForm;
  }
}
