/*
 * Lays out the season's ranking by putting the guild table's head, 888 wide, into the shared
 * ranking panel.
 */
import { guildRankHead } from '../create/tableLook';
import { GuildSeasonRankItem } from './GuildSeasonRankItem';
import { HEAD_PLACE, rankPanelPrefab } from './look';

export default rankPanelPrefab(GuildSeasonRankItem, '赛季结束时结算，全体成员在“福利 - 奖励”中领取。', (ui) =>
  guildRankHead(ui, 888, HEAD_PLACE),
);
