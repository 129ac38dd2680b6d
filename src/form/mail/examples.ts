/*
 * Opens the mail screen in several states for the gallery. Each entry goes through `tab`, which
 * opens the form and picks a menu item. Two entries then go on to act on the open form by calling
 * its own handlers, as a choice of the player would.
 */
import { formMgr } from '../../core/formMgr';
import { MAIL_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';
import type { PropGrid } from '../base/PropGrid';

async function tab(index: number) {
  const form = (await formMgr.openFormPath(FormPath.MAIL_FORM))!;
  // Index 0 makes no call, so the form stays on the tab that it opens with.
  if (index) await form.onClickMenuItem(index);
  return form;
}

export default {
  MailForm: () => tab(0),
  async 'MailForm.paid'() {
    const { mailList } = await tab(0);
    const row = mailList.getItemGridByIndex(
      mailList.arrItemGridDatas.findIndex(({ mailType }) => mailType === MAIL_TYPE.TRADE),
    );
    await row?.callBack?.(row, row.itemData);
  },
  'MailForm.sent': () => tab(1),
  async 'MailForm.writing'() {
    const composer = (await tab(2)).mailSend!;
    const cell = composer.propsScrollList.getItemGridByIndex<PropGrid>(0)!;
    composer.mailSelectRoleData({ name: '锅铲侠', uin: 10002 });
    composer.onClickPropGridEvent(cell, cell.itemData!);
  },
  'MailForm.empty': { account: 'fresh', show: () => tab(0) },
} satisfies Examples;
