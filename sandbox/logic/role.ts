import { MathUtil } from '../../src/core/mathUtil';
import { FRIEND_TYPE, GAME_CODE, GAME_PROP_ID } from '../../src/define';
import type { FriendData, RoomRoleData } from '../../src/protocols/records';
import { DEMO_ACCOUNTS } from '../demoAccounts';
import { kept } from '../kept';
import type { Player } from '../Player';
import { placeOf } from '../room';
import { serve } from '../serve';

const { SUCCESS, PROP_NOT_ENOUGH, ROLE_NAME_LONG_LOW, ROLE_NAME_IS_EXIST, ROLE_NOT_FIND_DB_ROLE } = GAME_CODE;
const { FRIEND_RELATION_EXIST, FRIEND_NOT_FRIEND, CANNOT_OPERATE_SELF, FRIEND_LIST_FULL } = GAME_CODE;

const MAX_NAME = 16;
const MAX_FRIENDS = 100;
const FIRST_NAMES = ['爱笑的', '勤快的', '贪吃的', '机灵的', '淡定的', '热辣的'];
const LAST_NAMES = ['小汤圆', '大锅盖', '葱油饼', '豆沙包', '铁汤勺', '糖葫芦'];
const pick = (names: string[]) => names[Math.floor(Math.random() * names.length)]!;

/** A role as others see it, wherever it is. */
export const roomRoleOf = (player: Player): RoomRoleData => ({
  uin: player.uin,
  level: player.level,
  vip: player.vip,
  equipIds: player.wornEquips.map((equip) => equip.itemId),
  name: player.role.roleName,
  sirdarId: player.role.sirdarId,
  petId: 0,
  guildId: 0,
  guildName: '',
  accountId: player.account.accountId,
  ...placeOf(player),
});

serve('logic/role/GetRoomRoleDataByUin', ({ roleUin }, player) => {
  const found = player.world.accounts.findPlayer(roleUin);
  return found ? { code: SUCCESS, roomRoleData: roomRoleOf(found) } : ROLE_NOT_FIND_DB_ROLE;
});

serve('logic/role/SearchRoleData', ({ roleUin, searchName }, player) => {
  const { accounts } = player.world;
  const found = accounts.players.filter(
    ({ uin, role }) => uin === roleUin || (searchName !== '' && role.roleName === searchName),
  );
  return { code: SUCCESS, arrRoomRoleDataList: found.map(roomRoleOf) };
});

serve('logic/role/RandomRoleName', () => ({ code: SUCCESS, randomName: pick(FIRST_NAMES) + pick(LAST_NAMES) }));

serve('logic/role/ChangeRoleName', ({ roleName }, player) => {
  const name = roleName.trim();
  if (name.length < 2 || name.length > MAX_NAME) return ROLE_NAME_LONG_LOW;
  if (player.world.accounts.players.some(({ role }) => role.roleName === name)) return ROLE_NAME_IS_EXIST;
  if (!player.takeProp(MathUtil.hex2int(GAME_PROP_ID.ROLE_CHANGE_NAME), 1)) return PROP_NOT_ENOUGH;
  player.role.roleName = name;
  player.push('logic/notify/NotifyRoleData', { roleData: player.role });
  return SUCCESS;
});

/** Friends with their kind. The demo roles know each other. */
const friends = kept(({ uin, world }: Player) => {
  const demo = world.accounts.players.slice(0, DEMO_ACCOUNTS.length).map((player) => player.uin);
  return new Map<number, number>(
    demo.includes(uin) ? demo.filter((other) => other !== uin).map((other) => [other, FRIEND_TYPE.WHITE]) : [],
  );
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
  arrFriendDataList: [...friends(player)].map(([uin, type]) => friendOf(player.world.accounts.findPlayer(uin)!, type)),
}));

serve('logic/friend/AddFriendData', ({ roleUin, friendType }, player) => {
  const friend = player.world.accounts.findPlayer(roleUin);
  if (!friend) return ROLE_NOT_FIND_DB_ROLE;
  if (friend === player) return CANNOT_OPERATE_SELF;
  const known = friends(player);
  if (known.get(roleUin) === friendType) return FRIEND_RELATION_EXIST;
  if (known.size >= MAX_FRIENDS) return FRIEND_LIST_FULL;
  known.set(roleUin, friendType);
  return { code: SUCCESS, friendData: friendOf(friend, friendType) };
});

serve('logic/friend/DeleteFriendData', ({ friendUin }, player) =>
  friends(player).delete(friendUin) ? SUCCESS : FRIEND_NOT_FRIEND,
);

serve('logic/map/GetMapDataByUin', ({ uin }, player) => ({
  code: SUCCESS,
  distMapDatas: Object.fromEntries(player.world.accounts.findPlayer(uin)?.maps ?? []),
}));
