import { register } from '../../../engine';
import { GuildTierRow } from './GuildTierRow';

/** Some places among the members, and the best who holds one. */
export class GuildMemberAwardListItem extends GuildTierRow {
  protected measure = '按当月总贡献';
  protected showsFigure = true;
}
register('GuildMemberAwardListItem', GuildMemberAwardListItem);
