/*
 * Checks what the HTTP client sends to the hall server and what it keeps from the answers. The
 * fake transport decodes each request, records it in calls, and answers from replies, so a test
 * first fills in replies, then calls an Api method, then looks at the recorded request and at the
 * stores. Those stores (local, accountServerData, analysesConfig) are shared singletons, and
 * beforeEach resets the first two. Time stands still at 86,400 s, which makes ids, signatures and
 * order marks predictable.
 */
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { analysesConfig } from '../../src/config/analysesConfig';
import { local } from '../../src/core/local';
import { accountServerData } from '../../src/data/accountServerData';
import { roleServerData } from '../../src/data/roleServerData';
import { GAME_CODE } from '../../src/define';
import { run } from '../../src/engine/headless';
import { setNetEnvironment } from '../../src/net/environment';
import { HttpUtil } from '../../src/net/HttpUtil';
import type { ClientFrame } from '../../src/net/rpc/frames';
import type { RoleGroupData } from '../../src/protocols/records';
import { FakeClock, FakeSocket } from './fakes';

// Vitest moves this call above the imports, so the modules under test load with these values. Two
// of them return in the expectations: the signing key at the end of a signature, and the order
// sign in the payment data.
vi.mock('../../src/env', () => ({
  HTTP_URL: '/hall',
  SIGNING_KEY: 'key',
  ORDER_SIGN: 'order',
  PORTAL_GAME_ID: '123',
}));

type Call = ClientFrame & { kind: 'call' };

const account = { accountId: '9', accountName: 'cook' };
/**
 * A complete entry, because a reply with missing fields could not be written as a frame. Tests
 * spread it and override what matters to them.
 */
const group: RoleGroupData = {
  ...{ groupId: 0, default: 0, groupName: '', logicGroupId: 1, openTime: 0, loginTime: 0, white: 0 },
  ...{ maintainStartTime: 0, maintainCompleteTime: 0 },
};
let calls: Call[];
/** The hall server's replies, by the last part of the route. */
let replies: Record<string, object | ((record: never) => object)>;
let hall: HttpUtil;

beforeAll(() => void run());
beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // Only Date is faked, so promises and timers run as usual. 86,400,000 ms are the 86400 s seen in
  // the expected values.
  vi.useFakeTimers({ now: 86_400_000, toFake: ['Date'] });
  calls = [];
  replies = {};
  // The stores outlive a test. Without this reset a login remembered by one test would show up in
  // the next one.
  local.jsonData = {};
  accountServerData.logout();
  setNetEnvironment({
    clock: new FakeClock(),
    createHttp: () => ({
      fetch({ body }) {
        const call = FakeSocket.frames.readClient(body) as Call;
        calls.push(call);
        // The key is the last part of the service name, such as AccountLogin. A route with no
        // entry is answered with an error code, so an empty replies object stands for a refusal.
        const reply = replies[call.service.name.split('/').at(-1)!] ?? { code: GAME_CODE.ERROR };
        // A function can shape its answer by the request, as the configuration files below need.
        const res = typeof reply === 'function' ? reply(call.record as never) : reply;
        // Replies go through the real frame format, so they must fit the protocol like those of a
        // server. One that does not is thrown as an error.
        const written = FakeSocket.frames.reply(call.service, undefined, { isSucc: true, res });
        if (!written.isSucc) throw written.err;
        return { response: Promise.resolve({ isSucc: true, body: written.frame }), cancel() {} };
      },
    }),
  });
  // Created after the environment is set, so that it works with the fake transport.
  hall = new HttpUtil();
});

describe('accounts', () => {
  it('remembers token, account and device after a login, and nothing after a refusal', async () => {
    await hall.ApiAccountLogin('cook', 'wrong', 1);
    expect({ stored: local.jsonData, token: accountServerData.getAccountToken() }).toEqual({ stored: {}, token: '' });
    replies.AccountLogin = { code: 0, token: 't', accountData: account, timestamps: 5 };
    await hall.ApiAccountLogin('cook', 'soup', 1);
    // The device id is the time of the first login in seconds, 86,400,000 / 1000, kept as a
    // string.
    const remembered = { token: 't', account: { accountName: 'cook', password: 'soup' }, deviceId: '86400' };
    expect(local.jsonData).toEqual(remembered);
    expect({ token: accountServerData.getAccountToken(), accountId: accountServerData.getAccountId() }).toEqual({
      token: 't',
      accountId: '9',
    });
    // A device id made anew would now be 99000. The unchanged result shows that the stored one is
    // used again.
    vi.setSystemTime(99_000_000);
    await hall.ApiAccountLogin('cook', 'soup', 1);
    expect(local.jsonData).toEqual(remembered);
  });

  // A registration of type 0 stores the password that was passed; for type 1 the account name is
  // stored in its place.
  it.each([
    [0, 'soup'],
    [1, 'cook'],
  ])('remembers the password of a registration of type %i', async (registerType, password) => {
    replies.AccountRegister = { code: 0, token: 't', accountData: account };
    await hall.ApiAccountRegister('cook', registerType, 'soup', 1234);
    expect(calls[0]!.record).toMatchObject({ verifyCode: 1234, platformId: 1 });
    // The exact comparison also shows that registering stores neither the token nor a device id,
    // unlike a login.
    expect(local.jsonData).toEqual({ account: { accountName: 'cook', password } });
  });

  it('remembers the new password, not the one that no longer works', async () => {
    const reply = { code: 0, token: 't', accountData: account };
    replies = { AccountLogin: reply, AccountResetPassword: reply };
    // The login makes cook the current account, which is the condition for the reset to touch what
    // is remembered.
    await hall.ApiAccountLogin('cook', 'soup', 1);
    await hall.ApiAccountResetPassword('cook', 0, 'soup', 'stew', 0);
    expect(local.jsonData.account).toEqual({ accountName: 'cook', password: 'stew' });
  });

  it('leaves the remembered account alone when another one gets a new password', async () => {
    // With baker as the current account, the reset for cook must not overwrite the stored login.
    // The token from the reply is taken over all the same.
    accountServerData.setAccountData({ ...account, accountName: 'baker' });
    replies.AccountResetPassword = { code: 0, token: 't', accountData: account };
    await hall.ApiAccountResetPassword('cook', 0, 'a', 'b', 0);
    expect({ stored: local.jsonData, token: accountServerData.getAccountToken() }).toEqual({ stored: {}, token: 't' });
  });

  it('leaves a player of the portal in his server group, though the hall knows him by another id', async () => {
    // Both groups name 3 as the default, so the first login picks 3 and a later 2 can only be the
    // player's own choice.
    const arrRoleGroupDataList = [2, 3].map((groupId) => ({ ...group, groupId, default: 3, loginTime: 1 }));
    replies.WebAccountLoginAuth = { code: 0, token: 't', accountData: account, arrRoleGroupDataList };
    await hall.ApiWebAccountLoginAuth({ userId: 'cook@portal' });
    expect(accountServerData.getGroupId()).toBe(3);
    accountServerData.setGroupId(2);
    // The second login uses the same portal id, so group 2 is kept. If the client compared that id
    // with the hall's '9', it would see another player and fall back to 3.
    await hall.ApiWebAccountLoginAuth({ userId: 'cook@portal' });
    expect([accountServerData.getGroupId(), accountServerData.getAccountId()]).toEqual([2, '9']);
  });

  it('comes in although the hall proposes a group that does not exist', async () => {
    const arrRoleGroupDataList = [group];
    replies.AccountAuth = { code: 0, arrRoleGroupDataList };
    expect(await hall.ApiAccountAuth('t')).toMatchObject({ isSucc: true });
    expect(accountServerData.getGroupOpenList()).toEqual(arrRoleGroupDataList);
  });

  it('signs what only the hall’s own clients may ask', async () => {
    await hall.ApiKickAccount('9');
    const validateData = { platformId: 1, uin: 0, time: 86400, accountId: '9' };
    // The signature joins platform, uin, time and account id with commas and puts the signing key
    // last.
    expect(calls[0]!.record).toEqual({ validateData, account: '9', sign: '1,0,86400,9,key' });
  });
});

describe('configuration', () => {
  it('fetches the files that changed, and fails again only for those that did not come', async () => {
    analysesConfig.setJsonFileUniqueIDs({ same: 'a', lost: 'old' });
    // Compared with the known ids, only same is unchanged. Of the other three, one loads, one is
    // refused by the server, and one arrives as text that is not valid JSON.
    const distJsonFileUniqueIDs = { same: 'a', 'matchInfos.json': 'b', lost: 'c', 'broken.json': 'd' };
    const files: Record<string, string> = { 'matchInfos.json': '{"1":{"matchType":2}}', 'broken.json': '{' };
    replies.GetGameConfigUniqueIdList = { code: 0, distJsonFileUniqueIDs };
    replies.LoadGameConfigByJsonFile = ({ jsonFile }: { jsonFile: string }) =>
      files[jsonFile] ? { code: 0, jsonFile, jsonData: files[jsonFile] } : { code: GAME_CODE.CONFIG_NOT_EXIST };
    await hall.ApiGetGameConfigUniqueIdList();
    // The first call fetched the list of ids, so the file requests begin at the second.
    expect(calls.slice(1).map(({ record }) => (record as { jsonFile: string }).jsonFile)).toEqual([
      'matchInfos.json',
      'lost',
      'broken.json',
    ]);
    // An id is taken over only once its file could be read. The lost file keeps 'old' and the
    // broken one does not get 'd', so both still differ from the server's list and are asked for
    // next time.
    expect(analysesConfig.jsonFileUniqueIDs).toEqual({
      same: 'a',
      'matchInfos.json': 'b',
      lost: 'old',
      'broken.json': '',
    });
  });

  it('saves no file whose name the configuration does not know', async () => {
    analysesConfig.setJsonFileUniqueIDs({ 'cards-1.json': 'a' });
    replies.SaveGameConfigByJsonFile = { code: 0 };
    // The name is looked up among the known files before anything is sent: props matches none and
    // causes no request, while cards is resolved to cards-1.json.
    expect(await hall.ApiSaveGameConfigByJsonFile('props', '{}')).toBe(GAME_CODE.CONFIG_NOT_EXIST);
    expect(calls).toEqual([]);
    expect(await hall.ApiSaveGameConfigByJsonFile('cards', '{}')).toBe(GAME_CODE.SUCCESS);
    expect(calls[0]!.record).toEqual({ jsonFile: 'cards-1.json', jsonData: '{}' });
  });
});

it('tags an order with everything that its bill must name', async () => {
  roleServerData.currentUin = 1001;
  await hall.requestRecharge(6, 2, 58, 1);
  // The mark joins uin, second argument, money, third and fourth argument and time in seconds with
  // underscores. Money 6 becomes 60 in gameMoney.
  const payData = { money: 6, gameMoney: 60, mark: '1001_2_6_58_1_86400', time: 86400, sign: 'order' };
  expect(calls[0]!.record).toMatchObject({ payData });
});
