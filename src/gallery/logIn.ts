/*
 * Two HTTP calls turn the account name into a token and the settings of a logic server, and a
 * connection to that server then loads the role. Channel, token and server settings are stored in
 * shared data objects along the way. Each step needs the result of the one before, so a failed
 * call throws and ends the login there.
 */
import { EventListener } from '../core/EventListener';
import { accountServerData } from '../data/accountServerData';
import { configServerData } from '../data/configServerData';
import { GAME_CODE } from '../define';
import { SERVER_NOTIFY_CLIENT_FROM, SERVER_TYPE } from '../define/client';
import { checkGroup, connectLogic, enterGroup } from '../form/welcome/enterGame';
import { host } from '../hosts';
import { http } from '../net/HttpUtil';
import { logicClient } from '../net/LogicClient';
import { loadForTown } from '../net/playerLoading';
import type { CallResult } from '../net/rpc/frames';
import { succeeded } from '../net/success';

/** Returns the reply of a successful call, and throws otherwise. */
function done<T extends { code: number }>(step: string, result: CallResult<T>): T {
  if (succeeded(result)) return result.res;
  // A reply with a failing code is reported by that code's name in `GAME_CODE`, and a call without
  // a reply by its error message.
  throw new Error(`${step} failed: ${result.isSucc ? GAME_CODE[result.res.code] : result.err.message}`);
}

/** Logs an account in and loads the player's data, without the login screens. */
export async function logIn(accountName: string, password = accountName): Promise<void> {
  accountServerData.setChannel(host.getChannelID());
  const { token = '' } = done('the login', await http.ApiAccountLogin(accountName, password, 1));
  // If this reply has no token of its own, `visit` keeps the one from the first call.
  const { logicWsConfig, token: visit = token } = done('the way into the hall', await http.ApiAccountAuth(token));
  if (!logicWsConfig) throw new Error('the hall names no logic server');
  accountServerData.setAccountToken(visit);
  configServerData.setServerWsConfig(SERVER_TYPE.LOGIC_SERVER, logicWsConfig);
  // The wait is set up before connecting, since the event may fire while `connectLogic` or
  // `enterGroup` is still running and would then be missed.
  const complete = new Promise((resolve) => EventListener.once(SERVER_NOTIFY_CLIENT_FROM.LOAD_ROLE_COMPLETE, resolve));
  await connectLogic(logicWsConfig);
  await enterGroup(visit, checkGroup(accountServerData.getCurrentGroup()), host.getDeviceID());
  await complete;
  await loadForTown(logicClient);
  await logicClient.roleLoaded;
}
