import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { activityServerData } from '../../data/activityServerData';
import { ACTIVITY_ID } from '../../define';

const SEA_EXCHANGE_INDEX = 14;

/** The activity that exchanges crystals for the sea god's javelin; null while it is not running. */
export function seaExchange() {
  const window = activityServerData.getGameActivityDataByActivityIndex(ACTIVITY_ID.EXCHANGE, SEA_EXCHANGE_INDEX);
  const info = analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.EXCHANGE, SEA_EXCHANGE_INDEX);
  return window && info ? { info, window } : null;
}
