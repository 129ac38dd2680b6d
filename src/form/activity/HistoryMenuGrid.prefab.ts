/*
 * Uses the shared wide tab as the menu's tab, without changes.
 */
import { wideTab } from '../../components/menu/look';

export default wideTab;
