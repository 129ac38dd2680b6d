/*
 * Stores the outcome of adding or deleting a friend directly in `roleServerData`.
 */
import { roleServerData } from '../../data/roleServerData';
import { GAME_CODE } from '../../define';
import type { Rows } from './consequence';

// No message tells of friends.
export const friend: Rows<'friend'> = {
  AddFriendData: {
    spends: false,
    learns(_request, { friendData }) {
      if (friendData) roleServerData.updateFriendData(friendData);
    },
  },
  DeleteFriendData: {
    spends: false,
    // Runs also after the refusal below, so a friend whose deletion lost its reply still leaves
    // the list.
    learns: ({ friendUin }) => roleServerData.deleteFriendData(friendUin),
    doneBefore: [GAME_CODE.FRIEND_NOT_FRIEND],
  },
};
