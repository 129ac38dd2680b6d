/*
 * Checks what a card cell draws for the records it can be given, how it is chosen and tapped, and
 * how it follows a battle. The tests share one session and one cell, both made anew before each
 * test. A record goes in through updateItem, and the result is read as the ordered list of visible
 * pictures and the texts. In the battle part a BattleCardMenuModel is joined to the cell, and
 * changes to that model reach the screen only when updateBattleGridFrame is called.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { FOOD_IDS } from '../../../content/cast';
import { formMgr } from '../../../src/core/formMgr';
import { cardRecordOfModel, emptySlot, type ItemRecord, lockedSlot } from '../../../src/data/items';
import { BATTLE_STATE, DATA_TYPE } from '../../../src/define';
import { FormPath, RED_DOT_TYPE, SELECT_STATUS } from '../../../src/define/client';
import { slideTips } from '../../../src/dialog/slideTips';
import { ProgressBar } from '../../../src/engine';
import { CARD_SELECT_STATUS_TYPE, CardGrid } from '../../../src/form/base/CardGrid';
import type { BattleCardData } from '../../../src/protocols/records';
import { BattleCardMenuModel } from '../../../src/scene/battle/model/BattleCardMenuModel';
import { openAs, type Session } from '../../play/openAs';
import { picturesIn, place } from './fixture';

const [XIAOLONG, MARKSMAN] = [FOOD_IDS.xiaolong, '0x1113001e'];
/**
 * Red marks a card that cannot be paid for or placed any more, blue a number of placements that is
 * left.
 */
const [RED, BLUE] = ['#FF8A78', '#8FD0FF'];
const { SELECT, UNSELECT } = SELECT_STATUS;
const COST = 'card/cost';
const ground = (grade: number) => `card/ground_${grade}`;

let me: Session;
let cell: CardGrid;
beforeEach(async () => {
  me = await openAs('demo');
  cell = CardGrid.create(place());
});

// Stars end at 21: star 22 keeps the ground of grade 5 but has no badge. A level card shows its
// level in place of the cost, and an unknown card leaves the cell as bare as no record does.
it.each<[string, ItemRecord | null, string[], string[]]>([
  ['no record', null, [], []],
  ['an empty slot', emptySlot(), [], []],
  ['a locked slot', lockedSlot(), ['card/lock'], []],
  ['a model', { dataType: DATA_TYPE.MODEL, modelID: XIAOLONG }, [ground(0), `card/${XIAOLONG}`, COST], ['100']],
  [
    'a level',
    { dataType: DATA_TYPE.LEVEL_CARD, cardId: Number(XIAOLONG), level: 5 },
    [ground(0), `card/${XIAOLONG}`],
    ['Lv5'],
  ],
  ['the last star', cardRecordOfModel(XIAOLONG, 21), [ground(5), `card/${XIAOLONG}`, 'card/21', COST], ['100']],
  ['a star too many', cardRecordOfModel(XIAOLONG, 22), [ground(5), `card/${XIAOLONG}`, COST], ['100']],
  ['an unknown card', cardRecordOfModel('0x11999999', 3), [], []],
])('shows %s, and nothing of the card that was still loading', async (_, record, pictures, texts) => {
  // A bound, dated and chosen card is put in first and replaced without waiting, so its pictures
  // may still arrive after those of the new record.
  cell.updateItem({ ...cardRecordOfModel(MARKSMAN, 7), bind: 1, expiredTime: 9 });
  cell.updateItemStatus(cell.itemData, SELECT);
  cell.updateItem(record);
  await me.wait();
  // The whole list is compared, so a single picture left from the first card fails the test.
  expect(picturesIn(cell.node)).toEqual(['card/battle_bg_grid_bg', ...pictures]);
  expect(me.texts(cell.node)).toEqual(texts);
});

it.each([
  [CARD_SELECT_STATUS_TYPE.BAG_TYPE, true, ['card/special_effect_light', 'card/battle_select']],
  [CARD_SELECT_STATUS_TYPE.BATTLE_SELECT_TYPE, false, ['card/battle_select_mask', 'card/battle_select']],
])('is chosen by its id in the mode %s', async (mode, glows, marks) => {
  cell.updateItem({ ...cardRecordOfModel(XIAOLONG), uniqueId: 'a' }, 0, mode);
  // Another id must be refused without any change to the cell's status.
  expect(cell.updateItemStatus({ uniqueId: 'b' }, SELECT)).toBe(false);
  expect(cell.selectStatus).toBe(UNSELECT);
  // The result tells whether the choice glows, not whether it was made: in the battle selection it
  // is false although the marks appear.
  expect(cell.updateItemStatus({ uniqueId: 'a' }, SELECT)).toBe(glows);
  await me.wait();
  // The first four pictures are the backdrop, the ground, the card and the cost; whatever follows
  // them belongs to the choice.
  expect(picturesIn(cell.node).slice(4)).toEqual(marks);
  cell.resetItemStatus(UNSELECT);
  expect(picturesIn(cell.node).slice(4)).toEqual([]);
});

it('keeps the dot of a chosen card', () => {
  // Tick and dot are read as separate parts, because choosing a card and letting it go may change
  // only the tick.
  const marks = () => ({ tick: cell.parts.isShown('selectTickNode'), dot: cell.parts.isShown('redDotNode') });
  cell.updateItem(cardRecordOfModel(XIAOLONG));
  cell.setRedDot(RED_DOT_TYPE.DOT);
  const seen = [marks()];
  for (const status of [SELECT, UNSELECT]) {
    cell.updateItemStatus(cell.itemData, status);
    seen.push(marks());
  }
  expect(seen).toEqual([
    { tick: false, dot: true },
    { tick: true, dot: true },
    { tick: false, dot: true },
  ]);
});

it('opens the tip of its card, unless its owner listens', async () => {
  // With the form mocked, the first tap puts no pop-up over the cell, and the second tap can still
  // reach it.
  const opened = vi.spyOn(formMgr, 'openFormPath').mockResolvedValue(null);
  const [card, heard] = [cardRecordOfModel(XIAOLONG), vi.fn()];
  cell.updateItem(card);
  await me.tap(cell.node);
  cell.addGridEvent(heard);
  await me.tap(cell.node);
  // Two taps but one opening: once a listener is added, the tap goes to it instead. The listener
  // gets the status UNSELECT, so a tap alone does not choose the card.
  expect(opened.mock.calls).toEqual([[FormPath.GRID_TIPS_FORM, card]]);
  expect(heard.mock.calls).toEqual([[cell, card, UNSELECT]]);
  opened.mockRestore();
});

it('rises as a toast', async () => {
  await slideTips.addCardTips(cardRecordOfModel(MARKSMAN, 2));
  await me.wait();
  // The toast has its own layer, slideNode, and the list runs from back to front.
  expect(picturesIn(formMgr.slideNode)).toEqual([
    'card/battle_bg_grid_bg',
    ground(0),
    `card/${MARKSMAN}`,
    'card/transfer_1',
    'card/2',
    COST,
  ]);
});

describe('in a battle', () => {
  // Joins a model to the cell in the order record, model, state, and then draws a frame. The fire
  // is set to 150, exactly the cost, so without further changes the card can just be paid for.
  function bind(values: Partial<BattleCardData> = {}): BattleCardMenuModel {
    const data = { level: 0, fireCost: 150, upFireCost: 0, coolingTime: 300, maxPutOnMap: 0, ...values };
    const model = new BattleCardMenuModel(data as BattleCardData);
    cell.updateItem(cardRecordOfModel(XIAOLONG), 0, CARD_SELECT_STATUS_TYPE.BATTLE_TYPE);
    cell.setBattleCardMenuModel(model);
    cell.updateBattleStateData(BATTLE_STATE.PLAYING);
    model.battleFireValue = 150;
    cell.updateBattleGridFrame();
    return model;
  }

  // The third column is written over the bound model. With a cost of 150, a fire of 100 turns the
  // cost red; a current cost of 200 exceeds the fire of 150 and gets a plus sign. A limit on
  // placements replaces the cost by the number left, whereas the uses of a challenge stand beside
  // it.
  it.each<[string, Partial<BattleCardData>, Partial<BattleCardMenuModel>, string[], string, boolean]>([
    ['enough fire', {}, {}, ['150'], '#FFFFFF', true],
    ['too little fire', {}, { battleFireValue: 100 }, ['150'], RED, false],
    ['a cost that has risen', { upFireCost: 50 }, { currentFireCost: 200 }, ['+200'], RED, false],
    ['cooling down', {}, { surplusTime: 149 }, ['150', '10.0'], '#FFFFFF', false],
    ['placements left', { maxPutOnMap: 3 }, { surplusCanPutOnMap: 2 }, ['x2'], BLUE, true],
    ['none left', { maxPutOnMap: 3 }, { surplusCanPutOnMap: 0 }, ['x0'], RED, false],
    ['the uses of a challenge', {}, { challengeCount: 5, surplusCanPutOnMap: 0 }, ['150', '0'], '#FFFFFF', false],
  ])('shows %s', (_, values, change, texts, color, isUsable) => {
    Object.assign(bind(values), change);
    cell.updateBattleGridFrame();
    expect(me.texts(cell.node).filter(Boolean)).toEqual(texts);
    expect(cell.parts.label('costFireLabel')!.color).toBe(color);
    // Grey goes with red only. A card that cools down, or whose challenge uses are spent, keeps
    // its colours and still cannot be used.
    expect(cell.getGirdGrayscale()).toBe(color === RED);
    expect(cell.isCanUseCard()).toBe(isUsable);
  });

  it('shades the card by the cooldown that is left, and not before the battle', () => {
    const model = bind();
    const bar = cell.node.findComponent(ProgressBar)!;
    // Before the battle the bar is hidden although its progress is full, so its progress alone
    // does not tell whether the card is shaded.
    cell.updateBattleStateData(BATTLE_STATE.READY);
    expect({ isShown: bar.node.active, progress: bar.progress }).toEqual({ isShown: false, progress: 1 });
    cell.updateBattleStateData(BATTLE_STATE.PLAYING);
    const heights = [0, 150, 0].map((surplusTime) => {
      model.surplusTime = surplusTime;
      cell.updateBattleGridFrame();
      return bar.bar!.node.height;
    });
    // 150 of a coolingTime of 300 is half and gives a height of 36. The last 0 shows that the
    // shade goes away again.
    expect(heights).toEqual([0, 36, 0]);
  });

  it('a slot that is given its card again goes on showing the cost of the battle', () => {
    bind();
    cell.refreshItem(cell.itemData);
    cell.updateBattleGridFrame();
    // The record alone would show the card's own cost of 100; the 150 proves that the battle model
    // is still joined to the cell.
    expect(cell.parts.label('costFireLabel')!.text).toBe('150');
  });
});
