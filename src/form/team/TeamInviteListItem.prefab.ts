/*
 * Builds the row of a player who can be invited: the shared role row plus an invite button.
 */
import { button } from '../../components/kit';
import { roleRowPrefab } from '../base/rows/look';
import { TeamInviteListItem } from './TeamInviteListItem';

export default roleRowPrefab(TeamInviteListItem, 508, (ui) => [
  button(ui, 'inviteBtn', { text: '邀请', kind: 'secondary', look: 's', width: 84, at: [198, 0] }),
]);
