/** Ways in that the town's buttons and its houses share. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { formMgr } from '../../core/formMgr';
import { guideData, unlockStage } from '../../data/guide';
import { roleServerData } from '../../data/roleServerData';
import { MAP_TYPE } from '../../define';
import { FormPath } from '../../define/constant';
import { baseTips } from '../tips/BaseTips';

export function onClickEnterChapter(): Promise<unknown> {
  const { mapType, chapterId } = roleServerData.getChosenChapter();
  return formMgr.openFormPath(FormPath.CHAPTER_FORM, mapType, chapterId);
}

/** Names the stage that opens a locked screen; by its numbers where the tables lack it. */
export function tellWhatUnlocks(formPath: string): void {
  const row = guideData.getCheckFormOpenDataByPath(formPath);
  if (!row) return;
  const { chapterId, chapterIndex } = unlockStage(row);
  const chapter = analysesChapterConfig.getChapterInfoById(chapterId);
  const map = analysesChapterConfig.getMapInfoByIndex(MAP_TYPE.BASE, chapterId, chapterIndex);
  const stage = chapter && map ? `${chapter.chapterName} ${map.mapName}` : `第${chapterId}章 第${chapterIndex}关`;
  baseTips.openView(`通关:${stage}开放`);
}
