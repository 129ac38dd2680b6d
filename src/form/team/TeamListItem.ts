/*
 * Fills a lobby row with a team's captain, its number of players and a button to join it. The
 * captain is drawn by `showRole` from two sources that may each lack him: the players in the town
 * and the team's own member list.
 */
import { setShown } from '../../components/base';
import { battleServerData } from '../../data/battleServerData';
import { roleServerData } from '../../data/roleServerData';
import { TEAM_STATUS } from '../../define';
import { onRequest } from '../../dialog/request';
import { type Button, type Label, register } from '../../engine';
import { teamClient } from '../../net/TeamClient';
import type { TeamData } from '../../protocols/records';
import { RoleRow } from '../base/rows/RoleRow';
import { canAfford, mapOfTeam, NO_TEAM_SERVER, TEAM_SIZE } from './lobbyRules';

/** A team in the lobby, shown by its captain. */
export class TeamListItem extends RoleRow<TeamData> {
  countLabel!: Label;
  joinBtn!: Button;

  override updateItem(team: TeamData, index: number): Promise<void> {
    super.updateItem(team, index);
    onRequest(this.joinBtn, () => this.onClickJoinTeam(team), { as: 'toast', lost: NO_TEAM_SERVER });
    const isReady = team.status === TEAM_STATUS.READY;
    this.countLabel.text = isReady ? `(${team.playerCount}/${TEAM_SIZE})` : '战斗中';
    // The player's own team gets no button. Without a team, the id compared is undefined, so each
    // team that is ready can be joined.
    setShown(isReady && team.teamId !== battleServerData.getTeamData()?.teamId, this.joinBtn);

    const inTown = roleServerData.getRoomRoleDataByUin(team.captainUin);
    const captain = team.arrTeamStatusList.find(({ uin }) => uin === team.captainUin);
    // The level comes from the town first, the equipment from the member list first. If both lack
    // him, the level is 0.
    return this.showRole({
      name: `队长:${team.captainName}`,
      level: (inTown ?? captain)?.level ?? 0,
      note: mapOfTeam(team)?.mapName,
      sirdarId: inTown?.sirdarId,
      equipIds: (captain ?? inTown)?.equipIds,
    });
  }

  private onClickJoinTeam(team: TeamData) {
    // The size is checked first, so a full team, 2 of 2, is refused without a message, while
    // `canAfford` tells the player its reason.
    const mayJoin = team.arrTeamStatusList.length < TEAM_SIZE && canAfford(team);
    return mayJoin ? teamClient.ApiJoinTeam(team.mapId, team.teamId) : undefined;
  }
}
register('TeamListItem', TeamListItem);
