/** The goods of the shop, and of the sale whose stock all players share. */
import type { AwardPropInfo } from '../../src/config/records/prop';
import { COST_TYPE, GAME_PROP_ID, SHOP_TYPE_INDEX, SHOP_VERIFY_TYPE } from '../../src/define';
import { FOOD_IDS, type FoodName, MOUSE_IDS, type MouseName, THINGS } from '../cast';
import { award } from './awards';
import type { FeatureTables } from './feature';
import { PROPS, type PropName, wrapped } from './propIDs';
import { shopRows } from './shopRows';

interface Goods {
  propID: string;
  costType: COST_TYPE;
  cost: number;
  /** Most in one purchase. */
  max?: number;
  /** The level of the month card that a buyer needs. */
  level?: number;
}
const goods = (propID: string, costType: COST_TYPE, cost: number, max = 99): Goods => ({ propID, costType, cost, max });
const prop = (name: PropName, costType: COST_TYPE, cost: number, max?: number) =>
  goods(PROPS[name], costType, cost, max);
const { COIN, MONEY, CHEESE } = COST_TYPE;

/**
 * Foods that are won only once, but are needed to win some later stages. A player who has used his card up can buy
 * another one, and who doesn't want to wait for the stage can have it earlier. As a material for other cards, the small
 * dumpling is cheaper.
 */
const KEEPSAKES: [food: FoodName, coins: number][] = [
  ['flourBag', 800],
  ['tangyuan', 1500],
  ['ricecake', 800],
  ['lemon', 800],
  ['wonton', 1000],
  ['hotpot', 2000],
  ['noodle', 2500],
  ['shrimp', 4000],
];

/** Mice that the arena doesn't sell. Players can get the eight kinds for a match here, without the arena's honour. */
const MICE: [mouse: MouseName, coins: number][] = [
  ['cork', 500],
  ['glider', 600],
  ['sock', 700],
  ['wok', 800],
  ['candle', 900],
  ['cracker', 900],
  ['ladder', 900],
  ['domino', 900],
  ['digger', 1100],
  ['racer', 1500],
];

const SHOPS: Partial<Record<SHOP_TYPE_INDEX, Goods[]>> = {
  [SHOP_TYPE_INDEX.PROP]: [
    prop('flour', COIN, 100),
    prop('jujube', COIN, 300),
    prop('spice', COIN, 800, 10),
    prop('clover', MONEY, 20),
    prop('charm', MONEY, 50),
    prop('key', MONEY, 30),
    prop('skillBook', MONEY, 25),
    prop('speed', MONEY, 10, 5),
    prop('rename', MONEY, 100),
    prop('loudspeaker', MONEY, 5),
    prop('battleSlot', MONEY, 200, 1),
    prop('cardShelf', MONEY, 10),
    prop('fireGem', MONEY, 60),
    prop('strongGem', MONEY, 60),
    prop('catGem', MONEY, 150),
  ],
  [SHOP_TYPE_INDEX.CARD]: [
    goods(wrapped(FOOD_IDS.xiaolong), COIN, 1000),
    goods(wrapped(FOOD_IDS.mooncake), COIN, 1000),
    goods(wrapped(FOOD_IDS.saucer), COIN, 600),
    goods(wrapped(FOOD_IDS.pepper), COIN, 1500),
    ...KEEPSAKES.map(([food, coins]) => goods(wrapped(FOOD_IDS[food]), COIN, coins)),
    goods(wrapped(FOOD_IDS.zongzi), MONEY, 80),
    goods(wrapped(FOOD_IDS.tofu), MONEY, 120),
    goods(wrapped(MOUSE_IDS.scout), CHEESE, 50),
    ...(['stove', 'teapot', 'chestnut', 'ice', 'bun', 'egg', 'steamer', 'anise'] as const).map((food, i) =>
      goods(wrapped(FOOD_IDS[food]), MONEY, 60 + 20 * i),
    ),
    ...MICE.map(([mouse, coins]) => goods(wrapped(MOUSE_IDS[mouse]), COIN, coins)),
  ],
  [SHOP_TYPE_INDEX.EQUIP]: [
    goods(wrapped(THINGS.iceBlowpipe.modelID), MONEY, 300, 1),
    goods(wrapped(THINGS.winterCoat.modelID), MONEY, 250, 1),
  ],
  [SHOP_TYPE_INDEX.MOUTH_CARD]: [
    ...[prop('goldClover', MONEY, 45), prop('pickleJar', MONEY, 15), prop('talentWater', MONEY, 30)].map((row) => ({
      ...row,
      level: 2,
    })),
    ...[prop('transfer', MONEY, 180), prop('chest', MONEY, 88), prop('talentSeal', MONEY, 240)].map((row) => ({
      ...row,
      level: 3,
    })),
  ],
  // Goods that a screen offers right where one of them is missing.
  [SHOP_TYPE_INDEX.QUICK]: [
    goods(GAME_PROP_ID.HAPPY_PROP, MONEY, 10, 100),
    prop('wish', MONEY, 20, 100),
    prop('coinGift', MONEY, 10),
    prop('diamondGift', MONEY, 50),
    prop('battleSlot', MONEY, 200, 1),
    ...(['cardShelf', 'equipShelf', 'materialShelf', 'propShelf'] as const).map((shelf) => prop(shelf, MONEY, 10)),
    prop('rename', MONEY, 100),
    prop('loudspeaker', MONEY, 5),
  ],
};

const termsOf = ({ level }: Goods): Record<number, number> =>
  level ? { [SHOP_VERIFY_TYPE.MOUTH_CARD]: level, [SHOP_VERIFY_TYPE.VIP]: 1 } : {};

const shopInfos = Object.fromEntries(
  Object.entries(SHOPS).map(([type, list]) => [
    type,
    shopRows(
      list.map((one) => ({
        propID: one.propID,
        level: one.level,
        costCurrency: { costType: one.costType, costValue: one.cost },
        maxBuyCount: one.max ?? 99,
        distVerifyType: termsOf(one),
      })),
    ),
  ]),
);

const SALE: [goods: AwardPropInfo, costType: COST_TYPE, price: number, fullPrice: number, most: number][] = [
  [award('chest', 3), MONEY, 158, 264, 2],
  [award('goldClover', 5), MONEY, 180, 300, 3],
  [award('key', 5), MONEY, 105, 150, 5],
  [award('spice', 100), COIN, 64000, 80000, 2],
  [award('charm', 3), MONEY, 120, 150, 3],
  [award('skillBook', 10), MONEY, 125, 250, 1],
];
const arrFullGroupBuyPropInfoList = SALE.map(([sold, costType, costValue, fullCostValue, buyMaxCount], i) => ({
  ...sold,
  awardIndex: i + 1,
  costType,
  costValue,
  fullCostValue,
  buyMaxCount,
}));

export default {
  shopInfos,
  fullGroupBuyActivityInfos: { 1: { uniqueId: 1, arrFullGroupBuyPropInfoList } },
} satisfies FeatureTables;
