import { FRIEND_TYPE, MARRY_STATUS } from '../define';
import type { ChatMessageData, MailData } from '../protocols/records';
import { roleServerData } from './roleServerData';

/** The fields by which a line, an invitation, a proposal or a letter names its sender. */
type Sent = Partial<
  Pick<ChatMessageData, 'uin' | 'inviteUin' | 'roleName' | 'marryStatus'> & Pick<MailData, 'senderUin'>
>;

/**
 * Whether somebody on the player's black list has sent this. Then the player is neither asked nor shown anything. A
 * wedding to which he has agreed still goes on.
 */
export function isFromBlocked({ senderUin, inviteUin, uin, roleName, marryStatus }: Sent): boolean {
  if (marryStatus && marryStatus !== MARRY_STATUS.REQUEST_MARRY) return false;
  const sender = senderUin ?? inviteUin ?? uin;
  if (sender !== undefined) return roleServerData.getFriendDataByUin(sender)?.friendType === FRIEND_TYPE.BLACK;
  // An invitation to a guild has only the name of its sender.
  return roleServerData.getFriendDataListByType(FRIEND_TYPE.BLACK).some(({ friendName }) => friendName === roleName);
}
