/** What kind of prop an item is, and where it is spent. */
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { PropInfo } from '../../config/records/prop';
import type { Place } from '../../core/formMgr';
import { type ItemRecord, propInfoById } from '../../data/items';
import { DATA_TYPE, type EQUIP_SUB_TYPE, PROP_SUBTYPE, PROP_TYPE } from '../../define';
import { COMPOSE_TYPE, FormPath, GODDESS_TAB, ROLE_TAB } from '../../define/client';
import { bringTo } from '../../dialog/leadTo';

/** The table's row for a prop. Undefined for other items, and for props that the table doesn't have. */
export const propInfoOf = ({ dataType, propsId = 0 }: ItemRecord): PropInfo | undefined =>
  dataType === DATA_TYPE.PROP ? propInfoById(propsId) : undefined;

/** The type is compared as well, because each type has its own numbers for subtypes. */
export const isPropOf = (info: PropInfo | undefined, ...subTypes: PROP_SUBTYPE[]): boolean =>
  info?.propType === PROP_TYPE.PROP && subTypes.includes(info.subType);

export const isEquipProp = (info: PropInfo | undefined, subType: EQUIP_SUB_TYPE): boolean =>
  info?.propType === PROP_TYPE.EQUIPMENT && info.subType === subType;

export const canBeSold = (info: PropInfo): boolean => info.propType === PROP_TYPE.PROP && (info.sellCount ?? 0) > 0;

export const isUsable = (info: PropInfo): boolean =>
  analysesPropConfig.checkUsePropInfo(info.propID) ||
  isPropOf(info, PROP_SUBTYPE.RENAME_CARD, PROP_SUBTYPE.EXPERIENCE_PROPS);

/** The screens where props are spent, by the prop's subtype. */
const WORKPLACES: Partial<Record<number, Place>> = {
  [PROP_SUBTYPE.TRANSFER]: [FormPath.COMPOSE_FORM, COMPOSE_TYPE.UPGRADE],
  [PROP_SUBTYPE.SKILL_BOOK]: [FormPath.TRAIN_SKILL_FORM],
  [PROP_SUBTYPE.GOD_FOOD]: [FormPath.COOKERY_FROM, 1],
  [PROP_SUBTYPE.GODDESS_RELIC_DRAWING]: [FormPath.GODDESS_FORM, GODDESS_TAB.FORGE],
  [PROP_SUBTYPE.CRYSTAL]: [FormPath.ROLE_FORM, ROLE_TAB.GEMS],
  [PROP_SUBTYPE.SCREWDRIVER]: [FormPath.ROLE_FORM, ROLE_TAB.GEMS],
  [PROP_SUBTYPE.DRILL]: [FormPath.ROLE_FORM, ROLE_TAB.GEMS],
  [PROP_SUBTYPE.PRESTIGE]: [FormPath.MAGIC_TOWER_FORM],
  [PROP_SUBTYPE.MAKE_WISH]: [FormPath.WISH_AWARD_FORM],
};

export const hasWorkplace = (info: PropInfo): boolean => info.propType === PROP_TYPE.PROP && info.subType in WORKPLACES;

export function openWorkplace({ subType }: PropInfo): unknown {
  const place = WORKPLACES[subType];
  return place && bringTo(...place);
}
