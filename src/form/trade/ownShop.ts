/** The player's own shop, from where all panels draw it. The server may tell of it only when it is asked. */
import { logicClient } from '../../net/LogicClient';
import { fetchOwnShop as ask } from '../../net/playerLoading';

export const fetchOwnShop = () => ask(logicClient);
