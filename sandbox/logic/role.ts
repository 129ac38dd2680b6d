import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { MathUtil } from '../../src/core/mathUtil';
import { EQUIP_POS_TYPE, GAME_CODE, GAME_PROP_ID, PLAYER_BASE_EQUIP_ID, ROLE_GANDER_TYPE } from '../../src/define';
import type { RoomRoleData } from '../../src/protocols/records';
import type { Player } from '../Player';
import { placeOf } from '../room/town';
import { serve } from '../serve';
import { guildBadgeOf } from './guild/state';
import { countUse } from './item';

const { SUCCESS, PROP_NOT_ENOUGH, ROLE_NAME_LONG_LOW, ROLE_NAME_IS_EXIST, ROLE_NOT_FIND_DB_ROLE } = GAME_CODE;

const RENAME_CARD = MathUtil.hex2int(GAME_PROP_ID.ROLE_CHANGE_NAME);
const MAX_NAME = 16;
/** A first and a last name have five characters together: the plate under a figure cuts off a sixth. */
const FIRST_NAMES = ['爱笑', '勤快', '贪吃', '机灵', '淡定', '热辣'];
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
  ...guildBadgeOf(player),
  accountId: player.account.accountId,
  ...placeOf(player),
});

/** The model of the player's costume, or of the one that everybody has. */
export function costumeOf({ wornEquips, role }: Player): string {
  const { BOY, GIRL } = PLAYER_BASE_EQUIP_ID;
  const worn = wornEquips.map(({ itemId }) => MathUtil.dec2hex(itemId));
  const costume = worn.find((id) => analysesCardConfig.getModelInfoByID(id)?.pos === EQUIP_POS_TYPE.COSTUME);
  return costume ?? (role.sirdarId === ROLE_GANDER_TYPE.BOY ? BOY : GIRL);
}

serve('logic/role/GetRoomRoleDataByUin', ({ roleUin }, player) => {
  const found = player.world.accounts.findPlayer(roleUin);
  // A player who has never logged in gets his first belongings now.
  found?.unpack();
  return found ? { code: SUCCESS, roomRoleData: roomRoleOf(found) } : ROLE_NOT_FIND_DB_ROLE;
});

serve('logic/role/RandomRoleName', () => ({ code: SUCCESS, randomName: pick(FIRST_NAMES) + pick(LAST_NAMES) }));

serve('logic/role/ChangeRoleName', ({ roleName }, player) => {
  const name = roleName.trim();
  if (name.length < 2 || name.length > MAX_NAME) return ROLE_NAME_LONG_LOW;
  if (player.world.accounts.players.some(({ role }) => role.roleName === name)) return ROLE_NAME_IS_EXIST;
  if (!player.takeProp(RENAME_CARD, 1)) return PROP_NOT_ENOUGH;
  countUse(player, RENAME_CARD);
  player.role.roleName = name;
  player.push('logic/notify/NotifyRoleData', { roleData: player.role });
  return SUCCESS;
});
