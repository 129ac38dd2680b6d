/** The server knows a battle by its `passUniqueId` and counts it once, so the same record may be sent several times. */
import { analysesConfig } from '../../../config/analysesConfig';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { DAY } from '../../../core/timeUtil';
import { roleServerData } from '../../../data/roleServerData';
import { GAME_CODE } from '../../../define';
import { askToLogInForResult } from '../../../dialog/connection';
import { baseTips } from '../../../dialog/messageBox';
import { errorLabel, refusalText } from '../../../dialog/request';
import { logicClient } from '../../../net/LogicClient';
import { refusalAsReply } from '../../../net/success';
import type { BattleGameOverData } from '../../../protocols/records';
import type { LeftField } from './handOver';
import { forgetRecord, keepRecord } from './keptRecords';

/** A server in trouble fails calls, but so does one that refuses them. After this time, a failure is a refusal. */
const TROUBLE_LASTS_SECONDS = DAY;

/** The calls that have not ended yet, by the id of their battle. */
const underWay = new Map<string, ReturnType<typeof send>>();

/**
 * Sends the record, and keeps it on the device until there is an answer. Returns the server's answer, or null if it is
 * not known whether the server has counted the battle.
 */
export function uploadResult(record: BattleGameOverData, field?: LeftField) {
  const { passUniqueId } = record;
  const sending = underWay.get(passUniqueId) ?? send(record, field).finally(() => underWay.delete(passUniqueId));
  underWay.set(passUniqueId, sending);
  return sending;
}

async function send(record: BattleGameOverData, field?: LeftField) {
  const since = keepRecord(record, field);
  const result = await logicClient.ApiSendBattleGameOver(roleServerData.getCurrentUin(), record);
  const reply = since + TROUBLE_LASTS_SECONDS < systemTimeMgr.systemTime ? refusalAsReply(result) : result;
  if (!reply.isSucc || reply.res.code === GAME_CODE.REQUEST_IS_EXIST) return null;
  forgetRecord(record);
  return reply.res;
}

/** Tells why the server has refused a result. The box is the only way on, since no result screen follows. */
export function tellRefusedResult(code: number, upload: () => unknown, leave: () => unknown): void {
  askToUploadOrLeave(upload, leave, refusalText(code));
}

/** For a player who wants to leave a battle whose result no server has taken. */
export function askToUploadOrLeave(upload: () => unknown, leave: () => unknown, reason = errorLabel()): void {
  if (logicClient.isGivenUp) return void askToLogInForResult();
  void baseTips.interrupt(`${reason}\n${analysesConfig.getLabelById('battle_result_refused')}`, upload, leave);
}

/** A player who declines stays in the battle, and is asked again at the next touch. */
export function askToUploadAgain(upload: () => unknown): void {
  if (logicClient.isGivenUp) return void askToLogInForResult();
  void baseTips.interrupt(`${errorLabel()}\n${analysesConfig.getLabelById('battle_result_lost')}`, upload, () => {});
}
