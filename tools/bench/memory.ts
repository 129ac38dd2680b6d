import type { Page } from 'playwright-core';
import { SCENE_BATTLE_TYPE } from '../../src/define';
import { ENTER_MAIN_SCENE_TYPE, FORM_EVENT } from '../../src/define/client';
import type { BattleWaveScene } from '../../src/scene/battle/scenes/BattleWaveScene';
import { Player } from '../../tests/browser/player';
import { openBrowser } from '../browser';
import { buildPages, serveBuild } from '../servePages';
import { standInServers } from '../standInServers';
import type { Row } from './measure';
import { countTimeInFrames, drawNothing, watchPictures } from './memoryInPage';

const PHONE = { viewport: { width: 844, height: 390 }, deviceScaleFactor: 3, isMobile: true, hasTouch: true };
/** Longer than anything takes, however busy the machine is. */
const PATIENCE_MS = 180_000;
const MB = 2 ** 20;
/** For the highest moment between two moments of rest. */
const HIGHEST_MB = 150;

// biome-ignore format: as they stand in the town
const BUTTONS = [
  '公会', '排行榜', '收集册', '成就', '食神谱', '训练', '商城', '合成屋', '任务', '背包', '角色',
  '绑定手机', '好友', '邮件', '设置', '出海冒险', 'chapterBtn',
];
const MAP_ID = 10104;
const BATTLE_FRAMES = 600;
/** The engine throws away the pictures of ended texts only every some hundred frames. */
const SWEEP_FRAMES = 310;

/** Measures the memory that a phone's browser needs for the game's pictures, from the login on. */
export async function memory(): Promise<Row[]> {
  const pages = await serveBuild(await buildPages('memory-bench'), standInServers());
  const browser = await openBrowser();
  try {
    const context = await browser.newContext(PHONE);
    context.setDefaultTimeout(PATIENCE_MS);
    // The loader of these tools adds calls of `__name` to functions that are sent to the page.
    await context.addInitScript('globalThis.__name = (fn) => fn');
    for (const script of [watchPictures, countTimeInFrames, drawNothing]) await context.addInitScript(script);
    const player = await Player.open(await context.newPage(), pages.address, true);
    const { page } = player;
    const rows: Row[] = [];
    await player.enterTown('demo');
    rows.push(await rowOf(page, 'the town, just entered', 90));
    for (const button of BUTTONS) await visit(player, button);
    rows.push(await rowOf(page, `the town after ${BUTTONS.length} of its screens`, 150));
    await fight(player);
    rows.push(await rowOf(page, 'a battle after that', 150));
    await leaveBattle(player);
    rows.push(await rowOf(page, 'the chapter map, to which the battle leads back', 100));
    await closeMap(player);
    rows.push(await rowOf(page, 'back in the town, a minute later', 100));
    if (player.errors.length) throw new Error(player.errors.join('\n'));
    return rows;
  } finally {
    await browser.close();
    await pages.close();
  }
}

async function rowOf(page: Page, moment: string, limit: number): Promise<Row> {
  await rest(page, SWEEP_FRAMES);
  // The test player's `look` still refers to what he has tapped last, and would keep its pictures.
  await page.evaluate('look = undefined');
  await page.requestGC();
  const { decoded, textures, droppable, highest } = await page.evaluate(() => {
    const before = highestMemory;
    globalThis.highestMemory = 0;
    return { ...pictureMemory(), highest: before };
  });
  const [inMemory, onCard, spare, most] = [decoded, textures, droppable, highest].map((bytes) =>
    Math.round(bytes / MB),
  );
  const ours = (decoded + textures) / MB;
  return {
    what: `pictures on a phone: ${moment}`,
    ours: `${inMemory} MB decoded + ${onCard} MB of textures = ${Math.round(ours)} MB`,
    beside:
      `of ${limit} MB${spare ? ` (and ${spare} MB that the browser may drop)` : ''}; ` +
      `at the highest moment before, ${most} of ${HIGHEST_MB} MB`,
    ratio: Math.max(ours / limit, highest / MB / HIGHEST_MB),
    limit: 1,
  };
}

const rest = (page: Page, frames: number) =>
  page.evaluate(async (count) => {
    for (let i = 0; i < count; i++) await new Promise((resolve) => dev.game.once('after-draw', () => resolve(0)));
  }, frames);

const isQuiet = () => !dev.assets.isLoading && dev.formMgr.loadings.size === 0;

/** The paths of the shown screens. Runs in the page. */
const shownScreens = () => [...dev.formMgr.allForms].filter(([, { node }]) => node.active).map(([path]) => path);

/** Opens a screen by its button, looks at it for a second, and closes it. */
async function visit(player: Player, button: string): Promise<void> {
  const { page } = player;
  const before = await page.evaluate(shownScreens);
  await player.tap(button);
  await page.waitForFunction(
    (paths) => [...dev.formMgr.allForms].some(([path, { node }]) => node.active && !paths.includes(path)),
    before,
  );
  await rest(page, 60);
  await page.waitForFunction(isQuiet);
  const opened = (await page.evaluate(shownScreens)).filter((path) => !before.includes(path));
  await page.evaluate((paths) => paths.forEach((path) => void dev.formMgr.closeFormPath(path)), opened);
}

const emit = (
  page: Page,
  event: typeof FORM_EVENT.ADD_BATTLE_SCENE | typeof FORM_EVENT.ENTER_MAIN_SCENE,
  type: number,
) => page.evaluate(([name, ...args]) => dev.EventListener.emit(name, ...args), [event, type, MAP_ID] as const);

async function fight(player: Player): Promise<void> {
  const { page } = player;
  await emit(page, FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE);
  await player.tap('startBattleBtn');
  await page.waitForFunction(() =>
    dev.find('Canvas/BattleSceneNode')?.components.some((scene) => (scene as BattleWaveScene).isPlaying),
  );
  await rest(page, BATTLE_FRAMES);
}

/** Battles lead back to the map of the chapters, which lies over the town. */
async function leaveBattle({ page }: Player): Promise<void> {
  await emit(page, FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.LEAVE_BATTLE);
  await page.waitForFunction(() => dev.shownTexts().includes('一周竞赛'));
}

async function closeMap(player: Player): Promise<void> {
  const { page } = player;
  await player.tap('closeBtn');
  await page.waitForFunction(() => dev.shownTexts().includes('出海冒险'));
  // Lets minutes pass quickly: every half a minute the renderer drops what nobody has seen for a minute.
  await page.evaluate('frameMs *= 15');
  await rest(page, 360);
  await page.evaluate('frameMs /= 15');
}
