/*
 * Opens the collection book in a headless session and checks its lists, counters, small
 * demonstration battles and rewards. Most tests log in with openAs, open a tab through openBook
 * and then read the grid or the shelf that it returns. Some hold back or cut the connection, or
 * replace a single lookup, to see how the book behaves when the server is late or gone. Afterwards
 * the replaced functions are restored, since they belong to objects that the tests share.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { FOOD_IDS, HIGHER_FORMS, MOUSE_IDS, THINGS, TRINKETS } from '../../../content/cast';
import { PROPS } from '../../../content/tables/propIDs';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { formMgr } from '../../../src/core/formMgr';
import { modelNameOf } from '../../../src/data/items';
import { AWARD_TYPE, GAME_CODE, MODEL_TYPE, PLAYER_BASE_EQUIP_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { CardGrid } from '../../../src/form/base/CardGrid';
import type { CollectShelf } from '../../../src/form/collect/CollectShelf';
import { cardIDs, equipIDs, gemIDs, talentIDs } from '../../../src/form/collect/collectables';
import { winRate } from '../../../src/form/collect/statistics';
import { http } from '../../../src/net/HttpUtil';
import { logicClient } from '../../../src/net/LogicClient';
import { openAs, type Session } from '../../play/openAs';

const { TOTAL_COLLECT, CARD_COLLECT, ENEMY_COLLECT, EQUIP_COLLECT, GEM_COLLECT, ATTR_COLLECT } = AWARD_TYPE;
const LIST = 'logic/collect/GetCollectDataList';

/**
 * The type of the shelf is asserted, not checked. The test that opens the TOTAL_COLLECT tab
 * ignores the shelf and works with the texts on the screen.
 */
async function openBook(me: Session, tab: AWARD_TYPE) {
  const book = (await me.finish(formMgr.openFormPath(FormPath.COLLECT_FORM, tab)))!;
  await me.wait(0.5);
  return { book, shelf: book.panels.current as CollectShelf };
}
/**
 * Inactive cells stay out, so the length is the number of cells in use.
 */
const cells = (me: Session) =>
  me
    .find('gridNode')
    .findComponents(CardGrid)
    .filter(({ node }) => node.active);
const cellOf = (me: Session, modelID: string) => cells(me).find((cell) => cell.modelID === modelID)!.node;
/**
 * The label has the form "collected/total"; the part before the slash is returned.
 */
const collected = (me: Session) => Number(me.texts('collectCountLabel')[0]!.split('/')[0]);

afterEach(() => vi.restoreAllMocks());

// The rate is cut and not rounded: 2 wins of 3 are 66.67 percent and read 66%. Without any battle
// there is nothing to divide by, and the text is 0%.
test.each([
  [0, 0, '0%'],
  [0, 5, '0%'],
  [5, 0, '100%'],
  [2, 1, '66%'],
])('%i wins and %i losses read %s', (wins, losses, text) => expect(winRate(wins, losses)).toBe(text));

test('transfer lines come first and once; one of six cards is not listed', async () => {
  await openAs('demo');
  const line = [FOOD_IDS.xiaolong, HIGHER_FORMS[0]!.modelID, HIGHER_FORMS[1]!.modelID];
  const ids = cardIDs(MODEL_TYPE.CARD);
  expect(ids.slice(0, 3)).toEqual(line);
  expect(new Set(ids).size).toBe(ids.length);
  expect(ids).not.toContain(THINGS.tower.modelID);

  const rule = analysesCardConfig.getCardTransferByID(FOOD_IDS.xiaolong)!;
  // The copied rule has six cards, the three real ones and a, b and c, while other cards get no
  // line at all. The three real ones must then vanish from the list. The stored rule stays
  // untouched because it is spread into a new object.
  vi.spyOn(analysesCardConfig, 'getCardTransferByID').mockImplementation((id) =>
    id === FOOD_IDS.xiaolong ? { ...rule, arrTransCardIDList: [...line, 'a', 'b', 'c'] } : undefined,
  );
  expect(cardIDs(MODEL_TYPE.CARD).filter((id) => line.includes(id))).toEqual([]);
});

test('a demonstration goes on when a broken line is back', async () => {
  const me = await openAs('demo');
  const { shelf } = await openBook(me, ENEMY_COLLECT);
  // Looks up the scene and its battle at each call, so the count after the restart is that of the
  // battle running then.
  const mice = () => shelf.battleMiniScene!.battleLogicControl!.lists.getSurplusEnemyCount();
  await me.until(mice);
  me.line.cut();
  await me.wait(30);
  shelf.battleMiniScene!.restartBattle();
  await me.wait(1);
  expect(mice()).toBeGreaterThan(0);
});

test('what was got since the login counts at the next opening, even when it is gone again', async () => {
  const me = await openAs('newcomer');
  // The card is made here but not handed over before the book has been closed, so the first count
  // does not include it.
  const card = me.player.newCard(Number(FOOD_IDS.zongzi));
  await openBook(me, CARD_COLLECT);
  const before = collected(me);
  expect(cells(me).filter((cell) => !cell.getGirdGrayscale())).toHaveLength(before);
  await me.tap('closeBtn');

  me.player.updateCards([card]);
  await me.finish(logicClient.ApiLockCardData(card.uniqueId, 0));
  // The second list names the cards to remove. The card is gone before the book opens again, yet
  // the counter must have risen by one: it counts what was once owned, not what is there now.
  me.player.updateCards([], [card.uniqueId]);
  await openBook(me, CARD_COLLECT);
  expect(collected(me)).toBe(before + 1);
});

test('the book opens without the server, and a late list keeps the tab that was chosen meanwhile', async () => {
  const me = await openAs('newcomer');
  me.player.updateCards([me.player.newCard(Number(MOUSE_IDS.yarn))]);
  // With the reply held back the book opens with a count of 0, although the player owns a mouse.
  // When the list arrives, the count becomes 1 and the chosen tab stays.
  const answer = me.line.delay(LIST);
  await openBook(me, TOTAL_COLLECT);
  await me.tap('老鼠');
  await me.until(() => me.texts().includes('强化体力'));
  expect(collected(me)).toBe(0);
  answer();
  await me.wait(0.5);
  expect(collected(me)).toBe(1);
  expect(me.texts()).toContain('活跃礼包');
  expect(me.texts()).not.toContain('训练能力：');
  expect(me.faults()).toEqual([]);
});

test('of quick choices the last one plays, and only the asked model is taken from the hall', async () => {
  const me = await openAs('demo');
  const { shelf } = await openBook(me, CARD_COLLECT);
  const stored = analysesCardConfig.getModelData(FOOD_IDS.xiaolong)!;
  let answer = () => {};
  // A reply for the first card tapped, released after the second tap. It carries the data of
  // xiaolong, a model that was not asked for, with one value changed; the stored entry must remain
  // the very same object.
  const forged = new Promise<typeof stored>((resolve) => {
    answer = () => resolve({ ...stored, hpParaValue: 1 });
  });
  vi.spyOn(http, 'ApiGetModelData').mockReturnValueOnce(forged);
  const [earlier, last] = [HIGHER_FORMS[0]!.modelID, FOOD_IDS.saucer];
  const mapOf = (modelID: string) => analysesCardConfig.getCardInfoByID(modelID)!.miniMapID;
  // Guards the test itself: with equal maps the check at the end could not tell which choice is
  // playing.
  expect(mapOf(last)).not.toBe(mapOf(earlier));
  await me.tap(cellOf(me, earlier));
  await me.tap(cellOf(me, last));
  answer();
  await me.wait(0.5);
  expect(shelf.battleMiniScene!.mapId).toBe(mapOf(last));
  expect(analysesCardConfig.getModelData(FOOD_IDS.xiaolong)).toBe(stored);
});

test('a higher form leads to the transfer, and a tab begins at its first cell again', async () => {
  const me = await openAs('demo');
  const { shelf } = await openBook(me, CARD_COLLECT);
  // Replaced after the book is open, because opening it needs the real function. From here on the
  // jump is recorded and no other form opens.
  const go = vi.spyOn(formMgr, 'openFormPath').mockResolvedValue(null);
  await me.tap(cellOf(me, HIGHER_FORMS[0]!.modelID));
  await me.tap('合成屋-转职');
  expect(go).toHaveBeenCalledWith(FormPath.COMPOSE_FORM, 3);
  await me.tap('老鼠');
  await me.tap('美食');
  expect(shelf.grid.getSelectItemIdx()).toBe(0);
  expect(me.texts('modelNameLabel')).toEqual([modelNameOf(cardIDs(MODEL_TYPE.CARD)[0]!)]);
});

// The lists are given as functions and called after the login. Each position in them is used as an
// index on the shelf, so both must have the same order.
test.each([
  ['food', CARD_COLLECT, () => cardIDs(MODEL_TYPE.CARD)],
  ['mouse', ENEMY_COLLECT, () => cardIDs(MODEL_TYPE.ENEMY)],
  ['piece of equipment', EQUIP_COLLECT, equipIDs],
  ['gem', GEM_COLLECT, gemIDs],
  ['talent', ATTR_COLLECT, talentIDs],
] as const)('every %s has a small battle that runs', async (_kind, tab, ids) => {
  const me = await openAs('demo');
  const { shelf } = await openBook(me, tab);
  for (const [index, id] of ids().entries()) {
    await me.finish(shelf.updateModelInfo(index));
    await me.wait(0.4);
    // The id is passed as the message, so a failure names the entry of the long loop that caused
    // it.
    expect(shelf.battleMiniScene!.battleLogicControl!.lists.getSurplusEnemyCount(), id).toBeGreaterThan(0);
    expect(me.faults(), id).toEqual([]);
  }
});

test('a weapon is held in the demonstration; a ring is not worn', async () => {
  const me = await openAs('demo');
  const { shelf } = await openBook(me, EQUIP_COLLECT);
  const wornWith = async (modelID: string) => {
    await me.finish(shelf.updateModelInfo(equipIDs().indexOf(modelID)));
    return Object.keys(shelf.battleMiniScene!.battlePlayerData!.distEquipGems);
  };
  const { BOY, MAIN_WEAPON } = PLAYER_BASE_EQUIP_ID;
  // The weapon takes the place of MAIN_WEAPON. The ring changes nothing, and the basic outfit
  // stays complete.
  expect(await wornWith(THINGS.iceBlowpipe.modelID)).toEqual([BOY, THINGS.iceBlowpipe.modelID]);
  expect(await wornWith(TRINKETS.ring.modelID)).toEqual([BOY, MAIN_WEAPON]);
});

test('a milestone is claimed once and keeps its place; the dots go with the last one', async () => {
  const me = await openAs('newcomer');
  const { book } = await openBook(me, CARD_COLLECT);
  const coins = me.player.value(Number(PROPS.coin));
  expect(me.findAll('redDotNode')).toHaveLength(1);
  await me.tap('奖励');
  expect(me.texts('formTitleLabel')).toEqual(['卡片收集']);
  // Finds the rows by the text of their goals and keeps the nodes. Reading the same node after the
  // claim shows that the row has not moved.
  const [ready, unearned] = ['收集4种美食', '收集8种美食'].map((goal) => me.find(goal).parent!);
  await me.tap('actionBtn', unearned);
  // Two taps at once must lead to one request and one payment of 1000 coins. The tap on the goal
  // that is not reached sends none, as the recorded calls show.
  await Promise.all([me.tap('actionBtn', ready), me.tap('actionBtn', ready)]);
  expect(me.line.calls('logic/award/RequestGetAward')).toEqual([{ awardType: CARD_COLLECT, awardIndex: 1 }]);
  expect(me.player.value(Number(PROPS.coin))).toBe(coins + 1000);
  expect(me.texts(ready!)).toContain('已领取');
  expect(me.findAll('redDotNode')).toHaveLength(0);
  expect(book.baseMenu.distRedDots[CARD_COLLECT]).toBeUndefined();
});

test('the stand-in pays no milestone that is not reached', async () => {
  const me = await openAs('newcomer');
  // Asks for the second milestone directly, past the button that would hold the request back, so
  // the refusal has to come from the answering side.
  const reply = await me.finish(logicClient.ApiRequestGetAward(CARD_COLLECT, 2));
  expect(reply).toMatchObject({ res: { code: GAME_CODE.AWARD_STATUS_NOT_EXIST } });
});
