/*
 * Checks when a running client takes over changed config tables from the hall. The client first
 * asks for the list of table ids and then loads what differs, and most tests steer these two
 * answers through the player's line. A restart is played by preparing the new answers and cutting
 * the line for a while. The tests then look at a prop that exists only in the new table, at the
 * open screens and at the battle scene. The tables and baseData are shared by the whole module, so
 * what a test changes there by hand it has to put back.
 */
import { expect, test } from 'vitest';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { analysesConfig } from '../../src/config/analysesConfig';
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import { EventListener } from '../../src/core/EventListener';
import { formMgr } from '../../src/core/formMgr';
import { baseData } from '../../src/data/baseData';
import { GAME_CODE, SCENE_BATTLE_TYPE } from '../../src/define';
import { ENTER_MAIN_SCENE_TYPE, FORM_EVENT, FormPath } from '../../src/define/client';
import { fetchMapEnemies } from '../../src/scene/battle/scenes/loadBattleMap';
import type { Session } from '../play/openAs';
import { inTown } from '../town/fixture';
import { amiss, pressStart, startPage } from './wholeGame';

const LIST = 'hall/config/GetGameConfigUniqueIdList';
const LOAD = 'hall/config/LoadGameConfigByJsonFile';
const MAP = 10101;
const DUMPLING = '0x1250f0f0';
/**
 * Undefined as long as the old table is in use, which the tests rely on to tell old from new.
 */
const nameOfDumpling = () => analysesPropConfig.getPropInfoByID(DUMPLING)?.propName;

/** The hall has one more prop from now on. */
function tellNews(me: Session): void {
  const jsonFile = 'propInfos';
  const jsonData = JSON.stringify({ ...analysesPropConfig.distPropInfos, [DUMPLING]: { propName: '新春八宝' } });
  // Only the id of propInfos changes. The others stay as the client knows them, so one table alone
  // counts as new.
  const distJsonFileUniqueIDs = { ...analysesConfig.jsonFileUniqueIDs, [jsonFile]: 'new' };
  me.line.reply(LIST, { code: GAME_CODE.SUCCESS, distJsonFileUniqueIDs });
  me.line.reply(LOAD, { code: GAME_CODE.SUCCESS, jsonFile, jsonData });
}

/** All servers start anew. */
async function restart(me: Session): Promise<void> {
  // The answers must be ready before the cut, because the client asks for the list when it comes
  // back.
  tellNews(me);
  me.line.cut(5);
  await me.wait(30);
}

const fight = () => EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, MAP);

test('after a restart of the servers, the player has their new tables, and reads no old prices', async () => {
  const { me } = await inTown();
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM));
  await restart(me);
  // The shop has been closed, since it would still show old prices, and the list was asked for
  // once, not once per line that came back.
  expect({ name: nameOfDumpling(), screens: me.screens(), calls: me.line.calls(LIST).length }).toEqual({
    name: '新春八宝',
    screens: ['TownForm'],
    calls: 1,
  });
});

// The counterpart of the test before: the same cut without new tables must leave the shop open.
test('a line that was only lost closes no screen', async () => {
  const { me } = await inTown();
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM));
  me.line.cut(5);
  await me.wait(30);
  expect(me.screens()).toContain('ShopForm');
});

test('new tables change no battle that runs, but the next one', async () => {
  const { me, town } = await inTown();
  fight();
  // A truthy intervalFrame shows that the battle is really running and not just being loaded.
  await me.until(() => town.battleBaseScene?.intervalFrame);
  const first = town.battleBaseScene;
  await restart(me);
  // Read before the next fight begins, as that is what brings the new tables.
  const during = nameOfDumpling();
  const arrive = me.line.delay(LOAD);
  fight();
  await me.wait(5);
  // While the answer is held back there must be no scene at all: the old battle is gone and the
  // new one waits for its tables.
  const isWaiting = town.battleBaseScene === null;
  arrive();
  await me.until(() => town.battleBaseScene);
  expect([during, isWaiting, town.battleBaseScene === first, nameOfDumpling()]).toEqual([
    undefined,
    true,
    false,
    '新春八宝',
  ]);
});

test('they also come when the player goes back to the town', async () => {
  const { me, town } = await inTown();
  fight();
  await me.until(() => town.battleBaseScene?.intervalFrame);
  await restart(me);
  // Leaving the battle is the moment at which the tables may change, so no second fight is needed.
  EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.LEAVE_BATTLE, MAP);
  await me.until(() => me.screens().includes('TownForm'));
  expect(nameOfDumpling()).toBe('新春八宝');
});

test('a hall that is silent when the battle ends is asked again before the next one', async () => {
  const { me, town } = await inTown();
  fight();
  await me.until(() => town.battleBaseScene?.intervalFrame);
  await restart(me);
  // The list fails just when the client leaves the battle, so it reaches the town with old tables
  // and must remember to ask again.
  me.line.fail(LIST);
  EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.LEAVE_BATTLE, MAP);
  await me.until(() => me.screens().includes('TownForm'));
  // Puts the good answers back in place of the failing one before the next fight asks.
  tellNews(me);
  fight();
  await me.until(() => town.battleBaseScene?.intervalFrame);
  expect(nameOfDumpling()).toBe('新春八宝');
});

test('a stage that was played before the restart is fought with the waves that it has now', async () => {
  const { me, town } = await inTown();
  // Fetches the enemies of the map beforehand, so that the client already holds the old waves and
  // has to replace them.
  await me.finish(fetchMapEnemies(MAP));
  const changed = { ...analysesChapterConfig.getMapEnemyInfoById(MAP)!, arrShowEnemyIDList: [] };
  me.player.world.content.edits.set(`map/${MAP}`, changed);
  await restart(me);
  fight();
  await me.until(() => town.battleBaseScene?.intervalFrame);
  expect(analysesChapterConfig.getMapEnemyInfoById(MAP)).toEqual(changed);
});

test.each([LIST, LOAD] as const)(
  'an answer to %s that is lost at the login costs nobody the new tables',
  async (route) => {
    const me = await startPage();
    const [mouse] = Object.values(analysesCardConfig.distModelInfos);
    const modelID = '0x1200ff03';
    me.player.world.content.edits.set('modelInfos', { [modelID]: { ...mouse, modelID } });
    // The edit is in place before the login, and one answer is lost on the way, so the model can
    // only arrive through a later attempt.
    me.line.lose(route);
    await pressStart(me);
    await me.until(() => !amiss(me).length);
    await me.wait(10);
    expect(analysesCardConfig.getModelInfoByID(modelID)).toBeDefined();
    // Both rows use the same model id in a shared table. If it stayed, the second row could pass
    // without loading anything.
    delete analysesCardConfig.distModelInfos[modelID];
  },
);

test('a client that goes by its own tables never asks for others', async () => {
  const { me } = await inTown();
  baseData.isUpdateConfig = false;
  await restart(me);
  // Switched back before the check, so that a failing check does not leave the flag off for
  // others.
  baseData.isUpdateConfig = true;
  expect(me.line.calls(LIST)).toEqual([]);
});
