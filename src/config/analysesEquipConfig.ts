/*
 * Holds the equipment and gem tables, answers lookups on them, and works out what worn items add
 * to a role. The tables start empty and are loaded through `initEquipConfig`, so lookups find
 * nothing before that. Item records carry numeric ids while most tables are keyed by hexadecimal
 * strings, so a method that starts from a record converts the id with `dec2hex` first. Fixed and
 * random attributes end up in the same shape, because `attrValue` resolves both from one table of
 * levels. The `getRoleEquip...Addition` methods return nothing: they change the attribute map that
 * the caller passes in.
 */
import { MathUtil } from '../core/mathUtil';
import { EQUIP_ATTR_TYPE, EQUIP_POS_TYPE, GEM_SKILL_TYPE, RAND_ATTR_ITEM_TYPE } from '../define';
import type { CardRandAttr, EquipData } from '../protocols/records';
import { analysesCardConfig } from './analysesCardConfig';
import { CONFIG_TABLES, fillTables } from './configTables';
import type {
  BadgeAttr,
  DecomposeInfo,
  EquipAttrValue,
  EquipDetachGem,
  EquipExchange,
  EquipFixedAttr,
  EquipGem,
  EquipOpenSlot,
  EquipRandAttr,
  GemLevel,
  GemUpgrade,
  MakeEquipRule,
  SeaGodEquip,
  TrainEquipRule,
} from './records/equip';
import { addAttr, type RoleAttrMap } from './records/role';

/** The attribute of the role that a gem raises, by the gem's skill. Other gems only have an effect in battles. */
const GEM_ATTRS: Record<number, EQUIP_ATTR_TYPE> = {
  [GEM_SKILL_TYPE.ATTACK_POWER_BONUS]: EQUIP_ATTR_TYPE.ATTACK_POWER_BONUS,
  [GEM_SKILL_TYPE.INCREASE_CHARACTER_HEALTH]: EQUIP_ATTR_TYPE.HP,
  [GEM_SKILL_TYPE.HEALTH_BONUS]: EQUIP_ATTR_TYPE.HEALTH_BONUS,
};

/** Weapons whose attack and hit points are not added to the role's. */
const SIDE_ARMS: number[] = [EQUIP_POS_TYPE.SUB_WEAPON, EQUIP_POS_TYPE.SUPER_WEAPON];

/** Tables of equipment, its attributes and its gems. */
export class AnalysesEquipConfig {
  /**
   * Keyed by the badge's own equipment id, which is how `getRoleEquipAttrAddition` finds the
   * entries of a worn badge.
   */
  distBadgeAttrs: Record<string, BadgeAttr[]> = {};
  distEquipFixedAttrs: Record<string, EquipFixedAttr[]> = {};
  distEquipDecompose: Record<string, DecomposeInfo> = {};
  arrEquipOpenSlotList: EquipOpenSlot[] = [];
  arrEquipDetachGemList: EquipDetachGem[] = [];
  distGemDecompose: Record<number, DecomposeInfo> = {};
  /**
   * One entry per gem and level. All levels of a gem share a `baseGemID`, which is the key into
   * `distEquipGems`.
   */
  distGemLevels: Record<string, GemLevel> = {};
  distGemUpgrade: Record<number, GemUpgrade> = {};
  distEquipGems: Record<string, EquipGem> = {};
  distMakeEquipRuleInfos: Record<string, MakeEquipRule> = {};
  distTrainEquipAttrRuleInfos: Record<string, TrainEquipRule> = {};
  /**
   * Keyed by the numeric attribute id, not by a hexadecimal one. Fixed attributes take their
   * values from here too.
   */
  distEquipRandAttrList: Record<number, EquipRandAttr> = {};
  distEquipExchanges: Record<string, EquipExchange> = {};
  // From here on, all tables are loaded but not used.
  distSeaGodEquips: Record<string, SeaGodEquip> = {};
  distGemLevelDesc: Record<string, string> = {};
  distGodPositions: unknown = {};

  initEquipConfig(fileName: string, table: unknown): void {
    fillTables(this, CONFIG_TABLES.equip, fileName, table);
  }

  getBadgeAttrListByID(badgeID: string): BadgeAttr[] | undefined {
    return this.distBadgeAttrs[badgeID];
  }

  getEquipFixedAttrList(equipID: string): EquipFixedAttr[] | undefined {
    return this.distEquipFixedAttrs[equipID];
  }

  getEquipDecomposeByID(id: string): DecomposeInfo | undefined {
    return this.distEquipDecompose[id];
  }

  getEquipOpenSlotByIndex(slotIndex: number): EquipOpenSlot[] {
    return this.arrEquipOpenSlotList.filter((slot) => slot.index === slotIndex);
  }

  getEquipDetachGems(): EquipDetachGem[] {
    // This is the loaded array itself, not a copy, so a caller that sorts or changes it changes
    // the table for everyone.
    return this.arrEquipDetachGemList;
  }

  getGemDecomposeByLevel(level: number): DecomposeInfo | undefined {
    return this.distGemDecompose[level];
  }

  getGemLevels(): Record<string, GemLevel> {
    return this.distGemLevels;
  }

  getGemLevelByID(gemID: string): GemLevel | undefined {
    return this.distGemLevels[gemID];
  }

  /**
   * The order follows the keys of the table, not the gem levels, so callers should not read a
   * level from a position in the result.
   */
  getGemLevelListByBaseID(baseGemID: string): GemLevel[] {
    return Object.values(this.distGemLevels).filter((gem) => gem.baseGemID === baseGemID);
  }

  /**
   * Looks for the level number, not the next entry: a gem of level 3 leads to the entry of level 4
   * with the same `baseGemID`. The result is undefined at the highest level.
   */
  getNextGemLevelByID(gem: GemLevel): GemLevel | undefined {
    return this.getGemLevelListByBaseID(gem.baseGemID).find((next) => next.level === gem.level + 1);
  }

  getGemUpgradeByLevel(level: number): GemUpgrade | undefined {
    return this.distGemUpgrade[level];
  }

  getGunGems(): Record<string, EquipGem> {
    return this.distEquipGems;
  }

  getGunGemByBaseID(baseGemID: string): EquipGem | undefined {
    return this.distEquipGems[baseGemID];
  }

  /** The kinds of gems that fit this piece of equipment. */
  getGunGemByEquipID(equipID: string): string[] {
    const fits = (gem: EquipGem) => gem.arrInlayEquipList.some((equip) => equip.modelID === equipID);
    return Object.keys(this.distEquipGems).filter((baseGemID) => fits(this.distEquipGems[baseGemID]!));
  }

  /** The equipment that can hold gems, as a set {id: id}. */
  getUpgradeEquipIDs(): Record<string, string> {
    const equips = Object.values(this.distEquipGems).flatMap((gem) => gem.arrInlayEquipList);
    // Equipment that fits several kinds of gems still appears once, since equal keys collapse into
    // one entry.
    return Object.fromEntries(equips.map(({ modelID }) => [modelID, modelID]));
  }

  getMakeEquipRuleInfoByID(equipID: string): MakeEquipRule | undefined {
    return this.distMakeEquipRuleInfos[equipID];
  }

  /** Spare. */
  getMakeEquipRuleByPos(pos: number): MakeEquipRule[] {
    return Object.values(this.distMakeEquipRuleInfos).filter((rule) => rule.pos === pos);
  }

  getTrainEquipRuleInfoByID(id: string): TrainEquipRule | undefined {
    return this.distTrainEquipAttrRuleInfos[id];
  }

  getEquipExchangesById(equipID: string): EquipExchange | undefined {
    return this.distEquipExchanges[equipID];
  }

  getEquipRandAttrById(attrId: number): EquipRandAttr | undefined {
    return this.distEquipRandAttrList[attrId];
  }

  /** Spare. */
  getEquipRandAttrList(): EquipRandAttr[] {
    return Object.values(this.distEquipRandAttrList);
  }

  /**
   * Null covers both an unknown attribute and a known one that has no entry for this level.
   */
  getEquipRandAttrValueByLevel(attrId: number, level: number): CardRandAttr | null {
    return this.distEquipRandAttrList[attrId]?.arrAttrLevelList.find((entry) => entry.attrLevel === level) ?? null;
  }

  /**
   * The three random attributes of an item, including empty slots. The item's `attrValue1` to `3` hold their levels.
   */
  getEquipAttrValueList(equip: EquipData): EquipAttrValue[] {
    // Slots count from 1 here, because `getFixedAttrValueList` uses slot 0 to mark fixed
    // attributes.
    return [
      this.attrValue(equip, 1, equip.attrId1, equip.attrValue1),
      this.attrValue(equip, 2, equip.attrId2, equip.attrValue2),
      this.attrValue(equip, 3, equip.attrId3, equip.attrValue3),
    ];
  }

  /**
   * Finds an attribute on these items. Returns two lists of equal length: the attributes found, and the item of each.
   */
  getEquipAttrEquipDataList(attrId: number, equips: EquipData[]) {
    const arrEquipAttrValueList: EquipAttrValue[] = [];
    const arrEquipDataList: EquipData[] = [];
    for (const equip of equips) {
      if (!analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(equip.itemId))) continue;
      // Fixed attributes come before the random ones. If an item has the attribute twice, the item
      // is pushed twice as well, which keeps both lists aligned.
      for (const value of [...this.getFixedAttrValueList(equip), ...this.getEquipAttrValueList(equip)]) {
        if (value.attrId !== attrId) continue;
        arrEquipAttrValueList.push(value);
        arrEquipDataList.push(equip);
      }
    }
    return { arrEquipAttrValueList, arrEquipDataList };
  }

  /** Adds the attack and hit points of the worn equipment to `attrs`. */
  getRoleEquipBaseAddition(attrs: RoleAttrMap, equips: EquipData[]): void {
    for (const { itemId } of equips) {
      const equipID = MathUtil.dec2hex(itemId);
      const model = analysesCardConfig.getModelInfoByID(equipID);
      const card = analysesCardConfig.getCardInfoByID(equipID);
      // Side arms are left out only of this sum. Their attributes and gems still count in the two
      // methods below.
      if (!model || !card || SIDE_ARMS.includes(model.pos)) continue;
      addAttr(attrs, EQUIP_ATTR_TYPE.ATTACK, card.defaultAttack1);
      addAttr(attrs, EQUIP_ATTR_TYPE.HP, card.defaultHp1);
    }
  }

  /** Adds the effects of rings and badges, and all fixed and random attributes, to `attrs`. */
  getRoleEquipAttrAddition(attrs: RoleAttrMap, equips: EquipData[]): void {
    // Collected first and added after the loop, because a ring assigns COLLECT_FIRE_TIME instead
    // of adding to it. With a random attribute of 20 on the first item and a ring of 150 after it,
    // the result is 170; adding inside the loop would lose the 20.
    const values: EquipAttrValue[] = [];
    for (const equip of equips) {
      const equipID = MathUtil.dec2hex(equip.itemId);
      const card = analysesCardConfig.getCardInfoByID(equipID);
      if (!card || !analysesCardConfig.getModelInfoByID(equipID)) continue;
      // A ring keeps this time as its hit points. It replaces the role's own time, and the last ring counts.
      if (card.pos === EQUIP_POS_TYPE.RING) attrs[EQUIP_ATTR_TYPE.COLLECT_FIRE_TIME] = card.defaultHp1;
      if (card.pos === EQUIP_POS_TYPE.BADGE) {
        for (const { attrType, attrValue } of this.getBadgeAttrListByID(equipID) ?? []) {
          addAttr(attrs, attrType, attrValue);
        }
      }
      values.push(...this.getFixedAttrValueList(equip), ...this.getEquipAttrValueList(equip));
    }
    // An attribute id only points to a table entry, whose `attrType` names the role's attribute,
    // so different ids can raise the same one. Ids without an entry, such as those of empty slots,
    // add nothing.
    for (const { attrId, attrValue1 } of values) {
      const attr = this.getEquipRandAttrById(attrId);
      if (attr) addAttr(attrs, attr.attrType, attrValue1);
    }
  }

  /**
   * Each socket holds the id of a gem at one level. That entry gives the amount, while its base
   * gem gives the skill, which `GEM_ATTRS` turns into an attribute. Sockets without a known gem
   * and gems with other skills are passed over.
   */
  getRoleEquipGemAddition(attrs: RoleAttrMap, equips: EquipData[]): void {
    for (const equip of equips) {
      if (!analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(equip.itemId))) continue;
      for (const gemId of [equip.gem0, equip.gem1, equip.gem2]) {
        const gem = this.getGemLevelByID(MathUtil.dec2hex(gemId));
        const attrType = gem && GEM_ATTRS[this.getGunGemByBaseID(gem.baseGemID)?.gemSkillType ?? 0];
        if (attrType !== undefined) addAttr(attrs, attrType, gem!.value);
      }
    }
  }

  /** Draws up to `count` different values from the list at random. */
  getRandomUniqueAttrId<T>(list: readonly T[], count: number): T[] {
    // Drawing removes values, so it works on a copy and leaves the caller's list intact.
    const left = [...list];
    const drawn: T[] = [];
    while (drawn.length < count && left.length > 0) {
      const [value] = left.splice(Math.floor(Math.random() * left.length), 1) as [T];
      // A repeated value uses up a draw without being added, so the result can be shorter than
      // `count`: [7, 7, 9] with a count of 3 gives two values.
      if (!drawn.includes(value)) drawn.push(value);
    }
    return drawn;
  }

  /** Draws a position in the list at random, by weight. Positions count from 1. */
  getRandomAttrIdLevel(weights: readonly number[]): number {
    // With weights 50, 30 and 20 the draw lies between 0 and 100. A draw of 60 leaves 10 after the
    // first weight and falls below 0 at the second, so the result is 2.
    let draw = Math.random() * weights.reduce((sum, weight) => sum + weight, 0);
    const place = weights.findIndex((weight) => {
      draw -= weight;
      return draw < 0;
    });
    // The fallback takes the last position if no weight brings the draw below 0, as when all
    // weights are 0. An empty list gives 0, which is not a valid position.
    return place >= 0 ? place + 1 : weights.length;
  }

  /**
   * Attributes whose level is not in the table are dropped here, whereas the random slots are kept
   * with values of 0.
   */
  getFixedAttrValueList(equip: EquipData): EquipAttrValue[] {
    const attrs = this.getEquipFixedAttrList(MathUtil.dec2hex(equip.itemId)) ?? [];
    return attrs
      .filter(({ attrId, attrLevel }) => this.getEquipRandAttrValueByLevel(attrId, attrLevel))
      .map(({ attrId, attrLevel }) => this.attrValue(equip, 0, attrId, attrLevel));
  }

  /**
   * Always returns a record, so that an empty slot keeps its place in the list. Without a positive
   * id and level, or without a matching entry, both values are 0.
   */
  private attrValue(equip: EquipData, slotIndex: number, attrId: number, attrLevel: number): EquipAttrValue {
    const level = attrId > 0 && attrLevel > 0 ? this.getEquipRandAttrValueByLevel(attrId, attrLevel) : null;
    return {
      itemType: RAND_ATTR_ITEM_TYPE.EQUIP,
      equipId: equip.itemId,
      slotIndex,
      attrId,
      attrLevel,
      attrValue1: level?.value1 ?? 0,
      attrValue2: level?.value2 ?? 0,
    };
  }
}

export const analysesEquipConfig = new AnalysesEquipConfig();
