// Settings of the client. Each operator of the game enters its own values here before a build.
// They are part of the release, so everybody can read them: enter no secrets.

/**
 * The address of the hall server, such as "https://example.org/hall", or only a path if the page's server forwards
 * calls.
 */
export const HTTP_URL = '/hall';
/** The server with the pages of the user agreements. */
export const AGREEMENT_HOST = HTTP_URL;

// Every hall server has its own values for the next three. Without them it refuses the calls that need them.
/** The key that signs calls for administration and for ending other logins. */
export const SIGNING_KEY = '';
/** The `sign` of orders that the client itself sends to the hall server. */
export const ORDER_SIGN = '';
/** The game's id in the web portal. */
export const PORTAL_GAME_ID = '';

/** With 1, battles show every model's star level. GAME_DEBUG_MODEL also shows which animations a figure lacks. */
export const GAME_DEBUG_MODEL: number = 0;
export const EDITOR_DEBUG_MODEL: number = 0;

/** The `registerType` of new accounts. 0 means that players choose a password. */
export const ACCOUNT_REGISTER_TYPE = 0;
/** Filled into password boxes if no account is remembered. */
export const DEFAULT_LOGIN_PASSWORD: string = '';
/**
 * If this password (digits only) is typed, the name is taken as a player's number for the login. Empty turns that off.
 */
export const DEVELOPER_LOGIN_PASSWORD: string = '';
export const DEVELOPER_LOGIN_UIN: string = '';

// The next three are issued by app stores and mini-game hosts, for builds that run there.
/** The game's key at the Android channel, six digits. */
export const CHANNEL_GAME_KEY = '';
/** Only with this hall server does the Android channel sell anything. Empty allows every server. */
export const PRODUCTION_HALL_HOST = '';
/** The game's ten-digit id for payments at the mini-game host. */
export const WECHAT_OFFER_ID = '';

/** Numbers of the chat groups to which the town invites players, by where they play. Empty means no invitation. */
export const COMMUNITY_GROUPS = { web: '', other: '' };

/** Spare: the customer service's page, which would be shown in a window inside the game. */
export const SUPPORT_ADDRESS: string = '';

/** The page on which anybody can look up the game's official registration number. */
export const FILING_ADDRESS = '';
/** The legal notice about the game's publication, which the first picture must show. */
export const PUBLICATION_NOTICE = '';

/**
 * Spare: the server with the help videos, "<name>.mp4". Empty means the page's own server. Must use https if the page
 * does.
 */
export const HELP_VIDEO_HOST = '';
/** Spare: a service that returns the caller's IP address as `{"ip": "…"}`. */
export const PUBLIC_IP_ADDRESS = '';
