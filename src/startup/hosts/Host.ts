import type { RECHARGE_TYPE } from '../../define';
import type { TextAsset } from '../../engine';
import type { WelcomeForm } from '../../form/welcome/WelcomeForm';

/** The welcome screen, as far as hosts log in through it. */
export type LoginDesk = Pick<WelcomeForm, 'checkAuth' | 'ApiWebAccountLoginAuth' | 'platformLoginCallBack'>;

/** What a host is told about the role that has entered. */
export interface RoleLogin {
  groupId: number;
  uin: number;
  isNewRole: number;
  roleName: string;
  level: number;
  isVip: number;
}

/** A purchase with real money. */
export interface Order {
  /** Names the purchase to the host, the hall and the recharge records. */
  tag: string;
  uin: number;
  yuan: number;
  rechargeType: RECHARGE_TYPE;
  activityId: number;
  awardIndex: number;
}

export type PurchaseAnswer = [ok: boolean, code: number | string, msg: string];

/**
 * Where the client runs: a browser page, a portal, a shell, a mini game.
 * Screens ask `host` for all that differs, and never test the host themselves.
 */
export interface Host {
  /** Set where the client is installed: such a host has a manifest of its version, and checks for updates. */
  readonly isInstalled?: boolean;
  /** Whether players make accounts of the hall here. */
  readonly hasAccounts?: boolean;
  /** Set where the host demands to show the agreements from the game's own texts. */
  readonly hasOwnAgreements?: boolean;
  /** Whether the host awards players who come back through its side bar. */
  readonly hasSideBarAward?: boolean;
  /** Set where the host lays a menu of its own over the upper right corner, which controls have to keep clear of. */
  readonly hasCornerMenu?: boolean;
  /** Set where the chat must not show notices that lead to the players' group elsewhere. */
  readonly forbidsGroupAds?: boolean;
  /** Set where players pay in the host's own coins, and prices are shown in them: so many for a yuan. */
  readonly coinsPerYuan?: number;
  /** Set where a purchase takes so long to begin that a box has to say so. */
  readonly showsPurchaseWait?: boolean;
  /** Set where the host never says how a payment went: only its bill tells. */
  readonly paysUnheard?: boolean;

  /** Once, when the device's store is open: from now on the host's messages are heard. */
  start?(): unknown;

  getDeviceID(): string;
  getChannelID(): string;

  /** The welcome screen has opened: whatever must happen before the login, and then the login. */
  open(desk: LoginDesk, manifest: TextAsset | null): unknown;
  /** Logs in: after the update check, and when the player wants to enter without an account. */
  login(desk: LoginDesk): unknown;
  switchAccount(desk: LoginDesk): unknown;
  /** Ends the login at the host itself, where it has one. */
  logout?(): unknown;
  roleLogin?(role: RoleLogin): void;

  /**
   * Takes the player's money. The promise lasts until the host has answered. It gives null when there is no more to say:
   * the player has changed his mind, or is told elsewhere.
   * Null in place of the promise: this host sells nothing here. Screens buy through `platformSdkUtil`.
   */
  pay?(order: Order): Promise<PurchaseAnswer | null> | null;

  /** Takes the place of the notice board. */
  openCustomerService?(): unknown;
  /** Takes the place of the community's addresses in the settings. */
  openSupport?(): unknown;
  /** Leads to the host's own award for coming back. */
  openSideBar?(): Promise<boolean>;
  /** The player's account, as the host shows it. */
  showUserCenter?(): unknown;
}
