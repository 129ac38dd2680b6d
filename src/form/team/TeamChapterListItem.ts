/*
 * Fills a chapter cell with name and cover, and locks chapters that the player has not reached.
 * The base class handles the lock, taps and selection.
 */
import { setPicture } from '../../components/base';
import type { ChapterInfo } from '../../config/records/chapter';
import { roleServerData } from '../../data/roleServerData';
import { ROLE_BASE_ID } from '../../define';
import { register, type Sprite } from '../../engine';
import { chapterPicture } from '../chapter/look';
import { TeamChoice } from './TeamChoice';

export class TeamChapterListItem extends TeamChoice<ChapterInfo> {
  coverSprite!: Sprite;

  override updateItem(chapter: ChapterInfo, index: number): Promise<void> {
    super.updateItem(chapter, index);
    // A value of 0 counts as chapter 1, so the first chapter is open from the start. With 3
    // reached, chapters 1 to 3 are open and 4 is locked.
    const reached = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.COPY_CHAPTER) || 1;
    this.showChoice(chapter.chapterName, chapter.chapterId <= reached);
    return setPicture(this.coverSprite, chapterPicture(`small_cover_${chapter.chapterId}`));
  }
}
register('TeamChapterListItem', TeamChapterListItem);
