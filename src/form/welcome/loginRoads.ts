/** The three ways to log in at the hall server. Each of them returns an `Admission` or throws a `Refusal`. */
import { TimeUtil } from '../../core/timeUtil';
import { GAME_CODE } from '../../define';
import { FormPath } from '../../define/client';
import { unansweredText } from '../../dialog/connection';
import { refusalText } from '../../dialog/request';
import { platform } from '../../engine';
import { host } from '../../hosts';
import { http } from '../../net/HttpUtil';
import { isLoginOver } from '../../net/loginTokens';
import { type Admission, Refusal } from './enterGame';

/** Seconds for which a login at the web portal is valid here. */
const PORTAL_LOGIN_LASTS = 300;

/** Logs in with an account that the host has checked. */
export async function byHostAccount(accountId: string): Promise<Admission> {
  const reply = await http.ApiAuthInfo(accountId);
  if (!reply.isSucc) throw new Refusal(unansweredText(reply.err));
  const { code, token } = reply.res;
  if (code === GAME_CODE.GAME_NEED_WHITE_ENTER) throw new Refusal(accountId + refusalText(code));
  if (!token) throw new Refusal(`uid = ${accountId} 认证失败, ${code}`);
  if (code !== GAME_CODE.SUCCESS) throw new Refusal(refusalText(code));
  return reply.res;
}

/** Logs in with the token of an earlier login. Null if that has ended. */
export async function byToken(token: string): Promise<Admission | null> {
  const reply = await http.ApiAccountAuth(token);
  if (!reply.isSucc) throw new Refusal(unansweredText(reply.err));
  const { code, accountData } = reply.res;
  if (code === GAME_CODE.GAME_NEED_WHITE_ENTER) throw new Refusal((accountData?.accountId ?? '') + refusalText(code));
  if (isLoginOver(code)) return null;
  // When the player knows why, he can log in with another account.
  if (code !== GAME_CODE.SUCCESS) throw new Refusal(refusalText(code), false, FormPath.LOGIN_FORM);
  return reply.res;
}

/** Logs in with what the web portal has written into the page's address. Null if that is missing. */
export async function byPortal(): Promise<Admission | null> {
  const { query } = platform;
  if (!query.device) return null;
  if (TimeUtil.systemTime() - Number(query.time ?? 0) > PORTAL_LOGIN_LASTS) {
    host.logout?.();
    throw new Refusal('登录已经过期，请从平台重新进入游戏');
  }
  const reply = await http.ApiWebAccountLoginAuth(query);
  if (!reply.isSucc) throw new Refusal(unansweredText(reply.err));
  if (reply.res.code !== GAME_CODE.SUCCESS) throw new Refusal(refusalText(reply.res.code));
  return reply.res;
}
