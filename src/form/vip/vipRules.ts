/** The player's VIP points, what each level grants, and the bar that shows the way to the next. */
import { COLOR } from '../../components/kit';
import { analysesRoleConfig } from '../../config/analysesRoleConfig';
import type { VipInfo } from '../../config/records/role';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { monthDayOf } from '../../core/timeUtil';
import { roleValue } from '../../data/roleServerData';
import { ROLE_BASE_ID } from '../../define';
import type { Label, ProgressBar } from '../../engine';

const RUN_FRAMES = 60;

export const vipPoints = (): number => roleValue(ROLE_BASE_ID.VIP);

/** The next level. For the highest level, this is the same level again. Undefined where an operator grants none. */
export const nextVipInfo = (level: number): VipInfo | undefined =>
  analysesRoleConfig.getVipInfoByLevel(level + 1) ?? analysesRoleConfig.getVipInfoByLevel(level);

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

/** State of the daily award's button. After today's award, it offers the awards of days that were missed this month. */
export function dailyClaim({ monthLostAwardTimes }: VipInfo): [caption: string, isOpen: boolean] {
  if (roleValue(ROLE_BASE_ID.DAILY_VIP_AWARD_STATUS) <= 0) return ['领取', true];
  const day = monthDayOf(systemTimeMgr.systemTime);
  const left = monthLostAwardTimes - roleValue(ROLE_BASE_ID.MONTH_LOST_AWARD_COUNT);
  const offer = roleValue(ROLE_BASE_ID.MONTH_AWARD_COUNT) + 1 >= day ? 0 : Math.min(left, day - left - 1);
  return offer > 0 ? [`可补签${offer}次`, true] : ['已经领取', false];
}

/**
 * A bar that shows the player's VIP points and a goal. New points are counted up once. Its owner has to call `step` in
 * every frame.
 */
export class VipBar {
  /** The player's points when `run` was last called; null before that. */
  private points: number | null = null;
  private shown = 0;
  private perFrame = 0;
  private goal = 0;
  private slash = '/';

  constructor(private readonly parts: { vipProgressBar: ProgressBar | null; progressLabel: Label | null }) {}

  show(goal: number, slash = '/'): void {
    Object.assign(this, { goal, slash });
    if (this.points !== vipPoints()) this.run(this.points === null ? vipPoints() : this.shown);
    this.draw();
  }

  /** Lets the bar count up from this number to the player's points. */
  run(from: number): void {
    const points = vipPoints();
    this.points = points;
    this.shown = Math.min(from, points);
    this.perFrame = (points - this.shown) / RUN_FRAMES;
  }

  step(): void {
    const { points, shown } = this;
    if (points === null || shown >= points) return;
    this.shown = Math.min(points, shown + this.perFrame);
    this.draw();
  }

  private draw(): void {
    const points = Math.floor(this.shown);
    this.parts.vipProgressBar!.progress = this.goal > 0 ? points / this.goal : 1;
    this.parts.progressLabel!.text = `${points}${this.slash}${this.goal}`;
  }
}
