/** Moving the points of the chapter map: a tool for whoever makes the maps. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { ChapterInfo, MapInfo } from '../../config/records/chapter';
import { GAME_CODE, MAP_TYPE } from '../../define';
import type { Point } from '../../engine';
import { http } from '../../net/HttpUtil';
import { baseTips } from '../tips/BaseTips';
import { slideTips } from '../tips/slideTips';
import type { ChapterMapView } from './ChapterMapView';

/** Puts a stage of the view's chapter where the screen was touched, and saves all chapters. */
export async function movePoint(view: ChapterMapView, map: MapInfo, touch: Point): Promise<void> {
  const { chapterInfo: chapter, node } = view;
  const point = chapter?.distMapTypes[map.mapType]?.find(({ mapId }) => mapId === map.mapId);
  if (!chapter || !point) return;
  const { x, y } = node.toLocal(touch);
  point.x = Math.floor(x + node.width / 2);
  point.y = Math.floor(y + node.height / 2);
  view.updateMapItemPosition(chapter, map);
  analysesChapterConfig.updateChapterInfo(chapter);
  await saveChapters();
}

async function saveChapters(): Promise<void> {
  const chapters = analysesChapterConfig.getChapterInfos();
  for (const chapter of Object.values(chapters)) followNormalPoints(chapter);
  const code = await http.ApiSaveGameConfigByJsonFile('chapters', JSON.stringify(chapters, null, '\t'));
  if (code === GAME_CODE.SUCCESS) slideTips.addTips('保存成功');
  else baseTips.openView('保存失败');
}

/** The three types of a chapter share one picture. */
function followNormalPoints({ distMapTypes }: ChapterInfo): void {
  const { [MAP_TYPE.BASE]: normal, [MAP_TYPE.NIGHTMARE]: nightmare, [MAP_TYPE.HELL]: hell } = distMapTypes;
  if (!normal || !nightmare || !hell) return;
  normal.forEach(({ x, y }, i) => {
    for (const point of [nightmare[i], hell[i]]) if (point) Object.assign(point, { x, y });
  });
}
