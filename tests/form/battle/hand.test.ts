/*
 * Plays the hand of a running battle through simulated touches, keys and hovering, and checks what
 * is chosen, what stands on the field and which events are sent. Most tests begin with inBattle;
 * those that care about the time before the start take beforeBattle and call start themselves. The
 * choice lives in the scene's selectBattleCardData, which taps, drags, the guide and a restart all
 * change. The bare tap and press act at once, whereas the steps of me are awaited, and a short
 * wait lets the battle carry out a placement before it is counted.
 */
import { expect, test, vi } from 'vitest';
import { THINGS } from '../../../content/cast';
import { listen } from '../../../src/components/base';
import { EventListener } from '../../../src/core/EventListener';
import { accountServerData } from '../../../src/data/accountServerData';
import { battleServerData } from '../../../src/data/battleServerData';
import { DIST_GUIDE_MISS_LIST, guideData } from '../../../src/data/guide';
import { BATTLE_STATE, ROLE_BASE_ID } from '../../../src/define';
import { BATTLE_EVENT } from '../../../src/define/battle';
import { FORM_EVENT } from '../../../src/define/client';
import { logicMessageInfo } from '../../../src/dialog/connection';
import { hover, key, press, tap } from '../../../src/engine/headless';
import { digestOf } from '../../../src/scene/battle/control/digest';
import { BattleGemModel } from '../../../src/scene/battle/model/BattleGemModel';
import { cellPoint } from '../../play/battle';
import { beforeBattle, fromTown, heard, inBattle } from './fixture';

/**
 * The row used for nearly all placements, so that the tests differ only in the column.
 */
const ROW = 0;

test('a card is placed by two taps or by a drag, cools down, and is dug up again', async () => {
  const { me, scene, hud, battle, slots, deck } = await inBattle();
  // Counts the copies of the first two cards of the deck, so [1, 1] means that the tap and the
  // drag have each placed one.
  const onField = () =>
    deck()
      .slice(0, 2)
      .map((uniqueId) => battle.countOnMap(uniqueId));
  await me.tap(slots[0]!.node);
  tap(cellPoint(scene, 1, ROW));
  await me.wait(0.2);
  press(slots[1]!.node)
    .moveTo(cellPoint(scene, 2, ROW))
    .release();
  await me.wait(0.2);
  expect({ onField: onField(), isFigureShown: hud.choice.battleEntityView!.node.active }).toEqual({
    onField: [1, 1],
    isFigureShown: false,
  });

  // The card was placed a moment ago and is still cooling down, so this tap must not choose it.
  await me.tap(slots[0]!.node);
  expect(hud.choice.selectBattleCardData).toBeNull();
  await me.tap('shovelBtn');
  // Digs in the cell of the first card only. The second card, one column further, has to survive:
  // [0, 1].
  tap(cellPoint(scene, 1, ROW));
  await me.wait(2);
  expect({ onField: onField(), faults: me.faults() }).toEqual({ onField: [0, 1], faults: [] });
});

test('cards are placed while the connection is being regained', async () => {
  const { me, scene } = await fromTown(10102);
  // Hooks the handler of connection messages to this scene, so that the loss of the line is
  // answered with the reconnect screen.
  listen(scene, { [FORM_EVENT.LOGIC_MESSAGE_INFO]: logicMessageInfo });
  me.line.cut(20);
  await me.until(() => me.screens().includes('ReconnectForm'));
  const [card] = scene.hud.slots.arrBattleMenuCardGridList;
  // Goes straight to the input, since a step of me may wait for the server, which is just what is
  // cut off here.
  tap(card!.node);
  await me.wait(0.2);
  tap(cellPoint(scene, 1, ROW));
  await me.wait(0.2);
  expect(scene.battle.countOnMap(card!.getBattleCardData()!.uniqueId)).toBe(1);
});

test('a second tap lets go of a card; only a touch that goes far enough is a drag', async () => {
  const { scene, slots } = await inBattle();
  const ends = heard(BATTLE_EVENT.BATTLE_TOUCH_END_EVENT);
  // Moving by 9 still counts as a tap: the card is chosen and no drag ends. Further down, 25 is
  // far enough for a drag, so the limit lies between the two.
  press(slots[0]!.node).moveBy(9, 0).release();
  expect({ chosen: scene.selectBattleCardData?.modelID, ends: ends.length }).toEqual({
    chosen: slots[0]!.modelID,
    ends: 0,
  });
  // Also clears the choice for the last step, which then starts from a card that nobody holds.
  tap(slots[0]!.node);
  expect({ chosen: scene.selectBattleCardData, cellStatus: slots[0]!.selectStatus }).toEqual({
    chosen: null,
    cellStatus: 0,
  });
  press(slots[0]!.node).moveBy(25, 0).release();
  expect(ends).toHaveLength(1);
});

test('a card that a tap has chosen can also be dragged; only a second tap lets go of it', async () => {
  const { me, scene, battle, slots, deck } = await inBattle();
  const chosen = () => scene.selectBattleCardData?.uniqueId;
  const [uniqueId] = deck();
  tap(slots[0]!.node);
  // A cancelled drag places nothing and must leave the earlier choice as it was.
  press(slots[0]!.node)
    .moveTo(cellPoint(scene, 2, ROW))
    .cancel();
  expect(chosen()).toBe(uniqueId);
  // Pressing a chosen card can't let go of it yet, because the press may turn into a drag. Only
  // the release without movement decides that it was a second tap.
  const finger = press(slots[0]!.node);
  expect(chosen()).toBe(uniqueId);
  finger.release();
  expect(chosen()).toBeUndefined();

  tap(slots[0]!.node);
  press(slots[0]!.node)
    .moveTo(cellPoint(scene, 2, ROW))
    .release();
  await me.wait(0.2);
  expect(battle.countOnMap(uniqueId!)).toBe(1);
});

test('a trembling tap on a cell that is taken is refused once, and keeps the card chosen', async () => {
  const { me, scene, slots } = await inBattle();
  // Fills the cell first, so that the next card meets one that is taken.
  press(slots[0]!.node)
    .moveTo(cellPoint(scene, 1, ROW))
    .release();
  await me.wait(0.2);
  tap(slots[1]!.node);
  // The tremble of 3 stays a tap. Were the touch handled both as a tap and as the end of a drag,
  // there would be two toasts instead of one.
  press(cellPoint(scene, 1, ROW))
    .moveBy(3, 0)
    .release();
  expect({ toasts: me.toasts.length, chosen: scene.selectBattleCardData?.modelID }).toEqual({
    toasts: 1,
    chosen: slots[1]!.modelID,
  });
});

test('a card stays in the fingers when one of its copies leaves the field', async () => {
  const { me, scene, hud, battle, slots } = await inBattle();
  const card = slots[0]!.getBattleCardData()!;
  const finger = press(slots[0]!.node);
  // Reports a copy leaving the field while the finger is down. The update concerns the same card,
  // but must not take away the figure that is being dragged.
  hud.choice.updateMenuCardStatus(card, 0, false);
  finger.moveTo(cellPoint(scene, 1, ROW));
  expect(hud.choice.battleEntityView!.node.active).toBe(true);
  finger.release();
  await me.wait(0.2);
  expect(battle.countOnMap(card.uniqueId)).toBe(1);
});

test('choosing, dragging and hiding bullets leave the battle as it is', async () => {
  // Plays the same 20 seconds in a new session, with or without the fiddling. Equal frames and
  // digests show that the hand changes nothing in the battle until something is placed.
  const digestAfter = async (fiddles: boolean) => {
    const { me, scene, battle, slots } = await inBattle();
    if (fiddles) {
      tap(me.find('bulletStatusBtn'));
      // Each card is carried over the field and then on to a point where the release places
      // nothing; a placed card would make the digests differ.
      for (const { node } of slots.slice(0, 3))
        press(node)
          .moveTo(cellPoint(scene, 3, ROW))
          .moveTo({ x: 800, y: 700 })
          .release();
      key('1');
      tap(me.find('battlePlayerNode'));
    }
    await me.wait(20);
    // Proves that the tap on the bullet button took effect, so the comparison isn't between two
    // untouched battles. The missing entry of the plain run counts as 0.
    expect(Number(accountServerData.getSetupData()[6] ?? 0)).toBe(Number(fiddles));
    return { frames: battle.battleGameFrames, digest: digestOf(battle) };
  };
  expect(await digestAfter(true)).toEqual(await digestAfter(false));
});

test('the avatar moves by two taps and then has to rest', async () => {
  const { me, scene, hud } = await inBattle();
  await me.tap('battlePlayerNode');
  tap(cellPoint(scene, 0, ROW));
  await me.wait(1);
  expect(scene.avatar!.row).toBe(ROW);
  // With a precision of 0 the label may be off by less than half a second.
  expect(Number(hud.avatar.battlePlayerGrid.coolingTimeLabel.text)).toBeCloseTo(30.6, 0);
  await me.tap('battlePlayerNode');
  expect(hud.avatar.battlePlayerGrid.selectStatusNode.active).toBe(false);
});

test('a gem is covered as far as it has to wait, and reports every tap once', async () => {
  const { me, hud } = await inBattle();
  const gem = new BattleGemModel('', { gemID: THINGS.starGem.modelID, baseGemID: '', level: 1, value: 0, cd: 10 });
  const taps = heard(BATTLE_EVENT.CLICK_GEM_GRID);
  hud.avatar.initBattleGemGrid([gem]);
  // Laid out twice on purpose: a listener left over from the first time would report the tap below
  // twice.
  hud.avatar.initBattleGemGrid([gem]);
  const cell = hud.avatar.arrBattleGemGridList[0]!;
  expect(cell.cdTimeProgress.node.active).toBe(false);
  // A cover of 0.5 at 75 means that the full wait is 150, or 15 for each unit of the cd of 10.
  gem.surplusCDTime = 75;
  await me.tap(cell.node);
  await me.wait(0.1);
  expect({ cover: cell.cdTimeProgress.progress, taps }).toEqual({ cover: 0.5, taps: [[gem]] });
});

test('keys stand for speed and auto battle, which a running task does not let go of', async () => {
  const { me, scene, hud } = await inBattle();
  key('2');
  key('3');
  await me.wait(0.1);
  expect({ speed: hud.speedValueLabel.text, autoMap: scene.battleAIControl!.autoBattleMapId }).toEqual({
    speed: 'x2',
    autoMap: 10102,
  });
  // Marks the auto battle as part of a run. The same key that switched it on now opens a question
  // and leaves it on.
  battleServerData.autoBattleMapId = 10102;
  key('3');
  await me.wait();
  expect({ screens: me.screens(), autoMap: scene.battleAIControl!.autoBattleMapId }).toEqual({
    screens: ['BattleForm', 'BaseTips'],
    autoMap: 10102,
  });
});

test('a restart brings back the deck and the bag, with nothing chosen', async () => {
  const { me, scene, battle, slots, deck, start } = await beforeBattle();
  // The number of places before the start differs from that in the battle, where there is one for
  // each card of the deck. The restart has to bring back the first number, and the next start the
  // second.
  const places = me.findAll('slot').length;
  await start();
  const before = deck();
  await me.tap(slots[0]!.node);
  EventListener.emit(FORM_EVENT.RESTART_BATTLE);
  await me.wait(0.2);
  const moves = heard(BATTLE_EVENT.BATTLE_MOUSE_MOVE_EVENT);
  // Hovering would send move events if the card chosen before the restart were still held.
  hover(cellPoint(scene, 1, 1));
  expect({ state: battle.battleState, deck: deck(), chosen: scene.selectBattleCardData, moves }).toEqual({
    state: BATTLE_STATE.READY,
    deck: before,
    chosen: null,
    moves: [],
  });
  expect(me.findAll('slot')).toHaveLength(places);
  await start();
  expect({ canUseCard: slots[0]!.isCanUseCard(), slots: me.findAll('slot').length }).toEqual({
    canUseCard: true,
    slots: before.length,
  });
});

test('the very first battle takes no drags, and the guide hands its buttons over', async () => {
  // The guide only has its calls recorded, so nothing covers the battle while the test sends the
  // events itself.
  vi.spyOn(guideData, 'show').mockResolvedValue();
  const { me, scene, hud, slots, start } = await beforeBattle(10101, 'fresh', (player) =>
    player.setValues({ [ROLE_BASE_ID.BEGINNER_GUIDE_PROGRESS]: 1 }),
  );
  await start();
  const buttons = () =>
    ['battleBagBtn', 'shovelBtn', 'speedValueBtn', 'autoBattleBtn'].filter((name) => me.findAll(name).length);
  const ends = heard(BATTLE_EVENT.BATTLE_TOUCH_END_EVENT);
  // The same movement places a card in other battles; here not even the end of a touch may be
  // reported.
  press(slots[0]!.node)
    .moveTo(cellPoint(scene, 2, 2))
    .release();
  expect({ buttons: buttons(), ends }).toEqual({ buttons: [], ends: [] });
  expect(guideData.distGuideNodeDataList[slots[0]!.modelID]?.worldPos).toEqual(slots[0]!.node.worldPosition);

  EventListener.emit(BATTLE_EVENT.UPDATE_BATTLE_ENEMY_WAVE, 20, 7, 0, 1, 0);
  expect(guideData.show).toHaveBeenCalledWith(expect.objectContaining({ propID: THINGS.shovel.modelID }));
  // The shovel flies to its place first, so the button is looked for after 0.6 seconds and has to
  // be the one the HUD keeps.
  EventListener.emit(BATTLE_EVENT.BATTLE_FLY_NODE, THINGS.shovel.modelID, { x: 800, y: 360 });
  await me.wait(0.6);
  expect(me.findAll('shovelBtn')).toEqual([hud.shovelBtn.node]);
});

test('a card that was chosen before the guide asks for it stays chosen when it is tapped', async () => {
  vi.spyOn(guideData, 'show').mockResolvedValue();
  const { scene, slots, start } = await beforeBattle(10101, 'fresh', (player) =>
    player.setValues({ [ROLE_BASE_ID.BEGINNER_GUIDE_PROGRESS]: 1 }),
  );
  await start();
  const { node, modelID } = slots[0]!;
  // tap returns nothing, so the ?? goes on to read the choice right after the touch.
  const chosenAfterTap = () => tap(node) ?? scene.selectBattleCardData?.modelID;
  expect(chosenAfterTap()).toBe(modelID);
  // Moves the guide to a step that targets this very card. While it asks for the tap, a second tap
  // confirms the choice instead of undoing it; with the step back at 0 the usual rule returns.
  guideData.currentMissGuideStep = Object.values(DIST_GUIDE_MISS_LIST).find(
    ({ targetNodeID }) => targetNodeID === modelID,
  )!.guideStep;
  expect(chosenAfterTap()).toBe(modelID);
  guideData.currentMissGuideStep = 0;
  expect(chosenAfterTap()).toBeUndefined();
});
