/** What the list of coming features holds, and which stage its automatic battles play. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import {
  CHECK_GUIDE_DATA_TYPE,
  FORM_OPEN_LIMIT_DATA,
  type GuideMissInfo,
  guideData,
  unlockKey,
  unlockStage,
} from '../../data/guide';
import { roleServerData } from '../../data/roleServerData';
import { CHAPTER_ID, MAGIC_TOWER_MAX_COUNT, MAP_TYPE } from '../../define';
import { FormPath } from '../../define/client';

/** A text that says which stage opens the feature; empty if the tables don't have that stage. */
export function unlockHint(row: GuideMissInfo | null): string {
  if (!row) return '';
  const { chapterId, chapterIndex } = unlockStage(row);
  const map = analysesChapterConfig.getMapInfoByIndex(MAP_TYPE.BASE, chapterId, chapterIndex);
  return map ? `通关${map.mapName}开启${row.name}` : '';
}

export const progressKey = () => unlockKey(roleServerData.getChapterProgress());

/** The type of maps that the row's automatic battle plays; 0 for a row about a feature. */
export const autoMapType = (row: GuideMissInfo): number =>
  guideData.checkOf(row, CHECK_GUIDE_DATA_TYPE.AUTO_BATTLE)?.mapType ?? 0;

function mayPlayAutomatically(mapType: number): boolean {
  if (mapType !== MAP_TYPE.MAGIC_TOWER) return roleServerData.getChapterProgress(mapType).chapterId > 1;
  return progressKey() > unlockKey(unlockStage(guideData.getCheckFormOpenDataByPath(FormPath.MAGIC_TOWER_FORM)!));
}

/** The automatic battles that the player may start, then the features that he has not opened yet. */
export const openGuideRows = (): GuideMissInfo[] => [
  ...FORM_OPEN_LIMIT_DATA.filter((row) => autoMapType(row) && mayPlayAutomatically(autoMapType(row))).sort(
    (a, b) => autoMapType(a) - autoMapType(b),
  ),
  ...guideData.getLockedFormOpenData(),
];

/** The last stage of the last chapter. */
const LAST_STAGE = { chapterId: 10, chapterIndex: 10 };

/** The stage where an automatic battle begins: the last one won. After the very last, `question` offers a new start. */
export function autoBattleStage(mapType: number): { stage: MapInfo | null; question?: string } {
  const stageAt = (chapterId: number, index: number) =>
    analysesChapterConfig.getMapInfoByIndex(mapType, chapterId, index);
  const won = roleServerData.getChapterProgress(mapType);
  if (mapType === MAP_TYPE.MAGIC_TOWER)
    return won.chapterIndex < MAGIC_TOWER_MAX_COUNT
      ? { stage: stageAt(CHAPTER_ID.MAGIC_TOWER, won.chapterIndex || 1) }
      : { stage: stageAt(CHAPTER_ID.MAGIC_TOWER, 1), question: '魔塔已经全部通关,是否第一关开始' };
  return unlockKey(won) < unlockKey(LAST_STAGE)
    ? { stage: stageAt(won.chapterId, won.chapterIndex) }
    : { stage: stageAt(2, 1), question: '当前章节已经全部通关,是否从第二章节第一关开始' };
}
