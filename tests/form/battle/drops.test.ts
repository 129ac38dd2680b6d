/*
 * Checks what becomes of things that drop on the battlefield. A drop lies there as a view taken
 * from a pool, until a touch or a sweep collects it; a prize then flies to the bag, and a card
 * joins the hand. Some tests add a drop through battle.drops, which also keeps the count of what
 * was won, while others hand a model from lying straight to the views. As views are used again,
 * the tests also look for traces of an earlier drop.
 */
import { expect, test, vi } from 'vitest';
import { analysesPropConfig } from '../../../src/config/analysesPropConfig';
import type { BattleDropData } from '../../../src/config/records/chapter';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { MathUtil } from '../../../src/core/mathUtil';
import { BATTLE_DROP_TYPE, GAME_PROP_ID, NullCard } from '../../../src/define';
import { BATTLE_EVENT } from '../../../src/define/battle';
import { FORM_EVENT, FormPath } from '../../../src/define/client';
import { hover } from '../../../src/engine/headless';
import { getBattleCardList } from '../../../src/form/battle/hud/deckRules';
import { BattleDropModel } from '../../../src/scene/battle/model/BattleDropModel';
import { vector } from '../../../src/scene/battle/model/records';
import { heard, inBattle } from './fixture';

const PRIZE = {
  battleDropType: BATTLE_DROP_TYPE.AWARD,
  probability: 0,
  propID: GAME_PROP_ID.BATTLE_SLOT,
  propCount: 2,
};

/**
 * Makes a drop that the battle itself knows nothing of, for tests that pass it to the views or to
 * the hand. Each call gives a new model, whose view comes to rest at x = 100.
 */
function lying(data: BattleDropData = PRIZE): BattleDropModel {
  const drop = new BattleDropModel();
  drop.initBattleDropData(data, vector(100, 0), 0, 200);
  return drop;
}

test('a prize that the pointer sweeps over is collected once, and flies to the bag', async () => {
  const { me, scene, hud, battle } = await inBattle();
  battle.drops.addBattleDropData(PRIZE, vector(300, 0));
  // The drop first has to land, since the search below accepts only a view that is lying.
  await me.wait(1);
  const { node } = hud.drops.arrBattleDropViewPoolList.find(({ isLying }) => isLying)!;
  // Three sweeps, but one entry with a count of 2 in the list: the drop may be collected only by
  // the first.
  for (let i = 0; i < 3; i++) {
    hover(node);
    await me.wait();
  }
  await me.wait(0.5);
  expect(scene.arrBattleDropDataList.map(({ gridData }) => gridData.propsCount)).toEqual([2]);
  expect({ isShown: node.active, x: node.x, text: hud.dropPropLabel.text }).toEqual({
    isShown: false,
    x: hud.bagBtnPosition.x,
    text: expect.stringMatching(/^获取:.+x2$/),
  });
});

test('ten drops lie at most; a view that was cleared in its flight serves the next one undisturbed', async () => {
  const { me, hud } = await inBattle();
  const drops = Array.from({ length: 11 }, () => lying());
  // The drops at 0 to 9 get a view and the eleventh gets null, so the last true stands at 9.
  expect(drops.map((drop) => hud.drops.addBattleDropView(drop) !== null).lastIndexOf(true)).toBe(9);
  // All ten lie at x = 100. A point to their right, at 150, picks them all, and one to their left,
  // at 50, picks none.
  expect([150, 50].map((x) => hud.drops.pickBattleDropPropViewList({ x, y: 0 }).length)).toEqual([10, 0]);

  // The flight is cleared right after it has begun. The view for the next drop comes from the
  // pool, and what is left of that flight must not carry it away from x = 100.
  hud.drops.removeBattleDropView(drops[0]!, hud.bagBtnPosition);
  hud.drops.removeAllBattleDropView();
  const view = hud.drops.addBattleDropView(lying())!;
  await me.wait(1);
  // The argument names the prop to spare, not the one to remove: this view holds that very prop
  // and still lies there afterwards.
  hud.drops.removeAllBattleDropView(PRIZE.propID);
  expect({ isLying: view.isLying, x: view.node.x }).toEqual({ isLying: true, x: 100 });
});

test('a found card joins the hand for this battle, but never the deck', async () => {
  const { me, hud, battle, deck, slots } = await inBattle();
  const own = deck();
  // A card that the player owns but has not chosen, so that it cannot be mistaken for one of the
  // deck.
  const other = getBattleCardList().find(({ uniqueId }) => !own.includes(uniqueId))!;
  const news = heard(FORM_EVENT.CLIENT_MESSAGE_INFO);
  const modelID = MathUtil.dec2hex(other.cardId);
  battle.drops.addBattleDropData(
    { battleDropType: BATTLE_DROP_TYPE.CARD, probability: 0, modelID, star: 5 },
    vector(300, 0),
  );
  await me.wait(1);
  await me.tap(hud.drops.arrBattleDropViewPoolList.find(({ isLying }) => isLying)!.node);
  // The first slot behind the deck is where a found card goes.
  const cell = slots[own.length]!;
  expect({ isShown: cell.node.activeInHierarchy, card: cell.getBattleCardData()?.modelID, deck: deck() }).toEqual({
    isShown: true,
    card: modelID,
    deck: own,
  });
  expect(news[0]![1]).toMatch(/^获取一张5星级/);

  const view = hud.drops.addBattleDropView(lying())!;
  // A view may have shown a card before. For a prize only its propNode may be visible.
  expect(view.node.children.filter((part) => part.active)).toEqual([view.propNode]);
  // A restart takes the found card away again: its slot is hidden and holds no data.
  EventListener.emit(FORM_EVENT.RESTART_BATTLE);
  expect({ isShown: cell.node.active, card: cell.getBattleCardData() }).toEqual({ isShown: false, card: null });
});

test('the card of a first pass waits for a tap, and leads on to the result even without its screen', async () => {
  const { me, hud, slots } = await inBattle();
  // For a single call the prize counts as a gift that holds a card of the kind in the first slot.
  vi.spyOn(analysesPropConfig, 'getGiftCardInfo').mockReturnValueOnce({
    ...NullCard,
    cardId: slots[0]!.itemData!.cardId!,
  });
  // The null stands for a screen that could not be opened. The result must be asked for
  // nevertheless, or the battle would end without one.
  const open = vi.spyOn(formMgr, 'openFormPath').mockResolvedValue(null);
  const asked = heard(BATTLE_EVENT.SHOW_GAME_OVER_FORM);
  hud.drops.moveFirstAwardView(10102, lying(), PRIZE);
  expect(open).not.toHaveBeenCalled();
  await me.tap('battleAwardNode');
  expect({ opened: open.mock.calls[0], resultsAsked: asked.length }).toEqual({
    opened: [FormPath.FIRST_PASS_AWARD_FORM, 10102, PRIZE],
    resultsAsked: 1,
  });
  // formMgr is shared by the tests, and with the mock left in place no later form would open.
  open.mockRestore();
});

test('a dropped card is recognised by its kind in the hand', async () => {
  const { hud } = await inBattle();
  const [held] = hud.deck.getBattleMenuCardDataList();
  const cardOf = (modelID: string) =>
    lying({ battleDropType: BATTLE_DROP_TYPE.CARD, probability: 0, modelID, star: 1 }).battleDropCard!;
  // toBe asks for the very record of the hand and not for an equal one. A kind that the hand does
  // not hold gives null.
  expect(hud.hand.checkBattleDropCardData(cardOf(MathUtil.dec2hex(held!.cardId)))).toBe(held);
  expect(hud.hand.checkBattleDropCardData(cardOf('0x11999990'))).toBeNull();
});
