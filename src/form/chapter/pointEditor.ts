/** Moves the points of the chapter map. This is a tool for people who make maps. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { ChapterInfo, MapInfo } from '../../config/records/chapter';
import { completeTable } from '../../config/tableShapes';
import { GAME_CODE, MAP_TYPE } from '../../define';
import { baseTips } from '../../dialog/messageBox';
import { slideTips } from '../../dialog/slideTips';
import type { Point } from '../../engine';
import { http } from '../../net/HttpUtil';
import type { ChapterMapView } from './ChapterMapView';

type Chapters = Record<number, ChapterInfo>;

/** The latest save. Each save waits for the one before, because it reads the file that was written then. */
let lastSave: Promise<unknown> = Promise.resolve();

const pointOf = (chapter: ChapterInfo | null | undefined, { mapType, mapId }: MapInfo) =>
  chapter?.distMapTypes[mapType]?.find((point) => point.mapId === mapId);

/** Moves a stage to the place where the screen was touched, as soon as the hall server has saved it. */
export async function movePoint(view: ChapterMapView, map: MapInfo, touch: Point): Promise<void> {
  const { chapterInfo, node } = view;
  if (!pointOf(chapterInfo, map)) return;
  const { x, y } = node.toLocal(touch);
  const place = { x: Math.floor(x + node.width / 2), y: Math.floor(y + node.height / 2) };
  const saving = Promise.allSettled([lastSave]).then(() => savePoint(map, place));
  lastSave = saving;
  const chapter = await saving;
  if (!chapter) return void baseTips.openView('保存失败');
  analysesChapterConfig.updateChapterInfo(chapter);
  if (view.isValid && view.chapterInfo?.chapterId === chapter.chapterId) view.updateMapItemPosition(chapter, map);
  slideTips.addTips('保存成功');
}

/** Reads the file anew before it is written, since a colleague may have changed it. Returns the changed chapter. */
async function savePoint(map: MapInfo, place: Point): Promise<ChapterInfo | null> {
  const told = await http.askForTable('chapters');
  const chapters = (
    told === undefined
      ? structuredClone(analysesChapterConfig.distChapterInfos)
      : told && completeTable('chapters', told)
  ) as Chapters | null;
  const point = pointOf(chapters?.[map.chapterId], map);
  if (!chapters || !point) return null;
  // The point of the normal map type has to move too, because the other types follow it.
  const { distMapTypes } = chapters[map.chapterId]!;
  const leader = distMapTypes[MAP_TYPE.BASE]?.[distMapTypes[map.mapType]!.indexOf(point)];
  for (const moved of [point, leader]) if (moved) Object.assign(moved, place);
  for (const chapter of Object.values(chapters)) followNormalPoints(chapter);
  const code = await http.ApiSaveGameConfigByJsonFile('chapters', JSON.stringify(chapters, null, '\t'));
  return code === GAME_CODE.SUCCESS ? chapters[map.chapterId]! : null;
}

/** Moves the points of the nightmare and hell types to the normal ones, since all types share one picture. */
function followNormalPoints({ distMapTypes }: ChapterInfo): void {
  const { [MAP_TYPE.BASE]: normal, [MAP_TYPE.NIGHTMARE]: nightmare, [MAP_TYPE.HELL]: hell } = distMapTypes;
  if (!normal || !nightmare || !hell) return;
  normal.forEach(({ x, y }, i) => {
    for (const point of [nightmare[i], hell[i]]) if (point) Object.assign(point, { x, y });
  });
}
