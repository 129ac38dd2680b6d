/** The strip on which the chapters lie side by side, and which of them need a view. */
import type { ChapterSceneAsset, SceneMapAsset } from '../../config/records/scene';
import { SCENE_MAP_TYPE } from '../../define/client';

export const CHAPTER_WIDTH = 1280;

/** Where a chapter begins and ends on the strip. */
export interface ChapterSpan {
  chapterId: number;
  start: number;
  end: number;
}

const isPicture = ({ sceneMapType }: ChapterSceneAsset) => sceneMapType === SCENE_MAP_TYPE.MIDDLE;

export const spansOf = ({ assets }: SceneMapAsset): ChapterSpan[] =>
  Object.entries(assets).flatMap(([chapterId, entries]) =>
    entries.filter(isPicture).map(({ pos }) => ({
      chapterId: Number(chapterId),
      start: pos.x - CHAPTER_WIDTH / 2,
      end: pos.x + CHAPTER_WIDTH / 2,
    })),
  );

/** The first chapter that gets a view, if `viewCount` views show the chapters around `chapterId`. */
export const firstOfWindow = (chapterId: number, viewCount: number, maxChapterId: number) =>
  Math.max(1, Math.min(Math.floor(chapterId - viewCount / 2), maxChapterId - viewCount + 1));

/**
 * The place on the strip that has to be in the middle of the screen, so that the chapter begins at the left edge. The
 * last chapter ends at the right edge instead.
 */
export const restingPlace = ({ start, end }: ChapterSpan, viewWidth: number, isLast: boolean) =>
  isLast ? end - viewWidth / 2 : start + viewWidth / 2;
