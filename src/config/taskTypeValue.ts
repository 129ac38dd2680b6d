import type { TaskScript } from './records/task';

/**
 * By a script's name, the parameter with the number to reach, as task lists show it. The skills of roles go by `target`
 * in `taskScripts.ts` instead, which covers other scripts.
 */
const TARGETS: Partial<Record<string, string>> = {
  IsPassMapTypeCount: 'passCount',
  IsPassMapCount: 'passCount',
  IsTeamWithSchoolMember: 'passCount',
  IsRemainFireCount: 'fireCount',
  IsCollectFireCount: 'fireCount',
  IsUseFireCount: 'fireCount',
  IsKillEnemyCount: 'enemyCount',
  IsKillBossCount: 'bossCount',
  IsUseCardCount: 'useCount',
  IsUsePropTypeCount: 'useCount',
  IsUseSkillCount: 'useCount',
  IsDropPropsCount: 'propCount',
  IsHavePropsCount: 'propCount',
  IsPvpCount: 'pvpCount',
  IsTeamPassCount: 'teamCount',
  IsMakeCardCount: 'makeCount',
  IsUpgradeCount: 'upgradeCount',
  IsFusionCardUpLevelCount: 'upgradeCount',
  IsTransferCount: 'transferCount',
  IsFusionCardTransferCount: 'transferCount',
  IsShopCount: 'buyCount',
  IsTradeBuyGoods: 'buyCount',
  IsTradeSaleGoods: 'saleCount',
  IsCompleteTaskCount: 'taskCount',
  IsCompleteActivityCount: 'activityCount',
  IsRoleInfo: 'value',
  IsHaveCardCount: 'cardCount',
  IsHaveEquipCount: 'equipCount',
  IsHaveSkillCount: 'skillLevel',
  IsGemInlayCount: 'inlayCount',
  IsWishCount: 'wishCount',
  IsDonateCount: 'donateCount',
};

/** Gives the number that the rows of task lists show as the target. */
export class TaskTypeValue {
  /** Returns 0 for scripts without a target. */
  getTaskScriptValue(script: TaskScript): number {
    return Number(script[TARGETS[script.taskScriptName] ?? '']) || 0;
  }
}

export const taskTypeValue = new TaskTypeValue();
