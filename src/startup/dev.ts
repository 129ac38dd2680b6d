/*
 * Gathers the engine's exports, the game's shared objects and two helpers into the single object
 * `dev`. The objects are the very instances that the game uses, so a change made through `dev`
 * acts on the running game. `shownTexts` reads the active renderers anew at each call and drops
 * empty texts.
 */
import { analysesConfig } from '../config/analysesConfig';
import { EventListener } from '../core/EventListener';
import { formMgr } from '../core/formMgr';
import { loader } from '../core/loader';
import { local } from '../core/local';
import { accountServerData } from '../data/accountServerData';
import { baseData } from '../data/baseData';
import { configServerData } from '../data/configServerData';
import { playerCaches } from '../data/resetPlayerData';
import * as engine from '../engine';
import { commClient } from '../net/CommClient';
import { http } from '../net/HttpUtil';
import { logicClient } from '../net/LogicClient';
import { roomClient } from '../net/RoomClient';
import { teamClient } from '../net/TeamClient';
import { digestOf } from '../scene/battle/control/digest';

/**
 * The shorthand keys become the names under `dev`, so renaming one changes what console input and
 * tests have to call.
 */
const services = { analysesConfig, EventListener, formMgr, loader, local };
const clients = { http, logicClient, roomClient, teamClient, commClient };
/**
 * `playerCaches` is spread last, so its entry wins over one of the same name before it.
 */
const caches = { accountServerData, configServerData, baseData, ...playerCaches };

/** All texts that are visible on the screen. */
const shownTexts = (): string[] =>
  [...engine.game.activeRenderers]
    .filter((renderer) => renderer instanceof engine.Label || renderer instanceof engine.RichText)
    .map(({ text }) => text)
    .filter(Boolean);

/** The game's global objects, as `dev` in the browser's console and in browser tests. Not in the release. */
export const dev = { ...engine, ...services, ...clients, ...caches, shownTexts, digestOf };
