/*
 * Passes the shared menu entry on unchanged as the default export.
 */
import { menuEntry } from '../../components/menu/look';

export default menuEntry;
