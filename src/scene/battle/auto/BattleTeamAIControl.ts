import { BATTLE_CODE } from '../../../define';
import type { Point } from '../../../engine';
import type { BattleCardData } from '../../../protocols/records';
import type { Battle } from '../control/BattleBaseControl';
import type { PlacementResult } from '../rules/cards';
import { BattleAIControl } from './BattleAIControl';

/** The automatic battle in a team: a card is sent as a command, and is placed when the server sends it back. */
export class BattleTeamAIControl extends BattleAIControl {
  /** @param send sends a card, and resolves to whether the server accepted it */
  constructor(readonly send: (battle: Battle, card: BattleCardData, at: Point) => Promise<boolean>) {
    super();
  }

  override async autoUseBattleCard(uin: number, card: BattleCardData, x: number, y: number): Promise<PlacementResult> {
    const { isCanPutOn, code } = this.battle.sendSynchroUseMenuCard(uin, card, x, y);
    if (!isCanPutOn || code !== BATTLE_CODE.NONE) return { code: BATTLE_CODE.GRID_OUT, entityModel: null };
    this.battle.updateBattleCardCdTime(card);
    const isTaken = await this.send(this.battle, card, { x, y });
    return { code: isTaken ? BATTLE_CODE.NONE : BATTLE_CODE.SYNCHRO_DATA_ERROR, entityModel: null };
  }
}
