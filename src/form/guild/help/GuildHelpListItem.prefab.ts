/*
 * Gives the guild's rules the shared look of paragraphs.
 */
import { paragraphPrefab } from '../../base/screens/textPage';
import { GuildHelpListItem } from './GuildHelpListItem';

export default paragraphPrefab(GuildHelpListItem);
