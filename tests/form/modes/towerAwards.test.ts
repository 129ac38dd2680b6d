import { expect, test } from 'vitest';
import { analysesAwardConfig } from '../../../src/config/analysesAwardConfig';
import { activityServerData } from '../../../src/data/activityServerData';
import { AWARD_TYPE } from '../../../src/define';
import { isTaken } from '../../../src/form/base/rows/MilestoneRow';
import { towerMilestones } from '../../../src/form/magic/tower';

const { PASS_MAGIC, PASS_MAGIC_2 } = AWARD_TYPE;

test.each([
  ['like its floor', 35, PASS_MAGIC_2, 5],
  ['in sequence', 9, PASS_MAGIC, 9],
])('an award for a high floor that is numbered %s shows as taken', (_how, awardIndex, record, bit) => {
  const arrAwardVerifyInfoList = [{ awardIndex, verifyAwardValues: { 21: 35 }, arrAwardPropInfoList: [] }];
  analysesAwardConfig.initAwardConfig('awardInfos', {
    [PASS_MAGIC]: { awardType: PASS_MAGIC, arrAwardVerifyInfoList },
  });
  const taken = () => towerMilestones().map(isTaken);
  activityServerData.setAwardStatusList([]);
  expect(taken()).toEqual([false]);
  activityServerData.updateAwardStatus({ awardIndex: record, awardStatus: 1 << bit });
  expect(taken()).toEqual([true]);
});
