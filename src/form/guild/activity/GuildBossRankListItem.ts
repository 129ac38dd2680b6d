/*
 * Writes one entry of the ranking into its row. The row hands itself to showPlace for the place
 * and sets the other labels directly.
 */
import { plainName } from '../../../core/words';
import { type Label, register, type Sprite } from '../../../engine';
import type { GuildBattleRankData } from '../../../protocols/records';
import { showPlace } from '../../base/rows/place';
import { PickerItem } from '../../chapter/PickerItem';

/** A row of the daily ranking: a player or a whole guild. */
export class GuildBossRankListItem extends PickerItem<GuildBattleRankData> {
  medalSprite!: Sprite;
  rankIndexLabel!: Label;
  nameLabel!: Label;
  idLabel!: Label;
  scoreLabel!: Label;

  override updateItem(entry: GuildBattleRankData, index: number): void {
    super.updateItem(entry, index);
    showPlace(this, entry.rankIndex);
    this.nameLabel.text = plainName(entry.name);
    // An entry without a player's id shows the guild's instead. With || an empty or zero id falls
    // through as well.
    this.idLabel.text = entry.roleUin || entry.guildId;
    this.scoreLabel.text = entry.score;
  }
}
register('GuildBossRankListItem', GuildBossRankListItem);
