/**
 * `npm run login -- demo [password] [--hall http://…/hall]`: logs in without a browser, shows what the client knows
 * then, loses the connection and gets it back. Without an address it starts stand-in servers of its own.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { parseArgs } from 'node:util';
import { createSandbox } from '../sandbox';
import { Content } from '../sandbox/Content';
import { analysesCardConfig } from '../src/config/analysesCardConfig';
import { analysesPropConfig } from '../src/config/analysesPropConfig';
import { analysesRoleConfig } from '../src/config/analysesRoleConfig';
import { EventListener } from '../src/core/EventListener';
import { MathUtil } from '../src/core/mathUtil';
import { cardServerData } from '../src/data/cardServerData';
import { propServerData } from '../src/data/propServerData';
import { roleServerData } from '../src/data/roleServerData';
import { ROLE_BASE_ID } from '../src/define';
import { FORM_EVENT } from '../src/define/client';
import { logIn } from '../src/gallery/logIn';
import { LOGIC_MESSAGE } from '../src/net/BaseClient';
import { http } from '../src/net/HttpUtil';
import { logicClient } from '../src/net/LogicClient';
import { buildContent } from './content/build';
import { cutConnections, startHeadless } from './headless';

/**
 * An option other than `--hall` makes `parseArgs` throw here, before anything has started.
 */
const { values, positionals } = parseArgs({ allowPositionals: true, options: { hall: { type: 'string' } } });
const [accountName = 'demo', password] = positionals;

/** Starts the stand-in servers on a free port of this machine. */
async function startServers(): Promise<string> {
  const sandbox = createSandbox();
  const server = createServer((request, response) => sandbox.http(request, response));
  sandbox.attach(server);
  // Port 0 lets the system pick a free port. Its number is known only once the server listens, so
  // the address below must wait for this.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}/hall`;
}

/**
 * Reads only what the client has stored, so it must run after `logIn`.
 */
function show(): void {
  const value = (id: ROLE_BASE_ID) => roleServerData.getRoleBaseValueById(id);
  const role = roleServerData.getRoleData();
  const cards = new Map<string, number[]>();
  // Cards of one name share an entry that collects their levels: two copies at levels 1 and 3
  // print as `name 1/3★`. A card without a known model appears under its hexadecimal id.
  for (const { cardId, level } of cardServerData.getCardDataList().values()) {
    const modelID = MathUtil.dec2hex(cardId);
    const name = analysesCardConfig.getModelInfoByID(modelID)?.modelName ?? modelID;
    cards.set(name, [...(cards.get(name) ?? []), level]);
  }
  // Object keys are strings, so the id becomes a number again before it is turned into
  // hexadecimal.
  const props = Object.entries(propServerData.getPropDataList()).map(([id, count]) => {
    const propID = MathUtil.dec2hex(Number(id));
    return `${analysesPropConfig.getPropInfoByID(propID)?.propName ?? propID} × ${count}`;
  });
  console.log(`role        ${role?.roleName} (${role?.uin})`);
  console.log(`level       ${analysesRoleConfig.getRoleLevelByExp(value(ROLE_BASE_ID.EXP))}`);
  console.log(`currencies  ${value(ROLE_BASE_ID.COIN)} coins, ${value(ROLE_BASE_ID.MONEY)} ingots`);
  console.log(`cards       ${[...cards].map(([name, stars]) => `${name} ${stars.join('/')}★`).join(', ')}`);
  console.log(`props       ${props.join(', ')}`);
}

async function loseAndRegain(): Promise<void> {
  // The listener must be there before the connection is cut, or the message that it is back could
  // be missed. Messages of other kinds are only printed; `CONNECTED` alone ends the wait.
  const regained = new Promise<void>((resolve) => {
    EventListener.on(FORM_EVENT.LOGIC_MESSAGE_INFO, (kind: number, text: string) => {
      console.log(text);
      if (kind === LOGIC_MESSAGE.CONNECTED) resolve();
    });
  });
  cutConnections();
  await regained;
  // A request over the regained connection shows that it carries answers again. Unless the answer
  // is a success, the line below prints `false` or `undefined` in place of the clock.
  const bound = await logicClient.bindServer();
  console.log(`connected   ${logicClient.connected}, the server's clock ${bound?.isSucc && bound.res.systemTime}`);
}

// These three steps stand outside the `try`: if one fails, Node ends with its own stack trace
// instead of the short message below.
startHeadless();
await buildContent();
await new Content().refresh();
try {
  http.init(values.hall ?? (await startServers()));
  await logIn(accountName, password);
  show();
  await loseAndRegain();
  // A server that still listens would keep Node running, so the script has to end itself.
  process.exit(0);
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  // The exit code tells a calling script that the login or the reconnection failed.
  process.exit(1);
}
