import { analysesConfig } from '../../../config/analysesConfig';
import { battleServerData } from '../../../data/battleServerData';
import { cardServerData } from '../../../data/cardServerData';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_RESULT_TYPE, BATTLE_STATE, MATCH_TYPE } from '../../../define';
import { askBeforeLoss } from '../../../dialog/ask';
import { isValid } from '../../../engine';
import { teamClient } from '../../../net/TeamClient';
import type { TeamData, TeamStatusData } from '../../../protocols/records';
import type { BattleForm } from '../BattleForm';
import { leaveBattle, releaseBattle } from '../leaving';

const { NONE, READY } = BATTLE_STATE;

/** How a player leaves a battle before its result: alone, from a team of friends, or from a team made by the server. */
export class WayOut {
  constructor(private readonly hud: BattleForm) {}

  /** The player presses a button that leads out of the battle. */
  onClickLeaveBattle(): unknown {
    const { battleResult } = this.hud;
    if (battleResult.askBeforeLeaving()) return undefined;
    const team = battleServerData.getTeamData();
    // A lone player gets these buttons only before the start, so he loses nothing.
    if (!team) return this.abandon();
    if (team.matchType === MATCH_TYPE.NONE) return this.leaveFriends(team);
    // The question goes when the battle ends, since the result then leads on.
    const isOpen = () => isValid(this.hud) && (battleResult.state === 'none' || battleResult.state === 'unsent');
    return askBeforeLoss(analysesConfig.getLabelById('match_out_tip'), () => this.giveUpMatch(team), isOpen);
  }

  /** Whether the battle would be lost if the page closed now. A test in the editor never counts. */
  get isAtStake(): boolean {
    const { battleResult, battleState } = this.hud;
    const hasBegun = battleState !== NONE && battleState !== READY;
    return hasBegun && battleResult.state !== 'known' && !battleServerData.isMapTest;
  }

  /** Leaves a battle that is over, but whose result the server has not taken. */
  leaveWithoutResult(): unknown {
    const team = battleServerData.getTeamData();
    if (!team) return this.abandon();
    return team.matchType === MATCH_TYPE.NONE ? this.leaveFriends(team) : this.giveUpMatch(team);
  }

  /** Called when a member has left the team, who may be the player himself. */
  updateLevelTeamData(member: TeamStatusData, team: TeamData): void {
    const { battleResult, mapInfo, sidePanels, teamId } = this.hud;
    if (teamId === 0 || teamId !== team.teamId) return;
    if (member.uin !== roleServerData.getCurrentUin()) return void sidePanels.initBattleTeamData();
    // After a fault the scene tells the player, and then leads him back to the town.
    if (member.battleResultType === BATTLE_RESULT_TYPE.EXCEPTION) return;
    // Strangers part at the end, and a friend may send the player away while he reads what he has won. The result leads
    // on, and may still have to be sent.
    if (battleResult.state === 'none') leaveBattle(mapInfo.mapId);
  }

  private giveUpMatch({ matchType }: TeamData): void {
    this.abandon();
    void teamClient.ApiCancelTeamMatch(roleServerData.getCurrentUin(), matchType);
  }

  /** The server's message about the member who left may lead back to the town before the reply does. */
  private async leaveFriends({ matchType }: TeamData): Promise<void> {
    const { hud } = this;
    releaseBattle();
    const uin = roleServerData.getCurrentUin();
    await teamClient.ApiLeaveTeam(uin, hud.teamId, matchType, BATTLE_RESULT_TYPE.NONE);
    if (isValid(hud)) leaveBattle(hud.mapInfo.mapId);
  }

  private abandon(): void {
    const { battleBaseScene, mapInfo } = this.hud;
    releaseBattle();
    cardServerData.setFourPassCardDataList([]);
    battleBaseScene.battleLogicControl.abandon();
    leaveBattle(mapInfo.mapId);
  }
}
