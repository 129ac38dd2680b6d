/** The steps to enter a server group. After the last one, the logic server sends the role's data by itself. */
import { compareClocks, possibleTimes } from '../../core/deviceClock';
import { local } from '../../core/local';
import { dateText, TimeUtil } from '../../core/timeUtil';
import { accountServerData, isInMaintenance } from '../../data/accountServerData';
import { configServerData } from '../../data/configServerData';
import { banTextOf } from '../../data/punishment';
import { roleLevel, roleServerData, roleValue } from '../../data/roleServerData';
import { ACCOUNT_WHITE, GAME_CODE, ROLE_BASE_ID } from '../../define';
import { FormPath, SERVER_TYPE } from '../../define/client';
import { unansweredText } from '../../dialog/connection';
import { refusalText } from '../../dialog/request';
import { host } from '../../hosts';
import { http } from '../../net/HttpUtil';
import { logicClient } from '../../net/LogicClient';
import { currentLogin, isLoginOver } from '../../net/loginTokens';
import { DOOR_PATIENCE_MS, patiently } from '../../net/patiently';
import { succeeded } from '../../net/success';
import { watchPaidGoods } from '../../payment/paidGoods';
import type { Res } from '../../protocols';
import type { RoleData, RoleGroupData, ServerWsConfig } from '../../protocols/records';
import { forgetOrigin, noteOrigin, originOf } from './newRoles';

/** What the hall tells a player whom it lets in. */
export type Admission = Res<'hall/auth/AccountAuth'>;

/** Thrown if the player cannot enter. He reads its message. */
export class Refusal extends Error {
  constructor(
    message: string,
    /** Whether the start button is shown again before the player has confirmed the message. */
    readonly freesStart = false,
    /** The screen that opens when the player has confirmed the message. */
    readonly leadsTo: typeof FormPath.LOGIN_FORM | typeof FormPath.GROUP_LIST_FORM | null = null,
  ) {
    super(message);
  }
}

/** Thrown if the player's login has ended, by a new password for example. He has to log in again. */
export class LoginEnded extends Refusal {}

/** Seconds in which the hall isn't asked again about a login. */
const LOGIN_IS_FRESH = 60;

export const ROLE_LOST = '加载游戏异常, 请联系客服.';

/** Why nobody can enter the group now; null if it is open. */
function closureOf(group: RoleGroupData): string | null {
  const { maintainCompleteTime, white, openTime } = group;
  if (isInMaintenance(group)) return `服务器正在维护中，维护结束时间 ${dateText(maintainCompleteTime)} `;
  const isUnopened = white === ACCOUNT_WHITE.WHITE_TEST && possibleTimes().every((now) => openTime > now);
  return isUnopened ? `游戏开服时间${dateText(openTime)} ` : null;
}

export function checkGroup(group: RoleGroupData | undefined): RoleGroupData {
  if (!group) throw new Refusal('区服信息错误', false, FormPath.GROUP_LIST_FORM);
  const closure = closureOf(group);
  if (closure) throw new Refusal(closure);
  return group;
}

/** Whether the hall has named no server for the game, or one that the latest try has not found. */
function isServerLost(): boolean {
  const { wsClient, connected, isGivenUp } = logicClient;
  const hasFailed = wsClient !== null && !connected && !isGivenUp;
  return hasFailed || !configServerData.getServerWsConfig(SERVER_TYPE.LOGIC_SERVER);
}

/**
 * Asks the hall again if the player has waited here for a while, if his group was closed when he logged in, or if its server
 * is lost. Meanwhile a new password may have ended his login, which must not throw out other devices then. And a
 * maintenance can end before its time, merge server groups, or lead to another server. Null if there is nothing new.
 */
export async function newsFromHall(since: number): Promise<Admission | null> {
  const group = accountServerData.getCurrentGroup();
  const login = currentLogin();
  const isFresh = Math.abs(TimeUtil.systemTime() - since) < LOGIN_IS_FRESH;
  // A hall may also have named no group as long as all were closed.
  const isShutOut = group ? closureOf(group) || isServerLost() : !accountServerData.getGroupOpenList().length;
  // Who has made an account here, or given one a new password, still has the server groups of the account before.
  const hasOwnGroups = group || accountServerData.loginToken;
  if (!login || (isFresh && hasOwnGroups && !isShutOut)) return null;
  const reply = await http.ApiAccountAuth(login);
  // The maintenance may have made the hall forget its logins. Without one, it may just not know by this call whom a host has
  // logged in.
  const isKnownHere = isShutOut || accountServerData.loginToken;
  if (isKnownHere && reply.isSucc && isLoginOver(reply.res.code)) throw new LoginEnded(refusalText(reply.res.code));
  return succeeded(reply) ? reply.res : null;
}

/** By these codes, and by any that means nothing here, a hall may say that there is no other login to end. */
const NOBODY_THERE: readonly GAME_CODE[] = [
  ...[GAME_CODE.ERROR, GAME_CODE.FAILED, GAME_CODE.INVALID_PARAM, GAME_CODE.PLAYER_IS_OFFLINE],
  ...[GAME_CODE.AUTH_NOT_FIND_ROLE, GAME_CODE.ROLE_NOT_FIND_DB_ROLE],
  ...[GAME_CODE.ROOM_SESSION_NOT_EXIST, GAME_CODE.ROOM_ROLE_CONN_NOT_EXITS],
];

/**
 * By these codes a hall refuses the call itself. It is signed with the device's time, so that it looks too old, or comes
 * from the future, on each device whose clock is wrong. The game's server ends the other login when the player enters.
 */
const CALL_REFUSED: readonly GAME_CODE[] = [GAME_CODE.AUTH_SIGN_ERROR, GAME_CODE.TIME_OUT];

/** Whether the code names a reason that keeps the player out. If it hides one, the game's server will name it. */
const keepsOut = (code: GAME_CODE): boolean => code in GAME_CODE && ![...NOBODY_THERE, ...CALL_REFUSED].includes(code);

/** Ends all other logins of the account. Returns the reason if the hall server refuses that, otherwise null. */
export async function kickAccount(): Promise<string | null> {
  // Closes a connection that is left from a failed attempt: it would count as another login.
  await logicClient.stop(true);
  const reply = await http.ApiKickAccount(accountServerData.getAccountId());
  return reply.isSucc && !succeeded(reply) && keepsOut(reply.res.code) ? refusalText(reply.res.code) : null;
}

export async function connectLogic({ host, port }: ServerWsConfig): Promise<void> {
  const started = await logicClient.start(host, port);
  if (!started.isSucc) throw new Refusal(`连接服务器失败${started.errMsg}`, true);
}

/** Enters the group and asks for the role's data. */
export async function enterGroup(token: string, group: RoleGroupData, deviceId: string): Promise<void> {
  const entry = await enterLogic(token, group);
  const { roleData, isNewRole = 0 } = entry;
  accountServerData.expectMaintenance();
  watchPaidGoods();
  reportRole(roleData, isNewRole);
  if (entry.sceneMapId) configServerData.setMainSceneMapId(entry.sceneMapId);
  if (entry.sceneChannelId) configServerData.setSceneChannelId(entry.sceneChannelId);
  for (const [type, address] of Object.entries(entry.serverWsConfig ?? {})) {
    // The hall's address of the logic server stays: players may not reach the one that the servers use.
    if (type !== SERVER_TYPE.LOGIC_SERVER) configServerData.setServerWsConfig(type as SERVER_TYPE, address);
  }
  roleServerData.setRoleData(roleData);

  const bound = await logicClient.bindServer();
  if (!succeeded(bound)) throw new Refusal('bind = false ');
  if (bound.res.systemTime) compareClocks(bound.res.systemTime);
  keepDeviceId(deviceId);
  const origin = originOf(roleData.uin);
  const loading = logicClient.ApiLoadRoleGameData(roleData.uin, origin.isNewRole, deviceId, origin.isHistoryRole);
  const load = await patiently(loading, DOOR_PATIENCE_MS);
  if (!load.isSucc) throw new Refusal(ROLE_LOST, true);
  if (!succeeded(load)) throw new Refusal(`加载角色数据出错 = ${refusalText(load.res.code)}`, true);
  forgetOrigin(roleData.uin);
}

/**
 * Not every login gives the device an id. Without one it would be another device each time, and a player who has typed the
 * code from his phone would have verified none that the server knows.
 */
function keepDeviceId(deviceId: string): void {
  if (!local.getGlobalData('deviceId')) local.setGlobalData('deviceId', deviceId);
}

async function enterLogic(
  token: string,
  { groupId, logicGroupId }: RoleGroupData,
): Promise<Res<'logic/EntryLogic'> & { roleData: RoleData }> {
  const reply = await logicClient.ApiEntryLogic(token, groupId, logicGroupId);
  if (!reply) throw new Refusal('登录服务器失败');
  if (!reply.isSucc) {
    void reply.late?.then((late) => late.isSucc && noteOrigin(late.res));
    throw new Refusal(unansweredText(reply.err));
  }
  noteOrigin(reply.res);
  const { code, roleData } = reply.res;
  // Banned players are told how long the ban lasts, whatever the reply's code is.
  const ban = roleData && banTextOf(roleData, Math.max(...possibleTimes()));
  if (ban) throw new Refusal(ban);
  if (code !== GAME_CODE.SUCCESS) {
    const Reason = isLoginOver(code) ? LoginEnded : Refusal;
    throw new Reason(`${roleData?.uin ?? ''}.${refusalText(code)}`);
  }
  if (!roleData) throw new Refusal('连接服务器失败', true);
  return { ...reply.res, roleData };
}

function reportRole({ groupId, uin, roleName }: RoleData, isNewRole: number): void {
  host.roleLogin?.({
    groupId,
    uin,
    isNewRole: Number(Boolean(isNewRole)),
    roleName,
    level: roleLevel(),
    isVip: Number(roleValue(ROLE_BASE_ID.VIP) > 0),
  });
}
