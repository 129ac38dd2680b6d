/*
 * Passes the shared sub-menu entry on unchanged as the default export.
 */
import { subMenuEntry } from '../../components/menu/looks';

export default subMenuEntry;
