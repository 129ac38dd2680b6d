/*
 * Checks that players in the town see each other move, leave and come back, and that a change
 * between town and battle cleans up after itself. Crossings are not played by hand: `emit` sends
 * the game's own events inside the page. Some helpers run in the page and keep what they measure
 * in its globals, where later `evaluate` calls read it, so they have to be installed before the
 * thing they measure begins. The local `sees` looks for a figure in the scene, while `player.sees`
 * waits for a text.
 */
import { expect, test } from 'vitest';
import { SCENE_BATTLE_TYPE } from '../../src/define';
import { ENTER_MAIN_SCENE_TYPE, FORM_EVENT, FormPath } from '../../src/define/client';
import type { PlayerView } from '../../src/scene/town/PlayerView';
import type { Player } from './player';
import { openPlayer, players } from './players';

const NAMES = { demo: '小灶王', demo2: '锅铲侠' };
const MAP = 10101;

declare global {
  /** Where each player was drawn, frame by frame. */
  var tracks: Record<string, number[]>;
  var textures: number;
}

/**
 * Whatever `prepare` installs, such as an init script or a socket route, acts only on what is
 * loaded after it. The page is already open by then, so it is reloaded, and the town is entered
 * only after that.
 */
async function inTown(account: string, prepare?: (player: Player) => Promise<unknown>): Promise<Player> {
  const player = await openPlayer({ viewport: { width: 400, height: 180 } });
  if (prepare) await prepare(player).then(() => player.reload());
  await player.enterTown(account);
  return player;
}

/** Looks for a player's figure, not for his name: where all players arrive, the names lie over each other. */
const sees = ({ page }: Player, name: string, isThere = true) =>
  page.waitForFunction(
    ([wanted, isWanted]) => {
      // The comparison with `isWanted` lets one wait serve both ways. For an absence, a town
      // without any figures counts as well.
      const figures = dev.game.root.findComponents<PlayerView>('PlayerView');
      return figures.some(({ roomRoleData }) => roomRoleData!.name === wanted) === isWanted;
    },
    [name, isThere] as const,
  );

type Crossing = typeof FORM_EVENT.ADD_BATTLE_SCENE | typeof FORM_EVENT.ENTER_MAIN_SCENE;

const emit = ({ page }: Player, event: Crossing, ...args: [type: number, mapId: number]) =>
  page.evaluate(([name, values]) => dev.EventListener.emit(name, ...values), [event, args] as const);

async function toBattle(player: Player): Promise<void> {
  await emit(player, FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, MAP);
  await player.page.waitForFunction(() => dev.find('Canvas/BattleSceneNode') && !dev.formMgr.loadingScene!.node.active);
}

/**
 * Has to start when both figures are already in the scene, because `hasWalked` reads the first
 * entry of a track at once. Each page records all figures it draws, so it holds its own view of
 * both players.
 */
function recordTracks(): void {
  globalThis.tracks = {};
  dev.game.on('after-draw', () => {
    for (const { roomRoleData, node } of dev.game.root.findComponents<PlayerView>('PlayerView')) {
      tracks[roomRoleData!.name] ??= [];
      tracks[roomRoleData!.name]!.push(node.x);
    }
  });
}

test('two pages see each other walk, by keys and by a drag, without a jump back', async () => {
  const [first, second] = await Promise.all([inTown('demo'), inTown('demo2')]);
  await Promise.all([sees(first, NAMES.demo2), sees(second, NAMES.demo)]);
  for (const { page } of players) await page.evaluate(recordTracks);
  const hasWalked = (name: string) => Math.abs(tracks[name]!.at(-1)! - tracks[name]![0]!) > 300;
  await first.page.keyboard.down('d');
  // From x 240 to 180 is a drag to the left, so the second player walks towards smaller x while
  // the key takes the first towards larger x. The signs 1 and -1 below stand for these ways.
  await second.page.mouse.move(240, 125);
  await second.page.mouse.down();
  await second.page.mouse.move(180, 125, { steps: 2 });
  await Promise.all([
    first.page.waitForFunction(hasWalked, NAMES.demo).then(() => first.page.keyboard.up('d')),
    second.page.waitForFunction(hasWalked, NAMES.demo2).then(() => second.page.mouse.up()),
  ]);

  const tracksOf = (name: string) => Promise.all(players.map(({ page }) => page.evaluate((who) => tracks[who]!, name)));
  for (const [name, way] of [
    [NAMES.demo, 1],
    [NAMES.demo2, -1],
  ] as const) {
    // Collects the last x of one player from both pages. Ends at 700 and 690 give a set of two,
    // and the poll goes on until both pages draw him at the same place.
    const places = async () => new Set((await tracksOf(name)).map((track) => track.at(-1))).size;
    await expect.poll(places).toBe(1);
    // A track equals its sorted copy only if x never went against the way. With way -1, the track
    // 900, 880, 885 sorts to 900, 885, 880 and fails, while standing still passes.
    for (const track of await tracksOf(name)) expect(track).toEqual(track.toSorted((a, b) => way * (a - b)));
  }
  expect([...first.errors, ...second.errors]).toEqual([]);
});

test('another line and a cut line take the others away, and bring them back', async () => {
  const cuts: (() => Promise<unknown>)[] = [];
  const first = await inTown('demo', ({ page }) =>
    page.routeWebSocket(/\/ws$/, (socket) => {
      const server = socket.connectToServer();
      // Each socket that the page opens adds its own cut. Closing both ends tells the page as well
      // as the server that the line is gone.
      cuts.push(() => Promise.all([server.close(), socket.close()]));
    }),
  );
  const second = await inTown('demo2');
  const meet = () => Promise.all([sees(first, NAMES.demo2), sees(second, NAMES.demo)]);
  const part = () => Promise.all([sees(first, NAMES.demo2, false), sees(second, NAMES.demo, false)]);
  const switchTo = async (line: number) => {
    const lines = [1, 2].map((channelId) => ({ channelId, roleCount: 0 }));
    const opening = [FormPath.GAME_CHANNEL_FORM, lines] as const;
    await first.page.evaluate(async ([path, list]) => void (await dev.formMgr.openFormPath(path, list)), opening);
    await first.tap(`vuro${line}线`);
  };
  await meet();
  await switchTo(2);
  await part();
  await switchTo(1);
  await meet();
  // The wait for the absence starts before the cuts. Started after them, it could miss the short
  // time until the page is connected again.
  await Promise.all([part(), ...cuts.map((cut) => cut())]);
  await meet();
});

test('a kick during a battle ends on the welcome screen, and the next login in a whole town', async () => {
  const first = await inTown('demo');
  await toBattle(first);
  // The same account enters from a second page, and this is what throws the first page out of its
  // battle.
  await inTown('demo');
  await first.sees('您已下线');
  expect(await first.page.evaluate(() => dev.find('Canvas/BattleSceneNode'))).toBeNull();
  await first.tap('sureBtn');
  await first.startGame();
  await first.sees(NAMES.demo);
  await first.sees('巡城阿福');
});

/**
 * Replaces the methods on the prototype, so each context made afterwards is counted. It has to run
 * before the game creates its first texture, hence as an init script.
 */
function countTextures(): void {
  const gl = WebGL2RenderingContext.prototype;
  const { createTexture, deleteTexture } = gl;
  globalThis.textures = 0;
  gl.createTexture = function () {
    textures++;
    return createTexture.call(this);
  };
  gl.deleteTexture = function (texture) {
    textures--;
    deleteTexture.call(this, texture);
  };
}

/** The screen throws away the pictures of ended texts only every some hundred frames. */
async function texturesAfterSweep(): Promise<number> {
  // Counts drawn frames instead of time, so a slow machine gets through as many of them as a fast
  // one.
  for (let frame = 0; frame < 320; frame++)
    await new Promise((resolve) => dev.game.once('after-draw', () => resolve(0)));
  return textures;
}

test('twenty times to a battle and back leaves no textures behind', async () => {
  const player = await inTown('demo', ({ page }) => page.addInitScript(countTextures));
  const texturesAfter = async (rounds: number) => {
    for (let round = 0; round < rounds; round++) {
      await toBattle(player);
      await emit(player, FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.LEAVE_BATTLE, MAP);
      await player.sees('巡城阿福');
    }
    return player.page.evaluate(texturesAfterSweep);
  };
  // The calls run one after the other, so `late` is measured after 20 rounds in all. One texture
  // lost in each of the 18 rounds between would add 18, well over the 10 allowed.
  const [early, late] = [await texturesAfter(2), await texturesAfter(18)];
  // Residents stroll in and out of sight with their names; one texture lost in each round would be more than theirs.
  expect(late).toBeLessThan(early + 10);
  expect(player.errors).toEqual([]);
});
