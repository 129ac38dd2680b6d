import { expect, test, vi } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import { countTasks } from '../../../sandbox/logic/task';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { MathUtil } from '../../../src/core/mathUtil';
import { ROLE_BASE_ID } from '../../../src/define';
import { FORM_EVENT, FormPath } from '../../../src/define/constant';
import { CardGrid } from '../../../src/form/base/CardGrid';
import { heldOffer, teamCards } from '../../../src/form/goddess/team';
import { baseTips } from '../../../src/form/tips/messageBox';
import { openAs, type Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';
import { beginBattle, endBattle, tapInTown } from '../stages/journey';
import { fillTeam } from './fixture';

const { GODDESS_PROGRESS_DATA, GODDESS_SELECT_INDEX, INSURANCE } = ROLE_BASE_ID;

async function openHub(menu = 1, subMenu = 0, prepare?: Parameters<typeof openAs>[1]) {
  const me = await openAs('demo', prepare);
  await me.finish(formMgr.openFormPath(FormPath.GODDESS_FORM, menu, subMenu));
  return me;
}
const tapDoor = (me: Session, floor: number) => me.tap('mapIndexBtn', me.find('battleMapNode').children[floor - 1]);
const chosenMap = (me: Session) => [me.texts('mapNameLabel')[0], me.texts('costVitalityLabel')[0]!.split('/')[0]];
const offered = () => heldOffer().map(({ uniqueId }) => uniqueId);

test.each([
  [0, '奶油外殿一层'],
  [0b1110, '奶油外殿四层'],
  [0b1111110, '奶油外殿六层'],
])('with the cleared maps %i, %s is chosen', async (bits, name) => {
  const me = await openHub(1, 0, (player) => player.setValues({ [GODDESS_PROGRESS_DATA]: bits }));
  expect(chosenMap(me)[0]).toBe(name);
});

test('name, price and battle follow the chosen map; a closed one cannot be chosen', async () => {
  const me = await openHub();
  await fillTeam(me);
  await tapDoor(me, 5);
  expect(chosenMap(me)).toEqual(['奶油外殿三层', '6']);
  await tapDoor(me, 1);
  expect(chosenMap(me)).toEqual(['奶油外殿一层', '4']);
  const emit = vi.spyOn(EventListener, 'emit');
  await me.tap('开始战斗');
  expect(emit).toHaveBeenCalledWith(FORM_EVENT.ADD_BATTLE_SCENE, 1, 210101);
});

test('the team fights with its own stars, and a win opens the next floor of that ruin alone', async () => {
  const { me } = await inTown();
  await tapInTown(me, 'goddessNode');
  await fillTeam(me);
  await me.tap('果酱回廊');
  await me.tap('开始战斗');
  const { battle } = await beginBattle(me);
  const hand = battle.arrBattleCardMenuDataList.map(({ modelID, star }) => [MathUtil.hex2int(modelID), star]);
  expect(hand.sort()).toEqual(
    teamCards()
      .map(({ cardId, level }) => [cardId, level])
      .sort(),
  );

  await endBattle(me);
  await me.tap('下一关');
  await me.wait(2);
  expect((await beginBattle(me)).battle.mapId).toBe(210202);
  expect([me.player.value(GODDESS_PROGRESS_DATA), me.faults()]).toEqual([0b10000110, []]);
});

test('the awards of cleared maps are claimed, and their dots go', async () => {
  const me = await openHub();
  expect([me.findAll('redNode').length, me.findAll('setRedDot').length]).toEqual([1, 2]);
  await me.tap('goddessAwardBtn');
  for (const row of [0, 1]) {
    await me.tap(me.findAll('actionBtn').sort((a, b) => b.worldPosition.y - a.worldPosition.y)[0]!);
    expect([row, me.screens().includes('AwardTipForm')]).toEqual([row, true]);
    formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
    await me.wait(0.6);
  }
  expect([me.findAll('redNode'), me.findAll('setRedDot'), me.faults()]).toEqual([[], [], []]);
});

test('a double tap picks one card, and the new offer has none of the team', async () => {
  const me = await openHub();
  expect(me.findAll('开始战斗')).toEqual([]);
  await me.tap('选择卡牌');
  await me.wait(0.3);
  const [, second] = offered();
  await me.tap(me.find('selectCardNode').children[1]!);
  await me.tap('选择');
  await me.wait(0.2);
  await me.tapAgain('选择');
  await me.wait(0.3);
  expect([me.player.value(GODDESS_SELECT_INDEX), teamCards().at(-1)!.uniqueId]).toEqual([7, second]);
  expect(heldOffer().map((card) => card.setTradeFlag)).toEqual([9, 10, 11]);
  expect(new Set([...teamCards(), ...heldOffer()].map((card) => card.cardId)).size).toBe(10);
});

test('a list that does not arrive neither empties the team nor draws an offer', async () => {
  const me = await openHub();
  me.line.lose('logic/goddess/GetGoddessCardDataList', 2);
  await me.tap('选择卡牌');
  await me.wait(9);
  await me.tap('取消');
  expect([teamCards().length, offered()]).toEqual([6, []]);
  await me.tap('选择');
  await me.wait(0.3);
  expect([teamCards().length, offered().length]).toEqual([6, 3]);
});

test.each([
  ['a reply is lost', false],
  ['the picker is closed and opened', true],
])('the whole offer shows when %s while it is registered', async (_name, isReopened) => {
  const me = await openHub();
  const release = me.line.delay('logic/goddess/SelectGoddessCardData');
  await me.tap('选择卡牌');
  await me.wait(0.6);
  if (isReopened) {
    await me.tap('closeBtn', me.find('GoddessSelectCardForm'));
    await me.wait(0.6);
    await me.tap('选择卡牌');
    await me.wait(0.6);
    release();
  }
  await me.wait(12);
  const cells = me.find('selectCardNode').findComponents(CardGrid);
  expect([offered().length, cells.map(({ itemData }) => itemData?.uniqueId)]).toEqual([3, offered()]);
});

test('an offer serves for one swap, and diamonds buy the next', async () => {
  const me = await openHub();
  await fillTeam(me);
  await me.tap('选择卡牌');
  await me.wait(0.3);
  await me.tap('替换卡牌');
  expect(me.texts()).toContain('选择需要替换的卡牌');
  await me.tap('确定');
  const [first] = offered();
  await me.tap(me.find('teamNode').children[4]!);
  await me.tap('替换卡牌');
  await me.wait(0.3);
  expect([teamCards()[4]!.uniqueId, teamCards().length, me.findAll('替换卡牌'), me.toasts]).toEqual([
    first,
    9,
    [],
    ['替换成功'],
  ]);

  const diamonds = me.player.value(INSURANCE);
  await me.tap('刷新');
  await me.tap('确定');
  await me.wait(0.3);
  expect([diamonds - me.player.value(INSURANCE), offered().length, me.findAll('替换卡牌').length]).toEqual([50, 3, 1]);
  expect(me.faults()).toEqual([]);
});

test('deeds open a level, an offering buys it, and the last level is full', async () => {
  const spice = MathUtil.hex2int(PROPS.spice);
  const me = await openHub(4, 1, (player) => player.props.set(spice, 20));
  await me.tap('强化护佑lv.0');
  expect(me.texts('taskTipNode')).toEqual(['升级任务', '成功强化卡牌', '(0/3)', '立即前往']);
  for (const cost of ['20/3', '17/6', '11/9']) {
    countTasks(me.player, 'IsUpgradeCount', {}, 9);
    await me.wait(0.6);
    await me.tap(me.findAll('skillNameLabel').find((node) => me.texts(node)[0]!.startsWith('强化护佑'))!);
    expect(me.texts('skillValueLabel')).toEqual([cost]);
    await me.tap('升级');
  }
  expect(['skillNameLabel2', 'skillDescLabel2'].flatMap((label) => me.texts(label))).toEqual([
    '强化护佑lv.3',
    '强化卡牌的成功率提高3%(满级)',
  ]);
  expect([me.player.propCount(spice), me.findAll('upLevelNode'), me.findAll('taskTipNode')]).toEqual([2, [], []]);
});

test('the way to an upgrade leaves the hub', async () => {
  const me = await openHub(4, 1);
  await me.tap('强化护佑lv.0');
  const open = vi.spyOn(formMgr, 'openFormPath');
  await me.tap('立即前往');
  expect([open.mock.calls[0], me.screens().includes('GoddessForm')]).toEqual([[FormPath.COMPOSE_FORM, 2], false]);
});

test('the way to forging stays in the hub, and a forged piece counts for the wish', async () => {
  const me = await openHub(4, 1);
  await me.tap('立即前往');
  await me.tap('makeEquipBtn');
  formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
  baseTips.closeView();
  await me.wait(0.6);
  await me.tap('女神挑战');
  await me.tap('女神许愿');
  expect(me.texts('taskTipNode')).toEqual(['升级任务', '打造装备', '(1/1)', '通关普通关卡', '(1/2)', '立即前往']);
  expect(me.faults()).toEqual([]);
});
