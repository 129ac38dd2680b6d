/*
 * Draws one chapter in the elite menu: its name, the first boss of its elite map, and a lock while
 * the chapter's stars are too few.
 */
import type { ChapterInfo } from '../../config/records/chapter';
import { type Node, register } from '../../engine';
import { firstBossOf } from '../base/standingFigure';
import { BossItem } from '../chapter/BossItem';
import { eliteMapOf, isEliteOpen } from './eliteStages';

export class EliteMenuGrid extends BossItem<ChapterInfo> {
  lockNode!: Node;

  override updateItem(chapter: ChapterInfo, index: number): void {
    super.updateItem(chapter, index);
    // Boss and name are set only here. A chapter without an elite map hands undefined to
    // firstBossOf.
    this.showBoss(chapter.chapterName, firstBossOf(eliteMapOf(chapter.chapterId)?.mapId));
    this.refreshItem(chapter);
  }

  override refreshItem({ chapterId }: ChapterInfo): void {
    const isOpen = isEliteOpen(chapterId);
    this.nameLabel.color = isOpen ? '#00EBFF' : '#FFFFFF';
    this.lockNode.active = !isOpen;
  }
}
register('EliteMenuGrid', EliteMenuGrid);
