/*
 * Follows tasks, point awards, chapter stars and badges from the data to the screens: what is
 * listed and in which order, what a deed counts for, how an award is claimed, and where the guide
 * points. Most tests open a session, often straight on a tab, then tap or call logicClient and
 * compare texts with taskServerData or the player's values. The sandbox player stands for the
 * server: its changes are pushed and read after a wait, while me.line can delay or refuse chosen
 * messages. Moving the world's clock begins a new day or week.
 */
import { expect, test, vi } from 'vitest';
import { PROPS, type PropName } from '../../../content/tables/propIDs';
import { countTasks } from '../../../sandbox/logic/task';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { analysesConfig } from '../../../src/config/analysesConfig';
import { analysesPropConfig } from '../../../src/config/analysesPropConfig';
import { analysesTaskConfig } from '../../../src/config/analysesTaskConfig';
import type { TaskScript } from '../../../src/config/records/task';
import { taskTypeValue } from '../../../src/config/taskTypeValue';
import { formMgr } from '../../../src/core/formMgr';
import { BEGINNER_GUIDE_PROGRESS as PROGRESS } from '../../../src/data/guide';
import { heldCount } from '../../../src/data/items';
import { taskServerData } from '../../../src/data/taskServerData';
import {
  GAME_CODE,
  MAP_TYPE,
  PROP_FROM_TYPE,
  ROLE_BASE_ID,
  SCENE_BATTLE_TYPE,
  SHOP_TYPE_INDEX,
  TASK_STATUS,
  TASK_TYPE,
  TASK_VERIFY_TYPE,
} from '../../../src/define';
import { FormPath, RECHARGE_TAB } from '../../../src/define/client';
import { Button } from '../../../src/engine';
import { canMake } from '../../../src/form/compose/makingRules';
import examples from '../../../src/form/task/examples';
import { TASK_WAYS } from '../../../src/form/task/goTo';
import { placeOf, singleScriptOf, taskRows } from '../../../src/form/task/tasks';
import { logicClient } from '../../../src/net/LogicClient';
import { loadForTown } from '../../../src/net/playerLoading';
import { takePrizes } from '../../campaign/prizes';
import { openAs, type Session } from '../../play/openAs';
import { after } from '../../play/progress';
import { winStage } from '../../play/wins';
import { inTown } from '../../town/fixture';
import { atProgress, followUntil, progressOf } from '../guide/fixture';
import { beginBattle, endBattle, leaveResult } from '../stages/journey';
import { idOf, owning } from '../tips/dialogs';

const { COIN, TASK_ACTIVE_VALUE, WEEKLY_ACTIVE_VALUE } = ROLE_BASE_ID;

/**
 * The optional preparation runs on the player before the window opens, so the first drawing
 * already shows its values.
 */
async function onTab(label: string, prepare?: Parameters<typeof openAs>[1]) {
  const me = await openAs('demo', prepare);
  await me.finish(formMgr.openFormPath(FormPath.TASK_FORM));
  await me.tap(label, me.find('baseMenuNode'));
  return me;
}
/**
 * Daily rows are looked up with a trailing space, as their labels spell the name; names trims it
 * off for comparing.
 */
const rowOf = (me: Session, text: string) => me.find(text).parent!;
const names = (me: Session) => me.findAll('nameLabel').flatMap((node) => me.texts(node).map((name) => name.trim()));
function startNewDay({ player: { world } }: Session): void {
  // The argument is read through the fresh spy, which still passes on to the real clock. After
  // that the time is fixed at one day, 86,400 seconds, later and no longer moves.
  vi.spyOn(world, 'now').mockReturnValue(world.now() + 86_400);
}
const canTakeAll = (me: Session) => me.find('receiveAllBtn').getComponent(Button)!.interactable;

test('it opens where something waits, with the claimable first and the claimed last or gone', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.TASK_FORM));
  expect(me.texts('tabNameLabel')).toEqual(['成长任务']);
  expect(names(me).slice(0, 3)).toEqual(['长期饭票', '墙头不稳', '初出茅庐']);
  await me.tap('每日任务');
  expect(names(me)).toEqual(['每日出征', '每日强化', '每日采买', '火力全开', '物尽其用']);
  // The daily tab has no button for claiming everything, although its first task can be claimed.
  expect(me.findAll('receiveAllBtn')).toEqual([]);
});

const isInShop = (propID: string) =>
  analysesConfig.getPropFromInfoByID(propID).some(({ fromType }) => fromType === PROP_FROM_TYPE.SHOP);

/** Whether the player has, or can buy, what a task asks for besides a screen. */
const SUPPLIES: Partial<Record<string, () => boolean>> = {
  // One card recipe that can be made from what is held is enough. For the gem it is enough that
  // the shop sells one.
  IsMakeCardCount: () =>
    Object.values(analysesCardConfig.getCardComposeRule()).some((rule) => canMake(rule, heldCount)),
  IsGemInlayCount: () => isInShop(PROPS.fireGem),
};

test('on the way through two chapters, no task comes before the player can do it', async () => {
  const me = await openAs('fresh');
  await me.finish(logicClient.ApiUpdateBeginnerGuideProgress(PROGRESS.END_GUIDE));
  const early: string[] = [];
  // Stages are won in order and their prizes taken after each, so the open tasks are judged with
  // just what the player owns at that point.
  for (const map of [1, 2].flatMap((chapter) => analysesChapterConfig.getMapInfoByType(MAP_TYPE.BASE, chapter))) {
    await winStage(me, map.mapId);
    await me.wait();
    await takePrizes(me);
    const open = [TASK_TYPE.DEVELOP, TASK_TYPE.WEEKLY, TASK_TYPE.ACTIVE]
      .flatMap(taskRows)
      .filter(({ taskStatus }) => taskStatus === TASK_STATUS.ACCEPT);
    for (const task of open) {
      const place = placeOf(task, TASK_WAYS);
      const isSupplied = SUPPLIES[singleScriptOf(task)?.taskScriptName ?? '']?.() ?? true;
      // A task comes too early if it leads nowhere or its supplies are lacking. Scripts without an
      // entry in SUPPLIES count as supplied. Entries read like "1-3" and the task name, so a
      // failure tells after which stage it happened.
      if (!place || !isSupplied) early.push(`${map.chapterId}-${map.index} ${task.taskName}`);
    }
  }
  expect(early).toEqual([]);
});

test('a growth task that asks for one stage is there before anybody can have won it', async () => {
  const me = await openAs('fresh');
  const stages = Object.keys(analysesTaskConfig.getAcceptTaskByType(TASK_TYPE.DEVELOP)!).filter(
    (id) => (analysesTaskConfig.getTaskScriptById(Number(id)) as TaskScript).taskScriptName === 'IsPassMapCount',
  );
  expect(Object.keys(analysesTaskConfig.getInitTaskData(me.player.uin))).toEqual(expect.arrayContaining(stages));
  // An empty list would satisfy arrayContaining without checking anything, so at least one such
  // task is required.
  expect(stages.length).toBeGreaterThan(0);
});

test.each(['demo', 'demo2'])('%s has done the tasks whose stage he has won', async (account) => {
  const me = await openAs(account);
  // For each won stage this collects the tasks that name it and still stand at ACCEPT. Tasks with
  // a list of scripts are left out, since one stage does not settle them.
  const open = [...me.player.maps.keys()].flatMap((mapId) =>
    Object.entries(analysesTaskConfig.getTaskScriptInfos()).filter(
      ([taskId, script]) =>
        !Array.isArray(script) &&
        script.mapId === mapId &&
        taskServerData.checkTaskAwardStatus(Number(taskId)) === TASK_STATUS.ACCEPT,
    ),
  );
  expect(open).toEqual([]);
});

test('a daily task is claimed once by a double tap, and earns active points', async () => {
  const me = await onTab('每日任务');
  const coins = me.player.value(COIN);
  // The button is found once, before the taps, because the row reads 已领取 afterwards. Both taps
  // start before either is awaited, and a gain of 1000 coins shows that only one was paid.
  const claim = me.find('领取', rowOf(me, '每日出征 '));
  await Promise.all([me.tap(claim), me.tap(claim)]);
  expect(me.player.value(COIN) - coins).toBe(1000);
  expect(me.texts()).toEqual(expect.arrayContaining(['领取每日出征奖励', '日活跃度:60　周活跃度:390']));
  expect(me.texts(rowOf(me, '每日出征 '))).toContain('已领取');
  expect({ toasts: me.toasts, faults: me.faults() }).toEqual({ toasts: [], faults: [] });
});

test('all growth tasks are claimed at once, and their records go', async () => {
  const me = await onTab('成长任务');
  await me.tap('一键领取');
  for (const id of [2, 3, 4]) {
    // A claimed growth task has no record any more but still reads as AWARDED. Code that looks
    // only for the record would take it for a task that was never given.
    expect(taskServerData.checkTaskAwardStatus(id), `task ${id}`).toBe(TASK_STATUS.AWARDED);
    expect(taskServerData.getTaskDataById(id), `task ${id}`).toBeUndefined();
  }
  expect(me.screens()).toContain('AwardTipForm');
  expect(canTakeAll(me)).toBe(false);
});

test('a finished task stays until it is claimed, though a new chapter begins before the stage that it came with', async () => {
  const me = await onTab('每日任务');
  const task = analysesTaskConfig.getTaskInfoById(4)!;
  // Chapter 99 is beyond the player, so the task no longer meets its own condition for being
  // given. The change is made while the daily tab is open, so the growth list is drawn under the
  // new condition and the task stays only because it is finished.
  task.distVerifyTaskValues = { [TASK_VERIFY_TYPE.CHAPTER_INDEX]: 99 };
  await me.tap('成长任务');
  expect(names(me)).toContain(task.taskName);
  await me.tap('一键领取');
  expect(taskServerData.checkTaskAwardStatus(4)).toBe(TASK_STATUS.AWARDED);
});

test('tasks that were claimed at once are not offered again while the server has yet to tell of them', async () => {
  const me = await onTab('每周任务');
  // delay holds the message back until the returned function is called. The award window then
  // appears while the task data is still old, so the screen itself has to remember what was
  // claimed.
  const tell = me.line.delay('logic/notify/NotifyUpdateTaskAwardData');
  expect(canTakeAll(me)).toBe(true);
  await me.tap('一键领取');
  await me.until(() => me.screens().includes('AwardTipForm'));
  expect({ canTakeAll: canTakeAll(me), claimable: me.findAll('claimBtn').length }).toEqual({
    canTakeAll: false,
    claimable: 0,
  });
  // The late message must fit in with what the screen has already marked.
  tell();
  await me.wait();
  expect(me.faults()).toEqual([]);
});

test('a new level adds its tasks below those that are listed', async () => {
  // Starting from 0 experience leaves room for new tasks. After the jump to 88,000 the old names
  // must still form the beginning of the list, in the same order.
  const me = await onTab('成长任务', (player) => Object.assign(player.values, { [ROLE_BASE_ID.EXP]: 0 }));
  const [listed, count] = [names(me), taskRows(TASK_TYPE.DEVELOP).length];
  me.player.setValues({ [ROLE_BASE_ID.EXP]: 88_000 });
  await me.wait();
  expect(names(me).slice(0, listed.length)).toEqual(listed);
  expect(taskRows(TASK_TYPE.DEVELOP).length).toBeGreaterThan(count);
});

test.each([
  ['all come', false, { showsAward: true, canTakeMore: false, refusals: 0 }],
  ['the first is refused', true, { showsAward: false, canTakeMore: true, refusals: 1 }],
])('the awards for points at once: %s', async (_name, isRefused, expected) => {
  const me = await onTab('活跃奖励');
  // A refusal must cost nothing but one toast: no award window opens, and the button stays usable
  // for another try.
  if (isRefused) me.line.refuse('logic/award/RequestGetAward', GAME_CODE.AWARD_STATUS_NOT_EXIST);
  await me.tap('一键领取');
  await me.wait(0.2);
  expect({
    showsAward: me.screens().includes('AwardTipForm'),
    canTakeMore: canTakeAll(me),
    refusals: me.toasts.length,
  }).toEqual(expected);
});

test('a box of the strip claims when it can, and else tells what it holds', async () => {
  const me = await openAs('demo');
  await me.finish(examples.TaskActiveAward());
  // The search is confined to the daily strip, so the same number elsewhere in the window is not
  // hit.
  const boxOf = (points: string) => me.find(points, me.find('dailyGridNode')).parent!;
  const earned = boxOf('30');
  await me.tap(boxOf('90'));
  expect(me.screens()).toContain('GridTipsForm');
  // The tip for the box of 90 points, which is not earned yet, has to go before the box of 30 can
  // be tapped.
  formMgr.closeFormPath(FormPath.GRID_TIPS_FORM);
  await me.tap(earned);
  expect(me.screens()).toContain('AwardTipForm');
  expect(me.findAll('setRedDot', earned)).toEqual([]);
});

test('an award that is not earned leads to the daily tasks, and a task to its screen', async () => {
  const me = await onTab('活跃奖励');
  await me.tap('立即前往', rowOf(me, '每日活跃度达到90'));
  // The spy comes after the jump to the daily tasks, so its first call is the one made by the
  // task's button. It still calls through, which is why the task window really gives way.
  const open = vi.spyOn(formMgr, 'openFormPath');
  await me.tap('立即前往', rowOf(me, '每日采买 '));
  expect(open.mock.calls[0]).toEqual([FormPath.SHOP_FROM, RECHARGE_TAB]);
  expect(me.screens()).not.toContain('TaskForm');
});

test('every listed task has a target and a way', async () => {
  await openAs('demo');
  const types = [TASK_TYPE.ACTIVE, TASK_TYPE.DEVELOP, TASK_TYPE.WEEKLY];
  const tasks = types.flatMap((type) => Object.values(analysesTaskConfig.getAcceptTaskByType(type)!));
  // A task may have one script or a list; flat makes both a list, and the first script supplies
  // the target. A target of 0 counts as none.
  const targetOf = (id: number) =>
    taskTypeValue.getTaskScriptValue([analysesTaskConfig.getTaskScriptById(id)!].flat()[0]!);
  expect(tasks.filter((task) => !placeOf(task, TASK_WAYS) || !targetOf(task.taskId))).toEqual([]);
});

test('a deed redraws its row, and a week later all begins anew', async () => {
  const me = await onTab('每日任务');
  // The purchase is counted directly on the sandbox player, with no shop involved, so only the
  // pushed task data can have redrawn the row.
  countTasks(me.player, 'IsShopCount', { shopType: 3 });
  await me.wait();
  expect(me.texts(rowOf(me, '每日采买 '))).toEqual(expect.arrayContaining(['1/1', '领取']));

  const { world } = me.player;
  vi.spyOn(world, 'now').mockReturnValue(world.now() + 7 * 86_400);
  // Asking for the tasks makes the new week take effect. The points return to 0 and all five daily
  // tasks are open again, while task 1 stays awarded.
  await me.finish(logicClient.ApiGetTaskByUin(me.player.uin));
  expect({
    openTasks: me.findAll('立即前往').length,
    dailyPoints: me.player.value(TASK_ACTIVE_VALUE),
    weeklyPoints: me.player.value(WEEKLY_ACTIVE_VALUE),
  }).toEqual({ openTasks: 5, dailyPoints: 0, weeklyPoints: 0 });
  expect(taskServerData.checkTaskAwardStatus(1)).toBe(TASK_STATUS.AWARDED);
});

test('the first deed after midnight counts for the new day', async () => {
  const me = await onTab('每日任务');
  startNewDay(me);
  // Nothing asks for the tasks between midnight and the purchase. The old day must therefore be
  // cleared before the purchase is counted, or the deed would be lost with it. Of five daily
  // tasks, four then remain to be done.
  await me.finish(logicClient.ApiBuyShopProp(SHOP_TYPE_INDEX.PROP, 1, 1));
  expect(me.texts(rowOf(me, '每日采买 '))).toContain('领取');
  expect(me.findAll('立即前往')).toHaveLength(4);
});

test.each([
  ['a task', FormPath.TASK_FORM, '每周任务', 'logic/notify/NotifyUpdateTaskAwardData'],
  ['active points', FormPath.TASK_FORM, '活跃奖励', 'logic/notify/NotifyUpdateAwardStatus'],
  ['a badge', FormPath.ACHIEVE_FORM, null, 'logic/notify/NotifyUpdateBaseValue'],
  ['the day of a VIP', FormPath.VIP_FORM, null, 'logic/notify/NotifyUpdateBaseValue'],
  ['the stars of a chapter', FormPath.STAR_AWARD_FORM, null, 'logic/notify/NotifyUpdateStarAwardStatus'],
] as const)('the award for %s is shown as taken before a slow server has told so', async (_, path, tab, message) => {
  const me = await openAs('demo', (player) => player.setValues({ [TASK_ACTIVE_VALUE]: 90 }));
  me.line.manner = 'usual';
  await me.finish(loadForTown(logicClient));
  await me.finish(formMgr.openFormPath(path as string));
  if (tab) await me.tap(tab);
  // A claim label counts only if the button around it can still be pressed, so rows that are shown
  // but already taken drop out.
  const claimable = () => me.findAll('领取').filter((label) => label.parent!.getComponent(Button)?.interactable);
  const before = claimable();
  // The message is held and never released here. One button fewer can therefore only come from the
  // reply to the claim and what the screen makes of it.
  me.line.delay(message);
  await me.tap(before[0]!);
  formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
  await me.wait(1);
  expect({ claimed: before.length - claimable().length, faults: me.faults() }).toEqual({ claimed: 1, faults: [] });
});

test('a long list of tasks may come in two halves, seconds apart', async () => {
  const me = await onTab('每日任务');
  const tasks = Object.values(taskServerData.distTaskDatas);
  // Rounding up gives the odd task to the first half, so no task is left out or sent twice.
  const middle = Math.ceil(tasks.length / 2);
  for (const arrTaskDataList of [tasks.slice(0, middle), tasks.slice(middle)]) {
    me.player.push('logic/notify/NotifyTaskDataList', { arrTaskDataList });
    await me.wait(3);
  }
  // If the second push replaced the first, only the later half would be left here.
  expect(Object.values(taskServerData.distTaskDatas)).toEqual(tasks);
});

// Each use is a function that runs inside the test. firstChoice is a constant declared below this
// table, so calling it while the table is built would fail.
test.each<[what: string, prop: PropName, use: () => Promise<unknown>]>([
  ['a pepper', 'speed', () => logicClient.ApiRequestUsePropData(idOf('speed'), 1)],
  ['a gift', 'lunchBox', () => logicClient.ApiOpenGift(idOf('lunchBox'), 1)],
  ['a chest', 'chest', () => logicClient.ApiOpenChest(idOf('chest'), 1)],
  ['a chest to choose from', 'pickChest', () => logicClient.ApiOpenSelectChest(idOf('pickChest'), firstChoice())],
  ['a new name', 'rename', () => logicClient.ApiChangeRoleName('新名字')],
])('%s is a prop that was used', async (_what, prop, use) => {
  const me = await owning({ [prop]: 1, key: 9 });
  // The use is the first deed of a new day, and task 64 must stand at exactly 1 afterwards: the
  // change of day may neither swallow the use nor leave older progress in the sum.
  startNewDay(me);
  await me.finish(use());
  expect(taskServerData.getTaskDataById(64)).toMatchObject({ taskProgress: 1, complete: 1 });
});
const firstChoice = () => analysesPropConfig.getChestInfoByID(PROPS.pickChest)!.arrGiftContentList[0]!;

test('a won stage brings on the tasks that count it', async () => {
  const { me, town } = await inTown();
  const progress = () => taskServerData.getTaskDataById(98)?.taskProgress;
  const before = progress()!;
  // Here the stage is really fought and left, unlike the tests that call countTasks, so the whole
  // way from the battle to the task is covered.
  await me.finish(town.battles.addBattleScene(SCENE_BATTLE_TYPE.SINGLE, 10101));
  await beginBattle(me);
  await endBattle(me);
  await leaveResult(me);
  expect(progress()).toBe(before + 1);
});

test('what was done before the first badge counts for the second, which waits for its turn', async () => {
  const me = await openAs('demo');
  const claim = async (achieveId: number) => {
    // A refused claim still has isSucc set and carries its reason in the code, so isSucc alone
    // does not mean that the badge was given.
    const reply = await me.finish(logicClient.ApiRequestGetAchieveAward(achieveId));
    return reply.isSucc && reply.res.code;
  };
  await me.finish(logicClient.ApiGetTaskByUin(me.player.uin));
  // Both deeds are counted while the first badge is still unclaimed.
  countTasks(me.player, 'IsPassMapTypeCount', { mapType: MAP_TYPE.BASE }, 50);
  countTasks(me.player, 'IsUpgradeCount', {}, 30);
  await me.wait();
  const { taskProgress, complete } = taskServerData.getTaskDataById(98)!;
  // The 50 wins are on record, yet the task is not complete and the second badge is refused,
  // because the first has not been taken.
  expect({ taskProgress, complete, secondClaim: await claim(2) }).toEqual({
    taskProgress: 50,
    complete: 0,
    secondClaim: GAME_CODE.TASK_NOT_COMPLETE,
  });
  // The claims run one after the other. Taking the first badge completes the second from the
  // progress already recorded, with no further deed.
  expect([await claim(1), await claim(2)]).toEqual([GAME_CODE.SUCCESS, GAME_CODE.SUCCESS]);
});

test('who has won all stages of tasks is pointed at something that costs no money', async () => {
  const { me } = await inTown('fresh', (player) => {
    after(1, 10)(player);
    atProgress(PROGRESS.END_GUIDE)(player);
    player.values[ROLE_BASE_ID.EXP] = 1100;
  });
  const pointsAt = () => me.texts('taskGuideNode');
  const win = async (...mapIds: number[]) => {
    // Stage wins are only counted, not fought, which lets the test run through the chapters
    // quickly.
    for (const mapId of mapIds) countTasks(me.player, 'IsPassMapCount', { mapId });
    await me.wait(1.5);
  };
  await win(10101, 10102, 10105);
  expect(pointsAt()).toEqual(['打退漏勺元帅，守住灶台城。', '自动战斗']);
  await win(10110);
  expect(pointsAt()[0]).toContain('请柬');
  // With these stages done the guide must turn to a task of another kind, here raising any card by
  // one star.
  await win(10205, 10210, 10310, 10410, 10510, 10520, 10530);
  expect(pointsAt()).toEqual(['把任意一张卡牌升一颗星。', '立即前往']);
});

test('the guide leads into the tasks, talks, and then points at the chapters', async () => {
  const { me } = await inTown('demo', (player) => {
    after(1, 3)(player);
    atProgress(PROGRESS.BEGIN_TASK_GUIDE)(player);
  });
  await me.wait(1);
  // The stored progress and the closed guide window are both required, so that the window cannot
  // cover the button tapped next.
  const isTaught = () => progressOf(me) === PROGRESS.END_TASK_GUIDE && !me.screens().includes('BeginnerGuideForm');
  expect(await followUntil(me, isTaught)).toEqual([1, 700]);
  await me.tap('closeBtn', me.find('TaskForm'));
  await me.wait(1);
  // Guide 701 is expected only in this second stretch, after the task window has been closed.
  expect(await followUntil(me, () => me.screens().includes('ChapterForm'))).toEqual([701]);
  expect(me.faults()).toEqual([]);
});

test('an achievement gives its badge once, and opens the next of its kind', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.ACHIEVE_FORM));
  const canClaim = () => me.find('receiveBtn').getComponent(Button)!.interactable;
  expect({ progress: me.texts('progressLabel'), redDots: me.findAll('setRedDot').length }).toEqual({
    progress: ['3/3'],
    redDots: 2,
  });
  // The first claim is refused and its message confirmed with 确定. The same button must then work
  // for a second try.
  me.line.refuse('logic/award/RequestGetAchieveAward', GAME_CODE.TASK_NOT_COMPLETE);
  await me.tap('领取');
  await me.tap('确定');

  // The badge arrives as a piece of equipment, so it shows as one more entry in equips. Counting
  // starts after the refusal.
  const equips = me.player.equips.size;
  await me.tap('领取');
  formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
  expect({ newEquips: me.player.equips.size - equips, button: me.texts('receiveBtn'), canClaim: canClaim() }).toEqual({
    newEquips: 1,
    button: ['已领取'],
    canClaim: false,
  });
  // The next achievement of the kind already shows 1/3: earlier progress carries over but is not
  // enough to claim it.
  await me.tap('掌勺大厨');
  expect({ progress: me.texts('progressLabel'), canClaim: canClaim() }).toEqual({ progress: ['1/3'], canClaim: false });

  await me.tap('竞技');
  // The row is found by the description from the task table, so the test does not repeat that
  // text.
  await me.tap('立即前往', rowOf(me, analysesTaskConfig.getTaskInfoById(107)!.taskDesc));
  expect(me.screens()).toContain('RoleForm');
  expect(me.faults()).toEqual([]);
});
