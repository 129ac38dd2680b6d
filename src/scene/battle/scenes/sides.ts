import { roleServerData } from '../../../data/roleServerData';
import type { TeamData, TeamStatusData } from '../../../protocols/records';

/** Both sides of a match as the player sees them. Empty if he is not one of its members. */
export function sidesOf(team: TeamData | null): { ours: TeamStatusData[]; theirs: TeamStatusData[] } {
  const members = team?.arrTeamStatusList ?? [];
  const self = members.find(({ uin }) => uin === roleServerData.getCurrentUin());
  if (!self) return { ours: [], theirs: [] };
  return {
    ours: members.filter(({ campGroup }) => campGroup === self.campGroup),
    theirs: members.filter(({ campGroup }) => campGroup !== self.campGroup),
  };
}
