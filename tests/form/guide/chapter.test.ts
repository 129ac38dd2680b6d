import { expect, test } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { guideData } from '../../../src/data/guide';
import { FormPath } from '../../../src/define/constant';
import { game, type Node, type Point, view } from '../../../src/engine';
import { tap } from '../../../src/engine/headless';
import { BattleDropPropView } from '../../../src/form/battle/BattleDropPropView';
import { MapPointItem } from '../../../src/form/chapter/MapPointItem';
import { MapStartForm } from '../../../src/form/chapter/MapStartForm';
import { BattleSingleScene } from '../../../src/scene/battle/scenes/BattleSingleScene';
import { nextMove } from '../../play/beginner';
import type { Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';

const [FIRST_MAP_ID, LAST_MAP_ID] = [10101, 10110];
const TURNS_FOR_A_STAGE = 1500;
const HURRIED_STEPS = 120;
const SHARE_BY_CHANCE = 0.25;
const WAYS_OUT = ['continueBattleBtn', 'nextBattleBtn', 'endBattleBtn', 'closeBtn'];

const RENAME = 300;
const MICE = [305, 306, 307, 308, 309, 310, 311, 312];
const FEATURES = [414, 401, 417, 427, 424, 403, 402];
const LESSONS = [414, 1, 700, 701, 401, 2, 600, 601, 602, 603];
/** What is said of a screen that does not exist, or is asked for twice. */
const HARMLESS = /未加载|正在加载中/;

const isBusy = () => formMgr.loadings.size > 0 || formMgr.loadingScene?.node.active;
const nextMapId = ({ player }: Session) => FIRST_MAP_ID + player.maps.size;
const firstOf = (me: Session, within: Node, ...names: string[]) => names.flatMap((name) => me.findAll(name, within))[0];
const isShown = ({ node }: { node: Node }) => node.activeInHierarchy;

/** There a stray tap leads into other chapters, from which this player knows no way back. */
const isFreeOnMap = (me: Session) =>
  me.screens().includes('ChapterForm') && !me.screens().includes('BeginnerGuideForm');

function towardsNextStage(me: Session, popUp: Node | undefined): Node | undefined {
  const isNext = ({ mapInfo }: MapPointItem | MapStartForm) => mapInfo?.mapId === nextMapId(me);
  const start = popUp?.getComponent(MapStartForm);
  if (popUp) return start && isNext(start) ? start.startBattleBtn!.node : firstOf(me, popUp, ...WAYS_OUT);
  if (guideData.isFirstBattleGuide) return;
  const stage = game.root.findComponents(MapPointItem).filter(isShown).find(isNext);
  return stage?.node ?? firstOf(me, game.root, 'openFormLabel', 'chapterBtn');
}

/** Auto battle fights, and he picks up what drops. */
function throughBattle(me: Session, scene: BattleSingleScene, popUp: Node | undefined): Node | undefined {
  if (popUp) return firstOf(me, popUp, ...(popUp.name.includes('Equip') ? ['sureBtn'] : WAYS_OUT));
  const hud = scene.battleForm?.node;
  if (!hud) return;
  if (!scene.isPlaying) return firstOf(me, hud, 'battleAwardNode', 'startBattleBtn', 'battleBagBtn');
  for (let step = 0; step < HURRIED_STEPS && scene.isPlaying && !isBusy(); step++) scene.update(1 / 60);
  return firstOf(me, hud, 'autoBattleBtn') ?? game.root.findComponents(BattleDropPropView).find(isShown)?.node;
}

/** Where a player taps who obeys the guide and wants the next stage. */
function onward(me: Session): Node | Point | undefined {
  if (isBusy()) return;
  if (me.screens().includes('BaseTips')) return me.find('sureBtn');
  const popUp = formMgr.popupNode.children.filter(({ active }) => active).at(-1);
  const scene = game.root.findComponent(BattleSingleScene);
  const isLed = popUp ? /Beginner|Npc/.test(popUp.name) : scene?.isPlaying && guideData.isFirstBattleGuide;
  if (!isLed) return scene ? throughBattle(me, scene, popUp) : towardsNextStage(me, popUp);
  return nextMove({ game, formMgr })?.at;
}

test('no row locks a new player in during the first chapter, also when he taps by chance', async () => {
  const { me } = await inTown('fresh');
  let seed = 2;
  const dice = () => {
    seed = (seed * 48271) % 0x7fffffff;
    return seed / 0x7fffffff;
  };
  const met = new Set<number | undefined>();
  for (let mapId = FIRST_MAP_ID; mapId <= LAST_MAP_ID; mapId++) {
    const isDone = () => nextMapId(me) > mapId && (mapId < LAST_MAP_ID || me.screens().includes('TownForm'));
    for (let turn = 0; turn < TURNS_FOR_A_STAGE && !isDone(); turn++) {
      met.add(formMgr.getComponentByUid(FormPath.BEGINNER_GUIDE_FORM)?.guideMissInfo?.id);
      const isByChance = dice() < SHARE_BY_CHANCE && !isFreeOnMap(me);
      const target = isByChance ? { x: dice() * view.width, y: dice() * view.height } : onward(me);
      if (target) tap(target);
      await me.wait();
    }
    expect(isDone(), `Stuck at ${mapId} in ${me.screens()}: ${me.texts().slice(-20).join(' | ')}`).toBe(true);
  }
  expect([...met]).toEqual(expect.arrayContaining([RENAME, ...MICE, ...FEATURES]));
  expect(me.faults().filter((fault) => !HARMLESS.test(fault))).toEqual([]);
}, 200_000);

test('with what his first stages have brought, a new player goes through the lessons of tasks and compose house', async () => {
  const { me } = await inTown('fresh');
  const met = new Set<number | undefined>();
  const isDone = () => met.has(LESSONS.at(-1)) && me.screens().includes('ChapterForm');
  for (let turn = 0; turn < TURNS_FOR_A_STAGE && !isDone(); turn++) {
    // He lets a new feature fly to its place before he goes on.
    if (me.screens().join() === 'TownForm') await me.wait(1);
    met.add(formMgr.getComponentByUid(FormPath.BEGINNER_GUIDE_FORM)?.guideMissInfo?.id);
    const target = onward(me);
    if (target) tap(target);
    await me.wait();
  }
  expect([...met].filter((id) => id && LESSONS.includes(id))).toEqual(LESSONS);
  expect([isDone(), me.line.calls('logic/card/CardLevelUp').length, me.faults()]).toEqual([true, 1, []]);
}, 100_000);
