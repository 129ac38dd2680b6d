import { roleServerData } from '../../data/roleServerData';
import { loadFriends } from '../playerLoading';
import type { Rows } from './consequence';

// No message tells of friends.
export const friend: Rows<'friend'> = {
  AddFriendData: {
    spends: false,
    unsaid: ['friendData'],
    learns(_request, { friendData }) {
      if (friendData) roleServerData.updateFriendData(friendData);
    },
    fetches: (_request, { friendData }) => (friendData ? undefined : loadFriends),
    inDoubt: () => loadFriends,
  },
  DeleteFriendData: {
    spends: false,
    learns: ({ friendUin }) => roleServerData.deleteFriendData(friendUin),
    inDoubt: () => loadFriends,
  },
};
