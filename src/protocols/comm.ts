import { bindFields, code } from './fields';
import { ChatMessageData } from './records';
import { api, f, msg } from './schema';

/** The calls and messages of the comm server, for chat, notices and invitations. */
export const comm = {
  CommBind: api(6, bindFields, [code]),
  EntryComm: api(7, bindFields, [code]),
  chat: {
    HistoryChat: api(0, [], [code]),
    SendChat: api(1, [f('messageData', ChatMessageData)], [code]),
  },
  notify: {
    NotifyInviteData: msg(2, [f('systemMessageData', ChatMessageData)]),
    NotifyMessage: msg(3, [f('messageData', ChatMessageData)]),
    NotifyRoleLogin: msg(4, []),
    NotifySystemMessage: msg(5, [f('systemMessageData', ChatMessageData)]),
  },
};
