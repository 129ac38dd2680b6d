/*
 * Checks how the hand for a battle is put together and sent off: what the bag shows, how the last
 * deck comes back, how cards move between bag and slots, and what the start button demands. Some
 * tests ask the rules in deckRules directly, the others tap through the battle screen. There the
 * deck, the slots and the ticks in the bag show one and the same choice, so the tests compare them
 * with each other. Once the start has been sent, that choice must no longer change.
 */
import { expect, test } from 'vitest';
import { setDeck } from '../../../sandbox/logic/battle';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { formMgr } from '../../../src/core/formMgr';
import { MathUtil } from '../../../src/core/mathUtil';
import { lockedSlot } from '../../../src/data/items';
import { MAP_TYPE, NullCard, ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { tap } from '../../../src/engine/headless';
import { battleSlots } from '../../../src/form/base/bagRoom';
import { CardGrid } from '../../../src/form/base/CardGrid';
import type { BattleForm } from '../../../src/form/battle/BattleForm';
import { bagContents, getBattleCardList, lastDeck } from '../../../src/form/battle/hud/deckRules';
import { cardIn } from '../../../src/form/battle/hud/Slots';
import { enterBattle } from '../../play/battle';
import { openAs } from '../../play/openAs';
import { beforeBattle } from './fixture';

/**
 * The bag also has cells without a card. They are left out here, so that freeCell cannot pick an
 * empty or a locked one.
 */
const bagCells = (hud: BattleForm) =>
  hud.battleCardBagNode.findComponents(CardGrid).filter((cell) => cell.itemData?.cardId);
/**
 * Searched afresh at each use, because a cell's selectStatus changes with the deck. The player
 * must still own a card that is not chosen.
 */
const freeCell = (hud: BattleForm) => bagCells(hud).find((cell) => !cell.selectStatus)!;
const ticked = (hud: BattleForm) => bagCells(hud).flatMap((cell) => (cell.selectStatus ? cell.itemData!.uniqueId : []));

test.each([
  { cards: 24, cells: 30, listed: 24, locked: 0 },
  { cards: 30, cells: 36, listed: 30, locked: 0 },
  { cards: 50, cells: 42, listed: 42, locked: 10 },
])('a bag for 40 shows $cards cards in $cells cells and $locked locks', ({ cards, cells, listed, locked }) => {
  // The level is the index, so the weakest card comes first. The locks count the cards beyond the
  // room, 50 - 40 = 10. Of 50 cards the first 42 are listed, with levels 0 to 41, and then the
  // best is put in front: bestLevel is 41 and not 49, because the list is cut before it is sorted.
  const bag = bagContents(
    Array.from({ length: cards }, (_, level) => ({ ...NullCard, level })),
    40,
  );
  expect({ cells: bag.cells, listed: bag.listed.length, locked: bag.locked, bestLevel: bag.listed[0]!.level }).toEqual({
    cells,
    listed,
    locked,
    bestLevel: listed - 1,
  });
});

test('the last deck keeps its order, loses what was sold, and gains each recommended kind once', async () => {
  const { hud } = await beforeBattle();
  const [a, b, c] = getBattleCardList();
  // Recommended cards are named by hex strings, while the player's cards carry numbers. The second
  // b is there to show that a kind is added once.
  const arrRecommendCardList = [a!, b!, b!].map(({ cardId }) => ({ cardID: MathUtil.dec2hex(cardId) }));
  const map = { ...hud.mapInfo, arrRecommendCardList };
  // The saved ids set the order: c comes first, 'sold' matches no card and falls out, and a
  // follows. Of the recommended kinds a is already in, b is added, and its repetition changes
  // nothing, which gives c, a, b.
  expect(lastDeck([a!, b!, c!], [c!.uniqueId, 'sold', a!.uniqueId], map)).toEqual([c, a, b]);
});

test('cards go from the bag to the slots and back, and the others close the gap', async () => {
  const { me, hud, deck, slots } = await beforeBattle();
  const [first, second, ...rest] = deck();
  const added = freeCell(hud);
  // Two taps at once on the same cell must neither add the card twice nor take it back again.
  await Promise.all([me.tap(added.node), me.tap(added.node)]);
  await me.wait(0.3);
  expect(deck()).toEqual([first, second, ...rest, added.itemData!.uniqueId]);

  // A card can be taken back from either side: the second one leaves by its slot, the added one by
  // its cell in the bag.
  await me.tap(slots[1]!.node);
  await me.tap(added.node);
  expect(deck()).toEqual([first, ...rest]);
  // Sorted on both sides, because the bag does not list its cards in the order of the deck.
  expect(ticked(hud).sort()).toEqual(deck().sort());

  const places = me.findAll('slot').length;
  // The player needs enough unchosen cards to fill the places, and one more for the tap that is
  // refused.
  while (deck().length < places) await me.tap(freeCell(hud).node);
  await me.wait(0.3);
  expect(me.toasts).toEqual([]);
  await me.tap(freeCell(hud).node);
  expect({ cards: deck().length, toasts: me.toasts, faults: me.faults() }).toEqual({
    cards: places,
    toasts: ['出战卡槽满了，先撤下几张卡牌'],
    faults: [],
  });
});

test('a better copy of a chosen card takes its place', async () => {
  const { me, deck, slots } = await beforeBattle();
  const [, ...rest] = deck();
  const { cardId, level } = cardIn(slots[0]!)!;
  // The same kind, one level higher. It has to take over the first slot under its own uniqueId,
  // without a tap.
  const better = me.player.newCard(cardId, level + 1);
  me.player.updateCards([better]);
  await me.wait(0.5);
  expect(deck()).toEqual([better.uniqueId, ...rest]);
});

test('a hand that is proposed may be longer than the slots, but takes no more cards', async () => {
  const me = await openAs('demo');
  const all = getBattleCardList().map(({ uniqueId }) => uniqueId);
  // Has to be stored before the battle is entered, since the hand is proposed on entering.
  setDeck(me.player, all.slice(0, battleSlots() + 2));
  const { hud } = await enterBattle(me);
  const deck = () => hud.deck.getBattleCardInfoList().length;
  const proposed = deck();
  expect(proposed).toBeGreaterThan(battleSlots());
  await me.tap(hud.slots.arrBattleMenuCardGridList[0]!.node);
  await me.tap(freeCell(hud).node);
  // The proposed hand was longer than the slots, so with one card less it still fills them all.
  // That is why the next card is refused and the deck stays at proposed - 1.
  expect({ deck: deck(), toasts: me.toasts }).toEqual({ deck: proposed - 1, toasts: ['出战卡槽满了，先撤下几张卡牌'] });
});

test('a card that is still flying to its slot at the start fights too', async () => {
  const { me, hud, start, deck, slots } = await beforeBattle();
  const count = deck().length;
  // Not awaited, so that the start comes while the card is still on its way.
  tap(freeCell(hud).node);
  await start();
  expect(me.line.calls('logic/battle/GetBattlePlayerData')[0]!.arrBattleCardInfoList).toHaveLength(count + 1);
  // The start cuts the flight short, and the slot must then show its card in full instead of
  // staying half transparent.
  expect({ card: slots[count]!.getBattleCardData()?.uniqueId, opacity: slots[count]!.node.opacity }).toEqual({
    card: deck()[count],
    opacity: 255,
  });
});

test('no battle starts with an empty deck or without vitality', async () => {
  const { me, hud, deck, slots } = await beforeBattle();
  // One more than the player has, the smallest shortage there is.
  hud.mapInfo = { ...hud.mapInfo, costVitality: me.player.value(ROLE_BASE_ID.PASS_VITALITY) + 1 };
  await me.tap('startBattleBtn');
  expect(me.texts()).toContainEqual(expect.stringContaining('通关体力不足'));
  await me.tap('sureBtn');
  // The first slot is enough to empty the deck, because the remaining cards close the gap after
  // each tap.
  while (deck().length) await me.tap(slots[0]!.node);
  await me.tap('startBattleBtn');
  // The vitality is still too low here, but the player is told of the empty deck all the same.
  expect(me.texts()).toContain('先选好出战的卡牌');
  expect(me.line.calls('logic/battle/GetBattlePlayerData')).toEqual([]);
});

test.each(['refuse', 'lose'] as const)(
  'after a start that the line did %s the player can start again',
  async (mishap) => {
    const { me, start } = await beforeBattle();
    // The name of the mishap is also the name of the method on the line. It strikes one call, so
    // start succeeds below without a reset.
    me.line[mishap]('logic/battle/GetBattlePlayerData');
    await me.tap('startBattleBtn');
    await me.until(() => me.texts().includes('获取战斗数据出错'));
    await me.tap('sureBtn');
    expect(me.screens()).toEqual(['BattleForm']);
    await start();
  },
);

test('a battle begins though the server takes longer over its data than a call waits', async () => {
  const { me, scene } = await beforeBattle();
  const release = me.line.delay('logic/battle/GetBattlePlayerData');
  await me.tap('startBattleBtn');
  await me.wait(6);
  release();
  await me.until(() => scene.isPlaying);
  // The late answer must start the battle without a message about a failed call left over it.
  expect(me.screens()).toEqual(['BattleForm']);
});

test('the deck stays as it was sent, also for a player who closes the waiting screen', async () => {
  const { me, scene, deck, slots } = await beforeBattle();
  const sent = deck();
  const release = me.line.delay('logic/battle/GetBattlePlayerData');
  await me.tap('startBattleBtn');
  // This closes the waiting screen but does not withdraw the request. Until release the taps on
  // the slot and on the bag must therefore change nothing.
  await me.tap('closeBtn');
  await me.tap(slots[0]!.node);
  await me.tap('battleBagBtn');
  expect({ deck: deck(), startButtons: me.findAll('startBattleBtn') }).toEqual({ deck: sent, startButtons: [] });
  release();
  await me.until(() => scene.isPlaying);
});

test('who closes the card bag to look at the field can open it again', async () => {
  const { me } = await beforeBattle();
  await me.tap('closeBtn');
  expect(me.findAll('startBattleBtn')).toEqual([]);
  await me.tap('battleBagBtn');
  expect(me.findAll('startBattleBtn')).toHaveLength(1);
});

test('an expedition brings its own deck, and sells the slot behind it', async () => {
  const { me, hud: earlier, scene } = await beforeBattle();
  // A copy with another mapType, so that the shared record in the config stays as it is.
  const map = { ...analysesChapterConfig.getMapInfoById(10102)!, mapType: MAP_TYPE.GUILD_EXPEDITION };
  earlier.close();
  const hud = (await me.finish(formMgr.openFormPath(FormPath.BATTLE_FORM, map, scene)))!;
  const deck = hud.deck.getBattleCardInfoList();
  expect({ cards: deck.length, startButtons: me.findAll('beginBattleBtn').length }).toEqual({
    cards: map.arrRecommendCardList.length,
    startButtons: 1,
  });

  await me.tap(hud.slots.arrBattleMenuCardGridList[0]!.node);
  // The deck of an expedition is fixed, so the tap on its first card takes nothing out.
  expect(hud.deck.getBattleCardInfoList()).toEqual(deck);
  // With n slots the player has those at 0 to n - 1, and the one at n is for sale.
  expect(hud.slots.arrBattleMenuCardGridList[battleSlots()]!.itemData).toMatchObject(lockedSlot());
});
