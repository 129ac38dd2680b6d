/**
 * What a player learns from the success of his own claims. A claimed award is marked at once, so that nobody claims it
 * again while the server's message is on its way.
 */
import { activityServerData } from '../../data/activityServerData';
import { roleServerData, roleValue } from '../../data/roleServerData';
import { AWARD_STATUS, GAME_CODE, ROLE_BASE_ID } from '../../define';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';
import type { News } from './news';

/** Later awards of a type are noted in a record of their own. */
const AWARDS_PER_RECORD = 30;
const { ACHIEVE_STATUS, DAILY_VIP_AWARD_STATUS, MAINTAIN_AWARD_TIME } = ROLE_BASE_ID;

/** Tells the bits of the taken awards with the bit of a new one. If it was noted already, there is no news. */
const newsOfAward = (taken: number, bit: number, tell: (taken: number) => News): News[] =>
  taken & (1 << bit) ? [] : [tell(taken | (1 << bit))];

export const award: Rows<'award'> = {
  GetBeginnerGuideAward: { spends: false },
  RequestGetAchieveAward: {
    spends: false,
    learns: ({ achieveId }) =>
      newsOfAward(roleValue(ACHIEVE_STATUS), achieveId, (badges) => [
        'logic/notify/NotifyUpdateBaseValue',
        { distUpdateRoleBaseValue: { [ACHIEVE_STATUS]: badges } },
      ]),
  },
  RequestGetAward: {
    spends: false,
    learns: ({ awardType, awardIndex }) =>
      awardIndex >= AWARDS_PER_RECORD
        ? []
        : newsOfAward(activityServerData.takenAwards(awardType), awardIndex, (awardStatus) => [
            'logic/notify/NotifyUpdateAwardStatus',
            { awardStatus: { awardIndex: awardType, awardStatus } },
          ]),
  },
  RequestGetCdkAward: { spends: false },
  RequestGetDailyVipAward: {
    spends: false,
    // Until the player knows that today's award is taken, his next tap would use up one for a missed day.
    learns: () =>
      roleValue(DAILY_VIP_AWARD_STATUS) > 0
        ? []
        : [['logic/notify/NotifyUpdateBaseValue', { distUpdateRoleBaseValue: { [DAILY_VIP_AWARD_STATUS]: 1 } }]],
  },
  RequestGetHappyAward: { spends: true },
  RequestGetMaintainAwardData: {
    spends: false,
    // One claim takes all compensations up to this time. Until it is told, they look as if they could be claimed.
    tells: () => changeOf(() => roleValue(MAINTAIN_AWARD_TIME)),
  },
  RequestGetRankAwardData: {
    spends: false,
    // No message tells of these awards.
    learns({ id }, { rankAwardData }) {
      const known = roleServerData.getRankAwardDataList().find((award) => award.id === id);
      if (known) roleServerData.updateRankAwardData({ ...known, status: AWARD_STATUS.AWARDED, ...rankAwardData });
    },
    doneBefore: [GAME_CODE.AWARD_HAS_AWARDED],
  },
  RequestGetStarAward: {
    spends: false,
    learns: ({ mapType, chapterId, awardIndex }) =>
      newsOfAward(activityServerData.takenStarAwards(mapType, chapterId), awardIndex, (awardStatus) => [
        'logic/notify/NotifyUpdateStarAwardStatus',
        { starAwardStatus: { mapType, chapterId, awardStatus } },
      ]),
  },
  RequestGetWishAward: {
    spends: true,
    // The next wish has a price, and the button still says that it is free.
    tells({ wishCount, freeWish }) {
      const freeTime = wishCount === 1 ? ROLE_BASE_ID.FREE_WISH_TIME : ROLE_BASE_ID.FREE_TEN_WISH_TIME;
      return freeWish ? changeOf(() => roleValue(freeTime)) : () => true;
    },
  },
  ResetHappyAwardDataList: { spends: true },
};
