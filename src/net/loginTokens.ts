/**
 * The token of this window's login, which the hall asks for at each visit. The one that the visit brings is for the game's
 * other servers.
 */
import { local } from '../core/local';
import { accountServerData } from '../data/accountServerData';
import { GAME_CODE } from '../define';
import { platform } from '../engine';

const STORED_AS = 'login';

/**
 * It stays when the page of this window is loaded anew: in another one, the player may play with a second account. A browser
 * may store nothing.
 */
const ownLogin = {
  get store(): Storage | undefined {
    return platform.page?.global('sessionStorage') as Storage | undefined;
  },
  get(): string {
    try {
      return this.store?.getItem(STORED_AS) ?? '';
    } catch {
      return '';
    }
  },
  set(token: string): void {
    try {
      this.store?.setItem(STORED_AS, token);
    } catch (error) {
      console.log(error);
    }
  },
};

const TOKEN_CODES = [GAME_CODE.AUTH_TOKEN_NOT_EXIST, GAME_CODE.AUTH_CHECK_TOKEN_ERROR, GAME_CODE.ACCESS_TOKEN_ERROR];
/** Whether a code says that the login has ended, by a new password for example. */
export const isLoginOver = (code: GAME_CODE): boolean => TOKEN_CODES.includes(code);

/** The token with which this window's login began, or else the latest login on this device. */
export const currentLogin = (): string | undefined =>
  accountServerData.loginToken ||
  accountServerData.getAccountToken() ||
  ownLogin.get() ||
  local.getGlobalData<string>('token');

/** Call this when the hall has taken the login `login`, and names `token` for the game's servers. */
export function keepLogin(login: string, token: string): void {
  accountServerData.setAccountToken(token);
  accountServerData.loginToken = login;
  ownLogin.set(login);
}

/** Takes the token of a new login, whose player need not be the one before. */
export function takeToken(token: string): void {
  accountServerData.setAccountToken(token);
  accountServerData.loginToken = '';
  ownLogin.set('');
}
