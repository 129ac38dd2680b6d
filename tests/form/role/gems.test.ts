/*
 * Covers sockets, gems and decomposing on the role screen, and then what an inlaid gem does in a
 * battle. Each test prepares the player through openAs, acts by taps on cells and buttons, and
 * compares the shown texts with the player's own data. In gem0 to gem2 a 0 stands for a closed
 * socket, a 1 for an open and empty one, and a larger number is the id of the gem in it. The demo
 * player's starting stock, such as 20 awls and 20 crystals of each sort, is built into the
 * expected numbers.
 */
import { expect, test } from 'vitest';
import { THINGS } from '../../../content/cast';
import { gemAtLevel, TOOLS } from '../../../content/tables/equipment';
import { gemID, PROPS } from '../../../content/tables/propIDs';
import { COST_TYPE, GUN_SKILL } from '../../../src/define';
import { ROLE_TAB } from '../../../src/define/client';
import { game } from '../../../src/engine';
import { play } from '../../../src/engine/headless';
import { gemSkill } from '../../../src/form/bag/tipTexts';
import { BattleGemGrid } from '../../../src/form/battle/BattleGemGrid';
import { enterBattle } from '../../play/battle';
import { openAs } from '../../play/openAs';
import { cellsIn, confirmBox, id, openRole, pieceOf, tapItem } from './fixture';

const { blowpipe, iceBlowpipe, javelin, potLid } = THINGS;

test('a socket is opened, and a gem inlaid, raised once by a double tap, and taken out', async () => {
  const me = await openAs('demo');
  const piece = pieceOf(me.player, iceBlowpipe);
  const held = (propID: string) => me.player.propCount(id(propID));
  await openRole(me, ROLE_TAB.GEMS);
  await tapItem(me, iceBlowpipe.modelID);

  // The lock of the third socket is tapped, yet the offer names the first: sockets open in order,
  // whichever lock is touched.
  await me.tap('lockBtn2');
  expect(me.texts('tipLabel')).toEqual(['开启冰豆吹筒第1槽位,消耗1个开槽锥']);
  await me.tap('开槽');
  expect(await confirmBox(me)).toContain('成功开启冰豆吹筒的第1槽位');

  await tapItem(me, PROPS.catGem);
  // Declining the question must leave the socket without the gem, so the same cell is tapped once
  // more to go through with it.
  await me.tap('取消');
  expect(piece.gem0).not.toBe(id(PROPS.catGem));
  await tapItem(me, PROPS.catGem);
  expect(await confirmBox(me)).toContain('是否将宝石[1级灶猫宝石]镶嵌到武器上');
  expect(await confirmBox(me)).toContain('镶嵌成功');

  await me.tap('强化');
  // The second tap follows at once and must not raise the gem again: it ends at level 2, not 3.
  await me.tapAgain('强化');
  expect(piece.gem0).toBe(id(gemID('catGem', 2)));
  // Raising once took 5 of the 20 bound crystals. The 20 plain ones are untouched, as bound ones
  // are spent first.
  expect(me.texts('materialTipLabel')).toEqual(['绑定水晶[15]水晶[20]']);

  await me.tap('detachGemBtn0');
  await me.tap('confirmBtn');
  expect(await confirmBox(me)).toContain('成功拆卸冰豆吹筒的第1宝石');
  // Each count follows from a stock of 20: one awl and one pair of tongs used, one first-level gem
  // inlaid, and one second-level gem returned to the bag. The socket stays open, hence the 1.
  expect({
    firstSocket: piece.gem0,
    secondLevelGems: held(gemID('catGem', 2)),
    firstLevelGems: held(PROPS.catGem),
    awls: held(TOOLS.awl),
    tongs: held(TOOLS.tongs),
  }).toEqual({ firstSocket: 1, secondLevelGems: 21, firstLevelGems: 19, awls: 19, tongs: 19 });
  expect(me.faults()).toEqual([]);
});

test('who has nothing to raise yet sees no price', async () => {
  const me = await openAs('demo');
  await openRole(me, ROLE_TAB.GEMS);
  expect(me.texts()).not.toContain('花费');
  await tapItem(me, iceBlowpipe.modelID);
  // With the piece chosen but no gem in it, the screen asks for a gem instead of naming a price.
  expect(me.texts()).toContain('选择背包中对应的宝石镶嵌');
  expect(me.texts()).not.toContain('花费');
});

test('counts and prices follow what the player gets, and nobody loses his choice by it', async () => {
  const me = await openAs('demo', (player) => Object.assign(player.values, { [COST_TYPE.INSURANCE]: 3 }));
  const get = (propID: string) => me.finish(me.player.changeProps(new Map([[id(propID), 1]])));
  // Reads the count from the cell on the screen, not from the player's data, so a list that failed
  // to refresh would be noticed.
  const gems = () =>
    cellsIn(me, 'propsScrollViewNode').find(({ itemData }) => itemData!.propsId === id(PROPS.catGem))!.itemData!
      .propsCount;
  const form = await openRole(me, ROLE_TAB.GEMS);
  const before = gems()!;
  await get(PROPS.catGem);
  expect(gems()).toBe(before + 1);

  await tapItem(me, blowpipe.modelID);
  // The crystal arrives while the blowpipe is chosen. The label must go from 20 to 21 without the
  // piece being tapped again.
  await get(TOOLS.crystal);
  expect(me.texts('materialTipLabel')).toEqual(['绑定水晶[20]水晶[21]']);
  await me.finish(me.player.setValues({ [COST_TYPE.INSURANCE]: 4 }));
  expect(me.texts('currencyCostLabel1')).toEqual(['4']);

  await me.finish(form.updateSelectMenu(ROLE_TAB.DECOMPOSE));
  await tapItem(me, PROPS.catGem);
  await get(PROPS.catGem);
  // The gem chosen for decomposing stays in its place and shows both gains, the one before it was
  // chosen and the one after.
  expect(cellsIn(me, 'decomposeEquipNode').map(({ itemData }) => itemData!.propsCount)).toEqual([before + 2]);
});

test('ingots make up for missing diamonds, as shown', async () => {
  const me = await openAs('demo', (player) =>
    Object.assign(player.values, { [COST_TYPE.INSURANCE]: 3, [COST_TYPE.MONEY]: 50 }),
  );
  await openRole(me, ROLE_TAB.GEMS);
  await tapItem(me, blowpipe.modelID);
  // Of a price of 10, the 3 diamonds at hand are taken first and 7 ingots cover the rest. That
  // leaves 0 diamonds and 50 - 7 = 43 ingots.
  expect([0, 1, 2].flatMap((i) => me.texts(`currencyCostLabel${i}`))).toEqual(['2000', '3', '7']);
  await me.tap('强化');
  expect({ diamonds: me.player.value(COST_TYPE.INSURANCE), ingots: me.player.value(COST_TYPE.MONEY) }).toEqual({
    diamonds: 0,
    ingots: 43,
  });
});

test('a batch is of one kind and at most five, and gives what was shown', async () => {
  const me = await openAs('demo');
  const { shelf } = await openRole(me, ROLE_TAB.DECOMPOSE);
  // Entries without a dataType are mere filler cells and are not counted.
  const listed = () => shelf.entries.filter(({ dataType }) => dataType).length;
  const all = listed();
  await tapItem(me, potLid.modelID);
  // Choosing the pot lid narrows the list to its kind. Tapping it in the batch takes it out again
  // and brings the whole list back.
  expect(listed()).toBe(1);
  await tapItem(me, potLid.modelID, 'decomposeEquipNode');
  expect(listed()).toBe(all);

  await tapItem(me, PROPS.catGem);
  // Six more cells are tapped on top of the gem already chosen, but the batch stops at five. The
  // cells are gathered once before the loop, so changes to the list don't shift the slice.
  for (const { node } of cellsIn(me, 'propsScrollViewNode').slice(1, 7)) await me.tap(node);
  expect(cellsIn(me, 'decomposeEquipNode')).toHaveLength(5);
  const materials = cellsIn(me, 'decomposeMaterialNode').map(({ itemData }) => itemData!);
  // The promised number has to be read now, because the preview belongs to the batch that the next
  // tap uses up.
  const crystals = materials.find(({ propsId }) => propsId === id(TOOLS.crystal))!.propsCount!;
  await me.tap('equipDecomposeBtn');
  expect(await confirmBox(me)).toContain('分解后不能恢复');
  expect(await confirmBox(me)).toContain('分解成功');
  expect(me.player.propCount(id(TOOLS.crystal))).toBe(20 + crystals);
  // Five entries fewer means that the chosen cells are gone entirely, and the chance falls back to
  // 0% with the emptied batch.
  expect({ listed: listed(), chance: me.texts('probabilityLabel') }).toEqual({ listed: all - 5, chance: ['0%'] });
  expect(me.faults()).toEqual([]);
});

test('a gem that was just inlaid gives its skill in the next battle, for as long as it says', async () => {
  // Only the first socket is open, so it is certain where the gem goes.
  const me = await openAs('demo', (player) => Object.assign(pieceOf(player, blowpipe), { gem0: 1, gem1: 0, gem2: 0 }));
  await openRole(me, ROLE_TAB.GEMS);
  await tapItem(me, blowpipe.modelID);
  await tapItem(me, PROPS.fireGem);
  // Two boxes come one after the other: the question whether to inlay, then the report of success.
  await confirmBox(me);
  await confirmBox(me);
  await me.tap('closeBtn');

  const { battle } = await enterBattle(me);
  await me.tap('startBattleBtn');
  // Grids without a model are empty places, so they are left out.
  const skills = () => game.root.findComponents(BattleGemGrid).filter(({ battleGemModel }) => battleGemModel);
  await me.until(() => skills().length);
  expect(skills().map(({ battleGemModel }) => battleGemModel!.gemID)).toEqual([PROPS.fireGem]);
  const { node, battleGemModel: gem } = skills()[0]!;
  await me.wait(3);
  // The tap has to wait until the skill's cooldown has run down to 0. That it is above 0
  // afterwards shows that the skill was really used.
  await me.until(() => gem!.surplusCDTime === 0);
  await me.tap(node);
  await me.until(() => battle.upSmallBulletTime);
  expect(gem!.surplusCDTime).toBeGreaterThan(0);
  // The duration is taken from the tip's own text, so the test holds the battle to what the player
  // is told. If the tip said 10 seconds, the effect would still have to run after 9 and be over
  // after 10.
  const promised = Number(gemSkill(PROPS.fireGem)!.text.match(/持续时间(\d+)秒/)![1]);
  await play(promised - 1);
  expect(battle.upSmallBulletTime).toBeGreaterThan(0);
  await play(1);
  expect(battle.upSmallBulletTime).toBe(0);
  expect(me.faults()).toEqual([]);
});

test('a fitting gem that the player lacks is listed and only tells, as do those of the list of fitting gems', async () => {
  // With none of these gems in the bag, the cell is still listed, but a tap opens its tip instead
  // of the question whether to inlay.
  const me = await openAs('demo', (player) => player.props.delete(id(PROPS.catGem)));
  await openRole(me, ROLE_TAB.GEMS);
  await tapItem(me, iceBlowpipe.modelID);
  await tapItem(me, PROPS.catGem);
  expect(me.screens()).toContain('GridTipsForm');
  await me.tap('closeBtn');
  await me.tap('可镶嵌宝石');
  await tapItem(me, PROPS.fireGem);
  expect(me.texts()).toContain('1级燎原宝石');
});

test('a second tap on a socket that is being opened pays nothing, and the success is what is told', async () => {
  const me = await openAs('demo');
  await openRole(me, ROLE_TAB.GEMS);
  await tapItem(me, iceBlowpipe.modelID);
  await me.tap('lockBtn0');
  // The reply is held back so that the second tap falls while the first request is still open. One
  // call and 19 awls prove that it was dropped, not paid for.
  me.line.stall(2);
  await me.tap('开槽');
  await me.tap('开槽');
  await me.until(() => me.screens().includes('BaseTips'));
  expect(me.line.calls('logic/equip/OpenEquipSlot')).toHaveLength(1);
  expect(await confirmBox(me)).toContain('成功开启冰豆吹筒的第1槽位');
  expect({ awls: me.player.propCount(id(TOOLS.awl)), secondSocket: pieceOf(me.player, iceBlowpipe).gem1 }).toEqual({
    awls: 19,
    secondSocket: 0,
  });
});

test("the sea god's treasures go into his javelin, and work in a battle", async () => {
  const me = await openAs('demo', (player) => {
    // A status of 1 marks a piece as worn. The blowpipe has to come off, or two weapons would be
    // worn at once.
    pieceOf(player, blowpipe).status = 0;
    Object.assign(pieceOf(player, javelin), { status: 1, gem0: 1 });
  });
  await openRole(me, ROLE_TAB.GEMS);
  await tapItem(me, javelin.modelID);
  await tapItem(me, gemAtLevel(GUN_SKILL.SEA_GOD_COUNT, 2));
  await confirmBox(me);
  expect(await confirmBox(me)).toContain('镶嵌成功');
  await me.tap('closeBtn');

  const { battle } = await enterBattle(me);
  await me.tap('startBattleBtn');
  await me.until(() => battle.distBattlePlayerModels.size);
  // The player's model exists before his weapon does, so the battle runs on for a while before the
  // weapon is looked up.
  await me.wait(6);
  const weapon = battle.distBattlePlayerModels.get(me.player.uin)!.getBaseModelByEquipID(javelin.modelID);
  // The gem of level 2 must reach the weapon's battle data as two additional bullets.
  expect(weapon!.battleData.addBulletCount).toBe(2);
  expect(me.faults()).toEqual([]);
});
