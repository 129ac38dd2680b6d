import { register } from '../../../engine';
import { GuildTierRow } from './GuildTierRow';

/** A range of places in the ranking of members, and the best member in it. */
export class GuildMemberAwardListItem extends GuildTierRow {
  protected measure = '按当月总贡献';
  protected showsFigure = true;
}
register('GuildMemberAwardListItem', GuildMemberAwardListItem);
