import { activityServerData } from '../../data/activityServerData';
import { roleServerData } from '../../data/roleServerData';
import { AWARD_TYPE } from '../../define';
import { logicClient } from '../../net/LogicClient';
import { request } from '../tips/request';

const collectedCount = () => activityServerData.getCollectDataByType(AWARD_TYPE.TOTAL_COLLECT).length;

/**
 * No push tells what a role has collected since the login, so each screen that goes by it asks when it opens. It shows
 * what is known meanwhile. True if there is more.
 */
export async function fetchCollection(): Promise<boolean> {
  const known = collectedCount();
  const res = await request(null, () => logicClient.ApiGetCollectDataList(roleServerData.getCurrentUin()), {
    refusal: '',
  });
  activityServerData.setCollectData(res?.arrCollectDataList ?? []);
  return collectedCount() !== known;
}
