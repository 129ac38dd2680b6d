/** Chat, and who comes online. */
import { COMM_CANNEL, GAME_CODE, MESSAGE_TYPE } from '../../src/define';
import type { ChatMessageData } from '../../src/protocols/records';
import { bindPlayer, bindTo } from '../accounts';
import type { Player } from '../Player';
import { serve, serveAnyone } from '../serve';

const { SUCCESS, AUTH_CHECK_TOKEN_ERROR, CHAT_TOO_LONG, PLAYER_IS_OFFLINE } = GAME_CODE;
const MAX_MESSAGE = 500;

serveAnyone('comm/CommBind', bindTo('comm'));

serveAnyone('comm/EntryComm', ({ token, uin }, caller, later) => {
  const wasOnline = caller.connection?.server === 'comm';
  const player = bindPlayer(caller, 'comm', token, uin);
  if (!player) return AUTH_CHECK_TOKEN_ERROR;
  if (!wasOnline) later(() => announce(player));
  return SUCCESS;
});

function announce(player: Player): void {
  const others = player.world.online('comm').filter((other) => other !== player);
  player.world.push(others, 'comm/notify/NotifySystemMessage', {
    systemMessageData: {
      messageType: MESSAGE_TYPE.ROLE_LOGIN,
      message: '',
      uin: player.uin,
      roleName: player.role.roleName,
      logicGroupId: player.role.groupId,
      equipIds: player.wornEquips.map((equip) => equip.itemId),
    },
  });
}

serve('comm/chat/SendChat', ({ messageData }, player, later) => {
  if (messageData.message.length > MAX_MESSAGE) return CHAT_TOO_LONG;
  const { uin, role, account, world } = player;
  const sender = { uin, roleName: role.roleName, accountId: account.accountId, logicGroupId: role.groupId };
  const message = { ...messageData, ...sender, sendTime: world.now() };
  const receivers = world.online('comm').filter((other) => other === player || isMeant(other, message));
  if (message.channel === COMM_CANNEL.SINGLE && receivers.length < 2) return PLAYER_IS_OFFLINE;
  later(() => world.push(receivers, 'comm/notify/NotifyMessage', { messageData: message }));
  return SUCCESS;
});

/** The hall hears everything; other channels name who is to hear. */
function isMeant({ uin }: Player, { channel, targetUin, dictSendUin }: ChatMessageData): boolean {
  if (channel === COMM_CANNEL.SINGLE) return uin === targetUin;
  if (channel === COMM_CANNEL.GUILD || channel === COMM_CANNEL.TEAM) {
    return Object.values(dictSendUin ?? {}).some((uins) => uins.includes(uin));
  }
  return true;
}
