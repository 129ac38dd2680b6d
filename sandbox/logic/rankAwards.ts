/** When a ranking's day, week or month is over, the award for the player's place goes to his inbox. */
import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import type { ActivityInfo } from '../../src/config/records/activity';
import { DAY, dateText, TimeUtil } from '../../src/core/timeUtil';
import {
  AWARD_STATUS,
  GAME_CODE,
  ACTIVITY_ID as ID,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  ACTIVITY_RANK_TYPE as RANK,
  ACTIVITY_RESET_TYPE as RESET,
  ACTIVITY_VERIFY_TYPE as VERIFY,
} from '../../src/define';
import { ACTIVITY_INDEX } from '../../src/define/client';
import type { RankAwardData } from '../../src/protocols/records';
import { type Race, ranking } from '../crowd';
import { kept } from '../kept';
import type { Player } from '../Player';
import { afterCalls, onSeed, serve } from '../serve';
import { chapterRace } from './leaderboards';
import { raceOf } from './rank';
import { standings, takeAward } from './standings';

const { SUCCESS } = GAME_CODE;
const { PASS_RANK } = ACTIVITY_INDEX;

/** The activities that pay, besides those of the chapters. */
const PAID: [activityId: ID, activityIndex: number, rankType: RANK, period: RESET][] = [
  [ID.FOUR_PASS_RANK, 1, RANK.WEEKLY_FOUR_PASS_RANK, RESET.WEEKLY],
  [ID.CHALLENGE_RANK, 1, RANK.MONTH_CHALLENGE_RANK, RESET.MONTH],
  [ID.PASS_RANK, PASS_RANK.VOLCANO, RANK.WEEKLY_VOLCANO_RANK, RESET.WEEKLY],
  [ID.PASS_RANK, PASS_RANK.SNOW, RANK.WEEKLY_SNOW_RANK, RESET.WEEKLY],
  [ID.PASS_RANK, PASS_RANK.FUSION, RANK.MONTH_FUSION_RANK, RESET.MONTH],
  [ID.OPEN_DAILY_VITALITY, 1, RANK.OPEN_DAILY_VITALITY_RANK, RESET.DAILY],
  [ID.OPEN_DAILY_LEVEL_EXP, 1, RANK.OPEN_DAILY_LEVEL_EXP_RANK, RESET.DAILY],
  [ID.OPEN_DAILY_UPGRADE_RANK, 1, RANK.OPEN_DAILY_UPGRADE_RANK, RESET.DAILY],
  // This should last for the server group's first week. Since that never ends here, each calendar week is paid.
  [ID.OPEN_TRANSLATE_RANK, 1, RANK.OPEN_TRANSFER_RANK, RESET.WEEKLY],
];

/**
 * One ranking together with the period in which it is being run. `race` is undefined when no
 * feature has registered the rank type, and such a contest is skipped when awards are settled.
 */
interface Contest {
  info: ActivityInfo;
  race: Race | undefined;
  endTime: number;
}

/**
 * Chapter rankings take their period from their own configuration, while those in `PAID` take it
 * from the table. Both kinds end up in one list, so that `settle` can treat them alike.
 */
function contestsAt(now: number): Contest[] {
  const chapters = analysesActivityConfig.getActivityInfoByActivityId(ID.CHAPTER_RANK).map((info) => {
    const { [VERIFY.MAP_TYPE]: mapType = 0, [VERIFY.CHAPTER_ID]: chapterId = 0 } = info.verifyActivityValues;
    return { info, race: chapterRace(mapType, chapterId), ...analysesActivityConfig.getActivityTime(info, now) };
  });
  // An entry of `PAID` that the configuration doesn't know yields an empty list, which `flatMap`
  // drops.
  const others = PAID.flatMap(([activityId, activityIndex, rankType, activityResetType]) => {
    const info = analysesActivityConfig.getActivityInfoByActivityIndex(activityId, activityIndex);
    if (!info) return [];
    // Only a copy of the activity gets the reset type from `PAID`, so the shared configuration
    // stays as it is. The times have to be known before `raceOf` is called, since what a ranking
    // counts may depend on its period.
    const { beginTime, endTime } = analysesActivityConfig.getActivityTime({ ...info, activityResetType }, now);
    return { info, race: raceOf(rankType, beginTime, endTime), endTime };
  });
  return [...chapters, ...others];
}

const inboxOf = kept('rankAwards', (): RankAwardData[] => []);
const atPeriodEnd = standings('rankStandings');

/**
 * Takes the first tier that reaches down to the place, so the tiers must be listed from the best
 * to the worst. With tiers that end at 1, 3 and 10, place 2 gets the second tier, and place 11
 * gets undefined. A tier without an end counts as 0 and matches no place from 1 on.
 */
export const tierAt = (info: ActivityInfo, place: number) =>
  info.arrActivityAwardInfoList.find(({ verifyAwardValues }) => place <= (verifyAwardValues[KEY.END_RANK] ?? 0));

/** Whether the player's level is among those for which a chapter's ranking pays. */
const isOfItsLevels = ({ level }: Player, { verifyActivityValues: values }: ActivityInfo) =>
  (values[VERIFY.LIMIT_LEVEL] ?? 0) <= level && level <= (values[VERIFY.MAX_LEVEL] ?? Infinity);

/**
 * Puts the award in the inbox, where it waits to be claimed. A place below the last tier leaves no
 * record at all.
 */
function pay(player: Player, info: ActivityInfo, place: number, time: number, status = AWARD_STATUS.AWARD): void {
  const tier = tierAt(info, place);
  if (!tier) return;
  const chapter = analysesChapterConfig.getChapterInfoById(info.verifyActivityValues[VERIFY.CHAPTER_ID] ?? 0);
  // The id follows from the length of the inbox: the first record gets 1, the next 2. This stays
  // unique only as long as no record is removed, and claims look a record up by its id.
  inboxOf(player).push({
    id: inboxOf(player).length + 1,
    status,
    statDate: dateText(time, 'yyyy-MM-dd'),
    awardDesc: `${info.title}${chapter ? ` ${chapter.chapterName}` : ''} 第${place}名`,
    awardData: JSON.stringify(tier.arrAwardPropInfoList),
  });
}

function settle(player: Player): void {
  for (const { info, race, endTime } of contestsAt(player.world.now())) {
    if (!race) continue;
    // The callback works with the value and the end time in `last`, not with those just measured,
    // because `contestsAt` already describes the period that is running now.
    atPeriodEnd(player, info.uniqueId, { value: race.reached(player), endTime }, (last) => {
      // The player's own score has to come from `last`, since `race.reached` may by now count
      // towards the next period.
      const reached = (other: Player) => (other === player ? last.value : race.reached(other));
      const own = ranking(player.world, { ...race, reached, rankType: 0 }).find(({ uin }) => uin === player.uin);
      // The level is checked when the award is settled, so it is the player's level at that moment
      // that decides. A player who isn't in the ranking gets nothing.
      if (own && isOfItsLevels(player, info)) pay(player, info, own.rankIndex, last.endTime);
    });
  }
}
afterCalls(settle);

onSeed((player, kind) => {
  if (kind !== 'demo') return;
  const monday = TimeUtil.getWeeklyMondayTimestamp(player.world.now());
  const won = (activityId: ID, place: number, time: number, status?: AWARD_STATUS) => {
    const [info] = analysesActivityConfig.getActivityInfoByActivityId(activityId);
    // If `status` is left out, undefined is passed on and `pay` falls back to its default, an
    // award that can still be claimed.
    if (info) pay(player, info, place, time, status);
  };
  won(ID.CHALLENGE_RANK, 9, monday - 7 * DAY, AWARD_STATUS.AWARDED);
  won(ID.FOUR_PASS_RANK, 3, monday);
  won(ID.CHAPTER_RANK, 2, monday);
});

serve('logic/award/GetAllRankAwardDataList', (_request, player) => {
  // The hook registered with `afterCalls` would run too late for this answer. Settling first puts
  // the award of a period that has just ended into the list that is returned.
  settle(player);
  return { code: SUCCESS, arrRankAwardDataList: inboxOf(player) };
});

serve('logic/award/RequestGetRankAwardData', ({ id }, player) => {
  const rankAwardData = inboxOf(player).find((record) => record.id === id);
  // An unknown id is passed on as undefined. A number in return is an error code for the client;
  // otherwise the result is sent along with the record.
  const taken = takeAward(player, rankAwardData);
  return typeof taken === 'number' ? taken : { ...taken, rankAwardData };
});
