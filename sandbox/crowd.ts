/** A dozen invented players, so that no ranking is empty and every name in one can be looked at. */
import type { RankData } from '../src/protocols/records';
import { seasonedRole } from './demoAccounts';
import { isEditor } from './hall/auth';
import { live } from './kept';
import { roomRoleOf } from './logic/role';
import type { Player } from './Player';
import type { World } from './World';

const FIRST_UIN = 80001;
// biome-ignore format: a list of names
const NAMES = [
  '铁锅炖大鹅', '桂花小圆子', '掌勺老周', '芝麻糊糊', '椒盐少侠', '荷叶饭饭',
  '一碗阳春面', '冰糖雪梨', '炭火阿伦', '豆花西施', '萝卜开会', '半勺白糖',
];

/** The invented players, highest level first. They own what "demo2" owns, so the tables must be loaded before. */
export const crowdOf = live((world: World): Player[] =>
  NAMES.map((name, i) => {
    const stock = seasonedRole(i, NAMES.length - i, i % 3 !== 2);
    const player = world.accounts.addInvented(FIRST_UIN + i, name, { ...stock, kind: 'demo2' });
    player.unpack();
    return player;
  }),
);

/** Finds a player by his number, even one of the crowd. The crowd is only made when somebody asks for it. */
export const findRole = (world: World, uin: number): Player | undefined =>
  world.accounts.findPlayer(uin) ?? crowdOf(world).find((player) => player.uin === uin);

export function rankRowOf(player: Player, rankType: number, rankIndex: number, value: number): RankData {
  const { uin, name, level, vip, sirdarId, equipIds } = roomRoleOf(player);
  return { uin, name, level, vip, sirdarId, equipIds, logicGroupId: player.role.groupId, rankType, rankIndex, value };
}

export interface Race {
  /** The value that a real player has reached. With 0 he is not listed. */
  reached(player: Player): number;
  /**
   * The value of each invented player, or the best and the worst value, between which they are spread. A best value
   * below the worst means that less is better.
   */
  crowd: ((player: Player) => number) | readonly [best: number, worst: number];
}

/** Editors are not ranked: they try unfinished maps, whose results mean nothing. */
export const isRanked = ({ account }: Player): boolean => !isEditor(account);

/** Real and invented players together, the best first. Each ranking has another invented player at the top. */
export function ranking(world: World, { rankType, reached, crowd: values }: Race & { rankType: number }): RankData[] {
  const [best, worst] = typeof values === 'function' ? [0, 0] : values;
  const crowd = crowdOf(world);
  const invented = crowd.map((player, i) => {
    if (typeof values === 'function') return { player, value: values(player) };
    const place = (i + rankType) % crowd.length;
    return { player, value: Math.round(best + ((worst - best) * place) / (crowd.length - 1)) };
  });
  const real = world.accounts.players.filter(isRanked).map((player) => ({ player, value: reached(player) }));
  return [...real, ...invented]
    .filter(({ value }) => value > 0)
    .sort((a, b) => (best < worst ? a.value - b.value : b.value - a.value))
    .map(({ player, value }, i) => rankRowOf(player, rankType, i + 1, value));
}
