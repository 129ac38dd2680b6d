/*
 * Shows one team in a row and picks the buttons by the team's status and the player's part in it.
 * updateItem binds the handlers together with the data, so a row that is given another team joins
 * or leaves that one. Inviting differs: it works on the player's own team from battleServerData.
 */
import { onTap, setShown } from '../../../components/base';
import { ScrollListItem } from '../../../components/list';
import { plainName } from '../../../core/words';
import { battleServerData } from '../../../data/battleServerData';
import { guildServerData } from '../../../data/guildServerData';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_RESULT_TYPE, MATCH_TYPE, TEAM_STATUS } from '../../../define';
import { SELECT_STATUS } from '../../../define/client';
import { onRequest } from '../../../dialog/request';
import { slideTips } from '../../../dialog/slideTips';
import { type Button, type Label, type Node, register } from '../../../engine';
import { teamClient } from '../../../net/TeamClient';
import type { TeamData } from '../../../protocols/records';
import { sendInvitation } from '../../team/invitation';
import {
  canAfford,
  guildMatesInTown,
  leads,
  listsMe,
  mapOfTeam,
  NO_TEAM_SERVER,
  TEAM_SIZE,
} from '../../team/lobbyRules';

/** A team of the guild, with buttons to join it, to leave it or to invite others. */
export class GuildBattleTeamListItem extends ScrollListItem<TeamData> {
  captainLabel!: Label;
  countLabel!: Label;
  mapNameLabel!: Label;
  statusLabel!: Label;
  selectNode!: Node;
  joinBtn!: Button;
  leaveBtn!: Button;
  inviteBtn!: Button;

  override updateItem(team: TeamData, index: number): void {
    super.updateItem(team, index);
    onRequest(this.joinBtn, () => this.onClickJoinTeam(team), { lost: null });
    onRequest(this.leaveBtn, () => this.onClickLeaveTeam(team), { refusal: '' });
    onTap(this.inviteBtn, () => this.onClickInvite());
    this.captainLabel.text = plainName(team.captainName);
    // A team with only its captain shows 1 in front of the slash.
    this.countLabel.text = `${team.arrTeamStatusList.length}/${TEAM_SIZE}`;
    this.mapNameLabel.text = mapOfTeam(team)?.mapName;
    this.statusLabel.text = team.status === TEAM_STATUS.GAMING ? '战斗中' : '';
    const isReady = team.status === TEAM_STATUS.READY;
    // Once a team is no longer ready, all three buttons go. While it is, a stranger gets join, a
    // member leave, and the leader also invite as long as a place is free.
    setShown(isReady && !listsMe(team), this.joinBtn);
    setShown(isReady && listsMe(team), this.leaveBtn);
    setShown(isReady && leads(team) && team.arrTeamStatusList.length < TEAM_SIZE, this.inviteBtn);
    // A row that is filled anew must not keep the mark of the team it showed before.
    this.selectNode.active = false;
  }

  override updateItemStatus(team: TeamData | null, status: SELECT_STATUS): boolean {
    // Compares objects, not team ids, so an equal copy of the team doesn't mark the row.
    this.selectNode.active = team === this.itemData && status === SELECT_STATUS.SELECT;
    return this.selectNode.active;
  }

  private onClickJoinTeam(team: TeamData) {
    const guild = guildServerData.getGuildData();
    // Returning nothing here means that no request is sent.
    if (!guild || !canAfford(team)) return;
    // The reply is passed on after the tip, so that onRequest still gets to see it.
    return teamClient.ApiJoinTeam(team.mapId, team.teamId, guild.guildId).then((reply) => {
      if (!reply) slideTips.addTips(NO_TEAM_SERVER);
      return reply;
    });
  }

  private onClickLeaveTeam({ teamId }: TeamData) {
    return teamClient.ApiLeaveTeam(roleServerData.getCurrentUin(), teamId, MATCH_TYPE.NONE, BATTLE_RESULT_TYPE.NONE);
  }

  /** Invites all members who are in the town, one after the other. Whoever accepts first gets the place. */
  private async onClickInvite(): Promise<void> {
    // Read once before the loop, so every invitation carries the same team. The check repeats the
    // condition of the button, because leadership may have changed since the row was drawn.
    const team = battleServerData.getTeamData();
    if (!team || !leads(team)) return;
    for (const { uin, name } of guildMatesInTown()) await sendInvitation(null, team, uin, name, { refusal: '' });
  }
}
register('GuildBattleTeamListItem', GuildBattleTeamListItem);
