import { roleServerData } from '../../../data/roleServerData';
import type { TeamData, TeamStatusData } from '../../../protocols/records';

/** The members of a match as the player sees them. Who is not among them sees nobody. */
export function sidesOf(team: TeamData | null): { ours: TeamStatusData[]; theirs: TeamStatusData[] } {
  const members = team?.arrTeamStatusList ?? [];
  const self = members.find(({ uin }) => uin === roleServerData.getCurrentUin());
  if (!self) return { ours: [], theirs: [] };
  return {
    ours: members.filter(({ campGroup }) => campGroup === self.campGroup),
    theirs: members.filter(({ campGroup }) => campGroup !== self.campGroup),
  };
}
