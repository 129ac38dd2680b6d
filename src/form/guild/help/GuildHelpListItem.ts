import { register } from '../../../engine';
import { HelpListItem } from '../../help/HelpListItem';

/** A rule as everywhere, on a card of the guild's own. */
export class GuildHelpListItem extends HelpListItem {}
register('GuildHelpListItem', GuildHelpListItem);
