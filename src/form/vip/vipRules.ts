/** The player's VIP points, what each level grants, and the bar that shows the way to the next. */
import { COLOR } from '../../components/kit';
import { analysesRoleConfig } from '../../config/analysesRoleConfig';
import type { VipInfo } from '../../config/records/role';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { TimeUtil } from '../../core/timeUtil';
import { roleServerData, roleValue } from '../../data/roleServerData';
import { ROLE_BASE_ID } from '../../define';
import type { Label, ProgressBar } from '../../engine';

const RUN_FRAMES = 60;

export const vipPoints = (): number => roleValue(ROLE_BASE_ID.VIP);
export const vipLevel = (): number => analysesRoleConfig.getRoleVipLevel(vipPoints());

/** The highest level is its own next. */
export const nextVipInfo = (level: number): VipInfo =>
  analysesRoleConfig.getVipInfoByLevel(level + 1) ?? analysesRoleConfig.getVipInfoByLevel(level)!;

export const wayTo = ({ vipName, vipExp }: VipInfo): string => `${vipName}还差${vipExp - vipPoints()}升级`;

export function benefitLines(info: VipInfo): string[] {
  const lines: [before: string, value: number, after?: string][] = [
    ['每天领取', info.dailyAwardExp, '点经验值'],
    ['每天领取', info.dailyPassVitality, '点通关体力值'],
    ['每天通关经验倍数', info.passExpMultiple],
    ['每天通关金币倍数', info.passCoinMultiple],
    ['每天通关掉落倍数', info.passDropMultiple],
    ['每天强化概率加成', Math.round(100 * (info.upgradeProbabilityBonus - 1)), '%'],
    ['通关魔塔获得', info.passMagicPrestigeCount, '威望币'],
    ['同时寄售物品上限', info.tradeGoodsCount, '个'],
    ['每天免费许愿', info.dailyFreeWishCount, '次数'],
    ['创建公会所需费用', info.createGuildCost, '元宝'],
    ['每月补签', info.monthLostAwardTimes, '次数'],
    ['每天训练增加400点经验', info.dailyTrainAutoCount, '次数'],
  ];
  return lines.map(([before, value, after = '']) => `<b>${before}<color=${COLOR.chilli}>${value}</color>${after} </b>`);
}

/** Once today's award is taken, days that were missed this month can be made up for. */
export function dailyClaim({ monthLostAwardTimes }: VipInfo): [caption: string, isOpen: boolean] {
  if (roleValue(ROLE_BASE_ID.DAILY_VIP_AWARD_STATUS) <= 0) return ['领取', true];
  const day = TimeUtil.getMonthDay(systemTimeMgr.systemTime * 1000);
  const left = monthLostAwardTimes - roleValue(ROLE_BASE_ID.MONTH_LOST_AWARD_COUNT);
  const offer = roleValue(ROLE_BASE_ID.MONTH_AWARD_COUNT) + 1 >= day ? 0 : Math.min(left, day - left - 1);
  return offer > 0 ? [`可补签${offer}次`, true] : ['已经领取', false];
}

/** Its owner calls `step` in every frame. */
export class VipBar {
  private rise = { shown: 0, target: 0, goal: 0, perFrame: 0 };

  constructor(private readonly parts: { vipProgressBar: ProgressBar | null; progressLabel: Label | null }) {}

  draw(points: number, goal: number, slash = '/'): void {
    this.parts.vipProgressBar!.progress = goal > 0 ? points / goal : 1;
    this.parts.progressLabel!.text = `${points}${slash}${goal}`;
  }

  /** Counts up through the last change of the points, if they rose. */
  run(level: number): void {
    const [shown, target] = [roleServerData.upVipExp, vipPoints()];
    if (shown >= target) return;
    this.rise = { shown, target, goal: nextVipInfo(level).vipExp, perFrame: (target - shown) / RUN_FRAMES };
    this.draw(shown, this.rise.goal);
  }

  step(): void {
    const { rise } = this;
    if (rise.shown >= rise.target) return;
    rise.shown = Math.min(rise.target, rise.shown + rise.perFrame);
    this.draw(Math.floor(rise.shown), rise.goal);
  }
}
