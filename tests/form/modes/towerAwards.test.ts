/*
 * Checks that a tower award whose index is beyond 30 is recognised as taken through the second
 * status word, by feeding a config and a status to the client's own data and asking the milestone
 * rows.
 */
import { expect, test } from 'vitest';
import { analysesAwardConfig } from '../../../src/config/analysesAwardConfig';
import { activityServerData } from '../../../src/data/activityServerData';
import { AWARD_TYPE } from '../../../src/define';
import { isTaken } from '../../../src/form/base/rows/MilestoneRow';
import { towerMilestones } from '../../../src/form/magic/tower';

const { PASS_MAGIC, PASS_MAGIC_2 } = AWARD_TYPE;

test('an award for a floor above the thirtieth shows as taken', () => {
  const arrAwardVerifyInfoList = [{ awardIndex: 35, verifyAwardValues: { 21: 35 }, arrAwardPropInfoList: [] }];
  analysesAwardConfig.initAwardConfig('awardInfos', {
    [PASS_MAGIC]: { awardType: PASS_MAGIC, arrAwardVerifyInfoList },
  });
  const taken = () => towerMilestones().map(isTaken);
  activityServerData.setAwardStatusList([]);
  expect(taken()).toEqual([false]);
  // Index 35 is marked by bit 5 of the second word, as 35 - 30 = 5.
  activityServerData.updateAwardStatus({ awardIndex: PASS_MAGIC_2, awardStatus: 1 << 5 });
  expect(taken()).toEqual([true]);
});
