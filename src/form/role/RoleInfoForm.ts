/*
 * Shows the profile of the player whose id is given to `initForm`, which may be the user himself.
 * `loadForm` prepares the button, the card list and the menu; `initForm` then stores the id and
 * starts three parts that don't wait for one another: role data, friendship and the current tab.
 * Role data that is already held is used before the server is asked, while the cards are fetched
 * each time their tab is chosen.
 */
import { BaseForm, follow, hide, playTap, setShown } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import type { BaseMenu } from '../../components/menu';
import { plainName } from '../../core/words';
import { accountServerData } from '../../data/accountServerData';
import { guildOf } from '../../data/guildOf';
import type { ItemRecord } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { DATA_TYPE, FRIEND_TYPE } from '../../define';
import { BAG_EQUIP_POS_LAYER, FormPath } from '../../define/client';
import { fetchFor } from '../../dialog/fetchFor';
import { openItemTips } from '../../dialog/itemTips';
import { baseTips } from '../../dialog/messageBox';
import { errorLabel, onRequest } from '../../dialog/request';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { CardGrid } from '../base/CardGrid';
import { RoleView } from '../base/RoleView';
import { vipBadge } from '../base/vipBadge';
import { setUpRoleMenu } from './roleMenu';

/**
 * The menu index of the cards; with another index the list is hidden and nothing is fetched.
 */
const CARDS_TAB = 0;

function onClickCardGridEvent(_cell: CardGrid, card: ItemRecord): unknown {
  playTap();
  return openItemTips(card);
}

/** A player's public profile: his figure, name, level, guild and cards. */
export class RoleInfoForm extends BaseForm {
  static override prefabPath = FormPath.ROLE_INFO_FORM;
  override isAboutOne = true;

  closeBtn!: Button;
  addFriendBtn!: Button;
  friendNode!: Node;
  baseMenuNode!: Node;
  cardScrollViewNode!: Node;
  figureNode!: Node;
  roleVipLevelNode!: Node;
  roleNameLabel!: Label;
  roleUinLabel!: Label;
  roleLevelLabel!: Label;
  roleGuildNameLabel!: Label;

  roleUin = 0;
  private baseMenu!: BaseMenu;
  cardList!: ScrollList<ItemRecord | null>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    // No role is known yet at this point; `showRoleInfo` fills the badge later.
    hide(this.roleVipLevelNode);
    onRequest(this.addFriendBtn, () => this.onClickAddFriend(), {
      as: 'toast',
      refusal: errorLabel,
      granted: () => baseTips.openView('添加成功'),
    });
    this.cardList = await setUpList(this.cardScrollViewNode, CardGrid, {
      colCount: 4,
      itemSpaceX: 5,
      itemSpaceY: 10,
      callBack: onClickCardGridEvent,
    });
    this.baseMenu = await setUpRoleMenu(this.baseMenuNode, 'role_info', (tab) => this.updateSelectMenu(tab));
  }

  override initForm(roleUin: number, tab = CARDS_TAB): Promise<unknown> {
    // Stored first, since all three parts below read the id from this field.
    this.roleUin = roleUin;
    return Promise.all([this.showRoleInfo(), follow(this, this.showFriendship), this.updateSelectMenu(tab)]);
  }

  private async showRoleInfo(): Promise<void> {
    // Kept in a constant, so that after the wait the figure is still built for the id that was
    // asked for.
    const uin = this.roleUin;
    this.roleUinLabel.text = uin;
    const fetch = () => logicClient.ApiGetRoomRoleDataByUin(uin);
    // If neither source gives a role, the method ends with just the id written; the other labels
    // and the figure are left untouched.
    const role = roleServerData.getRoomRoleDataByUin(uin) ?? (await fetchFor(this, fetch, 'role'));
    if (!role) return;
    this.roleNameLabel.text = plainName(role.name);
    this.roleLevelLabel.text = `lv.${role.level}`;
    const { guildName } = guildOf(role);
    this.roleGuildNameLabel.text = guildName ? `公会名:${plainName(guildName)}` : '暂无公会';
    vipBadge(this.roleVipLevelNode, role.vip);
    const figure = RoleView.create(this.figureNode, BAG_EQUIP_POS_LAYER);
    void figure.initRoleEquipData(uin, role.sirdarId, role.equipIds);
    figure.updateRoleState({ y: -70 });
  }

  private showFriendship(): void {
    // On the user's own profile both the button and the seal are hidden. On another player's,
    // exactly one of them is shown.
    const isOther = this.roleUin !== roleServerData.getCurrentUin();
    const isKnown = roleServerData.getFriendDataByUin(this.roleUin) !== undefined;
    setShown(isOther && isKnown, this.friendNode);
    setShown(isOther && !isKnown, this.addFriendBtn);
  }

  private async updateSelectMenu(tab: number): Promise<void> {
    this.baseMenu.updateMenuStatus(tab);
    setShown(tab === CARDS_TAB, this.cardScrollViewNode);
    if (tab !== CARDS_TAB) return;
    const cards = await fetchFor(this, () => logicClient.ApiGetRoleCardDataListByUin(this.roleUin), 'cards');
    if (!cards) return;
    // `map` makes a new array, so sorting leaves the fetched one as it was. Higher levels come
    // first, and cards of equal level keep their order: levels 3, 8, 3 become 8, 3, 3. The added
    // `dataType` marks the entries as cards.
    this.cardList.updateListData(
      cards.map((card) => ({ ...card, dataType: DATA_TYPE.CARD })).sort((one, other) => other.level - one.level),
    );
  }

  private onClickAddFriend() {
    // The call needs the id of the current server group; without a group no call is made.
    const group = accountServerData.getCurrentGroup();
    return group && logicClient.ApiAddFriendData(this.roleUin, FRIEND_TYPE.WHITE, group.logicGroupId);
  }
}
register('RoleInfoForm', RoleInfoForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.ROLE_INFO_FORM]: RoleInfoForm;
  }
}
