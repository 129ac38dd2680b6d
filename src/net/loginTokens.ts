/**
 * The tokens of a login. With each visit the hall may send another one. Some halls mean it as the next token and end the
 * former one, others mean it for the game's servers alone: so the newest token comes first, and the login's own remains.
 */
import { local } from '../core/local';
import { accountServerData } from '../data/accountServerData';
import { GAME_CODE } from '../define';
import { platform } from '../engine';
import type { CallResult } from './rpc/frames';
import { isUnexplained } from './success';

/** The newest token of the login that began with the token `login`. */
interface Newest {
  login: string;
  token: string;
}
const STORED_AS = 'newestToken';

/**
 * The login of this window alone, which stays when its page is loaded anew: in another one, the player may play with a
 * second account. A browser may store nothing.
 */
const ownLogin = {
  get store(): Storage | undefined {
    return platform.page?.global('sessionStorage') as Storage | undefined;
  },
  get(): Newest | null {
    try {
      return JSON.parse(this.store?.getItem(STORED_AS) ?? 'null');
    } catch {
      return null;
    }
  },
  set(newest: Newest | null): void {
    try {
      this.store?.setItem(STORED_AS, JSON.stringify(newest));
    } catch (error) {
      console.log(error);
    }
  },
};

const TOKEN_CODES = [GAME_CODE.AUTH_TOKEN_NOT_EXIST, GAME_CODE.AUTH_CHECK_TOKEN_ERROR, GAME_CODE.ACCESS_TOKEN_ERROR];
/** Whether a code says that the login has ended, by a new password for example. */
export const isLoginOver = (code: GAME_CODE): boolean => TOKEN_CODES.includes(code);

/** Whether another token of the same login may do better: the hall has refused this one, and names no other reason. */
export const isTokenUnknown = (result: CallResult<{ code: GAME_CODE }>): boolean =>
  isUnexplained(result) || (result.isSucc && isLoginOver(result.res.code));

/** The token with which this window's login began, or else the latest login on this device. */
export const currentLogin = (): string | undefined =>
  accountServerData.loginToken ||
  accountServerData.getAccountToken() ||
  ownLogin.get()?.login ||
  local.getGlobalData<string>('token');

/** What to show the hall, the likeliest first. All windows of a browser share the newest token. */
export function tokensOf(login: string): string[] {
  const { loginToken, newestToken } = accountServerData;
  const known = [local.getGlobalData<Newest>(STORED_AS), { login: loginToken, token: newestToken }, ownLogin.get()];
  const newest = known.flatMap((one) => (one?.login === login && one.token ? one.token : []));
  return [...new Set([...newest, login])];
}

/** Keeps the token of a visit for the game's servers and for the next visit, also after a reload. */
export function keepNewest(login: string, token: string): void {
  accountServerData.setAccountToken(token);
  // Where no hall names the account, another login may be another player's, who has chosen no server group yet.
  if (accountServerData.loginToken !== login && !accountServerData.getAccountId()) accountServerData.groupId = 0;
  Object.assign(accountServerData, { loginToken: login, newestToken: token });
  ownLogin.set({ login, token });
  // Another window may have logged in with another account since.
  if (local.getGlobalData('token') === login) local.setGlobalData(STORED_AS, { login, token } satisfies Newest);
}

/** Takes the token of a new login, whose player need not be the one before. */
export function takeToken(token: string): void {
  accountServerData.setAccountToken(token);
  Object.assign(accountServerData, { loginToken: '', newestToken: '' });
  ownLogin.set(null);
}
