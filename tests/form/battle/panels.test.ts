/*
 * Checks the panels around the battlefield: team plates, top bar, star awards, the hand of cards
 * and the waiting room of a team. Most tests stop before the battle starts and feed the panels
 * directly, by calling their update methods or emitting battle events, and then read texts,
 * positions and opacity from the nodes. Layout is judged by the left and right ends of nodes as
 * seen on a phone with a notch. Tests that resize the shared device put the size back when they
 * finish, and spies are restored after each test.
 */
import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { analysesAwardConfig } from '../../../src/config/analysesAwardConfig';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { news } from '../../../src/core/news';
import { activityServerData } from '../../../src/data/activityServerData';
import { battleServerData } from '../../../src/data/battleServerData';
import { GAME_CODE, GAME_PROP_ID } from '../../../src/define';
import { BATTLE_EVENT, BATTLE_MAP_GRID_ITEM_HEIGHT } from '../../../src/define/battle';
import { ENTER_MAIN_SCENE_TYPE, FORM_EVENT, FormPath } from '../../../src/define/client';
import type { Node } from '../../../src/engine';
import { device } from '../../../src/engine/headless';
import { PropGrid } from '../../../src/form/base/PropGrid';
import { BattleTeamGrid } from '../../../src/form/battle/BattleTeamGrid';
import { pretendTeam } from '../../../src/gallery/pretendTeam';
import { teamClient } from '../../../src/net/TeamClient';
import type { EntityModel } from '../../../src/scene/battle/model/EntityModel';
import { openAs } from '../../play/openAs';
import { after } from '../../play/progress';
import { beforeBattle, heard } from './fixture';

afterEach(() => vi.restoreAllMocks());

test.each([0, 94])(
  'a phone that cuts off %i px shows a whole team side by side with its fire and the title',
  async (notch) => {
    const { me, hud, scene } = await beforeBattle();
    pretendTeam();
    await me.finish(hud.sidePanels.initBattleTeamData());
    device().input.resize(844, 390, notch);
    // The device is shared between tests, so a size left behind would shift the layout of the next
    // one.
    onTestFinished(() => device().input.resize(1600, 720));
    await me.wait();
    const fire = scene.node.children.find((node) => node.child('flame'))!.children[0]!;
    const row = [hud.battlePlayerNode, fire, ...hud.teamGridNode.children, hud.topNode, hud.leaveBattleBtn.node];
    // Writes down the left and right end of each node in the expected order. If no node overlaps
    // the next, the numbers already ascend. Nodes from 0 to 100 and from 90 to 150 would give 0,
    // 100, 90, 150, which sorting changes, so the comparison below fails.
    const ends = row.flatMap(({ seenMiddle, width }) => [seenMiddle.x - width / 2, seenMiddle.x + width / 2]);
    expect(ends).toEqual(ends.toSorted((a, b) => a - b));
  },
);

test('a long name on a team plate takes two smaller lines, and the next short one is large again', async () => {
  const { me, hud } = await beforeBattle();
  pretendTeam();
  await me.finish(hud.sidePanels.initBattleTeamData());
  const cell = hud.teamGridNode.findComponent(BattleTeamGrid)!;
  // One cell is used for all three names, so a font size left over from the long name would show
  // in the third result. The update is not awaited: the label is read straight after the call and
  // must be set by then.
  const [short, long, again] = ['汤圆', '八宝粥里的莲子', '汤圆'].map((name) => {
    void cell.updateItem({ ...cell.itemData!, name }, 0);
    return cell.roleNameLabel.runs.map(({ text, fontSize }) => ({ text, fontSize }));
  });
  // The seven characters break after the fourth, into lines of four and three.
  expect(long!.map(({ text }) => text)).toEqual(['八宝粥里', '的莲子']);
  expect(long![0]!.fontSize).toBeLessThan(short![0]!.fontSize);
  expect(again).toEqual(short);
});

test('beside a notch the hand reaches to the edge and its cards do not, nor do bag, news and awards cover each other', async () => {
  const { me, hud, slots } = await beforeBattle(10102, 'fresh');
  const messages = await me.finish(formMgr.openFormPath(FormPath.SYSTEM_MESSAGE_FROM));
  device().input.resize(844, 390, 94);
  onTestFinished(() => device().input.resize(1600, 720));
  await me.wait();
  const endsOf = ({ seenMiddle, width }: Node) => [seenMiddle.x - width / 2, seenMiddle.x + width / 2] as const;
  const [edge] = endsOf(hud.node);
  const [hand, handEnd] = endsOf(hud.battleCardMenuNode);
  // The background of the hand may run under the notch, up to the edge of the screen. The first
  // card must begin further in than the margin formMgr.offsetX.
  expect(hand).toBe(edge);
  expect(endsOf(slots[0]!.node)[0]).toBeGreaterThan(edge + formMgr.offsetX);
  expect(endsOf(messages!.marqueeNode)[0]).toBeGreaterThan(handEnd);
  const award = hud.newRoleAwardNode.findComponent(PropGrid)!.node;
  expect(endsOf(award)[0]).toBeGreaterThan(endsOf(hud.battleCardBagNode)[1]);
});

test('the top bar counts steps and waves, and a boss takes it over', async () => {
  const { hud } = await beforeBattle();
  const { modelID } = hud.slots.arrBattleMenuCardGridList[0]!;
  // Only the fields that the bar needs are filled in, hence the cast. Health of 25 out of 100
  // gives the progress 0.25 expected below.
  const boss = { modelData: { modelID }, battleData: { hp: 25, fullHp: 100 } } as EntityModel;
  // The steps run at 60 a second, so this is 3665 seconds, or 1:01:05. The label shows minutes and
  // seconds without the hour: 01:05.
  hud.topBar.updateBattleTime(0, 60 * 3665);
  hud.topBar.updateBattleBossModel(boss);
  // With nothing sent out of a total of zero, the marker must rest at the left end of the bar,
  // half its length from the middle, and not at an undefined place.
  EventListener.emit(BATTLE_EVENT.UPDATE_BATTLE_ENEMY_WAVE, 0, 0, 1, 3, 0);
  expect({
    time: hud.battleTimeLabel.text,
    health: hud.bossProgressBar.progress,
    markerX: hud.progressBarTip.x,
  }).toEqual({
    time: '01:05',
    health: 0.25,
    markerX: hud.waveProgressBar.node.x - hud.waveProgressBar.totalLength / 2,
  });
  expect(hud.enemyGroupIndexLabel.text).toBe(analysesCardConfig.getModelInfoByID(modelID)!.modelName);
  hud.topBar.updateBattleBossModel(null);
  // Four of eight puts the marker in the middle of the bar. The group index counts from zero, so 1
  // of 3 is shown as group 2 of 3.
  EventListener.emit(BATTLE_EVENT.UPDATE_BATTLE_ENEMY_WAVE, 8, 4, 1, 3, 0);
  expect({ group: hud.enemyGroupIndexLabel.text, markerX: hud.progressBarTip.x }).toEqual({
    group: '第2/3组',
    markerX: hud.waveProgressBar.node.x,
  });
});

test('when a boss has fallen, the bar names the waves again at once, and no marker ever covers the words', async () => {
  const { hud } = await beforeBattle();
  const boss = { modelData: { modelID: '0x00000105' }, battleData: { hp: 9, fullHp: 9 } } as EntityModel;
  // Eight of eight and a boss with full health push both markers as far as they go, the worst case
  // for the words beside them.
  EventListener.emit(BATTLE_EVENT.UPDATE_BATTLE_ENEMY_WAVE, 8, 8, 1, 2, 0);
  hud.topBar.updateBattleBossModel(boss);
  const { node: words } = hud.enemyGroupIndexLabel;
  const startOfWords = words.worldPosition.x - words.width / 2;
  for (const marker of [hud.progressBarTip, hud.bossProgressBarTip.node])
    expect(marker.worldPosition.x + marker.width / 2).toBeLessThanOrEqual(startOfWords);
  hud.topBar.updateBattleBossModel(null);
  // No new wave event is sent after the boss, so the bar must still know the last group it was
  // told.
  expect(hud.enemyGroupIndexLabel.text).toBe('第2/2组');
});

test('the bar hides no mouse that flies behind it', async () => {
  const { me, hud, battle, start } = await beforeBattle(10105);
  await start();
  // The list is read anew on each call, because mice join it while the battle runs.
  const mice = () => battle.lists.arrEnemyCommonModelList;
  await me.until(() => mice().length);
  expect(hud.topNode.opacity).toBe(255);
  const { gridOriginY, mapRowCount } = battle.grid.battleMapData;
  const y = gridOriginY + BATTLE_MAP_GRID_ITEM_HEIGHT * (mapRowCount - 1);
  // Places a mouse behind the bar by hand instead of waiting for one to fly there. The bar's
  // position is a world position and must be turned into the coordinates of the HUD node first.
  Object.assign(mice()[0]!, { position: { x: hud.node.toLocal(hud.topNode.worldPosition).x, y }, posZ: 60 });
  await me.wait(0.1);
  expect(hud.topNode.opacity).toBeLessThan(200);
});

test.each([
  ['behind the last mice', 9, '第2/2组'],
  ['between them', 5, '第1/2组'],
])('when a boss who came %s has fallen, the bar names his group', async (_when, sent, group) => {
  const { hud } = await beforeBattle();
  const boss = { modelData: { modelID: '0x00000105' }, battleData: { hp: 9, fullHp: 9 } } as EntityModel;
  EventListener.emit(BATTLE_EVENT.UPDATE_BATTLE_ENEMY_WAVE, 10, sent, 0, 2, 0);
  hud.topBar.updateBattleBossModel(boss);
  hud.topBar.updateBattleBossModel(null);
  expect(hud.enemyGroupIndexLabel.text).toBe(group);
});

// The cell offers the first award not yet taken, and its count is the award's number. With one
// taken, the second has its goal of 2 reached and is ready. With two taken, the third needs 99 and
// is shown as not ready. With all three taken, the cell disappears.
test.each([
  { taken: 1, shown: { count: 2, isReady: true } },
  { taken: 2, shown: { count: 3, isReady: false } },
  { taken: 3, shown: null, goals: [1, 2, 3] },
])('with $taken star awards taken the cell shows $shown', async ({ taken, shown, goals = [1, 2, 99] }) => {
  const propID = GAME_PROP_ID.BATTLE_SLOT;
  const awards = goals.map((maxCount, i) => ({ maxCount, awardIndex: i + 1, propID, propCount: i + 1 }));
  vi.spyOn(analysesAwardConfig, 'getStarAwardInfoListById').mockReturnValue(awards as never);
  // Answers with 1 or 0 rather than a boolean: with two taken, indexes 1 and 2 give 1 and index 3
  // gives 0.
  vi.spyOn(activityServerData, 'checkAcceptStarAward').mockImplementation((_type, _chapter, index) =>
    Number(index <= taken),
  );
  const { hud } = await beforeBattle();
  const count = hud.starAwardNode.findComponent(PropGrid)?.itemData?.propsCount;
  expect(hud.starAwardNode.active ? { count, isReady: hud.starAwardStatusNode.active } : null).toEqual(shown);
});

test('a star award that is taken on the way is not offered again in that battle', async () => {
  const { me, hud, start } = await beforeBattle(10103, 'demo', after(1, 2));
  await start();
  for (const _award of [1, 2]) {
    expect(hud.starAwardStatusNode.active).toBe(true);
    await me.tap(hud.starAwardNode.findComponent(PropGrid)!.node);
    await me.until(() => me.screens().includes('StarAwardForm'));
    // Several rows of the form have a button of this name, so the one that can be claimed is found
    // by its label.
    const claimable = me.findAll('actionBtn').find((button) => me.texts(button).includes('领取'));
    await me.tap(claimable!);
    // The award form and whatever it opened must be gone before the next round can tap the cell in
    // the battle.
    await me.finish(formMgr.closeAllForm([FormPath.BATTLE_FORM]));
    await me.wait(0.2);
  }
  expect({ isShown: hud.starAwardNode.active, isReady: hud.starAwardStatusNode.active }).toEqual({
    isShown: true,
    isReady: false,
  });
});

// A captain can leave or remove each of the three others, which makes four buttons. Any other
// member can only leave.
test.each([
  { captain: 0, buttons: ['离队', '踢出', '踢出', '踢出'] },
  { captain: 1, buttons: ['离队'] },
])('a waiting team with member $captain as its captain offers $buttons', async ({ captain, buttons }) => {
  const me = await openAs('demo');
  const team = pretendTeam(captain);
  await me.finish(formMgr.openFormPath(FormPath.BATTLE_WAIT_START_FORM));
  expect(me.findAll('leaveTeamBtn').flatMap((button) => me.texts(button))).toEqual(buttons);
  // Changing the data does not redraw the open form; the note on the next line does. One of four
  // members is then ready, so three labels still say they are waiting.
  team.arrTeamStatusList[3]!.isStartBattle = true;
  news.note('team');
  await me.wait();
  expect(me.findAll('等待开始')).toHaveLength(3);
});

test('a captain who removes somebody from a team that is gone returns to the town', async () => {
  const me = await openAs('demo');
  pretendTeam();
  const kick = vi.spyOn(teamClient, 'ApiKickTeam');
  // The call itself succeeds and the refusal is in the code, so this follows the branch for an
  // answered request, not the one for a lost connection.
  kick.mockResolvedValue({ isSucc: true, res: { code: GAME_CODE.TEAM_NOT_EXIST } });
  // Listening starts before the form opens, and the array fills up as events arrive.
  const ways = heard(FORM_EVENT.ENTER_MAIN_SCENE);
  await me.finish(formMgr.openFormPath(FormPath.BATTLE_WAIT_START_FORM));
  await me.tap('踢出');
  await me.tap('sureBtn');
  expect({ kicked: kick.mock.calls, ways }).toEqual({
    kicked: [[me.player.uin + 3, 1]],
    ways: [[ENTER_MAIN_SCENE_TYPE.END_BATTLE, 0]],
  });
});

test('leaving alone ends a run of automatic battles', async () => {
  const { me } = await beforeBattle();
  // Set by hand so that leaving has an automatic run to end; it must be back at 0 afterwards.
  battleServerData.autoBattleMapId = 10102;
  const ways = heard(FORM_EVENT.ENTER_MAIN_SCENE);
  await me.tap('退出战斗');
  expect({ ways, autoMap: battleServerData.autoBattleMapId }).toEqual({
    ways: [[ENTER_MAIN_SCENE_TYPE.LEAVE_BATTLE, 10102]],
    autoMap: 0,
  });
});
