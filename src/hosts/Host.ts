import type { RECHARGE_TYPE } from '../define';
import type { TextAsset } from '../engine';

/** The ways in which a host logs a player in. The welcome screen offers them, and goes on from there. */
export interface LoginDesk {
  /** Whether the player has begun to enter the game, or is in it. */
  readonly isPassed: boolean;
  /** With the token of an earlier login. Without one, the player is asked for his name and password. */
  checkAuth(): Promise<void>;
  /** With what the web portal has written into the page's address. */
  ApiWebAccountLoginAuth(): Promise<void>;
  /** With an account that the host has checked. */
  platformLoginCallBack(accountId: string): Promise<void>;
}

/** What a host is told when a player has entered the game. */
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
  /** Identifies the purchase at the host and the hall server, and in the player's bills. */
  tag: string;
  uin: number;
  yuan: number;
  rechargeType: RECHARGE_TYPE;
  activityId: number;
  awardIndex: number;
}

/** Thrown if nobody knows whether the player has paid. His order then stays open until its bill comes. */
export class UnknownOutcome extends Error {}

export type PurchaseAnswer = [ok: boolean, code: number | string, msg: string];

/**
 * The surroundings in which the client runs: a browser page, a web portal, an app or a mini-game platform. Screens ask
 * `host` for everything that differs, and never check where they run.
 */
export interface Host {
  /** True if the client is installed on the device. It then has a manifest with its version, and checks for updates. */
  readonly isInstalled?: boolean;
  /** True if players create their accounts in the game, not at the host. */
  readonly hasAccounts?: boolean;
  /** True if the host requires that the agreements are shown from texts inside the game, not as web pages. */
  readonly hasOwnAgreements?: boolean;
  /** Whether the host awards players who come back through its side bar. */
  readonly hasSideBarAward?: boolean;
  /** True if the host shows a menu of its own in the upper right corner, where the game must not place buttons. */
  readonly hasCornerMenu?: boolean;
  /** True if the host forbids notices that invite players to chat groups outside. */
  readonly forbidsGroupAds?: boolean;
  /** Set if players pay, and see prices, in the host's own coins: the number of coins for one yuan. */
  readonly coinsPerYuan?: number;
  /** True if a purchase takes so long to start that the player needs a message. */
  readonly showsPurchaseWait?: boolean;
  /** True if the host never reports the result of a payment, so that only the arriving bill shows it. */
  readonly paysUnheard?: boolean;

  /** Called once at the start, after the local storage was opened. Prepares for the host's messages. */
  start?(): unknown;

  getDeviceID(): string;
  getChannelID(): string;

  /** Called when the welcome screen has opened. Does what is needed before the login, and then logs in. */
  open(desk: LoginDesk, manifest: TextAsset | null): unknown;
  /** Logs in. Called after the check for updates, and when the player enters without having logged in. */
  login(desk: LoginDesk): unknown;
  switchAccount(desk: LoginDesk): unknown;
  /** Ends the player's login at the host, so that he has to log in there again. */
  logout?(): unknown;
  roleLogin?(role: RoleLogin): void;

  /**
   * Starts a payment. Returns null if this host sells nothing here. The promise resolves when the host has answered, to
   * null if the player needs no message, for example after cancelling. It rejects with an `UnknownOutcome` if the host's
   * answer leaves open whether he has paid. Screens buy by `purchase` (`src/payment/`).
   */
  pay?(order: Order): Promise<PurchaseAnswer | null> | null;

  /** Opened in place of the notice board, if present. */
  openCustomerService?(): unknown;
  /** Opened in place of the contact addresses in the settings, if present. */
  openSupport?(): unknown;
  /** Leads to the host's side bar, where players get an award for coming back. */
  openSideBar?(): Promise<boolean>;
  /** Opens the host's own screen about the player's account. */
  showUserCenter?(): unknown;
}
