/** What the comm server passes on, and to whom. */
import { COMM_CANNEL, MESSAGE_TYPE } from '../../src/define';
import type { ChatMessageData } from '../../src/protocols/records';
import { hasBlocked } from '../logic/friend';
import type { Player } from '../Player';
import type { World } from '../World';

export type Line = Pick<ChatMessageData, 'message' | 'channel' | 'targetUin' | 'dictSendUin'>;

/** Whether a player receives a line. Those of the hall go to everybody, and a private one only to its receiver. */
export function isMeant({ uin }: Player, { channel, targetUin, dictSendUin = {} }: Line): boolean {
  if (channel === COMM_CANNEL.SINGLE) return uin === targetUin;
  return channel === COMM_CANNEL.HALL || Object.values(dictSendUin).some((uins) => uins.includes(uin));
}

export function say(speaker: Player, line: Line): void {
  const { uin, role, account, world } = speaker;
  const sender = { uin, roleName: role.roleName, accountId: account.accountId, logicGroupId: role.groupId };
  const hearers = world.online('comm').filter((other) => isMeant(other, line) && !hasBlocked(other, speaker));
  world.push(hearers, 'comm/notify/NotifyMessage', {
    messageData: { ...line, ...sender, messageType: MESSAGE_TYPE.HALL, sendTime: world.now() },
  });
}

/** Sends a notice to everybody. A prop or a star level decides how it looks. */
export function announce(world: World, notice: Pick<ChatMessageData, 'message' | 'prop' | 'level'>): void {
  world.push(world.online('comm'), 'comm/notify/NotifySystemMessage', {
    systemMessageData: { ...notice, messageType: MESSAGE_TYPE.NOTICE },
  });
}

export function announceLogin(player: Player, equipIds = player.wornEquips.map((equip) => equip.itemId)): void {
  const { uin, level, role, world } = player;
  const others = world.online('comm').filter((other) => other !== player && !hasBlocked(other, player));
  world.push(others, 'comm/notify/NotifySystemMessage', {
    systemMessageData: {
      messageType: MESSAGE_TYPE.ROLE_LOGIN,
      message: '',
      uin,
      level,
      equipIds,
      roleName: role.roleName,
      logicGroupId: role.groupId,
    },
  });
}
