/*
 * Fills a cell with a member's record, and lets the current player leave the team or, as its
 * captain, remove someone. updateItem stores the record and clears both the status and the button,
 * so updateLeaveTeamBtn and updateTeamStatus have to be called after it. A tap on the button leads
 * to a question, which also gets a check of the live team data, and only then to a request through
 * teamClient.
 */
import { onTap } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { analysesConfig } from '../../config/analysesConfig';
import { analysesMatchConfig } from '../../config/analysesMatchConfig';
import { plainName } from '../../core/words';
import { battleServerData } from '../../data/battleServerData';
import { roleServerData } from '../../data/roleServerData';
import { BATTLE_RESULT_TYPE, GAME_CODE, MATCH_CAMP_GROUP, MATCH_TYPE, ROLE_GANDER_TYPE } from '../../define';
import { ask, askBeforeLoss } from '../../dialog/ask';
import { request } from '../../dialog/request';
import { type Button, type Label, type Node, register } from '../../engine';
import { teamClient } from '../../net/TeamClient';
import type { TeamStatusData } from '../../protocols/records';
import { NAME_SIZE } from './hud/look';
import { endBattle } from './leaving';
import { showHead } from './showHead';

/**
 * Leaves out isStartBattle, so updateTeamStatus has to look the member up in the live team instead
 * of reading the cell's own record.
 */
export type TeamMember = Pick<TeamStatusData, 'uin' | 'name' | 'level' | 'campGroup' | 'pvpLevel' | 'equipIds'>;

/** One player of a team or a match. Its button lets a member leave, and the captain send others away. */
export class BattleTeamGrid extends ScrollListItem<TeamMember> {
  headNode!: Node;
  roleNameLabel!: Label;
  /** The player's number, or in a match the rank. */
  roleUinLabel!: Label;
  roleLevelLabel!: Label;
  teamStatusLabel!: Label;
  leaveTeamBtn!: Button;
  leaveTeamLabel!: Label;

  override onLoad(): void {
    onTap(this.node, () => this.callBack?.(this, this.itemData));
  }

  override updateItem(member: TeamMember, index: number): void {
    super.updateItem(member, index);
    // Outside a match no rank is looked up and the number is shown. In a match a rank that the
    // config does not know falls back to the number too.
    const isMatch = member.campGroup !== MATCH_CAMP_GROUP.NONE;
    const rank = isMatch ? analysesMatchConfig.getRolePvpLevelInfoByLevel(member.pvpLevel) : undefined;
    this.showName(plainName(member.name));
    this.roleUinLabel.text = rank?.name ?? member.uin;
    this.roleLevelLabel.text = member.level;
    this.teamStatusLabel.text = '';
    this.updateLeaveTeamBtn(false);
    // The record does not tell which figure the player has.
    showHead(this.headNode, ROLE_GANDER_TYPE.BOY, member.equipIds, 1);
  }

  updateLeaveTeamBtn(isShown: boolean): void {
    this.leaveTeamBtn.node.active = isShown;
    // Depends on whose cell it is, not on who is captain: the player's own cell offers to leave,
    // any other to kick.
    this.leaveTeamLabel.text = this.itemData?.uin === roleServerData.getCurrentUin() ? '离队' : '踢出';
    onTap(this.leaveTeamBtn, () => this.askToLeave());
  }

  updateTeamStatus(): void {
    const team = battleServerData.getTeamData();
    // This only ever sets the text. A status that no longer holds goes away when updateItem runs
    // again.
    if (team && memberOf(team.teamId, this.itemData?.uin)?.isStartBattle) this.teamStatusLabel.text = '等待开始';
  }

  /** Under the level label there is room for one large line or two smaller ones. */
  private showName(name: string): void {
    // The large size is set first, because an earlier long name may have left the small one. A
    // node higher than one line then means that the name has wrapped, and the font shrinks.
    const label = this.roleNameLabel;
    label.fontSize = NAME_SIZE;
    label.text = name;
    if (label.node.height > label.lineHeight) label.fontSize = label.smallestFont;
  }

  private askToLeave(): void {
    const team = battleServerData.getTeamData();
    const member = this.itemData;
    const uin = roleServerData.getCurrentUin();
    if (!team || !member) return;
    // Keeps the team number from the moment of the tap but reads the team anew on each call, so it
    // turns false once the player is in another team or the member is gone.
    const isStillIn = () => memberOf(team.teamId, member.uin) !== undefined;
    // The own cell comes first, so a captain who taps his own button leaves and is not asked about
    // kicking himself. For somebody else's cell, a player who is not the captain gets no question
    // at all.
    if (member.uin === uin) {
      const leave = () => teamClient.ApiLeaveTeam(uin, team.teamId, MATCH_TYPE.NONE, BATTLE_RESULT_TYPE.NONE);
      void askBeforeLoss(analysesConfig.getLabelById('team_out_tip'), leave, isStillIn);
    } else if (team.captainUin === uin) {
      void ask(`是否将${plainName(member.name)}踢出组队?`, () => kick(member.uin, team.teamId), isStillIn);
    }
  }
}
register('BattleTeamGrid', BattleTeamGrid);

/** The member's current record; undefined when the player or the member has left that team. */
function memberOf(teamId: number, uin?: number): TeamStatusData | undefined {
  const team = battleServerData.getTeamData();
  return team?.teamId === teamId ? team.arrTeamStatusList.find((member) => member.uin === uin) : undefined;
}

async function kick(uin: number, teamId: number): Promise<void> {
  await request(null, () => teamClient.ApiKickTeam(uin, teamId), {
    refusal: '',
    // Only a team that no longer exists is dealt with here: there is nobody left to wait with, so
    // the battle ends.
    refused({ code }) {
      if (code === GAME_CODE.TEAM_NOT_EXIST) endBattle(0);
    },
  });
}
