import { onTap, setShown } from '../../components/base';
import { plainName } from '../../core/words';
import { battleServerData } from '../../data/battleServerData';
import { guildOf } from '../../data/guildOf';
import { roleServerData } from '../../data/roleServerData';
import { type Button, register } from '../../engine';
import type { RoomRoleData } from '../../protocols/records';
import { RoleRow } from '../base/rows/RoleRow';
import { inviteToTeam } from './invitation';
import { leads } from './lobbyRules';

/** The opacity of a free place. */
const FADED = 110;

/**
 * A row for a player in the town, with a button by which a captain invites him into the team. When he has left, his place
 * stays free.
 */
export class TeamInviteListItem extends RoleRow<RoomRoleData> {
  inviteBtn!: Button;

  override updateItem(role: RoomRoleData, index: number): Promise<void> {
    super.updateItem(role, index);
    onTap(this.inviteBtn, () => inviteToTeam(this.inviteBtn, role.uin, role.name), { sound: null });
    const isHere = roleServerData.getRoomRoleDataByUin(role.uin) !== undefined;
    this.node.opacity = isHere ? 255 : FADED;
    setShown(isHere, ...this.node.children);
    setShown(isHere && leads(battleServerData.getTeamData()), this.inviteBtn);
    return this.showRole({ ...role, note: plainName(guildOf(role).guildName) });
  }
}
register('TeamInviteListItem', TeamInviteListItem);
