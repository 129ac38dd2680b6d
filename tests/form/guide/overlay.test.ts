/*
 * Shows rows of the guide on its overlay, mostly one at a time, and checks what they do to screen,
 * battle and progress. The tests register bare nodes as targets, then tap, hide, cover or destroy
 * them, and listen for the battle status that is sent meanwhile. The rule behind most of them is
 * that a step, however it ends, must leave neither the overlay on the screen nor the battle held,
 * so the last status has to be NONE. Others settle which row comes first when several are due.
 */
import { expect, test, vi } from 'vitest';
import { FOOD_IDS, THINGS } from '../../../content/cast';
import { EventListener } from '../../../src/core/EventListener';
import type { Events } from '../../../src/core/events';
import { formMgr } from '../../../src/core/formMgr';
import {
  DIST_COMPOSE_GUIDE_LIST,
  DIST_TASK_GUIDE_LIST,
  SINGLE_GUIDE_BATTLE_CARD_LIST as EXPLANATIONS,
  FORM_OPEN_LIMIT_DATA,
  GUIDE_STATUE,
  GUIDE_TYPE,
  guideData,
  MISS_CLICK_FORM,
  MISS_HELP_DATA,
  BEGINNER_GUIDE_PROGRESS as PROGRESS,
  DIST_GUIDE_MISS_LIST as STEPS,
} from '../../../src/data/guide';
import { EQUIP_POS_TYPE, GAME_PROP_ID, GUIDE_BATTLE_STATUS, PLAYER_BASE_EQUIP_ID } from '../../../src/define';
import { BATTLE_EVENT } from '../../../src/define/battle';
import { ENTER_MAIN_SCENE_TYPE, FORM_EVENT, FormPath } from '../../../src/define/client';
import { Button, Node, view } from '../../../src/engine';
import { device, play, tap } from '../../../src/engine/headless';
import { initEquipData } from '../../../src/form/base/demonstration';
import { openAs } from '../../play/openAs';
import { atProgress, progressOf } from './fixture';

const RECORD = 'logic/game/RecordBeginnerGuideData';
const [XIAOLONG, ICE, FIRE, SHOVEL] = [FOOD_IDS.xiaolong, FOOD_IDS.ice, THINGS.fire.modelID, THINGS.shovel.modelID];
const { NONE, STOP_ENEMY } = GUIDE_BATTLE_STATUS;

/**
 * Records an event with a mock, so that a test can ask for the last value sent, or find that none
 * was sent.
 */
function heard(event: keyof Events) {
  const listener = vi.fn();
  EventListener.on(event, listener, {});
  return listener;
}

/** Adds a node under the overlay, as a target that counts its taps. */
function addTarget(key: string) {
  const node = new Node('target');
  const onTouch = vi.fn();
  // The node takes touches on 400 by 400, but only 100 by 60 of it is registered as the target. A
  // touch just beside the hole would therefore count if the overlay let it through.
  node.setSize(400, 400);
  node.on('touch-end', onTouch);
  formMgr.fullScreenNode.addChild(node);
  guideData.registerTarget(key, node, { width: 100, height: 60 });
  return { node, onTouch };
}

test('only touches in the hole get through, and the hole goes with its target', async () => {
  const me = await openAs('fresh');
  const { node, onTouch } = addTarget(XIAOLONG);
  await me.finish(guideData.show(STEPS[11]));
  // The target moves after the overlay has opened, so the hole has to follow it.
  node.x += 100;
  await me.wait();
  const { x, y } = node.worldPosition;
  // Half the hole is 50 by 30, so 55 and 35 lie just outside. The 100 to the left is where the
  // target stood before it moved. The later touch, 48 and 28 from the middle, is just inside.
  for (const [dx, dy] of [
    [55, 0],
    [0, 35],
    [-100, 0],
  ])
    tap({ x: x + dx!, y: y + dy! });
  expect(onTouch).not.toHaveBeenCalled();
  tap({ x: x + 48, y: y - 28 });
  expect(onTouch).toHaveBeenCalledOnce();
});

// The two targets stand in opposite corners, each near the edge towards which its words go, so the
// words have to be pushed back to stay in sight.
test.each([
  ['below', 11, 690, -340],
  ['above', 7, -690, 340],
])('words that belong %s the hole stay on the screen, clear of a camera', async (_, step, x, y) => {
  const me = await openAs('fresh');
  const { input } = device();
  input.resize(1600, 720, 178);
  addTarget(STEPS[step]!.targetNodeID!).node.setPosition(x, y);
  await me.finish(guideData.show(STEPS[step]));
  const words = me.find('clickDescNode');
  // The distance between the two middles plus half the size gives the farthest edge, so one
  // comparison covers both sides. The height is held against the whole view, the width against the
  // part that is clear of the camera.
  expect(Math.abs(words.seenMiddle.y - view.height / 2) + words.height / 2).toBeLessThan(view.height / 2);
  expect(Math.abs(words.seenMiddle.x - view.width / 2) + words.width / 2).toBeLessThan(view.safeWidth / 2);
  // Goes back to a screen without the camera, so that the narrower one is not carried over to
  // later tests.
  input.resize(1600, 720);
});

/**
 * The rows that point at something. Tests that run through them do so in one session, so whatever
 * one row leaves behind would show at the next.
 */
const POINTING = [...STEPS, ...DIST_COMPOSE_GUIDE_LIST, ...DIST_TASK_GUIDE_LIST, ...MISS_CLICK_FORM].filter(
  (row) => row.targetNodeID,
);

test.each(['was never there', 'has gone'])(
  'a target that %s ends its step, and frees screen and battle',
  async (fate) => {
    const me = await openAs('fresh');
    const status = heard(BATTLE_EVENT.BEGINNER_GUIDE_BATTLE_STATUS);
    for (const row of POINTING) {
      // The target is registered and destroyed at once, so the guide has been told of it but can
      // no longer use its node.
      if (fate === 'has gone') addTarget(row.targetNodeID!).node.destroy();
      await me.finish(guideData.show(row));
      expect(me.texts()).toContain('找不到目标');
      await me.tap('sureBtn');
      // While no status has been sent there is no last call, which counts as NONE, a battle that
      // runs.
      expect({
        screens: me.screens(),
        battleStatus: status.mock.lastCall?.[0] ?? NONE,
        nextStep: guideData.nextGuideStep,
      }).toEqual({ screens: [], battleStatus: NONE, nextStep: 0 });
    }
  },
);

test('a step that is asked for in the frame in which the overlay closes holds no battle', async () => {
  const me = await openAs('fresh');
  const status = heard(BATTLE_EVENT.BEGINNER_GUIDE_BATTLE_STATUS);
  // Both rows stop the enemy, so either of them would leave the battle held if its end were
  // missed.
  const [first, next] = POINTING.filter((row) => row.beginnerGuideBattleStatus === STOP_ENEMY);
  addTarget(first!.targetNodeID!);
  addTarget(next!.targetNodeID!);
  await me.finish(guideData.show(first));
  // Not awaited, so that the overlay is closed while this step is still on its way.
  const later = guideData.show(next);
  formMgr.closeFormPath(FormPath.BEGINNER_GUIDE_FORM);
  await me.finish(later);
  expect({ screens: me.screens(), battleStatus: status.mock.lastCall?.[0] }).toEqual({
    screens: [],
    battleStatus: NONE,
  });
});

/**
 * Lays a large node that takes touches over the target, as a screen does that opens in the middle
 * of a lesson.
 */
const cover = () => {
  const node = new Node('another screen');
  node.setSize(1600, 720);
  node.on('touch-end', () => {});
  formMgr.fixedNode.addChild(node);
};
/**
 * In order of preference: a turn taps the first button it finds, so the skip is used only when
 * there is no other way on.
 */
const WAYS_ON = ['closeBtn', 'nextTalkBtn', 'goToBtn', 'skipGuideBtn'];
const ASKED = ['logic/award/GetBeginnerGuideAward', 'logic/game/UpdateBeginnerGuideProgress'] as const;

/** What can happen to the cells of a battle: they are no buttons, and no screen opens between them and the overlay. */
const FATES_OF_CELLS = ['is hidden', 'goes with its screen', 'is tapped in vain'];

/** Taps like a player who waits for an effect after each tap. */
async function tapInVain(target: Node) {
  // Stops early when the lesson has taken the target away, since a destroyed node can't be tapped.
  for (let i = 0; i < 4 && target.isValid; i++) {
    tap(target);
    await play(0.6);
  }
}

test.each<[string, (target: Node) => unknown]>([
  ['turns grey', (target) => (target.getComponent(Button)!.interactable = false)],
  ['is hidden', (target) => (target.active = false)],
  ['goes with its screen', (target) => target.destroy()],
  ['gets another screen over it', cover],
  ['is tapped in vain', tapInVain],
])('a lesson ends, and the player is free, when its target %s', async (fate, befall) => {
  const me = await openAs('fresh');
  const status = heard(BATTLE_EVENT.BEGINNER_GUIDE_BATTLE_STATUS);
  for (const row of POINTING) {
    // Cells of a battle have keys that begin with GRID, so only three of the five fates are tried
    // on them.
    if (row.targetNodeID!.startsWith('GRID') && !FATES_OF_CELLS.includes(fate)) continue;
    const { node } = addTarget(row.targetNodeID!);
    node.addComponent(Button);
    // Set by hand to a forced guide, so that the NONE expected at the end proves that the lesson
    // has reset it.
    guideData.currentGuideStatus = GUIDE_STATUE.FORCE_GUIDE;
    await me.finish(guideData.show(row));
    // As long as its target is in order, the lesson has to stay, even for two seconds. After the
    // mishap, the overlay has 1.2 seconds to go.
    await me.wait(2);
    expect(me.screens()).toEqual(['BeginnerGuideForm']);
    await befall(node);
    await me.wait(1.2);
    expect({ screens: me.screens(), toasts: me.toasts }, `row ${row.id}`).toEqual({ screens: [], toasts: [] });
    expect(
      { battleStatus: status.mock.lastCall?.[0] ?? NONE, guideStatus: guideData.currentGuideStatus },
      `row ${row.id}`,
    ).toEqual({ battleStatus: NONE, guideStatus: GUIDE_STATUE.NONE });
    // The fates leave different things behind, here the covering node and below a target that has
    // survived. Both are removed, or they would disturb the next row.
    formMgr.fixedNode.child('another screen')?.destroy();
    if (node.isValid) node.destroy();
  }
});

test.each(['fresh', 'demo'])(
  'every talk can be left by %s, also when the server refuses all it asks for',
  async (account) => {
    const me = await openAs(account, atProgress(PROGRESS.FIRST_BATTLE_GUIDE));
    const toTown = heard(FORM_EVENT.ENTER_MAIN_SCENE);
    const TALKS = [STEPS, DIST_COMPOSE_GUIDE_LIST, DIST_TASK_GUIDE_LIST, Object.values(EXPLANATIONS), MISS_HELP_DATA];
    // Only rows that speak and point at nothing are talks in this sense. Those with a target end
    // in other ways, which the tests above try.
    for (const row of [...TALKS.flat(), ...FORM_OPEN_LIMIT_DATA].filter((one) => !one.targetNodeID && one.talk)) {
      if (row.guideType === GUIDE_TYPE.AUTO_BATTLE) continue;
      // Each refusal is used up by one call, so both are set anew for every row.
      for (const route of ASKED) me.line.refuse(route);
      toTown.mockClear();
      await me.finish(guideData.show(row));
      const overlay = formMgr.getComponentByUid(FormPath.BEGINNER_GUIDE_FORM)!;
      // A talk counts as left when the overlay is gone, when it has passed on to another row, or
      // when the player is sent to the town.
      const isLeft = () => !overlay.isValid || overlay.guideMissInfo !== row || toTown.mock.calls.length > 0;
      // A veteran is offered nothing but the skip at first.
      for (let turn = 0; turn < 2 && !isLeft(); turn++) {
        // A refused request may have put a notice over the talk, which is closed before the next
        // tap.
        if (me.screens().includes('BaseTips')) await me.tap('sureBtn');
        await me.tap(WAYS_ON.flatMap((name) => me.findAll(name))[0]!);
        await me.wait(0.2);
      }
      expect(isLeft(), `row ${row.id} is left`).toBe(true);
      // The way on may have led to a further row or screen, which must not be there when the next
      // talk begins.
      formMgr.closeAllForm();
    }
  },
);

test('a step whose report is answered late holds the battle at once, and does not overwrite a later one', async () => {
  const me = await openAs('fresh');
  const status = heard(BATTLE_EVENT.BEGINNER_GUIDE_BATTLE_STATUS);
  // The reply is held back until `release` is called. Step 10 is thus still waiting for it when
  // step 6 comes up, and finishes only after that one is shown.
  const release = me.line.delay(RECORD);
  const late = guideData.show(STEPS[10]);
  await me.until(() => me.line.calls(RECORD).length);
  expect(status).toHaveBeenLastCalledWith(STOP_ENEMY);
  await me.finish(guideData.show(STEPS[6]));
  release();
  await me.finish(late);
  expect(me.texts()).toContain(STEPS[6]!.talk);
});

test.each([
  ['before', [EXPLANATIONS[SHOVEL], STEPS[13]]],
  ['after', [STEPS[13], EXPLANATIONS[SHOVEL]]],
])('an explanation that falls due just %s a step waits for its end', async (_, rows) => {
  const me = await openAs('fresh');
  const status = heard(BATTLE_EVENT.BEGINNER_GUIDE_BATTLE_STATUS);
  const flight = heard(BATTLE_EVENT.BATTLE_FLY_NODE);
  await me.finish(Promise.all(rows.map((row) => guideData.show(row))));
  await me.tap('我知道了');
  // In either order step 13 speaks first. The first tap ends it, which makes 14 the next step, but
  // the battle stays held because the explanation has taken its place. Only the second tap sends
  // the shovel on its flight and lets the battle run.
  expect({ nextStep: guideData.nextGuideStep, battleStatus: status.mock.lastCall }).toEqual({
    nextStep: 14,
    battleStatus: [STOP_ENEMY],
  });
  await me.tap('我知道了');
  expect({ flown: flight.mock.lastCall?.[0], battleStatus: status.mock.lastCall, screens: me.screens() }).toEqual({
    flown: SHOVEL,
    battleStatus: [NONE],
    screens: [],
  });
});

test('a talk that is left by its go button lets the battle run again', async () => {
  const me = await openAs('fresh');
  const status = heard(BATTLE_EVENT.BEGINNER_GUIDE_BATTLE_STATUS);
  await me.finish(guideData.show(EXPLANATIONS[GAME_PROP_ID.ROLE_CHANGE_NAME]));
  await me.tap('立即前往');
  expect(status).toHaveBeenLastCalledWith(NONE);
});

test('a card is explained with a demonstration, a fire by words alone', async () => {
  const me = await openAs('fresh');
  await me.finish(guideData.show(EXPLANATIONS[ICE]));
  // The figures of the demonstration may come later than the overlay itself, so they are waited
  // for.
  await me.until(() => me.find('miniBattleNode').findComponent('BattleEntityView'));
  expect(me.texts('singleCardNode')).toEqual(expect.arrayContaining(['刨冰婆婆', '卡牌类型', '直线攻击型']));
  await me.tap('我知道了');
  await me.finish(guideData.show(EXPLANATIONS[FIRE]));
  expect({ demonstrations: me.findAll('singleCardNode'), faults: me.faults() }).toEqual({
    demonstrations: [],
    faults: [],
  });

  // The costume goes into a field of its own, while the main weapon still gets an entry, with an
  // empty list of gems.
  const costume = initEquipData({ modelID: '0x14600999', pos: EQUIP_POS_TYPE.COSTUME });
  expect(costume).toMatchObject({
    costumeEquipID: '0x14600999',
    distEquipGems: { [PLAYER_BASE_EQUIP_ID.MAIN_WEAPON]: [] },
  });
});

test('of new features the first speaks and begins its lesson, the last with a picture is named, and all go to the town', async () => {
  const me = await openAs('fresh', atProgress(PROGRESS.END_BATTLE_GUIDE));
  const toTown = heard(FORM_EVENT.ENTER_MAIN_SCENE);
  // The order matters, since 414 speaks because it comes first. Three rows give only two pictures,
  // so the feature that is named need not be the last of the list.
  const features = [414, 404, 407].map((id) => FORM_OPEN_LIMIT_DATA.find((row) => row.id === id)!);
  await me.finish(guideData.show(features));
  expect(me.texts()).toEqual(expect.arrayContaining([features[0]!.talk, '开启成就系统']));
  // The progress has moved on to the lesson before the player taps anything.
  expect({ opened: me.findAll('OPEN_NODE').length, progress: progressOf(me) }).toEqual({
    opened: 2,
    progress: PROGRESS.BEGIN_TASK_GUIDE,
  });
  await me.tap('立即前往');
  // The town is handed all three rows, also the one without a picture.
  expect(toTown).toHaveBeenCalledExactlyOnceWith(ENTER_MAIN_SCENE_TYPE.END_BATTLE_GUIDE, 0, FormPath.NONE, features);
});
