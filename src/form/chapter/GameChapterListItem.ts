import { setPicture } from '../../components/base';
import { type Label, register } from '../../engine';
import { mapTypeIcon, starsText } from './look';
import { PickerItem } from './PickerItem';

export interface ChapterRow {
  chapterId: number;
  chapterName: string;
  mapType: number;
}

export class GameChapterListItem extends PickerItem<ChapterRow> {
  chapterNameLabel: Label | null = null;
  starCountLabel: Label | null = null;

  override updateItem(row: ChapterRow, index: number): void {
    super.updateItem(row, index);
    void setPicture(this.iconSprite, mapTypeIcon(row.mapType));
    this.chapterNameLabel!.text = row.chapterName;
    this.starCountLabel!.text = starsText(row.mapType, row.chapterId);
  }
}
register('GameChapterListItem', GameChapterListItem);
