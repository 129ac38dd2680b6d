import { type Label, register, type Sprite } from '../../../engine';
import type { GuildBattleRankData } from '../../../protocols/records';
import { showPlace } from '../../base/rows/place';
import { plainName } from '../../base/words';
import { PickerItem } from '../../chapter/PickerItem';

/** A place in the daily ranking, of a player or of a whole guild. */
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
    this.idLabel.text = entry.roleUin || entry.guildId;
    this.scoreLabel.text = entry.score;
  }
}
register('GuildBossRankListItem', GuildBossRankListItem);
