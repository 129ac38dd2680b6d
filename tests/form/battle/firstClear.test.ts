/*
 * Follows the prize of a first win, a card wrapped in a gift, from the mouse that drops it to the
 * player's cards. The tests set out from firstClear, where the player does not own the card yet,
 * and read with gained whether he holds the gift or the card. The plain course is dropPrize, win
 * and a tap on battleAwardNode, after which the card's screen unwraps the gift and the result
 * follows. Lost answers, refusals, early taps and failing screens disturb this course, and the
 * prize must survive them without being paid twice.
 */
import { expect, test, vi } from 'vitest';
import { FOOD_IDS } from '../../../content/cast';
import { PROPS } from '../../../content/tables/propIDs';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { MathUtil } from '../../../src/core/mathUtil';
import { baseData } from '../../../src/data/baseData';
import { DATA_TYPE, SCENE_BATTLE_TYPE } from '../../../src/define';
import { BATTLE_EVENT } from '../../../src/define/battle';
import { ENTER_MAIN_SCENE_TYPE, FORM_EVENT } from '../../../src/define/client';
import { tap } from '../../../src/engine/headless';
import { firstPassPrize } from '../../../src/form/chapter/briefing';
import { enterTown } from '../../../src/gallery/enterTown';
import type { WithHud } from '../../../src/gallery/openBattle';
import type { BattleSingleScene } from '../../../src/scene/battle/scenes/BattleSingleScene';
import { cellPoint } from '../../play/battle';
import type { Line } from '../../play/Line';
import { openAs } from '../../play/openAs';
import { after } from '../../play/progress';
import { fromTown, keepMoments } from './fixture';

const OPEN = 'logic/prop/OpenGift';
/** The stage that "demo2" clears next. It gives a card, and opens the tasks. */
const MAP = 10102;
const CARD = Number(FOOD_IDS.saucer);

async function firstClear() {
  const game = await fromTown(MAP, 'demo2', (player) => {
    after(1, 1)(player);
    // Entries may be deleted from a Map while it is iterated; the remaining ones are still
    // visited. Without this the count of cards in gained would not start at 0.
    for (const [id, card] of player.cards) if (card.cardId === CARD) player.cards.delete(id);
  });
  const { me, scene } = game;
  const [prize] = scene.mapInfo.arrFirstPassPropList;
  const cards = () => [...me.player.cards.values()].filter((card) => card.cardId === CARD).length;
  return {
    ...game,
    // A wrapped prize reads as 0 cards and 1 gift, an opened one as 1 card and 0 gifts. The stage
    // names the prop by a hex string, while propCount takes a number.
    gained: () => ({ cards: cards(), gifts: me.player.propCount(MathUtil.hex2int(prize!.propID)) }),
  };
}

test('the card that has dropped is unwrapped by its screen, and the guide leads from the result to the town', async () => {
  const { me, town, win, dropPrize, gained } = await firstClear();
  // The guide's talk is unseen at first, and a tap must not reach it then.
  keepMoments(me);
  dropPrize();
  await win();
  expect(gained()).toEqual({ cards: 0, gifts: 1 });
  await me.tap('battleAwardNode');
  await me.until(() => me.screens().includes('FirstPassAwardForm'));
  expect(gained()).toEqual({ cards: 1, gifts: 0 });

  await me.tap('我知道了');
  await me.until(() => me.findAll('winNode').length);
  const talk = me.find('BeginnerGuideForm');
  await me.tap('返回');
  await me.tap('goToBtn');
  // Both taps came while the talk was still unseen, so neither may have had an effect: the battle
  // is still there.
  expect({ talkOpacity: talk.opacity, battle: town.battleBaseScene }).toEqual({
    talkOpacity: 0,
    battle: expect.anything(),
  });
  await me.until(() => talk.opacity === 255, 3);
  await me.tap('goToBtn');
  await me.until(() => town.townSceneView);
  // Leaves time for a late toast or screen, which the check below would otherwise miss.
  await me.wait(5);
  expect({ screens: me.screens(), toasts: me.toasts, faults: me.faults() }).toEqual({
    screens: ['TownForm'],
    toasts: [],
    faults: [],
  });
});

test('a stage that was only lost so far is won for the first time, whatever record the server keeps', async () => {
  const { me, scene, win } = await firstClear();
  // A lost stage can have a record too, with 0 stars. Whether the first win is still to come must
  // depend on the stars and not on the mere presence of a record.
  me.player.push('logic/notify/NotifyUpdateMapData', { mapData: { mapId: MAP, mapStar: 0, passTime: 0 } });
  await me.wait();
  expect(firstPassPrize(scene.mapInfo)).not.toBeNull();
  await win();
  await me.until(() => me.texts().some((text) => text.startsWith('恭喜你开启任务')));
});

test('a touch beside the card neither takes it away nor opens the pause', async () => {
  const { me, scene, win, dropPrize } = await firstClear();
  dropPrize();
  await win();
  tap(cellPoint(scene, 1, 0));
  await me.tap('pauseBattleBtn');
  await me.wait(1);
  expect(me.screens()).toEqual(['BattleForm']);
  await me.tap('battleAwardNode');
  // With the card's screen open, a touch on the field must not skip it either: its button is still
  // there to be tapped.
  tap(cellPoint(scene, 1, 0));
  await me.tap('我知道了');
  await me.until(() => me.findAll('winNode').length);
});

test('a result whose screen has failed to come is there after the next touch on the field, and no first clear', async () => {
  const { me, scene, win } = await fromTown(10104);
  // Only one load fails, and it is set just before the win so that it hits the result screen. The
  // touch on the field later asks for that screen again and gets it.
  vi.spyOn(formMgr, 'loadResForm').mockResolvedValueOnce(null);
  await win();
  await me.until(() => me.screens().includes('BaseTips'));
  await me.tap('sureBtn');
  tap(cellPoint(scene, 1, 0));
  await me.until(() => me.findAll('winNode').length);
  await me.wait(3);
  expect(me.screens()).toEqual(['BattleForm', 'BattleGameOverForm']);
});

test("the chat's record lists what a battle has brought once, and nothing that was only seen in its bag", async () => {
  const { me, scene, win, dropPrize } = await firstClear();
  const recorded = () =>
    baseData.arrAwardRecordDataList.map(({ gridData }) => [gridData.propsId, gridData.propsCount] as const);
  dropPrize();
  // Looks into the bag twice, since opening it shows the drops as awards but must not record them.
  for (let look = 0; look < 2; look++) {
    await me.tap('battleBagBtn');
    await me.tap('closeBtn', me.find('BattleDropAwardForm'));
  }
  expect(recorded()).toEqual([]);
  await win();
  // As after a result screen that failed to open, the result is announced again.
  const { distDropPropCount } = scene.battleGameResultData!;
  // The same result for the second time. Each prop must still have a single entry, with the count
  // from distDropPropCount.
  EventListener.emit(BATTLE_EVENT.NOTIFY_BATTLE_GAME_RESULT_DATA, scene.battleGameResultData!);
  await me.wait(1);
  expect(recorded()).toEqual(Object.entries(distDropPropCount).map(([propID, count]) => [Number(propID), count]));
  // Guards the comparison above, which two empty lists would pass as well.
  expect(recorded()).not.toEqual([]);
});

test('many mice drop the prize, but the bag promises no more than is paid', async () => {
  const { me, win, dropPrize, gained } = await firstClear();
  // Seven mice drop the same prize, but the win pays one gift. A label such as x7 in the bag would
  // promise too much.
  for (let mouse = 0; mouse < 7; mouse++) dropPrize();
  await me.tap('battleBagBtn');
  expect(me.texts('BattleDropAwardForm').filter((text) => /^x\d/.test(text))).toEqual([]);
  await win();
  expect(gained().gifts).toBe(1);
});

test.each(['logic/game/RecordBeginnerGuideData', OPEN] as const)(
  'the card is shown at once, even if the answer of %s is lost',
  async (route) => {
    const { me, win, dropPrize } = await firstClear();
    dropPrize();
    await win();
    // Set after the win and before the tap, so that it hits a call made for the card. The screen
    // must not wait for that answer.
    me.line.lose(route);
    await me.tap('battleAwardNode');
    await me.wait(1);
    expect(me.screens()).toContain('FirstPassAwardForm');
  },
);

test("a card that no mouse has dropped is the player's all the same", async () => {
  const { me, win, gained } = await firstClear();
  await win();
  // Without a drop there is no card to tap, so the win hands over the card itself instead of the
  // gift, and no call to open one is made.
  expect({ gained: gained(), giftsOpened: me.line.calls(OPEN) }).toEqual({
    gained: { cards: 1, gifts: 0 },
    giftsOpened: [],
  });
});

// The two messages differ in what can be known. After a refusal the gift is certainly still in the
// bag, but after a cut nobody can tell whether it was opened, so the second message says only that
// it may be there.
test.each([
  ['refuses to open', (line: Line) => line.refuse(OPEN), '青花渡碟没能打开，先放在背包里了'],
  ['is cut off at', (line: Line) => line.cut(3), '青花渡碟可能还在背包里，去看看吧'],
])('a player whose server %s his card is told so, and takes it into the next stage', async (_, spoil, told) => {
  const { me, win, dropPrize, gained, readyOn, town } = await firstClear();
  dropPrize();
  await win();
  spoil(me.line);
  await me.tap('battleAwardNode');
  await me.until(() => me.screens().includes('FirstPassAwardForm'));
  await me.wait(1);
  expect({ gained: gained(), toasts: me.toasts }).toEqual({ gained: { cards: 0, gifts: 1 }, toasts: [told] });

  // Lets the line recover from the cut before the next stage is asked for.
  await me.wait(5);
  // Refused once more, so that the gift is still wrapped when the next stage comes up. Otherwise
  // the card could be in the hand before the restart.
  me.line.refuse(OPEN);
  EventListener.emit(FORM_EVENT.NEXT_BATTLE, MAP);
  await readyOn(MAP + 1);
  const { hud } = town.battleBaseScene as WithHud<BattleSingleScene>;
  const hand = () => hud.deck.getBattleCardInfoList().map(({ cardId }) => cardId);
  expect(hand()).not.toContain(CARD);
  // The restart tries the gift again, this time without a refusal, and the card must then join the
  // hand without being chosen.
  hud.battleStart.restartBattle();
  await me.until(() => me.screens().includes('AwardTipForm'));
  await me.wait();
  expect({ gained: gained(), inHand: hand().filter((id) => id === CARD) }).toEqual({
    gained: { cards: 1, gifts: 0 },
    inHand: [CARD],
  });
});

test('a gift that is slow to open by itself before a battle is shown after it, not over it', async () => {
  const me = await openAs('demo2', after(2, 1));
  // Has to be in place before the gift arrives, since the gift is opened without a tap.
  const release = me.line.delay(OPEN);
  const town = await me.finish(enterTown());
  me.player.receive([{ dataType: DATA_TYPE.PROP, propsId: MathUtil.hex2int(PROPS.bunGift), propsCount: 1 }]);
  await me.wait(1);
  EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, MAP);
  await me.until(() => me.findAll('startBattleBtn').length && !me.screens().includes('LoadingScene'));
  // Makes sure that the opening was really asked for and is still pending. Otherwise the absence
  // of its screen below would prove nothing.
  expect(me.line.calls(OPEN).length).toBeGreaterThan(0);
  await me.tap('startBattleBtn');
  await me.until(() => town.battleBaseScene?.isPlaying);
  // The answer now arrives in the middle of the battle. Its screen must wait until the player
  // leaves for the town.
  release();
  await me.wait(2);
  expect(me.screens()).toEqual(['BattleForm']);
  EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.LEAVE_BATTLE, 0);
  await me.until(() => me.screens().includes('AwardTipForm'));
  expect(me.faults()).toEqual([]);
});
