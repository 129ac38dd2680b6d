/** What a battle shows if the line is gone for a while as it loads. */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { analysesBattleConfig } from '../../src/config/analysesBattleConfig';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { MATCH_TYPE } from '../../src/define';
import { assets, game, Node, Sprite, timers } from '../../src/engine';
import { device, play } from '../../src/engine/headless';
import { closeBattle, openBattle } from '../../src/gallery/openBattle';
import { http } from '../../src/net/HttpUtil';
import { networkError } from '../../src/net/rpc/error';
import { teamClient } from '../../src/net/TeamClient';
import type { Battle } from '../../src/scene/battle/control/BattleBaseControl';
import { BattleMiniScene } from '../../src/scene/battle/scenes/BattleMiniScene';
import { enterBattle } from '../play/battle';
import { openAs, type Session } from '../play/openAs';
import { inTown } from '../town/fixture';
import { start } from './alone';

/**
 * The stage that the tests of this file enter, except for the match, which is given its map by the
 * queue.
 */
const MAP = 10102;
const FIELD = 'logic/battle/GetChapterBattleGridDataList';
const OFFLINE = new TypeError('Failed to fetch');
/** A page tries to read a file three times before it gives up. */
const ATTEMPTS_MS = 2500;

beforeEach(() => {
  // Registered before the test body runs, so the battle is closed and the readers are put back
  // even if an expectation fails halfway.
  onTestFinished(() => {
    closeBattle();
    vi.restoreAllMocks();
  });
});

/** All pictures and texts are fetched anew. When one of these is asked for, the line breaks for so many seconds. */
function loseFiles(seconds: number, wish = /./, error: Error = OFFLINE) {
  const backend = device();
  // Zero means that the line has not broken yet. The first address that fits `wish` sets the end,
  // and until then every file fails, whether it fits or not. Pictures and bytes share this one
  // moment.
  let end = 0;
  const attempt = async (url: string) => {
    if (!end && wish.test(url)) end = backend.now() + seconds * 1000;
    // The clock is read again after the wait, so a read can outlast the break. With a break of 3
    // seconds, a read that starts at once is still inside it after 2.5 seconds and throws, while
    // one that starts after 1 second ends at 3.5 and goes through.
    if (backend.now() < end) await timers.delay(ATTEMPTS_MS);
    if (backend.now() < end) throw error;
  };
  // The real readers are bound before the spies take their places. Looked up later, they would be
  // the spies themselves and call each other without end.
  const [readPicture, readBytes] = [backend.readPicture.bind(backend), backend.readBytes.bind(backend)];
  // What is still held in these maps would be served without a read, and the spies would never be
  // asked.
  for (const known of ['pictures', 'sharedTexts']) (Reflect.get(assets, known) as Map<string, unknown>).clear();
  vi.spyOn(backend, 'readBytes').mockImplementation((url, parse) => attempt(url).then(() => readBytes(url, parse)));
  return vi.spyOn(backend, 'readPicture').mockImplementation((url) => attempt(url).then(() => readPicture(url)));
}

/** The cards and mice of the battle that would not be seen. */
function unseen(battle: Battle): string[] {
  const { mapId } = battle.mapInfo!;
  // A map without enemy info adds no mice, and then only the cards in the hands of all players are
  // checked.
  const mice = analysesChapterConfig.getMapEnemyInfoById(mapId) ? analysesChapterConfig.getMapEnemyIDList(mapId) : [];
  const hands = [...battle.distPlayerBattleCardDatas.values()].flatMap((hand) => [...hand.values()]);
  return [...mice, ...hands.map(({ modelID }) => modelID)].filter((modelID) => {
    const { modelType, status } = analysesCardConfig.getModelInfoByID(modelID)!;
    const art = analysesBattleConfig.getSkeletonData(modelType, modelID);
    // A model is missing only if its `status` is set and it has neither a skeleton nor an
    // animation node. One of the two is enough to be seen.
    return status && !art && !analysesBattleConfig.getAnimationNodeByID(modelID);
  });
}

async function whileItLoads() {
  const me = await openAs();
  // As in the player's first battle, nothing is known of the models either.
  analysesCardConfig.distModelDatas = {};
  // Must be emptied before the battle is entered, as must the models above, or the break would
  // meet files that count as loaded.
  (Reflect.get(assets, 'ready') as Map<string, unknown>).clear();
  loseFiles(6);
  const scene = await enterBattle(me, MAP);
  expect(me.find('battleMapImage').getComponent(Sprite)!.frame).toBeTruthy();
  await start(me, scene);
  return scene.battle;
}

async function afterTheTap() {
  const me = await openAs();
  const scene = await enterBattle(me, MAP);
  // Set only after the stage has been entered, so the break can begin no sooner than the first
  // figure that is asked for from here on.
  loseFiles(3, /figures/);
  await start(me, scene);
  return scene.battle;
}

async function beforeAMatch() {
  const { me, town } = await inTown();
  await me.finish(teamClient.connServer());
  const role = { uin: me.player.uin, name: '', logicGroupId: 1, level: 1, vip: 0, pvpLevel: 1, equipIds: [] };
  const wish = { ...role, mapId: 0, matchTime: 0, weight: 0, robot: 0 };
  await me.finish(teamClient.ApiEnterTeamMatch(MATCH_TYPE.SINGLE_MATCH, wish));
  // The queue has been joined by now, but the battle has yet to load its mice.
  loseFiles(3, /mice/);
  await me.until(() => town.battleBaseScene?.isPlaying);
  return town.battleBaseScene!.battle;
}

async function beforeADemonstration() {
  const me = await openAs();
  loseFiles(3, /figures/);
  const scene = new Node().addComponent(BattleMiniScene);
  game.root.addChild(scene.node);
  onTestFinished(() => scene.node.destroy());
  // Not awaited, since the battle is handed over as soon as its map info is there.
  void scene.enterBattleScene(MAP);
  await me.until(() => scene.battleLogicControl!.mapInfo);
  return scene.battleLogicControl!;
}

test.each([
  ['while a stage loads', whileItLoads],
  ['after the tap that starts it', afterTheTap],
  ['before a match', beforeAMatch],
  ['before a demonstration', beforeADemonstration],
])('if the line is gone for some seconds %s, all cards and mice are seen', async (_, fight) => {
  expect(unseen(await fight())).toEqual([]);
});

test.each([
  [
    'its waves',
    () => vi.spyOn(http, 'ApiGetMapEnemyInfo').mockResolvedValueOnce({ isSucc: false, err: networkError() }),
  ],
  [
    'the saved field',
    ({ line }: Session) =>
      line.tamper('up', FIELD, (frame) => {
        // Later requests for the field are handed on as they are, so that asking again does not
        // cut the line a second time.
        line.tamper('up', FIELD, (later) => later);
        line.cut(3);
        return frame;
      }),
  ],
])('if the line breaks as a stage asks for %s, the player gets in all the same', async (_, spoil) => {
  const me = await openAs();
  // With the waves already known, the stage would have no reason to ask for them and nothing would
  // break.
  delete analysesChapterConfig.distMapEnemyInfos[MAP];
  spoil(me);
  await enterBattle(me, MAP);
  expect(me.screens()).toEqual(['BattleForm']);
});

/** How many seconds the player waits for a battle whose files never come, and what he sees then. */
async function enterWithout(me: Session, error: Error) {
  const { clock } = device();
  const start = clock.now();
  loseFiles(Number.POSITIVE_INFINITY, /./, error);
  void openBattle(MAP);
  // Either the battle or a message ends the wait, so a load that gives up is measured too.
  await me.until(() => me.screens().some((name) => ['BattleForm', 'BaseTips'].includes(name)));
  return { seconds: (clock.now() - start) / 1000, screens: me.screens() };
}

test('half a minute is lost on figures that the line never brings, and none on those that a server refuses', async () => {
  const me = await openAs();
  const refused = await enterWithout(me, new Error('403'));
  const lost = await enterWithout(me, OFFLINE);
  expect(lost.screens).toContain('BattleForm');
  // A failed read costs the same 2.5 seconds in both runs. The difference therefore leaves out
  // what they share and shows only how much longer a lost line is waited for than a refusal.
  expect(lost.seconds - refused.seconds).toBeGreaterThan(29);
  expect(lost.seconds - refused.seconds).toBeLessThan(39);
});

test('who leaves a battle that waits for the line ends the waiting', async () => {
  await openAs();
  const asked = loseFiles(Number.POSITIVE_INFINITY);
  void openBattle(MAP);
  await play(10);
  closeBattle();
  await play(4);
  // Counted only after a pause, in which reads that were under way when the battle closed can come
  // to their end. Any picture asked for after that would raise the number.
  const before = asked.mock.calls.length;
  await play(20);
  expect(asked.mock.calls.length).toBe(before);
});
