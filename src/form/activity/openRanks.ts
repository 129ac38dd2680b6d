/** The four rankings of a server group's first days: what each counts, and how it is worded. */
import { type ActivityWindow, analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo, ActivityInfo } from '../../config/records/activity';
import { MathUtil } from '../../core/mathUtil';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { TimeUtil } from '../../core/timeUtil';
import { accountServerData } from '../../data/accountServerData';
import { roleValue } from '../../data/roleServerData';
import { ACTIVITY_RANK_TYPE, ACTIVITY_ID as ID, ACTIVITY_AWARD_VERIFY_TYPE as KEY, ROLE_BASE_ID } from '../../define';
import type { OpenGroupActivityData } from '../../protocols/records';

export const ACTIVITY_ID_RANK_TYPE: Record<number, ACTIVITY_RANK_TYPE> = {
  [ID.OPEN_DAILY_UPGRADE_RANK]: ACTIVITY_RANK_TYPE.OPEN_DAILY_UPGRADE_RANK,
  [ID.OPEN_TRANSLATE_RANK]: ACTIVITY_RANK_TYPE.OPEN_TRANSFER_RANK,
  [ID.OPEN_DAILY_VITALITY]: ACTIVITY_RANK_TYPE.OPEN_DAILY_VITALITY_RANK,
  [ID.OPEN_DAILY_LEVEL_EXP]: ACTIVITY_RANK_TYPE.OPEN_DAILY_LEVEL_EXP_RANK,
};

interface OpenRank {
  /** The condition of the award that everybody can earn. */
  goal: KEY;
  /** `value` is the player's value in the ranking, and `star` the card's stars that the award demands. */
  progress(value: number, star: number): number;
  task(count: string, star: number): string;
  /** Two lines, since the towers of the podium are narrow. */
  podium(value: number): string;
  /** The text after the player's own place. If it is missing, the text of the podium is used. */
  own?(progress: number): string;
}

/** The key is the type of the ranking. */
export const OPEN_RANKS: Record<number, OpenRank> = {
  [ACTIVITY_RANK_TYPE.OPEN_DAILY_VITALITY_RANK]: {
    goal: KEY.DAILY_COST_VITALITY,
    progress: () => roleValue(ROLE_BASE_ID.DAILY_COST_VITALITY),
    task: (count) => `每日消耗体力达到${count}即可领取`,
    podium: (value) => `消耗体力:\n${value}`,
    own: (progress) => `消耗体力${progress}`,
  },
  [ACTIVITY_RANK_TYPE.OPEN_DAILY_LEVEL_EXP_RANK]: {
    goal: KEY.DAILY_LEVEL_EXP,
    progress: () => roleValue(ROLE_BASE_ID.DAILY_LEVEL_EXP),
    task: (count) => `每日等级经验达到${count}即可领取`,
    podium: (value) => `等级经验值\n${value}`,
    own: (progress) => `等级经验${progress}`,
  },
  [ACTIVITY_RANK_TYPE.OPEN_DAILY_UPGRADE_RANK]: {
    goal: KEY.CARD_COUNT,
    progress(value, star) {
      const { num1: reached, num2: cards } = MathUtil.splitFrom32bit(value);
      return reached >= star ? cards : 0;
    },
    task: (count, star) => `每日强化${count}张${star}星卡牌即可领取`,
    podium(value) {
      const { num1: star, num2: cards } = MathUtil.splitFrom32bit(value);
      return `强化${cards}张\n${star}星卡牌`;
    },
  },
  [ACTIVITY_RANK_TYPE.OPEN_TRANSFER_RANK]: {
    goal: KEY.CARD_COUNT,
    progress: (value) => value,
    task: (count) => `卡牌转职数量${count}即可领取`,
    podium: (value) => `转职${value}张\n卡牌`,
  },
};

/**
 * The first and the last second of the time that counts: all days of the ranking for card transfers, and only today for
 * the other rankings.
 */
export function rankWindow(record: OpenGroupActivityData, info: ActivityInfo): ActivityWindow {
  const now = systemTimeMgr.systemTime;
  if (!accountServerData.getCurrentGroup()) return analysesActivityConfig.getActivityTime(info, now);
  const { beginTime, endTime } =
    record.activityId === ID.OPEN_TRANSLATE_RANK
      ? accountServerData.getOpenGroupWindow(record)
      : { beginTime: TimeUtil.systemZeroTime(0, now), endTime: TimeUtil.systemZeroTime(1, now) };
  return { beginTime, endTime: endTime - 1 };
}

export const isForPlaces = (entry: ActivityAwardInfo): boolean => Boolean(entry.verifyAwardValues[KEY.START_RANK]);
