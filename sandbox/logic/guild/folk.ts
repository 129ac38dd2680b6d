/** Invented players who fill the guilds and ask to join them. They never come to the town. */
import { seasonedRole } from '../../demoAccounts';
import { live } from '../../kept';
import type { Player } from '../../Player';
import type { World } from '../../World';

export const FIRST_FOLK = 70001;
const TASTES = ['酥皮', '麻辣', '蜜汁', '清蒸', '酱香', '糖醋', '五香'];
const DISHES = ['藕盒', '小笼', '春卷', '年糕', '排骨', '烧卖', '茄子', '馄饨', '麻花', '锅贴', '豆干'];

/** No name comes twice, since the lengths of the two lists have no common divisor. */
export const folkName = (i: number): string => TASTES[i % TASTES.length]! + DISHES[i % DISHES.length]!;

const folkOf = live((world: World): Player[] =>
  Array.from({ length: TASTES.length * DISHES.length }, (_, i) => {
    const seniority = 3 + ((i * 7) % 13);
    return world.accounts.addInvented(FIRST_FOLK + i, folkName(i), seasonedRole(i, seniority, i % 3 === 0));
  }),
);

/** A real player, a resident or one of the folk. */
export const playerOf = (world: World, uin: number): Player | undefined =>
  world.accounts.findPlayer(uin) ?? folkOf(world)[uin - FIRST_FOLK];
