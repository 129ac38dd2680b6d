/*
 * Supplies the tier screen with the members of the player's guild, ranked by `rankMembers` and
 * reshaped into the holders that `GuildTierRanking` expects. That base class numbers the places by
 * position in the array, so the order has to survive the mapping.
 */
import { guildServerData } from '../../../data/guildServerData';
import { roleServerData } from '../../../data/roleServerData';
import { ACTIVITY_ID } from '../../../define';
import { FormPath } from '../../../define/client';
import { register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import { GuildMemberAwardListItem } from './GuildMemberAwardListItem';
import { GuildTierRanking } from './GuildTierRanking';
import { rankMembers } from './rankings';

/** What each place in the ranking of members wins at the end of the month. */
export class GuildMemberAwardForm extends GuildTierRanking {
  static override prefabPath = FormPath.GUILD_MEMBER_AWARD_FORM;

  protected rowType = GuildMemberAwardListItem;
  protected activityId = ACTIVITY_ID.GUILD_MEMBER_RANK;

  protected async fetchHolders() {
    // Without guild data, the request goes out with guild 0.
    const members = await logicClient.ApiGetGuildMonthRankDataList(guildServerData.getGuildData()?.guildId ?? 0);
    // An undefined reply is passed on as it is, so that a missing answer stays distinct from an
    // empty ranking.
    return (
      members &&
      rankMembers(members).map(({ roleUin, roleName, roleLevel, sirdarId, monthContribute }) => ({
        uin: roleUin,
        name: roleName,
        level: roleLevel,
        sirdarId,
        value: monthContribute,
        equipIds: roleServerData.getRoomRoleDataByUin(roleUin)?.equipIds ?? [],
      }))
    );
  }
}
register('GuildMemberAwardForm', GuildMemberAwardForm);

declare module '../../../core/formMgr' {
  interface Screens {
    [FormPath.GUILD_MEMBER_AWARD_FORM]: GuildMemberAwardForm;
  }
}
