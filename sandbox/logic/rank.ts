/** The rankings that activities award. Each feature says in its own file what its ranking counts. */
import { GAME_CODE } from '../../src/define';
import { type Race, ranking } from '../crowd';
import { serve } from '../serve';

const races = new Map<number, (beginTime: number, endTime: number) => Race>();

/** Registers what a ranking counts. A function makes it depend on the period that is asked for. */
export function onActivityRank(rankType: number, race: Race | ((beginTime: number, endTime: number) => Race)): void {
  if (races.has(rankType)) throw new Error(`Two features rank by type ${rankType}.`);
  races.set(rankType, typeof race === 'function' ? race : () => race);
}

export const raceOf = (rankType: number, beginTime: number, endTime: number) =>
  races.get(rankType)?.(beginTime, endTime);

serve('logic/rank/GetActivityRankDataListByType', ({ activityRankType, beginTime, endTime, rankCount }, { world }) => {
  const race = raceOf(activityRankType, beginTime, endTime);
  if (!race) return GAME_CODE.INVALID_PARAM;
  const ranks = ranking(world, { ...race, rankType: activityRankType });
  return { code: GAME_CODE.SUCCESS, arrRankDataList: ranks.slice(0, Math.max(0, rankCount)) };
});
