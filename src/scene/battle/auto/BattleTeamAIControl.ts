import { MathUtil } from '../../../core/mathUtil';
import { BATTLE_CODE, GAME_CODE } from '../../../define';
import { teamClient } from '../../../net/TeamClient';
import type { BattleCardData } from '../../../protocols/records';
import type { PlacementResult } from '../rules/cards';
import { pledge, redeem } from '../rules/hand';
import { BattleAIControl } from './BattleAIControl';

/** In a team a card goes out as a command, and is placed when its frame comes back. */
export class BattleTeamAIControl extends BattleAIControl {
  override async autoUseBattleCard(uin: number, card: BattleCardData, x: number, y: number): Promise<PlacementResult> {
    const { isCanPutOn, code, type } = this.battle.sendSynchroUseMenuCard(uin, card, x, y);
    if (!isCanPutOn || code !== BATTLE_CODE.NONE) return { code: BATTLE_CODE.GRID_OUT, entityModel: null };
    this.battle.updateBattleCardCdTime(card);
    pledge(this.battle, card);
    const result = await teamClient.ApiSendSynchroBattleData({
      type,
      uin: 0,
      id: MathUtil.hex2int(card.modelID),
      x,
      y,
    });
    if (result !== GAME_CODE.SUCCESS) redeem(this.battle, card);
    return {
      code: result === GAME_CODE.SUCCESS ? BATTLE_CODE.NONE : BATTLE_CODE.SYNCHRO_DATA_ERROR,
      entityModel: null,
    };
  }
}
