/** Results that no server had answered when the page ended or the player left: they are sent from the town. */
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { EventListener } from '../../../core/EventListener';
import { formMgr } from '../../../core/formMgr';
import { battleServerData } from '../../../data/battleServerData';
import { type PropRecord, propRecord } from '../../../data/items';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_RESULT_TYPE, BATTLE_TYPE, GAME_CODE, GAME_PROP_ID } from '../../../define';
import { FORM_EVENT, FormPath } from '../../../define/client';
import { tellSuccess } from '../../../dialog/claim';
import { untilInTown } from '../../../dialog/inTown';
import { baseTips } from '../../../dialog/messageBox';
import { logicClient } from '../../../net/LogicClient';
import { fetchField } from '../../../net/savedField';
import type { BattleGameOverData, BattleGameResultData, BattleGridData } from '../../../protocols/records';
import { sortedDrops } from '../result/summary';
import { handOver } from './handOver';
import { type KeptRecord, keptRecords } from './keptRecords';
import { uploadResult } from './uploadResult';

/** Call this whenever the player has come to the town. */
export function sendLateResults(): void {
  if (!keptRecords().length) return;
  // The next battle waits for this, since the server knows only the player's latest battle.
  const { handover } = battleServerData;
  battleServerData.handover = Promise.all([handover, logicClient.errands.run(sendKept)]);
}

/** Ids of battles that the server has not taken when they were sent. Their turn comes last, since it may never take them. */
const sentInVain = new Set<string>();

/** Resolves to false if a server has yet to answer, to be called again later. */
async function sendKept(): Promise<boolean> {
  const isInVain = ({ record }: KeptRecord) => Number(sentInVain.has(record.passUniqueId));
  for (const kept of keptRecords().sort((a, b) => isInVain(a) - isInVain(b))) {
    // A battle that has begun meanwhile asks about its own result. The others wait for the player's return.
    if (battleServerData.battleCurrentMapId || kept.uin !== roleServerData.getCurrentUin()) break;
    // A server that leaves one report unanswered would most likely leave the others too, and the next battle waits.
    if (!(await settle(kept))) break;
  }
  return !keptRecords().length;
}

/** Ids of the battles whose answer will be told. The player may come to the town again before it arrives. */
const awaited = new Set<string>();

/** Resolves to whether the server has answered, or will answer to somebody else who waits for it. */
async function settle(kept: KeptRecord): Promise<boolean> {
  const { record, best, field } = kept;
  const { mapId, passUniqueId } = record;
  if (awaited.has(passUniqueId)) return true;
  awaited.add(passUniqueId);
  const isFieldOwn = field !== undefined && (await isSaved(field.before, mapId));
  const answer = await uploadResult(record);
  awaited.delete(passUniqueId);
  const result = answer?.code === GAME_CODE.SUCCESS && answer.battleGameResultData;
  if (!answer) sentInVain.add(passUniqueId);
  if (answer && !result) tellRefusal(record);
  if (result) void tellWin(result);
  if (isFieldOwn && result)
    await handOver({ record, field, mapData: best, connection: logicClient.wsClient }, result, null);
  return answer !== null;
}

/** Whether this is still the saved field. If not, the player has gone on since, perhaps on another device. */
async function isSaved(field: readonly BattleGridData[], mapId: number): Promise<boolean> {
  const map = analysesChapterConfig.getMapInfoById(mapId);
  const saved = map ? await fetchField(map) : { cells: [] };
  const cellsIn = (cells: readonly BattleGridData[]) =>
    cells
      .map((cell) => Object.values(cell).join())
      .sort()
      .join(' ');
  return saved !== null && cellsIn(saved.cells) === cellsIn(field);
}

async function tellWin(result: BattleGameResultData): Promise<void> {
  const { resultType, battleType, mapId, honor, deltaPoint } = result;
  if (!isWin(resultType)) return;
  await untilInTown();
  if (battleType !== BATTLE_TYPE.PASS) return tellSuccess(`上一场比赛赢了：荣誉+${honor}，积分+${deltaPoint}`);
  const [awards, title] = [awardsOf(result), `${nameOf(mapId)}的战果补上了`];
  if (!awards.length) return tellSuccess(title);
  await formMgr.openFormPath(FormPath.AWARD_TIP_FORM, awards, title);
  // The win may have opened something that the guide has yet to teach.
  EventListener.emit(FORM_EVENT.CHECK_NEXT_GUIDE_PROGRESS);
}

function awardsOf({ coin, exp, distDropPropCount }: BattleGameResultData): PropRecord[] {
  const { COIN_PROPS_ID, EXP_PROPS_ID } = GAME_PROP_ID;
  const pay = [propRecord(COIN_PROPS_ID, coin), propRecord(EXP_PROPS_ID, exp)];
  return [...pay.filter(({ propsCount }) => propsCount > 0), ...sortedDrops(distDropPropCount)];
}

function tellRefusal({ mapId, passUniqueId, battleResult }: BattleGameOverData): void {
  if (!isWin(battleResult)) return;
  const text = `${nameOf(mapId)}的战果送到得太晚，不能再记了。如果奖励还没有到，再赢一局就好。`;
  void baseTips.show({ text, unasked: `lateResult ${passUniqueId}` });
}

const isWin = (result: number): boolean =>
  result === BATTLE_RESULT_TYPE.SUCCESS || result === BATTLE_RESULT_TYPE.ENEMY_ESCAPE;

const nameOf = (mapId: number) => `“${analysesChapterConfig.getMapInfoById(mapId)?.mapName ?? '上一局'}”`;
