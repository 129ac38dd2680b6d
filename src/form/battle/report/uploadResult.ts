/** The server knows a battle by its `passUniqueId` and counts it once, so the same record may be sent several times. */
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { DAY } from '../../../core/timeUtil';
import { roleServerData } from '../../../data/roleServerData';
import { GAME_CODE } from '../../../define';
import { askToLogInForResult } from '../../../dialog/connection';
import { baseTips } from '../../../dialog/messageBox';
import { errorLabel, refusalText } from '../../../dialog/request';
import { timers } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import { patiently } from '../../../net/patiently';
import type { CallResult } from '../../../net/rpc/frames';
import { refusalAsReply } from '../../../net/success';
import type { Res } from '../../../protocols';
import { tellsNothing } from '../../../protocols/calls';
import type { BattleGameOverData, BattleGameResultData } from '../../../protocols/records';
import type { LeftField } from './handOver';
import { forgetRecord, isKept, keepRecord } from './keptRecords';
import { type Holdings, holdingsFor, isWin, resultFromTraces } from './traces';

/** A server in trouble fails calls, but so does one that refuses them. After this time, a failure is a refusal. */
const TROUBLE_LASTS_SECONDS = DAY;
/** How long the game looks for what a refused battle has left behind, and how often. */
const [TRACES_WITHIN_MS, LOOK_EVERY_MS] = [4000, 500];

const NOT_ARRIVED = '这一局的战果还没送到，点“确定”再送一次。';
const NOT_COUNTED = '这一局的战果没有记上。点“确定”再送一次，点“取消”离开战场。';
const SENT_LATER = '这一局的战果还没送到。点“确定”再送一次，点“取消”离开战场，回到城里会接着送。';
const PERHAPS_COUNTED = '没有收到这一局的战果，也许已经记上了。回去看看奖励到了没有吧。';

/** The server's answer to a record. `mayBeCounted`: a refusal that may mean that it has counted the battle before. */
export type Answer = Res<'logic/battle/SendBattleGameOver'> & { mayBeCounted?: true };

/** The calls that have not ended yet, by the id of their battle. */
const underWay = new Map<string, Promise<Answer | null>>();
/** Answers that came when the player no longer waited for them. */
const lateAnswers = new Map<string, Answer>();
/** What the player had before the server could count the battle. After another login, he may have played elsewhere. */
const holdings = new Map<string, { had: Holdings; connection: typeof logicClient.wsClient }>();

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
  if (!wasSent) holdings.set(passUniqueId, { had: holdingsFor(record), connection: logicClient.wsClient });
  const late = lateAnswers.get(passUniqueId);
  const { answer, isVague } = late ? { answer: late, isVague: false } : await ask(record, since, wasSent);
  if (!answer || answer.code === GAME_CODE.REQUEST_IS_EXIST) return null;
  const isRefused = answer.code !== GAME_CODE.SUCCESS;
  // Some servers only say that they have counted the battle, above all a lost one.
  const isCounted = !isRefused && !answer.battleGameResultData;
  // What a lost battle leaves behind is nothing, and so no proof against a vague answer.
  const mayShow = isRefused && wasSent && (!isVague || isWin(record.battleResult));
  const seen = isCounted || mayShow ? await awaitTraces(record, isCounted) : null;
  if (isVague && !seen) return null;
  forgetRecord(record);
  holdings.delete(passUniqueId);
  lateAnswers.delete(passUniqueId);
  if (seen) return { code: GAME_CODE.SUCCESS, battleGameResultData: seen };
  return isRefused && wasSent ? { ...answer, mayBeCounted: true } : answer;
}

/** `isVague`: the server only says that something went wrong. It may be in trouble, or have counted the battle before. */
interface Asked {
  answer: Answer | null;
  isVague: boolean;
}

async function ask(record: BattleGameOverData, since: number, wasSent: boolean): Promise<Asked> {
  const call = logicClient.ApiSendBattleGameOver(roleServerData.getCurrentUin(), record);
  void keepLateAnswer(record, call);
  const result = await patiently(call);
  const isTroubleOver = since + TROUBLE_LASTS_SECONDS < systemTimeMgr.systemTime;
  const reply = refusalAsReply(result);
  if (!reply.isSucc) return { answer: null, isVague: true };
  // It will take the report when the player has typed the code from his phone, in the town.
  const isCodeAsked = reply.res.code === GAME_CODE.ROLE_TIP_SEND_VERIFY_CODE;
  // A server that only fails now does not say what has become of the first report.
  const isVague = !isTroubleOver && (!result.isSucc || isCodeAsked || (wasSent && tellsNothing(reply.res)));
  return { answer: reply.res, isVague };
}

async function keepLateAnswer(record: BattleGameOverData, call: Promise<CallResult<Answer>>): Promise<void> {
  const result = await call;
  const late = result.isSucc ? undefined : await result.late;
  if (late?.isSucc && isKept(record)) lateAnswers.set(record.passUniqueId, late.res);
}

/** The messages about a battle that was counted may come some seconds later than the answer. */
async function awaitTraces(record: BattleGameOverData, isCounted: boolean): Promise<BattleGameResultData | null> {
  const before = holdings.get(record.passUniqueId);
  if (!before || before.connection !== logicClient.wsClient) return null;
  for (let waited = 0; ; waited += LOOK_EVERY_MS) {
    const seen = resultFromTraces(record, before.had);
    if (seen) return seen;
    if (waited >= TRACES_WITHIN_MS) return isCounted ? resultFromTraces(record, before.had, true) : null;
    await timers.delay(LOOK_EVERY_MS);
  }
}

/** Tells why the server has refused a result. The box is the only way on, since no result screen follows. */
export function tellRefusedResult(answer: Answer, upload: () => unknown, leave: () => unknown): void {
  if (answer.mayBeCounted) void baseTips.interrupt(PERHAPS_COUNTED, leave);
  else askToUploadOrLeave(upload, leave, refusalText(answer.code));
}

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
