import { join } from '../../../sandbox/logic/guild/membership';
import { findGuild } from '../../../sandbox/logic/guild/state';
import type { Player } from '../../../sandbox/Player';
import { settle } from '../../../sandbox/room/residents';
import { MESSAGE_TYPE } from '../../../src/define';
import { roomClient } from '../../../src/net/RoomClient';
import type { ChatMessageData } from '../../../src/protocols/records';
import type { Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';

/** Enters a town in which the residents live, and lets the client know all of them. */
export async function amongResidents(account = 'demo', prepare?: (player: Player) => void) {
  const { me, town } = await inTown(account, (player) => {
    settle(player.world);
    // The guilds were founded before the residents came, so two of them join one here.
    const { world } = player;
    for (const uin of [90001, 90002]) join(findGuild(world, 1001)!, world.accounts.findPlayer(uin)!);
    prepare?.(player);
  });
  await me.finish(Promise.all(town.stateSystem.uins.map((uin) => roomClient.ApiGetRoomRoleDataByUin(uin))));
  return { me, town, resident: (uin: number) => me.player.world.accounts.findPlayer(uin)! };
}

/** Sends a line to the client without the checks of a server. */
export const pushLine = (me: Session, messageData: ChatMessageData) =>
  me.player.push('comm/notify/NotifyMessage', { messageData });

export const pushNotice = (me: Session, systemMessageData: ChatMessageData) =>
  me.player.push('comm/notify/NotifySystemMessage', { systemMessageData });

/** The tabs of the chat window. */
export const CHAT_TAB = { HALL: 0, GUILD: 1, TEAM: 2, SINGLE: 3, RECORD: 4 };

export async function speak(me: Session, text: string): Promise<void> {
  await me.type('inputText', text);
  await me.tap('sendBtn');
}

export interface Sender {
  uin: number;
  roleName: string;
}

/** Passes an invitation on without the checks of a server. */
export const invite = (me: Session, record: Partial<ChatMessageData>) =>
  me.player.push('comm/notify/NotifyInviteData', {
    systemMessageData: { message: '', messageType: MESSAGE_TYPE.TEAM_INVITE, ...record },
  });

export const inviteToTeam = (me: Session, { uin, roleName }: Sender) =>
  invite(me, { inviteUin: uin, roleName, desc: `${roleName}邀请你`, mapId: 10101, teamId: uin });

export const isAsked = (me: Session) => me.screens().includes('BaseTips');

/** Declines what the player is asked. A question takes no answer until he has seen it. */
export async function decline(me: Session): Promise<void> {
  await me.wait(0.5);
  await me.tap('取消');
}
