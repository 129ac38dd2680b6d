/** The player's own shop, which counts what he sells and buys. The server may tell of it only when it is asked. */
import { gameServerData } from '../../data/gameServerData';
import { roleServerData } from '../../data/roleServerData';
import { logicClient } from '../../net/LogicClient';
import type { PersonalShop } from '../../protocols/records';

/**
 * Fetches the shop into the cache, from where all panels draw it. Null if the player has none, undefined if no answer
 * came.
 */
export async function fetchOwnShop(): Promise<PersonalShop | null | undefined> {
  const own: { shop: PersonalShop | null } = { shop: null };
  const roleUin = roleServerData.getCurrentUin();
  const isTold = await logicClient.load('logic/trade/GetPersonalShopByUin', { roleUin }, ({ personalShop }) => {
    if (!personalShop) return;
    own.shop = personalShop;
    gameServerData.setPersonalShopData(personalShop);
  });
  return isTold ? own.shop : undefined;
}
