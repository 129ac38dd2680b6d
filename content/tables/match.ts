/** The arena: its map, its hours, what its points bring and what its honour buys. */
import type { AwardInfo } from '../../src/config/records/award';
import type { MenuLabelInfo } from '../../src/config/records/scene';
import {
  AWARD_TYPE,
  AWARD_VERIFY_TYPE,
  CHAPTER_ID,
  COST_TYPE,
  MAP_TYPE,
  SHOP_TYPE_INDEX,
  SHOP_VERIFY_TYPE,
} from '../../src/define';
import { MOUSE_IDS } from '../cast';
import { mapOf, mapTables, props } from './battle/maps';
import type { FeatureTables } from './feature';
import { PROPS, wrapped } from './propIDs';
import { shopRows } from './shopRows';

/**
 * Entering costs no vitality, and the battle begins with 300 fire. The map has no gifts of its
 * own; what players earn here comes from the point awards below.
 */
const ARENA = mapOf(30103, MAP_TYPE.PVP, CHAPTER_ID.PVP, 1, {
  name: '长桌擂台',
  desc: '一张长桌，三座炮楼，谁占得多谁赢。',
  ground: 'arena',
  hand: ['stove', 'xiaolong', 'mooncake'],
  gifts: [],
  more: { costVitality: 0, initFire: 300 },
});

/**
 * Points first, then what they bring, in rising order. The const assertion keeps each row a tuple
 * whose first element is a number and whose rest are awards. Without it the elements would widen
 * to a mix of both, and the split in pointAwards would no longer type-check.
 */
const STEPS = [
  [30, props(PROPS.coin, 2000), props(PROPS.spice, 3)],
  [60, props(PROPS.coin, 4000), props(PROPS.clover, 2)],
  [100, props(PROPS.ingot, 30), props(PROPS.clover, 3), props(PROPS.skillBook)],
  [200, props(PROPS.ingot, 60), props(PROPS.chest), props(PROPS.key)],
  [400, props(PROPS.ingot, 100), props(PROPS.goldClover, 2), props(PROPS.charm)],
  [800, props(PROPS.ingot, 200), props(PROPS.goldClover, 3), props(PROPS.transfer), props(PROPS.starGem)],
] as const;

/**
 * Steps are numbered from 1 by their place: the row for 60 points gets awardIndex 2. A step put in
 * between would shift the numbers of all later ones, so new steps fit best at the end.
 */
const pointAwards: AwardInfo = {
  awardType: AWARD_TYPE.PVP_POINT,
  awardTitle: '竞技积分奖励',
  awardDesc: '竞技积分达到PVP_POINT',
  arrAwardVerifyInfoList: STEPS.map(([points, ...arrAwardPropInfoList], i) => ({
    awardIndex: i + 1,
    verifyAwardValues: { [AWARD_VERIFY_TYPE.PVP_POINT]: points },
    arrAwardPropInfoList,
  })),
};

/**
 * These numbers link goods and menu: they go into the `level` of each good and into the menuIndex
 * of the tab that shows it. Both sides must use the same constant.
 */
const [SUPPLIES, MICE] = [1, 2];

// biome-ignore format: one shelf a line
const GOODS: [tab: number, pvpLevel: number, ...[propID: string, honour: number][]][] = [
  [SUPPLIES, 1, [PROPS.spice, 10], [PROPS.jujube, 10], [PROPS.coinBag, 20], [PROPS.clover, 30], [PROPS.recipe, 40]],
  [SUPPLIES, 2, [PROPS.skillBook, 60], [PROPS.key, 80], [PROPS.chest, 80], [PROPS.goldClover, 120]],
  [SUPPLIES, 3, [PROPS.charm, 200], [PROPS.transfer, 300], [PROPS.fireGem, 400]],
  [MICE, 1, [wrapped(MOUSE_IDS.thimble), 50], [wrapped(MOUSE_IDS.spring), 50], [wrapped(MOUSE_IDS.umbrella), 80]],
  [MICE, 3, [wrapped(MOUSE_IDS.yarn), 200], [wrapped(MOUSE_IDS.drummer), 200]],
];

/**
 * Turns each shelf into one row per prop, 17 in all. The shelf's tab number is stored as `level`,
 * while the arena level needed goes into distVerifyType. So spice on the first shelf becomes level
 * 1, 10 honour, PVP 1.
 */
const goods = shopRows(
  GOODS.flatMap(([level, pvpLevel, ...shelf]) =>
    shelf.map(([propID, costValue]) => ({
      propID,
      level,
      costCurrency: { costType: COST_TYPE.HONOR, costValue },
      distVerifyType: { [SHOP_VERIFY_TYPE.PVP]: pvpLevel },
    })),
  ),
);

/** The first also holds an operator's goods without a condition. */
const BANDS = { '1-2级': [0, 2], '3级以上': [3, 99] };

/**
 * Each tab gets the same two bands, numbered 0 and 1. Goods that need level 1 or 2 belong to [0,
 * 2], those that need 3 to [3, 99]. The bands leave no gap between them, which has to stay so when
 * a shelf for another level is added.
 */
const tab = (menuIndex: number, menuLabel: string): MenuLabelInfo => ({
  menuIndex,
  menuLabel,
  arrSubMenuLabelList: Object.entries(BANDS).map(([band, levels], subMenuIndex) => ({
    menuIndex,
    subMenuIndex,
    subMenuLabel: `竞技${band}`,
    distMenuVerifyType: { [SHOP_VERIFY_TYPE.PVP]: levels },
  })),
});

/**
 * Both callbacks return null, so mapTables gets neither loot nor awards for the arena. The two
 * times span the whole day.
 */
export default {
  ...mapTables([ARENA], { chapters: { [CHAPTER_ID.PVP]: '长桌擂台' }, loot: () => null, awards: () => null }),
  awardInfos: { [AWARD_TYPE.PVP_POINT]: pointAwards },
  shopInfos: { [SHOP_TYPE_INDEX.HONOR]: goods },
  labels: { match_opens: '00:00:00', match_closes: '24:00:00' },
  label: { match_shop: [tab(SUPPLIES, '道具'), tab(MICE, '老鼠')] },
} satisfies FeatureTables;
