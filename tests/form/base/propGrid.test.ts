/*
 * Checks the item cell and the cells built around it: attributes, shop goods, exchange costs and
 * sources. Records go in through showItem, fillItems, fillSlots or the cell's own updateItem, and
 * pictures, texts and figures are read back from one shared holder. The session and the holder are
 * new for each test. Many cases fill a cell twice, because a cell that is used again must show
 * nothing of its former item.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { FOOD_IDS, MOUSE_IDS, THINGS } from '../../../content/cast';
import { gemID, PROPS, wrapped } from '../../../content/tables/propIDs';
import { fillSlots } from '../../../src/components/base';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import {
  cardRecordOfModel,
  currencyRecord,
  emptySlot,
  type ItemRecord,
  lockedSlot,
  padList,
  propRecord,
  splitOffer,
} from '../../../src/data/items';
import { COST_TYPE, DATA_TYPE, PROP_FROM_TYPE, RAND_ATTR_ITEM_TYPE, ROLE_BASE_ID } from '../../../src/define';
import { SELECT_STATUS } from '../../../src/define/client';
import { Label, Node } from '../../../src/engine';
import { PropFromItem } from '../../../src/form/bag/PropFromItem';
import { AttrGrid } from '../../../src/form/base/AttrGrid';
import { ExchangeGrid } from '../../../src/form/base/ExchangeGrid';
import { fillItems, PropGrid, showItem } from '../../../src/form/base/PropGrid';
import { ShopGrid } from '../../../src/form/base/ShopGrid';
import { made } from '../../../src/gallery/samples';
import { openAs, type Session } from '../../play/openAs';
import { figuresIn, picturesIn, place } from './fixture';

const FLOUR = `props/${PROPS.flour}`;
/**
 * The socket values stand for three cases: 1 and 5 each draw a picture of their own, and 0 draws
 * none. The itemId alone decides whether sockets are drawn at all.
 */
const equip = (itemId: number) => ({ dataType: DATA_TYPE.EQUIP, itemId, gem0: 1, gem1: 5, gem2: 0, bind: 1 });

let me: Session;
let holder: Node;
beforeEach(async () => {
  me = await openAs('demo');
  holder = place();
});

// Counts are cut, not rounded, when shortened: 29999 gives x2w and 250000000 gives 2亿, while 10000
// is still written out. A bag of coins is shown as its contents, so 3 bags of 2000 read x6000, and
// a count of 0 is taken as one bag. A bag that holds one card appears as that card; with two
// things in it, it stays a bag.
it.each<[string, ItemRecord, string[], string[]]>([
  ['a locked slot', lockedSlot(), ['base/lock'], []],
  ['an unknown prop', propRecord('0x12999999', 4), [], []],
  ['one', propRecord(PROPS.flour), [FLOUR], []],
  ['ten thousand', propRecord(PROPS.flour, 10000), [FLOUR], ['x10000']],
  ['more', currencyRecord(2, 29999), ['props/2'], ['x2w']],
  ['as much as fits only without its "x"', currencyRecord(2, 10_000_000), ['props/2'], ['1000w']],
  ['very much', currencyRecord(2, 250_000_000), ['props/2'], ['2亿']],
  ['a gem with its level', propRecord(gemID('starGem', 2)), ['props/0x1480e012', 'star/2'], []],
  ['bags of coins as all their coins', propRecord(PROPS.coinBag, 3), ['props/1'], ['x6000']],
  ['a bag that is only named as one', propRecord(PROPS.coinBag, 0), ['props/1'], ['x2000']],
  ['a bag of one card as the card', propRecord(PROPS.xiaolongGift, 3), ['props/0x11130014', 'star/5'], ['x3']],
  ['a bag of two things as itself', propRecord(PROPS.lunchBox, 3), [`props/${PROPS.lunchBox}`], ['x3']],
  ['three mouse cards', { ...cardRecordOfModel(MOUSE_IDS.thimble), foreverName: '3' }, ['enemy/0x0000000c'], ['x3']],
  [
    'a named card',
    { ...cardRecordOfModel(FOOD_IDS.stove), foreverName: '阿薯', bind: 1 },
    ['props/0x11110014', 'base/bind'],
    [],
  ],
  [
    'the sockets of a weapon',
    equip(Number(THINGS.blowpipe.modelID)),
    ['props/0x14110100', 'base/kong1', 'base/kong2'],
    [],
  ],
  ['none on a coat', equip(Number(THINGS.winterCoat.modelID)), ['props/0x14600230'], []],
])('shows %s, and nothing of the item that was still loading', async (_, record, pictures, texts) => {
  // The first item fills as many parts as it can: three sockets, a status, an expiry and a
  // coloured count. It is replaced at once, so its loads may end after those of the second.
  showItem(holder, {
    ...equip(Number(THINGS.iceBlowpipe.modelID)),
    gem2: 1,
    status: 1,
    expiredTime: 9,
  }).updateNeedCountColor('1/0', '#FF0000');
  showItem(holder, record);
  await me.wait();
  // The first picture is the coloured ground of the cell, which has a test of its own.
  expect(picturesIn(holder).slice(1)).toEqual(pictures);
  expect(me.texts(holder)).toEqual(texts);
});

/**
 * Builds a prize from a prop; `rest` comes last and can add or replace fields.
 */
const prize = (propID: string, rest: object) => ({ ...propRecord(propID), dataType: DATA_TYPE.HAPPY, ...rest });
// The clover keeps ground 2 whether propGrade says 0 or 5, so the colour comes from the item
// itself.
it.each<[string, ItemRecord, number]>([
  ['a prize without a grade', prize(PROPS.clover, { propGrade: 0 }), 2],
  ['a prize of another grade', prize(PROPS.clover, { propGrade: 5 }), 2],
  ['a card as a prize', prize(PROPS.xiaolongGift, {}), 1],
  ['a card', cardRecordOfModel(FOOD_IDS.stove, 7), 2],
])('%s has its own colour', async (_, record, grade) => {
  showItem(holder, record);
  await me.wait();
  expect(picturesIn(holder)[0]).toBe(`base/grade_${grade}`);
});

it('a prize sparkles until it is won, also in a row that was filled twice', async () => {
  const prize = { ...propRecord(PROPS.flour), dataType: DATA_TYPE.HAPPY, probability: 2.5, propGrade: 2 };
  // Gives the row one slot to fill. The second fillItems meets a slot that already holds a cell.
  holder.addChild(new Node());
  await me.finish(fillItems(holder, [prize]).then(() => fillItems(holder, [prize])));
  await me.wait();
  const cell = holder.findComponent(PropGrid)!;
  expect({
    animation: figuresIn(holder)[0]?.playing,
    isGrey: cell.getGirdGrayscale(),
    texts: me.texts(holder),
  }).toEqual({ animation: 'IDLE1', isGrey: false, texts: ['2.5%'] });
  // Winning the prize takes effect at once, without any waiting: the sparkle stops and the cell
  // turns grey.
  cell.updateItem({ ...prize, awardStatus: 1 });
  expect({ figures: figuresIn(holder), isGrey: cell.getGirdGrayscale() }).toEqual({ figures: [], isGrey: true });
});

// The dot needs both the option and a prop that calls for it: the lunch box has one, flour has
// none.
it.each([
  [PROPS.lunchBox, 'checkRedDot', true],
  [PROPS.lunchBox, '', false],
  [PROPS.flour, 'checkRedDot', false],
])('%s with the option "%s" has a red dot: %s', (propID, option, hasDot) => {
  const cell = PropGrid.create(holder);
  cell.updateItem(propRecord(propID), 0, option);
  expect(cell.parts.isShown('redDotNode')).toBe(hasDot);
});

it('is chosen by its very record, and stays so when its count changes', () => {
  const flour = propRecord(PROPS.flour, 5);
  const cell = showItem(holder, flour);
  // A copy with equal fields is refused, since the record itself is compared and two stacks may
  // well look alike.
  expect(cell.updateItemStatus({ ...flour }, SELECT_STATUS.SELECT)).toBe(false);
  expect(cell.updateItemStatus(flour, SELECT_STATUS.SELECT)).toBe(true);
  // Unlike a new choice, refreshItem takes a different record object and keeps the cell chosen.
  cell.refreshItem({ ...flour, propsCount: 4 });
  expect({ isChosen: cell.parts.isShown('selectNode'), texts: me.texts(holder) }).toEqual({
    isChosen: true,
    texts: ['x4'],
  });
});

it('parts an offer into costs and goods, and pads a copy of a list', () => {
  const entries = [-3, 2, -1].map((propCount) => ({ propID: PROPS.flour, propCount }));
  const flour = (count: number) => propRecord(PROPS.flour, count);
  // Negative counts are costs and lose their sign, so -3, 2, -1 become costs of 3 and 1 and goods
  // of 2, in their order.
  expect(splitOffer(entries)).toEqual({ costs: [flour(3), flour(1)], goods: [flour(2)] });
  // Three entries in rows of two are filled up to four with one empty slot.
  expect(padList(entries, 2, 2)).toEqual([...entries, emptySlot()]);
  // The list passed in must keep its length, because callers may go on using it.
  expect(entries).toHaveLength(3);
});

// A level of 0 leaves the text empty, and a card's attribute has its own wording in place of lv.
it.each([
  [RAND_ATTR_ITEM_TYPE.CARD, 0, 0, ['base/star_on'], '11'],
  [RAND_ATTR_ITEM_TYPE.EQUIP, 205, 3, ['role/rand_attr_205'], 'lv.3'],
  [RAND_ATTR_ITEM_TYPE.EQUIP, 205, 0, ['role/rand_attr_205'], ''],
])('an attribute cell of kind %i shows %i at level %i', async (itemType, attrId, attrLevel, pictures, text) => {
  await me.finish(made(AttrGrid, (cell) => cell.updateItem({ itemType, slotIndex: 1, attrId, attrLevel }))(holder));
  await me.wait();
  expect({ pictures: picturesIn(holder).slice(1), text: me.texts(holder).join('') }).toEqual({ pictures, text });
});

it('a shop cell shows a card as its figure and other goods in a cell, and tells of its button', async () => {
  const costCurrency = { costType: COST_TYPE.MONEY, costValue: 60 };
  const offer = { propIndex: 1, propID: PROPS.xiaolongGift, costCurrency, maxBuyCount: 0, distVerifyType: {}, sort: 0 };
  const heard = vi.fn();
  await me.finish(made(ShopGrid, (cell) => cell.updateItem(offer))(holder));
  await me.wait();
  expect(figuresIn(holder).map(({ name }) => name)).toEqual([FOOD_IDS.xiaolong]);
  const cell = holder.findComponent(ShopGrid)!;
  // The listener is added before the goods change, so it has to outlast the update and then
  // receive the new itemData.
  cell.addGridEvent(heard);
  cell.updateItem({ ...offer, propID: PROPS.flour });
  await me.tap('购买');
  // The flour must also clear away the card's figure that was drawn before it.
  expect(figuresIn(holder)).toEqual([]);
  expect(picturesIn(holder)).toEqual(expect.arrayContaining([FLOUR, 'base/currency_2']));
  expect(heard.mock.calls).toEqual([[cell, cell.itemData]]);
  // This card is drawn lying flat, so a cell is shown in place of its figure.
  cell.updateItem({ ...offer, propID: wrapped(FOOD_IDS.saucer) });
  await me.wait();
  expect(figuresIn(holder).map(({ name }) => name)).not.toContain(FOOD_IDS.saucer);
});

// What is held is written out in full, however long. What is needed is shortened only above 10000,
// so 10001 reads 1w.
it.each([
  [9999, 2000, '9999/2000'],
  [10_512_345, 10_000, '10512345/10000'],
  [11_000, 10_001, '11000/1w'],
])('who has %i coins can read that %i are wanted', async (held, needed, text) => {
  await me.finish(me.player.setValues({ [ROLE_BASE_ID.COIN]: held }));
  holder.addChild(new Node());
  await me.finish(fillSlots(holder, ExchangeGrid, [propRecord(PROPS.coin, needed)]));
  const { runs, node } = holder.findComponent(Label)!;
  expect(runs.map((run) => run.text).join('')).toBe(text);
  // The longest run of text has to fit a width of 96.
  expect(Math.max(...runs.map(({ width }) => width))).toBeLessThanOrEqual(96);
  // Multiplied by the scale at which the label is drawn, so a text that fits only by being shrunk
  // too far fails as well.
  expect(runs[0]!.fontSize * node.drawMatrix.a).toBeGreaterThanOrEqual(18);
});

it('what an exchange costs of a gem does not hide the gem’s level', async () => {
  holder.addChild(new Node());
  await me.finish(fillSlots(holder, ExchangeGrid, [propRecord(gemID('starGem', 2), 1)]));
  const [star, plate] = [me.find('setStar', holder), me.find('plateNode', holder)];
  // The plate's height is taken through its world matrix, so that it can be compared with world
  // positions. The star has to lie at or above the plate's upper edge.
  const halfPlate = (plate.height * plate.worldMatrix.d) / 2;
  expect(star.worldPosition.y).toBeGreaterThanOrEqual(plate.worldPosition.y + halfPlate);
});

it('a source that is a stage is named by its map', async () => {
  const source = { fromType: PROP_FROM_TYPE.PASS, value: '10101', name: '' };
  await me.finish(made(PropFromItem, (row) => row.updateItem(source, 0))(holder));
  // The source holds the stage as a string, while the map table is asked with the number 10101.
  expect(me.texts(holder)).toContain(analysesChapterConfig.getMapInfoById(10101)!.mapName);
});
