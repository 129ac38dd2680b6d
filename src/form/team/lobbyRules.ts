/** Rules of the lobby: which players and maps it lists, and what the player may do there. */

import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import { type Hours, isWithin } from '../../core/hours';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { activityServerData } from '../../data/activityServerData';
import { battleServerData } from '../../data/battleServerData';
import { guildTeamBattleOn } from '../../data/guildLevels';
import { guildServerData } from '../../data/guildServerData';
import { roleServerData } from '../../data/roleServerData';
import { FRIEND_TYPE, MAP_TYPE, TEAM_STATUS } from '../../define';
import { CHAPTER_MAP_TYPES } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import type { RpcError } from '../../net/rpc/error';
import type { RoomRoleData, TeamData } from '../../protocols/records';
import { fullBagText } from '../../scene/town/battleScenes';
import { checkVitality } from '../chapter/stageStart';
import { isEliteOpen } from '../elite/eliteStages';
import { checkKeys } from '../guild/activity/keys';

export const TEAM_SIZE = 2;
export const NO_TEAM_SERVER = '组队服务器连接失败';
export const NOT_FOUNDED = '创建队伍失败';

const DOUBLE_DROP_BATTLES = 5;

export const mapOfTeam = ({ mapId }: TeamData) => analysesChapterConfig.getMapInfoById(mapId);

export const starsText = ({ mapId }: MapInfo) => `${battleServerData.getMapStarById(mapId)}/3`;

export const isMe = (who?: { uin: number } | null) => who?.uin === roleServerData.getCurrentUin();

export const listsMe = (team?: TeamData | null) => team?.arrTeamStatusList.some(isMe) ?? false;

/** Whether the player is the captain of this team. */
export const leads = (team: TeamData | null) => team?.captainUin === roleServerData.getCurrentUin();

/** What a player reads who has heard no answer when he set out. Not in the battle: then it has begun without one. */
export const noAnswerText = ({ message }: RpcError): string =>
  battleServerData.battleCurrentMapId ? '' : `${message} `;

export function dailyText(): string {
  const count = activityServerData.getDailyUpdateData()?.teamCount ?? 0;
  return count < DOUBLE_DROP_BATTLES
    ? `每日前5次副本组队可以获得双倍掉落(${count}/5)`
    : '组队根据组队贡献可获得相应的碎金道具';
}

export const isCaptainInTown = ({ captainUin }: TeamData) =>
  roleServerData.getRoomRoleDataByUin(captainUin) !== undefined;

const inTown = (uins: number[]) => uins.flatMap((uin) => roleServerData.getRoomRoleDataByUin(uin) ?? []);

export const guildMatesInTown = (): RoomRoleData[] =>
  inTown(guildServerData.getGuildMemberList().map(({ roleUin }) => roleUin)).filter((role) => !isMe(role));

/** The players that each tab lists, by the tab's number. */
const GUESTS: Record<number, (() => RoomRoleData[]) | undefined> = {
  1: () => roleServerData.getRoomRoleDataList(),
  2: () => inTown(roleServerData.getFriendDataListByType(FRIEND_TYPE.WHITE).map(({ friendUin }) => friendUin)),
  3: guildMatesInTown,
};

/** The players whom a tab offers for an invitation, without the player himself. */
export const guestsOf = (tab: number) => GUESTS[tab]?.().filter((role) => !isMe(role)) ?? [];

/** Seconds for which nobody else gets the place of a guest who has left: he may only have lost his line. */
const PLACE_KEPT_SECONDS = 10;
const freeSince = new WeakMap<RoomRoleData, number>();

/** Whether a newcomer may take the place of this guest. He must have left the town, and be seen to be gone for a while. */
export function isLongGone(guest: RoomRoleData): boolean {
  if (roleServerData.getRoomRoleDataByUin(guest.uin)) return false;
  const { systemTime } = systemTimeMgr;
  const since = freeSince.get(guest) ?? systemTime;
  freeSince.set(guest, since);
  return systemTime - since >= PLACE_KEPT_SECONDS;
}

/** Whether the player may choose this map for his team. */
export const isOpenToTeams = (map: MapInfo): boolean =>
  CHAPTER_MAP_TYPES.includes(map.mapType)
    ? battleServerData.checkMapOpenStatus(map)
    : map.mapType === MAP_TYPE.ELITE && isEliteOpen(map.chapterId);

/** Whether this is a stage for which the player can't found a team yet. Couples' trials have rules of their own. */
export const isLockedStage = (map: MapInfo): boolean =>
  [...CHAPTER_MAP_TYPES, MAP_TYPE.ELITE].includes(map.mapType) && !isOpenToTeams(map);

/** Whether the player can pay for the team's map, and has room for what it brings; he is told when he cannot. */
export function canAfford(team: TeamData): boolean {
  const fullBag = fullBagText();
  if (fullBag) return refuse(fullBag);
  const map = mapOfTeam(team);
  const guildMap = guildTeamBattleOn(team.mapId);
  return (!map || checkVitality(map)) && (!guildMap || checkKeys(guildMap));
}

/** Whether the player may lead this team into its battle now; he is told when he may not. */
export function checkStart(team: TeamData | null): team is TeamData {
  if (!team || team.status === TEAM_STATUS.IDLE) return refuse('组队信息为空');
  if (team.status === TEAM_STATUS.GAMING) return refuse('对方还未返回');
  if (!battleServerData.checkUinIsCaptain(roleServerData.getCurrentUin())) return refuse('不是队长');
  if (!canAfford(team)) return false;
  const hours = guildTeamBattleOn(team.mapId);
  return !hours || checkHours(hours);
}

/** Whether a guild's team map is open now; the player is told when it is not. */
export const checkHours = (hours: Hours): boolean =>
  isWithin(hours) || refuse(`活动时间${hours.startData} -${hours.endData} `);

function refuse(reason: string): false {
  void baseTips.openView(reason);
  return false;
}
