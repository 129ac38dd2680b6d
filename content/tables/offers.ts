/** What is sold for real money. Prices and entry numbers are those under which the stores know the products. */
import type { PropInfo } from '../../src/config/records/prop';
import { DAY } from '../../src/core/timeUtil';
import {
  ACTIVITY_ID,
  AWARD_TYPE,
  AWARD_VERIFY_TYPE,
  DIST_MONTH_CARD_LEVEL,
  GAME_PROP_ID,
  GIFT_CONTENT_TYPE,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  PROP_SUBTYPE,
  ROLE_BASE_ID,
} from '../../src/define';
import { ACTIVITY_INDEX } from '../../src/define/client';
import { TRINKETS } from '../cast';
import { activityTables, claim } from './activityRows';
import { award, info, steps } from './awards';
import type { FeatureTables } from './feature';
import { modeAward } from './modeProps';
import { PROPS, wrapped } from './propIDs';
import { boundProp } from './tokens';

/**
 * The amounts in yuan are the source of everything else: the third tier is index 3, 98 yuan, 980
 * ingots and the icon ingots_3. Index and icon follow the place in the list, so a tier put in
 * between would renumber the later ones.
 */
const TIERS = [6, 30, 98, 198, 328, 648].map((yuan, i) => ({
  index: i + 1,
  money: yuan * 10,
  rechargeValue: yuan,
  icon: `ingots_${i + 1}`,
}));
/**
 * Used for the claims and for the menu that filters them, so that each amount has its entry.
 * Amounts must be divisible by 3, since a third of them is given in clovers: 2, 4 and 10.
 */
const FIRST_RECHARGES = [6, 12, 30];
/**
 * The order matters: the place of a card sets its entry number and the size of its awards below.
 */
const CARDS = Object.values(DIST_MONTH_CARD_LEVEL);
/**
 * The claim that gives the card, its prop row and its gift all need this id, and the last two the
 * name as well.
 */
const TRIAL = { propID: '0x20002030', name: '洛丽塔体验卡' };

/** The props of the month cards. One card is left out, since it is among the common props. */
export const CARD_PROPS = CARDS.filter(({ propID }) => propID !== PROPS.monthCard);

/**
 * The number comes after the spread so that it wins over one the entry may already have. It fixes
 * the number where the place in the list must not decide, as with 7020 and 7021.
 */
const numberedAs = (awardIndex: number, entry: ReturnType<typeof claim>) => ({ ...entry, awardIndex });

/**
 * Amounts are worked out from the price. In the monthly double, 98 yuan bring 980 ingots, 490
 * diamonds and 17 crystals, since 980 / 60 is rounded up; the smallest tier still gets 1. The
 * goldClover of the month cards double from card to card: 1, 2, 4 and so on. The first recharge
 * makes nine claims, three amounts by three login days: 30 yuan on day 2 give bunGift, 300
 * diamonds, 10 clovers and 30000 coins. Two daily offers cost 6 yuan, so only their number tells
 * them apart.
 */
const activities = activityTables(
  {
    id: ACTIVITY_ID.MONTH_DOUBLE_RECHARGE,
    index: 1,
    title: '每月双倍',
    reset: 'MONTH',
    note: '每月每档首次充值，元宝双倍！',
    desc: '本月首次充值PAY_MONEY元宝',
    entries: TIERS.map(({ money }) =>
      claim(
        { PAY_MONEY: money },
        award('ingot', money),
        award('diamond', money / 2),
        modeAward('crystal', Math.ceil(money / 60)),
      ),
    ),
  },
  {
    id: ACTIVITY_ID.MONTH_CARD_RMB,
    index: 1,
    title: '月卡',
    desc: '购买即送',
    reset: 'DAILY',
    entries: CARDS.map(({ monthLevel, rechargeRmb }, i) =>
      numberedAs(
        i + 1,
        claim(
          { MONTH_CARD_RMB: rechargeRmb, MONTH_CARD_LEVEL: monthLevel },
          award('ingot', rechargeRmb * 10),
          award('goldClover', 2 ** i),
        ),
      ),
    ),
  },
  {
    id: ACTIVITY_ID.FIRST_RECHARGE_RMB,
    index: 1,
    title: '首充三选',
    desc: '首充FIRST_RECHARGE_RMB元',
    entries: FIRST_RECHARGES.flatMap((yuan) =>
      (['iceGift', 'bunGift', 'eggGift'] as const).map((gift, day) =>
        claim(
          { FIRST_RECHARGE_RMB: yuan, RECHARGE_LOGIN_DAY: day + 1 },
          award(gift, 1),
          award('diamond', yuan * 10),
          award('clover', yuan / 3),
          award('coin', yuan * 1000),
        ),
      ),
    ),
  },
  {
    id: ACTIVITY_ID.FIRST_RECHARGE_RMB,
    index: 2,
    title: '首充',
    desc: '首充FIRST_PAY_RMB元',
    entries: [
      numberedAs(
        7020,
        claim(
          { FIRST_PAY_RMB: 1 },
          { propID: TRIAL.propID, propCount: 1 },
          award('diamond', 100),
          award('battleSlot', 1),
        ),
      ),
      numberedAs(
        7021,
        claim(
          { FIRST_PAY_RMB: 6 },
          { propID: wrapped(TRINKETS.suit.modelID), propCount: 1 },
          award('diamond', 300),
          award('wish', 100),
        ),
      ),
    ],
  },
  {
    id: ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB,
    index: ACTIVITY_INDEX.DAILY_FIRST_RECHARGE_RMB.ALL_PLAYERS,
    title: '每日直购',
    desc: 'DAILY_PAY_RMB元礼包',
    reset: 'DAILY',
    entries: [
      claim({ DAILY_PAY_RMB: 0 }, award('vitality', 10), award('coin', 1000)),
      claim({ DAILY_PAY_RMB: 6 }, award('vitality', 60), award('diamond', 60), award('clover', 3)),
      claim({ DAILY_PAY_RMB: 6 }, award('coin', 30000), award('diamond', 60), award('spice', 10)),
      claim({ DAILY_PAY_RMB: 12 }, award('vitality', 120), award('diamond', 120), award('chest', 1), award('key', 1)),
    ].map((entry, i) => numberedAs(i + 1, entry)),
  },
);

/**
 * The recharge steps are counted in ingots, not in yuan: the first, 60, is what the 6 yuan tier
 * sells. For the month cards the condition is the card's own level, but the amounts come from its
 * place in CARDS: the second card gives 20 ingots, 20 vitality and 1 speed.
 */
const awardInfos = {
  [AWARD_TYPE.TOTAL_RECHARGE]: info(
    AWARD_TYPE.TOTAL_RECHARGE,
    '累计充值',
    '累计充值TOTAL_RECHARGE元宝',
    steps(AWARD_VERIFY_TYPE.TOTAL_RECHARGE, [
      [60, award('clover', 3)],
      [300, award('goldClover', 2), award('charm', 1)],
      [1000, award('starGem', 1), award('coin', 20000)],
      [3000, award('chest', 3), award('key', 3), award('diamond', 300)],
      [6000, award('catGem', 1), award('transfer', 2), award('diamond', 600)],
      [10000, award('pickChest', 2), award('talentSeal', 2), award('diamond', 1000)],
    ]),
  ),
  [AWARD_TYPE.MONTH_CARD]: info(
    AWARD_TYPE.MONTH_CARD,
    '月卡福利',
    '持有月卡每日可领',
    steps(
      AWARD_VERIFY_TYPE.MONTH_CARD_LEVEL,
      CARDS.map(({ monthLevel }, i) => [
        monthLevel,
        award('ingot', 10 * (i + 1)),
        award('vitality', 10 * (i + 1)),
        award('speed', 1),
      ]),
    ),
  ),
};

/**
 * Returns a pair of id and row, ready for Object.fromEntries. The icon stands after the spread to
 * replace any that boundProp sets, because some of these props borrow the picture of something
 * else.
 */
const propRow = (
  propID: string,
  icon: string,
  subType: PROP_SUBTYPE,
  propName: string,
  propDesc: string,
): [string, PropInfo] => [propID, { ...boundProp(propID, propName, propDesc, 4, subType), icon }];

/**
 * A gift content of the kind CARD describes the card itself instead of naming a prop: nine stars,
 * bound, and gone after seven days.
 */
const trialCard = {
  giftContentType: GIFT_CONTENT_TYPE.CARD,
  modelID: '0x11507300',
  star: 9,
  bind: 1,
  expiredTime: 7 * DAY,
  randAttrId: 0,
  randAttrLevel: 0,
} as const;

/**
 * The month cards use their own id as icon, while the trial card borrows that of PROPS.trialCard.
 * Its description keeps %d and %s as they are; nothing here fills them in. In label.first_recharge
 * the filter holds the same yuan as the claims, so the entry 30元 matches the claims of all three
 * days for 30.
 */
export default {
  ...activities,
  awardInfos,
  rechargeInfos: { 1: TIERS },
  propInfos: Object.fromEntries([
    ...CARD_PROPS.map(({ propID, monthLevelName, dayCount }) =>
      propRow(
        propID,
        propID,
        PROP_SUBTYPE.MONTHLY_CARD,
        monthLevelName,
        `${dayCount}天里每天多一份奖励，自动战斗的体力也更多。`,
      ),
    ),
    propRow(
      GAME_PROP_ID.VIP_PROPS_ID,
      String(ROLE_BASE_ID.VIP),
      PROP_SUBTYPE.CURRENCY,
      'VIP积分',
      '攒得越多，特权越多。',
    ),
    propRow(TRIAL.propID, PROPS.trialCard, PROP_SUBTYPE.EXPERIENCE_PROPS, TRIAL.name, '请%d星的%s来帮忙，工期%s。'),
  ]),
  giftInfos: {
    [TRIAL.propID]: { giftID: TRIAL.propID, giftName: TRIAL.name, operator: 0, arrGiftContentList: [trialCard] },
  },
  label: {
    first_recharge: FIRST_RECHARGES.map((yuan, menuIndex) => ({
      menuIndex,
      menuLabel: `${yuan}元`,
      distMenuVerifyType: { [KEY.FIRST_RECHARGE_RMB]: yuan },
    })),
    daily_recharge: [{ menuIndex: 0, menuLabel: '每日直购', distMenuVerifyType: { [KEY.DAILY_PAY_RMB]: 1 } }],
  },
} satisfies FeatureTables;
