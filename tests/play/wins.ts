/** Begins and wins stages by calls alone: there is no scene, and nobody fights. */
import { BATTLE_RESULT_TYPE } from '../../src/define';
import { logicClient } from '../../src/net/LogicClient';
import type { BattleGameOverData } from '../../src/protocols/records';
import { newBattleGameOverData } from '../../src/scene/battle/rules/battleRecord';
import type { Session } from './Session';

export async function beginStage(me: Session, mapId: number) {
  const reply = await me.finish(logicClient.ApiGetBattlePlayerData(mapId, []));
  if (!reply.isSucc) throw reply.err;
  return reply.res;
}

/**
 * Reports a win on a stage that `beginStage` has begun. `deeds` tells what else happened there, or makes it a defeat:
 * `{ battleResult: BATTLE_RESULT_TYPE.FAILED }`.
 */
export async function reportWin(
  me: Session,
  mapId: number,
  { passUniqueId = '' }: { passUniqueId?: string },
  deeds: Partial<BattleGameOverData> = {},
): Promise<void> {
  const report = {
    ...newBattleGameOverData(),
    passUniqueId,
    mapId,
    battleResult: BATTLE_RESULT_TYPE.SUCCESS,
    ...deeds,
  };
  const reply = await me.finish(logicClient.ApiSendBattleGameOver(me.player.uin, report));
  if (!reply.isSucc) throw reply.err;
}

export const winStage = async (me: Session, mapId: number, deeds?: Partial<BattleGameOverData>) =>
  reportWin(me, mapId, await beginStage(me, mapId), deeds);
