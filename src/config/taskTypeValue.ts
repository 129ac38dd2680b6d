import type { TaskScript } from './records/task';

/** The parameter that holds a script's target, by the script's name. */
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

/** What the rows of tasks count up to. */
export class TaskTypeValue {
  /** 0 for a kind of script that has no target. */
  getTaskScriptValue(script: TaskScript): number {
    return Number(script[TARGETS[script.taskScriptName] ?? '']) || 0;
  }
}

export const taskTypeValue = new TaskTypeValue();
