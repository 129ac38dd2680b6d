import { type Host as HostName, platform } from '../engine';
import type { Host } from './Host';
import { pageHost } from './page';

export type { Host, LoginDesk, RoleLogin } from './Host';

/** The code of each host is only loaded if the client runs there. */
const HOSTS: Partial<Record<HostName, () => Promise<Host>>> = {
  portal: async () => (await import('./portal')).portalHost,
  appShell: async () => (await import('./appShell')).appShellHost,
  wechat: async () => (await import('./wechat')).wechatHost,
  douyin: async () => (await import('./douyin')).douYinHost,
  android: async () => (await import('./android')).androidHost,
  ios: async () => (await import('./ios')).iosHost,
};

export let host: Host = pageHost;

/** Sets `host`. Must end before anything uses it. */
export async function findHost(): Promise<void> {
  host = (await HOSTS[platform.host]?.()) ?? pageHost;
}
