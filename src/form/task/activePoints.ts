/** Active points (活跃度): tasks give them, and there are awards for the points of a day and of a week. */
import type { AwardVerifyInfo } from '../../config/records/award';
import { activityServerData } from '../../data/activityServerData';
import { awardRecords } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { AWARD_TYPE, AWARD_VERIFY_TYPE, ROLE_BASE_ID, TASK_TYPE } from '../../define';
import { claiming, showAwards } from '../../dialog/claim';
import { request } from '../../dialog/request';
import type { Component } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { milestonesOf } from '../base/rows/MilestoneRow';
import type { GoalState } from './GoalRow';
import { AWARD_TITLE } from './tasks';

export interface ActiveStep extends AwardVerifyInfo {
  awardType: number;
}

/**
 * All that differs between the two periods is kept in such a record, so the functions below serve
 * both.
 */
export const DAILY = {
  awardType: AWARD_TYPE.DAILY_ACTIVE,
  counter: ROLE_BASE_ID.TASK_ACTIVE_VALUE,
  threshold: AWARD_VERIFY_TYPE.DAILY_ACTIVE,
  taskType: TASK_TYPE.ACTIVE,
  goalText: '每日活跃度达到',
  pointsText: '日活跃度:',
  fullBar: 150,
};
export const WEEKLY: typeof DAILY = {
  awardType: AWARD_TYPE.WEEKLY_ACTIVE,
  counter: ROLE_BASE_ID.WEEKLY_ACTIVE_VALUE,
  threshold: AWARD_VERIFY_TYPE.WEEKLY_ACTIVE,
  taskType: TASK_TYPE.WEEKLY,
  goalText: '每周活跃度达到',
  pointsText: '周活跃度:',
  fullBar: 1000,
};
export type Period = typeof DAILY;

/**
 * Matches by award type, so an award of another type yields undefined.
 */
const periodOf = ({ awardType }: ActiveStep) => [DAILY, WEEKLY].find((period) => period.awardType === awardType);

export const pointsIn = ({ counter }: Period): number => roleServerData.getRoleBaseValueById(counter);
export const pointsText = (period: Period) => period.pointsText + pointsIn(period);
/**
 * Steps carry the period's award type, by which periodOf finds the way back.
 */
export const stepsIn = ({ awardType }: Period): ActiveStep[] => milestonesOf(awardType);
export const activeSteps = (): ActiveStep[] => [DAILY, WEEKLY].flatMap(stepsIn);

/** Undefined for an award that has nothing to do with active points. */
export function standingOf(step: ActiveStep): { period: Period; goal: number; state: GoalState } | undefined {
  const period = periodOf(step);
  if (!period) return;
  // A missing threshold counts as 0, so with 0 or more points the step is at least 'ready'.
  const goal = step.verifyAwardValues[period.threshold] ?? 0;
  const earned = activityServerData.checkIsGetAward(step.awardType, step.awardIndex) ? 'done' : 'ready';
  // Points are compared first: with a goal of 60, 45 points give 'unmet' even if the award was
  // taken, while 60 points give 'ready' or, once taken, 'done'.
  return { period, goal, state: pointsIn(period) < goal ? 'unmet' : earned };
}

export const isStepClaimable = (step: ActiveStep): boolean => standingOf(step)?.state === 'ready';

/**
 * Returns a function, so the step is checked again when the request is sent. It yields undefined
 * instead of a call if the step is not claimable then.
 */
const send = (step: ActiveStep) => () =>
  isStepClaimable(step) ? logicClient.ApiRequestGetAward(step.awardType, step.awardIndex) : undefined;

export function claimStep(guard: Component | null, step: ActiveStep): Promise<unknown> {
  const awards = () => awardRecords(step.arrAwardPropInfoList);
  return request(guard, send(step), claiming({ title: AWARD_TITLE, as: 'toast', lost: null, awards }));
}

/** Claims the awards one after another until one is refused, then shows all that were received in one pop-up. */
export async function claimSteps(guard: Component | null, steps: readonly ActiveStep[]): Promise<void> {
  // Only granted steps are collected, so the pop-up leaves out the refused one.
  const received: ActiveStep[] = [];
  let isRefused = false;
  for (const step of steps) {
    // The flag set by the previous request stops the loop: if the second of three steps is
    // refused, the third is never sent and the pop-up lists the first step's awards.
    if (isRefused) break;
    // Waiting here keeps the claims in order and lets an answer arrive before the next step is
    // tried.
    await request(guard, send(step), {
      as: 'toast',
      lost: null,
      granted: () => received.push(step),
      refused: () => (isRefused = true),
    });
  }
  // No pop-up opens when nothing was granted.
  if (received.length) showAwards(awardRecords(received.flatMap((step) => step.arrAwardPropInfoList)), AWARD_TITLE);
}
