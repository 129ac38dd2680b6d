/*
 * Fills the game's shared data objects with made-up cards, props and activities, then times
 * `checkRedDot` on them. The check is called without arguments, so what it is to look at must lie
 * in those objects before the timing starts. The configuration tables are set first, then the
 * player's own records, whose activities carry the same `uniqueId` as their table entries.
 */
import { analysesConfig } from '../../src/config/analysesConfig';
import { activityServerData } from '../../src/data/activityServerData';
import { baseData } from '../../src/data/baseData';
import { cardServerData } from '../../src/data/cardServerData';
import { propServerData } from '../../src/data/propServerData';
import { NullCard } from '../../src/define';
import type { GameActivityData } from '../../src/protocols/records';
import { ms, type Row, timeOf } from './measure';

/**
 * Award 1 gets the value 100 under key 1 and award 10 gets 1000, so the ten steps of an activity
 * differ.
 */
const step = (awardIndex: number) => ({ awardIndex, verifyAwardValues: { 1: awardIndex * 100 } });

/** Times the check of all red dots, which runs every three seconds, for a player who owns much. */
export function redDots(): Row[] {
  const activities = Array.from({ length: 60 }, (_, i) => ({
    uniqueId: i + 1,
    activityId: 7,
    activityIndex: i + 1,
    activityResetType: 1,
    verifyActivityValues: {},
    arrActivityAwardInfoList: Array.from({ length: 10 }, (_, award) => step(award + 1)),
  }));
  analysesConfig.analysesJson('activityInfos', Object.fromEntries(activities.map((one) => [one.uniqueId, one])));
  analysesConfig.analysesJson('label', { activity: [{ menuIndex: 0 }, { menuIndex: 1 }, { menuIndex: 3 }] });
  // Card ids repeat after 40: `card-0` and `card-40` are two cards with one `cardId`.
  cardServerData.setCardDataList(
    Array.from({ length: 400 }, (_, i) => ({ ...NullCard, uniqueId: `card-${i}`, cardId: 0x11110001 + (i % 40) })),
  );
  propServerData.setPropDataList(Array.from({ length: 300 }, (_, i) => ({ propsId: 0x12000000 + i, propsCount: i })));
  for (const { uniqueId, activityId, activityIndex } of activities) {
    const open = { id: uniqueId, uniqueId, activityId, activityIndex, activityTabType: 3, beginTime: 1, endTime: 2e9 };
    activityServerData.updateGameActivityData(open as GameActivityData);
  }
  const time = timeOf(() => baseData.checkRedDot(), 100);
  return [{ what: 'one check of all red dots: 400 cards, 300 props, 60 activities', ours: ms(time) }];
}
