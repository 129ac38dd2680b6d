/*
 * Opens the two phone forms on a headless stage and checks what they show, send and say. Calls to
 * the server end in a stub, which answers the question for a code from `outstanding` and records
 * the other requests in `asked`; tips land in `toasts`. A test sets the bound number and
 * `outstanding` first and opens the form afterwards, since both decide what the form shows.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { formMgr } from '../../src/core/formMgr';
import { local } from '../../src/core/local';
import { roleServerData } from '../../src/data/roleServerData';
import { GAME_CODE } from '../../src/define';
import type { Button } from '../../src/engine';
import { play, tap, type } from '../../src/engine/headless';
import { BindPhoneForm } from '../../src/form/phone/BindPhoneForm';
import { VerifyCodeForm } from '../../src/form/phone/VerifyCodeForm';
import { slideTips } from '../../src/form/tips/slideTips';
import { logicClient } from '../../src/net/LogicClient';
import { openStage } from '../core/stage';

const NUMBER = '13800138000';
/** What the server says to the question for a code: its reply, or nothing. */
let outstanding: { verifyCode?: string } | null = {};
/**
 * Routes are kept without their common beginning: 'logic/game/RequestSendSmsVerifyCode' becomes
 * 'SendSmsVerifyCode'.
 */
let asked: [route: string, request: object][] = [];
const toasts: unknown[] = [];

beforeAll(async () => {
  for (const name of ['log', 'warn'] as const) vi.spyOn(console, name).mockReturnValue();
  vi.spyOn(slideTips, 'addTips').mockImplementation((text) => toasts.push(text));
  await openStage();
  // The question for an outstanding code is never recorded, and it fails when `outstanding` is
  // null. Every other route succeeds even then, as spreading null adds nothing.
  vi.spyOn(logicClient, 'call').mockImplementation(async (route, request) => {
    if (route !== 'logic/game/GetPhoneVerifyCode') asked.push([route.replace('logic/game/Request', ''), request]);
    else if (!outstanding) return { isSucc: false, err: {} } as never;
    return { isSucc: true, res: { code: GAME_CODE.SUCCESS, ...outstanding } } as never;
  });
  local.setGlobalData('deviceId', 'd1');
});

// `outstanding` is not reset here, so each test has to set it before it opens a form.
beforeEach(() => {
  formMgr.destroyAllForm();
  asked = [];
  toasts.length = 0;
});

/**
 * An empty string stands for a player who has bound no number.
 */
const bind = (phoneNumber: string) => roleServerData.setRoleData({ uin: 1, phoneNumber } as never);
/**
 * The short play after the tap lets the form's answer to it run before the test looks at the
 * outcome.
 */
const press = async (button: Button | null) => {
  tap(button!.node);
  await play(0.1);
};

// A bound number always leaves the way to unbind. Without one, a failed question (null) leaves no
// button at all, {} offers to send a code and a code already sent offers to bind.
it.each([
  ['', {}, '绑定手机', 'send'],
  ['', { verifyCode: '1' }, '绑定手机', 'bind'],
  [NUMBER, {}, '解除绑定', 'unbind send'],
  [NUMBER, { verifyCode: '1' }, '解除绑定', 'unbind'],
  ['', null, '绑定手机', ''],
  [NUMBER, null, '解除绑定', 'unbind'],
])('opens for the number "%s" and the code %o', async (phoneNumber, code, title, buttons) => {
  bind(phoneNumber);
  outstanding = code;
  const form = (await formMgr.openForm(BindPhoneForm))!;
  const shown = { unbind: form.unbindBtn, send: form.sendBtn, bind: form.bindBtn };
  expect(form.titleLabel!.text).toBe(title);
  expect(form.phoneEditBox!.text).toBe(phoneNumber);
  expect(form.phoneEditBox!.enabled).toBe(!phoneNumber);
  // The names come in the order of `shown`, so two active buttons read 'unbind send' and never the
  // other way round.
  const active = Object.entries(shown).filter(([, button]) => button!.node.active);
  expect(active.map(([name]) => name).join(' ')).toBe(buttons);
});

it('binds the number that the code was sent to', async () => {
  bind('');
  outstanding = {};
  const form = (await formMgr.openForm(BindPhoneForm))!;
  // A lone space counts as empty. The other three are wrong: 11 digits with a bad beginning, only
  // 10 digits, and dashes between them. None of the four leads to a request.
  for (const text of [' ', '12800138000', '1380013800', '138-0013-8000']) {
    type(form.phoneEditBox!.node, text);
    await press(form.sendBtn);
  }
  // splice empties the list as it reads it, so the check at the end sees only later toasts.
  expect(toasts.splice(0)).toEqual(['手机号码不能为空', ...Array(3).fill('手机号码不正确')]);
  type(form.phoneEditBox!.node, ` ${NUMBER} `);
  await press(form.sendBtn);
  // The number is changed after the code has gone out. The request to bind must still carry the
  // first one, and without the spaces typed around it.
  type(form.phoneEditBox!.node, '13900139000');
  // No code has been typed yet, so this press yields only the toast about the empty code and no
  // request.
  await press(form.bindBtn);
  type(form.verifyCodeEditBox!.node, ' 1234 ');
  await press(form.bindBtn);
  expect(asked).toEqual([
    ['SendSmsVerifyCode', { phoneNumber: NUMBER }],
    ['BindPhoneNumber', { phoneNumber: NUMBER, verifyCode: '1234', deviceId: 'd1', status: 1 }],
  ]);
  expect(toasts).toEqual(['验证码不能为空', '绑定成功']);
  expect(formMgr.checkFormIsShowing(BindPhoneForm.prefabPath)).toBe(false);
});

it('verifies the device with a code sent to the bound number', async () => {
  bind(NUMBER);
  outstanding = {};
  const form = (await formMgr.openForm(VerifyCodeForm))!;
  // No number is typed here; the form takes it from the role data that bind() has set.
  await press(form.sendBtn);
  type(form.verifyCodeEditBox!.node, '1234');
  await press(form.verifyBtn);
  expect(asked).toEqual([
    ['SendSmsVerifyCode', { phoneNumber: NUMBER }],
    ['VerifySmsCode', { verifyCode: '1234', deviceId: 'd1' }],
  ]);
  expect(toasts).toEqual(['验证成功']);
});
