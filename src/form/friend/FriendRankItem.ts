// Spare: the server keeps no ranking among friends.

import { BinderForm, binder, loadPrefab } from '../../components/base';
import { setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import { type Node, register } from '../../engine';
import { FriendRankListItem } from './FriendRankListItem';

/** A ranking among friends. Its lists are always empty. */
export class FriendRankItem extends BinderForm {
  baseMenuNode!: Node;
  friendScrollViewNode!: Node;

  /**
   * The binder comes first, since the steps below use the nodes it puts into the fields.
   */
  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    const list = await setUpList(this.friendScrollViewNode, FriendRankListItem, { itemSpaceY: 4 });
    // Nothing else fills this list, so the text for an empty list is what the player sees.
    list.updateListData([]);
    const menu = this.baseMenuNode.getComponent(BaseMenu)!;
    await menu.init({
      direction: 'horizontal',
      menuNode: await loadPrefab(this.node, 'FriendRankMenuItem'),
      arrMenuLabelInfoList: analysesConfig.getFormMenuLabelByType('friend_rank') ?? [],
      // A tab only marks itself as selected; no data is loaded for it.
      callBack: (tab) => menu.updateMenuStatus(tab),
    });
    // Has to follow init, which gives the menu the tabs that can be marked.
    menu.updateMenuStatus(0);
  }
}
register('FriendRankItem', FriendRankItem);
