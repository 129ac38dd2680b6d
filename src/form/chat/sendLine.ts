/** Sends a message of the player to others. */
import { MathUtil } from '../../core/mathUtil';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { accountServerData } from '../../data/accountServerData';
import { battleServerData } from '../../data/battleServerData';
import { gameServerData } from '../../data/gameServerData';
import { guildServerData } from '../../data/guildServerData';
import { propServerData } from '../../data/propServerData';
import { isPunished } from '../../data/punishment';
import { roleServerData } from '../../data/roleServerData';
import { COMM_CANNEL, GAME_CODE, GAME_PROP_ID, MESSAGE_TYPE, PUNISH_METHOD_TYPE } from '../../define';
import { baseTips } from '../../dialog/messageBox';
import { refusalText, request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import type { Component } from '../../engine';
import { commClient } from '../../net/CommClient';
import { logicClient } from '../../net/LogicClient';
import { succeeded } from '../../net/success';
import type { ChatMessageData } from '../../protocols/records';

export const LOUDSPEAKER = MathUtil.hex2int(GAME_PROP_ID.LOUDSPEAKER);
/** Players above this level need a loudspeaker to write in the hall. */
const FREE_HALL_LEVEL = 40;

/** Who will receive a message, or a text that tells why nobody can. */
type Address = Pick<ChatMessageData, 'dictSendUin' | 'targetUin'> | string;

const ADDRESSES: Record<string, (targetUin: number) => Address> = {
  [COMM_CANNEL.HALL]() {
    const isFree = roleServerData.getCurrentRoleLevel() <= FREE_HALL_LEVEL;
    return isFree || propServerData.getPropDataById(LOUDSPEAKER).propsCount > 0 ? {} : '大喇叭不足';
  },
  [COMM_CANNEL.GUILD]() {
    const guild = guildServerData.getGuildData();
    if (!guild) return '未加入公会';
    const members = guildServerData.getGuildMemberList().map(({ roleUin }) => roleUin);
    return { dictSendUin: { [guild.guildId]: members.filter((uin) => roleServerData.getRoomRoleDataByUin(uin)) } };
  },
  [COMM_CANNEL.TEAM]() {
    const team = battleServerData.getTeamData();
    return team ? { dictSendUin: { [team.teamId]: team.arrTeamStatusList.map(({ uin }) => uin) } } : '未创建队伍';
  },
  [COMM_CANNEL.SINGLE]: (targetUin) => (targetUin ? { targetUin } : '请选择私聊对象'),
};

/** The record to send. Undefined if the message can't be sent; the player has then been told what he needs to know. */
export function composeLine(channel: string, message: string, toUin = 0): ChatMessageData | undefined {
  const role = roleServerData.getRoleData();
  const group = accountServerData.getCurrentGroup();
  if (role && isPunished(role, PUNISH_METHOD_TYPE.PROHIBITION))
    return void baseTips.show({ text: role.punishComment || refusalText(GAME_CODE.FORBID_CHAT), kind: 'danger' });
  if (!message || !role || !group) return;
  const address = ADDRESSES[channel]!(toUin);
  if (typeof address === 'string') return void slideTips.addTips(address);
  const { uin, accountId, roleName } = role;
  return {
    uin,
    accountId,
    roleName,
    channel,
    logicGroupId: group.logicGroupId,
    sendTime: systemTimeMgr.systemTime,
    targetId: '',
    targetUin: 0,
    message,
    dictSendUin: {},
    messageType: MESSAGE_TYPE.HALL,
    ...address,
  };
}

/** Whether only the player himself would read this line to his guild. */
export const isForHimself = ({ channel, dictSendUin = {} }: ChatMessageData): boolean =>
  channel === COMM_CANNEL.GUILD && Object.values(dictSendUin).flat().length === 1;

interface Sender {
  /** Shows a message that the server doesn't send back to its author. */
  show(line: ChatMessageData): unknown;
  /** Called when the server has accepted the message. The screen may be closed by then. */
  accepted?(): unknown;
  /** Called when the server has refused the message or has not answered. */
  failed?(): unknown;
}

let latest: Promise<unknown> = Promise.resolve();

/** Makes the call after all earlier ones: servers refuse a call while they are still working on the same one. */
function afterOthers<T>(call: () => Promise<T>): Promise<T> {
  const reply = latest.then(call);
  latest = reply.catch(() => {});
  return reply;
}

/**
 * Sends a message. `guard` is disabled until the comm server answers; without one, the player may send the next message
 * meanwhile. Returns whether the message was recorded.
 */
export async function sendLine(guard: Component | null, line: ChatMessageData, sender: Sender): Promise<boolean> {
  const { show, accepted, failed } = sender;
  if (!commClient.connected) {
    show({ ...line, message: '系统维护中' });
    failed?.();
    return false;
  }
  // Noted here, because the message must be recorded even if its screen has closed meanwhile.
  let isAccepted = false;
  await request(guard, () => afterOthers(() => commClient.ApiSendChat({ messageData: line })), {
    as: 'toast',
    lost: null,
    granted() {
      isAccepted = true;
      accepted?.();
    },
  });
  if (!isAccepted) {
    failed?.();
    return false;
  }
  const recorded = await afterOthers(() => logicClient.ApiRecordChatData(line));
  if (!recorded || !succeeded(recorded)) return false;
  // A private line goes only to its receiver.
  if (line.channel === COMM_CANNEL.SINGLE) {
    gameServerData.setChatMessageDataList(line);
    show(line);
  }
  return true;
}
