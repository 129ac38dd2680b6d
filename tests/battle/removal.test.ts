/*
 * Checks what leaves the field together with a model and what stays. Most cases build a
 * PlainBattle, put cards or mice on column 3, row 2, remove one through deleteEntityModel, a
 * shovel or a tool, and then look at the cell's three food layers and at the model lists. Models
 * that are made during a removal wait in a delayed list, so runFrames(1) has to pass before they
 * can be found.
 */
import { describe, expect, it } from 'vitest';
import { THINGS } from '../../content/cast';
import {
  BATTLE_CARD_TYPE,
  CARD_RAND_ATTR,
  MAP_HASH_LAYER,
  MODEL_ATTRIBUTE,
  MODEL_LAYER_TYPE,
  MODEL_TYPE,
} from '../../src/define';
import type { ModelData } from '../../src/protocols/records';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { cardData, LAYER, MICE, modelData, mouseData, OURS, PlainBattle } from './fixture';

const { FOOD_BOTTOM, FOOD_MIDDLE, FOOD_TOP } = MAP_HASH_LAYER;
/**
 * A chance of 100 percent, so that coming back does not depend on the roll.
 */
const RELIEF = { [CARD_RAND_ATTR.RELIEF]: [100, 0] as [number, number] };

/** A card on column 3, row 2, with its own model's id. */
function addCard(battle: PlainBattle, data: Partial<ModelData> = {}, attrs = {}): EntityModel {
  const model = modelData(data);
  // The card data must name the same modelID as the model, which is why the model is built first.
  return battle.add(model, 3, 2, OURS, cardData({ modelID: model.modelID }, attrs));
}
/**
 * Lists the cell's models from the bottom up. The places in the result, 0 to 2, equal the hash
 * layers, and the shovel test relies on that.
 */
const inCell = ({ hash }: PlainBattle) =>
  [FOOD_BOTTOM, FOOD_MIDDLE, FOOD_TOP].map((layer) => hash.getMapGridModel(layer, 3, 2));

it('removes a model once', () => {
  const battle = new PlainBattle();
  const mouse = battle.add(
    mouseData(),
    3,
    2,
    MICE,
    cardData({ battleCardType: BATTLE_CARD_TYPE.ENEMY, modelID: 'mouse' }),
  );
  // Only a mouse whose hp has run out counts as killed, so it is emptied by hand before the
  // removal.
  mouse.battleData.hp = 0;
  expect([battle.deleteEntityModel(mouse), battle.deleteEntityModel(mouse), battle.deleteEntityModel(null)]).toEqual([
    true,
    false,
    false,
  ]);
  // The count is still 1 after three calls, so the repeated removal did not score again.
  expect(battle.battleGameOverData.distKillEnemyCount).toEqual({ mouse: 1 });
});

it('counts neither mice that were blown away nor cards that were dug up', () => {
  const battle = new PlainBattle();
  const card = cardData({ battleCardType: BATTLE_CARD_TYPE.BOSS });
  // The mouse still has its hp when it goes, and that keeps it out of the kill counts even as a
  // boss.
  battle.deleteEntityModel(battle.add(mouseData(), 3, 2, MICE, card));
  // The second argument marks the card as dug up, which keeps it off the list of dead cards.
  battle.deleteEntityModel(addCard(battle), true);
  expect(battle.battleGameOverData).toMatchObject({ distKillBossCount: {}, arrDieCardInfoList: [] });
});

describe('a card that comes back', () => {
  const die = (battle: PlainBattle, card: EntityModel) => {
    card.battleData.hp = 0;
    battle.deleteEntityModel(card);
  };

  it.each([
    ['middle card', MODEL_LAYER_TYPE.LAYER_ROW_FOOD_MEDIUM, FOOD_MIDDLE],
    ['plate', MODEL_LAYER_TYPE.LAYER_ROW_FOOD_BOTTOM, FOOD_BOTTOM],
  ])('stands in its cell again: %s', (_, layer, hashLayer) => {
    const battle = new PlainBattle();
    const card = addCard(battle, { layer }, RELIEF);
    die(battle, card);
    // The copy enters the lists with the next frame.
    battle.runFrames(1);
    const copy = battle.hash.getMapGridModel(hashLayer, 3, 2);
    expect(copy).not.toBe(card);
    expect(copy).toMatchObject({ modelData: card.modelData, battleState: { isDeleteDie: false, reliveCount: 1 } });
    // Nothing but the copy may be left, or the dead card would go on acting beside it.
    expect(battle.lists.all.flat()).toEqual([copy]);
  });

  it('does not when it was dug up, or another card took its place', () => {
    const battle = new PlainBattle();
    // Digging up cancels the return even though RELIEF makes it certain otherwise.
    battle.deleteEntityModel(addCard(battle, {}, RELIEF), true);
    expect(inCell(battle)).toEqual([null, null, null]);
    addCard(battle, {}, RELIEF);
    const next = battle.initEntityModel(modelData().modelID, battle.grid.getGridPos(3, 2), 3, 2, OURS, null)!;
    // Taking the cell pushes the old card out, whose return then finds the place occupied.
    battle.setMapGridModelHash(next, 3, 2);
    battle.lists.delayAddEntityModel(next);
    battle.runFrames(1);
    expect(battle.lists.arrCardMiddleModelList).toEqual([next]);
    expect(inCell(battle)[1]).toBe(next);
  });
});

it('lets the top card fall with its plate, and the middle one swim', () => {
  const battle = new PlainBattle();
  // The top card is left out of the destructuring because it is expected to be gone in the end.
  const [plate, middle] = [LAYER.BOTTOM, LAYER.MIDDLE, LAYER.TOP].map((layer) => addCard(battle, { layer }));
  battle.deleteEntityModel(plate!);
  expect(inCell(battle)).toEqual([null, middle, null]);
});

it.each([
  ['the middle first', [LAYER.BOTTOM, LAYER.MIDDLE, LAYER.TOP], MODEL_TYPE.CARD, FOOD_MIDDLE],
  ['the top where there is no middle', [LAYER.BOTTOM, LAYER.TOP], MODEL_TYPE.CARD, FOOD_TOP],
  ['the plate when it is alone', [LAYER.BOTTOM], MODEL_TYPE.CARD, FOOD_BOTTOM],
  ['no plate from under an avatar', [LAYER.BOTTOM, LAYER.MIDDLE], MODEL_TYPE.EQUIP, -1],
])('a shovel takes %s', (_, layers, middleType, taken) => {
  const battle = new PlainBattle();
  for (const layer of layers)
    addCard(battle, { layer, modelType: layer === LAYER.MIDDLE ? middleType : MODEL_TYPE.CARD });
  // The cell has to be read beforehand, since a removed model can no longer be found in it.
  const before = inCell(battle);
  const shovel = modelData({ modelType: MODEL_TYPE.SPECIAL, layer: MODEL_LAYER_TYPE.LAYER_GLOBAL_SHOVEL });
  // With a dieTime of 0 the shovel ends in the coming frame, and its digging is done by then.
  battle.add(shovel, 3, 2).battleData.dieTime = 0;
  battle.runFrames(1);
  // findIndex gives -1 when nobody died, which is the expected value for the avatar's case.
  const gone = before.findIndex((model) => model?.battleState.isDeleteDie);
  expect(gone).toBe(taken);
});

it('a time-space mouse gives back what it swallowed', () => {
  const battle = new PlainBattle();
  const card = addCard(battle);
  const mouse = battle.add(mouseData({ attribute: MODEL_ATTRIBUTE.TIME_SPACE }), 3, 2, MICE);
  // Removing the mouse must undo both of its marks: the card's missTime and the count of fixed
  // mice in the cell.
  battle.deleteEntityModel(mouse);
  expect({ missTime: card.missTime, fixedMice: battle.grid.getGridFixedMouseCount(3, 2) }).toEqual({
    missTime: 0,
    fixedMice: 0,
  });
});

it("a mouse's tool clears its cell, hot oil does not", () => {
  const battle = new PlainBattle();
  const [plate, card] = [LAYER.BOTTOM, LAYER.MIDDLE].map((layer) => addCard(battle, { layer }));
  const tool = modelData({ modelType: MODEL_TYPE.GRID, layer: LAYER.TOOL });
  const place = (data: ModelData) => {
    const model = battle.initEntityModel(data.modelID, battle.grid.getGridPos(3, 2), 3, 2, 5, null)!;
    battle.setMapGridModelHash(model, 3, 2);
  };
  // This record differs from the tool's in its modelID alone, so the id decides whether the cell
  // is spared.
  place(modelData({ ...tool, modelID: THINGS.magma.modelID }));
  expect(inCell(battle)).toEqual([plate, card, null]);
  place(tool);
  expect(inCell(battle)).toEqual([null, null, null]);
});

it('children go with their parent, but not those that it has only just made', () => {
  const battle = new PlainBattle();
  const [parent, child] = [battle.add(mouseData(), 3, 2, MICE), battle.add(mouseData(), 3, 3, MICE)];
  const newborn = battle.initEntityModel(mouseData().modelID, parent.position, -1, 2, MICE, null)!;
  // The newborn is only queued while the child already stands in the lists. That difference saves
  // it, as both are linked to the parent in the same way.
  battle.lists.delayAddEntityModel(newborn);
  for (const one of [child, newborn]) {
    one.addParentEntityModel(parent);
    parent.addChildBaseModel(one);
  }
  battle.deleteEntityModel(parent);
  battle.runFrames(1);
  expect(battle.lists.all.flat()).toEqual([newborn]);
});

it('stuns avatars where others are cleared away', () => {
  const battle = new PlainBattle();
  const avatar = battle.add(modelData({ modelType: MODEL_TYPE.EQUIP }), 3, 2);
  // The call reports true although nobody died: for an avatar the stun of 75 frames stands in for
  // the removal.
  expect(battle.removeOnGrid(FOOD_MIDDLE, 3, 2)).toBe(true);
  expect({ vertigoTime: avatar.battleData.vertigoTime, isDeleteDie: avatar.battleState.isDeleteDie }).toEqual({
    vertigoTime: 75,
    isDeleteDie: false,
  });
  // An empty layer gives false, so a caller can go on to another layer.
  expect(battle.removeOnGrid(FOOD_TOP, 3, 2)).toBe(false);
});
