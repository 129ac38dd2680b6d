import { MathUtil } from '../../src/core/mathUtil';
import { DAY, HOUR, TimeUtil } from '../../src/core/timeUtil';
import { ACCOUNT_WHITE, GAME_CODE } from '../../src/define';
import type { RoleGroupData } from '../../src/protocols/records';
import { type Account, visitToken } from '../accounts';
import { EDITOR_ACCOUNT } from '../demoAccounts';
import { live } from '../kept';
import { isPassword } from '../secrets';
import { type Caller, serveAnyone } from '../serve';
import type { World } from '../World';

/** The verification code that is always right, since no text message is sent. */
export const SMS_CODE = 1234;
export const GROUP_ID = 1;
const AGREEMENT_ID = '1';
const MAX_NAME = 64;
const isUsable = (text: string) => text !== '' && text.length <= MAX_NAME;

/**
 * At every login the server group is in its third day, so that the activities of its first week are open. The opening
 * time changes only at logins: when a player stays past midnight, the fourth day begins here and on his client.
 */
const openingOf = live((world: World) => ({ time: world.now() - 2 * DAY }));
export const openTimeOf = (world: World): number => openingOf(world).time;

export const isEditor = ({ accountName }: { accountName: string }): boolean => accountName === EDITOR_ACCOUNT;

/** The groups that an account sees: one to play in, and one under maintenance. Editors see only the first. */
const groupsOf = ({ world }: Caller, account: Account): RoleGroupData[] => {
  const now = world.now();
  openingOf(world).time = now - 2 * DAY;
  const group = (groupId: number, groupName: string, own: Partial<RoleGroupData>): RoleGroupData => ({
    groupId,
    groupName,
    logicGroupId: groupId,
    openTime: openTimeOf(world),
    loginTime: 0,
    default: 0,
    white: 0,
    maintainStartTime: 0,
    maintainCompleteTime: 0,
    ...own,
  });
  if (isEditor(account))
    return [group(GROUP_ID, '编辑区', { default: 1, loginTime: now, white: ACCOUNT_WHITE.EDITOR })];
  // Before the login clients only know their own clock, so the maintenance goes by that.
  const deviceNow = TimeUtil.getTimestamp();
  return [
    group(GROUP_ID, '灶台一区', { default: 1, loginTime: now, white: ACCOUNT_WHITE.RECHARGE }),
    group(2, '灶台二区', { maintainStartTime: deviceNow - HOUR, maintainCompleteTime: deviceNow + 6 * HOUR }),
  ];
};

/** The complete address of the game's sockets; clients use it unchanged. */
export const addressOf = ({ host }: Caller) => ({ host: `ws://${host}/ws`, port: Number(host.split(':').pop()) || 80 });

const admitted = (caller: Caller, account: Account) => ({
  code: GAME_CODE.SUCCESS,
  arrRoleGroupDataList: groupsOf(caller, account),
  logicWsConfig: addressOf(caller),
  agreementId: AGREEMENT_ID,
});

const accountData = ({ accountId, accountName }: Account) => ({ accountId, accountName });

const loggedIn = (world: World, account: Account) => ({
  code: GAME_CODE.SUCCESS,
  token: world.accounts.login(account),
  accountData: accountData(account),
});

/** A channel has checked its players itself. Their accounts are made at their first visit. */
function channelAccount({ accounts }: World, name: string): Account | null {
  const account = accounts.find(name) ?? accounts.create(name, null);
  return account?.passwordHash === null ? account : null;
}

/** An unknown name gets a new account: those of an earlier run may be gone, but their players still log in. */
serveAnyone('hall/auth/AccountLogin', ({ accountName, password }, { world }) => {
  const name = accountName.trim();
  if (!isUsable(name)) return GAME_CODE.LOGIN_USER_NAME_NOT_NULL;
  if (!isUsable(password)) return GAME_CODE.LOGIN_PASSWORD_NOT_NULL;
  const account = world.accounts.find(name) ?? world.accounts.create(name, password);
  if (!account) return GAME_CODE.CREATE_ACCOUNT_FAIL;
  if (!isPassword(password, account.passwordHash)) return GAME_CODE.LOGIN_PASSWORD_ERROR;
  return { ...loggedIn(world, account), timestamps: world.now() };
});

serveAnyone('hall/auth/AccountRegister', ({ accountName, registerType, password, verifyCode }, { world }) => {
  const name = accountName.trim();
  if (!isUsable(name)) return GAME_CODE.LOGIN_USER_NAME_NOT_NULL;
  if (!isUsable(password)) return GAME_CODE.LOGIN_PASSWORD_NOT_NULL;
  if (registerType !== 0 && verifyCode !== SMS_CODE) return GAME_CODE.ROLE_PHONE_VERIFY_CODE_ERROR;
  if (world.accounts.find(name)) return GAME_CODE.AUTH_ACCOUNT_IS_EXIST;
  const account = world.accounts.create(name, password);
  return account ? loggedIn(world, account) : GAME_CODE.CREATE_ACCOUNT_FAIL;
});

serveAnyone('hall/auth/AccountResetPassword', (request, { world }) => {
  const account = world.accounts.find(request.accountName.trim());
  if (!account || account.passwordHash === null) return GAME_CODE.LOGIN_ACCOUNT_NOT_EXITS;
  if (!isUsable(request.newPassword)) return GAME_CODE.LOGIN_PASSWORD_NOT_NULL;
  if (request.resetPasswordType === 0) {
    if (!isPassword(request.oldPassword ?? '', account.passwordHash)) return GAME_CODE.LOGIN_PASSWORD_ERROR;
  } else if (request.verifyCode !== SMS_CODE) return GAME_CODE.ROLE_PHONE_VERIFY_CODE_ERROR;
  world.accounts.setPassword(account, request.newPassword);
  return loggedIn(world, account);
});

/** No message goes out: the code is always `SMS_CODE`. */
serveAnyone('hall/auth/SendSmsVerifyCode', ({ phoneNumber }) =>
  MathUtil.isValidChinesePhoneNumber(phoneNumber) ? GAME_CODE.SUCCESS : GAME_CODE.INVALID_PARAM,
);

serveAnyone('hall/auth/UinLoginAuth', ({ uin, password }, { world }) => {
  const account = world.accounts.findById(String(uin));
  if (!account) return GAME_CODE.LOGIN_ACCOUNT_NOT_EXITS;
  if (!isPassword(String(password), account.passwordHash)) return GAME_CODE.LOGIN_PASSWORD_ERROR;
  return { code: GAME_CODE.SUCCESS, token: world.accounts.login(account), accountId: account.accountId };
});

serveAnyone('hall/auth/AccountAuth', ({ token }, caller) => {
  const account = caller.world.accounts.findByToken(token);
  if (!account) return GAME_CODE.AUTH_CHECK_TOKEN_ERROR;
  return { ...admitted(caller, account), token: visitToken(token), accountData: accountData(account) };
});

serveAnyone('hall/auth/AuthInfo', ({ accountId, channel }, caller) => {
  if (!isUsable(accountId)) return GAME_CODE.AUTH_ACCOUNT_ID_NOT_NULL;
  const account = channelAccount(caller.world, `${channel}:${accountId}`);
  if (!account) return GAME_CODE.AUTH_CHECK_TOKEN_ERROR;
  return { ...admitted(caller, account), token: caller.world.accounts.login(account) };
});

serveAnyone('hall/auth/WebAccountLoginAuth', ({ webAccountLoginData }, caller) => {
  const userId = String(webAccountLoginData?.userId ?? '');
  if (!isUsable(userId)) return GAME_CODE.AUTH_ACCOUNT_ID_NOT_NULL;
  const account = channelAccount(caller.world, `web:${userId}`);
  if (!account) return GAME_CODE.AUTH_CHECK_TOKEN_ERROR;
  return { ...admitted(caller, account), ...loggedIn(caller.world, account) };
});

serveAnyone('hall/auth/KickAccount', ({ account }, { world }) => {
  const player = world.accounts.findById(account)?.player;
  player?.kick();
  return GAME_CODE.SUCCESS;
});
