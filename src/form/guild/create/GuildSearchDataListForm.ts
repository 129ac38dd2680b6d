/*
 * Lists the guilds that its opener hands over, and fetches nothing itself. loadForm sets up the
 * list and initForm fills it, so the list has to be ready before the guilds arrive.
 */
import { BaseForm } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import { FormPath } from '../../../define/client';
import { type Button, type Node, register } from '../../../engine';
import type { GuildData } from '../../../protocols/records';
import { hasNoGuild } from '../rules';
import { GuildSearchDataListItem } from './GuildSearchDataListItem';

/** The guilds that a search has found. Those with the smallest contribution come first. */
export class GuildSearchDataListForm extends BaseForm {
  static override prefabPath = FormPath.GUILD_SEARCH_GUILD_FORM;
  override onlyWhile = hasNoGuild;

  closeBtn!: Button;
  guildListNode!: Node;
  guildList!: ScrollList<GuildData>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.guildList = await setUpList(this.guildListNode, GuildSearchDataListItem, { rowCount: 10, itemSpaceY: 2 });
  }

  override initForm(guilds: readonly GuildData[]): void {
    // Sorts a copy, because sort changes an array in place and this one belongs to the caller.
    // Contributions of 300, 20 and 150 show as 20, 150, 300.
    this.guildList.updateListData([...guilds].sort((a, b) => a.contribution - b.contribution));
  }
}
register('GuildSearchDataListForm', GuildSearchDataListForm);

declare module '../../../core/formMgr' {
  interface Screens {
    [FormPath.GUILD_SEARCH_GUILD_FORM]: GuildSearchDataListForm;
  }
}
