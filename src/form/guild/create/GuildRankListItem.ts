/*
 * Adds a place and a selection mark to the common guild row. A touch on the row passes the row and
 * its guild to callBack, through which GuildRankForm learns what was chosen.
 */
import { SELECT_STATUS } from '../../../define/client';
import { type Label, type Node, register, type Sprite } from '../../../engine';
import type { GuildData } from '../../../protocols/records';
import { showPlace } from '../../base/rows/place';
import { GuildRow } from './GuildRow';

/** A guild and its place in the season's ranking. */
export class GuildRankListItem extends GuildRow {
  medalSprite!: Sprite;
  rankIndexLabel!: Label;
  selectNode!: Node;

  override onLoad(): void {
    this.node.on('touch-end', () => this.callBack?.(this, this.itemData));
  }

  override updateItem(guild: GuildData, index: number): void {
    super.updateItem(guild, index);
    // Rows count from 0 and places from 1, so the row with index 0 shows place 1.
    showPlace(this, index + 1);
  }

  override updateItemStatus(guild: GuildData | null, status: SELECT_STATUS): boolean {
    // Compares the objects themselves, so a copy of the same guild wouldn't mark this row. The
    // answer tells the caller whether the row is now selected.
    this.selectNode.active = guild === this.itemData && status === SELECT_STATUS.SELECT;
    return this.selectNode.active;
  }
}
register('GuildRankListItem', GuildRankListItem);
