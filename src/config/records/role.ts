import type { EQUIP_ATTR_TYPE } from '../../define';
import { type Held, key, list, needed, num, or, row, text } from '../columns';
import { AwardPropInfo } from './prop';
import { TaskScript } from './task';

/** A role's attributes in total, by EQUIP_ATTR_TYPE. */
export type RoleAttrMap = Partial<Record<EQUIP_ATTR_TYPE, number>>;

export function addAttr(attrs: RoleAttrMap, type: EQUIP_ATTR_TYPE, value: number): void {
  attrs[type] = (attrs[type] ?? 0) + value;
}

/** Changes nothing when it is missing. */
const factor = or(num, 1);

/** The ingots that a new guild costs where the table has no price. */
export const usualFoundingCost = (vipLevel: number): number => (vipLevel < 3 ? 100 : 0);

export const VipInfo = row({
  level: key(num),
  vipName: or(text, ({ level }) => `vip${level}`),
  /** The VIP points needed for this level. */
  vipExp: num,
  dailyAwardExp: num,
  dailyPassVitality: num,
  passMagicPrestigeCount: num,
  tradeGoodsCount: num,
  dailyFreeWishCount: num,
  createGuildCost: or(num, ({ level }) => usualFoundingCost(Number(level))),
  monthLostAwardTimes: num,
  dailyTrainAutoCount: num,
  dailyTrainSameCount: num,
  /** The three `…Multiple` fields multiply what a battle gives. */
  passExpMultiple: factor,
  passCoinMultiple: factor,
  passDropMultiple: factor,
  /** Multiplies the chance of an upgrade. */
  upgradeProbabilityBonus: factor,
  arrAwardPropInfoList: list(AwardPropInfo),
});
export type VipInfo = Held<typeof VipInfo>;

export const RoleSkillInfo = row({
  roleSkillId: key(num),
  roleSkillType: num,
  skillName: text,
  skillEffect: text,
});
export type RoleSkillInfo = Held<typeof RoleSkillInfo>;

export const RoleSkillTask = row({
  level: num,
  addValue: num,
  arrTaskScript: list(TaskScript),
  propID: text,
  propCount: num,
});
export type RoleSkillTask = Held<typeof RoleSkillTask>;

export const RechargeInfo = row({
  /** 0 or less for an empty place in the list. */
  index: or(num, 1),
  money: needed(num),
  rechargeValue: needed(num),
  icon: text,
});
export type RechargeInfo = Held<typeof RechargeInfo>;

export interface ExamQuestion {
  desc: string;
  answer1: string;
  answer2: string;
  answer3: string;
  answer4: string;
  rightIndex: number;
}
