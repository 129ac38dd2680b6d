/*
 * Defines two matching sets of calls, one for received mail and one for the outbox, which share
 * the `MailData` record.
 */
import { awards, code } from '../fields';
import { MailData } from '../records';
import { api, f, list, num, opt } from '../schema';

/**
 * Both sets take a plain number as `mailId`, so the compiler won't notice when an id from one box
 * goes to a call for the other.
 */
export const mail = {
  DeleteMailDataById: api(315, [f('mailId', num)], [code]),
  DeleteMailOutboxById: api(316, [f('mailId', num)], [code]),
  GetMailAffixById: api(317, [f('mailId', num)], [code, awards]),
  GetMailDataListByUin: api(318, [f('uin', num)], [code, opt('arrMailDataList', list(MailData))]),
  GetMailOutboxAffixById: api(319, [f('mailId', num)], [code, awards]),
  GetMailOutboxListByUin: api(320, [f('uin', num)], [code, opt('arrMailOutboxList', list(MailData))]),
  ReadMailDataById: api(321, [f('mailId', num)], [code]),
  ReadMailOutboxById: api(322, [f('mailId', num)], [code]),
  SendMailData: api(323, [f('mailData', MailData)], [code]),
};
