/*
 * Opens the campaign map and its chapter picker in a headless session and checks what they show,
 * remember and save. The map is a strip of chapters, each 1280 wide, drawn by four views that are
 * handed on from chapter to chapter while scrolling. Most lookups start from a stage's point on
 * the strip or from the marked rows of the picker. Spies on shared config, asset and device
 * objects are removed when a test finishes, because later tests use the same objects.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { passMaps } from '../../../sandbox/logic/map';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { analysesConfig } from '../../../src/config/analysesConfig';
import type { ChapterInfo } from '../../../src/config/records/chapter';
import { formMgr } from '../../../src/core/formMgr';
import { roleServerData } from '../../../src/data/roleServerData';
import { MAP_TYPE, ROLE_BASE_ID } from '../../../src/define';
import { FormPath, SCENE_MAP_TYPE } from '../../../src/define/client';
import { assets, type Node, Sprite, SpriteFrame, view } from '../../../src/engine';
import { device, tap, wheel } from '../../../src/engine/headless';
import type { ChapterForm } from '../../../src/form/chapter/ChapterForm';
import { openAs, type Session } from '../../play/openAs';
import { onMap, openMap, pointOf } from './fixture';

const { BASE, NIGHTMARE, HELL } = MAP_TYPE;
const SAVE = 'logic/game/UpdateRoleTempDataById';

/**
 * A star counts as lit by the picture it shows, so renaming that picture would make every star
 * look unlit.
 */
const isLit = (star: Node) => star.getComponent(Sprite)!.frame!.path.endsWith('small_star');
const chaptersOf = (form: ChapterForm) => form.arrChapterMapViewList.map(({ chapterInfo }) => chapterInfo?.chapterId);

/** The maps whose stars are moving. */
async function bobbing(me: Session, mapIds: number[]): Promise<number[]> {
  // Reads the height of one star per map. Two readings 0.1 apart differ only where the star is in
  // motion.
  const heights = () => mapIds.map((mapId) => pointOf(me, mapId).child('StarCountNode')!.children[1]!.y);
  const before = heights();
  await me.wait(0.1);
  return mapIds.filter((_, i) => heights()[i] !== before[i]);
}

async function scroll(me: Session, chapters: number): Promise<void> {
  // One chapter is 1280 wide, so -1 wheels by -1280, which is one chapter back.
  wheel(me.find('chapterScrollView'), chapters * 1280);
  await me.wait();
}

/** Makes a campaign of ten chapters, all with the picture and the stages of the first one. */
function tenChapters(): void {
  const ids = Array.from({ length: 10 }, (_, i) => i + 1);
  const asset = { sceneMapType: SCENE_MAP_TYPE.MIDDLE, assetType: 0, assetName: 'chapter_1' };
  // The position is the centre of the picture: chapter 1 lies at 640 and chapter 10 at 12160, so
  // the strip ends at 12800.
  const assets = Object.fromEntries(ids.map((id) => [id, [{ ...asset, pos: { x: id * 1280 - 640, y: 360 } }]]));
  const first = analysesChapterConfig.getChapterInfoById(1)!;
  analysesConfig.distSceneMapAssets[1] = { sceneMapId: 1, width: 0, height: 720, assets };
  // The first spy turns loading into a no-op, so the assets set above stay in place. The second
  // knows chapters 1 to 10 and gives undefined for others, such as 11.
  const spies = [
    vi.spyOn(analysesConfig, 'loadLocalSceneMapAssets').mockResolvedValue(),
    vi
      .spyOn(analysesChapterConfig, 'getChapterInfoById')
      .mockImplementation((chapterId) => (ids.includes(chapterId) ? { ...first, chapterId } : undefined)),
  ];
  onTestFinished(() => {
    for (const spy of spies) spy.mockRestore();
  });
}

test('points show the stars won, what is locked, and what the next stage opens', async () => {
  const { me } = await onMap();
  const starsAt = (mapId: number) => me.findAll('StarNode', pointOf(me, mapId)).map(isLit);
  // Stage 10103 has two of three stars, 10110 is open with none won, and the locked 10201 has no
  // star nodes at all.
  expect([10103, 10110, 10201].map(starsAt)).toEqual([[true, true, false], [false, false, false], []]);
  expect([10110, 10201].map((id) => me.find('MapBtn', pointOf(me, id)).getComponent(Sprite)!.grey)).toEqual([
    false,
    true,
  ]);
  // Equal lists mean that no other point on the whole strip carries a text.
  expect(me.texts('chapterScrollView')).toEqual(me.texts(pointOf(me, 10110)));
  expect(me.texts(pointOf(me, 10110))).toEqual(['开启精英挑战']);
  expect(await bobbing(me, [10109, 10110, 10201])).toEqual([10110]);
  expect(me.texts()).toEqual(expect.arrayContaining(['灶台城', '普通模式', '22/30', '27']));

  me.player.setValues({ [ROLE_BASE_ID.PASS_VITALITY]: 7 });
  await me.wait();
  expect(me.texts('passVitalityLabel')).toEqual(['7']);
  expect(me.faults()).toEqual([]);
});

test('after a whole chapter the next one begins', async () => {
  const { me } = await onMap((player) => passMaps(player, BASE, Array(10).fill(1)));
  expect(await bobbing(me, [10110, 10201, 10202])).toEqual([10201]);
});

// Four views cover two chapters before the chosen one and one after it, as far as there are any.
// Chapter 3 starts at 2 * 1280 = 2560. Chapter 10 would start at 11520, but the strip stops where
// its end meets the edge of the view. Chapter 11 does not exist, so the map opens at the
// beginning.
test.each([
  [3, [1, 2, 3, 4], 2560],
  [5, [3, 4, 5, 6], 5120],
  [10, [7, 8, 9, 10], 12800 - view.width],
  [11, [1, 2, 3, 4], 0],
])('opened on chapter %i of ten, the views show %j', async (chapterId, shown, leftEdge) => {
  const me = await openAs('demo');
  tenChapters();
  const form = await openMap(me, BASE, chapterId);
  expect(chaptersOf(form)).toEqual(shown);
  // The position of the content is counted from the middle of the view. With a width of 1280, an x
  // of -3200 gives 3200 - 640 = 2560.
  expect(-form.chapterScrollView.content!.x - view.width / 2).toBe(leftEdge);
});

test('scrolling hands the views on without waiting for the server, also in a leap', async () => {
  const me = await openAs('demo');
  tenChapters();
  const form = await openMap(me, BASE, 3);
  // The answer to the first save never comes, so views that waited for it would still show the old
  // chapters.
  me.line.lose(SAVE);
  await scroll(me, 1);
  // Only the view of chapter 2 moves on, to chapter 5. The others keep their pictures, so the
  // order of the list need not follow the strip.
  expect(chaptersOf(form)).toEqual([1, 5, 3, 4]);
  await scroll(me, -1);
  expect(chaptersOf(form)).toEqual([1, 2, 3, 4]);
  await scroll(me, 5);
  // After a leap only the chapter in sight and its two neighbours are certain. What the fourth
  // view holds is left open.
  expect(chaptersOf(form)).toEqual(expect.arrayContaining([7, 8, 9]));
  // Each scroll saves the chapter it reaches, as a string: 3 + 1, 4 - 1 and 3 + 5.
  expect(me.line.calls(SAVE).map(({ value }) => value)).toEqual(['4', '3', '8']);
});

test('only chapters in sight or beside it take memory, and those beside it are decoded first', async () => {
  const me = await openAs('demo');
  tenChapters();
  const form = await openMap(me, BASE, 5);
  const drawn = () =>
    form.arrChapterMapViewList
      .filter(({ node }) => node.getComponent(Sprite)!.enabled)
      .map(({ chapterInfo }) => chapterInfo!.chapterId);
  // A promise from prepare stands for a picture still being decoded, and null for one that is
  // ready.
  const decoding = vi.spyOn(SpriteFrame.prototype, 'prepare').mockResolvedValue(null);
  onTestFinished(() => decoding.mockRestore());
  await me.wait();
  // Chapters 5 and 6 are in sight and drawn at once. Chapter 4 waits for its decoding, and chapter
  // 3 has a view but stays undrawn even afterwards.
  expect(drawn()).toEqual([5, 6]);
  decoding.mockReturnValue(null);
  await me.wait();
  expect(drawn()).toEqual([4, 5, 6]);
});

test('pictures that the line has lost come soon after it is back, each to its own chapter', async () => {
  const backend = device();
  // The real reader is kept before the spy replaces it, or the replacement would call itself
  // without end.
  const read = backend.readPicture.bind(backend);
  let isGone = true;
  // Pictures read by earlier tests would be served from this store and never reach the failing
  // reader.
  (Reflect.get(assets, 'pictures') as Map<string, unknown>).clear();
  const reading = vi.spyOn(backend, 'readPicture').mockImplementation(async (url) => {
    if (isGone && url.includes('chapter/chapter_')) throw new TypeError('Failed to fetch');
    return read(url);
  });
  onTestFinished(() => reading.mockRestore());
  const { me, form } = await onMap();
  // The views change chapters while the pictures are missing. A late picture must therefore go to
  // the chapter a view shows now, not to the one it showed when the reading failed.
  await scroll(me, 3);
  isGone = false;
  await me.wait(5);
  const shown = form.arrChapterMapViewList.map(({ node }) => node.getComponent(Sprite)!.frame?.path);
  expect(shown).toEqual(chaptersOf(form).map((chapterId) => `image/chapter/chapter_${chapterId}`));
});

test('the strip ends with the last chapter, which is named and remembered', async () => {
  const { me } = await onMap();
  // Five chapters on from the first would lie beyond the end, so this also proves that the strip
  // stops there.
  await scroll(me, 5);
  expect(me.texts()).toEqual(expect.arrayContaining(['米山', '0/30']));
  expect(roleServerData.getChosenChapter()).toEqual({ mapType: BASE, chapterId: 5 });
  await me.tap(pointOf(me, 10510));
  expect(me.texts('battleMapNameLabel')).toEqual(['米山之巅']);
});

test('on a wide screen the strip reaches from edge to edge', async () => {
  const me = await openAs('demo');
  const { width, height } = view;
  // The view is made wider than one chapter of 1280, so a single picture cannot fill it.
  view.resize(1800, height);
  onTestFinished(() => view.resize(width, height));
  const form = await openMap(me);
  const [first, last] = form.arrChapterMapViewList.map(({ node }) => node);
  expect({ leftEdge: first!.worldPosition.x - 640, width: first!.parent!.parent!.width }).toEqual({
    leftEdge: 0,
    width: 1800,
  });
  await scroll(me, 5);
  // Half a picture is 640, so this is the right edge of the last chapter, which must meet the
  // right edge of the screen.
  expect(last!.worldPosition.x + 640).toBe(1800);
});

test('the picker changes type and chapter under itself, and both are remembered', async () => {
  const { me } = await onMap();
  await me.tap('mapTypeBtn');
  const chosen = () => me.findAll('selectNode').map((frame) => me.texts(frame.parent!).join(' '));
  // The search is limited to the picker, because the map underneath shows some of the same words.
  const pick = (text: string) => me.tap(text, me.find('GameChapterForm'));
  expect(chosen()).toEqual(['普通模式', '灶台城 22/30']);

  // Picking what is already chosen must send nothing to the server.
  await pick('普通模式');
  expect(me.line.calls(SAVE)).toEqual([]);
  await pick('噩梦模式');
  expect(chosen()).toEqual(['噩梦模式', '灶台城 5/30']);
  expect(await bobbing(me, [10113, 10120])).toEqual([10113]);
  expect(me.texts('chapterScrollView')).toEqual([]);

  await pick('烤炉高原');
  expect(roleServerData.getChosenChapter()).toEqual({ mapType: NIGHTMARE, chapterId: 2 });
  // The choice is shown even though the server refuses to remember it, and the refusal must not
  // surface as a fault.
  me.line.refuse(SAVE);
  await pick('地狱模式');
  expect(chosen()).toEqual(['地狱模式', '烤炉高原 0/30']);
  expect(me.texts('mapTypeBtn')).toEqual(['烤炉高原', '地狱模式']);
  expect(me.faults()).toEqual([]);
});

test('the picker marks the chapter to which another type has taken the map', async () => {
  const { me, form } = await onMap();
  // The map starts on chapter 2, so the change of type moves it to another chapter, and a picker
  // that kept its own idea would mark the wrong row.
  form.initChapterMapData(BASE, 2);
  await me.tap('mapTypeBtn');
  await me.tap('噩梦模式', me.find('GameChapterForm'));
  const marked = me.findAll('selectNode', me.find('chapterListNode')).map((frame) => me.texts(frame.parent!)[0]);
  expect({ title: me.texts('mapTypeBtn'), marked }).toEqual({ title: ['灶台城', '噩梦模式'], marked: ['灶台城'] });
});

test('an editor moves a point in all three types, over what a colleague has saved, or is told that he has not', async () => {
  expect((await onMap()).me.texts()).not.toContain('编辑地图位置');
  const me = await openAs('editor');
  await openMap(me);
  const { content } = me.player.world;
  // The table is read anew at each call, so the checks see what has been saved since.
  const stored = () => content.table<ChapterInfo>('chapters');
  // Some halls leave out the list of stages as long as it is empty.
  const added = { chapterId: 778, chapterName: '地窖' };
  // Both changes are made after the editor has opened his map. His saving must keep them, so it
  // cannot simply write back the chapters he loaded.
  content.saveRecords('chapters', { 2: { ...stored()[2], chapterName: '同事改的' }, 778: added });
  await me.tap('editorBtn');
  await me.tap(pointOf(me, 10102));

  // The first tap took up the point, and this one on the ground puts it down and saves.
  tap({ x: 700, y: 60 });
  await me.until(() => me.toasts.includes('保存成功'), 1);
  // Index 1 is the second stage of the chapter: one move of 10102 has to change the same place in
  // all three types.
  for (const type of [BASE, NIGHTMARE, HELL])
    expect(stored()[1]!.distMapTypes[type]![1]).toMatchObject({ x: 700, y: 60 });
  expect(stored()[2]!.chapterName).toBe('同事改的');

  await me.finish(formMgr.getComponentByUid(FormPath.CHAPTER_FORM)!.initForm(NIGHTMARE, 1));
  await me.tap(pointOf(me, 10112));
  tap({ x: 500, y: 60 });
  // The toast of the first saving may still be listed, so this waits for the stored value to leave
  // 700 instead.
  await me.until(() => stored()[1]!.distMapTypes[BASE]![1]!.x !== 700, 1);
  for (const type of [BASE, NIGHTMARE, HELL])
    expect(stored()[1]!.distMapTypes[type]![1]).toMatchObject({ x: 500, y: 60 });
  await me.finish(formMgr.getComponentByUid(FormPath.CHAPTER_FORM)!.initForm(BASE, 1));
  await me.tap(pointOf(me, 10102));

  me.line.refuse('hall/config/SaveGameConfigByJsonFile');
  tap({ x: 600, y: 60 });
  await me.until(() => me.texts().includes('保存失败'), 1);
  // The point goes back from 600 to 500, the last place that was saved.
  expect(pointOf(me, 10102).worldPosition).toMatchObject({ x: 500, y: 60 });
  expect(me.screens()).not.toContain('MapStartForm');
});

test('the picker of a long campaign opens on the chosen chapter, and marks no second one', async () => {
  const me = await openAs('demo');
  const [first] = analysesChapterConfig.getChapterInfoByType(BASE);
  const chapters = Array.from({ length: 10 }, (_, i) => ({ ...first!, chapterId: i + 1, chapterName: `第${i + 1}章` }));
  const spy = vi.spyOn(analysesChapterConfig, 'getChapterInfoByType').mockReturnValue(chapters);
  onTestFinished(() => spy.mockRestore());
  // The picker is opened directly with a type and a chapter, without a map underneath.
  await me.finish(formMgr.openFormPath(FormPath.GAME_CHAPTER_FORM, BASE, 10));
  const list = me.find('chapterListNode');
  const marked = () => me.findAll('selectNode', list).map((frame) => me.texts(frame.parent!)[0]);
  expect(marked()).toEqual(['第10章']);
  await me.tap('第9章');
  expect(marked()).toEqual(['第9章']);
  // The list is wheeled far one way, chapter 2 is picked there, and the list is wheeled back.
  // Chapter 9 is then in sight but no longer chosen, so a row that kept its old mark would show up
  // here.
  for (const way of [-1, 1]) {
    wheel(list, way * 4000);
    await me.wait(1);
    if (way < 0) await me.tap('第2章');
  }
  expect(me.texts(list)).toContain('第9章');
  expect(marked()).toEqual([]);
});

test('the picker offers no chapter for which the map has no place', async () => {
  const { me } = await onMap();
  const [first] = analysesChapterConfig.getChapterInfoByType(BASE);
  // Chapter 6 has a record but no picture on the strip, so the picker must leave it out and list
  // the first chapter alone.
  const added = { ...first!, chapterId: 6, chapterName: '地窖' };
  const spy = vi.spyOn(analysesChapterConfig, 'getChapterInfoByType').mockReturnValue([first!, added]);
  onTestFinished(() => spy.mockRestore());
  await me.tap('mapTypeBtn');
  expect(me.texts('chapterListNode')).toEqual(['灶台城', '22/30']);
});
