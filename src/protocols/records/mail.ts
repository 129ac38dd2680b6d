import { f, num, record, text, type ValueOf } from '../schema';

/** `awardData` contains the attachments as JSON text; it is empty if there are none. */
export const MailData = record(
  f('mailId', num),
  f('uin', num),
  f('receiveName', text),
  f('senderUin', num),
  f('senderName', text),
  f('mailType', num),
  f('readFlag', num),
  f('affixFlag', num),
  f('subject', text),
  f('text', text),
  f('awardData', text),
  f('messageId', num),
  f('peerUid', num),
  f('money', num),
  f('coin', num),
  f('expireTime', num),
  f('buildTime', text),
);
export type MailData = ValueOf<typeof MailData>;
