import { activityServerData } from './activityServerData';
import { baseData } from './baseData';
import { battleServerData } from './battleServerData';
import { cardServerData } from './cardServerData';
import { equipServerData } from './equipServerData';
import { gameServerData } from './gameServerData';
import { guideData } from './guide';
import { guildServerData } from './guildServerData';
import { propServerData } from './propServerData';
import { roleServerData } from './roleServerData';
import { taskServerData } from './taskServerData';

/** All that belongs to a role. The account and the servers' addresses come earlier in a login and stay. */
const PLAYER_CACHES = [
  roleServerData,
  cardServerData,
  propServerData,
  equipServerData,
  taskServerData,
  gameServerData,
  guildServerData,
  battleServerData,
  activityServerData,
  guideData,
];

/** Makes room for another role, whose messages replace only what they name. Not for reconnects: they bring nothing. */
export function resetPlayerData(): void {
  for (const cache of PLAYER_CACHES) cache.logout();
  baseData.resetPlayer();
}
