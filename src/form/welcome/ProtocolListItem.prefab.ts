/*
 * Builds the agreement line's prefab from the shared paragraph layout.
 */
import { paragraphPrefab } from '../base/screens/textPage';
import { ProtocolListItem } from './ProtocolListItem';

export default paragraphPrefab(ProtocolListItem);
