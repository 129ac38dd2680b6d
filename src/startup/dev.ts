import { analysesConfig } from '../config/analysesConfig';
import { EventListener } from '../core/EventListener';
import { formMgr } from '../core/formMgr';
import { loader } from '../core/loader';
import { local } from '../core/local';
import { accountServerData } from '../data/accountServerData';
import { activityServerData } from '../data/activityServerData';
import { baseData } from '../data/baseData';
import { battleServerData } from '../data/battleServerData';
import { cardServerData } from '../data/cardServerData';
import { configServerData } from '../data/configServerData';
import { equipServerData } from '../data/equipServerData';
import { gameServerData } from '../data/gameServerData';
import { guildServerData } from '../data/guildServerData';
import { propServerData } from '../data/propServerData';
import { roleServerData } from '../data/roleServerData';
import { taskServerData } from '../data/taskServerData';
import * as engine from '../engine';
import { commClient } from '../net/CommClient';
import { http } from '../net/HttpUtil';
import { logicClient } from '../net/LogicClient';
import { roomClient } from '../net/RoomClient';
import { teamClient } from '../net/TeamClient';
import { digestOf } from '../scene/battle/control/digest';

const services = { analysesConfig, EventListener, formMgr, loader, local };
const clients = { http, logicClient, roomClient, teamClient, commClient };
const caches = {
  accountServerData,
  activityServerData,
  baseData,
  battleServerData,
  cardServerData,
  configServerData,
  equipServerData,
  gameServerData,
  guildServerData,
  propServerData,
  roleServerData,
  taskServerData,
};

/** All texts that are visible on the screen. */
const shownTexts = (): string[] =>
  [...engine.game.activeRenderers]
    .filter((renderer) => renderer instanceof engine.Label || renderer instanceof engine.RichText)
    .map(({ text }) => text)
    .filter(Boolean);

/** The game's global objects, as `dev` in the browser's console and in browser tests. Not in the release. */
export const dev = { ...engine, ...services, ...clients, ...caches, shownTexts, digestOf };
