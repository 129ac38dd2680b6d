import { accountServerData } from '../../data/accountServerData';
import { platform } from '../../engine';
import type { Host } from './Host';
import { pageHost } from './page';

/** What the portal's page offers to the game inside it. */
interface PortalPage {
  logout?(): void;
  roleLogin?(groupId: number, uin: number, isNewRole: number, roleName: string, level: number, isVip: number): void;
  openPay?(yuan: number, tag: string, kind: number, channel: string): void;
}
const portalPage = () => platform.page?.global('H5API') as PortalPage | undefined;

const logout = () => portalPage()?.logout?.();

/** A page of the web portal, which has logged the player in and says so in the page's address. */
export const portalHost: Host = {
  paysUnheard: true,
  getDeviceID: pageHost.getDeviceID,
  getChannelID: () => platform.query.device || pageHost.getChannelID(),
  open: (desk) => desk.ApiWebAccountLoginAuth(),
  login: (desk) => desk.ApiWebAccountLoginAuth(),
  switchAccount: logout,
  logout,
  roleLogin: ({ groupId, uin, isNewRole, roleName, level, isVip }) =>
    portalPage()?.roleLogin?.(groupId, uin, isNewRole, roleName, level, isVip),

  pay({ yuan, tag }) {
    const page = portalPage();
    if (!page?.openPay) return null;
    page.openPay(yuan, tag, 0, accountServerData.getChannel());
    return Promise.resolve(null);
  },
};
