import { activityServerData } from '../../data/activityServerData';
import { AWARD_STATUS, GAME_CODE } from '../../define';
import type { RecallRoleData } from '../../protocols/records';
import { loadRecalls } from '../playerLoading';
import type { Rows } from './consequence';

/** No message tells of the player's own record. */
function renew(changes: Partial<RecallRoleData>): void {
  const own = activityServerData.recallRoleData;
  if (own) activityServerData.setRecallRoleData(Object.assign(own, changes));
}

export const recall: Rows<'recall'> = {
  BindRecallRoleData: {
    spends: false,
    learns: ({ bindUin }) => renew({ bindUin }),
    fetches: () => loadRecalls,
    inDoubt: () => loadRecalls,
  },
  ReceiveRecallAwardData: {
    spends: false,
    unsaid: ['recallRoleData'],
    learns: (_request, { recallRoleData }) => renew({ awardStatus: AWARD_STATUS.AWARDED, ...recallRoleData }),
    inDoubt: () => loadRecalls,
    doneBefore: [GAME_CODE.AWARD_HAS_AWARDED],
  },
};
