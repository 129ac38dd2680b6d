/** Describes other players with the records that the town uses for them. Players in the town count as online. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { MathUtil } from '../../core/mathUtil';
import { guildServerData } from '../../data/guildServerData';
import { roleServerData } from '../../data/roleServerData';
import { EQUIP_POS_TYPE, MESSAGE_TYPE } from '../../define';
import { ownLook, roomClient } from '../../net/RoomClient';
import type { ChatMessageData, FriendData, GuildMember, RoomRoleData } from '../../protocols/records';
import type { RoleLook } from '../base/rows/RoleRow';

/** What players outside the town are shown in, since their own clothes are not known. */
const ABSENT_EQUIP_IDS = [0x14d06820];

const NOBODY: RoomRoleData = {
  uin: 0,
  name: '',
  accountId: '',
  sirdarId: 0,
  level: 1,
  vip: 0,
  equipIds: [],
  petId: 0,
  guildId: 0,
  guildName: '',
  channelId: 0,
  positionX: 0,
  positionY: 0,
  direction: 0,
};

const inTown = (uin: number) => roleServerData.getRoomRoleDataByUin(uin);

/** Undefined for a player whom the client doesn't know. */
export const nameOf = (uin: number): string | undefined =>
  inTown(uin)?.name ??
  roleServerData.getFriendDataByUin(uin)?.friendName ??
  guildServerData.getGuildMemberByUin(uin)?.roleName;

export const roleOfFriend = (friend: FriendData): RoomRoleData => ({
  ...NOBODY,
  uin: friend.friendUin,
  name: friend.friendName,
  sirdarId: friend.friendSirdarId,
  level: friend.friendLevel,
  vip: friend.friendVipLevel,
  equipIds: inTown(friend.friendUin)?.equipIds ?? [],
});

export const roleOfMember = ({ roleUin: uin, roleName, sirdarId, roleLevel, vipLevel }: GuildMember): RoomRoleData =>
  inTown(uin) ?? { ...NOBODY, uin, name: roleName, sirdarId, level: roleLevel, vip: vipLevel };

/** What a `RoleRow` shows: the player with his id, and whether he is online. */
export function rowLookOf({ uin, name, level, vip, sirdarId }: RoomRoleData): RoleLook {
  const present = inTown(uin);
  const equipIds = present?.equipIds ?? ABSENT_EQUIP_IDS;
  return { name, level, vip, sirdarId, equipIds, note: `ID:${uin}`, isOnline: present !== undefined };
}

export const titleAmong = (equipIds: readonly number[] = []) =>
  equipIds
    .map((equipId) => analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(equipId)))
    .find((model) => model?.pos === EQUIP_POS_TYPE.TITLE);

/** The sender of each message. He is fetched only once, even if the player scrolls to the message several times. */
const senders = new WeakMap<ChatMessageData, Promise<RoomRoleData>>();

export async function lookOfSender(line: ChatMessageData): Promise<RoomRoleData> {
  if (!senders.has(line)) senders.set(line, findInTown(line.uin));
  const sender = await senders.get(line)!;
  if (line.messageType !== MESSAGE_TYPE.ROLE_LOGIN) return sender;
  return { ...sender, level: line.level ?? sender.level, equipIds: line.equipIds ?? sender.equipIds };
}

async function findInTown(uin = 0): Promise<RoomRoleData> {
  if (uin && !inTown(uin) && roomClient.connected) await roomClient.ApiGetRoomRoleDataByUin(uin);
  const record = inTown(uin) ?? NOBODY;
  // The town doesn't know a new level or new clothes until the player is back from his battle. The client does.
  return uin === roleServerData.getCurrentUin() ? { ...record, ...ownLook() } : record;
}
