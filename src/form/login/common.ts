/** What the account screens share: the remembered account, their refusals, and their looks. */
import { button, editBox, HEADING, text } from '../../components/kit';
import { analysesConfig } from '../../config/analysesConfig';
import { EventListener } from '../../core/EventListener';
import { local } from '../../core/local';
import { MathUtil } from '../../core/mathUtil';
import { GAME_CODE } from '../../define';
import { SERVER_NOTIFY_CLIENT_FROM } from '../../define/constant';
import type { Bound, Button, EditBox, Entry, Label, Ui } from '../../engine';
import { http, type RememberedAccount } from '../../net/HttpUtil';
import type { CallResult } from '../../net/rpc/frames';
import { baseTips } from '../tips/BaseTips';

export const rememberedAccount = () => local.getGlobalData<RememberedAccount>('account');

export const trimmed = (box: EditBox | null): string => box!.text.trim();

/** The reply of a successful call. Everything else is told to the player, who may try again. */
export function accepted<T extends { code: number }>(reply: CallResult<T>): T | null {
  if (reply.isSucc && reply.res.code === GAME_CODE.SUCCESS) return reply.res;
  baseTips.openView(reply.isSucc ? `${analysesConfig.getCodeById(reply.res.code)} ` : '连接服务器失败');
  return null;
}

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

/** Whether the welcome screen could be told that the player has logged in. */
export async function logIn(accountName: string, password: string): Promise<boolean> {
  const reply = accepted(await http.ApiAccountLogin(accountName, password, 1));
  if (reply) EventListener.emit(SERVER_NOTIFY_CLIENT_FROM.LOGIN_SUCCESS, reply.token);
  return reply !== null;
}

/** Has a code sent to the phone that serves as the account's name; the button has then done its work. */
export async function sendVerifyCode(accountName: string, type: number, button: Button, label: Label): Promise<void> {
  if (!accountName) baseTips.openView('账号不能为空');
  else if (!MathUtil.isValidChinesePhoneNumber(accountName)) baseTips.openView('输入正确的手机号码');
  else if (accepted(await http.ApiSendSmsVerifyCode(accountName, type))) {
    baseTips.openView('发送成功,查收手机短信,验证1小时有效');
    button.interactable = false;
    label.text = '已发送';
  }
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
