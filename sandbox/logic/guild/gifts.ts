/** What members of a guild get: awards for rankings, for recharges and for weekly tasks. */
import { analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import { analysesTaskConfig } from '../../../src/config/analysesTaskConfig';
import {
  ACTIVITY_ID,
  AWARD_STATUS,
  GAME_CODE,
  GUILD_BUILDING_ID,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  TASK_TYPE,
  TASK_VERIFY_TYPE,
} from '../../../src/define';
import type { GuildAwardData, GuildRechargeData } from '../../../src/protocols/records';
import { kept, keptByWorld } from '../../kept';
import type { Player } from '../../Player';
import { afterCalls, onSeed, serve } from '../../serve';
import type { World } from '../../World';
import { onActivity } from '../activity/claims';
import { condition } from '../activity/conditions';
import { tierAt } from '../rankAwards';
import { onPaid } from '../recharge';
import { standings, takeAward } from '../standings';
import { gateTasks } from '../task';
import { contributionLevelOf } from './buildings';
import { FIRST_GUILD_ID } from './firstGuilds';
import { givenThisMonth, memberRecords } from './records';
import { serveMembers } from './serveMembers';
import { type Guild, guildOf, guildsOf, memberOf } from './state';

/**
 * Keeps an inbox of ranking awards for each player and a list of recharges for each guild, and
 * decides who may claim the guild's activities and weekly tasks. settle works out a player's
 * places and hands them to the standings, whose callback has payPlace put the award into the
 * inbox; from there the requests list, take and delete it. Payments are entered under the payer's
 * guild at that moment, and the recharge condition adds up those within the activity's window.
 */
const { SUCCESS, INVALID_PARAM } = GAME_CODE;
const { GUILD_SEASON_RANK, GUILD_MEMBER_RANK, GUILD_TEAM_RANK } = ACTIVITY_ID;

// ---------------------------------------------------------------- rankings

/** The place of a value among all, from 1 for the greatest. A value of 0 has no place, and gives 0. */
const placeAmong = (own: number, all: number[]) => (own > 0 ? 1 + all.filter((value) => value > own).length : 0);

/**
 * How each ranking finds a player's place: guilds compete by total contribution, members only
 * within their own guild by what they gave this month. Equal values share a place: among 9, 7, 7
 * and 5 the places are 1, 2, 2 and 4. The guild passed in must be the player's own, as his
 * membership is taken for granted.
 */
const PLACES: [ACTIVITY_ID, (player: Player, guild: Guild) => number][] = [
  [
    GUILD_SEASON_RANK,
    ({ world }, guild) =>
      placeAmong(
        guild.contribution,
        guildsOf(world).map((one) => one.contribution),
      ),
  ],
  [
    GUILD_MEMBER_RANK,
    ({ world, uin }, guild) =>
      placeAmong(
        givenThisMonth(world, memberOf(guild, uin)!),
        guild.members.map((one) => givenThisMonth(world, one)),
      ),
  ],
];

/**
 * lastId only grows, so deleting a record never frees its id for a later award.
 */
const inboxOf = kept('guildAwards', () => ({ lastId: 0, records: [] as GuildAwardData[] }));
const atPeriodEnd = standings('guildStandings');

const infoOf = (activityId: ACTIVITY_ID) => analysesActivityConfig.getActivityInfoByActivityId(activityId)[0];

/** Puts the award for a place into the player's inbox. */
export function payPlace(player: Player, activityId: ACTIVITY_ID, place: number, status = AWARD_STATUS.AWARD): void {
  // A place for which the activity has no tier brings no award, and neither does an activity
  // without configuration.
  const info = infoOf(activityId);
  const tier = info && tierAt(info, place);
  if (!tier) return;
  const inbox = inboxOf(player);
  const awardData = JSON.stringify(tier.arrAwardPropInfoList);
  inbox.records.unshift({
    id: ++inbox.lastId,
    uniqueId: info.uniqueId,
    awardDesc: `${info.title} 第${place}名`,
    awardData,
    status,
  });
}

function settle(player: Player): void {
  // A player without a guild is entered with place 0. The callback pays for the place in `last`,
  // not for the one just worked out, which may already belong to the next period.
  const guild = guildOf(player);
  for (const [activityId, placeOf] of PLACES) {
    const { endTime } = analysesActivityConfig.getActivityTime(infoOf(activityId), player.world.now());
    const place = guild ? placeOf(player, guild) : 0;
    atPeriodEnd(player, activityId, { value: place, endTime }, (last) => payPlace(player, activityId, last.value));
  }
}
afterCalls(settle);

// Newest comes first, so the team award tops the list. The season award counts as already taken
// and can be deleted at once; the other two still have to be claimed.
onSeed((player, kind) => {
  if (kind !== 'demo') return;
  payPlace(player, GUILD_SEASON_RANK, 4, AWARD_STATUS.AWARDED);
  payPlace(player, GUILD_MEMBER_RANK, 2);
  payPlace(player, GUILD_TEAM_RANK, 6);
});

serveMembers('logic/guild/GetGuildMonthRankDataList', (_request, { world }, guild) => ({
  code: SUCCESS,
  arrGuildMemberList: memberRecords(world, guild),
}));

// Settles before reading, so that an award which has just fallen due is already in this answer.
// The run after the call would come too late for it.
serve('logic/guild/GetGuildAwardDataList', (_request, player) => {
  settle(player);
  return { code: SUCCESS, arrGuildAwardDataList: inboxOf(player).records };
});

// An unknown id passes undefined on to takeAward. A number coming back is a result code and is
// returned as it is; otherwise the answer also carries the inbox record.
serve('logic/guild/ReceiveGuildAwardData', ({ id }, player) => {
  const guildAwardData = inboxOf(player).records.find((record) => record.id === id);
  const taken = takeAward(player, guildAwardData);
  return typeof taken === 'number' ? taken : { ...taken, guildAwardData };
});

// Only awards already taken can be deleted. An unclaimed one is refused just like an unknown id,
// so a player cannot throw away what he has not yet received.
serve('logic/guild/DeleteGuildAwardData', ({ id }, player) => {
  const { records } = inboxOf(player);
  const index = records.findIndex((record) => record.id === id && record.status === AWARD_STATUS.AWARDED);
  if (index < 0) return INVALID_PARAM;
  records.splice(index, 1);
  return SUCCESS;
});

// ---------------------------------------------------------------- recharges

/** Recharges by guild: a payment stays with the guild to which the member belonged. */
const rechargesOf = keptByWorld(
  'guildRecharges',
  (world): Record<number, GuildRechargeData[]> => ({
    [FIRST_GUILD_ID]: [300, 300].map((money) => ({ money, updateTime: world.now() })),
  }),
);

/**
 * Both ends of the window count. A guild for which nobody has paid yet has no entry and gives an
 * empty list.
 */
const rechargesWithin = (world: World, guild: Guild, { beginTime, endTime }: { beginTime: number; endTime: number }) =>
  (rechargesOf(world)[guild.guildId] ?? []).filter(
    ({ updateTime }) => beginTime <= updateTime && updateTime <= endTime,
  );

onPaid((player, _order, { payMoney }) => {
  const guild = guildOf(player);
  if (!guild || !payMoney) return;
  const all = rechargesOf(player.world);
  all[guild.guildId] = [...(all[guild.guildId] ?? []), { money: payMoney, updateTime: player.world.now() }];
});

serveMembers('logic/guild/GetGuildRechargeDataList', (window, { world }, guild) => ({
  code: SUCCESS,
  arrGuildRechargeDataList: rechargesWithin(world, guild, window),
}));

onActivity(ACTIVITY_ID.GUILD_ROLE_RECHARGE, {
  refusal: ({ player }) => (guildOf(player) ? undefined : GAME_CODE.GUILD_NOT_MEMBER),
});

// The seeded guild starts with 300 + 300 = 600: while both payments lie within the window, a
// target of 600 is met and 601 is not. Without a guild even a target of 0 fails.
condition(KEY.GUILD_RECHARGE, (target, { player, window }) => {
  const guild = guildOf(player);
  return !!guild && rechargesWithin(player.world, guild, window).reduce((sum, { money }) => sum + money, 0) >= target;
});

// ---------------------------------------------------------------- tasks

gateTasks(TASK_TYPE.GUILD_WEEKLY_TASK, (player, taskId) => {
  // A task that names no guild level needs 0, so membership alone opens it. A player without a
  // contribution level also counts as 0 and gets just those tasks.
  const needed =
    analysesTaskConfig.getTaskInfoById(taskId)?.distVerifyTaskValues[TASK_VERIFY_TYPE.GUILD_TASK_LEVEL] ?? 0;
  return !!guildOf(player) && needed <= (contributionLevelOf(player, GUILD_BUILDING_ID.TASK)?.level ?? 0);
});
