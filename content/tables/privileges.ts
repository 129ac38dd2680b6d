/** The props from which the daily choice of privileges draws. */
import type { PropInfo } from '../../src/config/records/prop';
import {
  ARR_DAILY_PRIVILEGE_LIST,
  ARR_PRIVILEGE_TYPE_LIST,
  PROP_SUBTYPE,
  PROP_TYPE,
  ROLE_PRIVILEGE_TYPE,
  TRADE_TYPE,
} from '../../src/define';
import type { FeatureTables } from './feature';
import { PROPS } from './propIDs';

/**
 * Widened to string[] on purpose of the types: includes on the list of literal ids would accept
 * only those ids, not any string.
 */
const known: string[] = Object.values(PROPS);

/** What each kind does; # stands for its value. */
const EFFECTS: Partial<Record<ROLE_PRIVILEGE_TYPE, string>> = {
  [ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT]: '在商城花元宝打#折',
  [ROLE_PRIVILEGE_TYPE.PRESTIGE_DISCOUNT]: '在威望商城花威望打#折',
  [ROLE_PRIVILEGE_TYPE.COMPOSE_COIN_DISCOUNT]: '制作卡牌花金币打#折',
  [ROLE_PRIVILEGE_TYPE.UPGRADE_RATIO]: '强化卡牌的成功率增加#%',
  [ROLE_PRIVILEGE_TYPE.TRANSLATE_RATIO]: '转职的成功率增加#%',
  [ROLE_PRIVILEGE_TYPE.BATTLE_SPEED]: '战斗可以#倍速',
  [ROLE_PRIVILEGE_TYPE.BATTLE_COIN]: '通关金币多#倍',
  [ROLE_PRIVILEGE_TYPE.DOUBLE_DROP]: '掉落的道具翻倍',
  [ROLE_PRIVILEGE_TYPE.AUTO_COLLECT_FIRE]: '战斗中自动收取火苗',
};

/**
 * The grade follows the place within a list: the first gets 2, the second 3. Filtering comes after
 * grading, so leaving out a prop that PROPS already has doesn't shift the grades of the others.
 */
export const PRIVILEGE_PROPS = ARR_DAILY_PRIVILEGE_LIST.flatMap(({ arrPrivilegeInfoList }) =>
  arrPrivilegeInfoList.map((info, i) => ({ ...info, grade: 2 + i })),
).filter(({ propID }) => !known.includes(propID));

function propInfo({ propID, privilegeType, privilegeTime, value, grade }: (typeof PRIVILEGE_PROPS)[number]): PropInfo {
  const isOfKind = (kind: { privilegeType: number }) => kind.privilegeType === privilegeType;
  // A value below 1 is written in tenths, the way Chinese discounts are: 0.8 becomes 打8折. Tenths
  // are rounded, so 0.88 reads 9. Values from 1 up are written as they are, and texts without #
  // stay unchanged. A kind that has no text in EFFECTS would throw here while the tables load.
  const effect = EFFECTS[privilegeType as ROLE_PRIVILEGE_TYPE]!.replace(
    '#',
    String(value < 1 ? Math.round(value * 10) : value),
  );
  // The daily choice shows this text too. There, AUTO_COLLECT_FIRE begins at once; all others are started in the bag.
  const beginning = privilegeType === ROLE_PRIVILEGE_TYPE.AUTO_COLLECT_FIRE ? '' : '在背包里使用后';
  // The time is stored in seconds and shown in hours: 7200 reads 2小时, 5400 would read 1.5小时. The
  // name needs an entry of the same kind in ARR_PRIVILEGE_TYPE_LIST; without one this throws as
  // well.
  return {
    propID,
    icon: propID,
    grade,
    propType: PROP_TYPE.PROP,
    subType: PROP_SUBTYPE.VIP_CARD,
    propName: `${ARR_PRIVILEGE_TYPE_LIST.find(isOfKind)!.privilegeName}券`,
    propDesc: `${effect}，${beginning}持续${privilegeTime / 3600}小时。`,
    trade: TRADE_TYPE.NON_TRADABLE,
    sellCount: 0,
  };
}

export default {
  propInfos: Object.fromEntries(PRIVILEGE_PROPS.map((info) => [info.propID, propInfo(info)])),
} satisfies FeatureTables;
