import { analysesConfig } from '../../../config/analysesConfig';
import { EventListener } from '../../../core/EventListener';
import { battleServerData } from '../../../data/battleServerData';
import { cardServerData } from '../../../data/cardServerData';
import { BATTLE_RESULT_TYPE, GAME_CODE, MATCH_TYPE } from '../../../define';
import { BATTLE_EVENT } from '../../../define/battle';
import { askBeforeLoss } from '../../../dialog/ask';
import { request } from '../../../dialog/request';
import { leaveTeam } from '../../../net/ownTeam';
import { teamClient } from '../../../net/TeamClient';
import type { BattleGameOverData, TeamData } from '../../../protocols/records';
import type { MatchScene } from '../../../scene/battle/scenes/hud';
import { leaveBattle, releaseBattle } from '../leaving';
import { askToUploadAgain, askToUploadOrLeave, tellRefusedResult, uploadResult } from '../report/uploadResult';

/** The two ways out of a match, its end and giving up: both are reported to the logic and to the team server. */
export class MatchEnd {
  /** Whether the match is decided. Leaving is then no defeat any more. A refused surrender decides nothing. */
  private isDecided = false;
  /** Sends the result again. Null unless the server has refused it, or its answer was lost. */
  private sendAgain: (() => unknown) | null = null;

  constructor(
    private readonly scene: MatchScene,
    private readonly mapId: number,
    private readonly team: TeamData,
  ) {}

  async finish(record: Readonly<BattleGameOverData>): Promise<void> {
    this.isDecided = true;
    await this.upload(record);
    await endFor(this.team, record.battleResult);
  }

  askToLeave(): unknown {
    const { matchType } = this.team;
    const isDuel = matchType === MATCH_TYPE.SINGLE_MATCH || matchType === MATCH_TYPE.DOUBLE_MATCH;
    if (isDuel && !this.isDecided) return this.scene.hasBegun ? this.askToGiveUp() : this.leaveUnfought();
    if (this.sendAgain) return askToUploadOrLeave(this.sendAgain, () => this.leave());
    return this.leave();
  }

  /** Asks the player to send a lost result again. Returns false if there is none. */
  offerToSendAgain(): boolean {
    if (this.sendAgain) askToUploadAgain(this.sendAgain);
    return this.sendAgain !== null;
  }

  private leave(): void {
    this.release();
    leaveBattle(this.mapId);
  }

  private askToGiveUp(): unknown {
    const isRunning = () => !this.isDecided && this.scene.isValid;
    return askBeforeLoss(analysesConfig.getLabelById('match_game_out_tip'), () => this.giveUp(), isRunning);
  }

  /** When the opponent never comes, neither of the two wins or loses. */
  private async leaveUnfought(): Promise<void> {
    this.isDecided = true;
    this.release();
    await leaveTeam(this.team);
    if (this.scene.isValid) leaveBattle(this.mapId);
  }

  private release(): void {
    releaseBattle();
    cardServerData.setFourPassCardDataList([]);
  }

  private async giveUp(): Promise<void> {
    if (this.isDecided) return;
    this.release();
    const cachedTeam = battleServerData.getTeamData();
    if (!cachedTeam) return leaveBattle(this.mapId);
    this.isDecided = true;
    const wasRefused = await this.upload(this.scene.matchLogicControl.giveUp(), () => this.giveUp());
    if (wasRefused) this.isDecided = false;
    else await endFor(cachedTeam, BATTLE_RESULT_TYPE.OUR_ESCAPE);
  }

  /**
   * Sends the record. Returns true if the server has refused it.
   *
   * @param again what the player repeats after a refusal. After a lost answer he only sends the record again, since the
   * server may have counted it
   */
  private async upload(
    record: Readonly<BattleGameOverData>,
    again = (): unknown => this.upload(record),
  ): Promise<boolean> {
    this.sendAgain = null;
    const reply = await uploadResult({ ...record, mapId: this.mapId, teamData: this.team });
    if (!this.scene.isValid) return false;
    if (!reply) {
      this.sendAgain = () => this.upload(record);
      this.offerToSendAgain();
      return false;
    }
    const { code, battleGameResultData: result } = reply;
    if (code === GAME_CODE.SUCCESS && result) {
      EventListener.emit(BATTLE_EVENT.NOTIFY_BATTLE_GAME_RESULT_DATA, result);
      return false;
    }
    this.sendAgain = again;
    tellRefusedResult(reply, this.mapId, again, () => this.leave());
    return true;
  }
}

/** Tells the other players that the match is over. A refusal is not shown, since the player has his result already. */
const endFor = (team: TeamData, result: BATTLE_RESULT_TYPE) =>
  request(null, () => teamClient.ApiEndTeamBattle(team, result), { refusal: '' });
