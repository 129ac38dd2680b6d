/*
 * Fills the labels that rows for a guild have in common. Subclasses add their own parts and can
 * extend updateItem, calling this version first.
 */
import { ScrollListItem } from '../../../components/list';
import { analysesGuildConfig } from '../../../config/analysesGuildConfig';
import { plainName } from '../../../core/words';
import type { Label } from '../../../engine';
import type { GuildData } from '../../../protocols/records';

/** The base of rows that show a guild. */
export class GuildRow extends ScrollListItem<GuildData> {
  guildNameLabel!: Label;
  guildLevelLabel!: Label;
  chiefManNameLabel!: Label;
  memberCountLabel!: Label;
  contributionLabel!: Label;

  override updateItem(guild: GuildData, index: number): void {
    // The base class gets the guild before the labels do; the tap handlers of the subclasses later
    // read it as itemData.
    super.updateItem(guild, index);
    // Names of guilds and chiefs go through plainName before they are shown, while the counts are
    // written as they are.
    this.guildNameLabel.text = plainName(guild.guildName);
    this.guildLevelLabel.text = analysesGuildConfig.levelOfGuild(guild);
    this.chiefManNameLabel.text = plainName(guild.chiefManName);
    this.memberCountLabel.text = guild.memberCount;
    this.contributionLabel.text = guild.contribution;
  }
}
