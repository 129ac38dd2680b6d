/*
 * Describes every kind of chat line with one flat record in place of a record per kind. Only
 * `message` and `messageType` are required, so code must look at `messageType` and then still
 * allow for an absent field. `prop` is declared with `any()`, so its type says nothing about its
 * shape.
 */
import { any, f, list, mapByNumber, num, opt, record, text, type ValueOf } from '../schema';

/** A line of chat, a notice or an invitation. `messageType` decides which fields are set. */
export const ChatMessageData = record(
  opt('uin', num),
  opt('accountId', text),
  opt('roleName', text),
  opt('channel', text),
  opt('logicGroupId', num),
  opt('sendTime', num),
  opt('targetId', text),
  opt('targetUin', num),
  f('message', text),
  opt('dictSendUin', mapByNumber(list(num))),
  f('messageType', num),
  opt('filePath', text),
  opt('fileId', text),
  opt('equipIds', list(num)),
  opt('uniqueId', num),
  opt('bossCount', num),
  opt('guildName', text),
  opt('guildId', num),
  opt('desc', text),
  opt('mapId', num),
  opt('teamId', num),
  opt('inviteUin', num),
  opt('marryStatus', num),
  opt('mateUin', num),
  opt('mateRoleName', text),
  opt('weddingNotice', text),
  opt('level', num),
  opt('prop', any()),
);
export type ChatMessageData = ValueOf<typeof ChatMessageData>;
