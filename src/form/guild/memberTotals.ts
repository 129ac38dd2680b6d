import { guildServerData } from '../../data/guildServerData';
import { logicClient } from '../../net/LogicClient';
import { succeeded } from '../../net/success';

/** Fetches what each member has contributed in total. What can't be fetched stays as it was. */
export async function fetchTotals(): Promise<void> {
  const guild = guildServerData.getGuildData();
  if (!guild) return;
  const reply = await logicClient.ApiGetGuildMemberRankList(guild.guildId);
  const totals = succeeded(reply) && reply.res.distMemberContributions;
  if (!totals) return;
  for (const member of guildServerData.getGuildMemberList()) member.contributionTotal = totals[member.roleUin] ?? 0;
}
