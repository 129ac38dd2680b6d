/*
 * Works the editor's tools the way a person would, by taps and typed text: the form that lays out
 * the town, the stage for trying models, and the form that grants cards, props and money. Small
 * helpers open a session and the form, and the tests then compare what the screen shows with what
 * the client's config, the requests and the player's belongings say. The town tests share one
 * analysesConfig, so they empty its towns before they begin; otherwise a town changed by an
 * earlier test would be their starting point.
 */
import { expect, it, vi } from 'vitest';
import { FOOD_IDS } from '../../../content/cast';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { analysesConfig } from '../../../src/config/analysesConfig';
import { formMgr } from '../../../src/core/formMgr';
import { GAME_CODE, GAME_PROP_ID, ROLE_BASE_ID } from '../../../src/define';
import { FormPath, SCENE_ASSET_TYPE } from '../../../src/define/client';
import { FrameAnimation } from '../../../src/engine';
import { http } from '../../../src/net/HttpUtil';
import { openAs } from '../../play/openAs';
import { buildingOf, inTown } from '../../town/fixture';
import { editing } from './fixture';
import { abandon } from './modelScreens';

const SAVE_TOWN = 'hall/map/SaveSceneMapAssets';

async function editTown() {
  const me = await openAs('editor');
  // Emptied first, so that the town is loaded anew and not taken from what an earlier test has
  // left.
  analysesConfig.distTownSceneAssets = {};
  await analysesConfig.loadLocalTownSceneAssets(3);
  // A copy to compare with, which stays as it was even if the form changes the config's own
  // object.
  const town = structuredClone(analysesConfig.getTownSceneAssetById(3)!);
  const form = (await me.finish(formMgr.openFormPath(FormPath.TOWN_SCENE_FORM)))!;
  return { me, town, form };
}

it('saves the town with one house moved and one taken out, and the next visit gets that', async () => {
  const { me, town } = await editTown();
  // The houses lie in several lists by key. Flattened they have one order, and the first two are
  // used: one to move, the other to take out.
  const [moved, hidden, ...others] = Object.values(town.assets).flat();
  await me.tap(moved!.assetName, me.find('middleNode'));
  await me.type('x', '260');
  // Not a number, so it must change nothing: the saved house is expected below with its old scale.
  await me.type('scale', 'big');
  await me.tap(hidden!.assetName, me.find('middleNode'));
  await me.tap('shown');
  // Until the save, all edits belong to the form alone, and the config must still equal the
  // untouched copy.
  expect(analysesConfig.getTownSceneAssetById(3)).toEqual(town);
  await me.tap('saveBtn');

  // Plays a new visit. The unique ids have to go together with the towns, since a file whose id is
  // still known would count as up to date and not be loaded again.
  Object.assign(analysesConfig, { distTownSceneAssets: {}, jsonFileUniqueIDs: {} });
  await me.finish(http.ApiGetGameConfigUniqueIdList());
  const { assets, arrRoadDataList } = analysesConfig.getTownSceneAssetById(3)!;
  // The new x must stand in both places, in x itself and in pos, while y stays. The hidden house
  // is missing, and the others keep their order.
  expect(Object.values(assets).flat()).toMatchObject([{ ...moved, x: 260, pos: { x: 260, y: moved!.y } }, ...others]);
  expect(arrRoadDataList).toEqual(town.arrRoadDataList);

  for (const target of ['确定', 'closeBtn']) await me.tap(target);
  await me.finish(formMgr.openFormPath(FormPath.TOWN_SCENE_FORM));
  // A house that was taken out and saved must still be listed under its label, or it could never
  // be brought back. At the end it stands at index 1 again, its old place.
  for (const target of [hidden!.label!, 'shown', 'saveBtn']) await me.tap(target);
  await me.until(() => me.texts().includes('保存成功'));
  const restored = Object.values(analysesConfig.getTownSceneAssetById(3)!.assets).flat();
  expect(restored[1]).toMatchObject(hidden!);
  expect(me.faults()).toEqual([]);
});

it('names the houses, keeps them within the town, and shows them moved on the way back from the editor', async () => {
  analysesConfig.distTownSceneAssets = {};
  const { me, town } = await inTown('editor');
  await me.tap('场景配置');
  expect(me.texts('placedListNode')).toContain('村长的名牌');
  expect(me.texts('placedListNode').join()).not.toContain('0x');
  await me.tap('灶城大门');
  // Left of the town's edge. The gate is expected at 0 later, so the form pulls the value back to
  // the border.
  await me.type('x', '-50');
  for (const target of ['saveBtn', '确定', 'closeBtn', '编辑器']) await me.tap(target);
  await editing(me);
  await me.tap('closeBtn');
  await me.until(() => me.screens().includes('TownForm'));
  expect(buildingOf(town, 'gate').node.x).toBe(0);
  expect(me.faults()).toEqual([]);
});

it('saves no empty town', async () => {
  const { me, form } = await editTown();
  // With each figure hidden there would be nothing left to save, and the form must then send no
  // request at all.
  for (const node of form.middleNode.children) node.active = false;
  await me.tap('saveBtn');
  expect(me.line.calls(SAVE_TOWN)).toEqual([]);
});

it('lets the editor out of a town that a giant covers', async () => {
  const { me, town } = await editTown();
  const giant = Object.values(town.assets)
    .flat()
    .find(({ assetType }) => assetType !== SCENE_ASSET_TYPE.PNG)!;
  await me.tap(giant.label ?? giant.assetName, me.find('placedListNode'));
  // At this scale the figure spreads over the whole stage, and the ways out must still take the
  // taps.
  await me.type('scale', '999');
  await abandon(me);
  expect(me.screens()).toEqual([]);
});

it('puts a hundred figures on the test stage at a tap, shows ten cards at most, and clears all', async () => {
  const me = await openAs('editor');
  const model = analysesCardConfig.getModelInfoByID(FOOD_IDS.xiaolong)!;
  // Chance is fixed only while the form opens, so that what it picks at random is the same in each
  // run.
  const random = vi.spyOn(Math, 'random').mockReturnValue(0.5);
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_TEST_MODEL_FORM, model));
  random.mockRestore();
  const counts = () => ({
    figures: me.findAll('BattleEntityView').length,
    cards: me.findAll('CardGrid').length,
  });
  await me.tap('addBtn');
  // Two taps more than there is room for, so 10 cards and not 12 show that the limit holds.
  for (let i = 0; i < 12; i++) await me.tap('addCardGridBtn');
  expect(counts()).toEqual({ figures: 100, cards: 10 });
  const badge = me.find('BattleEntityView').findComponent(FrameAnimation);
  expect(badge?.state('IDLE9')?.isPlaying).toBe(true);
  await me.tap('clearBtn');
  expect(counts()).toEqual({ figures: 0, cards: 0 });
  expect(me.faults()).toEqual([]);
});

async function backOffice(account = 'editor') {
  const me = await openAs(account);
  await me.finish(formMgr.openFormPath(FormPath.VERIFY_FORM));
  return me;
}

it('grants a card, a prop and coins, and takes a test payment', async () => {
  const me = await backOffice();
  const { player } = me;
  const prop = GAME_PROP_ID.BUY_COIN;
  const owned = () => ({
    cards: player.cards.size,
    props: player.propCount(Number(prop)),
    coins: player.value(ROLE_BASE_ID.COIN),
    ingots: player.value(ROLE_BASE_ID.MONEY),
  });
  const before = owned();
  // The id is typed in capitals and must still find the same card.
  await me.type('cardIdEditBox', FOOD_IDS.xiaolong.toUpperCase());
  await me.type('propsIdEditBox', prop);
  for (const button of ['addCardBtn', 'addPropsBtn', 'addBaseValueBtn', 'rechargeValueBtn']) await me.tap(button);
  const after = owned();
  expect(after).toMatchObject({ cards: before.cards + 1, props: before.props + 1, coins: before.coins + 100_000 });
  // A lower bound, so that a bonus on top of the 60 does not break the test.
  expect(after.ingots - before.ingots).toBeGreaterThanOrEqual(60);
  expect(me.screens()).toContain('VipForm');
});

// Each row spoils one box and leaves the others as the form fills them, which is why star=10
// appears beside a wrong card. The message shows the id as it was read: 0xABC becomes 0x00000abc,
// in small letters and filled up to eight digits.
it.each([
  ['cardIdEditBox', '0xABC', 'addCardBtn', '找不到 cardID=0x00000abc,star=10'],
  ['cardStarEditBox', 'ten', 'addCardBtn', '输入不对cardID=0x1111000c,star=ten'],
  ['baseValueEditBox', '', 'addBaseValueBtn', '输入不对 baseId = 1, baseValue = '],
  ['rechargeValueEditBox', '7', 'rechargeValueBtn', '输入值必须是以下值, 1,5,6,12,'],
])('refuses %s "%s"', async (box, text, button, message) => {
  const me = await backOffice();
  await me.type(box, text);
  await me.tap(button);
  expect(me.texts().join('\n')).toContain(message);
});

it('grants players nothing, and does not call that a success', async () => {
  const me = await backOffice('demo');
  await me.type('propsIdEditBox', GAME_PROP_ID.BUY_COIN);
  await me.tap('addPropsBtn');
  // The toast list must stay empty, because a refused grant may show the server's reason but no
  // word of success.
  expect(me.toasts).toEqual([]);
  expect(me.texts().join()).toContain(analysesConfig.getCodeById(GAME_CODE.AUTH_CHECK_TOKEN_ERROR));
});
