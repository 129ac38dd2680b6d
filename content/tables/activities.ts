/** The treasure draw. */
import type { TreasureActivityInfo } from '../../src/config/records/activity';
import type { FeatureTables } from './feature';
import { PROPS } from './propIDs';

/**
 * The key repeats the record's uniqueId, as in the tables that `activityTables` builds; a further
 * draw sets its number in both places.
 */
const treasureActivityInfos: Record<number, TreasureActivityInfo> = {
  1: {
    uniqueId: 1,
    buyPropID: PROPS.key,
    buyMaxCount: 50,
    costMoney: 20,
    totalAwardCount: 0,
    arrOpenPropInfoList: [],
    arrTreasureAwardInfoList: [],
  },
};

export default { treasureActivityInfos } satisfies FeatureTables;
