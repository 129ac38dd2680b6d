import { setTimeout as sleep } from 'node:timers/promises';
import type { Browser } from 'playwright-core';
import { Player, type Target } from '../../tests/browser/player';
import { nextMove } from '../../tests/play/beginner';
import { hasChineseFont, openBrowser, saveData } from '../browser';
import { buildPages, serveBuild } from '../servePages';
import { standInServers } from '../standInServers';
import type { Row } from './measure';
import { drawNothing } from './memoryInPage';
import { type Moment, noteMoments } from './phoneLineInPage';

const PHONE = { viewport: { width: 800, height: 360 }, isMobile: true, hasTouch: true };
/** A slow line, with as many bytes a second in either direction. */
const LINE = { offline: false, latency: 150, downloadThroughput: 200_000, uploadThroughput: 200_000 };
/** Longer than anything takes, however busy the machine is. */
const PATIENCE_MS = 180_000;
const MOST_KB_TO_LOGIN = 950;
const MOST_TO_BATTLE = { files: 125, kB: 4100 };

/** Measures what a new player waits for on a slow line, up to his first battle. Nothing is in his browser's cache. */
export async function phoneLine(): Promise<Row[]> {
  const pages = await serveBuild(await buildPages('phone-line-bench', 'bench'), standInServers());
  const browser = await openBrowser();
  try {
    const newcomer = (name: string, habits: Habits) => playNewcomer(browser, pages.address, name, habits);
    const looker = await newcomer('looker', { looksForMs: 1500 });
    const hasty = await newcomer('hasty', {});
    // The game reads ahead only where the browser needn't save data.
    const { login, battle } = await newcomer('saver', { savesData: true });
    const [loginKB, battleKB] = [login, battle].map(({ bytes }) => Math.round(bytes / 1000)) as [number, number];
    return [
      {
        what: 'on a slow phone line, from the address to the login form',
        ours: seconds(login.time),
        beside: `${login.files} files, ${loginKB} of ${MOST_KB_TO_LOGIN} kB`,
        ratio: loginKB / MOST_KB_TO_LOGIN,
        limit: 1,
      },
      waitsRow('who looks at each thing for 1.5 s', looker),
      waitsRow('who taps at once', hasty),
      {
        what: 'files up to the first battle, without reading ahead',
        ours: `${battle.files} files and ${battleKB} kB`,
        beside: `of ${MOST_TO_BATTLE.files} files and ${MOST_TO_BATTLE.kB} kB`,
        ratio: Math.max(battle.files / MOST_TO_BATTLE.files, battleKB / MOST_TO_BATTLE.kB),
        limit: 1,
      },
    ];
  } finally {
    await browser.close();
    await pages.close();
  }
}

const seconds = (time: number) => `${time.toFixed(1)} s`;

type Moments = Required<typeof moments>;

function waitsRow(who: string, { login, town, battle, fight }: Moments): Row {
  const waited = ({ bar, ring }: Moment) => bar + ring;
  return {
    what: `all waits from there until the first battle runs, of a newcomer ${who}`,
    ours: seconds(waited(fight) - waited(login)),
    beside: `the loading screen before the battle ${seconds(battle.bar - town.bar)}`,
  };
}

interface Habits {
  looksForMs?: number;
  savesData?: boolean;
}

/** A newcomer makes an account, and does what the guide says until his first battle runs. */
async function playNewcomer(
  browser: Browser,
  address: string,
  name: string,
  { looksForMs = 0, savesData = false }: Habits,
): Promise<Moments> {
  const context = await browser.newContext(PHONE);
  context.setDefaultTimeout(PATIENCE_MS);
  // The loader of these tools adds calls of `__name` to functions that are sent to the page.
  await context.addInitScript('globalThis.__name = (fn) => fn');
  for (const script of [hasChineseFont, drawNothing, noteMoments]) await context.addInitScript(script);
  const page = await context.newPage();
  const device = await context.newCDPSession(page);
  await device.send('Network.emulateNetworkConditions', LINE);
  if (savesData) await saveData(page);

  const player = await Player.open(page, address, true);
  const tap = player.tap.bind(player);
  player.tap = async (target: Target) => {
    await player.whereIs(target);
    await sleep(looksForMs);
    await tap(target);
  };
  await player.tap('registerBtn');
  await player.sees('注册账号');
  await player.logIn(name);
  await player.tap('enterGameBtn');
  await player.sees('灶台一区-1区');
  await player.tap('agreementBtn');
  await player.startGame();
  while (!(await page.evaluate(() => moments.fight))) {
    const move = await (await page.waitForFunction(nextMove, undefined)).jsonValue();
    await player.tap(move!.at);
  }
  const seen = (await page.evaluate(() => moments)) as Moments;
  await context.close();
  if (player.errors.length) throw new Error(player.errors.join('\n'));
  return seen;
}
