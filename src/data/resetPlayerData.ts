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
export const playerCaches = {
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
};

/**
 * Called before a role enters. Not called after a reconnect: the role is the same, and only some of its data is fetched
 * again. A player who was thrown out and comes back finds the mail that he was writing.
 */
export function resetPlayerData(nextUin = 0): void {
  const { unsentMail } = gameServerData;
  const isBack = nextUin !== 0 && nextUin === roleServerData.getCurrentUin();
  for (const cache of Object.values(playerCaches)) cache.logout();
  baseData.resetPlayer();
  if (isBack) gameServerData.unsentMail = unsentMail;
}
