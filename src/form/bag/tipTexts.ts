/** The sentences of the tip panels. */
import { analysesCardConfig, FOREVER } from '../../config/analysesCardConfig';
import { analysesConfig } from '../../config/analysesConfig';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { EquipAttrValue } from '../../config/records/equip';
import type { PropInfo } from '../../config/records/prop';
import { MathUtil } from '../../core/mathUtil';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { DAY, TimeUtil } from '../../core/timeUtil';
import { modelNameOf } from '../../data/items';
import { DIST_GEM_SKILL_TYPE, GEM_SKILL_TYPE, ITEM_BIND_STATUS, PROP_SUBTYPE, TRADE_TYPE } from '../../define';
import type { CardData } from '../../protocols/records';
import type { AttrValueData } from '../base/AttrGrid';
import { isPropOf } from './propKinds';

/**
 * Drops a day that isn't complete: 1.5 days of seconds give 1, where `daysBegun` gives 2.
 */
const daysOf = (seconds: number) => Math.floor(seconds / DAY);
/** Counts a day that has begun as a whole one. */
const daysBegun = (seconds: number) => Math.ceil(seconds / DAY);
const clockOf = (seconds: number) => TimeUtil.formatTimeForSecond(seconds, true);
/**
 * Turns a point in time into a duration. The result is negative once `time` has passed.
 */
const secondsUntil = (time: number) => time - systemTimeMgr.systemTime;

/** Puts values into a text. Each one replaces the first `mark` of its kind that is left. */
const fillIn = (template: string, ...values: [mark: string, value: string | number][]) =>
  values.reduce((text, [mark, value]) => text.replace(mark, () => String(value)), template);

/**
 * Called without an argument, it gives the label for `NON_TRADABLE`, which the equipment lines
 * below fall back to.
 */
export const tradeLine = (trade: number = TRADE_TYPE.NON_TRADABLE) =>
  `【${analysesConfig.getLabelById(`trade_desc_${trade}`)}】`;

// ---------------------------------------------------------------- expiry

const daysLine = (days: number) => `过期天数${days}天`;

/** On the last day, the text shows hours and minutes. */
const expiryLine = (seconds: number, days = daysOf(seconds)) =>
  seconds < DAY ? `过期时间${clockOf(seconds)}` : daysLine(days);

/** How long equipment lasts that is still packed in a gift. */
export function lifetimeLine(seconds: number, isBagForm: boolean): string {
  // Zero or less counts as no time limit, so the line is about trading instead.
  if (seconds <= 0) return tradeLine();
  // The bag rounds up and other panels round down: 1.5 days read as 2 in the bag and as 1
  // elsewhere. With half a day left, the bag still says 1 day, while the others show the clock.
  return isBagForm ? daysLine(daysBegun(seconds)) : expiryLine(seconds);
}

/**
 * Takes the moment of expiry, whereas `lifetimeLine` takes a duration.
 */
export function equipExpiryLine(expiredTime: number, isBagForm: boolean): string {
  if (expiredTime <= 0) return tradeLine();
  const seconds = secondsUntil(expiredTime);
  const days = daysBegun(seconds);
  // Passing `days` replaces the rounded-down default of `expiryLine`, so both kinds of panel show
  // the same number: 1.5 days read as 2. They differ only on the last day, when panels outside the
  // bag show the clock.
  return isBagForm ? daysLine(days) : expiryLine(seconds, days);
}

export function cardTradeLine({ expiredTime, bind, tradeCount }: CardData): string {
  // An expiry time takes precedence over the trade count and the binding. Days are rounded down
  // here, because no count is passed.
  if (expiredTime) return expiryLine(secondsUntil(expiredTime));
  return bind === ITEM_BIND_STATUS.UN_BIND ? `已交易【${tradeCount}】次` : '已绑定,不可交易';
}

export function talentExpiry(randAttrTime: number): string {
  // `FOREVER` is a marker and not a moment, so it must be handled before any time is subtracted
  // from it.
  if (randAttrTime === FOREVER) return '[永久]';
  const days = daysOf(secondsUntil(randAttrTime));
  return days > 0 ? `[${days}天]` : '[过期]';
}

// ---------------------------------------------------------------- descriptions

/** The description of a prop. For a trial card, it names the card, its stars and how long it lasts. */
export function propDesc(info: PropInfo): string {
  // Gift card data is only looked up for trial cards. For other props `card` is false, and their
  // description stays as it is.
  const card = isPropOf(info, PROP_SUBTYPE.EXPERIENCE_PROPS) && analysesPropConfig.getGiftCardInfo(info.propID);
  if (!card) return info.propDesc;
  // Here `expiredTime` is a duration in seconds, so the system time isn't subtracted. 2.5 days
  // read as 2 days, and half a day as a clock time.
  const duration = card.expiredTime < DAY ? clockOf(card.expiredTime) : `${daysOf(card.expiredTime)}天`;
  // Both names and durations use `%s`, so the order matters: the first mark left gets the card's
  // name, the next one the duration.
  return fillIn(info.propDesc, ['%d', card.level], ['%s', modelNameOf(card.cardId)], ['%s', duration]);
}

/**
 * The marks are plain text, not groups of a regular expression. A mark that the text lacks is
 * skipped.
 */
export const attrText = (desc: string, { value1, value2 }: { value1: number; value2: number }) =>
  fillIn(desc, ['$1', value1], ['$2', value2]);

/** What a talent does; '' for an empty slot. */
export function talentText({ attrId, attrLevel }: Pick<AttrValueData, 'attrId' | 'attrLevel'>): string {
  const talent = analysesCardConfig.getCardRandAttrByID(attrId);
  const values = analysesCardConfig.getCardRandAttrByLevel(attrId, attrLevel);
  return talent && values ? attrText(talent.desc, values) : '';
}

/**
 * Without an `equipId`, the line starts with `nobody`. Even an empty text is kept there; only a
 * missing one is replaced by the label.
 */
export function equipAttrText({ equipId, attrId, attrLevel }: EquipAttrValue, nobody?: string): string {
  const owner = equipId ? modelNameOf(equipId) : (nobody ?? analysesConfig.getLabelById('card_attr_lock'));
  // Level 0 is treated as 1, both in the lookup and in the text.
  const level = attrLevel || 1;
  const attr = analysesEquipConfig.getEquipRandAttrById(attrId);
  const values = analysesEquipConfig.getEquipRandAttrValueByLevel(attrId, level);
  // If the attribute or its values aren't found, the line ends after the level, as in
  // "owner:lv1:".
  return `${owner}:lv${level}${attr && values ? `${attr.name}:${attrText(attr.desc, values)}` : ':'}`;
}

export interface GemSkill {
  name: string;
  /** The weapon for which the gem is made. */
  weapon: string;
  /** Empty if this type of skill has no text. */
  text: string;
}

/**
 * Goes from the gem's ID to its level record, and from there to the base gem. Null if either is
 * missing.
 */
export function gemSkill(gemID: string): GemSkill | null {
  const level = analysesEquipConfig.getGemLevelByID(gemID);
  const gem = level && analysesEquipConfig.getGunGemByBaseID(level.baseGemID);
  if (!gem) return null;
  // `only` is undefined for an empty list, and `others` is filled from two entries on. Both cases
  // get the text for a general gem.
  const [only, ...others] = gem.arrInlayEquipList;
  const weapon =
    only && !others.length
      ? modelNameOf(MathUtil.hex2int(only.modelID)) || `未配置的equipID${only.modelID}`
      : '通用宝石';
  return { name: gem.skillName, weapon, text: gemSkillText(gem.gemSkillType, level) };
}

export function gemSkillText(type: GEM_SKILL_TYPE, { value, cd }: { value: number; cd: number }): string {
  const template = DIST_GEM_SKILL_TYPE[type];
  if (!template) return '';
  const { frame, skillDesc } = template;
  const amount = value / frame + (type === GEM_SKILL_TYPE.SUPER_MARTIAL_ATTACK_INTERVAL ? frame : 0);
  // `Number` removes the zeros that `toFixed` leaves: "2.50" becomes 2.5 and "3.00" becomes 3.
  return fillIn(skillDesc, ['%value%', Number(amount.toFixed(2))], ['%cd%', cd]);
}
