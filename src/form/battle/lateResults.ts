/** Results that no server had answered when the page ended or the player left: they are sent from the town. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { battleServerData } from '../../data/battleServerData';
import { BATTLE_RESULT_TYPE, BATTLE_TYPE, GAME_CODE, GAME_PROP_ID } from '../../define';
import { logicClient } from '../../net/LogicClient';
import type { BattleGameResultData } from '../../protocols/records';
import { type PropRecord, propRecord } from '../base/items';
import { showAwards, tellSuccess } from '../tips/claim';
import { baseTips } from '../tips/messageBox';
import { type KeptRecord, keptRecords } from './keptRecords';
import { sortedDrops } from './result/bill';
import { uploadResult } from './uploadResult';

const WON: number[] = [BATTLE_RESULT_TYPE.SUCCESS, BATTLE_RESULT_TYPE.ENEMY_ESCAPE];

/** Call this whenever the player has come to the town. */
export function sendLateResults(): void {
  if (!keptRecords().length) return;
  // The next battle waits for this, since a server may know only the player's latest battle.
  const { handover } = battleServerData;
  battleServerData.handover = Promise.all([handover, logicClient.errands.run(sendKept)]);
}

/** Resolves to false if the server has yet to answer, to be called again later. */
async function sendKept(): Promise<boolean> {
  let isDone = true;
  for (const kept of keptRecords()) {
    // A battle that has begun meanwhile asks about its own result. The others wait for the player's return.
    if (battleServerData.battleCurrentMapId) return true;
    const answer = await uploadResult(kept.record);
    if (!answer) isDone = false;
    else if (answer.code === GAME_CODE.SUCCESS && answer.battleGameResultData) tellWin(answer.battleGameResultData);
    else tellRefusal(kept);
  }
  return isDone;
}

function tellWin(result: BattleGameResultData): void {
  const { resultType, battleType, mapId, honor, deltaPoint } = result;
  if (!WON.includes(resultType)) return;
  if (battleType === BATTLE_TYPE.PASS) showAwards(awardsOf(result), `${nameOf(mapId)}的战果补上了`);
  else tellSuccess(`上一场比赛赢了：荣誉+${honor}，积分+${deltaPoint}`);
}

function awardsOf({ coin, exp, distDropPropCount }: BattleGameResultData): PropRecord[] {
  const { COIN_PROPS_ID, EXP_PROPS_ID } = GAME_PROP_ID;
  const pay = [propRecord(COIN_PROPS_ID, coin), propRecord(EXP_PROPS_ID, exp)];
  return [...pay.filter(({ propsCount }) => propsCount > 0), ...sortedDrops(distDropPropCount)];
}

/** The server may have counted the battle before its answer was lost, so this does not say that anything is missing. */
function tellRefusal({ record, best }: KeptRecord): void {
  const { mapId, passUniqueId, battleResult } = record;
  const now = battleServerData.getMapDataById(mapId);
  const isCounted = now?.mapStar !== best?.mapStar || now?.passTime !== best?.passTime;
  if (isCounted || !WON.includes(battleResult)) return;
  const text = `${nameOf(mapId)}的战果送到得太晚，不能再记了。如果奖励还没有到，再赢一局就好。`;
  void baseTips.show({ text, unasked: `lateResult ${passUniqueId}` });
}

const nameOf = (mapId: number) => `“${analysesChapterConfig.getMapInfoById(mapId)?.mapName ?? '上一局'}”`;
