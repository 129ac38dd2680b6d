/** What the hosts of mini games have in common. */
import { platform } from '../../engine';
import { baseTips } from '../../form/tips/messageBox';
import { http } from '../../net/HttpUtil';
import { succeeded } from '../../net/success';
import type { LoginDesk } from './Host';

/** Why a host refused. */
export interface HostError {
  errMsg?: string;
  errCode?: number;
  errno?: number;
}

interface HostCode {
  code: string;
  anonymousCode?: string;
}

/** Asks the host for one of its operations, which answers in its own time, or never. */
export function ask<T = object>(operation: string, options: object = {}): Promise<T> {
  return new Promise((success, fail) => {
    platform.native?.call(operation, { ...options, success, fail });
  });
}

/** For answers that are only logged. */
export const tell = (operation: string, options?: object): Promise<boolean> =>
  ask(operation, options).then(
    (answer) => {
      console.log(operation, answer);
      return true;
    },
    (error: HostError) => {
      console.log(operation, error.errMsg);
      return false;
    },
  );

/** The hall knows the player by the code of a login at the host. */
export async function loginWithCode(
  desk: LoginDesk,
  appId: string,
  askForCode: () => Promise<HostCode>,
): Promise<void> {
  const host = await askForCode().catch((error: HostError) => {
    console.log('login', error.errMsg);
    return null;
  });
  const reply = host && (await http.ApiCode2Session(appId, host.code, host.anonymousCode));
  const session = reply && succeeded(reply) ? reply.res.wxSessionInfo : null;
  if (session?.errcode === 0) await desk.platformLoginCallBack(session.openid);
  // The start button tries again.
  else void baseTips.openView('登录服务器失败');
}
