/** Functions that all mini-game hosts share. */

import { baseTips } from '../dialog/messageBox';
import { refusalText } from '../dialog/request';
import { platform } from '../engine';
import { http } from '../net/HttpUtil';
import { succeeded } from '../net/success';
import type { LoginDesk } from './Host';

/** The error that a host returns. */
export interface HostError {
  errMsg?: string;
  errCode?: number;
  errno?: number;
}

interface HostCode {
  code: string;
  anonymousCode?: string;
}

/**
 * Calls one of the host's functions. The promise may never settle, since hosts do not always answer. It rejects if the
 * host has no such function.
 */
export function callHost<T = object>(operation: string, options: object = {}): Promise<Partial<T>> {
  return new Promise((resolve, reject) => {
    const success = (answer?: Partial<T>) => resolve(answer ?? {});
    const fail = (error?: HostError) => reject(error ?? {});
    platform.native?.call(operation, { ...options, success, fail });
  });
}

/** Like `callHost`, but only logs the answer. Resolves to whether the call succeeded. */
export const tryHost = (operation: string, options?: object): Promise<boolean> =>
  callHost(operation, options).then(
    (answer) => {
      console.log(operation, answer);
      return true;
    },
    (error: HostError) => {
      console.log(operation, error.errMsg ?? error);
      return false;
    },
  );

/** Logs in at the host, and with the code from there at the hall server. A code works only once. */
export async function loginWithCode(
  desk: LoginDesk,
  appId: string,
  askForNewCode: () => Promise<HostCode>,
): Promise<void> {
  const host = await askForNewCode().catch((error: HostError) => {
    console.log('login', error.errMsg ?? error);
    return null;
  });
  const reply = host && (await http.ApiCode2Session(appId, host.code, host.anonymousCode));
  const session = reply && succeeded(reply) ? reply.res.wxSessionInfo : null;
  if (session?.errcode === 0) await desk.platformLoginCallBack(session.openid);
  // The player can try again with the start button.
  else if (reply?.isSucc && !succeeded(reply)) void baseTips.openView(refusalText(reply.res.code));
  else void baseTips.openView('登录服务器失败');
}
