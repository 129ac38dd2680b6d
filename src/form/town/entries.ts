/** The way out of the town, which its buttons, its gate and its tasks share. */
import { roleServerData } from '../../data/roleServerData';
import { FormPath } from '../../define/constant';
import { leadTo } from '../base/leadTo';

export function onClickEnterChapter(): Promise<boolean> {
  const { mapType, chapterId } = roleServerData.getChosenChapter();
  return leadTo(FormPath.CHAPTER_FORM, mapType, chapterId);
}
