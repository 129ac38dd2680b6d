/** Each window that saves: what the hall refuses is told, reaches no record, and is not lost with the window. */
import { describe, expect, test } from 'vitest';
import { FOOD_IDS } from '../../../content/cast';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { analysesConfig } from '../../../src/config/analysesConfig';
import { formMgr } from '../../../src/core/formMgr';
import { ARR_SKILL_TYPE_DATA, GAME_CODE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { fixed } from '../../../src/define/fixed';
import { logicMessageInfo } from '../../../src/dialog/connection';
import { EditBox } from '../../../src/engine';
import { device } from '../../../src/engine/headless';
import type { DraftForm } from '../../../src/form/editor/kit';
import { LOGIC_MESSAGE } from '../../../src/net/BaseClient';
import type { ApiRoute } from '../../../src/protocols';
import { LOGGED_OUT } from '../../../src/scene/town/closingTime';
import { watchPage } from '../../play/leavingPage';
import { openAs, type Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';
import { inEditor } from './fixture';
import { abandon, confirm, inActions, inData, infoOf, lastSaved, SCOUT } from './modelScreens';

const CARD = FOOD_IDS.xiaolong;
const MAP = 10102;
/** A map with groups, waves and mice. */
const FULL_MAP = 10205;

/**
 * What the shared tests need to know of a window: how to reach it, which box to change, and which
 * button sends the change over which route.
 */
interface Window {
  open(): Promise<Session>;
  box: string;
  button: string;
  route: ApiRoute;
  /** The record that other screens use. */
  cached(): unknown;
}

/** Opens a window without any other screen. */
const over = (path: string, args: () => unknown[]) => async () => {
  const me = await openAs('editor');
  // `args` is a function so that the records are looked up after the login, and not when the table
  // of windows is built.
  await me.finish(formMgr.openFormPath(path, ...(args() as never[])));
  return me;
};
/**
 * The star and skill windows take the card's record, whereas the card window takes the entry of
 * its model.
 */
const ofCard = () => [analysesCardConfig.getCardInfoByID(CARD)];

const WINDOWS: Record<string, Window> = {
  "a map's settings": {
    async open() {
      const { me } = await inEditor(MAP);
      await me.tap('编辑地图');
      return me;
    },
    box: 'initFire',
    button: '修改地图',
    route: 'hall/map/SaveMapInfo',
    cached: () => analysesChapterConfig.getMapInfoById(MAP),
  },
  "a model's entry": {
    open: over(FormPath.EDITOR_MODEL_INFO_FORM, () => [infoOf(SCOUT)]),
    box: 'modelDesc',
    button: 'editBtn',
    route: 'hall/admin/info/model/SaveModelInfo',
    cached: () => infoOf(SCOUT),
  },
  "a model's data": {
    open: () => inData(),
    box: 'hitCount',
    button: 'saveBtn',
    route: 'hall/admin/info/model/SaveModelData',
    cached: () => analysesCardConfig.getModelData(SCOUT),
  },
  'a card': {
    open: over(FormPath.EDITOR_CARD_INFO_FORM, () => [infoOf(CARD)]),
    box: 'fireCost',
    button: 'saveBtn',
    route: 'hall/admin/info/model/SaveCardInfo',
    cached: () => analysesCardConfig.getCardInfoByID(CARD),
  },
  "a card's stars": {
    open: over(FormPath.EDITOR_CARD_STAR_FORM, ofCard),
    box: 'starDesc',
    button: 'saveBtn',
    route: 'hall/admin/info/model/SaveCardStar',
    cached: () => analysesCardConfig.distCardStars[CARD],
  },
  "a card's skill": {
    open: over(FormPath.EDITOR_CARD_SKILL_FORM, ofCard),
    box: 'skillDesc',
    button: 'saveBtn',
    route: 'hall/config/SaveGameConfigByJsonFile',
    cached: () => analysesCardConfig.getCardSkillAttrsByID(CARD),
  },
  'the town': {
    async open() {
      const me = await openAs('editor');
      // The scene has to be loaded before its window opens, and a building has to be picked before
      // box `x` can be typed into.
      await analysesConfig.loadLocalTownSceneAssets(3);
      await me.finish(formMgr.openFormPath(FormPath.TOWN_SCENE_FORM));
      await me.tap('灶城大门');
      return me;
    },
    box: 'x',
    button: 'saveBtn',
    route: 'hall/map/SaveSceneMapAssets',
    cached: () => analysesConfig.getTownSceneAssetById(3),
  },
};

describe.each(Object.entries(WINDOWS))('%s', (_, { open, box, button, route, cached }) => {
  test('is told as refused, reaches no record, and stays to be saved', async () => {
    const me = await open();
    // The copy is needed because `cached()` may hand out the live record, and a later change in
    // place would alter both sides of the comparison.
    const [count, before] = [me.screens().length, structuredClone(cached())];
    await me.tap('closeBtn');
    // An untouched window goes with the first tap, without a question. This also gives the count
    // of screens expected at the end.
    expect(me.screens()).toHaveLength(count - 1);

    const again = await open();
    await again.type(box, '77');
    again.line.refuse(route, GAME_CODE.FAILED);
    await again.tap(button);
    await confirm(again, '失败');
    expect(cached()).toEqual(before);

    await again.tap('closeBtn');
    expect(again.texts()).toContain('修改还没有保存，离开后不会保留，是否离开？');
    // This tap closes the question and not the window, so what was typed has to be there still and
    // can be saved after all.
    await again.tap('closeBtn');
    expect(again.typed(box)).toBe('77');
    await again.tap(button);
    await confirm(again, '成功');
    expect(cached()).not.toEqual(before);
    // After a successful save the change counts as stored, so this tap must not raise the question
    // again.
    await again.tap('closeBtn');
    expect(again.screens()).toHaveLength(count - 1);
    expect(again.faults()).toEqual([]);
  });

  test('waits for a save that is under way, and closes only when that succeeds', async () => {
    const me = await open();
    const count = me.screens().length;
    await me.type(box, '78');
    // In the first round the save fails and the window stays, although its closing was asked for.
    // The second round types nothing: the change that survived is sent again, and now the window
    // closes by itself.
    for (const [outcome, left] of [
      ['失败', count],
      ['成功', count - 1],
    ] as const) {
      if (outcome === '失败') me.line.refuse(route, GAME_CODE.FAILED);
      const release = me.line.delay(route);
      await me.tap(button);
      await me.tap('closeBtn');
      // With the save still open, the window may neither vanish nor count as closed.
      expect(me.screens()).toHaveLength(count);
      release();
      await confirm(me, outcome);
      expect(me.screens()).toHaveLength(left);
    }
  });
});

/**
 * The wave windows need a map that has waves, hence `FULL_MAP`. Callers may tap only when the
 * enemy screen is up, which `until` makes sure of.
 */
const inWaves = async () => {
  const { me, tapCell } = await inEditor(FULL_MAP);
  await me.tap('出怪配置');
  await me.until(() => me.screens().includes('EditorMapEnemyForm'));
  return { me, tapCell };
};

/** The small windows, which close once they have saved. */
type Opener = () => Promise<Session>;
/**
 * Each entry pairs a way to the window with one change that is left unsaved, so the same question
 * can be tested for all of them.
 */
const SMALL: Record<string, [open: Opener, change: (me: Session) => Promise<unknown>]> = {
  'the ground of a cell': [
    async () => {
      const { me, tapCell } = await inEditor();
      await me.tap('修改地形');
      await tapCell(3, 2);
      return me;
    },
    (me) => me.tap(me.find('障碍', me.find('paletteNode')).parent!),
  ],
  'what stands on a cell': [
    async () => {
      const { me, tapCell } = await inEditor();
      await me.tap('修改固定卡牌');
      await tapCell(3, 2);
      return me;
    },
    async (me) => {
      await me.tap('level');
      await me.tap('3星');
    },
  ],
  'a chapter': [over(FormPath.EDITOR_CHAPTER_LIST_FORM, () => []), (me) => me.type('chapterNameBox', '新章')],
  'a new model': [over(FormPath.EDITOR_MODEL_LIST_FORM, () => []), (me) => me.type('modelName', '新老鼠')],
  "a model's attributes": [
    async () => {
      const me = await inData();
      await me.tap('attribute');
      return me;
    },
    (me) => me.tap(fixed.arrModelAttrData[0]!.desc),
  ],
  'a group': [
    async () => {
      const { me } = await inWaves();
      await me.tap('editGroupBtn');
      return me;
    },
    (me) => me.type('maxFrameLimit', '77'),
  ],
  'a wave': [
    async () => {
      const { me } = await inWaves();
      await me.tap('editWaveBtn');
      return me;
    },
    (me) => me.type('duration', '77'),
  ],
  'the mice of a wave': [
    async () => {
      const { me, tapCell } = await inWaves();
      await tapCell(9, 0);
      return me;
    },
    (me) => me.type('count', '7'),
  ],
};

/**
 * Joins the windows of both tables under their names. Later tests also take a single opener from
 * here.
 */
const openers = { ...Object.fromEntries(Object.entries(WINDOWS).map(([name, { open }]) => [name, open])) };
for (const [name, [open]] of Object.entries(SMALL)) openers[name] = open;

test.each(Object.entries(openers))('%s: looking at every box is no change that would be lost', async (_, open) => {
  const me = await open();
  const count = me.screens().length;
  // A map keeps its keys in the order in which they were added, so the last key belongs to the
  // window that was opened last.
  const window = formMgr.getComponentByUid([...formMgr.allForms.keys()].at(-1)! as never) as unknown as DraftForm;
  for (const box of window.node.findComponents(EditBox)) {
    // Typing a box's own text runs its handler without a real change. A window that marks itself
    // as changed on any input would then ask for nothing. Boxes that are hidden or disabled cannot
    // be typed into and are left out.
    if (box.enabledInHierarchy) await me.type(box.node, box.text);
  }
  await me.tap('closeBtn');
  expect(me.screens()).toHaveLength(count - 1);
});

test.each(Object.entries(SMALL))('%s: the window asks before a change goes with it', async (_, [open, change]) => {
  const me = await open();
  // Taken before the change, so that declining the question can be compared with exactly these
  // screens.
  const screens = me.screens();
  await change(me);
  await me.tap('closeBtn');
  await me.until(() => me.screens().includes('BaseTips'));
  // Here the question itself is closed, which means to stay. Only `abandon` below gives up the
  // change and lets the window go.
  await me.tap('closeBtn');
  expect(me.screens()).toEqual(screens);
  await abandon(me);
  expect(me.screens()).toHaveLength(screens.length - 1);
  expect(me.faults()).toEqual([]);
});

test('the browser asks before a reload while a window has unsaved changes', async () => {
  // Set up before anything is typed, so that the answer can be followed through all three states:
  // untouched, changed and abandoned.
  const isAsked = watchPage();
  const me = await inData();
  expect(isAsked()).toBe(false);
  await me.type('hitCount', '9');
  expect(isAsked()).toBe(true);
  // Once the change is given up, the page must stop asking, or the player could not leave without
  // a needless warning.
  await abandon(me);
  expect(isAsked()).toBe(false);
});

test.each([
  ['a model', inData, 'defenseCollisionCubeNode'],
  ['an action', inActions, 'addDefenseCollisionBtn'],
])('a changed collision box of %s goes neither with a tap on another nor with the window', async (_, open, opener) => {
  const me = await open();
  const screens = me.screens();
  await me.tap(opener);
  await me.type('topX', '99');
  // Opening another box would refill the same fields, and closing would drop them. Both ways must
  // ask first, and declining must leave the 99 in place.
  for (const way of ['addAttackCollisionBtn', 'closeBtn']) {
    await me.tap(way);
    await me.until(() => me.screens().includes('BaseTips'));
    await me.tap('closeBtn');
    expect({ screens: me.screens(), typed: me.typed('topX') }).toEqual({ screens, typed: '99' });
  }
  await me.tap('saveCollisionBtn');
  await confirm(me, '保存成功');
  // The box is saved by now, so one tap closes the window without a question.
  await me.tap('closeBtn');
  expect(me.screens()).toHaveLength(screens.length - 1);
});

// The first row is that of the map being edited. A tap on it would fill the boxes from the record
// again and lose the words just as surely as a change to another map.
test.each([MAP, 10103])('the changed words of a map go not unasked with a tap on the row of %i', async (mapId) => {
  const me = await WINDOWS["a map's settings"]!.open();
  await me.type('mapDesc', '新的描述');
  await me.tap(`${analysesChapterConfig.getMapInfoById(mapId)!.mapName}${mapId}`);
  await me.until(() => me.screens().includes('BaseTips'));
  await me.tap('closeBtn');
  expect(me.typed('mapDesc')).toBe('新的描述');
});

test('a box that is being typed outlives a save of its model from another window', async () => {
  const me = await inData();
  await me.tap('defenseCollisionCubeNode');
  await me.type('topX', '99');
  await me.tap('attribute');
  await me.tap(fixed.arrModelAttrData[0]!.desc);
  // This saves the same model from the attribute window, which then closes. The window beneath
  // gets a new record, but must not refill the box in which 99 was typed.
  await me.tap('saveBtn');
  expect({ screens: me.screens(), typed: me.typed('topX') }).toEqual({
    screens: ['EditorModelScriptForm'],
    typed: '99',
  });
  await me.tap('saveCollisionBtn');
  await confirm(me, '保存成功');
  // The later save has to carry the typed box, and its value is read from what was sent last.
  expect(lastSaved(me).defenseCollisionCube!.top.x).toBe(99);
});

test('what is typed while the settings of a map are being saved stays to be saved', async () => {
  const me = await WINDOWS["a map's settings"]!.open();
  await me.type('initFire', '77');
  // The save leaves with the cost only. Everything below is typed or picked while its reply is
  // outstanding.
  const release = me.line.delay('hall/map/SaveMapInfo');
  await me.tap('修改地图');
  await me.type('mapDesc', '新的描述');
  await me.tap('chapterId');
  await me.tap('烤炉高原');
  release();
  await confirm(me, '成功');
  // The description typed meanwhile must survive the reply. The chapter label does not show the
  // one tapped during the save, so that pick was not taken.
  expect({
    initFire: me.typed('initFire'),
    mapDesc: me.typed('mapDesc'),
    chapter: me.texts('mapChapterLabel'),
  }).toEqual({ initFire: '77', mapDesc: '新的描述', chapter: ['灶台城'] });
  await abandon(me);
  // Abandoning gives up only the description; the 77 had already been saved and stays in the
  // record.
  expect(analysesChapterConfig.getMapInfoById(MAP)).toMatchObject({ initFire: 77 });
});

test('attributes that are changed while others are being saved do not go with the window', async () => {
  const me = await openers["a model's attributes"]!();
  const [one, other] = fixed.arrModelAttrData;
  await me.tap(one!.desc);
  const release = me.line.delay('hall/admin/info/model/SaveModelData');
  await me.tap('saveBtn');
  // The second attribute is not part of the save that is under way. This window closes once it has
  // saved, and would take the new tick with it unless it asked first.
  await me.tap(other!.desc);
  release();
  await confirm(me, '修改还没有保存');
  expect(me.screens()).toEqual(['EditorModelScriptForm']);
});

test('what is typed for a model outlives the upkeep of all models', async () => {
  const me = await openers['a new model']!();
  // The upkeep begins by fetching the data of the models. Holding this back lets the name be typed
  // in the middle of it.
  const release = me.line.delay('hall/admin/info/model/GetModelData');
  await me.tap('refreshAllMapHashValueBtn');
  await me.type('modelName', '新老鼠');
  release();
  await me.wait(3);
  // Whatever the upkeep refreshes when it goes on, the name in the box must not be replaced by it.
  expect(me.typed('modelName')).toBe('新老鼠');
  await abandon(me);
});

test.each<[string, (me: Session) => Promise<unknown>]>([
  [
    'a deleted box',
    async (me) => {
      await me.tap('addDefenseCollisionBtn');
      await me.type('topX', '99');
      await me.tap('saveCollisionBtn');
      await confirm(me, '保存成功');
      // The box is deleted only after it was saved, so the deletion is a change of its own that
      // reaches the hall without the button that saves the action.
      await me.tap('deleteCollisionBtn');
      await me.tap('sureBtn');
    },
  ],
  [
    'counted frames',
    async (me) => {
      // A frame count of 3 is saved first, so that counting anew starts from a stored action and
      // not from an open edit.
      await me.type('totalFrame', '3');
      await me.tap('saveModelActionBtn');
      await confirm(me, '保存成功');
      await me.tap('refreshAllTotalFrameBtn');
    },
  ],
])('%s of an action that the hall has taken is no change any more', async (_name, change) => {
  const me = await inActions();
  await change(me);
  await confirm(me, '保存成功');
  await me.tap('closeBtn');
  // A single tap was enough to close the window. A question would have kept it on the list of
  // screens.
  expect(me.screens()).toEqual(['EditorModelScriptForm']);
});

test('what is typed for a new model goes not unasked with a tap in the list or on the menu', async () => {
  const me = await openers['a new model']!();
  await me.type('modelName', '新老鼠');
  // One way picks another model in the list, the other a kind of model on the menu. Both would
  // fill the form anew.
  for (const way of ['小火炉', '老鼠']) {
    await me.tap(way);
    await me.until(() => me.screens().includes('BaseTips'));
    await me.tap('closeBtn');
    expect(me.typed('modelName')).toBe('新老鼠');
  }
});

test("a card's skill type that was saved is no change of the card any more, and its other changes still are", async () => {
  const me = await over(FormPath.EDITOR_CARD_INFO_FORM, () => [infoOf(CARD)])();
  // Goes through the skill window and back to the card window, which stays open below. This window
  // must learn of the saved type without taking it for an edit of its own.
  const saveSkillType = async (type: string) => {
    await me.tap('skillBtn');
    await me.tap('skillType');
    await me.tap(type);
    await me.tap('saveBtn');
    await confirm(me, '保存成功');
    await me.tap('closeBtn');
    expect(me.screens()).toEqual(['EditorCardInfoForm']);
  };
  // Both types differ from the present one and from each other, so each of the two saves really
  // changes the card.
  const [one, other] = ARR_SKILL_TYPE_DATA.filter(
    ({ skillType }) => skillType !== analysesCardConfig.getCardInfoByID(CARD)!.skillType,
  );
  await me.type('fireCost', '77');
  await saveSkillType(one!.label);
  await me.tap('closeBtn');
  // The question is due to the cost of 77, which the save of the skill type did not send.
  await me.until(() => me.screens().includes('BaseTips'));
  await me.tap('closeBtn');
  await me.tap('saveBtn');
  await confirm(me, '保存成功');
  await saveSkillType(other!.label);
  // Cost and type are both saved now, so no question holds the window back and no screen is left.
  await me.tap('closeBtn');
  expect(me.screens()).toEqual([]);
});

test('an action that was changed goes neither with a tap on another one nor with the window', async () => {
  const me = await inData();
  await me.tap('编辑动作');
  await me.type('speedY', '4');
  // The other action would fill the same boxes. Declining keeps WALK1 with its typed speed, while
  // agreeing on the second attempt moves on to DIE1.
  await me.tap('DIE1[2]');
  await me.until(() => me.screens().includes('BaseTips'));
  await me.tap('closeBtn');
  expect({ actionName: me.typed('actionName'), speedY: me.typed('speedY') }).toEqual({
    actionName: 'WALK1',
    speedY: '4',
  });
  await me.tap('DIE1[2]');
  await confirm(me, '修改还没有保存');
  expect(me.typed('actionName')).toBe('DIE1');
});

test('what was typed can still be copied when the session ends, also by a login elsewhere', async () => {
  const me = await WINDOWS["a map's settings"]!.open();
  const isAsked = watchPage();
  await me.type('mapDesc', '写了一下午');
  // The session ends on the client's side first. The window has to stay open with its text, and a
  // reload must still raise the question.
  logicMessageInfo(LOGIC_MESSAGE.LOGIN_AGAIN, '');
  await confirm(me, '重新登录');
  expect({ mapDesc: me.typed('mapDesc'), isAsked: isAsked() }).toEqual({ mapDesc: '写了一下午', isAsked: true });

  me.player.push('logic/notify/NotifyKickAccount', {});
  await confirm(me, LOGGED_OUT);
  // The welcome screen arrives, but the editor window stays next to it. The names are sorted so
  // that the order of opening does not matter.
  expect({ screens: me.screens().sort(), mapDesc: me.typed('mapDesc') }).toEqual({
    screens: ['EditorMapForm', 'WelcomeForm'],
    mapDesc: '写了一下午',
  });
  // Giving up the words removes the last thing that kept the editor open.
  await abandon(me);
  expect(me.screens()).toEqual(['WelcomeForm']);
});

test("the town's unsaved layout lies before the welcome screen", async () => {
  // Starts from the town itself, where a logout would clear the screens, and not from a window
  // opened on its own.
  const { me } = await inTown('editor');
  await analysesConfig.loadLocalTownSceneAssets(3);
  await me.finish(formMgr.openFormPath(FormPath.TOWN_SCENE_FORM));
  await me.tap('灶城大门');
  await me.type('x', '77');
  me.player.push('logic/notify/NotifyKickAccount', {});
  await confirm(me, LOGGED_OUT);
  // The layout window survives the logout because of the 77, and goes once this is abandoned.
  expect(me.screens().sort()).toEqual(['TownSceneForm', 'WelcomeForm']);
  await abandon(me);
  expect(me.screens()).toEqual(['WelcomeForm']);
});

test('whoever is logged out in the middle of a sentence can copy it', async () => {
  const me = await WINDOWS["a map's settings"]!.open();
  await me.tap('mapDesc');
  // The text is put into the open entry of the device and not confirmed, so the form has not
  // received it when the logout comes. It must be taken over before the entry closes.
  device().textEntry!.replace('老鼠从下水道');
  me.player.push('logic/notify/NotifyKickAccount', {});
  await confirm(me, LOGGED_OUT);
  expect({ screens: me.screens().sort(), mapDesc: me.typed('mapDesc') }).toEqual({
    screens: ['EditorMapForm', 'WelcomeForm'],
    mapDesc: '老鼠从下水道',
  });
});
