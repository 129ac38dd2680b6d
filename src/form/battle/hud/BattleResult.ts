import { EventListener } from '../../../core/EventListener';
import { battleServerData } from '../../../data/battleServerData';
import { GAME_CODE } from '../../../define';
import { BATTLE_EVENT } from '../../../define/battle';
import { isValid } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { BattleGameOverData, BattleGameResultData, MapData } from '../../../protocols/records';
import { clearSelection } from '../../../scene/battle/scenes/battleInput';
import type { BattleForm } from '../BattleForm';
import { type EndedBattle, handAfter, handOver, type LeftField } from '../report/handOver';
import { isKept } from '../report/keptRecords';
import { askToUploadAgain, askToUploadOrLeave, tellRefusedResult, uploadResult } from '../report/uploadResult';
import { hasCardBag } from './deckRules';

/**
 * How far the result of the battle has come:
 * - `none`: the battle has not ended.
 * - `sending`: the server has yet to answer.
 * - `unsent`: no server has taken the result, and the player is asked to send it again.
 * - `known`: the server has said what the battle is worth.
 */
type Upload =
  | { state: 'none' }
  | { state: 'sending' }
  | { state: 'unsent'; battle: EndedBattle }
  | { state: 'known'; result: BattleGameResultData };

/** Reports the end of the battle to the server, and tells the scene what that has answered. */
export class BattleResult {
  private upload: Upload = { state: 'none' };

  constructor(private readonly hud: BattleForm) {}

  get state(): Upload['state'] {
    return this.upload.state;
  }

  /** Sends the record of the ended battle to the server. A result that is known already is only announced again. */
  async showBattleGameOver(
    ended: Readonly<BattleGameOverData>,
    grids: LeftField['grids'] = [],
    avatar: LeftField['avatar'] = null,
    counts: ReadonlyMap<string, number> = new Map(),
  ): Promise<void> {
    clearSelection();
    const record = { ...ended, teamData: battleServerData.getTeamData() ?? ended.teamData };
    const mapData = battleServerData.getMapDataById(record.mapId);
    if (this.upload.state === 'known') return announce(this.upload.result, mapData);
    const { arrBattleGridDataList: before } = this.hud.battleBaseScene.battleLogicControl;
    const field = { before, grids, avatar, hand: handAfter(counts) };
    await this.send({ record, field, mapData, connection: logicClient.wsClient });
  }

  /** Called when the battle begins again. */
  forget(): void {
    this.upload = { state: 'none' };
  }

  private async send(battle: EndedBattle, isAgain = false): Promise<void> {
    const { deck, mapInfo } = this.hud;
    const cards = hasCardBag(mapInfo) ? deck.getBattleMenuCardDataList() : null;
    this.upload = { state: 'sending' };
    const reply = await uploadResult(battle.record, battle.field);
    const result = reply?.code === GAME_CODE.SUCCESS && reply.battleGameResultData;
    if (!result) {
      this.upload = { state: 'unsent', battle };
      // In the town, `sendLateResults` goes on with this.
      if (!isValid(this.hud)) return;
      if (reply) return tellRefusedResult(reply, battle.record.mapId, ...this.waysOn(battle));
      return isAgain ? void this.askBeforeLeaving() : this.askToSendAgain(battle);
    }
    this.upload = { state: 'known', result };
    if (isValid(this.hud)) announce(result, battle.mapData);
    battleServerData.handover = handOver(battle, result, cards);
    await battleServerData.handover;
  }

  // ---------------------------------------------------------------- when the result does not come by itself

  /**
   * Handles a touch on an ended battle: shows the result, or the question whether to send it again. Returns false while
   * there is neither.
   */
  answerTouch(): boolean {
    const { upload } = this;
    if (upload.state === 'unsent') this.askToSendAgain(upload.battle);
    // The prize for a first win comes before the result screen, and opens it.
    else if (upload.state === 'known' && !this.hud.drops.isPrizeDue)
      EventListener.emit(BATTLE_EVENT.SHOW_GAME_OVER_FORM);
    return upload.state === 'unsent' || upload.state === 'known';
  }

  /** Asks a player who leaves to send the result first. Returns false if there is nothing to send. */
  askBeforeLeaving(): boolean {
    const { upload } = this;
    if (upload.state !== 'unsent') return false;
    askToUploadOrLeave(...this.waysOn(upload.battle), undefined, isKept(upload.battle.record));
    return true;
  }

  /** A player who declines is asked again at his next touch on the field. */
  private askToSendAgain(battle: EndedBattle): void {
    askToUploadAgain(() => this.send(battle, true));
  }

  private waysOn(battle: EndedBattle): [sendAgain: () => unknown, leave: () => unknown] {
    return [() => this.send(battle, true), () => isValid(this.hud) && this.hud.wayOut.leaveWithoutResult()];
  }
}

function announce(result: BattleGameResultData, mapData: MapData | undefined): void {
  EventListener.emit(BATTLE_EVENT.NOTIFY_BATTLE_GAME_RESULT_DATA, result, mapData);
}
