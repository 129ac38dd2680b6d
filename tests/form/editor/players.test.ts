/** What players meet after an editor has added a map or changed a chapter. */
import { expect, test } from 'vitest';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import type { MapEnemyInfo, MapInfo } from '../../../src/config/records/chapter';
import { formMgr } from '../../../src/core/formMgr';
import { GAME_CODE, MAP_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { http } from '../../../src/net/HttpUtil';
import { logicClient } from '../../../src/net/LogicClient';
import { openAs, type Session } from '../../play/openAs';
import { loadPageAnew } from './fixture';

const ADDED = 10150;
/**
 * Gives undefined, not an empty list, for a chapter that has no stage of this type.
 */
const pointsOf = (chapterId: number) =>
  analysesChapterConfig.getChapterInfoById(chapterId)!.distMapTypes[MAP_TYPE.BASE];

/** Saves a copy of the second stage under another id. */
async function add(editor: Session, more: Partial<MapInfo> = {}): Promise<void> {
  // The extra fields come last, so a test can replace the id, the chapter or the name as well.
  const map = { ...analysesChapterConfig.getMapInfoById(10102)!, mapId: ADDED, mapName: '后院', ...more };
  expect((await editor.finish(http.ApiSaveMapInfo(map))).isSucc).toBe(true);
}

test('added maps stand clear of the other stages and of the edge, and a repeated add keeps its index', async () => {
  const editor = await openAs('editor');
  // The first id is saved a second time at the end. The chapter has ten stages of its own, so the
  // added ones must have the indices 11 to 13, with neither a 14 nor a gap.
  for (const mapId of [ADDED, ADDED + 1, ADDED + 2, ADDED]) await add(editor, { mapId });
  expect(
    analysesChapterConfig
      .getMapInfoByType(MAP_TYPE.BASE, 1)
      .slice(10)
      .map(({ index }) => index),
  ).toEqual([11, 12, 13]);
  const points = pointsOf(1)!;
  for (const point of points.slice(10)) {
    // A point is left out of its own comparison by identity; its distance of 0 would otherwise be
    // the smallest gap.
    const gaps = points.filter((other) => other !== point).map(({ x, y }) => Math.hypot(x - point.x, y - point.y));
    expect(Math.min(...gaps)).toBeGreaterThan(100);
    expect(point.x).toBeLessThan(1230);
  }
});

test('a chapter that has lost its only stage is no longer offered', async () => {
  const editor = await openAs('editor');
  await editor.finish(http.ApiSaveChapterInfo({ chapterId: 777, chapterName: '地窖', distMapTypes: {} }));
  // The stage first goes into the new chapter. The next add, without a chapter of its own, gives
  // it the one of the copied stage, which moves it away and leaves 777 with nothing to offer.
  await add(editor, { chapterId: 777 });
  expect(pointsOf(777)).toHaveLength(1);
  await add(editor);
  expect(pointsOf(777)).toBeUndefined();
});

test('a player may not begin on a map that was saved without mice', async () => {
  const me = await openAs('demo');
  const { content } = me.player.world;
  const waves = (await content.json<MapEnemyInfo>('config/game/map/10102'))!;
  // The same stage is tried without mice and then with its own waves, so the refusal can have no
  // other cause than the empty list.
  for (const [arrEnemyGroupList, code] of [
    [[], GAME_CODE.MAP_NOT_EXIST],
    [waves.arrEnemyGroupList, GAME_CODE.SUCCESS],
  ] as const) {
    // Replaces the record in the server's content; each round overwrites the one before.
    content.edits.set('map/10102', { ...waves, arrEnemyGroupList });
    expect(await me.finish(logicClient.ApiGetBattlePlayerData(10102, []))).toMatchObject({ res: { code } });
  }
});

test('the next visit shows the new name and the added map, which leads back while it has no waves', async () => {
  const editor = await openAs('editor');
  // This saves the map's entry and no waves, which is why the start of the battle fails further
  // down.
  await add(editor);
  await editor.finish(formMgr.openFormPath(FormPath.EDITOR_CHAPTER_LIST_FORM));
  await editor.type('chapterNameBox', '新灶台城');
  await editor.tap('修改');
  await editor.until(() => editor.texts().includes('修改1 成功'));

  const me = await loadPageAnew(editor);
  // The new page has its own form manager; the one imported at the top belongs to the page before.
  const page = await import('../../../src/core/formMgr');
  const chapterMap = (await me.finish(page.formMgr.openFormPath(FormPath.CHAPTER_FORM, MAP_TYPE.BASE, 1)))!;
  await me.wait(1);
  expect(me.texts('chapterNameLabel')).toEqual(['新灶台城']);
  const points = chapterMap.arrChapterMapViewList.flatMap((chapter) => chapter.arrMapPointItemList);
  // The point is looked up by the id of its map, as its place in the chapter is worked out when
  // the map is added.
  await me.tap(points.find(({ mapInfo }) => mapInfo?.mapId === ADDED)!.node);
  await me.until(() => me.texts().includes('后院'));
  await me.wait(0.5);
  await me.tap('startBattleBtn');
  // The missing waves are noticed at the start of the battle, and confirming the message must lead
  // back to the chapter instead of leaving the player in a dead scene.
  await me.until(() => me.texts().includes('战斗地图配置错误'));
  await me.wait(0.5);
  await me.tap('确定');
  await me.until(() => me.screens().includes('ChapterForm'));
  expect(me.faults()).toEqual([]);
});
