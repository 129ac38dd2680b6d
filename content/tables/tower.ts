/** The magic tower: its floors, what reaching them brings, and what prestige buys. */
import type { AwardInfo } from '../../src/config/records/award';
import type { MenuLabelInfo } from '../../src/config/records/scene';
import {
  AWARD_TYPE,
  AWARD_VERIFY_TYPE,
  CHAPTER_ID,
  COST_TYPE,
  GAME_PROP_ID,
  MAP_TYPE,
  SHOP_TYPE_INDEX,
  SHOP_VERIFY_TYPE,
} from '../../src/define';
import { award } from './awards';
import { mapTables, road } from './battle/maps';
import { raids } from './battle/stages/raids';
import type { FeatureTables } from './feature';
import { modeAward, modeProps } from './modeProps';
import { PROPS, type PropName } from './propIDs';
import { shopRows } from './shopRows';

// biome-ignore format: one stage a line
const FLOORS = raids(4, ['stove', 'xiaolong', 'hotpot', 'egg', 'mooncake', 'chestnut'], [
  ['第1层 馒头屉', '最底下一屉，蒸汽最足。', 'landing', ['thimble', 'spring', 'scout'], 'clover', 'king'],
  ['第2层 花卷屉', '梯子队顺着花卷的褶往上爬。', 'landing', ['thimble', 'ladder', 'spring'], 'spice', 'general'],
  ['第3层 烧卖屉', '开口的烧卖里藏着炮仗。', 'landing', ['thimble', 'cracker', 'spring'], 'skillBook', 'baron'],
  ['第4层 冻饺屉', '这一屉还没化开。', 'landing', ['thimble', 'umbrella', 'sock'], 'skillBook', 'empress'],
  ['第5层 发糕屉', '地板软，弹簧鼠蹦得更高。', 'landing', ['spring', 'thimble', 'drummer'], 'charm', 'king'],
  ['第6层 糯米屉', '线团滚过，粘了一身米。', 'landing', ['thimble', 'yarn', 'spring'], 'goldClover', 'general'],
  ['第7层 汤包屉', '小心烫，也小心飞车。', 'landing', ['thimble', 'racer', 'ladder'], 'chest', 'baron'],
  ['第8层 寿桃屉', '塔顶的寿桃，只等最后一位客人。', 'landing', ['thimble', 'spring', 'umbrella'], 'transfer', 'empress'],
]);

/**
 * The first item of a row is the floor, the rest is what it brings; floors 4, 6 and 7 have no row.
 * The five rows add up to 250 prestige. `as const` keeps each row a tuple, so that the floor can
 * be split off as a number and the rest stays a list of awards.
 */
const STEPS = [
  [1, award('coin', 2000), modeAward('prestige', 20)],
  [2, award('clover', 2), modeAward('prestige', 30)],
  [3, award('skillBook', 2), modeAward('prestige', 40)],
  [5, award('ingot', 50), award('goldClover', 1), modeAward('prestige', 60)],
  [8, award('ingot', 100), award('transfer', 1), award('starGem', 1), modeAward('prestige', 100)],
] as const;

/**
 * The floor is also the index of the award, so the indexes are 1, 2, 3, 5 and 8 and not
 * consecutive. A new row for floor 4 would leave the others as they are.
 */
const floorAwards: AwardInfo = {
  awardType: AWARD_TYPE.PASS_MAGIC,
  awardTitle: '魔塔通关奖励',
  awardDesc: '通关魔塔第PASS_MAGIC层',
  arrAwardVerifyInfoList: STEPS.map(([floor, ...arrAwardPropInfoList]) => ({
    awardIndex: floor,
    verifyAwardValues: { [AWARD_VERIFY_TYPE.PASS_MAGIC]: floor },
    arrAwardPropInfoList,
  })),
};

/** Prices by the floor that the goods ask for. */
const SHELVES: [floor: number, prices: Partial<Record<PropName, number>>][] = [
  [1, { spice: 10, jujube: 10, coinBag: 20, clover: 30, recipe: 40, lunchBox: 40 }],
  [3, { skillBook: 60, key: 80, chest: 80, transfer: 99 }],
  [6, { goldClover: 120, charm: 200, fireGem: 400 }],
];

/**
 * Flattens the shelves into 13 rows, each carrying the floor of its shelf as a condition: `chest`
 * costs 80 prestige and asks for floor 3. `costPropID` says which prop is paid, as the cost type
 * alone only says that it is a prop.
 */
const goods = shopRows(
  SHELVES.flatMap(([floor, prices]) =>
    Object.entries(prices).map(([name, costValue]) => ({
      propID: PROPS[name as PropName],
      level: 1,
      costCurrency: { costType: COST_TYPE.PROP, costValue, costPropID: GAME_PROP_ID.PRESTIGE },
      distVerifyType: { [SHOP_VERIFY_TYPE.MAGIC_TOWER]: floor },
    })),
  ),
);

/**
 * The sub-tabs come from the same shelves as the goods, so their conditions match: sub-tabs 1, 2
 * and 3 ask for floors 1, 3 and 6. Moving a shelf to another floor changes the goods, the
 * condition and the label together.
 */
const shopTab: MenuLabelInfo = {
  menuIndex: 1,
  menuLabel: '威望商城',
  arrSubMenuLabelList: SHELVES.map(([floor], i) => ({
    menuIndex: 1,
    subMenuIndex: i + 1,
    subMenuLabel: `通关${floor}层`,
    distMenuVerifyType: { [SHOP_VERIFY_TYPE.MAGIC_TOWER]: floor },
  })),
};

/**
 * The map tables are spread first, so a key below with the same name would replace theirs whole,
 * not merge with it.
 */
export default {
  ...mapTables(road(512001, MAP_TYPE.MAGIC_TOWER, CHAPTER_ID.MAGIC_TOWER, FLOORS), {
    chapters: { [CHAPTER_ID.MAGIC_TOWER]: '魔塔' },
    // The amount of spice grows by one with the index of the map: an index of 4 gives 5.
    awards: ({ info }) => ({ 3: { arrPropAwardList: [award('spice', 1 + info.index)] } }),
  }),
  propInfos: modeProps('prestige'),
  awardInfos: { [AWARD_TYPE.PASS_MAGIC]: floorAwards },
  shopInfos: { [SHOP_TYPE_INDEX.PRESTIGE]: goods },
  label: { magic_shop: [shopTab] },
} satisfies FeatureTables;
