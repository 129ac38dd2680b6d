/*
 * Reuses the shared side tab as MailMenuItem, which MailForm loads by name.
 */
import { sideTab } from '../../components/menu/look';

export default sideTab;
