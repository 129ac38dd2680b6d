/** The hall's address: the server that the page came from passes calls on. */
export const HTTP_URL = '/hall';
