/*
 * Declares the account calls: registering, logging in, changing a password, exchanging a token or
 * login code, and removing an account. Apart from the code, every reply field is optional, so a
 * successful code does not prove to the compiler that a token is there. Callers have to test each
 * field they use.
 */
import { code } from '../fields';
import { AccountData, RoleGroupData, ServerWsConfig, ValidateData, WxSessionInfo } from '../records';
import { any, api, f, list, num, opt, text } from '../schema';

/**
 * `AccountAuth` and `WebAccountLoginAuth` reply with the same fields, and `AuthInfo` with the same
 * ones except `accountData`. Verification codes, and the password of `UinLoginAuth`, are numbers,
 * so leading zeros are lost: `012345` typed by a user is sent as 12345. The other passwords are
 * text. Resetting a password requires both the old password and a verification code as fields.
 */
export const auth = {
  AccountAuth: api(
    178,
    [f('token', text)],
    [
      code,
      opt('token', text),
      opt('accountData', AccountData),
      opt('arrRoleGroupDataList', list(RoleGroupData)),
      opt('logicWsConfig', ServerWsConfig),
      opt('agreementId', text),
    ],
  ),
  AccountLogin: api(
    179,
    [f('accountName', text), f('password', text), f('loginType', num)],
    [code, opt('token', text), opt('accountData', AccountData), opt('timestamps', num)],
  ),
  AccountRegister: api(
    180,
    [f('accountName', text), f('registerType', num), f('password', text), f('verifyCode', num), f('platformId', num)],
    [code, opt('accountData', AccountData), opt('token', text)],
  ),
  AccountResetPassword: api(
    181,
    [
      f('accountName', text),
      f('resetPasswordType', num),
      f('oldPassword', text),
      f('newPassword', text),
      f('verifyCode', num),
    ],
    [code, opt('token', text), opt('accountData', AccountData)],
  ),
  AuthInfo: api(
    182,
    [f('accountId', text), f('groupId', num), f('platformId', num), f('channel', text)],
    [
      code,
      opt('token', text),
      opt('arrRoleGroupDataList', list(RoleGroupData)),
      opt('logicWsConfig', ServerWsConfig),
      opt('agreementId', text),
    ],
  ),
  Code2Session: api(
    183,
    [f('appId', text), f('loginCode', text), f('platform', text), f('anonymousCode', text)],
    [code, opt('wxSessionInfo', WxSessionInfo)],
  ),
  KickAccount: api(184, [f('validateData', ValidateData), f('sign', text), f('account', text)], [code]),
  SendSmsVerifyCode: api(185, [f('phoneNumber', text), f('verifyCodeType', num)], [code]),
  UinLoginAuth: api(186, [f('uin', num), f('password', num)], [code, opt('token', text), opt('accountId', text)]),
  WebAccountLoginAuth: api(
    527,
    [f('webAccountLoginData', any<Record<string, unknown>>())],
    [
      code,
      opt('token', text),
      opt('accountData', AccountData),
      opt('arrRoleGroupDataList', list(RoleGroupData)),
      opt('logicWsConfig', ServerWsConfig),
      opt('agreementId', text),
    ],
  ),
};
