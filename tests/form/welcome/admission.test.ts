/*
 * Takes players from the welcome screen into the game and checks which account, server group and
 * address they end up with. Most tests visit the screen, log in, disturb something at the hall or
 * on the line, and then press start until the role's data is asked for. The account data, the
 * local storage and the logic client are shared with the code under test, so a late reply for one
 * account could overwrite another. Many tests therefore hold a reply, change accounts and release
 * it afterwards.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { GROUP_ID } from '../../../sandbox/hall/auth';
import { handlers } from '../../../sandbox/serve';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { LocalStorage, local } from '../../../src/core/local';
import { HOUR, TimeUtil } from '../../../src/core/timeUtil';
import { accountServerData } from '../../../src/data/accountServerData';
import { configServerData } from '../../../src/data/configServerData';
import { roleServerData } from '../../../src/data/roleServerData';
import { GAME_CODE } from '../../../src/define';
import { FORM_EVENT, FormPath, SERVER_NOTIFY_CLIENT_FROM, SERVER_TYPE } from '../../../src/define/client';
import { EditBox } from '../../../src/engine';
import { device } from '../../../src/engine/headless';
import { host, type LoginDesk } from '../../../src/hosts';
import { http } from '../../../src/net/HttpUtil';
import { logicClient } from '../../../src/net/LogicClient';
import type { SocketAdapter } from '../../../src/net/rpc/seams';
import type { Res } from '../../../src/protocols';
import type { RoleGroupData, ServerWsConfig } from '../../../src/protocols/records';
import { openLoggedOut, reloadLoggedOut, type Session } from '../../play/openAs';

const { LOGIN_SUCCESS } = SERVER_NOTIFY_CLIENT_FROM;

// The tests spy on shared objects such as the hall's handlers and the host, which have to work
// normally again for the next one.
afterEach(() => vi.restoreAllMocks());

/** Opens the screen anew. After the first time, the device's token logs the player in. */
async function visit(me: Session) {
  // Destroys the forms but keeps account data and storage, which is what lets the second visit use
  // the remembered login.
  formMgr.destroyAllForm();
  const form = (await me.finish(formMgr.openFormPath(FormPath.WELCOME_FORM)))!;
  await me.wait(1);
  return form;
}

/** Logs in with the form, and returns the account's id. */
async function logIn(me: Session, name: string): Promise<string> {
  await me.until(() => me.screens().includes('LoginForm'));
  // The given name serves as account name and as password, so this works for accounts where both
  // are the same.
  for (const box of ['accountNameEditBox', 'passwordEditBox']) me.find(box).getComponent(EditBox)!.text = name;
  await me.tap('loginBtn');
  await me.wait(1);
  return accountServerData.getAccountId();
}

/** Goes as far into the game as the welcome screen leads. Returns the id of the account that plays. */
async function enter(me: Session): Promise<string> {
  const isAsked = () => me.line.calls('logic/role/LoadRoleGameData').length;
  // The count before the tap is kept, since a session may enter more than once and an earlier call
  // would end the wait at once.
  const before = isAsked();
  // The button toggles. Tapping it when the tick is already there would remove it, and the start
  // would be held up.
  if (!me.findAll('selectAgreementNode').length) await me.tap('agreementBtn');
  await me.tap('startGameBtn');
  await me.until(() => isAsked() > before);
  return accountServerData.getAccountId();
}

it('remembers the tick only when the player has set it, and only for the same agreements', async () => {
  const me = await openLoggedOut();
  // Opens the screen again and reads the tick from the new form, so the answer comes from what was
  // stored and not from the old form's state.
  const comesBackTicked = async () => (await visit(me)).selectAgreementNode.active;
  await visit(me);
  await logIn(me, 'demo');
  expect(await comesBackTicked()).toBe(false);
  await me.tap('agreementBtn');
  expect(await comesBackTicked()).toBe(true);
  await me.tap('agreementBtn');
  expect(await comesBackTicked()).toBe(false);
  local.setGlobalData('agreement_id', 'older ones');
  expect(await comesBackTicked()).toBe(false);
  // Asked twice on purpose: the first visit after a change of the agreements must not store the
  // new id as if the player had ticked it.
  expect(await comesBackTicked()).toBe(false);
});

it('remembers the tick at a hall whose agreements have an empty id', async () => {
  const me = await openLoggedOut();
  // The original is bound before the spy replaces it, as the replacement still calls it and alters
  // nothing but the agreement id of successful answers.
  const show = http.ApiAccountAuth.bind(http);
  vi.spyOn(http, 'ApiAccountAuth').mockImplementation(async (token) => {
    const result = await show(token);
    return result.isSucc ? { ...result, res: { ...result.res, agreementId: '' } } : result;
  });
  await visit(me);
  await logIn(me, 'demo');
  await me.tap('agreementBtn');
  expect((await visit(me)).selectAgreementNode.active).toBe(true);
});

it('ends the other logins of every account but the one that the player was thrown out of', async () => {
  const me = await openLoggedOut();
  // Lists the accounts whose other logins were ended, in order, so that a repeated or missing call
  // shows up.
  const kicked = () => me.line.calls('hall/auth/KickAccount').map(({ account }) => account);
  await visit(me);
  const first = await logIn(me, 'demo');
  await me.tap('switchAccountBtn');
  const second = await logIn(me, 'demo2');
  expect(kicked()).toEqual([first, second]);

  await logicClient.stop(true);
  await visit(me);
  // The client has been stopped as if the player had been thrown out. Coming back must not end the
  // other login in turn, or two devices would keep throwing each other out. A login with another
  // account afterwards does it as usual.
  expect(kicked()).toEqual([first, second]);
  await me.tap('switchAccountBtn');
  await logIn(me, 'demo');
  expect(kicked()).toEqual([first, second, first]);
});

it('lets a player back in as himself, though another window has logged in as somebody else', async () => {
  const me = await openLoggedOut();
  await visit(me);
  const accountId = await logIn(me, 'demo');
  // A second storage object with the same prefix writes to the same place as another window would.
  // The token that this window logs in with must not be taken from there.
  const otherWindow = new LocalStorage();
  otherWindow.init(local.prefix);
  otherWindow.setGlobalData('token', 'of somebody else');
  await visit(me);
  expect({ screens: me.screens(), accountId: accountServerData.getAccountId() }).toEqual({
    screens: ['WelcomeForm'],
    accountId,
  });
});

it('lets him back in as himself when his page is loaded anew, too', async () => {
  const me = await openLoggedOut();
  const kept = new Map<string, string>();
  // Imitates the browser's session storage, which belongs to one tab and survives a reload. The
  // method is bound because a Map's set fails without its own object.
  const sessionStorage = { getItem: (key: string) => kept.get(key), setItem: kept.set.bind(kept) };
  const global = (name: string) => ({ sessionStorage })[name];
  vi.spyOn(device().platform, 'page', 'get').mockReturnValue({ global, expose() {}, hiddenFrame() {} });
  await visit(me);
  const accountId = await logIn(me, 'demo');
  // The reloaded page finds the other account's token in the local data, while the map above still
  // holds what this tab stored. The tab's own login has to win.
  const again = await reloadLoggedOut(me, { ...local.jsonData, token: 'of somebody else' });
  await visit(again);
  expect({ screens: again.screens(), accountId: accountServerData.getAccountId() }).toEqual({
    screens: ['WelcomeForm'],
    accountId,
  });
});

// The two rows differ in the age of the login at the tap. After 61 seconds the client finds out
// before it asks to end other logins, so no such call is made. Within the minute it still relies
// on the login, makes one call, and learns it from the refusal. Both must end at the login form.
it.each([
  ['long before', 0, (me: Session) => me.wait(61)],
  ['in the last minute', 1, () => {}],
])('a device whose login has ended %s opens the login form', async (_when, kicks, prepare) => {
  const me = await openLoggedOut();
  await visit(me);
  await logIn(me, 'demo');
  await me.tap('agreementBtn');
  const { accounts } = me.player.world;
  // A new password ends the logins made with the old one, while the client still holds its token.
  accounts.setPassword(accounts.find('demo')!, 'new');
  await prepare(me);
  const before = me.line.calls('hall/auth/KickAccount').length;
  await me.tap('startGameBtn');
  await me.until(() => me.screens().includes('LoginForm'));
  // The login form is answer enough; a message about a failure must not stand on the screen as
  // well.
  expect({ kicks: me.line.calls('hall/auth/KickAccount').length - before, texts: me.texts().join() }).toEqual({
    kicks,
    texts: expect.not.stringContaining('没有成功'),
  });
});

it.each([
  ['ACCOUNT_BANNED', '账号已被封停 '],
  ['SERVER_SYSTEM_MAINTENANCE', '灶台正在清洗，请稍后再来 '],
  ['SERVER_NOT_OPEN', '服务器还没开张 '],
] as const)('tells a player with a remembered login of %s before he can log in with another', async (code, reason) => {
  const me = await openLoggedOut();
  await visit(me);
  await logIn(me, 'demo');
  // Refuses the login by the remembered token, which happens during the visit and without a tap of
  // the player.
  me.line.refuse('hall/auth/AccountAuth', GAME_CODE[code]);
  await visit(me);
  expect({ screens: me.screens(), told: me.texts('descLabel') }).toEqual({
    screens: ['WelcomeForm', 'BaseTips'],
    told: [reason],
  });
  // Once the message is confirmed the login form has to come up by itself, since the helper waits
  // for it and does not tap for it.
  await me.tap('sureBtn');
  await logIn(me, 'demo2');
  expect(me.screens()).toEqual(['WelcomeForm']);
});

it('tells the player that the hall has sent a web page, and the next tap leads into the game', async () => {
  const me = await openLoggedOut();
  await visit(me);
  await logIn(me, 'demo');
  await me.tap('agreementBtn');
  // The bytes of a web page arrive in place of the reply, as a broken gateway would send them. The
  // client cannot read them as a message and must tell the player so.
  me.line.tamper('down', 'hall/auth/AccountAuth', () => new TextEncoder().encode('<html>Bad gateway</html>'));
  await visit(me);
  expect(me.texts('descLabel')).toEqual(['连不上服务器，请稍后再试 ']);
  await me.tap('sureBtn');
  await me.tap('startGameBtn');
  // The remembered login was not the one at fault, so the next start has to use it again without
  // asking for a password.
  await me.until(() => me.line.calls('logic/role/LoadRoleGameData').length);
});

it('lets an account choose its server group when the hall proposes none', async () => {
  const me = await openLoggedOut();
  await visit(me);
  await logIn(me, 'demo');
  expect(me.texts()).toContain('灶台一区-1区');
  await me.tap('switchAccountBtn');
  // The same groups are offered, but a default of 0 marks none of them as proposed. The address of
  // the game's server is passed along as well, so the missing proposal is the one thing that
  // differs.
  const arrRoleGroupDataList = accountServerData.getGroupOpenList().map((group) => ({ ...group, default: 0 }));
  const logicWsConfig = configServerData.getServerWsConfig(SERVER_TYPE.LOGIC_SERVER);
  me.line.reply('hall/auth/AccountAuth', { code: GAME_CODE.SUCCESS, arrRoleGroupDataList, logicWsConfig });
  await logIn(me, 'demo2');
  expect(me.texts()).not.toContain('灶台一区-1区');
  await me.tap('agreementBtn');
  // Without a group the first tap leads to a message, and confirming it to the list of groups. The
  // second tap, after a group was picked, enters the game.
  await me.tap('startGameBtn');
  await me.tap('sureBtn');
  await me.tap('1 - 灶台一区');
  await me.tap('startGameBtn');
  await me.until(() => me.line.calls('logic/role/LoadRoleGameData').length);
});

/**
 * Codes by which halls say that nobody else is logged in, two that have no meaning here, and two for a call whose time is not
 * the hall's: the device's clock may be wrong.
 */
it.each([
  ...[GAME_CODE.PLAYER_IS_OFFLINE, GAME_CODE.ERROR, GAME_CODE.FAILED, -2, -3],
  ...[GAME_CODE.AUTH_SIGN_ERROR, GAME_CODE.TIME_OUT],
])('lets a player in at a hall that ends no other login, and says so by %i', async (code) => {
  const me = await openLoggedOut();
  // Replaces the handler's work altogether, so the hall answers each request to end other logins
  // with the code of this row.
  vi.spyOn(handlers.get('hall/auth/KickAccount')!, 'run').mockReturnValue(code);
  await visit(me);
  await logIn(me, 'demo');
  await enter(me);
  expect(me.screens()).toEqual(['WelcomeForm']);
});

it('tells a player why the hall leaves his other login alone', async () => {
  const me = await openLoggedOut();
  me.line.refuse('hall/auth/KickAccount', GAME_CODE.ACCOUNT_BANNED);
  await visit(me);
  await logIn(me, 'demo');
  // In contrast to the codes above, a ban is a real reason and must be shown.
  expect(me.texts('descLabel')).toEqual(['账号已被封停 ']);
});

/** Changes the server groups that the hall names from now on. */
function changeGroups(change: (groups: RoleGroupData[]) => RoleGroupData[]): void {
  // One route answers the login by token and the other the login by a host. Both name the server
  // groups, so both have to be changed for a test to hold whichever way the player comes.
  for (const route of ['hall/auth/AccountAuth', 'hall/auth/AuthInfo']) {
    const auth = handlers.get(route)!;
    const run = auth.run.bind(auth);
    vi.spyOn(auth, 'run').mockImplementation((...call) => {
      const reply = run(...call) as Res<'hall/auth/AccountAuth'> | GAME_CODE;
      // A handler may answer with a bare code for a refusal, which names no groups and is passed
      // on untouched.
      if (typeof reply !== 'object') return reply;
      return { ...reply, arrRoleGroupDataList: change(reply.arrRoleGroupDataList ?? []) };
    });
  }
}

/**
 * Serves as the new group's id, as its logic group and as the value of its default field, which
 * marks it as proposed. The other groups get 0 there.
 */
const NEWEST = 9;
/** The hall proposes its newest group to everybody. */
const withNewest = (groups: RoleGroupData[]): RoleGroupData[] => [
  ...groups.map((group) => ({ ...group, default: 0 })),
  { ...groups[0]!, groupId: NEWEST, groupName: '新区', logicGroupId: NEWEST, loginTime: 0, default: NEWEST },
];

it('a newcomer begins in the group that the hall proposes, and who has chosen another one stays there', async () => {
  const me = await openLoggedOut();
  // With all login times at 0 the account has not played in any group yet, so the proposal
  // decides.
  changeGroups((groups) => withNewest(groups).map((group) => ({ ...group, loginTime: 0 })));
  await visit(me);
  await logIn(me, 'demo');
  expect(accountServerData.getGroupId()).toBe(NEWEST);
  accountServerData.setGroupId(GROUP_ID);
  // The game's server refuses the login, and the client gets another one by itself.
  me.line.refuse('logic/EntryLogic', GAME_CODE.AUTH_CHECK_TOKEN_ERROR);
  await enter(me);
  // Both attempts must name the chosen group. The second one follows a new login, whose answer
  // proposes the newest group again.
  expect(me.line.calls('logic/EntryLogic').map(({ groupId }) => groupId)).toEqual([GROUP_ID, GROUP_ID]);
});

it('who has chosen a server group keeps it when he logs in again, and leaves it to no other account', async () => {
  const me = await openLoggedOut();
  changeGroups((groups) => withNewest(groups).map((group) => ({ ...group, loginTime: 0 })));
  await visit(me);
  await logIn(me, 'demo');
  accountServerData.setGroupId(GROUP_ID);
  const groups = [];
  // The same account comes first and has to find its choice again. The second account has chosen
  // nothing and gets the proposed group, which fails if the choice is stored for the device and
  // not for the account.
  for (const name of ['demo', 'demo2']) {
    await me.tap('switchAccountBtn');
    await logIn(me, name);
    groups.push(accountServerData.getGroupId());
  }
  expect(groups).toEqual([GROUP_ID, NEWEST]);
});

/** Closes all server groups until the returned function is called, which is earlier than the hall had announced. */
function closeGroups(): () => void {
  // The maintenance spans from an hour ago to an hour ahead. The flag is read whenever the hall
  // answers, so reopening affects later replies, while the client's copy still says closed for
  // another hour.
  const now = TimeUtil.systemTime();
  let isClosed = true;
  changeGroups((groups) =>
    withNewest(groups).map((group) => ({
      ...group,
      ...(isClosed && { maintainStartTime: now - HOUR, maintainCompleteTime: now + HOUR }),
    })),
  );
  return () => {
    isClosed = false;
  };
}

it('lets those in who have waited for a maintenance that ends early', async () => {
  const me = await openLoggedOut();
  const endMaintenance = closeGroups();
  await visit(me);
  await logIn(me, 'demo');
  accountServerData.setGroupId(GROUP_ID);
  await me.tap('agreementBtn');
  await me.tap('startGameBtn');
  // The start is refused with a message about the maintenance.
  expect(me.texts('descLabel')).toEqual([expect.stringContaining('服务器正在维护中')]);
  await me.tap('sureBtn');
  endMaintenance();
  // By the data that the client holds, the group is closed for another hour. It gets in only if it
  // asks the hall again at the tap.
  await enter(me);
  expect(me.findAll('closedNode')).toEqual([]);
});

it('lets those in who have waited at a hall that names no server group while all are closed', async () => {
  const me = await openLoggedOut();
  let isClosed = true;
  // While closed, this hall sends an empty list and no maintenance times, so the client has no
  // group at all to wait for.
  changeGroups((groups) => (isClosed ? [] : groups));
  await visit(me);
  await logIn(me, 'demo');
  await me.tap('agreementBtn');
  await me.tap('startGameBtn');
  // The message is confirmed, and the window that follows is closed without a choice, since it has
  // nothing to choose from.
  await me.tap('sureBtn');
  await me.tap('closeBtn');
  isClosed = false;
  await enter(me);
  expect(accountServerData.getGroupId()).toBe(GROUP_ID);
});

it.each([
  ['another account starts the game anew', 'somebody else', 1],
  ['his own account changes nothing', 'demo', 0],
])('when a slow host logs in who plays already, %s', async (_what, late, restarts) => {
  const me = await openLoggedOut();
  const form = await visit(me);
  await me.finish(form.platformLoginCallBack('demo'));
  // The forms are gone, as they are once the player is in the game, but the callback of the old
  // form can still be called by a slow host.
  formMgr.destroyAllForm();
  const before = device().restarts;
  const { groupId } = accountServerData;
  await me.finish(form.platformLoginCallBack(late));
  // In both rows the running account and its group stay as they are. Somebody else's login
  // restarts the game once instead of being swapped in underneath it.
  expect(accountServerData).toMatchObject({ accountId: 'demo', groupId });
  await me.wait(3);
  expect(device().restarts - before).toBe(restarts);
  // The late login does not ask the hall, so the single call is that of the first one.
  expect(me.line.calls('hall/auth/AuthInfo')).toHaveLength(1);
});

it('who has just made another account enters as that, in the server group that the hall proposes', async () => {
  const me = await openLoggedOut();
  await visit(me);
  await logIn(me, 'demo');
  const made = await me.finish(http.ApiAccountRegister('13900000009', 0, 'p'));
  // If the registration fails, the expected value is false, which no account id equals, so the
  // test cannot pass by accident.
  expect(await enter(me)).toBe(made.isSucc && made.res.accountData?.accountId);
});

const OTHER_LOGIN = { accountName: 'demo2', password: 'demo2', loginType: 1 };

it.each([false, true])('who has waited while server groups were merged gets in (at a host: %s)', async (isAtHost) => {
  const me = await openLoggedOut();
  let logicGroupId = NEWEST;
  // The replies read the variable each time. Until it is set to 1 below, the client is told a
  // logic group that the merge will do away with.
  changeGroups((groups) => groups.map((group) => ({ ...group, logicGroupId })));
  const form = await visit(me);
  const accountId = await logIn(me, 'demo');
  if (isAtHost) await me.finish(form.platformLoginCallBack(accountId));
  // In another window of this browser, somebody else plays.
  const other = await me.finish(http.httpClient.call('hall/auth/AccountLogin', OTHER_LOGIN));
  if (other.isSucc) local.setGlobalData('token', other.res.token);
  logicGroupId = 1;
  // After more than a minute the login is no longer fresh, and the start has to ask the hall
  // again. That is how the client learns the new logic group.
  await me.wait(61);
  expect(await enter(me)).toBe(accountId);
  // The entry must name the merged group, and the account must still be the player's own despite
  // the foreign token in the storage.
  expect(me.line.calls('logic/EntryLogic')).toMatchObject([{ logicGroupId: 1 }]);
});

const FAILS_TO_OPEN = (): SocketAdapter => ({
  // Reports the close in a microtask, after open has returned, as a real socket would. The code
  // 1006 stands for a connection that ended abnormally.
  open: (_address, _protocols, events) => void Promise.resolve().then(() => events.close(1006, '')),
  close() {},
  send: async () => null,
});

it.each<[string, ServerWsConfig | undefined]>([
  ['had none while that lasted', undefined],
  ['had another one before', { host: 'ws://before', port: 0 }],
])('who has waited for the end of a maintenance finds the server, though the hall %s', async (_what, logicWsConfig) => {
  const me = await openLoggedOut();
  await visit(me);
  await logIn(me, 'demo');
  await me.tap('agreementBtn');
  const { arrRoleGroupDataList } = accountServerData;
  // Forgets the address from the login before, so the client knows no more than what the next
  // answer of the hall gives it.
  configServerData.serverWsConfigs = {};
  me.line.reply('hall/auth/AccountAuth', { code: GAME_CODE.SUCCESS, arrRoleGroupDataList, logicWsConfig });
  await visit(me);
  if (logicWsConfig) {
    // With an old address, the first attempt fails to connect and ends in a message. The next
    // start must not use that address again.
    vi.spyOn(me.line, 'createSocket').mockReturnValueOnce(FAILS_TO_OPEN());
    await me.tap('startGameBtn');
    await me.tap('sureBtn');
  }
  // The spy is set after the failed attempt, so that the old address counts just if it is tried
  // once more.
  const connect = vi.spyOn(logicClient, 'connectServer');
  await enter(me);
  expect(connect).not.toHaveBeenCalledWith('ws://before');
});

it.each([
  ['after a maintenance that ends early', 0],
  ['also when the hall has forgotten all logins in it', 1],
])('whom a host has logged in enters the group that he has chosen, %s', async (_name, forgotten) => {
  const me = await openLoggedOut();
  const endMaintenance = closeGroups();
  // The host logs the player in by itself, both when the screen opens and when a new login is
  // needed, and no login form takes part.
  const logInByHost = (desk: LoginDesk) => desk.platformLoginCallBack('demo');
  vi.spyOn(host, 'open').mockImplementation(logInByHost);
  vi.spyOn(host, 'login').mockImplementation(logInByHost);
  await visit(me);
  accountServerData.setGroupId(NEWEST);
  endMaintenance();
  // The hall no longer knows the token, so the client has to turn to the host again. This costs a
  // second login call, and the chosen group must survive it.
  if (forgotten) me.line.refuse('hall/auth/AccountAuth', GAME_CODE.AUTH_TOKEN_NOT_EXIST);
  await me.tap('agreementBtn');
  await me.tap('startGameBtn');
  await me.until(() => me.line.calls('logic/EntryLogic').length);
  // One entry, directly with the chosen group: a first attempt with the proposed or the former one
  // would show up here.
  expect(me.line.calls('logic/EntryLogic').map(({ groupId }) => groupId)).toEqual([NEWEST]);
  expect(me.line.calls('hall/auth/AuthInfo')).toHaveLength(1 + forgotten);
  expect(accountServerData.getAccountId()).toBe('demo');
});

it('who changes accounts at his host is the new one, though the hall answers late about the one before', async () => {
  const me = await openLoggedOut();
  await me.finish(http.ApiAuthInfo('before'));
  const answer = me.line.delay('hall/auth/AccountAuth');
  // Neither call is awaited here, so the check of the old token and the new login are under way
  // together. The answer about the old one is released last.
  const visit = http.ApiAccountAuth(accountServerData.getAccountToken());
  const login = http.ApiAuthInfo('new');
  await me.wait(1);
  answer();
  await me.finish(visit);
  const reply = await me.finish(login);
  // The stored token must be the one from the new login's reply; the late answer may not write its
  // own over it.
  expect(reply).toMatchObject({ res: { token: accountServerData.getAccountToken() } });
  expect(accountServerData.getAccountId()).toBe('new');
});

it.each([
  ['a host has logged in', () => EventListener.emit(LOGIN_SUCCESS, 'any token', 'of the host')],
  ['has just registered', () => http.ApiAccountRegister('new', 0, 'new')],
])('lets in who %s, not the player before him', async (_how, change) => {
  const me = await openLoggedOut();
  await visit(me);
  await logIn(me, 'demo');
  await me.finish(change());
  // Past the minute, the start checks the login again. It must do so with the token of the
  // newcomer and not with that of the player who was there before.
  await me.wait(61);
  accountServerData.setGroupId(GROUP_ID);
  await enter(me);
  expect(roleServerData.getCurrentUin()).not.toBe(me.player.uin);
});

it('tries again at the address that the hall has named, not at the one that the servers use', async () => {
  const me = await openLoggedOut();
  await visit(me);
  await logIn(me, 'demo');
  await me.tap('agreementBtn');
  // The game's server names an internal address in its answer to the entry. The client must not
  // take it for the next attempt, since the hall's address is the one that it can reach.
  const serverWsConfig = { [SERVER_TYPE.LOGIC_SERVER]: { host: '10.0.0.7', port: 7001 } };
  me.line.reply('logic/EntryLogic', { code: GAME_CODE.SUCCESS, roleData: me.player.role, serverWsConfig });
  // Lets the first attempt fail after that answer has arrived, so that a second connection is
  // needed.
  me.line.refuse('logic/LogicBind');
  const connect = vi.spyOn(logicClient, 'connectServer');
  await me.tap('startGameBtn');
  await me.tap('sureBtn');
  await me.tap('startGameBtn');
  await me.until(() => me.line.calls('logic/role/LoadRoleGameData').length);
  // Takes the address, the first argument, of both connections; they have to be the same.
  const [[first], [second]] = connect.mock.calls as [[string], [string]];
  expect(second).toBe(first);
});

/** Presses the start button, and asks for the login form, or for another one, while something is still under way. */
async function leaveDuring<T>(me: Session, hold: () => T, button = 'switchAccountBtn'): Promise<T> {
  await visit(me);
  await logIn(me, 'demo');
  await me.tap('agreementBtn');
  // The hold is set after the login, so that it catches the traffic of the start and not that of
  // the login before it. The caller gets back whatever releases it.
  const release = hold();
  await me.tap('startGameBtn');
  await me.tap(button);
  return release;
}

/**
 * Unlike a socket that fails, this one reports nothing at all, so the connection stays pending
 * until the client gives it up.
 */
const NEVER_OPENS = { open() {}, close() {}, send: async () => null };

it.each<[string, (me: Session) => unknown]>([
  ['the connection', ({ line }) => vi.spyOn(line, 'createSocket').mockReturnValueOnce(NEVER_OPENS)],
  ['the entry', ({ line }) => line.delay('logic/EntryLogic')],
  ['the bind', ({ line }) => line.delay('logic/LogicBind')],
  ["the role's data", ({ line }) => line.delay('logic/role/LoadRoleGameData')],
])('whoever changes accounts during %s hears no more of it, and plays with the second one', async (_what, hold) => {
  const me = await openLoggedOut();
  await leaveDuring(me, () => hold(me));
  await logIn(me, 'demo2');
  await me.wait(1);
  // No message about the abandoned attempt may stand over the welcome screen.
  expect(me.screens()).toEqual(['WelcomeForm']);
  await enter(me);
  // The role in the game must belong to the second account, whichever step was interrupted.
  expect(roleServerData.getCurrentUin()).toBe(me.player.world.accounts.find('demo2')!.player.uin);
});

it.each([
  ['account', 'switchAccountBtn', 'LoginForm'],
  ['server group', 'switchGroupBtn', 'GroupListForm'],
])(
  'whoever asks for another %s on his way into the game can choose in peace, or start again',
  async (_, button, form) => {
    const me = await openLoggedOut();
    await leaveDuring(me, () => me.line.delay('logic/EntryLogic'), button);
    // Long enough for the abandoned entry to make itself heard. The chosen form must still be on
    // top, without a message over it.
    await me.wait(12);
    expect(me.screens()).toEqual(['WelcomeForm', form]);
    await me.tap('closeBtn');
    await enter(me);
    expect(me.screens()).toEqual(['WelcomeForm']);
  },
);

it('brings nobody into the game as the account that he has just left', async () => {
  const me = await openLoggedOut();
  // The role's data is already on its way; just the notice that completes it is held back. This is
  // the last moment at which the first account could still get in.
  const sendRole = await leaveDuring(me, () => me.line.delay('logic/notify/LoadRoleComplete'));
  const arrived = vi.fn();
  EventListener.once(FORM_EVENT.ENTER_ROOM_SCENE, arrived);
  // The second account's check is held too, so the old notice arrives while neither login is
  // settled. The order of the two releases is what the test is about.
  const admit = me.line.delay('hall/auth/AccountAuth');
  await logIn(me, 'demo2');
  sendRole();
  await me.wait(1);
  admit();
  await me.wait(1);
  // Nobody has pressed start for the second account, so the event for entering the room must not
  // have been sent at all.
  expect({ screens: me.screens(), arrivals: arrived.mock.calls }).toEqual({ screens: ['WelcomeForm'], arrivals: [] });
});

it.each([
  ['refuses', true],
  ['takes', false],
])('who has changed accounts enters as the new one, though the hall %s the former login late', async (_, isOver) => {
  const me = await openLoggedOut();
  await visit(me);
  await logIn(me, 'demo');
  const { accounts } = me.player.world;
  // With a changed password the hall refuses the remembered login, otherwise it accepts it. In
  // both cases the answer comes when the player is somebody else already.
  if (isOver) accounts.setPassword(accounts.find('demo')!, 'new');
  const answer = me.line.delay('hall/auth/AccountAuth');
  await visit(me);
  await me.tap('switchAccountBtn');
  const accountId = await logIn(me, 'demo2');
  answer();
  await me.wait(1);
  // Neither a message nor a login form may come from the late answer.
  expect(me.screens()).toEqual(['WelcomeForm']);
  expect(await enter(me)).toBe(accountId);
});

it('a login that the hall answers late still counts when a later one was refused', async () => {
  const me = await openLoggedOut();
  // The first login is held while a second one with a wrong password is refused. A refusal logs
  // nobody in, so it must not make the earlier login count as outdated.
  const answer = me.line.delay('hall/auth/AccountLogin');
  const login = http.ApiAccountLogin('demo', 'demo', 1);
  await me.finish(http.ApiAccountLogin('demo2', 'wrong', 1));
  answer();
  await me.finish(login);
  expect(accountServerData.getAccountData()?.accountName).toBe('demo');
});

it('a login that is answered when another account plays changes nothing', async () => {
  const me = await openLoggedOut();
  await visit(me);
  const own = await logIn(me, 'demo');
  const token = accountServerData.getAccountToken();
  await me.tap('switchAccountBtn');
  const answer = me.line.delay('hall/auth/AccountLogin');
  // The fields are filled by hand because the form is closed while its login is still under way,
  // and the helper would wait for the result.
  for (const box of ['accountNameEditBox', 'passwordEditBox']) me.find(box).getComponent(EditBox)!.text = 'demo2';
  await me.tap('loginBtn');
  await me.tap('closeBtn');
  // The player goes back to the account that he never left and enters the game with it. From then
  // on the held login is out of date.
  await enter(me);
  answer();
  await me.wait(20);
  // Id and token are compared together: with a foreign token the game would go on now and fail at
  // the next check.
  expect([accountServerData.getAccountId(), accountServerData.getAccountToken()]).toEqual([own, token]);
  expect(me.screens()).not.toContain('BaseTips');
});
