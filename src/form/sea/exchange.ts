import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { activityServerData } from '../../data/activityServerData';
import { ACTIVITY_ID } from '../../define';
import { ACTIVITY_INDEX } from '../../define/client';

/** The activity that exchanges crystals for the sea god's javelin; null while it is not running. */
export function seaExchange() {
  const window = activityServerData.getGameActivityDataByActivityIndex(
    ACTIVITY_ID.EXCHANGE,
    ACTIVITY_INDEX.EXCHANGE.SEA,
  );
  const info = analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.EXCHANGE, ACTIVITY_INDEX.EXCHANGE.SEA);
  return window && info ? { info, window } : null;
}
