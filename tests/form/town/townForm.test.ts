/*
 * Checks the town screen: which buttons a player's progress opens, what they open in turn, how
 * dots, level, chat strip and task strip follow incoming data, and how the guide and the automatic
 * battles choose their target. `openTown` sets the player's values, opens the screen and returns
 * the session. Most tests then tap or emit an event, let time pass, and read nodes or recorded
 * calls. Recording starts only after the screens a test needs are open, because `noteOpenings`
 * stops `openFormPath` from opening anything.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import { TOWN_HOUSES } from '../../../content/tables/town';
import { countTasks } from '../../../sandbox/logic/task';
import type { Player } from '../../../sandbox/Player';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { MathUtil } from '../../../src/core/mathUtil';
import { systemTimeMgr } from '../../../src/core/systemTimeMgr';
import { baseData } from '../../../src/data/baseData';
import { battleServerData } from '../../../src/data/battleServerData';
import { cardServerData } from '../../../src/data/cardServerData';
import {
  DIST_GUIDE_MISS_LIST,
  FORM_OPEN_LIMIT_DATA,
  GUIDE_STATUE,
  guideData,
  BEGINNER_GUIDE_PROGRESS as PROGRESS,
  SINGLE_GUIDE_BATTLE_CARD_LIST,
} from '../../../src/data/guide';
import { roleServerData } from '../../../src/data/roleServerData';
import { GAME_CODE, GAME_PROP_ID, MAP_TYPE, MESSAGE_TYPE, ROLE_BASE_ID, TASK_SCRIPT_NAME } from '../../../src/define';
import { FORM_EVENT, FormPath, ROLE_TEMP_DATA_ID, SERVER_NOTIFY_CLIENT_FROM } from '../../../src/define/client';
import { assets } from '../../../src/engine';
import { mapIdOfTask } from '../../../src/form/town/currentTask';
import { logicClient } from '../../../src/net/LogicClient';
import { openAs, type Session } from '../../play/openAs';

const { COPY_CHAPTER, COPY_CHAPTER_INDEX, BEGINNER_GUIDE_PROGRESS, EXP, MAGIC_TOWER_CHAPTER_INDEX } = ROLE_BASE_ID;
const { NIGHTMARE_CHAPTER, NIGHTMARE_CHAPTER_INDEX } = ROLE_BASE_ID;

const at = (chapter: number, index: number) => ({ [COPY_CHAPTER]: chapter, [COPY_CHAPTER_INDEX]: index });

/** The screen alone, without the street that would start battles and talks by itself. */
async function openTown(values: Record<number, number> = {}, { account = 'demo', announces = false } = {}) {
  const me = await openAs(account, (player: Player) => Object.assign(player.values, values));
  // The last argument holds the features to announce. It stays empty unless a test asks for them,
  // so that no announcement gets in the way of its taps.
  await me.finish(formMgr.openFormPath(FormPath.TOWN_FORM, [], announces ? guideData.getCurrentFormOpenData() : []));
  return { me, isShown: (name: string) => me.findAll(name).length > 0 };
}

/** From now on, screens are not opened but only recorded, with their arguments. */
const noteOpenings = () => vi.spyOn(formMgr, 'openFormPath').mockResolvedValue(null).mock.calls;
/**
 * The returned array is the spy's own list and keeps growing, so a test can take it early and
 * compare it after later steps. The guide itself is not shown while this is in force.
 */
const noteGuide = () => vi.spyOn(guideData, 'show').mockResolvedValue().mock.calls;

// The spies sit on objects that all tests share. If `openFormPath` stayed replaced, the next
// `openTown` would get no screen.
afterEach(() => vi.restoreAllMocks());

test.each([
  [1, 3, ['taskNode', 'bagNode', 'setUpBtn', 'chatBtn'], ['composeNode', 'mailBtn', 'teamNode']],
  [1, 4, ['composeNode', 'firstRechargeNode'], ['shopNode']],
  [1, 6, ['shopNode'], ['friendBtn']],
  [2, 4, ['teamNode', 'mailBtn', 'cookeryNode'], ['guildNode', 'rankNode', 'eliteNode']],
])('at stage %i-%i the town shows %j and not %j', async (chapter, index, shown, hidden) => {
  const { me, isShown } = await openTown(at(chapter, index));
  // One comparison checks both lists: a missing button shortens the result, and one that should be
  // hidden is added at its end.
  expect([...shown, ...hidden].filter(isShown)).toEqual(shown);
  expect(me.faults()).toEqual([]);
});

test('a fold-out shows what is open, and the login award leaves it after eleven days', async () => {
  const { me, isShown } = await openTown(at(1, 10));
  const buttons = ['eliteNode', 'trailPassNode', 'challengeNode', 'loginAwardNode', 'wishAwardNode', 'happyAwardNode'];
  await me.tap('dailyPassNode');
  expect(buttons.filter(isShown)).toEqual(['eliteNode', 'trailPassNode']);
  // The second tap folds the row up again, which is why its two buttons are absent from the next
  // list.
  await me.tap('dailyPassNode');
  await me.tap('dailyAwardNode');
  expect(buttons.filter(isShown)).toEqual(['loginAwardNode', 'happyAwardNode']);

  roleServerData.getRoleData()!.buildTime = systemTimeMgr.systemTime - 11 * 24 * 3600;
  // No event is emitted after the change of `buildTime`, so the town has to notice by itself,
  // within about a second, that the eleven days are over.
  await me.wait(1.1);
  expect(buttons.filter(isShown)).toEqual(['happyAwardNode']);
});

test('the rows of buttons at the edges give way to the currencies, and come back', async () => {
  const { me } = await openTown(at(5, 1));
  // The opacity is read from the parent, since a whole row fades and not its single buttons.
  const seen = () => [me.find('activityNode'), me.find('shopNode')].map((node) => node.parent!.opacity);
  await me.tap('shopNode');
  await me.until(() => me.screens().includes('CurrencyView'));
  expect(seen()).toEqual([0, 0]);
  await me.tap('closeBtn');
  await me.until(() => !me.screens().includes('CurrencyView'));
  expect(seen()).toEqual([255, 255]);
});

test('buttons open their screens with their arguments', async () => {
  const { me } = await openTown(at(5, 1));
  await me.tap('dailyPassNode');
  // These values are kept as strings, but the chapter button must pass a number: '2' has to arrive
  // as 2 in the last entry below.
  roleServerData.distRoleTempDataList = { [ROLE_TEMP_DATA_ID.CHAPTER_ID]: '2', [ROLE_TEMP_DATA_ID.MAP_TYPE]: '9' };
  const opened = noteOpenings();
  const names =
    'headNode roleNode guildNode teamNode goddessNode fourMatchNode townChatNode chatBtn firstRechargeNode chapterBtn';
  for (const name of names.split(' ')) await me.tap(name);
  expect(opened).toEqual([
    [FormPath.ROLE_FORM, 0],
    [FormPath.ROLE_FORM, 1],
    [FormPath.GUILD_FORM],
    [FormPath.TEAM_FORM, MAP_TYPE.BASE],
    [FormPath.GODDESS_FORM, 1],
    [FormPath.FOUR_MATCH_FORM],
    [FormPath.CHAT_FORM],
    [FormPath.CHAT_FORM],
    [FormPath.FIRST_PAY_FROM],
    [FormPath.CHAPTER_FORM, MAP_TYPE.NIGHTMARE, 2],
  ]);
});

test('dots follow the red-dot table, also onto the toggle of a folded button', async () => {
  const { me } = await openTown();
  const dotted = () => ['taskNode', 'dailyAwardNode'].filter((name) => me.findAll('setRedDot', me.find(name)).length);
  const setDots = (...paths: string[]) => {
    // The whole table is replaced, so a second call also takes away the dots of the first. That is
    // why `taskNode` is no longer dotted after the privilege dot is set.
    baseData.distRedDotDataList = Object.fromEntries(paths.map((path) => [path, { 0: 1 }]));
    EventListener.emit(FORM_EVENT.CHECK_RED_DOT_DATA);
  };
  setDots(FormPath.TASK_FORM, FormPath.WISH_AWARD_FORM);
  expect(dotted()).toEqual(['taskNode']);
  setDots(FormPath.PRIVILEGE_FORM);
  expect(dotted()).toEqual(['dailyAwardNode']);
});

test('a dot and the role panel follow the server at once', async () => {
  const { me } = await openTown();
  const seen = () => ({
    bagDots: me.findAll('setRedDot', me.find('bagNode')).length,
    level: me.texts('roleLevelLabel'),
  });
  // `changeProps` takes differences and not totals. Giving each prop its own count with a minus
  // sign empties the bag, so that no other prop can cause the dot.
  me.player.changeProps(new Map([...me.player.props].map(([propsId, count]) => [propsId, -count])));
  me.player.setValues({ [EXP]: 5500 });
  await me.wait();
  expect(seen()).toEqual({ bagDots: 0, level: ['10 '] });
  // A single gift is enough for the dot to come back, and 7000 experience lifts the level from 10
  // to 12, without the screen being opened again.
  me.player.changeProps(new Map([[Number(PROPS.starterGift), 1]]));
  me.player.setValues({ [EXP]: 7000 });
  await me.wait();
  expect(seen()).toEqual({ bagDots: 1, level: ['12 '] });
});

test('the chat strip keeps the last five public lines, below the menu', async () => {
  const { me } = await openTown();
  // Five public lines come first and a team invitation last. The invitation, 第5句, must neither
  // appear nor push out 第0句.
  for (const [i, messageType] of [...Array(5).fill(MESSAGE_TYPE.HALL), MESSAGE_TYPE.TEAM_INVITE].entries()) {
    EventListener.emit(SERVER_NOTIFY_CLIENT_FROM.NOTIFY_MESSAGE_DATA, { messageType, message: `第${i}句` });
  }
  await me.wait();
  expect(me.texts('hallChatViewNode')).toEqual(['第0句', '第1句', '第2句', '第3句', '第4句']);
  // The tap reaches the settings button only if the strip does not cover it.
  await me.tap('设置');
  expect(me.screens()).toContain('SetupForm');
});

test("a tap on a name in the chat strip opens that player's card alone, however often it comes", async () => {
  const { me } = await openTown();
  const line = { messageType: MESSAGE_TYPE.HALL, uin: 10002, roleName: '锅铲侠', message: '早上好' };
  EventListener.emit(SERVER_NOTIFY_CLIENT_FROM.NOTIFY_MESSAGE_DATA, line);
  await me.wait();
  // Both taps start together, so the second comes before the card of the first can have opened. A
  // second card would show up as a third screen in the list.
  await Promise.all([me.tap('锅铲侠'), me.tap('锅铲侠')]);
  await me.wait(1);
  expect(me.screens()).toEqual(['TownForm', 'RoleInfoForm']);
});

test('a beginner gets his cards, and the first step even when his progress comes after the talk has ended', async () => {
  const { me, isShown } = await openTown({}, { account: 'fresh' });
  const shownRows = noteGuide();
  expect(['chapterBtn', 'fingerNode', 'guideMissNode', 'passGuideNode', 'taskGuideNode'].filter(isShown)).toEqual([]);

  await me.finish(logicClient.ApiGetBeginnerGuideAward(1));
  // Asking again is refused, so the deck compared below comes from a single award.
  const again = await me.finish(logicClient.ApiGetBeginnerGuideAward(1));
  expect(again).toMatchObject({ res: { code: GAME_CODE.AWARD_HAS_AWARDED } });
  const deck = await me.finish(
    logicClient.call('logic/battle/GetBattleRecordCardUniqueIdList', { uin: me.player.uin }),
  );
  // The deck lists unique ids, which the client's card data turns into card ids. The guide's table
  // writes those in hexadecimal, hence the conversion. A failed call gives an empty list and so
  // fails the comparison.
  const cards = (deck.isSucc ? deck.res.arrBattleRecordCardUniqueIdList! : []).map(
    (id) => cardServerData.getCardDataByUID(id)!,
  );
  expect(cards.map(({ cardId }) => MathUtil.dec2hex(cardId))).toEqual(DIST_GUIDE_MISS_LIST[5]!.arrCardIDList);

  // The check for the next step comes before the progress that it depends on. The guide must still
  // begin once the progress arrives, without a second event.
  EventListener.emit(FORM_EVENT.CHECK_NEXT_GUIDE_PROGRESS);
  await me.finish(logicClient.ApiUpdateBeginnerGuideProgress(PROGRESS.FIRST_BATTLE_GUIDE));
  await me.wait(0.5);
  expect(guideData.currentGuideStatus).toBe(GUIDE_STATUE.FORCE_GUIDE);
  // `show` is replaced here, so the step is set by hand. The tap must then ask for row 1 of the
  // table, after row 0 was asked for by the progress.
  guideData.nextGuideStep = 1;
  await me.tap('guideMissNode');
  expect(shownRows).toEqual([[DIST_GUIDE_MISS_LIST[0]], [DIST_GUIDE_MISS_LIST[1]]]);

  // The holes in the guide's dark cover lie over the buttons.
  for (const [step, name] of [[0, 'guideMissNode'] as const, [2, 'chapterBtn'] as const]) {
    // Each row finds its button by `targetNodeID` and shifts the hole by an offset. Position and
    // offset together must give the exact middle of the button, so moving a button or changing its
    // row alone breaks this.
    const { targetNodeID, contentSize } = DIST_GUIDE_MISS_LIST[step]!;
    const { x, y } = guideData.distGuideNodeDataList[targetNodeID!]!.worldPos!;
    expect({ x: x + contentSize!.offsetX, y: y + contentSize!.offsetY }).toEqual(me.find(name).seenMiddle);
  }
});

test.each([
  [true, [FormPath.TASK_FORM]],
  [false, []],
])('a new feature flies to its button; its screen exists: %s, so the guide points at %j', async (exists, prompts) => {
  const values = { ...at(1, 2), [BEGINNER_GUIDE_PROGRESS]: PROGRESS.BEGIN_TASK_GUIDE };
  const { me, isShown } = await openTown(values, { announces: true });
  const shownRows = noteGuide();
  // This answer decides between the two cases: with a screen the guide points at the button once,
  // without one it is not called at all.
  vi.spyOn(formMgr, 'hasForm').mockReturnValue(exists);
  // While the announcement is up, the button is still missing and the guide holds back, as it
  // would otherwise point at nothing.
  await me.wait(1.5);
  expect({ isAnnounced: isShown('开启任务'), hasButton: isShown('taskNode'), shownRows: shownRows.length }).toEqual({
    isAnnounced: true,
    hasButton: false,
    shownRows: 0,
  });

  // Tap and waiting run side by side, so the 0.7 is counted from the beginning of the tap and not
  // from its end.
  await Promise.all([me.tap('openFormNode'), me.wait(0.7)]);
  expect({ isAnnounced: isShown('openFormNode'), buttonOpacity: me.find('taskNode').opacity }).toEqual({
    isAnnounced: false,
    buttonOpacity: 255,
  });
  expect(shownRows).toEqual(prompts.map((formPath) => [expect.objectContaining({ formPath })]));
});

test('the guide does not point at a button that the chapter map covers', async () => {
  const { me } = await openTown({ ...at(1, 3), [BEGINNER_GUIDE_PROGRESS]: PROGRESS.BEGIN_TASK_GUIDE });
  const shownRows = noteGuide();
  vi.spyOn(formMgr, 'hasForm').mockReturnValue(true);
  const checkGuide = () => {
    EventListener.emit(FORM_EVENT.CHECK_NEXT_GUIDE_PROGRESS);
    return me.wait(0.5);
  };
  // The first check proves that the guide would point at a button in this state. Only then does
  // the unchanged count after the map has opened mean something.
  await checkGuide();
  expect(shownRows).toHaveLength(1);
  await me.tap('chapterBtn');
  await checkGuide();
  expect(me.screens()).toContain('ChapterForm');
  expect(shownRows).toHaveLength(1);
});

test('a feature in a building sends the player there', async () => {
  const { me } = await openTown(at(2, 10), { announces: true });
  const walk = vi.fn();
  // `me` serves as the owner of the listener, so that `targetOff` can remove it. Restoring the
  // mocks would not do that, because this function was registered and not spied on.
  EventListener.on(FORM_EVENT.MOVE_TO_NPC, walk, me);
  await me.tap('开启排行榜');
  EventListener.targetOff(me);
  expect(walk.mock.calls).toEqual([[TOWN_HOUSES.tower.assetName]]);
});

// Both conditions are needed: 5500 experience is level 10 and too low even with a card, while 7000
// is level 12 and enough, but only with a card.
test.each([
  [5500, 1, false],
  [7000, 1, true],
  [7000, 0, false],
])('a role with %i experience and %i rename cards is asked for a name: %s', async (exp, cards, isAsked) => {
  const { me } = await openTown({ [EXP]: exp }, { account: 'fresh' });
  me.player.changeProps(new Map([[MathUtil.hex2int(GAME_PROP_ID.ROLE_CHANGE_NAME), cards]]));
  await me.wait();
  // The cards have already reached the client when the recording starts, and the town gets about a
  // second to ask on its own.
  const opened = noteOpenings();
  vi.spyOn(formMgr, 'hasForm').mockReturnValue(true);
  await me.wait(1.1);
  expect(opened.flat().includes(FormPath.CHANGE_NAME_FORM)).toBe(isAsked);
});

test('the task strip plays the stage of the first task that a battle fulfils', async () => {
  const { me } = await openTown({ [BEGINNER_GUIDE_PROGRESS]: PROGRESS.END_GUIDE }, { account: 'fresh' });
  await me.tap('自动战斗');
  expect({ task: battleServerData.autoTaskInfo?.taskId, stage: battleServerData.autoBattleMapId }).toEqual({
    task: 1,
    stage: 10101,
  });

  // Progress moves to 2-1, so that the current stage, 10201, can be told from the first stage of
  // chapter 1, 10101.
  roleServerData.updateRoleBaseValue(at(2, 1));
  const stageOf = (taskScriptName: string, values: object) =>
    mapIdOfTask({ taskScriptName, taskScriptType: 1, scriptDesc: '', ...values });
  // In order: a stage named by the task is taken as it is; a `mapId` of 0 leads to the current
  // stage; a chapter, given as a string, leads to its first stage; a kind of map leads to 10101
  // and not to the current stage.
  expect([
    stageOf(TASK_SCRIPT_NAME.IsCollectFireCount, { mapId: 10102 }),
    stageOf(TASK_SCRIPT_NAME.IsCollectFireCount, { mapId: 0 }),
    stageOf(TASK_SCRIPT_NAME.IsKillEnemyCount, { chapterId: '1' }),
    stageOf(TASK_SCRIPT_NAME.IsPassMapTypeCount, { mapType: MAP_TYPE.BASE }),
  ]).toEqual([10102, 10201, 10101, 10101]);
});

test('the strip of a task whose stage is still closed leads to the map of its chapter', async () => {
  const { me } = await openTown(
    { ...at(1, 2), [BEGINNER_GUIDE_PROGRESS]: PROGRESS.END_TASK_GUIDE },
    { account: 'fresh' },
  );
  // Counting these two stages as won moves the strip on to a later task, while the role's progress
  // stays at 1-2 and so keeps that task's stage closed.
  for (const mapId of [10101, 10102]) countTasks(me.player, 'IsPassMapCount', { mapId });
  await me.wait(1.1);
  expect(me.texts('taskGuideNode')).toEqual(['打落叉冠大王的王冠。', '自动战斗']);
  const opened = noteOpenings();
  await me.tap('taskGuideNode');
  // The strip still reads 自动战斗, yet no automatic run may begin; `autoRun` stays null and only the
  // map of chapter 1 is asked for.
  expect({ opened, autoRun: battleServerData.autoRun }).toEqual({
    opened: [[FormPath.CHAPTER_FORM, MAP_TYPE.BASE, 1]],
    autoRun: null,
  });
});

// ---------------------------------------------------------------- the list of coming features

async function openList(values: Record<number, number>) {
  // The guide's progress is set after the spread, so it wins over a value that a caller passes for
  // it.
  const { me, isShown } = await openTown({ ...values, [BEGINNER_GUIDE_PROGRESS]: PROGRESS.END_COMPOSE_GUIDE });
  await me.finish(formMgr.openFormPath(FormPath.OPEN_GUIDE_FROM));
  return { me, isShown };
}

/** The button that begins the automatic battles of one kind of stages. */
const autoButton = (me: Session, kind: '主线' | '魔塔' | '噩梦') =>
  me.find('autoBtn', me.find(`自动完成${kind}通关战斗,免费测试`).parent!);

test('zez lists the nearest feature first, and its button points at the chapter button', async () => {
  const { me } = await openTown({ ...at(1, 4), [BEGINNER_GUIDE_PROGRESS]: PROGRESS.END_COMPOSE_GUIDE });
  await me.tap('guideMissNode');
  await me.until(() => me.screens().includes('OpenGuideForm'));
  expect(me.texts('scrollViewNode').slice(0, 2)).toEqual([expect.stringMatching(/^通关.+开启三星奖励$/), '14/15']);
  const shownRows = noteGuide();
  // The first button belongs to the nearest feature. The tap has to close the list as well, since
  // the guide could not point at a chapter button beneath it.
  await me.tap(me.findAll('gotoFormBtn')[0]!);
  expect(shownRows).toEqual([[expect.objectContaining({ targetNodeID: 'CHAPTER_BTN' })]]);
  expect(me.screens()).toEqual(['TownForm']);
});

test.each([
  [1, 10, 0],
  [2, 10, 1],
  [3, 1, 2],
])('at %i-%i the list offers %i automatic battles', async (chapter, index, count) => {
  const { me } = await openList(at(chapter, index));
  expect(me.findAll('autoBtn')).toHaveLength(count);
});

test('automatic battles begin at the last stage won; after the very last one, a question comes first', async () => {
  // Main line and tower are both finished here, so either button has to ask before it starts.
  const { me, isShown } = await openList({ ...at(10, 10), [MAGIC_TOWER_CHAPTER_INDEX]: 30 });
  const mainLine = autoButton(me, '主线');
  await me.tap(autoButton(me, '魔塔'));
  await me.until(() => isShown('魔塔已经全部通关,是否第一关开始'));
  await me.tap('取消');
  await me.tap(mainLine);
  // Neither the refused tower question nor the main line's open question may have set a stage;
  // only the confirmation does.
  expect(battleServerData.autoBattleMapId).toBe(0);
  await me.tap('确定');
  expect(battleServerData.autoBattleMapId).toBe(10201);

  // The stage is cleared first, so that the value read below can only come from the next tap. At
  // 1-2 there are stages left, and the battles begin at 10102 without a question.
  battleServerData.autoBattleMapId = 0;
  roleServerData.updateRoleBaseValue(at(1, 2));
  await me.tap(mainLine);
  expect({ stage: battleServerData.autoBattleMapId, screens: me.screens() }).toEqual({
    stage: 10102,
    screens: ['TownForm'],
  });
});

// With three floors won the run starts at the third, the last one won, and not at the fourth. With
// none won there is no such floor, and the first is taken.
test.each([
  [0, 512001],
  [3, 512003],
])('with %i floors won, the tower goes on by itself at %i', async (won, mapId) => {
  const { me } = await openList({ ...at(3, 1), [MAGIC_TOWER_CHAPTER_INDEX]: won });
  await me.tap(autoButton(me, '魔塔'));
  expect(battleServerData.autoBattleMapId).toBe(mapId);
});

test('nightmare has a progress of its own', async () => {
  // The main line stands at 3-10 and nightmare at 2-4, so a button that read the wrong progress
  // would give a different stage.
  const { me } = await openList({ ...at(3, 10), [NIGHTMARE_CHAPTER]: 2, [NIGHTMARE_CHAPTER_INDEX]: 4 });
  await me.tap(autoButton(me, '噩梦'));
  expect(battleServerData.autoBattleMapId).toBe(10214);
});

test('all pictures in announcements and explanations are there', async () => {
  const me = await openAs();
  const rows = [...FORM_OPEN_LIMIT_DATA, ...Object.values(SINGLE_GUIDE_BATTLE_CARD_LIST)];
  // A row may have one icon, several or none: `flatMap` flattens a list, and the empty array drops
  // rows without any.
  const icons = rows.flatMap(({ icon }) => icon ?? []);
  // One picture that cannot be loaded rejects the whole promise. The fixed count also notices rows
  // that lose their icon, and has to be adapted when icons are added or removed.
  await expect(me.finish(Promise.all(icons.map((icon) => assets.load(icon, 'spriteFrame'))))).resolves.toHaveLength(34);
});
