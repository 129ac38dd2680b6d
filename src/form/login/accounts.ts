/** The account that this device remembers, and the calls of the account screens. */
import { EventListener } from '../../core/EventListener';
import { local } from '../../core/local';
import { MathUtil } from '../../core/mathUtil';
import { SERVER_NOTIFY_CLIENT_FROM } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Reply, request } from '../../dialog/request';
import { type Button, type EditBox, isValid, type Label } from '../../engine';
import { http, type RememberedAccount } from '../../net/HttpUtil';
import { succeeded } from '../../net/success';
import { trimmed, ungrouped } from '../base/typed';

export const rememberedAccount = () => local.getGlobalData<RememberedAccount>('account');

/** The account name that was typed. Many are phone numbers, which people like to write with spaces. */
export function accountIn(box: EditBox | null): string {
  const number = ungrouped(box);
  return MathUtil.isValidChinesePhoneNumber(number) ? number : trimmed(box);
}

export const HALL_LOST = '连接服务器失败';

/** The enter key leads from one text box to the next, and presses the button after the last one. */
export function leadByEnter(boxes: readonly (EditBox | null)[], button: Button | null): void {
  boxes.forEach((box, i) => {
    box!.node.on('edit-return', () => {
      const next = boxes.slice(i + 1).find((other) => other!.node.activeInHierarchy);
      if (next) {
        next.edit();
        return;
      }
      // While a box is being edited, it covers every message.
      box!.finish();
      button!.node.emit('click');
    });
  });
}

/** Logs in. The welcome screen hears of it by an event, even when the form was closed meanwhile. */
export const logIn = (button: Button | null, accountName: string, password: string) =>
  request(button, () => http.ApiAccountLogin(accountName, password, 1), {
    // Who has closed the form may be playing by now.
    lost: () => (isValid(button) ? HALL_LOST : ''),
    granted: ({ token }) => token && EventListener.emit(SERVER_NOTIFY_CLIENT_FROM.LOGIN_SUCCESS, token),
  });

/**
 * For `lookAgain`, after a call that gives an account its password: whether the account has it now. Undefined if the
 * hall doesn't answer.
 */
export async function hasPassword(accountName: string, password: string): Promise<Reply | false | undefined> {
  const reply = await http.ApiAccountLogin(accountName, password, 1);
  if (!reply.isSucc) return undefined;
  return succeeded(reply) && { code: reply.res.code };
}

/** Has a code sent to the phone number that is the account's name. After that, the button is switched off. */
export function sendVerifyCode(accountName: string, type: number, button: Button, label: Label): Promise<unknown> {
  if (!accountName) return baseTips.openView('账号不能为空');
  if (!MathUtil.isValidChinesePhoneNumber(accountName)) return baseTips.openView('输入正确的手机号码');
  return request(button, () => http.ApiSendSmsVerifyCode(accountName, type), {
    lost: HALL_LOST,
    granted: () => baseTips.openView('发送成功,查收手机短信,验证1小时有效'),
    done() {
      button.interactable = false;
      label.text = '已发送';
    },
  });
}
