/*
 * Plays the beginner's guide with a new account and checks what the player is shown, what he owns
 * and where he ends up. A typical test enters the town, lets `followUntil` walk the guided rows up
 * to an id or a condition, disturbs the run there with a reload, a cut line, a stray tap, a defeat
 * or a skip, and then follows on. `followUntil` returns the rows met without the one it stopped
 * at, so comparing that list shows whether a row was repeated or left out. The scene, `formMgr`
 * and `guideData` are shared by the whole module, so a session replaced by `reload` or `comeBack`
 * must not be played any further.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { FOOD_IDS } from '../../../content/cast';
import { formMgr } from '../../../src/core/formMgr';
import { battleServerData } from '../../../src/data/battleServerData';
import { GUIDE_STATUE, guideData, BEGINNER_GUIDE_PROGRESS as PROGRESS } from '../../../src/data/guide';
import { roleServerData } from '../../../src/data/roleServerData';
import { BATTLE_STATE, ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { game } from '../../../src/engine';
import { device, key, play, press, tap } from '../../../src/engine/headless';
import type { MapPointItem } from '../../../src/form/chapter/MapPointItem';
import { enterTown } from '../../../src/gallery/enterTown';
import type { WithHud } from '../../../src/gallery/openBattle';
import type { BattleSingleScene } from '../../../src/scene/battle/scenes/BattleSingleScene';
import { cellPoint } from '../../play/battle';
import { nextMove, nextStep } from '../../play/beginner';
import { casesOf, suffer } from '../../play/faults';
import { reload, type Session } from '../../play/openAs';
import { comeBack, inTown } from '../../town/fixture';
import { fromTown } from '../battle/fixture';
import { atProgress, followUntil, progressOf } from './fixture';

afterEach(() => vi.restoreAllMocks());

/**
 * The call that the faults are aimed at below; `giftsOf` then tells whether it took effect exactly
 * once.
 */
const CLAIM = 'logic/award/GetBeginnerGuideAward';
const TALKS = [101, 104, 105, 106];
/**
 * Yields 201 to 218, as `step` runs from 0 to 17.
 */
const STEPS = Array.from({ length: 18 }, (_, step) => 201 + step);
/**
 * These ids lie above 300 and so fail `isLesson`. Their place among the other rows is not fixed,
 * and the first test asks only that they turn up.
 */
const [FIRE, SPEED, SHOVEL, BAG] = [302, 316, 317, 318];

/**
 * Looks the scene up at each call, so after a restart a caller gets the one that stands now. The
 * `!` makes it usable only while a battle scene exists.
 */
const battleScene = () => game.root.findComponent<WithHud<BattleSingleScene>>('BattleSingleScene')!;
/** How often the player has got the beginner's cards, counted by one that he can't get in any other way. */
const giftsOf = ({ player }: Session) =>
  [...player.cards.values()].filter(({ cardId, level }) => cardId === Number(FOOD_IDS.stove) && level === 5).length;
/**
 * Lets talks (101 to 106) and steps (201 to 218) through, so that these can be compared in exact
 * order while rows such as 302 come in between.
 */
const isLesson = (id: number) => id < 300;

/** Whether the first battle is over, and no guide holds the player any more. */
const isFree = (me: Session) => () =>
  progressOf(me) >= PROGRESS.END_BATTLE_GUIDE &&
  guideData.currentGuideStatus === GUIDE_STATUE.NONE &&
  me.screens().includes('TownForm') &&
  !me.screens().includes('BeginnerGuideForm');

test('a new player is led from the chief through his first battle, and starts the second stage', async () => {
  const { me } = await inTown('fresh');
  const met = await followUntil(me, isFree(me));
  expect(met.filter(isLesson)).toEqual([...TALKS, ...STEPS]);
  expect(met).toEqual(expect.arrayContaining([FIRE, SPEED, SHOVEL, BAG]));

  // From here on no guide points the way, so the test has to find the map and the buttons itself.
  await me.wait(1);
  await me.tap(
    game.root.findComponents<MapPointItem>('MapPointItem').find(({ mapInfo }) => mapInfo?.mapId === 10102)!.node,
  );
  await me.tap('startBattleBtn');
  // Both conditions are needed, since the battle's form can be listed while the loading scene
  // still is.
  await me.until(() => me.screens().includes('BattleForm') && !me.screens().includes('LoadingScene'));
  // The same button name is used twice: the first tap led from the map into the battle, this one
  // begins the fight.
  await me.tap('startBattleBtn');
  await me.until(() => battleScene().isPlaying);
  expect({ mapId: battleServerData.battleCurrentMapId, toasts: me.toasts, faults: me.faults() }).toEqual({
    mapId: 10102,
    toasts: [],
    faults: [],
  });
});

test.each(['lateMessages', 'lateReplies'] as const)(
  'who taps on before a slow server has answered wins the first two stages too: %s',
  async (manner) => {
    const { me } = await inTown('fresh');
    me.line.manner = manner;
    const hasWon = () => me.player.maps.has(10102);
    // A turn plays 9 frames of 1/30 second, so 1500 turns are about 450 seconds of play. The bound
    // ends a run that is stuck, and the comparison below then shows how far it came.
    for (let turn = 0; turn < 1500 && !hasWon(); turn++) {
      const step = nextStep({ game, formMgr, roleServerData });
      // 'led' means that the guide points somewhere, and `nextMove` says where. Otherwise the step
      // is itself the place to tap. With no target the turn only lets time pass.
      const target = step === 'led' ? nextMove({ game, formMgr })?.at : step;
      if (target) tap(target);
      // `me.wait` would wait for what the server still has to send.
      for (let frame = 0; frame < 9; frame++) {
        await vi.dynamicImportSettled();
        await me.line.drain();
        await play(1 / 30);
      }
    }
    expect({ hasWon: hasWon(), progress: progressOf(me), toasts: me.toasts, faults: me.faults() }).toEqual({
      hasWon: true,
      progress: PROGRESS.END_BATTLE_GUIDE,
      toasts: [],
      faults: [],
    });
  },
);

// Breaks off at 23 different moments: four talks, eighteen steps and the prize.
test.each([...TALKS, ...STEPS, 'prize' as const])('after a reload at %s the road goes on', async (stop) => {
  const before = await inTown('fresh');
  await followUntil(before.me, stop);
  const me = await reload(before.me, 'fresh');
  await me.finish(enterTown());
  // Other tests cover what follows after the first move in the battle.
  if (me.player.maps.size === 0) await followUntil(me, 211);
  else expect(await followUntil(me, isFree(me))).toEqual([]);
  // The cards are claimed before row 211, so both branches must end with one gift: a claim that
  // the reload interrupted is made up for, and one that had succeeded is not repeated.
  expect({ gifts: giftsOf(me), faults: me.faults() }).toEqual({ gifts: 1, faults: [] });
});

test.each(TALKS)('a talk that has come to %s does not begin anew when the line breaks', async (talk) => {
  const { me } = await inTown('fresh');
  await followUntil(me, talk);
  // Taken before the cut. A talk that began anew would be back at the words of row 101.
  const words = me.texts('NpcForm');
  me.line.cut();
  await me.wait(15);
  expect(me.texts('NpcForm')).toEqual(words);
});

test.each(
  casesOf([
    ['up', CLAIM],
    ['down', CLAIM],
  ]),
)('who taps on at his first cards gets them, and is led to the sea: $fault, $way', async (fault) => {
  const { me } = await inTown('fresh');
  await followUntil(me, 105);
  // The place is read once and tapped again and again, whatever has appeared there since, as an
  // impatient player would do.
  const { at } = nextMove({ game, formMgr })!;
  await suffer(me, fault, () => tap(at));
  // Gives up after 60 taps, one second apart. If the label never came, the comparison after the
  // loop fails.
  for (let taps = 0; taps < 60 && !me.texts().includes('出海冒险'); taps++) {
    tap(at);
    await me.wait(1);
  }
  expect({ gifts: giftsOf(me), seen: me.texts() }).toEqual({ gifts: 1, seen: expect.arrayContaining(['出海冒险']) });
});

test('a lesson waits while its card cannot be paid', async () => {
  const { me } = await inTown('fresh');
  await followUntil(me, 211);
  const scene = battleScene();
  // Adds the negative of all that is left, so 50 would become 0, and the next card cannot be paid
  // until fire comes in again.
  scene.avatar!.addFireValue(-scene.battle.getSurplusFireValue(scene.uin));
  await me.tap('我知道了');
  await me.wait(14);
  expect(me.screens()).not.toContain('BeginnerGuideForm');
  expect((await followUntil(me, 218)).filter(isLesson)).toContain(214);
});

test('double taps, keys and taps beside the hole do not lead astray', async () => {
  const { me } = await inTown('fresh');
  // Goes through the rows in ascending order, since the guide only moves forward and `followUntil`
  // could not reach one that has passed.
  for (const step of [201, 203, 204, 205, 208, 209, 210, 212, 213, 215, 216]) {
    await followUntil(me, step);
    // Read before the stray key and tap, so `at` is the place that the guide showed while nothing
    // had disturbed it.
    const { at } = nextMove({ game, formMgr })!;
    key('1');
    // Up to 208 the stray tap goes to a fixed point of the screen, from 209 on to a cell of the
    // battle's grid.
    tap(step > 208 ? cellPoint(battleScene(), 7, 1) : { x: 800, y: 700 });
    await me.wait();
    // The line is drained between the two taps, so the second one can already meet what the first
    // has brought about.
    tap(at);
    await me.line.drain();
    tap(at);
    await me.wait();
  }
  await followUntil(me, 217);
  expect(me.faults()).toEqual([]);
});

test('keys of buttons that are not there yet do nothing, and nobody spends the fire that a lesson needs', async () => {
  const { me } = await inTown('fresh');
  await followUntil(me, 211);
  await me.tap('我知道了');
  // Collects the buttons that are showing, so that the lists before and after the keys can be
  // compared.
  const buttons = () => me.findAll('rightNode').flatMap(({ children }) => children.filter(({ active }) => active));
  const before = buttons();
  for (const name of ['1', '2', '3', '3']) key(name);
  await me.wait();
  expect({
    buttons: buttons(),
    chosenCard: battleScene().selectBattleCardData,
    speed: battleScene().getSpeedValue(),
  }).toEqual({ buttons: before, chosenCard: null, speed: 1 });
  // Idles for 20 seconds at each of these rows. Fire spent meanwhile could leave the card unpaid
  // and hold the lesson up, but the run must go on with 215 and 216.
  for (const lesson of [212, 215]) {
    await followUntil(me, lesson);
    await me.wait(20);
  }
  expect(await followUntil(me, 217)).toEqual([215, 216]);
});

test.each([209, 212, 215])('who lets go of the card at %i by a short drag is asked for it again', async (step) => {
  const { me } = await inTown('fresh');
  await followUntil(me, step);
  // Picks the card up and drops it 30 pixels further on, too near to count as placing it.
  press(nextMove({ game, formMgr })!.at).moveBy(30, 0).release();
  await me.wait(0.2);
  // The row itself has to be met once more. With 209 the list is 209 and 210, and the walk stops
  // at 211.
  expect(await followUntil(me, step + 2)).toEqual([step, step + 1]);
});

test('a pop-up that was open before a step can be closed, and the step is there behind it', async () => {
  const { me } = await inTown('fresh');
  await followUntil(me, 106);
  await me.tap('我知道了');
  // Opened through `formMgr` after the last talk and before row 201, so the first step arrives
  // while the pop-up is still on the screen.
  await me.finish(formMgr.openFormPath(FormPath.SET_UP_FORM));
  await me.until(() => me.texts().includes('点击zez'));
  await me.tap('closeBtn');
  expect(await followUntil(me, 203)).toEqual([201, 202]);
});

test.each([212, 214])('a phone that is held upright at %i for a while finds the lesson where it was', async (step) => {
  const { me } = await inTown('fresh');
  await followUntil(me, step);
  // Turning the screen upright halts the battle, and turning it back is not enough: the player has
  // to tap the button that continues it.
  device().input.resize(390, 844, 0, true);
  await me.wait(5);
  device().input.resize(1600, 720);
  await me.tap('continueBattleBtn');
  expect((await followUntil(me, 218)).filter(isLesson)[0]).toBe(step);
});

// The second number is the row at which the lesson resumes. It differs only for 213, which needs
// the card taken up at 212, and a new battle starts with none in hand.
test.each([
  [209, 209],
  [213, 212],
  [215, 215],
])('a battle that begins anew at %i leaves the deck alone, and goes on with %i', async (step, next) => {
  const { me } = await inTown('fresh');
  await followUntil(me, step);
  const deck = battleScene().hud.deck.getBattleCardInfoList();
  device().input.resize(390, 844, 0, true);
  await me.wait(1);
  device().input.resize(1600, 720);
  await me.tap('restartBattleBtn');
  await me.wait(1);
  // Before the fight has begun no guide may lie over the form, or the start button could not be
  // tapped.
  expect(me.screens()).toEqual(['BattleForm']);
  expect(battleScene().hud.deck.getBattleCardInfoList()).toEqual(deck);
  await me.tap('startBattleBtn');
  expect((await followUntil(me, 218)).filter(isLesson)[0]).toBe(next);
});

test('who skips the battle guide has shovel and bag from the start', async () => {
  const { me } = await inTown('fresh');
  await followUntil(me, 207);
  await me.tap('跳过战斗引导');
  // Skipping at 207 leaves the player in a battle that has not begun, so he still has to start it
  // himself.
  await me.tap('startBattleBtn');
  await me.until(() => battleScene().isPlaying);
  expect(me.texts()).toEqual(expect.arrayContaining(['铲子', '背包']));
});

test('after a defeat the lesson goes on where it stood', async () => {
  const { me } = await inTown('fresh');
  await followUntil(me, 214);
  await me.tap('我知道了');
  // Sets the defeat directly instead of waiting until the enemies bring it about.
  battleScene().battle.setBattleStatus(BATTLE_STATE.FAILURE);
  await me.until(() => me.screens().includes('BattleGameOverForm'));
  await me.wait(2);
  await me.tap('againBattleBtn');
  await me.wait(1);
  await me.tap('startBattleBtn');
  await me.wait(1);
  expect(me.screens()).not.toContain('BeginnerGuideForm');
  // Row 214 was confirmed before the defeat and must not come again, so the list starts at 215 and
  // runs to the end.
  expect((await followUntil(me, isFree(me))).filter(isLesson)).toEqual([215, 216, 217, 218]);
});

test('who comes back after a defeat is taught the first battle, also when the server keeps a record of it and gives experience', async () => {
  const before = await inTown('fresh');
  await followUntil(before.me, 214);
  await before.me.tap('我知道了');
  battleScene().battle.setBattleStatus(BATTLE_STATE.FAILURE);
  await before.me.until(() => before.me.screens().includes('BattleGameOverForm'));
  // A record without stars and a little experience look like the traces of a finished battle.
  // Neither may pass for a win, so the lesson has to start from 201 again.
  before.me.player.maps.set(10101, { mapId: 10101, mapStar: 0, passTime: 0 });
  before.me.player.setValues({ [ROLE_BASE_ID.EXP]: 5 });
  const me = await reload(before.me, 'fresh');
  await me.finish(enterTown());
  expect(await followUntil(me, 211)).toEqual(expect.arrayContaining([201, 206]));
});

// A skip at 101 comes before the cards are claimed and has to bring them itself; at 202 and 207
// they are already there and must not be given twice. Only the skip at 207 ends the battle guide
// alone.
test.each([
  [101, '跳过引导', PROGRESS.END_GUIDE],
  [202, '跳过引导', PROGRESS.END_GUIDE],
  [207, '跳过战斗引导', PROGRESS.END_BATTLE_GUIDE],
])('who skips at %i has his cards, and is left alone', async (row, button, progress) => {
  const { me } = await inTown('fresh');
  await followUntil(me, row);
  await me.tap(button);
  await me.wait(1);
  expect({ progress: progressOf(me), gifts: giftsOf(me), guide: guideData.currentGuideStatus }).toEqual({
    progress,
    gifts: 1,
    guide: GUIDE_STATUE.NONE,
  });
  expect(me.screens().filter((name) => /Npc|Guide|BaseTips/.test(name))).toEqual([]);
  // Row 207 lies inside the battle, so its start button remains, while the other two leave the
  // player in the town.
  expect(me.texts()).toContain(row === 207 ? '开始战斗' : '出海冒险');
  expect(me.texts()).not.toContain('zez');
});

// Each way returns the session to go on with. Coming back makes a new one, so the caller must use
// the result and not the session it passed in.
test.each<[string, (me: Session) => Promise<Session>]>([
  [
    'goes on',
    async (me) => {
      await me.tap('立即前往');
      await me.until(() => me.texts().includes('点击收下'));
      await me.wait(1);
      await me.tap('点击收下');
      return me;
    },
  ],
  ['comes back', async (me) => (await comeBack(me, 'fresh')).me],
])(
  'who begins with the second stage, since his server counts the first as won, is taught when he %s',
  async (_, go) => {
    // The two values disagree on purpose: the guide's progress still stands at the first battle,
    // while the chapter values already count that stage as won.
    const { me, win } = await fromTown(10102, 'fresh', (player) => {
      atProgress(PROGRESS.FIRST_BATTLE_GUIDE)(player);
      player.setValues({ [ROLE_BASE_ID.COPY_CHAPTER]: 1, [ROLE_BASE_ID.COPY_CHAPTER_INDEX]: 1 });
    });
    await win();
    await me.until(() => me.texts().includes('立即前往'));
    await me.wait(3);
    const later = await go(me);
    await later.until(() => later.texts().includes('点击打开任务'));
    expect(later.faults()).toEqual([]);
  },
);
