import { EventListener } from '../core/EventListener';
import { accountServerData } from '../data/accountServerData';
import { battleServerData } from '../data/battleServerData';
import { configServerData } from '../data/configServerData';
import { roleServerData } from '../data/roleServerData';
import { GAME_CODE } from '../define';
import { SERVER_NOTIFY_CLIENT_FROM, SERVER_TYPE } from '../define/constant';
import { checkGroup, connectLogic, enterGroup } from '../form/welcome/enterGame';
import { http } from '../net/HttpUtil';
import { logicClient } from '../net/LogicClient';
import type { CallResult } from '../net/rpc/frames';
import { succeeded } from '../net/success';
import { host } from '../startup/hosts';

/** The reply to a call that must not fail. */
function done<T extends { code: number }>(step: string, result: CallResult<T>): T {
  if (succeeded(result)) return result.res;
  throw new Error(`${step} failed: ${result.isSucc ? GAME_CODE[result.res.code] : result.err.message}`);
}

/** From an account's name to its role's data in the caches, without the screens that lead players there. */
export async function logIn(accountName: string, password = accountName): Promise<void> {
  const { token = '' } = done('the login', await http.ApiAccountLogin(accountName, password, 1));
  const { logicWsConfig } = done('the way into the hall', await http.ApiAccountAuth(token));
  if (!logicWsConfig) throw new Error('the hall names no logic server');
  configServerData.setServerWsConfig(SERVER_TYPE.LOGIC_SERVER, logicWsConfig);
  const complete = new Promise((resolve) => EventListener.once(SERVER_NOTIFY_CLIENT_FROM.LOAD_ROLE_COMPLETE, resolve));
  await connectLogic(logicWsConfig);
  await enterGroup(token, checkGroup(accountServerData.getCurrentGroup()), host.getDeviceID());
  await complete;
  const uin = roleServerData.getCurrentUin();
  battleServerData.setMapData(done('the results', await logicClient.ApiGetMapDataByUin(uin)).distMapDatas ?? {});
  await logicClient.ApiGetFriendDataList(uin);
  await logicClient.roleLoaded;
}
