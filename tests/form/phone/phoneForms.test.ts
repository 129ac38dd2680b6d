/*
 * Plays the two phone screens against the sandbox server: one binds and removes a number, the
 * other verifies a device. Tests start with a number already in the role or none, then make the
 * line refuse or lose chosen replies. What the player saw is read from texts, buttons and toasts,
 * and what was sent from the recorded calls. A code has to be sent before it can be used, so the
 * order of taps matters.
 */
import { expect, it } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { local } from '../../../src/core/local';
import { roleServerData } from '../../../src/data/roleServerData';
import { GAME_CODE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { enterTown } from '../../../src/gallery/enterTown';
import { logicClient } from '../../../src/net/LogicClient';
import { openAs } from '../../play/openAs';

const NUMBER = '13800138000';
const SEND = 'logic/game/RequestSendSmsVerifyCode';

/**
 * Fixes the device id as well, since the calls for binding and verifying carry it and are compared
 * in full.
 */
async function openWithNumber(phoneNumber: string) {
  const me = await openAs('demo', ({ role }) => Object.assign(role, { phoneNumber }));
  local.setGlobalData('deviceId', 'd1');
  return me;
}

// With an unknown state neither sending nor binding is offered, while removing is there whenever a
// number is bound. A refusal with the code for "not sent" counts as an answer, unlike a lost
// reply.
it.each([
  ['', 'not sent', '绑定手机', ['sendBtn']],
  ['', 'sent', '绑定手机', ['bindBtn']],
  [NUMBER, 'not sent', '解除绑定', ['unbindBtn', 'sendBtn']],
  [NUMBER, 'sent', '解除绑定', ['unbindBtn']],
  ['', 'not sent, told by a code', '绑定手机', ['sendBtn']],
  ['', 'unknown', '绑定手机', []],
  [NUMBER, 'unknown', '解除绑定', ['unbindBtn']],
])('opens for the number "%s" and a code that is %s', async (phoneNumber, code, title, buttons) => {
  const me = await openWithNumber(phoneNumber);
  if (code === 'sent') await me.finish(logicClient.call(SEND, { phoneNumber: NUMBER }));
  if (code.endsWith('a code')) me.line.refuse('logic/game/GetPhoneVerifyCode', GAME_CODE.ROLE_TIP_SEND_VERIFY_CODE);
  if (code === 'unknown') me.line.lose('logic/game/GetPhoneVerifyCode');
  const form = (await me.finish(formMgr.openFormPath(FormPath.BIND_PHONE_FROM)))!;
  expect(me.texts('titleLabel')).toEqual([title]);
  const { text, enabled } = form.phoneEditBox!;
  // A bound number is shown but cannot be edited.
  expect({ text, enabled }).toEqual({ text: phoneNumber, enabled: !phoneNumber });
  expect(['unbindBtn', 'sendBtn', 'bindBtn'].filter((name) => me.findAll(name).length)).toEqual(buttons);
});

it('binds the number that the code was sent to', async () => {
  const me = await openWithNumber('');
  await me.finish(formMgr.openFormPath(FormPath.BIND_PHONE_FROM));
  // A lone space counts as empty. The next three are wrong: 2 as second digit, ten digits, and
  // hyphens. The last is accepted, because its spaces are removed, so five taps make four toasts
  // and one call.
  for (const text of [' ', '12800138000', '1380013800', '138-0013-8000', ' 138 0013 8000 ']) {
    await me.type('phoneEditBox', text);
    await me.tap('sendBtn');
  }
  // `splice(0)` also empties the list, so the later check sees only newer toasts.
  expect(me.toasts.splice(0)).toEqual(['手机号码不能为空', ...Array(3).fill('手机号码不正确')]);
  expect(me.line.calls(SEND)).toEqual([{ phoneNumber: NUMBER }]);

  // The field is changed after the code went out. The binding must still carry the first number,
  // the one that got the code.
  await me.type('phoneEditBox', '13900139000');
  await me.tap('bindBtn');
  await me.type('verifyCodeEditBox', ' 12 34 ');
  await me.tap('bindBtn');
  expect(me.line.calls('logic/game/RequestBindPhoneNumber')).toEqual([
    { phoneNumber: NUMBER, verifyCode: '1234', deviceId: 'd1', status: 1 },
  ]);
  expect([me.player.role, roleServerData.getRoleData()]).toMatchObject(Array(2).fill({ phoneNumber: NUMBER }));
  expect(me.toasts).toEqual(['验证码不能为空', '绑定成功']);
  expect({ screens: me.screens(), faults: me.faults() }).toEqual({ screens: [], faults: [] });
});

it('verifies the device with a code sent to the bound number', async () => {
  const me = await openWithNumber(NUMBER);
  await me.finish(formMgr.openFormPath(FormPath.VERIFY_CODE_FROM));
  await me.tap('sendBtn');
  await me.type('verifyCodeEditBox', '1234');
  await me.tap('verifyBtn');
  expect(me.line.calls(SEND)).toEqual([{ phoneNumber: NUMBER }]);
  expect(me.line.calls('logic/game/RequestVerifySmsCode')).toEqual([{ verifyCode: '1234', deviceId: 'd1' }]);
  expect(me.toasts).toEqual(['验证成功']);
});

it('binds and removes a number though no reply arrives', async () => {
  const me = await openWithNumber('');
  await me.finish(formMgr.openFormPath(FormPath.BIND_PHONE_FROM));
  await me.type('phoneEditBox', NUMBER);
  me.line.lose(SEND);
  await me.tap('sendBtn');
  await me.until(() => me.findAll('bindBtn').length);
  // Both rounds use the same route and lose its reply. Success closes the screen, so the second
  // round has to open it again.
  for (const button of ['bindBtn', 'unbindBtn']) {
    if (button === 'unbindBtn') await me.finish(formMgr.openFormPath(FormPath.BIND_PHONE_FROM));
    await me.type('verifyCodeEditBox', '1234');
    me.line.lose('logic/game/RequestBindPhoneNumber');
    await me.tap(button);
    await me.until(() => !me.screens().length);
  }
  expect({ number: me.player.role.phoneNumber, toasts: me.toasts }).toEqual({
    number: '',
    toasts: ['绑定成功', '解除成功'],
  });
});

it('lets a player type the code that he was sent, when the server refuses to send another', async () => {
  const me = await openWithNumber(NUMBER);
  await me.finish(formMgr.openFormPath(FormPath.VERIFY_CODE_FROM));
  me.line.refuse(SEND, GAME_CODE.ROLE_VERIFY_CODE_TIME);
  await me.tap('sendBtn');
  // Closes the message about the refusal, after which the code field can be used.
  await me.tap('sureBtn');
  await me.type('verifyCodeEditBox', '1234');
  await me.tap('verifyBtn');
  expect(me.toasts).toEqual(['验证成功']);
});

it('the town shows where to type the code for which the server has asked before', async () => {
  const me = await openWithNumber(NUMBER);
  // Pushed before the town is entered, so the request has to be kept until there is a town to show
  // the screen in.
  me.player.push('logic/notify/NotifyOpenVerifyCode', {});
  await me.finish(enterTown());
  await me.until(() => me.screens().includes('VerifyCodeForm'));
  await me.tap('closeBtn', me.find('VerifyCodeForm'));
  await me.wait(2);
  expect(me.screens()).not.toContain('VerifyCodeForm');
});
