/** The server knows a battle by its `passUniqueId` and counts it once, so the same record may be sent several times. */
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { DAY } from '../../../core/timeUtil';
import { roleServerData } from '../../../data/roleServerData';
import { GAME_CODE } from '../../../define';
import { askToLogInForResult } from '../../../dialog/connection';
import { baseTips } from '../../../dialog/messageBox';
import { errorLabel, refusalText } from '../../../dialog/request';
import { logicClient } from '../../../net/LogicClient';
import { patiently } from '../../../net/patiently';
import type { CallResult } from '../../../net/rpc/frames';
import { refusalAsReply } from '../../../net/success';
import type { Res } from '../../../protocols';
import { tellsNothing } from '../../../protocols/calls';
import type { BattleGameOverData } from '../../../protocols/records';
import type { LeftField } from './handOver';
import { forgetRecord, isKept, keepRecord } from './keptRecords';

/** A server in trouble refuses without a reason, and takes the record when it is well again. After this time, it never will. */
const TROUBLE_LASTS_SECONDS = DAY;
/** The server still works on the record, or takes it when the player has typed the code from his phone, in the town. */
const TAKEN_LATER: readonly GAME_CODE[] = [GAME_CODE.REQUEST_IS_EXIST, GAME_CODE.ROLE_TIP_SEND_VERIFY_CODE];

const NOT_ARRIVED = '这一局的战果还没送到，点“确定”再送一次。';
const NOT_COUNTED = '这一局的战果没有记上。点“确定”再送一次，点“取消”离开战场。';
const SENT_LATER = '这一局的战果还没送到。点“确定”再送一次，点“取消”离开战场，回到城里会接着送。';

export type Answer = Res<'logic/battle/SendBattleGameOver'>;

/** The calls that have not ended yet, by the id of their battle. */
const underWay = new Map<string, Promise<Answer | null>>();
/** Answers that came when the player no longer waited for them. */
const lateAnswers = new Map<string, Answer>();

/**
 * Sends the record, and keeps it on the device until there is an answer. Returns the server's answer, or null if it is
 * not known whether the server has counted the battle.
 */
export function uploadResult(record: BattleGameOverData, field?: LeftField): Promise<Answer | null> {
  const { passUniqueId } = record;
  const sending = underWay.get(passUniqueId) ?? send(record, field).finally(() => underWay.delete(passUniqueId));
  underWay.set(passUniqueId, sending);
  return sending;
}

async function send(record: BattleGameOverData, field?: LeftField): Promise<Answer | null> {
  const { passUniqueId } = record;
  const wasSent = isKept(record);
  const since = keepRecord(record, field);
  const answer = lateAnswers.get(passUniqueId) ?? (await ask(record));
  if (!answer || TAKEN_LATER.includes(answer.code)) return null;
  const isInTrouble = tellsNothing(answer) && systemTimeMgr.systemTime < since + TROUBLE_LASTS_SECONDS;
  // Now it does not say what has become of the first report.
  if (wasSent && isInTrouble) return null;
  forgetRecord(record);
  lateAnswers.delete(passUniqueId);
  return answer;
}

async function ask(record: BattleGameOverData): Promise<Answer | null> {
  const call = logicClient.ApiSendBattleGameOver(roleServerData.getCurrentUin(), record);
  void keepLateAnswer(record, call);
  const reply = refusalAsReply(await patiently(call));
  return reply.isSucc ? reply.res : null;
}

async function keepLateAnswer(record: BattleGameOverData, call: Promise<CallResult<Answer>>): Promise<void> {
  const result = await call;
  const late = result.isSucc ? undefined : await result.late;
  if (late?.isSucc && isKept(record)) lateAnswers.set(record.passUniqueId, late.res);
}

/** Tells why the server has refused a result. The box is the only way on, since no result screen follows. */
export const tellRefusedResult = ({ code }: Answer, mapId: number, upload: () => unknown, leave: () => unknown): void =>
  askToUploadOrLeave(upload, leave, `${refusalText(code)}发送到服务器地图id = ${mapId} `);

/**
 * For a player who wants to leave a battle whose result no server has taken.
 *
 * @param isStored whether the device keeps the result, to send it from the town
 */
export function askToUploadOrLeave(
  upload: () => unknown,
  leave: () => unknown,
  reason = errorLabel(),
  isStored = false,
): void {
  if (logicClient.isGivenUp) return void askToLogInForResult();
  void baseTips.interrupt(`${reason}\n${isStored ? SENT_LATER : NOT_COUNTED}`, upload, leave);
}

/** A player who declines stays in the battle, and is asked again at the next touch. */
export function askToUploadAgain(upload: () => unknown): void {
  if (logicClient.isGivenUp) return void askToLogInForResult();
  void baseTips.interrupt(`${errorLabel()}\n${NOT_ARRIVED}`, upload, () => {});
}
