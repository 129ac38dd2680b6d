import { donationGain } from '../../data/guildLevels';
import { guildServerData } from '../../data/guildServerData';
import { roleValue } from '../../data/roleServerData';
import { DIST_GUILD_BUILDING_TYPE } from '../../define';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';

const free = { spends: false } as const;

export const guild: Rows<'guild'> = {
  AgreeJoinGuild: free,
  ApplyJoinGuild: free,
  // Until the founder knows his guild, he could pay for another one.
  CreateGuild: { spends: true, tells: () => changeOf(() => guildServerData.getGuildData()) },
  DealWithGuildApply: free,
  DeleteGuild: free,
  DeleteGuildAwardData: free,
  ExpelGuild: free,
  GuildBuildingLevelUp: {
    spends: true,
    // The next level may take another material, and the player's own level decides what a donation brings him.
    tells({ buildingId, propsCount }) {
      const gain = donationGain(buildingId, propsCount);
      const isRaised = changeOf(() => guildServerData.getGuildBuildingById(buildingId));
      const isCredited = changeOf(() => roleValue(DIST_GUILD_BUILDING_TYPE[buildingId] ?? 0));
      return ({ contribution = gain }) => isRaised() && (contribution <= 0 || isCredited());
    },
  },
  InviteJoinGuild: free,
  QuitGuild: free,
  ReceiveGuildAwardData: free,
  RefuseGuildInvite: free,
  RequestStartGuildBossBattle: free,
  TransferGuild: free,
  UpdateGuildBulletin: free,
  UpdateGuildLimit: free,
  UpdateGuildName: { spends: true },
  UpdateMemberPost: free,
  UpdateMemberRemark: free,
};
