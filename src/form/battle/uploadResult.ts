/** The server knows a battle by its `passUniqueId` and counts it once, so the same record may be sent several times. */
import { analysesConfig } from '../../config/analysesConfig';
import { roleServerData } from '../../data/roleServerData';
import { GAME_CODE } from '../../define';
import { logicClient } from '../../net/LogicClient';
import type { BattleGameOverData } from '../../protocols/records';
import { baseTips } from '../tips/messageBox';
import { errorLabel, refusalText } from '../tips/request';

/**
 * Sends the record. Returns the server's answer, or null if it is not known whether the server has counted the battle.
 */
export async function uploadResult(record: BattleGameOverData) {
  const reply = await logicClient.ApiSendBattleGameOver(roleServerData.getCurrentUin(), record);
  return reply.isSucc && reply.res.code !== GAME_CODE.REQUEST_IS_EXIST ? reply.res : null;
}

/** Tells why the server has refused a result. The box is the only way on, since no result screen follows. */
export function tellRefusedResult(code: number, upload: () => unknown, leave: () => unknown): void {
  askToUploadOrLeave(upload, leave, refusalText(code));
}

/** For a player who wants to leave a battle whose result no server has taken. */
export function askToUploadOrLeave(upload: () => unknown, leave: () => unknown, reason = errorLabel()): void {
  void baseTips.openView(`${reason}\n${analysesConfig.getLabelById('battle_result_refused')}`, upload, leave);
}

/** A player who declines stays in the battle, and is asked again at the next touch. */
export function askToUploadAgain(upload: () => unknown): void {
  void baseTips.openView(`${errorLabel()}\n${analysesConfig.getLabelById('battle_result_lost')}`, upload, () => {});
}
