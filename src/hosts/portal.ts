import { accountServerData } from '../data/accountServerData';
import { platform } from '../engine';
import { attempt } from './foreign';
import type { Host } from './Host';
import { pageHost } from './page';

/** The functions that the portal's page offers to the game. */
interface PortalPage {
  logout?(): void;
  roleLogin?(groupId: number, uin: number, isNewRole: number, roleName: string, level: number, isVip: number): void;
  openPay?(yuan: number, tag: string, kind: number, channel: string): void;
}
const portalPage = () => platform.page?.global('H5API') as PortalPage | undefined;

const logout = () => attempt(() => portalPage()?.logout?.());

/**
 * The client as a page inside the web portal. The portal has logged the player in, and passes the login in the address.
 */
export const portalHost: Host = {
  paysUnheard: true,
  getDeviceID: pageHost.getDeviceID,
  getChannelID: () => platform.query.device || pageHost.getChannelID(),
  open: (desk) => desk.ApiWebAccountLoginAuth(),
  login: (desk) => desk.ApiWebAccountLoginAuth(),
  switchAccount: logout,
  logout,
  roleLogin: ({ groupId, uin, isNewRole, roleName, level, isVip }) =>
    attempt(() => portalPage()?.roleLogin?.(groupId, uin, isNewRole, roleName, level, isVip)),

  pay({ yuan, tag }) {
    const page = portalPage();
    if (!page?.openPay) return null;
    // After an error nobody knows whether the player can pay, as he never hears from the portal.
    attempt(() => page.openPay?.(yuan, tag, 0, accountServerData.getChannel()));
    return Promise.resolve(null);
  },
};
