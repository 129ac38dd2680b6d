/*
 * Builds the row of a help rule from the shared paragraph layout, bound to `HelpListItem`.
 */
import { paragraphPrefab } from '../base/screens/textPage';
import { HelpListItem } from './HelpListItem';

export default paragraphPrefab(HelpListItem);
