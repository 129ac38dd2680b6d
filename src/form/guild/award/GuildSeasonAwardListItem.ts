import { register } from '../../../engine';
import { GuildTierRow } from './GuildTierRow';

/** A range of places in the ranking of guilds, and the best guild in it. */
export class GuildSeasonAwardListItem extends GuildTierRow {
  protected measure = '按赛季总贡献排行';
  protected showsFigure = false;
}
register('GuildSeasonAwardListItem', GuildSeasonAwardListItem);
