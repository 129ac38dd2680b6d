/*
 * Fills a list with the players of one tab and emits the tapped one as `pickEvent`. `loadForm`
 * creates the list and the menu, so it must finish before `initForm` shows the friends. From then
 * on, each tab change runs through `updateMailRoleData`, which marks the tab, empties the list and
 * leaves the filling to `draw` by way of `follow`. `draw` takes no argument: it reads the tab from
 * the menu and the players from the data stores.
 */
import { BaseForm, follow, loadPrefab, playTap } from '../../components/base';
import { inPlacesOf, Quiet, type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import { EventListener } from '../../core/EventListener';
import type { EventWith } from '../../core/events';
import { guildServerData } from '../../data/guildServerData';
import { roleServerData } from '../../data/roleServerData';
import { FRIEND_TYPE } from '../../define';
import type { Button, Node } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { RoomRoleData } from '../../protocols/records';
import { ChatRoleListItem } from './ChatRoleListItem';
import { roleOfFriend, roleOfMember } from './roleRecords';

const FRIENDS = 1;
const GUILD = 2;
const TOWN = 3;

const NOBODY: Record<number, string> = {
  [FRIENDS]: '碗筷摆好了，还没有好友',
  [GUILD]: '碗筷摆好了，还没有公会的同伴',
  [TOWN]: '城里暂时没有别人',
};

/**
 * These are functions, so the stores are read at each draw and not once when the module loads.
 * Each tab here needs its sentence in `NOBODY` too.
 */
const ROLES_BY_TAB: Record<number, () => RoomRoleData[]> = {
  [FRIENDS]: () => roleServerData.getFriendDataListByType(FRIEND_TYPE.WHITE).map(roleOfFriend),
  [GUILD]: () => guildServerData.getGuildMemberList().map(roleOfMember),
  [TOWN]: () => roleServerData.getRoomRoleDataList(),
};

/** Lets the player pick another player. The screen that receives the `pickEvent` with the choice closes this one. */
export abstract class RolePicker extends BaseForm {
  closeBtn!: Button;
  baseMenuNode!: Node;
  friendScrollViewNode!: Node;
  baseMenu!: BaseMenu;
  friendScrollList!: ScrollList<RoomRoleData>;

  protected abstract readonly pickEvent: EventWith<[role: RoomRoleData]>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    // The list comes before the menu, because a menu tap leads to code that uses the list.
    this.friendScrollList = await setUpList(this.friendScrollViewNode, ChatRoleListItem, {
      colCount: 2,
      itemSpaceX: 6,
      itemSpaceY: 4,
      callBack: (_cell, role) => EventListener.emit(this.pickEvent, role),
    });
    this.baseMenu = this.baseMenuNode.getComponent(BaseMenu)!;
    await this.baseMenu.init({
      direction: 'horizontal',
      menuNode: await loadPrefab(this.node, 'FriendRankMenuItem'),
      arrMenuLabelInfoList: analysesConfig.getFormMenuLabelByType('mail_role') ?? [],
      callBack: (tab) => this.onClickMenuItem(tab),
    });
  }

  override initForm(): Promise<void> {
    return this.updateMailRoleData(FRIENDS);
  }

  onClickMenuItem(tab: number): void {
    playTap();
    void this.updateMailRoleData(tab);
  }

  /** Lists the players of a tab, for a chat as well as for a mail. */
  private updateMailRoleData(tab: number): Promise<void> {
    this.baseMenu.updateMenuStatus(tab);
    this.friendScrollList.updateListData([]);
    // The request isn't awaited, and only the friends' tab sends one; guild and town show what the
    // stores hold.
    if (tab === FRIENDS) void logicClient.ApiGetFriendDataList(roleServerData.getCurrentUin());
    return follow(this, this.draw);
  }

  private draw(): void {
    const tab = this.baseMenu.selectIndex;
    const roles = ROLES_BY_TAB[tab]?.() ?? [];
    // Takes out the player himself: with uins 5, 7 and 9 and his own being 7, the list gets 5 and
    // 9.
    const others = roles.filter(({ uin }) => uin !== roleServerData.getCurrentUin());
    this.friendScrollViewNode.getComponent(Quiet)!.say(NOBODY[tab]!, '桌边还有空位');
    // Players are matched by `uin`, since the records of friends and members are mapped anew at
    // each draw.
    this.friendScrollList.replaceListData(inPlacesOf(this.friendScrollList.arrItemGridDatas, others, ({ uin }) => uin));
  }
}
