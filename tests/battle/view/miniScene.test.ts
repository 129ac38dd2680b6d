/*
 * Runs the small demonstration battles and looks at the figures they show. Scenes are entered
 * through a promise that session.finish brings to its end, so a test can act on a scene between
 * the request and the end of its loading. One test drives a scene frame by frame with update; the
 * others let the headless engine play for half a second.
 */
import { beforeEach, expect, it } from 'vitest';
import { FOOD_IDS, THINGS } from '../../../content/cast';
import { tables } from '../../../content/tables';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { BATTLE_STATE, GAME_FRAME, MODEL_TYPE } from '../../../src/define';
import { Skeleton } from '../../../src/engine';
import { play } from '../../../src/engine/headless';
import { APPRENTICE } from '../../../src/gallery/WatchedBattle';
import { BattleMiniScene } from '../../../src/scene/battle/scenes/BattleMiniScene';
import { openAs, type Session } from '../../play/openAs';
import { battleNode } from './field';

const EQUIP_MAP = 990214;
let session: Session;

beforeEach(async () => {
  session = await openAs();
});

const newScene = () => battleNode().addComponent(BattleMiniScene);
const mapOf = (modelID: string) => tables.cardInfos[modelID]!.miniMapID;
const figuresIn = ({ node }: BattleMiniScene) => node.findComponents(Skeleton).map(({ name }) => name);

/** Whether the mice leave and come again within some minutes. */
function beginsAgain(scene: BattleMiniScene): boolean {
  let rounds = 0;
  let wasPlaying = false;
  for (let step = 0; step < 300 * GAME_FRAME && rounds < 2; step++) {
    scene.update(1 / GAME_FRAME);
    const isPlaying = scene.battleLogicControl!.battleState === BATTLE_STATE.PLAYING;
    if (isPlaying && !wasPlaying) rounds++;
    wasPlaying = isPlaying;
  }
  return rounds === 2;
}

it('plays every demonstration of the tables round after round', async () => {
  const scene = newScene();
  const stuck: number[] = [];
  // The set plays a map shared by several cards once, and flatMap drops cards without a
  // demonstration.
  const mapIds = new Set([EQUIP_MAP, ...Object.values(tables.cardInfos).flatMap(({ miniMapID }) => miniMapID || [])]);
  for (const mapId of mapIds) {
    await session.finish(scene.enterBattleScene(mapId, mapId === EQUIP_MAP ? APPRENTICE : null));
    const { arrMapGridInfoList } = analysesChapterConfig.getMapEnemyInfoById(mapId)!;
    const hasMice = arrMapGridInfoList.some(
      ({ modelLevel }) => tables.cardInfos[modelLevel.modelID]?.modelType === MODEL_TYPE.ENEMY,
    );
    // Maps without mice have no round to wait for; they are entered all the same, so that their
    // faults are noticed. Collecting the ids names all stuck maps in one failure.
    if (hasMice && !beginsAgain(scene)) stuck.push(mapId);
  }
  expect({ stuck, faults: session.faults() }).toEqual({ stuck: [], faults: [] });
});

it('shows the map asked for last and nothing of another demonstration', async () => {
  const [scene, other] = [newScene(), newScene()];
  await session.finish(scene.enterBattleScene(mapOf(FOOD_IDS.ice)));
  await play(0.5);
  // The first two requests overlap on one scene that already shows a third map, and the later one
  // has to win. The other scene loads at the same time, to show that the two don't mix.
  const entries = [
    scene.enterBattleScene(mapOf(FOOD_IDS.bun)),
    scene.enterBattleScene(mapOf(FOOD_IDS.zongzi)),
    other.enterBattleScene(EQUIP_MAP, APPRENTICE),
  ];
  await session.finish(Promise.all(entries));
  await play(0.5);
  // Other skeletons may stand in a scene too, so the comparison is limited to the figures of these
  // four ids.
  const known = [FOOD_IDS.ice, FOOD_IDS.bun, FOOD_IDS.zongzi, THINGS.blowpipe.modelID];
  expect([scene, other].map((one) => known.filter((id) => figuresIn(one).includes(id)))).toEqual([
    [FOOD_IDS.zongzi],
    [THINGS.blowpipe.modelID],
  ]);
});

it.each<[string, (scene: BattleMiniScene) => unknown]>([
  ['it was ended', (scene) => scene.endBattle()],
  ['an unknown map was asked for', (scene) => scene.enterBattleScene(5)],
  ['its screen closed', (scene) => scene.node.destroy()],
])('does not begin when, while it loaded, %s', async (_, interrupt) => {
  const scene = newScene();
  const entry = scene.enterBattleScene(mapOf(FOOD_IDS.xiaolong));
  // Runs before the entry is awaited; after it, the battle would already have begun.
  interrupt(scene);
  await session.finish(entry);
  await play(0.5);
  expect({ figures: figuresIn(scene), faults: session.faults() }).toEqual({ figures: [], faults: [] });
});
