/*
 * Fills a scroll view with the guild's help texts from the game config. The entries pass through
 * joinRules and are then shown as paragraphs. bindComponent comes first, because it binds the
 * view, and a missing entry counts as an empty list.
 */
import { BinderForm, binder } from '../../../components/base';
import { analysesGameConfig } from '../../../config/analysesGameConfig';
import { HELP_POP_UP_TYPE } from '../../../define/client';
import { register, type ScrollView } from '../../../engine';
import { joinRules } from '../../base/screens/paragraphs';
import { showParagraphs } from '../../base/screens/textPage';
import { GuildHelpListItem } from './GuildHelpListItem';

/** The guild's rules. */
export class GuildHelpItem extends BinderForm {
  helpListNode!: ScrollView;

  bindComponent(): void {
    binder.bindComponent(this);
  }

  updateGuildData(): Promise<void> {
    const helps = analysesGameConfig.getHelpInfoByType(HELP_POP_UP_TYPE.GUILD_HELP) ?? [];
    return showParagraphs(this.helpListNode, GuildHelpListItem, joinRules(helps));
  }
}
register('GuildHelpItem', GuildHelpItem);
