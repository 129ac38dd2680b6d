/** The client without a page: what the command line and tests need to log in as a player does. */
import { WebSocket } from 'ws';
import { EventListener } from '../src/core/EventListener';
import { local } from '../src/core/local';
import { accountServerData } from '../src/data/accountServerData';
import { configServerData } from '../src/data/configServerData';
import { roleServerData } from '../src/data/roleServerData';
import { SERVER_NOTIFY_CLIENT_FROM, SERVER_TYPE } from '../src/define/constant';
import { run } from '../src/engine/headless';
import { setNetEnvironment } from '../src/net/environment';
import { http } from '../src/net/HttpUtil';
import { logicClient } from '../src/net/LogicClient';
import { BrowserSocketAdapter, type SocketClass } from '../src/net/rpc/browserAdapters';
import type { CallResult } from '../src/net/rpc/frames';
import { succeeded } from '../src/net/success';

const sockets = new Set<WebSocket>();

class HeadlessSocket extends WebSocket {
  constructor(address: string, protocols: string[]) {
    super(address, protocols);
    sockets.add(this);
    this.on('close', () => sockets.delete(this));
  }
}

export function startHeadless(): void {
  run({ realTime: true });
  setNetEnvironment({ createSocket: () => new BrowserSocketAdapter(HeadlessSocket as unknown as SocketClass) });
}

/** Breaks all connections, as a network does. */
export function cutConnections(): void {
  for (const socket of sockets) socket.terminate();
}

/** The next event of a name, with its arguments. */
export const nextEvent = (name: string) =>
  new Promise<unknown[]>((resolve) => EventListener.once(name, (...args: unknown[]) => resolve(args)));

/** The reply to a call that must not fail. */
function done<T extends { code: number }>(step: string, result: CallResult<T> | null): T {
  if (succeeded(result)) return result.res;
  if (!result) throw new Error(`${step} failed: not connected`);
  throw new Error(`${step} failed: ${result.isSucc ? `code ${result.res.code}` : result.err.message}`);
}

/** The whole way from an account's name to its role's data in the caches. */
export async function logIn(accountName: string, password = accountName): Promise<void> {
  const { token = '' } = done('the login', await http.ApiAccountLogin(accountName, password, 1));
  const { logicWsConfig } = done('the way into the hall', await http.ApiAccountAuth(token));
  const group = accountServerData.getCurrentGroup();
  if (!logicWsConfig || !group) throw new Error('the hall names no server group to enter');
  configServerData.setServerWsConfig(SERVER_TYPE.LOGIC_SERVER, logicWsConfig);

  const started = await logicClient.start(logicWsConfig.host, logicWsConfig.port);
  if (!started.isSucc) throw new Error(started.errMsg);
  const entry = done('the entry', await logicClient.ApiEntryLogic(token, group.groupId, group.logicGroupId));
  if (!entry.roleData) throw new Error('the account has no role');
  for (const [type, address] of Object.entries(entry.serverWsConfig ?? {})) {
    configServerData.setServerWsConfig(type as SERVER_TYPE, address);
  }
  configServerData.setMainSceneMapId(entry.sceneMapId ?? 0);
  configServerData.setSceneChannelId(entry.sceneChannelId ?? 0);
  roleServerData.setRoleData(entry.roleData);
  done('the bind', await logicClient.bindServer());

  const complete = nextEvent(SERVER_NOTIFY_CLIENT_FROM.LOAD_ROLE_COMPLETE);
  const deviceId = local.getGlobalData<string>('deviceId') ?? '';
  const { isNewRole = 0, isHistoryRole = 0 } = entry;
  done('the load', await logicClient.ApiLoadRoleGameData(entry.roleData.uin, isNewRole, deviceId, isHistoryRole));
  await complete;
}
