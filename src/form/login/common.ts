/** What the account screens share: the remembered account, their calls, and their looks. */
import { button, editBox, HEADING, text } from '../../components/kit';
import { EventListener } from '../../core/EventListener';
import { local } from '../../core/local';
import { MathUtil } from '../../core/mathUtil';
import { SERVER_NOTIFY_CLIENT_FROM } from '../../define/constant';
import type { Bound, Button, EditBox, Entry, Label, Ui } from '../../engine';
import { http, type RememberedAccount } from '../../net/HttpUtil';
import { baseTips } from '../tips/BaseTips';
import { request } from '../tips/request';

export const rememberedAccount = () => local.getGlobalData<RememberedAccount>('account');

export const trimmed = (box: EditBox | null): string => box!.text.trim();

export const HALL_LOST = '连接服务器失败';

/** Enter leads from box to box, and from the last one to the button. */
export function leadByEnter(boxes: readonly (EditBox | null)[], button: Button | null): void {
  boxes.forEach((box, i) => {
    box!.node.on('edit-return', () => {
      const next = boxes.slice(i + 1).find((other) => other!.node.activeInHierarchy);
      if (next) {
        next.edit();
        return;
      }
      // What is being edited lies over every message.
      box!.finish();
      button!.node.emit('click');
    });
  });
}

/** Tells the welcome screen of a login, also when the form was closed meanwhile. */
export const logIn = (button: Button | null, accountName: string, password: string) =>
  request(button, () => http.ApiAccountLogin(accountName, password, 1), {
    lost: HALL_LOST,
    granted: ({ token }) => EventListener.emit(SERVER_NOTIFY_CLIENT_FROM.LOGIN_SUCCESS, token),
  });

/** Has a code sent to the phone that serves as the account's name; the button has then done its work. */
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

interface FieldOptions {
  caption: string;
  placeholder?: string;
  y: number;
  width?: number;
  password?: boolean;
  autocomplete?: string;
}

/** A named text box. */
export const field = <C>(ui: Ui<C>, name: Bound<C, EditBox>, options: FieldOptions): Entry => {
  const { caption, y, width = 320, ...rest } = options;
  return ui.plain({ at: [0, y] }, [
    text(ui, caption, { ...HEADING, anchor: [1, 0.5], at: [-140, 0] }),
    editBox(ui, name, { width, at: [-124 + width / 2, 0], ...rest }),
  ]);
};

/** The box for the code of a text message, with the button that asks for one. */
export const codeField = <C>(
  ui: Ui<C>,
  box: Bound<C, EditBox>,
  sendButton: Bound<C, Button>,
  sendLabel: Bound<C, Label>,
): Entry[] => [
  field(ui, box, { caption: '验证码:', placeholder: '请输入验证码', width: 180, y: 0 }),
  button(ui, sendButton, {
    text: '发送验证码',
    textName: sendLabel,
    look: 's',
    kind: 'secondary',
    width: 126,
    at: [134, 0],
  }),
];
