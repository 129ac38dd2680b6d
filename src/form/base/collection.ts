import { activityServerData } from '../../data/activityServerData';
import { roleServerData } from '../../data/roleServerData';
import { AWARD_TYPE } from '../../define';
import { request } from '../../dialog/request';
import { logicClient } from '../../net/LogicClient';

const collectedCount = () => activityServerData.getCollectDataByType(AWARD_TYPE.TOTAL_COLLECT).length;

/**
 * Asks the server what the player has collected, and returns whether that has changed. The server doesn't report it by
 * itself after the login, so each screen that needs it calls this when it opens, and shows the known state meanwhile.
 */
export async function fetchCollection(): Promise<boolean> {
  const known = collectedCount();
  const res = await request(null, () => logicClient.ApiGetCollectDataList(roleServerData.getCurrentUin()), {
    refusal: '',
  });
  activityServerData.setCollectData(res?.arrCollectDataList ?? []);
  return collectedCount() !== known;
}
