// Settings of the client. What differs between operators is entered here before a build.
// Whoever gets the release can read all of it.

/** The hall's whole address, "https://example.org/hall"; a path alone where the page's own server passes calls on. */
export const HTTP_URL = '/hall';
/** Serves the agreements, as pages. */
export const AGREEMENT_HOST = HTTP_URL;

// Every hall has its own values for these, and refuses the calls that need them without.
/** Signs kicks and administration. */
export const SIGNING_KEY = '';
/** Goes with the orders that the client places itself. */
export const ORDER_SIGN = '';
/** The game's number at the web portal. */
export const PORTAL_GAME_ID = '';

/** With 1, battles show the star of every model; the first also tells which actions a figure lacks. */
export const GAME_DEBUG_MODEL: number = 0;
export const EDITOR_DEBUG_MODEL: number = 0;

/** How new accounts are made: 0 with a password of the player's choice. */
export const ACCOUNT_REGISTER_TYPE = 0;
/** Stands in the password boxes where no account is remembered. */
export const DEFAULT_LOGIN_PASSWORD: string = '';
/** Digits that, typed as the password, log in by player number; empty turns that off. */
export const DEVELOPER_LOGIN_PASSWORD: string = '';
export const DEVELOPER_LOGIN_UIN: string = '';

// What the hosts of other builds than the browser's have issued.
/** The channel's key of the game, six digits. */
export const CHANNEL_GAME_KEY = '';
/** The hall whose bills the channel settles; empty for every hall. */
export const PRODUCTION_HALL_HOST = '';
/** The game's ten-digit number at the mini-game host's cash desk. */
export const WECHAT_OFFER_ID = '';

/** The numbers of the players' chat groups, by where they play. The town invites to none that is empty. */
export const COMMUNITY_GROUPS = { web: '', other: '' };

/** The page of the customer service, for the window that shows it inside the game. */
export const SUPPORT_ADDRESS: string = '';

/** Where everybody may look up the game's filing number. */
export const FILING_ADDRESS = '';
/** The line about the game's publication that the start picture has to show. */
export const PUBLICATION_NOTICE = '';

/** Serves the help films, one ".mp4" for each name; empty for the page's own server. Secure pages show only https. */
export const HELP_VIDEO_HOST = '';
/** Answers with the caller's address: `{"ip": "…"}`. */
export const PUBLIC_IP_ADDRESS = '';
