/** Why the player should not pay real money for an activity's entry: no server gives it back. */
import type { ActivityAwardInfo } from '../../config/records/activity';
import { statusOf } from '../../data/activityEntries';
import {
  DIST_MONTH_CARD_LEVEL,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  ACTIVITY_AWARD_RECEIVE_STATUS as STATUS,
} from '../../define';

/** What operators usually demand of those who buy. Any other condition is told by the entry's own text. */
const TERMS: [key: KEY, words: (goal: number) => string][] = [
  [KEY.ROLE_LEVEL, (level) => `角色等级达到${level}级`],
  [KEY.ROLE_VIP_LEVEL, (level) => `vip等级达到${level}级`],
  [KEY.NEED_MONTH_CARD, (level) => `持有${DIST_MONTH_CARD_LEVEL[level]?.monthLevelName ?? '月卡'}`],
];

/** Why the server would give the player nothing for his money; undefined if it gives him the entry. */
export function objectionTo(entry: ActivityAwardInfo): string | undefined {
  const { verifyAwardValues: values } = entry;
  const statusFor = (terms: typeof values) =>
    statusOf({
      ...entry,
      verifyAwardValues: { ...terms, [KEY.PAY_RMB]: 0, [KEY.MAX_COUNT]: values[KEY.MAX_COUNT] ?? 0 },
    });
  const status = statusFor(values);
  // Without a limit, an entry is given once.
  if (status === STATUS.RECEIVED) return '这一件已经领过了，不能再买';
  if (status === STATUS.RECEIVE_AWARD) return undefined;
  const missing = TERMS.flatMap(([key, words]) => {
    const goal = values[key] ?? 0;
    return goal > 0 && statusFor({ [key]: goal }) === STATUS.NOT_FINISHED ? words(goal) : [];
  });
  return `${missing.join('，') || '达到条件'}才能购买`;
}
