/*
 * Writes what two successful recall calls change into the stored record itself, because `renew`
 * returns no news to pass on.
 */
import { activityServerData } from '../../data/activityServerData';
import { AWARD_STATUS, GAME_CODE } from '../../define';
import type { RecallRoleData } from '../../protocols/records';
import type { Rows } from './consequence';

/** No message tells of the player's own record. */
function renew(changes: Partial<RecallRoleData>): void {
  const own = activityServerData.recallRoleData;
  // Without a stored record the change is dropped.
  if (own) activityServerData.setRecallRoleData(Object.assign(own, changes));
}

export const recall: Rows<'recall'> = {
  BindRecallRoleData: {
    spends: false,
    learns: ({ bindUin }) => renew({ bindUin }),
  },
  ReceiveRecallAwardData: {
    spends: false,
    // Spread last, the reply's own `awardStatus` wins over AWARDED if it has one.
    learns: (_request, { recallRoleData }) => renew({ awardStatus: AWARD_STATUS.AWARDED, ...recallRoleData }),
    doneBefore: [GAME_CODE.AWARD_HAS_AWARDED],
  },
};
