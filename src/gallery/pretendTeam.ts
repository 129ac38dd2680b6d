/*
 * Builds the members from `NAMES`, puts them into a team and stores it in `battleServerData` as
 * the current team. The caller gets the same object that was passed to the store, not a copy.
 */
import { battleServerData } from '../data/battleServerData';
import { roleServerData } from '../data/roleServerData';
import { MATCH_CAMP_GROUP, MATCH_TYPE, TEAM_STATUS } from '../define';
import type { TeamData, TeamStatusData } from '../protocols/records';

/**
 * The number of names decides the size of the team.
 */
const NAMES = ['小灶王', '锅铲侠', '八宝粥里的莲子', '汤圆'];
const WINTER_COAT = 0x14600230;
/**
 * Spread first into each member, so that the fields listed after it win.
 */
const UNUSED = { logicGroupId: 0, status: 0, pvpLevel: 0, battleResultType: 0, finished: 0, total: 0 };

/** Creates a team of four without a server. The player is the first member; the first two members are ready. */
export function pretendTeam(captain = 0): TeamData {
  // The index sets the differences: the levels are 36, 29, 22 and 15, the uins count up from the
  // player's own, and the second and fourth members wear the coat.
  const members = NAMES.map(
    (name, i): TeamStatusData => ({
      ...UNUSED,
      uin: roleServerData.getCurrentUin() + i,
      name,
      level: 36 - 7 * i,
      equipIds: i % 2 ? [WINTER_COAT] : [],
      campGroup: MATCH_CAMP_GROUP.NONE,
      isCaptain: i === captain,
      isStartBattle: i < 2,
    }),
  );
  // `captain` is an index into the members, from 0 to 3; any other number throws when `captainUin`
  // is read.
  const team: TeamData = {
    teamId: 1,
    matchType: MATCH_TYPE.NONE,
    status: TEAM_STATUS.IDLE,
    mapId: 0,
    captainUin: members[captain]!.uin,
    captainName: members[captain]!.name,
    playerCount: members.length,
    speedValue: 1,
    maxSpeedValue: 2,
    arrTeamStatusList: members,
  };
  battleServerData.setTeamData(team);
  return team;
}
