import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { formMgr } from '../../core/formMgr';
import { baseData } from '../../data/baseData';
import { MAP_TYPE } from '../../define';
import { FormPath } from '../../define/constant';
import type { Examples } from '../../gallery/examples';

const { BASE, NIGHTMARE, HELL } = MAP_TYPE;

const chapter = (mapType: MAP_TYPE, chapterId: number) => () => {
  baseData.updateChapterStarCount();
  return formMgr.openFormPath(FormPath.CHAPTER_FORM, mapType, chapterId);
};

const stage = (mapId: number) => async () => {
  const map = analysesChapterConfig.getMapInfoById(mapId)!;
  await chapter(map.mapType, map.chapterId)();
  await formMgr.openFormPath(FormPath.MAP_START_FORM, map);
};

export default {
  ChapterForm: chapter(BASE, 1),
  'ChapterForm.second': chapter(BASE, 2),
  'ChapterForm.last': chapter(BASE, 5),
  'ChapterForm.nightmare': chapter(NIGHTMARE, 1),
  'ChapterForm.hell': chapter(HELL, 2),
  MapStartForm: stage(10104),
  'MapStartForm.firstPass': stage(10502),
  async GameChapterForm() {
    await chapter(BASE, 1)();
    await formMgr.openFormPath(FormPath.GAME_CHAPTER_FORM, BASE, 1);
  },
} satisfies Examples;
