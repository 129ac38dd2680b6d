/** Helpers for equipment, gems and attributes, shared by the role screen and the goddess's workshops. */
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import type { EquipAttrValue, EquipRandAttr, GemLevel } from '../../config/records/equip';
import { AudioMgr } from '../../core/AudioMgr';
import { MathUtil } from '../../core/mathUtil';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { equipServerData } from '../../data/equipServerData';
import type { ItemRecord } from '../../data/items';
import { heldCount } from '../../data/items';
import { heldProps, propServerData } from '../../data/propServerData';
import {
  AUDIO_FILE_PATH,
  DATA_TYPE,
  EQUIP_ATTR_TYPE,
  EQUIP_SUB_TYPE,
  EQUIP_WEAR_STATUS,
  NullEquip,
  RAND_ATTR_ITEM_TYPE,
} from '../../define';
import type { EquipData, PropData } from '../../protocols/records';
import { isEquipProp, propInfoOf } from '../bag/propKinds';
import { equipAttrText } from '../bag/tipTexts';

export type EquipEntry = EquipData & { dataType: number };

export const playSuccess = () => AudioMgr.instance().playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);

export const isEquip = (entry: ItemRecord | null | undefined): entry is EquipEntry =>
  entry?.dataType === DATA_TYPE.EQUIP;
export const isProp = (entry: ItemRecord | null | undefined): entry is PropData => entry?.dataType === DATA_TYPE.PROP;

export const equipEntry = (equip: EquipData): EquipEntry => ({ ...equip, dataType: DATA_TYPE.EQUIP });

/** A worn piece without the mark "worn", for places that show only worn pieces. */
export const wornEntry = (equip: EquipData): EquipEntry => ({
  ...equipEntry(equip),
  status: EQUIP_WEAR_STATUS.UN_WEAR,
});

/** A piece as the tables describe it, to show equipment that the player does not have. */
export const modelEntry = (modelID: string): EquipEntry =>
  equipEntry({ ...NullEquip, itemId: MathUtil.hex2int(modelID) });

export const wornEquips = (): EquipData[] => equipServerData.getRoleWearEquipList(systemTimeMgr.systemTime);

// ---------------------------------------------------------------- gems

export const gemLevelOf = (gemId: number): GemLevel | undefined =>
  analysesEquipConfig.getGemLevelByID(MathUtil.dec2hex(gemId));

export function hasNextLevel(gemId: number): boolean {
  const gem = gemLevelOf(gemId);
  return gem !== undefined && analysesEquipConfig.getNextGemLevelByID(gem) !== undefined;
}

export const fittingGemIDs = ({ itemId }: { itemId: number }): string[] =>
  analysesEquipConfig.getGunGemByEquipID(MathUtil.dec2hex(itemId));

/** The prop that stands for a family of gems: the gem with the base id, or else the first gem that names this id. */
export function firstGemOf(baseGemID: string): string {
  const levels = analysesEquipConfig.getGemLevels();
  return baseGemID in levels
    ? baseGemID
    : (Object.keys(levels).find((id) => levels[id]!.baseGemID === baseGemID) ?? baseGemID);
}

/**
 * All gems that the player has. With `baseGemIDs`, only these families, each with its first gem even if he has none.
 */
export function getEquipGmePropList(baseGemIDs?: readonly string[]): PropData[] {
  if (!baseGemIDs) return heldProps().filter((prop) => isEquipProp(propInfoOf(prop), EQUIP_SUB_TYPE.GEM));
  return Object.entries(analysesEquipConfig.getGemLevels())
    .filter(
      ([id, { baseGemID }]) => baseGemIDs.includes(baseGemID) && (id === firstGemOf(baseGemID) || heldCount(id) > 0),
    )
    .map(([id]) => propServerData.getPropDataById(MathUtil.hex2int(id)));
}

// ---------------------------------------------------------------- attributes

export type ListedAttr = EquipRandAttr & { attrId: number };

const UNLISTED: number[] = [EQUIP_ATTR_TYPE.AGILITY, EQUIP_ATTR_TYPE.DEXTERITY];

export const listedAttrs = (): ListedAttr[] =>
  Object.entries(analysesEquipConfig.distEquipRandAttrList)
    .map(([attrId, attr]) => ({ ...attr, attrId: Number(attrId) }))
    .filter(({ attrType }) => !UNLISTED.includes(attrType));

/** The worn pieces that have an attribute (`carriers`), and its values on them (`found`). */
export function carriersOf({ attrId }: ListedAttr) {
  const { arrEquipAttrValueList, arrEquipDataList } = analysesEquipConfig.getEquipAttrEquipDataList(
    attrId,
    wornEquips(),
  );
  return { found: arrEquipAttrValueList, carriers: arrEquipDataList };
}

/** An attribute at a level, with that level's values. */
export function attrInstance(attrId: number, attrLevel: number, equipId = 0, slotIndex = 0): EquipAttrValue {
  const { value1 = 0, value2 = 0 } = analysesEquipConfig.getEquipRandAttrValueByLevel(attrId, attrLevel) ?? {};
  return {
    itemType: RAND_ATTR_ITEM_TYPE.EQUIP,
    equipId,
    slotIndex,
    attrId,
    attrLevel,
    attrValue1: value1,
    attrValue2: value2,
  };
}

/** For an attribute that no worn piece has: it shows the values of level 1. */
export const inactiveAttr = (attrId: number): EquipAttrValue => ({ ...attrInstance(attrId, 1), attrLevel: 0 });

export const sumOf = (attrs: readonly EquipAttrValue[], field: keyof EquipAttrValue): number =>
  attrs.reduce((sum, attr) => sum + attr[field], 0);

/** A text with the piece that has the attribute, and with the attribute's effect. */
export const ownedAttrText = (attr: EquipAttrValue): string => equipAttrText(attr, '属性未激活');
