import { EQUIP_ATTR_TYPE, ROLE_SKILL_TYPE } from '../define';
import type { RoleSkillData } from '../protocols/records';
import { CONFIG_TABLES, fillTables } from './configTables';
import {
  addAttr,
  type ExamQuestion,
  type RechargeInfo,
  type RoleAttrMap,
  type RoleSkillInfo,
  type RoleSkillTask,
  type VipInfo,
} from './records/role';

const MAX_VIP_LEVEL = 15;

/** Tables of role levels, VIP levels, role skills and recharge offers. */
export class AnalysesRoleConfig {
  /** The highest experience of each level, ascending. */
  arrExperienceList: number[] = [];
  distRoleSkillInfos: Record<number, RoleSkillInfo> = {};
  distRoleSkillTasks: Record<number, RoleSkillTask[]> = {};
  distVipInfos: Record<number, VipInfo> = {};
  distRechargeInfos: Record<number, RechargeInfo[]> = {};
  // From here on, all tables are loaded but not used.
  arrExamQuestions: ExamQuestion[] = [];
  distGraduationAwards: unknown = {};
  distLessonLevels: unknown = {};
  distRandomNames: unknown = {};
  distTalkLimits: unknown = {};
  arrVipOneRmbProps: unknown = [];

  initRoleConfig(fileName: string, table: unknown): void {
    fillTables(this, CONFIG_TABLES.role, fileName, table);
  }

  /** The level for this experience, and the thresholds of the levels before and after it. */
  getRoleLevel(exp: number): { level: number; prevExp: number | undefined; nextExp: number | undefined } {
    const level = this.getRoleLevelByExp(exp);
    return {
      level,
      prevExp: this.arrExperienceList[Math.max(0, level - 1)],
      nextExp: this.arrExperienceList[level + 1],
    };
  }

  /** A level includes its threshold, and the next one begins with one point more. The last level has no upper end. */
  getRoleLevelByExp(exp: number): number {
    const level = this.arrExperienceList.findIndex((threshold) => threshold >= exp);
    return level >= 0 ? level : Math.max(0, this.arrExperienceList.length - 1);
  }

  /** The experience at which the next level begins; undefined at the last level. */
  getNextLevelExp(exp: number): number | undefined {
    const level = this.getRoleLevelByExp(exp);
    return level + 1 < this.arrExperienceList.length ? this.arrExperienceList[level]! + 1 : undefined;
  }

  getRoleVipLevel(vipExp: number): number {
    let level = 0;
    while (level < MAX_VIP_LEVEL && vipExp >= (this.distVipInfos[level + 1]?.vipExp ?? Number.POSITIVE_INFINITY))
      level++;
    return level;
  }

  /** Spare. */
  getRoleNextVipLevel(vipExp: number): number {
    return Math.min(MAX_VIP_LEVEL, this.getRoleVipLevel(vipExp) + 1);
  }

  getVipInfos(): Record<number, VipInfo> {
    return this.distVipInfos;
  }

  getVipInfoByLevel(level: number): VipInfo | undefined {
    return this.distVipInfos[level];
  }

  /** Spare. */
  getRoleVipInfoByLevel(level: number): VipInfo | undefined {
    return this.distVipInfos[level];
  }

  getRoleVipInfoByExp(vipExp: number): VipInfo | undefined {
    return this.distVipInfos[this.getRoleVipLevel(vipExp)];
  }

  getRoleVipAttrAddition(vipLevel: number): RoleAttrMap {
    const vip = vipLevel > 0 ? this.distVipInfos[vipLevel] : undefined;
    return {
      [EQUIP_ATTR_TYPE.COLLECT_FIRE_TIME]: 0,
      [EQUIP_ATTR_TYPE.ATTACK]: 0,
      [EQUIP_ATTR_TYPE.HP]: 0,
      [EQUIP_ATTR_TYPE.EXP]: percentAbove(vip?.passExpMultiple),
      [EQUIP_ATTR_TYPE.DROP]: percentAbove(vip?.passDropMultiple),
      [EQUIP_ATTR_TYPE.COIN]: percentAbove(vip?.passCoinMultiple),
    };
  }

  getRoleSkillById(roleSkillId: number): RoleSkillInfo | undefined {
    return this.distRoleSkillInfos[roleSkillId];
  }

  getRoleSkillByType(roleSkillType: number): RoleSkillInfo[] {
    return Object.values(this.distRoleSkillInfos).filter((info) => info.roleSkillType === roleSkillType);
  }

  getRoleSkillTaskByLevel(roleSkillId: number, level: number): RoleSkillTask | null {
    return this.distRoleSkillTasks[roleSkillId]?.find((task) => task.level === level) ?? null;
  }

  /** Adds the effects of skills to `attrs`. STRENGTH skills give points, VITALITY skills a percentage. */
  getRoleSkillAttrAddition(attrs: RoleAttrMap, skills: Pick<RoleSkillData, 'skillId' | 'skillLevel'>[]): void {
    for (const { skillId, skillLevel } of skills) {
      const type = skillLevel > 0 ? this.getRoleSkillById(skillId)?.roleSkillType : undefined;
      const value = this.getRoleSkillTaskByLevel(skillId, skillLevel)?.addValue ?? 0;
      if (type === ROLE_SKILL_TYPE.STRENGTH) addAttr(attrs, EQUIP_ATTR_TYPE.STRENGTH, value);
      if (type === ROLE_SKILL_TYPE.VITALITY) addAttr(attrs, EQUIP_ATTR_TYPE.HEALTH_BONUS, value);
    }
  }

  getRechargeInfosById(listId: number): RechargeInfo[] | undefined {
    return this.distRechargeInfos[listId];
  }
}

/** Rounded down without correcting floating-point errors, as the servers do: 1.14 gives 13, not 14. */
const percentAbove = (multiple = 1) => Math.floor(100 * (multiple - 1));

export const analysesRoleConfig = new AnalysesRoleConfig();
