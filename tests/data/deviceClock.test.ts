/*
 * Checks that end times and weekdays are judged by the server's clock, systemTimeMgr.systemTime,
 * and not by the device's. Each row supplies a function that receives an end time and the current
 * server time and returns what the judged code answers. The shared body opens the demo state
 * first, moves the clock next and calls the row's function last.
 */
import { expect, test } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { systemTimeMgr } from '../../src/core/systemTimeMgr';
import { DAY, weekDayOf } from '../../src/core/timeUtil';
import { activityServerData } from '../../src/data/activityServerData';
import { isListedToday } from '../../src/data/hubActivities';
import { roleServerData } from '../../src/data/roleServerData';
import {
  CARD_RAND_ATTR,
  DIST_MONTH_CARD_LEVEL,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  NullCard,
  ROLE_BASE_ID,
  ACTIVITY_AWARD_RECEIVE_STATUS as STATUS,
} from '../../src/define';
import { talentTime } from '../../src/form/compose/talentTime';
import { hiddenTimeLeft } from '../../src/form/hidden/hiddenTime';
import type { GameActivityData } from '../../src/protocols/records';
import { convertBattleCardData } from '../../src/scene/battle/scenes/fusion';
import { openAs } from '../play/openAs';

/** The device's clock is ten days ahead. By the server's clock, everything here is valid for five more days. */
test.each<[what: string, look: (end: number, now: number) => unknown, seen: unknown]>([
  [
    'an award for those with a month card',
    (end) => {
      roleServerData.updateRoleBaseValue({ [DIST_MONTH_CARD_LEVEL[3]!.baseId]: end });
      const entry = { awardIndex: 1, verifyAwardValues: { [KEY.NEED_MONTH_CARD]: 3 } };
      return activityServerData.checkActivityAwardReceiveStatus(entry as never, null);
    },
    STATUS.RECEIVE_AWARD,
  ],
  [
    'a talent in battle',
    (randAttrTime) => {
      const talent = { randAttr1: CARD_RAND_ATTR.COST, randAttr2: 1, randAttrTime };
      const card = convertBattleCardData({ ...NullCard, ...talent, cardId: Number(FOOD_IDS.xiaolong), level: 12 });
      return Object.keys(card!.distRandAttrs).length;
    },
    1,
  ],
  ['the days of a talent', (end, now) => talentTime(end, now), '[5天]'],
  [
    'the hidden tasks',
    (end) => {
      roleServerData.updateRoleBaseValue({ [ROLE_BASE_ID.HIDDEN_TASK_TIME]: end });
      return hiddenTimeLeft();
    },
    expect.stringContaining('5天'),
  ],
  [
    "the day's activities",
    (_end, now) => isListedToday({ activityId: 1, beginWeekDay: weekDayOf(now) } as GameActivityData),
    true,
  ],
])('the server’s clock judges %s', async (_what, look, seen) => {
  await openAs('demo');
  // Moved after openAs, so that the two clocks differ while the row runs. The end, five days after
  // the server's now, lies 10 - 5 = 5 days in the device's past, where it would count as run out.
  // Ten days are also a week and three days, so the weekday differs as well, which the last row
  // depends on.
  systemTimeMgr.systemTime -= 10 * DAY;
  const now = systemTimeMgr.systemTime;
  expect(look(now + 5 * DAY, now)).toEqual(seen);
});
