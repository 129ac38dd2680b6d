/** The activities of the group's first days, and what their rankings count. */
import { analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import type { ActivityInfo } from '../../../src/config/records/activity';
import type { TaskScript } from '../../../src/config/records/task';
import { TimeUtil } from '../../../src/core/timeUtil';
import {
  ACTIVITY_VERIFY_TYPE,
  ACTIVITY_ID as ID,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  ACTIVITY_RANK_TYPE as RANK,
  ROLE_BASE_ID,
} from '../../../src/define';
import { openTimeOf } from '../../hall/auth';
import { kept } from '../../kept';
import type { Player } from '../../Player';
import { afterCalls, onLogin, onSeed } from '../../serve';
import { onNewDay, onNewWeek } from '../daily';
import { onActivityRank } from '../rank';
import { spentSoFar } from '../spending';
import { onCount } from '../task';
import { onActivity, seedClaim } from './claims';
import { condition } from './conditions';

/**
 * Gives each of these activities a window counted in days from the group's opening, and tells the
 * client about them at login. Gains of experience and vitality are found by comparing totals after
 * calls, while upgrades and transfers are picked out of counted task events. The rankings and the
 * award conditions at the end both read these same counters, so a change to how something is
 * counted moves both.
 */
const { EXP, PASS_VITALITY, DAILY_LEVEL_EXP, DAILY_COST_VITALITY } = ROLE_BASE_ID;
const KINDS = [
  ID.OPEN_SUPER_DISCOUNT,
  ID.OPEN_LIMIT_TIME,
  ID.OPEN_SINGLE_RECHARGE,
  ID.OPEN_TOTAL_RECHARGE,
  ID.OPEN_TOTAL_CONSUME,
  ID.OPEN_DAILY_VITALITY,
  ID.OPEN_DAILY_LEVEL_EXP,
  ID.OPEN_DAILY_UPGRADE_RANK,
  ID.OPEN_TRANSLATE_RANK,
];
const STARS = Array.from({ length: 18 }, (_, i) => i + 1);

/**
 * An activity without these values runs on day 1 alone.
 */
const daysOf = ({ verifyActivityValues: values }: ActivityInfo) => ({
  startDay: values[ACTIVITY_VERIFY_TYPE.START_DAY] ?? 1,
  endDay: values[ACTIVITY_VERIFY_TYPE.END_DAY] ?? 1,
});

function window({ world }: Player, info: ActivityInfo) {
  const { startDay, endDay } = daysOf(info);
  const dayBegins = (day: number) => TimeUtil.systemZeroTime(day - 1, openTimeOf(world));
  // Day 1 is the opening day itself, and the last day is included. Days 1 to 3 give offsets 0 and
  // 3, and the window ends just before the fourth day begins.
  return { beginTime: dayBegins(startDay), endTime: dayBegins(endDay + 1) - 1 };
}
for (const kind of KINDS) onActivity(kind, { window });

onLogin((player) => {
  const infos = KINDS.flatMap((kind) => analysesActivityConfig.getActivityInfoByActivityId(kind));
  const arrOpenGroupActivityDataList = infos.map((info) => {
    const { uniqueId, activityId, activityIndex, title, titleDesc, awardDesc } = info;
    return {
      id: uniqueId,
      uniqueId,
      activityId,
      activityIndex,
      activityName: title,
      activityDesc: titleDesc,
      awardDesc,
      ...daysOf(info),
      activityTabType: 0,
      platform: '',
      logicGroupId: player.role.groupId,
      open: 1,
    };
  });
  player.push('logic/notify/NotifyOpenGroupActivityDataList', { arrOpenGroupActivityDataList });
});

// ---------------------------------------------------------------- what is counted

/** Today's upgrades by the star that they reached, and this week's transfers. */
const workOf = kept('cardWork', () => ({ upgrades: {} as Record<number, number>, transfers: 0 }));
const totals = (player: Player) => ({ exp: player.value(EXP), vitality: spentSoFar(player, PASS_VITALITY) });
/**
 * The first use stores the present totals, so what a player had before that is not taken for a
 * gain.
 */
const countedSoFar = kept('dailyGains', totals);

// Experience is gained and vitality spent in many calls, so the totals are compared after each of them.
afterCalls((player) => {
  const [before, now] = [countedSoFar(player), totals(player)];
  if (now.exp > before.exp) player.changeValues({ [DAILY_LEVEL_EXP]: now.exp - before.exp });
  if (now.vitality > before.vitality) player.changeValues({ [DAILY_COST_VITALITY]: now.vitality - before.vitality });
  // The stored record is changed in place, also when a total fell. A drop therefore adds nothing,
  // and the next gain is measured from the lower total: 100, then 60, then 90 counts 30.
  Object.assign(before, now);
});

onCount((player, counting) => {
  const work = workOf(player);
  // Events are recognised by asking whether a made-up task script would count them, so no real
  // task needs to exist for this.
  const count = (taskScriptName: string, facts: object) => counting({ taskScriptName, ...facts } as TaskScript);
  // Status 1: the transfer has succeeded.
  work.transfers += count('IsTransferCount', { status: 1 });
  // The event doesn't hand over its star, so each possible star is tried until one matches. Other
  // events match none and leave the upgrades alone.
  const star = STARS.find((star) => count('IsUpgradeCount', { star }));
  if (star) work.upgrades[star] = (work.upgrades[star] ?? 0) + 1;
});

onNewDay((player) => {
  workOf(player).upgrades = {};
});
onNewWeek((player) => {
  workOf(player).transfers = 0;
});

onSeed((player, kind) => {
  if (kind !== 'demo') return;
  Object.assign(player.values, { [DAILY_COST_VITALITY]: 45, [DAILY_LEVEL_EXP]: 320 });
  workOf(player).upgrades = { 6: 1 };
  seedClaim(player, ID.OPEN_LIMIT_TIME, 1, 2);
});

/** The highest star of today, and how many cards have reached it. */
function bestUpgrades(player: Player): [star: number, cards: number] {
  // Integer-like keys are listed in ascending order, so the last entry has the highest star. For {
  // 3: 2, 6: 1 } the result is [6, 1], and without upgrades it is [0, 0].
  const [star = 0, cards = 0] = Object.entries(workOf(player).upgrades).at(-1) ?? [];
  return [Number(star), cards];
}
/**
 * One number sorts by star first and by cards second: star 6 with 1 card gives 393217, and star 7
 * beats it with any count. The count must stay below 65536, or it would spill into the star.
 */
const packed = (star: number, cards: number) => (star << 16) | cards;

onActivityRank(RANK.OPEN_DAILY_VITALITY_RANK, {
  reached: (player) => player.value(DAILY_COST_VITALITY),
  crowd: [180, 15],
});
onActivityRank(RANK.OPEN_DAILY_LEVEL_EXP_RANK, {
  reached: (player) => player.value(DAILY_LEVEL_EXP),
  crowd: [2400, 90],
});
onActivityRank(RANK.OPEN_TRANSFER_RANK, { reached: (player) => workOf(player).transfers, crowd: [6, 1] });
onActivityRank(RANK.OPEN_DAILY_UPGRADE_RANK, {
  reached: (player) => packed(...bestUpgrades(player)),
  // The remainders spread the crowd over stars 3 to 8 and 1 to 4 cards: uin 10 gets star 7 with 3
  // cards.
  crowd: ({ uin }) => packed(3 + (uin % 6), 1 + (uin % 4)),
});

condition(KEY.DAILY_LEVEL_EXP, (goal, { player }) => player.value(DAILY_LEVEL_EXP) >= goal);
condition(KEY.UPGRADE_CARD_STAR, (star, { player }) => bestUpgrades(player)[0] >= star);
condition(KEY.CARD_COUNT, (goal, { player, entry }) => {
  // The same key asks for this week's transfers in one activity, and for the cards at today's best
  // star in the others.
  const isOfTransfers = entry.activityId === ID.OPEN_TRANSLATE_RANK;
  return (isOfTransfers ? workOf(player).transfers : bestUpgrades(player)[1]) >= goal;
});
