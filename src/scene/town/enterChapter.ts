/** The way from the town to the chapter map, for the town's buttons, gate and tasks. */
import { roleServerData } from '../../data/roleServerData';
import { FormPath } from '../../define/client';
import { leadTo } from '../../dialog/leadTo';

export function onClickEnterChapter(): Promise<boolean> {
  const { mapType, chapterId } = roleServerData.getChosenChapter();
  return leadTo(FormPath.CHAPTER_FORM, mapType, chapterId);
}
