import { BATTLE_RESULT_TYPE } from '../../../define';
import type { BattleGameOverData } from '../../../protocols/records';

/** What a battle will report, before anything has happened. */
export const newBattleGameOverData = (): BattleGameOverData => ({
  passUniqueId: '',
  mapId: 0,
  uniqueId: 0,
  battleResult: BATTLE_RESULT_TYPE.NONE,
  time: 0,
  totalFireValue: 0,
  surplusFireValue: 0,
  ourTowerCount: 0,
  speedValue: 0,
  arrDieCardInfoList: [],
  waveSkipTimes: 0,
  autoFight: 0,
  teamData: null,
  distUseCardInfos: {},
  distKillEnemyCount: {},
  distKillBossCount: {},
  distDropPropCount: {},
  arrBattleScoreDataList: [],
});
