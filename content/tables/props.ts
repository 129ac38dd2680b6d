/** Materials, props and gifts. */
import type {
  CardContent,
  ChestInfo,
  GiftContent,
  GiftInfo,
  MaterialExchange,
  PropInfo,
} from '../../src/config/records/prop';
import { DAY } from '../../src/core/timeUtil';
import {
  EQUIP_SUB_TYPE,
  GIFT_CONTENT_TYPE,
  GIFT_OPERATOR,
  ITEM_BIND_STATUS,
  MATERIAL_SUBTYPE,
  PROP_SUBTYPE,
  PROP_TYPE,
  ROLE_BASE_ID,
  TRADE_TYPE,
} from '../../src/define';
import { gemNames } from '../art/props';
import {
  BADGES,
  BOSSES,
  FOOD_IDS,
  type FoodName,
  foodName,
  MOUSE_IDS,
  type MouseName,
  mouseName,
  THINGS,
  TRINKETS,
} from '../cast';
import type { FeatureTables } from './feature';
import { gemID, PROPS, type PropName, wrapped } from './propIDs';

/**
 * Fixes the prop type and the trade rule first, so a row of INFOS names only its sub type, texts
 * and grade. `propID` and `icon` are left out here, because propInfos adds them from the key in
 * PROPS. Grade and sellCount are 0 unless the row says otherwise.
 */
const kind =
  (propType: PROP_TYPE, trade: TRADE_TYPE) =>
  (subType: number, name: string, desc: string, grade = 0) => ({
    propName: name,
    propDesc: desc,
    propType,
    subType,
    grade,
    trade,
    sellCount: 0,
  });
/**
 * Whatever is built with this can't be traded, while materials and gems can. Picking the builder
 * for a row therefore also decides its trade rule.
 */
const prop = kind(PROP_TYPE.PROP, TRADE_TYPE.NON_TRADABLE);
const material = kind(PROP_TYPE.MATERIAL, TRADE_TYPE.TRADABLE);
const gem = kind(PROP_TYPE.EQUIPMENT, TRADE_TYPE.TRADABLE);
/**
 * Returns a copy of the record. `sellCount` stands after the spread, so it replaces the 0 that
 * `kind` has set.
 */
const sells = <T>(info: T, sellCount: number) => ({ ...info, sellCount });

const S = PROP_SUBTYPE;
/**
 * The Record type demands a row for each PropName, so a new name in PROPS doesn't compile until it
 * is described here. The gems are written at level 1, and otherGems derives the other levels by
 * replacing `1级` in the name: a gem listed in gemNames must keep that text. Amounts in the
 * descriptions are plain words that nothing computes, so they have to be changed together with
 * giftInfos.
 */
const INFOS: Record<PropName, Omit<PropInfo, 'propID' | 'icon'>> = {
  coin: prop(S.CURRENCY, '金币', '灶台城通用的铜钱，买菜升卡都用它。'),
  ingot: prop(S.CURRENCY, '元宝', '沉甸甸的元宝，能买到稀罕东西。', 4),
  exp: prop(S.CURRENCY, '经验', '打一仗，长一分见识。'),
  cheese: prop(S.CURRENCY, '奶酪', '从老鼠窝里缴获的奶酪。', 2),
  diamond: prop(S.CURRENCY, '钻石', '亮晶晶的钻石，强化时加一份保险。', 3),
  vitality: prop(S.CURRENCY, '通关体力值', '有力气才能出征。每4分钟恢复1点，睡一觉就满了。'),

  flour: sells(material(MATERIAL_SUBTYPE.MATERIAL, '筛过的面粉', '做点心少不了它，老鼠身上也总沾着一点。'), 20),
  spice: sells(prop(S.SPICE, '八角', '制作卡牌时放五颗，出锅就是1星。', 1), 30),
  thimble: sells(material(MATERIAL_SUBTYPE.MATERIAL, '瘪了的顶针', '从老鼠头上敲下来的，还能回炉。', 1), 50),
  jujube: sells(material(MATERIAL_SUBTYPE.MATERIAL, '山楂干', '酸得眯眼睛，配包子正好解腻。', 1), 50),
  clover: prop(S.CLOVER, '1级四叶草', '强化时放上它，成功率变为一倍半。', 2),
  goldClover: prop(S.CLOVER, '2级四叶草', '强化时放上它，成功率翻倍。', 4),
  recipe: {
    ...sells(material(MATERIAL_SUBTYPE.FORMULA, '小笼包配方', '照着做，就能多一张小笼包。', 2), 3),
    sellId: PROPS.flour,
  },
  skillBook: prop(S.SKILL_BOOK, '火候手记', '老师傅的手记，哪种卡牌都能读，读一本加50个训练点。', 2),
  charm: prop(S.PROTECTION, '保级符', '强化失败也不掉星。', 3),
  boundCharm: prop(S.PROTECTION, '保级符（绑定）', '强化失败也不掉星，不能交易。', 3),
  transfer: prop(S.TRANSFER, '转职凭证', '盖了灶神印的凭证，卡牌转职时要用。', 4),
  talentWater: prop(S.TALENT_ITEM, '天赋泉水', '给卡牌的天赋保鲜，多管用三十天。', 2),
  talentSeal: prop(S.TALENT_ITEM, '天赋封印', '把看中的天赋永远留下。', 4),

  rename: prop(S.RENAME_CARD, '改名卡', '换个响亮的名号。', 2),
  loudspeaker: sells(prop(S.COMMON_TYPES, '大喇叭', '一句话，全城都听得见。', 1), 100),
  battleSlot: prop(S.LATTICE_PROPS, '出战卡槽', '出征时多带一张卡。', 3),
  cardShelf: prop(S.LATTICE_PROPS, '卡牌架', '卡牌背包多一格。', 1),
  equipShelf: prop(S.LATTICE_PROPS, '衣帽架', '装备背包多一格。', 1),
  materialShelf: prop(S.LATTICE_PROPS, '食材架', '材料背包多一格。', 1),
  propShelf: prop(S.LATTICE_PROPS, '杂物架', '道具背包多一格。', 1),
  speed: prop(S.ACCELERATION_PROPS, '三倍速沙漏', '战斗可以三倍速，在背包里使用后持续1小时。', 2),
  doubleExp: prop(S.DOUBLE_EXPERIENCE_CARD, '双倍经验卡', '通关经验翻倍，在背包里使用后持续1小时。', 2),
  monthCard: prop(S.MONTHLY_CARD, '月卡', '30天里每天多一份奖励，自动战斗的体力也更多。', 4),
  wish: prop(S.MAKE_WISH, '许愿蒜', '掰一瓣，许一个愿。', 2),

  starterGift: prop(S.GIFT_BAG, '学徒礼包', '师傅塞给你的第一个包袱。', 2),
  beginnerCards: prop(S.GIFT_BAG, '新手卡牌礼包', '哈林备下的三张5星卡牌，第一仗全靠它们。', 3),
  xiaolongGift: prop(S.GIFT_BAG, '小笼包礼包', '里面蹲着一位5星小笼包。', 3),
  iceGift: prop(S.GIFT_BAG, '刨冰婆婆礼包', '凉飕飕的，里面是一位5星刨冰婆婆。', 3),
  eggGift: prop(S.GIFT_BAG, '双黄蛋炮手礼包', '轻拿轻放，里面是一位5星双黄蛋炮手。', 3),
  bunGift: prop(S.GIFT_BAG, '汤包炮手礼包', '小心烫！里面是一位5星汤包炮手。', 3),
  coinBag: prop(S.GIFT_BAG, '一袋金币', '打开得2000金币。', 1),
  lunchBox: prop(S.GIFT_BAG, '两层食盒', '上层是八角，下层是面粉。', 1),
  coinGift: prop(S.GIFT_BAG, '一筐金币', '打开得10000金币。', 2),
  diamondGift: prop(S.GIFT_BAG, '一袋钻石', '打开得100钻石。', 3),
  pickleJar: prop(S.TREASURE_CHEST, '上锁的腌菜坛', '奶奶藏东西的老地方，用钥匙打开。', 2),
  pickChest: prop(S.TREASURE_CHEST, '自选攒盒', '四样里挑一样。', 5),
  chest: prop(S.TREASURE_CHEST, '鼠王宝箱', '叉冠大王的私房货，用钥匙打开。', 4),
  key: prop(S.COMMON_TYPES, '宝箱钥匙', '能打开鼠王宝箱和上锁的腌菜坛。', 2),
  cookGift: prop(S.GIFT_BAG, '帮厨请帖', '请来一位4星的帮厨。', 3),
  coatGift: prop(S.GIFT_BAG, '借来的冬衣', '暖和是暖和，七天后要还。', 2),
  trialCard: prop(S.EXPERIENCE_PROPS, '帮厨体验券', '请%d星的%s来帮忙，工期%s。', 2),

  gemChip: sells(gem(EQUIP_SUB_TYPE.CHIP, '宝石碎屑', '攒够五片，能换一颗1级大力宝石。', 1), 80),
  fireGem: gem(EQUIP_SUB_TYPE.GEM, '1级燎原宝石', '嵌在吹筒上，让一阵子弹丸都带火。', 2),
  starGem: gem(EQUIP_SUB_TYPE.GEM, '1级摘星宝石', '嵌在吹筒上，让低星的卡牌暂时升星。', 3),
  strongGem: gem(EQUIP_SUB_TYPE.GEM, '1级大力宝石', '嵌在吹筒上，卡牌攻击一直更强。', 2),
  catGem: gem(EQUIP_SUB_TYPE.GEM, '1级灶猫宝石', '嵌在吹筒上，唤一只灶台猫横扫一行。', 4),
};

/**
 * Turns a list into a table by ID. When two records share an ID, the later one silently replaces
 * the earlier.
 */
const byID = <T>(records: T[], id: (record: T) => string): Record<string, T> =>
  Object.fromEntries(records.map((record) => [id(record), record]));

// Contents of gifts and chests. A gift gives them all. A chest gives some of them, drawn by `probability`.
const content = {
  // Gives gold coins only, as `baseId` is fixed. The gift of diamonds writes its content out by
  // hand for that reason. Gifts leave `probability` undefined.
  coins: (value: number, probability?: number): GiftContent => ({
    giftContentType: GIFT_CONTENT_TYPE.CURRENCY,
    baseId: ROLE_BASE_ID.COIN,
    value,
    probability,
  }),
  // Takes the name used in this program and stores the ID, so a misspelt prop is caught by the
  // compiler.
  prop: (name: PropName, propCount: number, probability?: number): GiftContent => ({
    giftContentType: GIFT_CONTENT_TYPE.PROP,
    propID: PROPS[name],
    propCount,
    probability,
  }),
  // Looks up the food's ID and leaves the rest to `model`. It can refer to `content` inside its
  // own initializer because it runs only when called, after `content` has been assigned.
  card: (food: FoodName, star: number, probability?: number) => content.model(FOOD_IDS[food], star, probability),
  // Takes a raw model ID, so it serves mice as well as foods. The card is bound, and `expiredTime`
  // is 0; the trial card spreads this record and puts 2 * DAY over it.
  model: (modelID: string, star: number, probability?: number): CardContent => ({
    giftContentType: GIFT_CONTENT_TYPE.CARD,
    modelID,
    star,
    bind: ITEM_BIND_STATUS.BIND_ED,
    expiredTime: 0,
    randAttrId: 0,
    randAttrLevel: 0,
    probability,
  }),
};

/**
 * The gift has the same ID and name as the prop in INFOS, which ties the bag a player holds to
 * what is in it. Contents keep the order in which they are passed.
 */
const gift = (name: PropName, operator: GIFT_OPERATOR, ...contents: GiftContent[]): GiftInfo => ({
  giftID: PROPS[name],
  giftName: INFOS[name].propName,
  operator,
  arrGiftContentList: contents,
});

/** Every card and piece of equipment that is sold or won alone comes in a bag of its own. */
interface Wrap {
  /**
   * The model ID of the card or the equipment. It is also the icon of the bag, while the bag's own
   * ID is `wrapped(id)`.
   */
  id: string;
  name: string;
  /**
   * The single thing in the bag, with its binding already settled by cardWrap or equipWrap.
   */
  content: GiftContent;
}
/**
 * The card comes out with 0 stars and bound, as `content.model` makes it.
 */
const cardWrap = (id: string, name: string): Wrap => ({ id, name, content: content.model(id, 0) });
/**
 * Unlike the cards, equipment from such a bag is not bound.
 */
const equipWrap = ({ modelID, name }: { modelID: string; name: string }): Wrap => ({
  id: modelID,
  name,
  content: { giftContentType: GIFT_CONTENT_TYPE.EQUIP, equipID: modelID, bind: ITEM_BIND_STATUS.UN_BIND },
});
/**
 * The one list behind both halves of a bag: propInfos makes the item from it and giftInfos the
 * content, under the same wrapped ID. Something added here gets both at once. Bosses are left out,
 * so they have no bag. Of the equipment only the pieces named here, the badges and the trinkets
 * have one.
 */
const wraps: Wrap[] = [
  ...(Object.keys(FOOD_IDS) as FoodName[]).map((food) => cardWrap(FOOD_IDS[food], foodName(food))),
  ...(Object.keys(MOUSE_IDS) as MouseName[])
    .filter((mouse) => !BOSSES.includes(mouse))
    .map((mouse) => cardWrap(MOUSE_IDS[mouse], mouseName(mouse))),
  ...[THINGS.iceBlowpipe, THINGS.javelin, THINGS.winterCoat, ...BADGES, ...Object.values(TRINKETS)].map(equipWrap),
];

/** Level 0 is the kind of gem, as the collection book lists it: nobody holds or trades one. */
const otherGems = gemNames.flatMap((name) =>
  [0, 2, 3].map((level): PropInfo => {
    // Name and grade are taken out of `info`, because the spread below comes after the new values
    // and would otherwise put the level 1 values back.
    const { propName, grade = 0, ...info } = INFOS[name];
    // Level 1 isn't in the list above, since INFOS describes it already and propInfos adds it
    // under its ID from PROPS.
    const propID = gemID(name, level);
    // At level 2 `1级燎原宝石` becomes `2级燎原宝石`, and at level 0 the prefix goes away. The grade moves
    // with the level: fireGem has 2 at level 1, so it gets 1, 3 and 4 at levels 0, 2 and 3. catGem
    // starts at 4 and would reach 6 at level 3, but is held at 5. `trade` must stay after the
    // spread to override the value from `info`.
    return {
      propID,
      icon: propID,
      propName: propName.replace('1级', level ? `${level}级` : ''),
      grade: Math.min(5, grade + level - 1),
      ...info,
      trade: level ? info.trade : TRADE_TYPE.NON_TRADABLE,
    };
  }),
);

/**
 * Joins three sources: the named props, the derived gem levels and the bags. A named prop uses its
 * own ID as its icon, whereas a bag shows the icon of what it holds.
 */
const propInfos = byID(
  [
    ...(Object.keys(PROPS) as PropName[]).map(
      (name): PropInfo => ({ propID: PROPS[name], icon: PROPS[name], ...INFOS[name] }),
    ),
    ...otherGems,
    ...wraps.map(
      ({ id, name }): PropInfo => ({
        propID: wrapped(id),
        icon: id,
        ...prop(S.GIFT_BAG, name, `打开就是${name}。`, 1),
      }),
    ),
  ],
  ({ propID }) => propID,
);

/**
 * Each bag opens by itself and gives its one content; the gifts below choose their own way of
 * opening. Their amounts repeat what INFOS tells the player: 2000 coins in coinBag, 10000 in
 * coinGift, 100 diamonds in diamondGift and seven days for the coat.
 */
const giftInfos = byID(
  [
    ...wraps.map(
      ({ id, name, content }): GiftInfo => ({
        giftID: wrapped(id),
        giftName: name,
        operator: GIFT_OPERATOR.AUTO_OPEN,
        arrGiftContentList: [content],
      }),
    ),
    gift(
      'starterGift',
      GIFT_OPERATOR.OPEN_TIP,
      content.coins(3000),
      content.prop('spice', 5),
      content.prop('clover', 2),
      content.card('mooncake', 1),
    ),
    gift(
      'beginnerCards',
      GIFT_OPERATOR.AUTO_OPEN,
      content.card('stove', 5),
      content.card('xiaolong', 5),
      content.card('flourBag', 5),
    ),
    gift('xiaolongGift', GIFT_OPERATOR.AUTO_OPEN, content.card('xiaolong', 5)),
    gift('iceGift', GIFT_OPERATOR.AUTO_OPEN, content.card('ice', 5)),
    gift('eggGift', GIFT_OPERATOR.AUTO_OPEN, content.card('egg', 5)),
    gift('bunGift', GIFT_OPERATOR.AUTO_OPEN, content.card('bun', 5)),
    gift('lunchBox', GIFT_OPERATOR.NONE, content.prop('spice', 2), content.prop('flour', 10)),
    gift('coinGift', GIFT_OPERATOR.NONE, content.coins(10000)),
    gift('diamondGift', GIFT_OPERATOR.NONE, {
      giftContentType: GIFT_CONTENT_TYPE.CURRENCY,
      baseId: ROLE_BASE_ID.INSURANCE,
      value: 100,
    }),
    gift('cookGift', GIFT_OPERATOR.NONE, content.card('zongzi', 4)),
    gift('trialCard', GIFT_OPERATOR.NONE, { ...content.card('bun', 9), expiredTime: 2 * DAY }),
    gift('coatGift', GIFT_OPERATOR.NONE, {
      giftContentType: GIFT_CONTENT_TYPE.EQUIP,
      equipID: THINGS.winterCoat.modelID,
      bind: ITEM_BIND_STATUS.BIND_ED,
      expiredTime: 7 * DAY,
    }),
    gift('coinBag', GIFT_OPERATOR.NONE, content.coins(2000)),
  ],
  ({ giftID }) => giftID,
);

/**
 * Each chest stands under its own prop ID, repeated as `chestID`. The probabilities add up to 100
 * in the pickle jar, 29 for a clover and 71 for five jujubes, but to 1000 in the king's chest,
 * where 5000 coins have 300. The chest of free choice has no probabilities and costs 30 ingots.
 */
const chestInfos: Record<string, ChestInfo> = {
  [PROPS.pickleJar]: {
    chestID: PROPS.pickleJar,
    chestName: INFOS.pickleJar.propName,
    keyPropsID: PROPS.key,
    keyPropsCount: 1,
    digCount: 1,
    arrGiftContentList: [content.prop('clover', 1, 29), content.prop('jujube', 5, 71)],
  },
  // A chest whose key is a currency lets the player choose.
  [PROPS.pickChest]: {
    chestID: PROPS.pickChest,
    chestName: INFOS.pickChest.propName,
    keyPropsID: PROPS.ingot,
    keyPropsCount: 30,
    digCount: 1,
    arrGiftContentList: [
      content.card('ice', 4),
      content.card('bun', 4),
      content.prop('goldClover', 2),
      content.coins(20000),
    ],
  },
  [PROPS.chest]: {
    chestID: PROPS.chest,
    chestName: INFOS.chest.propName,
    keyPropsID: PROPS.key,
    keyPropsCount: 1,
    digCount: 2,
    arrGiftContentList: [
      content.coins(5000, 300),
      content.prop('flour', 20, 300),
      content.prop('spice', 8, 200),
      content.prop('goldClover', 1, 80),
      content.prop('starGem', 1, 60),
      content.card('zongzi', 3, 40),
      content.card('tofu', 3, 20),
    ],
  },
};

/** `costCount` pieces of `cost` buy one of `got`. Exchanging a thing there and back always loses something. */
const EXCHANGES: [got: PropName, cost: PropName, costCount: number][] = [
  ['flour', 'thimble', 1],
  ['thimble', 'flour', 3],
  ['jujube', 'thimble', 3],
  ['recipe', 'thimble', 4],
  ['strongGem', 'gemChip', 5],
];
/**
 * The table is keyed by what is got, so a prop can have only one price: a second row for it would
 * replace the first. Measured by `sellCount`, three flour worth 60 become a thimble worth 50, and
 * that thimble buys back one flour worth 20. Check such round trips when changing a price.
 */
const materialExchanges: Record<string, MaterialExchange> = Object.fromEntries(
  EXCHANGES.map(([got, cost, costCount]) => {
    const propID = PROPS[got];
    return [propID, { propID, propName: INFOS[got].propName, costPropID: PROPS[cost], costCount, maxCount: 20 }];
  }),
);

/**
 * `satisfies` checks the tables against FeatureTables but keeps their exact types for whoever
 * imports them.
 */
export default {
  propInfos,
  giftInfos,
  chestInfos,
  materialExchanges,
} satisfies FeatureTables;
