/*
 * Keeps one list for each player, in which other roles stand by their number as friends or as
 * blocked, and answers the requests that read, change and search it. Only numbers and types are
 * stored, so names and levels are read from the roles whenever an entry is sent. The lists are
 * one-sided: adding or deleting changes the caller's list and leaves the other player's alone.
 */
import { FRIEND_TYPE, GAME_CODE } from '../../src/define';
import type { FriendData } from '../../src/protocols/records';
import { findRole } from '../crowd';
import { DEMO_ACCOUNTS } from '../demoAccounts';
import { kept } from '../kept';
import type { Player } from '../Player';
import { onSeed, serve } from '../serve';
import { roomRoleOf } from './role';

const { SUCCESS, ROLE_NOT_FIND_DB_ROLE, CANNOT_OPERATE_SELF } = GAME_CODE;
const { FRIEND_RELATION_EXIST, FRIEND_NOT_FRIEND, FRIEND_LIST_FULL } = GAME_CODE;
const { WHITE, BLACK } = FRIEND_TYPE;
/**
 * Friends and blocked players count together towards this limit.
 */
const MAX_FRIENDS = 100;

/** How each known player is listed, as a friend or as blocked, by his number. */
export const friends = kept('friends', (): Record<number, number> => ({}));

/**
 * It reads only the list of `player`. Whether `other` has blocked him in turn needs a second call
 * with the roles exchanged.
 */
export const hasBlocked = (player: Player, other: Player): boolean => friends(player)[other.uin] === BLACK;

/** Friends of the demo role: residents, who are online, and some of the crowd, who never are. */
const ACQUAINTANCES = {
  90001: WHITE,
  90002: WHITE,
  90004: WHITE,
  80001: WHITE,
  80002: WHITE,
  80004: WHITE,
  80011: BLACK,
};

// The demo roles know each other.
onSeed((player, kind) => {
  const demo = player.world.accounts.players.slice(0, DEMO_ACCOUNTS.length);
  if (!demo.includes(player)) return;
  // Each role fills only its own list, so two of them know each other once both are seeded.
  for (const other of demo) if (other !== player) friends(player)[other.uin] = WHITE;
  if (kind === 'demo') Object.assign(friends(player), ACQUAINTANCES);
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
    // Roles that the server played in an earlier run may no longer exist.
    const friend = findRole(player.world, Number(uin));
    // An empty array makes `flatMap` drop the entry from the reply, though it stays in the
    // player's list.
    return friend ? friendOf(friend, type) : [];
  }),
}));

serve('logic/friend/AddFriendData', ({ roleUin, friendType }, player) => {
  if (friendType !== WHITE && friendType !== BLACK) return GAME_CODE.INVALID_PARAM;
  const friend = findRole(player.world, roleUin);
  if (!friend) return ROLE_NOT_FIND_DB_ROLE;
  if (friend === player) return CANNOT_OPERATE_SELF;
  const known = friends(player);
  if (known[roleUin] === friendType) return FRIEND_RELATION_EXIST;
  // The limit holds for new entries only. With 100 entries a friend can still be changed to
  // blocked, since that adds none.
  if (!(roleUin in known) && Object.keys(known).length >= MAX_FRIENDS) return FRIEND_LIST_FULL;
  known[roleUin] = friendType;
  return { code: SUCCESS, friendData: friendOf(friend, friendType) };
});

serve('logic/friend/DeleteFriendData', ({ friendUin }, player) => {
  if (!(friendUin in friends(player))) return FRIEND_NOT_FRIEND;
  // The other player keeps his own entry for this one.
  delete friends(player)[friendUin];
  return SUCCESS;
});

serve('logic/role/SearchRoleData', ({ roleUin, searchName }, player) => {
  // An empty name finds nobody, so that a search by number alone doesn't bring up roles with an
  // empty name.
  const named = player.world.accounts.players.filter(({ role }) => searchName !== '' && role.roleName === searchName);
  // The set keeps a role from being listed twice when both its number and its name match. Several
  // roles may share the name, and all are returned.
  const found = new Set([findRole(player.world, roleUin) ?? [], named].flat());
  return { code: SUCCESS, arrRoomRoleDataList: [...found].map(roomRoleOf) };
});
