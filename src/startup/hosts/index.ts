import { type Host as HostName, platform } from '../../engine';
import type { Host } from './Host';
import { pageHost } from './page';

export type { Host, LoginDesk, RoleLogin } from './Host';

/** Everything but a plain page is loaded only where the client runs on it. */
const HOSTS: Partial<Record<HostName, () => Promise<Host>>> = {
  portal: async () => (await import('./portal')).portalHost,
  appShell: async () => (await import('./appShell')).appShellHost,
  wechat: async () => (await import('./wechat')).wechatHost,
  douyin: async () => (await import('./douyin')).douYinHost,
  android: async () => (await import('./android')).androidHost,
  ios: async () => (await import('./ios')).iosHost,
};

export let host: Host = pageHost;

/** Before anything asks `host`. */
export async function findHost(): Promise<void> {
  host = (await HOSTS[platform.host]?.()) ?? pageHost;
}
