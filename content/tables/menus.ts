/** The menus of the screens. What an index opens is up to the screen. */
import type { MenuLabelInfo, SubMenuLabelInfo } from '../../src/config/records/scene';
import {
  CARD_BASE_TYPE,
  DIST_CARD_BASE_TYPE,
  EQUIP_POS_TYPE,
  EQUIP_SUB_TYPE,
  MAP_TYPE,
  MATERIAL_SUBTYPE,
  MODEL_TYPE,
  PROP_SUBTYPE,
  PROP_TYPE,
  SHOP_TYPE_INDEX,
  TOTAL_RANK_TYPE,
} from '../../src/define';
import { COMPOSE_TYPE, MONTH_CARD_TAB, RECHARGE_TAB } from '../../src/define/client';
import { fixed } from '../../src/define/fixed';
import type { FeatureTables } from './feature';

/**
 * Maps a kind to the subtype, or list of subtypes, that an entry shows. Taken from the record's
 * own type so that the two can't drift apart.
 */
type Filter = SubMenuLabelInfo['distMenuVerifyType'];
/**
 * An entry without a filter still gets the key distMenuVerifyType, with the value undefined.
 */
type Sub = [label: string, filter?: Filter];

/** Entries without a number count from 0. */
const menu = (...labels: (string | [menuIndex: number, menuLabel: string])[]): MenuLabelInfo[] =>
  labels.map((label, i) =>
    typeof label === 'string' ? { menuIndex: i, menuLabel: label } : { menuIndex: label[0], menuLabel: label[1] },
  );

/** An entry that unfolds; its own entries count from `first`. */
export const unfolding = (menuIndex: number, menuLabel: string, first: number, ...subs: Sub[]): MenuLabelInfo => ({
  menuIndex,
  menuLabel,
  arrSubMenuLabelList: subs.map(([subMenuLabel, distMenuVerifyType], i) => ({
    menuIndex,
    subMenuIndex: first + i,
    subMenuLabel,
    distMenuVerifyType,
  })),
});

/**
 * A numeric enum's object holds its names as values too, by reverse mapping; the filter keeps only
 * the numbers. A new PROP_SUBTYPE thus shows up under 全部 by itself, whereas new subtypes of
 * material or equipment must be added here by hand.
 */
const ALL_PROPS: Filter = {
  [PROP_TYPE.MATERIAL]: [MATERIAL_SUBTYPE.FORMULA, MATERIAL_SUBTYPE.MATERIAL],
  [PROP_TYPE.EQUIPMENT]: [EQUIP_SUB_TYPE.GEM, EQUIP_SUB_TYPE.CHIP],
  [PROP_TYPE.PROP]: Object.values(PROP_SUBTYPE).filter((subType) => typeof subType === 'number'),
};
/**
 * Has no key for equipment, so gems and chips appear only under 全部. The prop subtypes are picked
 * one by one and don't follow the enum.
 */
const GROWTH_PROPS: Filter = {
  [PROP_TYPE.MATERIAL]: [MATERIAL_SUBTYPE.FORMULA, MATERIAL_SUBTYPE.MATERIAL],
  [PROP_TYPE.PROP]: [PROP_SUBTYPE.SPICE, PROP_SUBTYPE.CLOVER, PROP_SUBTYPE.PROTECTION, PROP_SUBTYPE.SKILL_BOOK],
};
/**
 * A ready entry for one card type, its label taken from the game's own name for it. The assertion
 * hides a missing name: such a type would compile and get undefined as its label. The filter holds
 * the bare type, not a list as in the shop's menu.
 */
export const cardClass = (baseType: CARD_BASE_TYPE): Sub => [
  DIST_CARD_BASE_TYPE[baseType]!,
  { [MODEL_TYPE.CARD]: baseType },
];
/**
 * The bare types in menu order; cardClass makes an entry of each. EXPLOSIVE_ATTACK and
 * COLLISION_ATTACK are not among them, though the shop's groups below do have them.
 */
export const cardClasses = [
  CARD_BASE_TYPE.PRODUCTION,
  CARD_BASE_TYPE.LINEAR_ATTACK,
  CARD_BASE_TYPE.THROW_ATTACK,
  CARD_BASE_TYPE.DEFENSIVE,
  CARD_BASE_TYPE.AUXILIARY,
  CARD_BASE_TYPE.SPECIAL_ATTACK,
];
/**
 * The shop's 全部 entry is put together from this list and the three that follow. A card type added
 * to one of them therefore appears both in its group and under 全部; one that is in no list appears
 * in neither.
 */
const ATTACKERS = [
  ...[CARD_BASE_TYPE.LINEAR_ATTACK, CARD_BASE_TYPE.THROW_ATTACK, CARD_BASE_TYPE.SPECIAL_ATTACK],
  CARD_BASE_TYPE.EXPLOSIVE_ATTACK,
];
const GUARDS = [CARD_BASE_TYPE.PRODUCTION, CARD_BASE_TYPE.DEFENSIVE, CARD_BASE_TYPE.AUXILIARY];
/** The card type of all mice. */
const RUNNERS = [CARD_BASE_TYPE.COLLISION_ATTACK];
/** Our own shop sells none of these, but who has other goods and these menus must be able to sell them. */
const OTHER_CARDS = [CARD_BASE_TYPE.COLLECTION, CARD_BASE_TYPE.NONE];
/**
 * The shop splits these positions in two: the three weapons go under 主武器, the other seven under
 * 时装. A position that is missing here has no place in the equipment menu.
 */
const { MAIN_WEAPON, SUB_WEAPON, SUPER_WEAPON, COSTUME, WING, NECKLACE, BADGE, RING, TITLE, VIP } = EQUIP_POS_TYPE;
/**
 * The order here is the order on screen. The entries' indexes are the map types themselves, not
 * their places, so reordering doesn't change what an entry stands for.
 */
const mapTypes = [MAP_TYPE.BASE, MAP_TYPE.NIGHTMARE, MAP_TYPE.HELL];
/**
 * Read while the module loads: a type without an entry in distMapTypeData would throw here, not
 * later on the screen. The return type keeps each pair a tuple, as menu expects.
 */
const mapTypeMenu = menu(...mapTypes.map((type): [number, string] => [type, fixed.distMapTypeData[type]!.mapTypeName]));

const menus: Record<string, MenuLabelInfo[]> = {
  bag: menu('卡牌', '装备', '材料', '道具'),
  role: menu('角色', '装备', '宝石', '分解'),
  role_info: menu('卡牌'),
  compose: menu(
    [COMPOSE_TYPE.CARD_LEVEL, '卡牌升级'],
    [COMPOSE_TYPE.COMPOSE, '制作'],
    [COMPOSE_TYPE.UPGRADE, '强化'],
    [COMPOSE_TYPE.TRANSFER, '转职'],
    [COMPOSE_TYPE.ATTR_INHERIT, '天赋传承'],
  ),
  rank: menu(
    [TOTAL_RANK_TYPE.LEVEL, '等级'],
    [TOTAL_RANK_TYPE.PVP, '竞技'],
    [TOTAL_RANK_TYPE.MAGIC, '魔塔'],
    [TOTAL_RANK_TYPE.CONSUME, '消费'],
    [TOTAL_RANK_TYPE.VIP, 'VIP'],
    [TOTAL_RANK_TYPE.LOVE, '情侣'],
    [TOTAL_RANK_TYPE.UNLIMIT, '无尽'],
  ),
  star: mapTypeMenu,

  shop: [
    { menuIndex: RECHARGE_TAB, menuLabel: '充值' },
    { menuIndex: MONTH_CARD_TAB, menuLabel: '月卡' },
    unfolding(SHOP_TYPE_INDEX.PROP, '道具', 0, ['全部', ALL_PROPS], ['成长', GROWTH_PROPS]),
    unfolding(
      SHOP_TYPE_INDEX.CARD,
      '卡牌',
      0,
      ['全部', { [MODEL_TYPE.CARD]: [...ATTACKERS, ...GUARDS, ...RUNNERS, ...OTHER_CARDS] }],
      ['攻击', { [MODEL_TYPE.CARD]: ATTACKERS }],
      ['守护', { [MODEL_TYPE.CARD]: GUARDS }],
      ['老鼠', { [MODEL_TYPE.CARD]: RUNNERS }],
    ),
    unfolding(
      SHOP_TYPE_INDEX.EQUIP,
      '武器',
      0,
      ['主武器', { [SHOP_TYPE_INDEX.EQUIP]: [MAIN_WEAPON, SUB_WEAPON, SUPER_WEAPON] }],
      ['时装', { [SHOP_TYPE_INDEX.EQUIP]: [COSTUME, WING, NECKLACE, BADGE, RING, TITLE, VIP] }],
    ),
    unfolding(
      SHOP_TYPE_INDEX.MOUTH_CARD,
      '月卡商店',
      0,
      ['周卡专享', { [SHOP_TYPE_INDEX.MOUTH_CARD]: 2 }],
      ['月卡专享', { [SHOP_TYPE_INDEX.MOUTH_CARD]: 3 }],
    ),
    { menuIndex: SHOP_TYPE_INDEX.FULL_GROUP_BUY, menuLabel: '超值礼包' },
  ],

  history: menu([1, '元宝购买'], [2, '返场筹'], [3, '消费券']),

  team: menu('队伍', '城里玩家', '好友', '公会'),
};

/**
 * The keys of the record are the names under which menus are filed. Other features add to `label`
 * as well, for instance trade, match_shop and openGroup, so a new name should differ from theirs.
 */
export default { label: menus } satisfies FeatureTables;
