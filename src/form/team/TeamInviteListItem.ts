import { onTap, setShown } from '../../components/base';
import { plainName } from '../../core/words';
import { battleServerData } from '../../data/battleServerData';
import { guildOf } from '../../data/guildOf';
import { type Button, register } from '../../engine';
import type { RoomRoleData } from '../../protocols/records';
import { RoleRow } from '../base/rows/RoleRow';
import { inviteToTeam } from './invitation';
import { leads } from './lobbyRules';

/** A row for a player in the town, with a button by which a captain invites him into the team. */
export class TeamInviteListItem extends RoleRow<RoomRoleData> {
  inviteBtn!: Button;

  override updateItem(role: RoomRoleData, index: number): Promise<void> {
    super.updateItem(role, index);
    onTap(this.inviteBtn, () => inviteToTeam(this.inviteBtn, role.uin, role.name), { sound: null });
    setShown(leads(battleServerData.getTeamData()), this.inviteBtn);
    return this.showRole({ ...role, note: plainName(guildOf(role).guildName) });
  }
}
register('TeamInviteListItem', TeamInviteListItem);
