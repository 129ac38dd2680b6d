/*
 * Passes on the menu's shared entry as the prefab for this path.
 */
import { subMenuEntry } from '../../components/menu/look';

export default subMenuEntry;
