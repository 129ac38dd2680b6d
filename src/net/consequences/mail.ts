/*
 * Marks for each mail call whether it spends something, which here only sending a mail does.
 */
import type { Rows } from './consequence';

export const mail: Rows<'mail'> = {
  DeleteMailDataById: { spends: false },
  DeleteMailOutboxById: { spends: false },
  GetMailAffixById: { spends: false },
  GetMailOutboxAffixById: { spends: false },
  ReadMailDataById: { spends: false },
  ReadMailOutboxById: { spends: false },
  SendMailData: { spends: true },
};
