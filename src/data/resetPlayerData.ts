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

/** Everything that belongs to one role. The account and the server addresses stay: a login sets them earlier. */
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

/** Called before another role enters. Not called after a reconnect, since the server does not send the data again. */
export function resetPlayerData(): void {
  for (const cache of PLAYER_CACHES) cache.logout();
  baseData.resetPlayer();
}
