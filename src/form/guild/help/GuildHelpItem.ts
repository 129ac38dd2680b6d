import { BinderForm, binder } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import { analysesGameConfig } from '../../../config/analysesGameConfig';
import type { HelpInfo } from '../../../config/records/game';
import { HELP_POP_UP_TYPE } from '../../../define/constant';
import { type Node, register } from '../../../engine';
import { GuildHelpListItem } from './GuildHelpListItem';

/** The guild's rules. */
export class GuildHelpItem extends BinderForm {
  helpListNode: Node | null = null;
  helpList: ScrollList<HelpInfo> | null = null;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    this.helpList = await setUpList(this.helpListNode, GuildHelpListItem);
  }

  updateGuildData(): void {
    const helps = analysesGameConfig.getHelpInfoByType(HELP_POP_UP_TYPE.GUILD_HELP);
    if (helps?.length) this.helpList!.updateListData(helps);
  }
}
register('GuildHelpItem', GuildHelpItem);
