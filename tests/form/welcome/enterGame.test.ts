import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { analysesConfig } from '../../../src/config/analysesConfig';
import { roleServerData } from '../../../src/data/roleServerData';
import { GAME_CODE, PUNISH_METHOD_TYPE } from '../../../src/define';
import { checkGroup, enterGroup } from '../../../src/form/welcome/enterGame';
import { logicClient } from '../../../src/net/LogicClient';
import type { RoleGroupData } from '../../../src/protocols/records';
import { seenColumns } from '../../../src/scene/town/townPictures';

const NOON = new Date(2026, 0, 2, 12).getTime();
const now = NOON / 1000;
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

beforeEach(() => {
  vi.useFakeTimers({ now: NOON });
  Object.assign(analysesConfig, { distCodeLabels: { [GAME_CODE.PACKAGE_FULL]: '满了' } });
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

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
  if (refusal) expect(() => checkGroup(chosen)).toThrow(refusal);
  else expect(checkGroup(chosen)).toBe(chosen);
});

const ROLE = { uin: 7, groupId: 2, roleName: '阿福', punishMethod: 0, punishComment: '外挂', validTime: now };
const BANNED = { ...ROLE, punishMethod: PUNISH_METHOD_TYPE.ACCOUNT_BANNED };
const lost = { isSucc: false, err: { message: 'timeout' } };
const reply = (code: GAME_CODE, more = {}) => ({ isSucc: true, res: { code, ...more } });
const { SUCCESS, PACKAGE_FULL } = GAME_CODE;

it.each([
  ['no connection', { entry: null }, '登录服务器失败'],
  ['a lost entry', { entry: lost }, 'timeout '],
  [
    'a ban, whatever the code',
    { entry: reply(PACKAGE_FULL, { roleData: BANNED }) },
    '7外挂账号被封禁2026-01-02 12:00:00 ',
  ],
  ['a refused role', { entry: reply(PACKAGE_FULL, { roleData: ROLE }) }, '7.满了 '],
  ['a refusal without a role', { entry: reply(PACKAGE_FULL) }, '.满了 '],
  ['no role', { entry: reply(SUCCESS) }, '连接服务器失败'],
  ['a failed bind', { bind: lost }, 'bind = false '],
  ['lost role data', { load: lost }, '加载游戏异常, 请联系客服.'],
  ['refused role data', { load: reply(PACKAGE_FULL) }, '加载角色数据出错 = 满了 '],
  ['nothing wrong', {}, null],
])('tells the player of %s', async (_name, answers, refusal) => {
  const { entry, bind, load } = {
    entry: reply(SUCCESS, { roleData: ROLE }) as unknown,
    bind: reply(SUCCESS) as unknown,
    load: reply(SUCCESS) as unknown,
    ...answers,
  };
  vi.spyOn(logicClient, 'ApiEntryLogic').mockResolvedValue(entry as never);
  vi.spyOn(logicClient, 'bindServer').mockResolvedValue(bind as never);
  vi.spyOn(logicClient, 'ApiLoadRoleGameData').mockResolvedValue(load as never);
  const entering = enterGroup('token', group(), 'device');
  if (refusal) await expect(entering).rejects.toMatchObject({ message: refusal });
  else {
    await entering;
    expect(roleServerData.getCurrentUin()).toBe(7);
  }
});

it.each([
  ['the left edge', 10240, 0, [0, 4]],
  ['the middle', 10240, 5120, [8, 12]],
  ['the right edge', 10240, 10240, [16, 20]],
  ['a town as wide as the view, with a part of a column', 1600, 800, [0, 3]],
])('loads the background at %s', (_name, width, x, columns) => {
  expect(seenColumns({ width, sliceWidth: 512 }, x, 1600)).toEqual(columns);
});
