/*
 * Plays the modes beside the main story: sea god, volcano, magic tower and fusion islands. The
 * open helper shows a form and lets it settle, shows asks whether a text can be found, and the
 * helpers of the journey carry a battle from its start to its result. Tests that fight start
 * mostly in the town, the others straight from an account. Progress, tickets and privileges are
 * set on the sandbox's player, and the tests compare his values with the texts on the screen.
 */
import { expect, test, vi } from 'vitest';
import { FOOD_IDS } from '../../../content/cast';
import { grantPrivilege } from '../../../sandbox/logic/item';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { formMgr } from '../../../src/core/formMgr';
import { MathUtil } from '../../../src/core/mathUtil';
import { cardServerData } from '../../../src/data/cardServerData';
import {
  ACTIVITY_ID,
  BATTLE_STATE,
  CHAPTER_ID,
  GAME_PROP_ID,
  MAP_TYPE,
  ROLE_BASE_ID,
  ROLE_PRIVILEGE_TYPE,
} from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { TOWN_BUTTONS } from '../../../src/form/town/townButtons';
import { openAs, type Session } from '../../play/openAs';
import { playing } from '../../scenes/alone';
import { inTown } from '../../town/fixture';
import { beginBattle, endBattle, leaveResult } from '../stages/journey';
import { chooseCard } from './chooseCard';

const PRESTIGE = MathUtil.hex2int(GAME_PROP_ID.PRESTIGE);
const YEAST = 0x12502290;

async function open(me: Session, path: string, ...args: unknown[]): Promise<void> {
  await me.finish(formMgr.openFormPath(path, ...args));
  await me.wait(0.6);
}
const shows = (me: Session, text: string) => me.findAll(text).length > 0;

test('each side mode has one name, in the town and on its screen', async () => {
  const me = await openAs('demo');
  // The elite stages are in the same group of buttons but are left out of the comparison.
  const modes = Object.values(TOWN_BUTTONS).filter(
    ({ group, path }) => group === 'modes' && path !== FormPath.ELITE_FORM,
  );
  for (const { text, path } of modes) {
    await open(me, path);
    // The texts are joined because the name may be just a part of a longer caption.
    expect(me.texts().join()).toContain(text);
    formMgr.closeFormPath(path);
  }
});

test('the twentieth win with three stars leads to the next sea god', async () => {
  const { me } = await inTown();
  // One win short of the goal, so the single battle below completes the twenty. The count then
  // starts again at 0 for the next sea god.
  me.player.setValues({ [ROLE_BASE_ID.SEA_GOD_PASS_COUNT]: 19 });
  await open(me, FormPath.SEA_GOD_FORM);
  expect(shows(me, '三星通关19/20开启下一关')).toBe(true);
  await me.tap('开始挑战');
  await beginBattle(me);
  await endBattle(me);
  await leaveResult(me);
  expect([shows(me, '浓汤漩涡'), shows(me, '三星通关0/20开启下一关')]).toEqual([true, true]);
});

test('a lost battle on the volcano costs no ticket and opens no map', async () => {
  const { me } = await inTown();
  await open(me, FormPath.VOLCANO_FORM, MAP_TYPE.VOLCANO);
  await me.tap('开始挑战');
  await beginBattle(me);
  await endBattle(me, BATTLE_STATE.FAILURE);
  // Read from the sandbox and not from the screen: five tickets and two maps passed, both
  // unchanged by the defeat.
  expect([ROLE_BASE_ID.DAILY_VOLCANO_COUNT, ROLE_BASE_ID.VOLCANO_INDEX].map((id) => me.player.value(id))).toEqual([
    5, 2,
  ]);
});

test.each([
  [2, '花椒坡'],
  [5, '火山口'],
  [7, '山脚'],
])('with %i maps passed the volcano opens on %s', async (progress, name) => {
  const me = await openAs('demo');
  me.player.setValues({ [ROLE_BASE_ID.VOLCANO_INDEX]: progress });
  await me.wait(0.3);
  await open(me, FormPath.VOLCANO_FORM, MAP_TYPE.VOLCANO);
  await me.tap('火山口');
  expect(shows(me, `雪顶火山${name}`)).toBe(true);
});

test('the next map of the volcano is chosen also when a win is told after the player is back', async () => {
  const me = await openAs('demo');
  await open(me, FormPath.VOLCANO_FORM, MAP_TYPE.VOLCANO);
  expect(shows(me, '雪顶火山花椒坡')).toBe(true);
  // The form is already open with a map chosen for the old progress. The choice has to move on by
  // itself, without opening the form again.
  me.player.setValues({ [ROLE_BASE_ID.VOLCANO_INDEX]: 4 });
  await me.wait(0.3);
  expect(shows(me, '雪顶火山火山口')).toBe(true);
});

test('a volcano to which an operator gave only three maps opens on the last one when all are won', async () => {
  const me = await openAs('demo', (player) => Object.assign(player.values, { [ROLE_BASE_ID.VOLCANO_INDEX]: 3 }));
  // The real maps are fetched before the spy takes the function's place. A progress of 3 is then
  // one past the last index, 2, and the form has to fall back to the last map.
  const maps = analysesChapterConfig.getMapInfoByType(MAP_TYPE.VOLCANO, CHAPTER_ID.SNOW_VOLCANO).slice(0, 3);
  vi.spyOn(analysesChapterConfig, 'getMapInfoByType').mockReturnValue(maps);
  await open(me, FormPath.VOLCANO_FORM, MAP_TYPE.VOLCANO);
  vi.restoreAllMocks();
  expect(shows(me, `雪顶火山${maps[2]!.mapName}`)).toBe(true);
});

test.each([
  [FormPath.VOLCANO_FORM, ROLE_BASE_ID.DAILY_VOLCANO_COUNT, '雪顶火山礼包'],
  [FormPath.FUSION_FORM, ROLE_BASE_ID.DAILY_FUSION_COUNT, '浮空岛礼包'],
])('without a ticket %s offers its gift', async (path, tickets, gift) => {
  const me = await openAs('demo');
  me.player.setValues({ [tickets]: 0 });
  await open(me, path, MAP_TYPE.VOLCANO);
  await me.tap('startBattleBtn');
  await me.wait(0.6);
  expect(shows(me, gift)).toBe(true);
});

test('the islands offer the tickets that the bag holds before they sell any for real money', async () => {
  const counter = ROLE_BASE_ID.DAILY_FUSION_COUNT;
  // The same id is set twice: as a counter that is empty, and as an item of which the bag holds
  // two. Confirming moves both over, so no gift has to be bought.
  const me = await openAs('demo', ({ values, props }) => {
    values[counter] = 0;
    props.set(counter, 2);
  });
  await open(me, FormPath.FUSION_FORM);
  await me.tap('startBattleBtn');
  await me.tap('sureBtn');
  expect({ held: me.player.propCount(counter), left: me.player.value(counter) }).toEqual({ held: 0, left: 2 });
});

test('the magic tower has a dot on its prizes until all are claimed', async () => {
  const me = await openAs('demo');
  await open(me, FormPath.MAGIC_TOWER_FORM);
  // Looks only below the button of the prizes, since other buttons may have dots of their own.
  const hasDot = () => me.findAll('setRedDot', me.find('awardPropBtn')).length > 0;
  const before = hasDot();
  await me.tap('awardPropBtn');
  await me.wait(0.6);
  // The buttons are collected once and then tapped in turn. Each claim opens an award tip, which
  // is closed before the next tap.
  for (const claim of me.findAll('actionBtn')) {
    await me.tap(claim);
    await me.wait(1);
    formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
    await me.wait(0.6);
  }
  expect({ hadDot: before, hasDot: hasDot(), faults: me.faults() }).toEqual({
    hadDot: true,
    hasDot: false,
    faults: [],
  });
});

test("the tower's sweep button follows the chosen floor, however late an answer comes", async () => {
  const me = await openAs('demo');
  await open(me, FormPath.MAGIC_TOWER_FORM);
  // The answer for the second floor is held until the third has been chosen. When it comes it must
  // not put its button on the wrong floor; going back to the second then shows that it was not
  // lost either.
  const answer = me.line.delay('logic/battle/GetBattleAutoAwardDataList');
  await me.tap('第2层 花卷屉');
  await me.tap('第3层 烧卖屉');
  await me.wait(0.5);
  answer();
  await me.wait(3);
  expect(shows(me, '自动战斗')).toBe(false);
  await me.tap('第2层 花卷屉');
  await me.wait(3);
  expect(shows(me, '自动战斗')).toBe(true);
});

test('a floor award brings prestige, which the shop takes', async () => {
  const me = await openAs('demo');
  const before = me.player.propCount(PRESTIGE);
  await open(me, FormPath.MAGIC_AWARD_FORM);
  await me.tap('领取', me.find('通关魔塔第1层').parent!.parent!);
  await me.wait(1);
  // The award brings 20 and the purchase below costs 10, so the balance ends 10 above the start.
  expect(me.player.propCount(PRESTIGE)).toBe(before + 20);

  for (const path of [FormPath.AWARD_TIP_FORM, FormPath.MAGIC_AWARD_FORM]) formMgr.closeFormPath(path);
  await open(me, FormPath.MAGIC_SHOP_FORM);
  await me.tap('购买', me.find('八角').parent!);
  await me.wait(0.6);
  expect(shows(me, '购买八角花费10[威望],魔塔层数达到[1]层')).toBe(true);
  await me.tap('确定');
  await me.wait(1);
  expect(me.player.propCount(PRESTIGE)).toBe(before + 10);
});

test('a discount that comes while the shop is open is told, asked for and charged', async () => {
  const me = await openAs('demo');
  await open(me, FormPath.MAGIC_SHOP_FORM);
  // Granted after the shop has opened, so label, question and charge all have to pick it up while
  // it is on screen. A price of 10 at a factor of 0.8 becomes 8.
  grantPrivilege(me.player, { privilegeType: ROLE_PRIVILEGE_TYPE.PRESTIGE_DISCOUNT, value: 0.8, privilegeTime: 3600 });
  await me.wait(1.5);
  expect(me.texts('privilegeLabel')[0]).toMatch(/^威望8折 剩余:\d\d:\d\d:\d\d$/);
  const before = me.player.propCount(PRESTIGE);
  await me.tap('购买', me.find('八角').parent!);
  await me.wait(0.6);
  expect(shows(me, '购买八角花费8[威望],魔塔层数达到[1]层')).toBe(true);
  await me.tap('确定');
  await me.wait(1);
  expect(before - me.player.propCount(PRESTIGE)).toBe(8);
});

test('the tower shop asks again when the discount has ended under the question', async () => {
  // For grantPrivilege the privilegeTime is a span in seconds: the discount lasts ten, and the
  // wait of eleven under the open question outlives it.
  const discount = { privilegeType: ROLE_PRIVILEGE_TYPE.PRESTIGE_DISCOUNT, value: 0.5, privilegeTime: 10 };
  const me = await openAs('demo', (player) => grantPrivilege(player, discount));
  await open(me, FormPath.MAGIC_SHOP_FORM);
  await me.tap('购买', me.find('八角').parent!);
  expect(me.texts()).toContain('购买八角花费5[威望],魔塔层数达到[1]层');
  await me.wait(11);
  // The question named 5, but the price is 10 by now. This confirmation may only bring up a new
  // question, with no call to buy; the second one sends the purchase, once.
  await me.tap('确定');
  expect(me.texts()).toContain('购买八角花费10[威望],魔塔层数达到[1]层');
  expect(me.line.calls('logic/shop/BuyShopProp')).toEqual([]);
  await me.tap('确定');
  expect(me.line.calls('logic/shop/BuyShopProp')).toHaveLength(1);
});

test('a fusion card is transferred once by a double tap, completes its task, and fights in its new form', async () => {
  const { me } = await inTown();
  const before = me.player.propCount(YEAST);
  await open(me, FormPath.FUSION_FORM);
  await open(me, FormPath.FUSION_MODEL_FORM);
  await chooseCard(me, FOOD_IDS.xiaolong);
  await me.tap('transferCardBtn');
  // After the first tap another button may have taken the place of the first. The second tap goes
  // to whichever is there, as a quick finger would, and must not spend anything more.
  await me.tap(me.findAll('upgradeCardBtn')[0] ?? 'transferCardBtn');
  await me.wait(1);
  expect(before - me.player.propCount(YEAST)).toBe(20);
  expect(shows(me, '蟹粉神射手')).toBe(true);
  formMgr.closeFormPath(FormPath.FUSION_MODEL_FORM);

  await open(me, FormPath.FUSION_TASK_FORM);
  await me.tap('赛季');
  await me.tap('一键领取');
  await me.wait(1);
  // The award of the task gives back the 20 that the transfer cost, so the balance is where it
  // began.
  expect(me.player.propCount(YEAST)).toBe(before);
  for (const path of [FormPath.AWARD_TIP_FORM, FormPath.FUSION_TASK_FORM]) formMgr.closeFormPath(path);
  await me.wait(0.6);

  await me.tap('开始游戏');
  const { battle } = await beginBattle(me);
  const unlocked = cardServerData.getFusionCardDataList().filter(({ setTradeFlag }) => !setTradeFlag);
  // The card in its new form must be among those of the battle, and so must the ones picked by the
  // flag. arrayContaining allows further cards beside them.
  expect(battle.arrBattleCardMenuDataList.map(({ modelID }) => modelID)).toEqual(
    expect.arrayContaining(['0x1113001e', ...unlocked.map(({ cardId }) => MathUtil.dec2hex(cardId))]),
  );
  expect(me.faults()).toEqual([]);
});

test('on an island a card grows by its like, into its next form too, and stands on the next island', async () => {
  const [stove, xiaolong] = [FOOD_IDS.stove, FOOD_IDS.xiaolong];
  const me = await openAs('demo');
  await open(me, FormPath.FUSION_FORM);
  formMgr.closeFormPath(FormPath.FUSION_FORM);
  const { put, foodAt } = await playing(2623103, me);
  // Each kind is put twice on the same cell, column 0 of its row. The second one does not stand
  // beside the first but makes it grow: the stove to star 10, the other into its next form.
  for (const row of [1, 1, 2, 2]) await put(row === 1 ? stove : xiaolong, 0, row);
  const grown = [{ modelID: stove, star: 10 }, { modelID: '0x1113001e' }];
  expect([1, 2].map((row) => foodAt(0, row)!.battleCardData)).toMatchObject(grown);

  await endBattle(me);
  const next = await playing(2623104, me);
  // The same cells are read in a new battle in which nothing was put down, so whatever stands
  // there was carried over.
  expect([1, 2].map((row) => next.foodAt(0, row)?.battleCardData)).toMatchObject(grown);
  expect(me.faults()).toEqual([]);
});

test('the list of islands hands an open one to the hub, and no locked one', async () => {
  const me = await openAs('demo');
  await open(me, FormPath.FUSION_FORM);
  expect(shows(me, '自动战斗')).toBe(false);
  await me.tap('mapListBtn');
  await me.wait(0.6);
  // This island is locked, so the tap must leave the list open. The tap on an open island below
  // closes it and hands the choice to the hub.
  await me.tap('棉花糖岛');
  expect(me.screens()).toContain('FusionMapForm');
  await me.tap('面团岛');
  await me.wait(0.6);
  expect(me.screens()).not.toContain('FusionMapForm');
  expect({ showsIsland: shows(me, '面团岛'), offersAutoBattle: shows(me, '自动战斗') }).toEqual({
    showsIsland: true,
    offersAutoBattle: true,
  });
});

// The first ranking tells only the total of passes, the fifth puts the progress before it.
test.each([
  [1, '通关总次数:9'],
  [5, '通关进度3通关总次数:14'],
])('ranking %i reads "%s" for its best', async (index, text) => {
  const me = await openAs('demo');
  await open(me, FormPath.VOLCANO_RANK_FORM, ACTIVITY_ID.PASS_RANK, index);
  expect(shows(me, text)).toBe(true);
});
