import { FRIEND_TYPE, GAME_CODE } from '../../src/define';
import type { FriendData } from '../../src/protocols/records';
import { DEMO_ACCOUNTS } from '../demoAccounts';
import { kept } from '../kept';
import type { Player } from '../Player';
import { onSeed, serve } from '../serve';

const { SUCCESS, ROLE_NOT_FIND_DB_ROLE, CANNOT_OPERATE_SELF } = GAME_CODE;
const { FRIEND_RELATION_EXIST, FRIEND_NOT_FRIEND, FRIEND_LIST_FULL } = GAME_CODE;
const MAX_FRIENDS = 100;

/** The kind of each friend, by his number. */
const friends = kept('friends', (): Record<number, number> => ({}));

// The demo roles know each other.
onSeed((player) => {
  const demo = player.world.accounts.players.slice(0, DEMO_ACCOUNTS.length);
  if (!demo.includes(player)) return;
  for (const other of demo) if (other !== player) friends(player)[other.uin] = FRIEND_TYPE.WHITE;
});

const friendOf = (player: Player, friendType: number): FriendData => ({
  friendUin: player.uin,
  friendType,
  friendName: player.role.roleName,
  friendLevel: player.level,
  friendVipLevel: player.vip,
  friendSirdarId: player.role.sirdarId,
});

serve('logic/friend/GetFriendDataList', (_request, player) => ({
  code: SUCCESS,
  arrFriendDataList: Object.entries(friends(player)).flatMap(([uin, type]) => {
    // Roles that the server played in an earlier run may be gone.
    const friend = player.world.accounts.findPlayer(Number(uin));
    return friend ? friendOf(friend, type) : [];
  }),
}));

serve('logic/friend/AddFriendData', ({ roleUin, friendType }, player) => {
  const friend = player.world.accounts.findPlayer(roleUin);
  if (!friend) return ROLE_NOT_FIND_DB_ROLE;
  if (friend === player) return CANNOT_OPERATE_SELF;
  const known = friends(player);
  if (known[roleUin] === friendType) return FRIEND_RELATION_EXIST;
  if (Object.keys(known).length >= MAX_FRIENDS) return FRIEND_LIST_FULL;
  known[roleUin] = friendType;
  return { code: SUCCESS, friendData: friendOf(friend, friendType) };
});

serve('logic/friend/DeleteFriendData', ({ friendUin }, player) => {
  if (!(friendUin in friends(player))) return FRIEND_NOT_FRIEND;
  delete friends(player)[friendUin];
  return SUCCESS;
});
