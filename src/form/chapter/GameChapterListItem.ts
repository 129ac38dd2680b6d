/*
 * Fills a chapter's card with its cover, map type, name and stars. Cards take their content from a
 * row, so updateItem sets every part that depends on it.
 */
import { setPicture } from '../../components/base';
import { type Label, register, type Sprite } from '../../engine';
import { chapterPicture, mapTypeIcon, starsText } from './look';
import { PickerItem } from './PickerItem';

export interface ChapterRow {
  chapterId: number;
  chapterName: string;
  mapType: number;
}

export class GameChapterListItem extends PickerItem<ChapterRow> {
  coverSprite!: Sprite;
  chapterNameLabel!: Label;
  starCountLabel!: Label;

  override updateItem(row: ChapterRow, index: number): void {
    super.updateItem(row, index);
    void setPicture(this.iconSprite, mapTypeIcon(row.mapType));
    void setPicture(this.coverSprite, chapterPicture(`cover_${row.chapterId}`));
    this.chapterNameLabel.text = row.chapterName;
    this.refreshItem(row);
  }

  /**
   * Redraws just the stars, the part that changes with play; the picker uses this while it stays
   * open.
   */
  override refreshItem({ mapType, chapterId }: ChapterRow): void {
    this.starCountLabel.text = starsText(mapType, chapterId);
  }
}
register('GameChapterListItem', GameChapterListItem);
