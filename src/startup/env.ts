/** The hall's address: the server that the page came from passes calls on. */
export const HTTP_URL = '/hall';

// Every hall has its own values for these, and refuses the calls that need them without.
/** Signs kicks and administration. */
export const SIGNING_KEY = '';
/** Goes with the orders that the client places itself. */
export const ORDER_SIGN = '';
/** The game's number at the web portal. */
export const PORTAL_GAME_ID = '';
