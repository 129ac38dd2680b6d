/** Finds a place on the chapter's picture for a map that the editor has added or moved. */
import type { ChapterInfo, MapInfo } from '../../src/config/records/chapter';
import type { Content } from '../Content';
import { Refusal } from '../serve';

interface Point {
  x: number;
  y: number;
}

/** Least distance between two stages on a chapter's picture, so that their stars don't touch. */
const ROOM = 110;
/** How many places are tried in each direction. */
const STEPS = 50;

/** Puts the map behind the last one of its chapter and takes it out of all others. Returns its index. */
export function enterIntoChapter(content: Content, { mapId, chapterId, mapType }: MapInfo): number {
  const chapters = content.table<ChapterInfo>('chapters');
  const chapter = chapters[chapterId];
  if (!chapter) throw new Refusal(`章节${chapterId}不存在`);
  for (const other of Object.values(chapters)) takeOut(other, mapId);
  const points = chapter.distMapTypes[mapType] ?? [];
  chapter.distMapTypes[mapType] = [...points, { mapId, ...freePlace(points) }];
  content.saveRecords('chapters', chapters);
  const maps = content.table<MapInfo>('mapInfos');
  return 1 + Math.max(0, ...points.map((point) => maps[point.mapId]?.index ?? 0));
}

/** An empty list is removed too: the client offers a chapter for each map type that has a list. */
function takeOut({ distMapTypes }: ChapterInfo, mapId: number): void {
  for (const [type, points] of Object.entries(distMapTypes)) {
    const others = points.filter((point) => point.mapId !== mapId);
    if (others.length > 0) distMapTypes[Number(type)] = others;
    else delete distMapTypes[Number(type)];
  }
}

const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y);

function stepsAcross(values: number[]): number[] {
  const [from, to] = [Math.min(...values), Math.max(...values)];
  return Array.from({ length: STEPS + 1 }, (_, i) => Math.round(from + ((to - from) * i) / STEPS));
}

/** The free place that is nearest to the last point. It lies between the other points, and so surely on the picture. */
function freePlace(points: readonly Point[]): Point {
  const last = points.at(-1);
  if (!last) return { x: 0, y: 0 };
  const rows = stepsAcross(points.map(({ y }) => y));
  const [nearest = last] = stepsAcross(points.map(({ x }) => x))
    .flatMap((x) => rows.map((y) => ({ x, y })))
    .filter((place) => points.every((point) => distance(place, point) >= ROOM))
    .sort((a, b) => distance(a, last) - distance(b, last));
  return { x: nearest.x, y: nearest.y };
}
