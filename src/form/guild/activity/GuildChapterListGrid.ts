/*
 * Shows the name of a chapter at once and its boss as soon as the figure for the chapter's last
 * expedition map is there.
 */
import { newestRequest } from '../../../components/base';
import type { ChapterInfo } from '../../../config/records/chapter';
import { MAP_TYPE } from '../../../define';
import { register } from '../../../engine';
import { bossOf } from '../../base/standingFigure';
import { BossItem } from '../../chapter/BossItem';

/** A chapter of the expedition, shown by the boss at its end. */
export class GuildChapterListGrid extends BossItem<ChapterInfo | null> {
  override async updateItem(chapter: ChapterInfo | null, index: number): Promise<void> {
    super.updateItem(chapter, index);
    const isNewest = newestRequest(this, 'boss');
    const name = chapter?.chapterName ?? '';
    const last = chapter?.distMapTypes[MAP_TYPE.GUILD_EXPEDITION]?.at(-1);
    this.nameLabel.text = name;
    const boss = last && (await bossOf(last.mapId));
    // The cell may have been given another chapter during the await, and the late boss would then
    // replace the right one.
    if (isNewest()) this.showBoss(name, boss);
  }
}
register('GuildChapterListGrid', GuildChapterListGrid);
