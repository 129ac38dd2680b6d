import { register } from '../../../engine';
import { HelpListItem } from '../../help/HelpListItem';

/** A rule of the guild. Only its prefab differs from other rules. */
export class GuildHelpListItem extends HelpListItem {}
register('GuildHelpListItem', GuildHelpListItem);
