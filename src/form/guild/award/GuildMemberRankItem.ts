/*
 * Shows the guild's members in the order of `rankMembers`. The base class binds the nodes and
 * fills in title and time, while this class owns the list, which `bindComponent` must have set up
 * before an update. An update refreshes the totals first and then draws from the member list in
 * `guildServerData`.
 */
import { follow, newestRequest } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import { guildServerData } from '../../../data/guildServerData';
import { ACTIVITY_ID } from '../../../define';
import { FormPath } from '../../../define/client';
import { register } from '../../../engine';
import type { GuildMember } from '../../../protocols/records';
import { fetchTotals } from '../memberTotals';
import { GuildMemberRankListItem } from './GuildMemberRankListItem';
import { GuildRankPanel } from './GuildRankPanel';
import { rankMembers } from './rankings';

/** The ranking of the guild's members, by what they have contributed this month. */
export class GuildMemberRankItem extends GuildRankPanel {
  rankList!: ScrollList<GuildMember>;

  protected activityId = ACTIVITY_ID.GUILD_MEMBER_RANK;
  protected awardFormPath = FormPath.GUILD_MEMBER_AWARD_FORM;

  override async bindComponent(): Promise<void> {
    await super.bindComponent();
    this.rankList = await setUpList(this.rankListNode, GuildMemberRankListItem, { itemSpaceY: 2 });
  }

  async updateGuildMemberRankData(): Promise<void> {
    // Taken before the wait, so that of two overlapping updates the older one doesn't draw.
    const isNewest = newestRequest(this);
    this.showActivity();
    await fetchTotals();
    if (isNewest()) await follow(this, this.draw);
  }

  private draw(): void {
    // Reads the members at the time of drawing, so changes made to the shared data during the wait
    // are included.
    this.rankList.replaceListData(rankMembers(guildServerData.getGuildMemberList()));
  }
}
register('GuildMemberRankItem', GuildMemberRankItem);
