/*
 * Shows the guilds in the order of `rankGuilds`, fetched anew on each update. The base class binds
 * the nodes and fills in title and time; the list set up in `bindComponent` has to exist before
 * the first update.
 */
import { type ScrollList, setUpList } from '../../../components/list';
import { ACTIVITY_ID } from '../../../define';
import { FormPath } from '../../../define/client';
import { fetchFor } from '../../../dialog/fetchFor';
import { register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { GuildData } from '../../../protocols/records';
import { GuildRankListItem } from '../create/GuildRankListItem';
import { GuildRankPanel } from './GuildRankPanel';
import { rankGuilds } from './rankings';

/** The ranking of guilds, by what their members have contributed this season. */
export class GuildSeasonRankItem extends GuildRankPanel {
  rankList!: ScrollList<GuildData>;

  protected activityId = ACTIVITY_ID.GUILD_SEASON_RANK;
  protected awardFormPath = FormPath.GUILD_SEASON_AWARD_FORM;

  override async bindComponent(): Promise<void> {
    await super.bindComponent();
    // Takes the row class of another guild table but names a different prefab, whose rows are 888
    // wide like this panel's head.
    this.rankList = await setUpList(this.rankListNode, GuildRankListItem, {
      prefab: 'GuildSeasonRankListItem',
      itemSpaceY: 2,
    });
  }

  async updateGuildSeasonRankData(): Promise<void> {
    // Comes before the request, so title and time don't wait for the server.
    this.showActivity();
    const guilds = await fetchFor(this, () => logicClient.ApiGetGuildSeasonRankDataList());
    // Without a result, the rows shown before stay.
    if (guilds) this.rankList.replaceListData(rankGuilds(guilds));
  }
}
register('GuildSeasonRankItem', GuildSeasonRankItem);
