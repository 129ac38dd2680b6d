/** The statistics about the player on the book's first page. */
import { ROLE_BASE_ID as ID } from '../../define';

/**
 * Gets the reader as an argument, so the table holds no player data and can be evaluated afresh at
 * each draw.
 */
type Value = (read: (baseId: ID) => number) => string;

/** In whole percent, never rounded up. */
export const winRate = (wins: number, losses: number): string =>
  `${wins ? Math.floor((100 * wins) / (wins + losses)) : 0}%`;

/**
 * With a unit, a count of 12 tasks reads `12件`; without one it is the bare number.
 */
const count =
  (baseId: ID, unit = ''): Value =>
  (read) =>
    `${read(baseId)}${unit}`;
/**
 * For 2 wins and 1 loss, 200 / 3 is cut to `66%`. Without wins it is `0%`, which also avoids
 * dividing 0 by 0.
 */
const rate =
  (wins: ID, losses: ID): Value =>
  (read) =>
    winRate(read(wins), read(losses));

/**
 * The index links each entry to its slot on the page. Ten entries in two columns make five rows.
 */
export const STATISTICS: [caption: string, icon: string, value: Value][] = [
  ['魔塔：', 'rise', count(ID.MAGIC_TOWER_CHAPTER_INDEX, '层')],
  ['无尽：', 'timer', count(ID.CHALLENGE_INDEX)],
  ['完成任务数量：', 'task', count(ID.TASK_COUNT, '件')],
  ['击败老鼠数量：', 'cheese', count(ID.KILL_MOUSE_COUNT, '只')],
  ['制作卡牌次数：', 'card', count(ID.MAKE_CARD_COUNT, '张')],
  ['强化次数：', 'clover', count(ID.UPGRADE_CARD_COUNT)],
  ['竞技赛等级：', 'stage', count(ID.PVP_POINT)],
  ['竞技赛胜率：', 'fire', rate(ID.PVP_WIN_COUNT, ID.PVP_LOSE_COUNT)],
  ['排位赛最高段位：', 'rank', count(ID.SEASON_MAX_LEVEL)],
  ['排位赛胜率：', 'chilli', rate(ID.SEASON_WIN_COUNT, ID.SEASON_LOSE_COUNT)],
];
