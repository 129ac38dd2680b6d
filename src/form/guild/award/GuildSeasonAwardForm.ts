/*
 * Supplies the tier screen with guilds in the order of `rankGuilds`, reshaped into holders. A
 * guild has no level, head or equipment, so only three fields are given and `GuildTierRanking`
 * fills in the rest from its defaults.
 */
import { guildServerData } from '../../../data/guildServerData';
import { roleServerData } from '../../../data/roleServerData';
import { ACTIVITY_ID } from '../../../define';
import { FormPath } from '../../../define/client';
import { register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import { GuildSeasonAwardListItem } from './GuildSeasonAwardListItem';
import { GuildTierRanking } from './GuildTierRanking';
import { rankGuilds } from './rankings';

/** What each place in the ranking of guilds wins at the end of the season. */
export class GuildSeasonAwardForm extends GuildTierRanking {
  static override prefabPath = FormPath.GUILD_SEASON_AWARD_FORM;

  protected rowType = GuildSeasonAwardListItem;
  protected activityId = ACTIVITY_ID.GUILD_SEASON_RANK;

  protected async fetchHolders() {
    const guilds = await logicClient.ApiGetGuildSeasonRankDataList();
    // A missing reply stays undefined instead of turning into an empty ranking.
    return (
      guilds &&
      rankGuilds(guilds).map(({ guildId, guildName, contribution }) => ({
        uin: guildId === guildServerData.getGuildData()?.guildId ? roleServerData.getCurrentUin() : 0,
        name: guildName,
        value: contribution,
      }))
    );
  }
}
register('GuildSeasonAwardForm', GuildSeasonAwardForm);

declare module '../../../core/formMgr' {
  interface Screens {
    [FormPath.GUILD_SEASON_AWARD_FORM]: GuildSeasonAwardForm;
  }
}
