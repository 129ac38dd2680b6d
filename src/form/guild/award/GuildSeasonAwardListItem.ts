import { register } from '../../../engine';
import { GuildTierRow } from './GuildTierRow';

/** Some places among the guilds, and the best that holds one. */
export class GuildSeasonAwardListItem extends GuildTierRow {
  protected measure = '按赛季总贡献排行';
  protected showsFigure = false;
}
register('GuildSeasonAwardListItem', GuildSeasonAwardListItem);
