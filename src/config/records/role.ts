import type { EQUIP_ATTR_TYPE } from '../../define';
import type { AwardPropInfo } from './prop';
import type { TaskScript } from './task';

/** A role's attributes in total, by EQUIP_ATTR_TYPE. */
export type RoleAttrMap = Partial<Record<EQUIP_ATTR_TYPE, number>>;

export function addAttr(attrs: RoleAttrMap, type: EQUIP_ATTR_TYPE, value: number): void {
  attrs[type] = (attrs[type] ?? 0) + value;
}

export interface VipInfo {
  level: number;
  vipName: string;
  /** The VIP points needed for this level. */
  vipExp: number;
  dailyAwardExp: number;
  dailyPassVitality: number;
  passMagicPrestigeCount: number;
  tradeGoodsCount: number;
  dailyFreeWishCount: number;
  createGuildCost: number;
  monthLostAwardTimes: number;
  dailyTrainAutoCount: number;
  dailyTrainSameCount: number;
  /** The three `…Multiple` fields multiply what a battle gives; 1 changes nothing. */
  passExpMultiple: number;
  passCoinMultiple: number;
  passDropMultiple: number;
  /** Multiplies the chance of an upgrade; 1 changes nothing. */
  upgradeProbabilityBonus: number;
  arrAwardPropInfoList: AwardPropInfo[];
}

export interface RoleSkillInfo {
  roleSkillId: number;
  roleSkillType: number;
  skillName: string;
  skillEffect: string;
}

export interface RoleSkillTask {
  level: number;
  addValue: number;
  arrTaskScript: TaskScript[];
  propID: string;
  propCount: number;
}

export interface RechargeInfo {
  /** 0 or less for an empty place in the list. */
  index: number;
  money: number;
  rechargeValue: number;
  icon: string;
}

export interface ExamQuestion {
  desc: string;
  answer1: string;
  answer2: string;
  answer3: string;
  answer4: string;
  rightIndex: number;
}
