/*
 * Drives the way into the game from a chosen server group to a loaded role, and checks what the
 * player is told when a step fails. Most tests open a logged-out session, connect to the logic
 * server and then call enterGroup with a fresh login token, while the session's line replies,
 * loses, refuses or delays single calls. The connection has to stand before the entry is tried.
 * The clock tests set the system time first, since maintenance and opening are judged against it.
 * The last table checks which background columns a town view needs.
 */
import { expect, it, vi } from 'vitest';
import { GROUP_ID } from '../../../sandbox/hall/auth';
import { analysesConfig } from '../../../src/config/analysesConfig';
import { compareClocks } from '../../../src/core/deviceClock';
import { HOUR } from '../../../src/core/timeUtil';
import { roleServerData } from '../../../src/data/roleServerData';
import { GAME_CODE, PUNISH_METHOD_TYPE } from '../../../src/define';
import { checkGroup, connectLogic, enterGroup } from '../../../src/form/welcome/enterGame';
import { host } from '../../../src/hosts';
import { http } from '../../../src/net/HttpUtil';
import { logicClient } from '../../../src/net/LogicClient';
import type { RoleData, RoleGroupData } from '../../../src/protocols/records';
import { seenColumns } from '../../../src/scene/town/townPictures';
import { openLoggedOut, type Session } from '../../play/openAs';

/**
 * Built from local time, as the expected texts print local time too, so the tests hold in any time
 * zone. NOON is in milliseconds; now is in seconds, like the times of a group.
 */
const NOON = new Date(2026, 0, 2, 12).getTime();
const now = NOON / 1000;
/**
 * With every time at zero neither a maintenance nor an opening stands in the way, so a case names
 * only the fields it is about.
 */
const group = (own: Partial<RoleGroupData> = {}) =>
  ({
    groupId: 2,
    logicGroupId: 2,
    maintainStartTime: 0,
    maintainCompleteTime: 0,
    white: 0,
    openTime: 0,
    ...own,
  }) as RoleGroupData;

// A null refusal means that the group itself comes back. The end of a maintenance still belongs to
// it: an end equal to now refuses, one second earlier lets in. A future opening refuses with white
// 5 and not with white 0.
it.each([
  ['no group', undefined, '区服信息错误'],
  [
    'the last second of a maintenance',
    group({ maintainStartTime: 1, maintainCompleteTime: now }),
    '2026-01-02 12:00:00 ',
  ],
  ['the second after it', group({ maintainStartTime: 1, maintainCompleteTime: now - 1 }), null],
  ['a test group before its opening', group({ white: 5, openTime: now + 60 }), '游戏开服时间2026-01-02 12:01:00 '],
  ['any other group before its opening', group({ openTime: now + 60 }), null],
])('answers to %s', (_name, chosen, refusal) => {
  vi.setSystemTime(NOON);
  if (refusal) expect(() => checkGroup(chosen)).toThrow(refusal);
  else expect(checkGroup(chosen)).toBe(chosen);
});

// The maintenance runs from 11:00 to 13:00. With both clocks at 12:00 the group is closed; once
// the server is known to be at 20:00 it is open, though the device still says noon.
it('who comes after a maintenance gets in, though his clock has been hours behind that of the servers since his last visit', async () => {
  const me = await openLoggedOut();
  vi.setSystemTime(NOON);
  const [from, to] = [now - HOUR, now + HOUR];
  const closed = group({ maintainStartTime: from, maintainCompleteTime: to });
  compareClocks(now);
  expect(() => checkGroup(closed)).toThrow('正在维护');
  compareClocks(now + 8 * HOUR);
  expect(checkGroup(closed)).toBe(closed);
  // The signed time of a hall request has to follow the server's clock as well, not the device's.
  await me.finish(http.ApiKickAccount('1'));
  expect(me.line.calls('hall/auth/KickAccount')).toMatchObject([{ validateData: { time: now + 8 * HOUR } }]);
});

const { SUCCESS, PACKAGE_FULL, TIME_OUT } = GAME_CODE;
/**
 * The refusal prints validTime, hence 12:00:00 in the expected text.
 */
const BAN = { punishMethod: PUNISH_METHOD_TYPE.ACCOUNT_BANNED, punishComment: '外挂', validTime: now };
/**
 * One second after the epoch is long past. Zero would not do here, as it stands for a ban without
 * end.
 */
const PAST_BAN = { ...BAN, validTime: 1 };

/**
 * An empty role object still sends a whole role with uin 7, while leaving the argument out sends
 * none. That is why one refusal starts with "7." and the other with a bare dot.
 */
const entryIs =
  (code: GAME_CODE, role?: Partial<RoleData>) =>
  ({ line, player }: Session) =>
    line.reply('logic/EntryLogic', { code, roleData: role && { ...player.role, uin: 7, ...role } });

// Messages are compared whole, trailing spaces included. A ban that still holds wins over the code
// of the answer; a past one leaves the word to the code, or lets the player in when the code is
// SUCCESS.
it.each<[string, (me: Session) => unknown, string | null]>([
  ['no connection', () => logicClient.stop(true), '登录服务器失败'],
  ['a lost entry', ({ line }) => line.lose('logic/EntryLogic'), '太慢了 '],
  ['a ban, whatever the code', entryIs(PACKAGE_FULL, BAN), '7外挂账号被封禁2026-01-02 12:00:00 '],
  ['a ban for ever', entryIs(SUCCESS, { ...BAN, validTime: 0 }), '7外挂账号被封禁 '],
  ['another reason than a past ban', entryIs(PACKAGE_FULL, PAST_BAN), '7.满了 '],
  ['a refused role', entryIs(PACKAGE_FULL, {}), '7.满了 '],
  ['a refusal without a role', entryIs(PACKAGE_FULL), '.满了 '],
  ['no role', entryIs(SUCCESS), '连接服务器失败'],
  ['a failed bind', ({ line }) => line.lose('logic/LogicBind'), 'bind = false '],
  ['lost role data', ({ line }) => line.lose('logic/role/LoadRoleGameData'), '加载游戏异常, 请联系客服.'],
  [
    'refused role data',
    ({ line }) => line.refuse('logic/role/LoadRoleGameData', PACKAGE_FULL),
    '加载角色数据出错 = 满了 ',
  ],
  ['nothing wrong', () => {}, null],
  ['nothing after a past ban', ({ player }) => Object.assign(player.role, PAST_BAN), null],
])('tells the player of %s', async (_name, spoil, refusal) => {
  const me = await openLoggedOut();
  const { accounts } = me.player.world;
  Object.assign(analysesConfig, { distCodeLabels: { [PACKAGE_FULL]: '满了', [TIME_OUT]: '太慢了' } });
  // Connected before the spoiling, or the case that stops the client would have its work undone by
  // this call.
  await me.finish(connectLogic({ host: 'stand-in', port: 80 }));
  await me.finish(spoil(me));
  const token = accounts.login(accounts.find('demo')!);
  // Not awaited yet, so that a rejection can be met by the expectation below.
  const entering = me.finish(enterGroup(token, group({ groupId: GROUP_ID }), 'device'));
  if (refusal) await expect(entering).rejects.toMatchObject({ message: refusal });
  else {
    await entering;
    expect(roleServerData.getCurrentUin()).toBe(me.player.uin);
  }
});

it.each([
  ['its bind', 'logic/LogicBind', { isNewRole: 1, isHistoryRole: 0 }],
  ['its entry', 'logic/EntryLogic', { isNewRole: 1, isHistoryRole: 0 }],
  ['its bind', 'logic/LogicBind', { isNewRole: 0, isHistoryRole: 1 }],
] as const)('though %s was answered late, a role gets the cards of which the server speaks once', async (...row) => {
  // The first item of the row serves the title alone.
  const [, late, origin] = row;
  const me = await openLoggedOut();
  const { accounts } = me.player.world;
  const token = accounts.login(accounts.find('demo')!);
  const enter = async () => {
    await me.finish(connectLogic({ host: 'stand-in', port: 80 }));
    await me.finish(enterGroup(token, group({ groupId: GROUP_ID }), 'device'));
  };
  me.player.isNew = false;
  me.line.reply('logic/EntryLogic', { code: SUCCESS, roleData: me.player.role, ...origin });
  const answer = me.line.delay(late);
  // The answer is still held back, so this try fails before any role data is asked for.
  await expect(enter()).rejects.toThrow();
  answer();
  // Lets the late answer arrive before the next try starts.
  await me.wait(1);
  await enter();
  await enter();
  const none = { isNewRole: 0, isHistoryRole: 0 };
  // Three tries, two loads: the second try passes on the origin learnt from the first, and the
  // third has none left to pass on.
  expect(me.line.calls('logic/role/LoadRoleGameData')).toMatchObject([origin, none]);
});

it.each(['refuse', 'lose'] as const)(
  'a role gets its first cards also after a first try to %s its data',
  async (spoil) => {
    const me = await openLoggedOut();
    const { accounts } = me.player.world;
    const enter = async () => {
      await me.finish(connectLogic({ host: 'stand-in', port: 80 }));
      await me.finish(enterGroup(accounts.login(accounts.find('demo')!), group({ groupId: GROUP_ID }), 'device'));
    };
    me.player.isNew = false;
    me.line.reply('logic/EntryLogic', { code: SUCCESS, roleData: me.player.role, isNewRole: 1 });
    me.line[spoil]('logic/role/LoadRoleGameData');
    await expect(enter()).rejects.toThrow();
    await enter();
    await enter();
    const calls = me.line.calls('logic/role/LoadRoleGameData');
    // The failed load carried 1 and did not use it up, so the next carries 1 again. Only after a
    // load that succeeded does it drop to 0.
    expect(calls.map(({ isNewRole }) => isNewRole)).toEqual([1, 1, 0]);
  },
);

it('a device to which no login has given an id is the same one later, when the player types the code for it', async () => {
  const me = await openLoggedOut();
  const { accounts } = me.player.world;
  vi.setSystemTime(NOON);
  await me.finish(connectLogic({ host: 'stand-in', port: 80 }));
  // Read before any entry, so that an id renewed by the login or afterwards would show as a
  // difference.
  const deviceId = host.getDeviceID();
  await me.finish(enterGroup(accounts.login(accounts.find('demo')!), group({ groupId: GROUP_ID }), deviceId));
  await me.wait(5);
  expect(host.getDeviceID()).toBe(deviceId);
});

// The pair is the first column and the one after the last. In the middle the view spans 4320 to
// 5920, which is 8.4 to 11.6 columns of 512, so [8, 12]. At an edge the view is held inside the
// town: x 0 shows 0 to 1600, not -800 to 800. A town of 1600 has three whole columns, and the
// remaining 64 do not count as a fourth.
it.each([
  ['the left edge', 10240, 0, [0, 4]],
  ['the middle', 10240, 5120, [8, 12]],
  ['the right edge', 10240, 10240, [16, 20]],
  ['a town as wide as the view, with a part of a column', 1600, 800, [0, 3]],
])('loads the background at %s', (_name, width, x, columns) => {
  expect(seenColumns({ width, sliceWidth: 512 }, x, 1600)).toEqual(columns);
});
