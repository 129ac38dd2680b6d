/** Commands, as the clients of a team send them, and what each does to a battle. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { MathUtil } from '../../src/core/mathUtil';
import { BATTLE_CODE, MODEL_ID, SYNCHRO_TYPE } from '../../src/define';
import type { SynchroBattleData } from '../../src/protocols/records';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import type { MatchLogicControl } from '../../src/scene/battle/control/MatchLogicControl';

/** A command, and the tick that it comes before. */
export interface Command extends SynchroBattleData {
  tick: number;
}

/** Carries out a command of a lone player, whose cards cost fire and cool down. Returns whether it was accepted. */
export function obey(battle: BattleLogicControl, command: SynchroBattleData): boolean {
  const { type, uin, id, x, y } = command;
  if (type !== SYNCHRO_TYPE.CARD) {
    obeyTeam(battle, command);
    return true;
  }
  const slot = battle.getBattleCardMenuModelById(id);
  if (!slot?.isCanUseCard()) return false;
  const { code, entityModel } = battle.useMenuCard(uin, slot.battleCardData, x, y);
  if (code !== BATTLE_CODE.NONE || !entityModel) return false;
  battle.updateBattleCardCdTime(slot.battleCardData);
  return true;
}

/** Carries out a command that the server has sent to a team. Each client does so without any check. */
export function obeyTeam(battle: BattleLogicControl, { type, uin, id, x, y }: SynchroBattleData): void {
  const modelID = MathUtil.dec2hex(id);
  if (type === SYNCHRO_TYPE.PLAYER) battle.moveBattlePlayerModel(uin, x, y);
  if (type === SYNCHRO_TYPE.SKILL) battle.useBattleGemSkill(uin, modelID);
  if (type === SYNCHRO_TYPE.SHOVEL) {
    const shovel = analysesCardConfig.getBattleCardData(MODEL_ID.MODEL_SHOVEL, 0);
    if (shovel) battle.addBattleEntityModel(shovel, x, y);
  }
  const card = type === SYNCHRO_TYPE.CARD ? battle.getBattleCardDataByID(uin, modelID) : null;
  const model = card && battle.addBattleEntityModel(card, x, y).entityModel;
  if (model) battle.costBattleCardFire(uin, model);
}

export function obeyMatch(battle: MatchLogicControl, { uin, id, x, y }: SynchroBattleData): void {
  const card = battle.getBattleCardDataByID(uin, MathUtil.dec2hex(id));
  const model = card && battle.addBattleEntityModel(uin, card, x, y).entityModel;
  if (!model || uin !== battle.currentUin) return;
  battle.costBattleCardFire(uin, model);
  battle.randomBattleCardData(card.modelType, card);
}

/** Picks up all fire that lies about. Fire that is already flying is left out: a touch would restart its flight. */
export function pickFire(battle: BattleLogicControl): void {
  for (const fire of battle.lists.arrFireModelList) {
    if (fire.battleMoveState.moveTime === 0 && fire.battleData.dieTime < 0)
      battle.pickEntityFireModelByGrid(fire.position);
  }
}
