/** What becomes of the player's team around a battle, and which screen he finds open after it. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import { formMgr } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import { roleServerData } from '../../data/roleServerData';
import { BATTLE_RESULT_TYPE, CHAPTER_ID, MAP_TYPE, MATCH_TYPE } from '../../define';
import { FormPath, GUILD_MENU_INDEX } from '../../define/constant';
import { request } from '../../form/tips/request';
import { teamClient } from '../../net/TeamClient';
import type { TeamData } from '../../protocols/records';

type Opening = (map: MapInfo) => Promise<unknown>;

const screen =
  (path: string, ...args: unknown[]): Opening =>
  () =>
    formMgr.openFormPath(path, ...args);

const guildActivity = (subMenu: number) => screen(FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_ACTIVITY, subMenu);

const withTeamServer =
  (path: string): Opening =>
  async () =>
    (await teamClient.connServer()) && formMgr.openFormPath(path);

const lobby: Opening = (map) => formMgr.openFormPath(FormPath.TEAM_FORM, map.mapType, map.chapterId, map.index);

const unlessInTeam =
  (alone: Opening): Opening =>
  (map) =>
    battleServerData.getTeamData() ? lobby(map) : alone(map);

const chapterMap = unlessInTeam(({ mapType, chapterId }) =>
  formMgr.openFormPath(FormPath.CHAPTER_FORM, mapType, chapterId),
);

export const openVolcano = () => formMgr.openFormPath(FormPath.VOLCANO_FORM, MAP_TYPE.VOLCANO, CHAPTER_ID.SNOW_VOLCANO);
export const openSnowCastle = () => formMgr.openFormPath(FormPath.VOLCANO_FORM, MAP_TYPE.SNOW, CHAPTER_ID.SNOW_CASTLE);

/** By MAP_TYPE: the screen from which such maps are started. */
const SCREEN_OF_MAP: Record<number, Opening | undefined> = {
  [MAP_TYPE.BASE]: chapterMap,
  [MAP_TYPE.NIGHTMARE]: chapterMap,
  [MAP_TYPE.HELL]: chapterMap,
  [MAP_TYPE.ELITE]: unlessInTeam(screen(FormPath.ELITE_FORM)),
  [MAP_TYPE.COUPLE_COPY]: (map) => (battleServerData.getTeamData() ? lobby(map) : Promise.resolve()),
  [MAP_TYPE.MAGIC_TOWER]: screen(FormPath.MAGIC_TOWER_FORM),
  [MAP_TYPE.CHALLENGE]: screen(FormPath.CHALLENGE_FORM),
  [MAP_TYPE.SEA_GOD]: screen(FormPath.SEA_GOD_FORM),
  [MAP_TYPE.FUSION]: screen(FormPath.FUSION_FORM),
  [MAP_TYPE.GODDESS_COPY]: screen(FormPath.GODDESS_FORM),
  [MAP_TYPE.HERO_COPY]: screen(FormPath.TRIAL_FORM),
  [MAP_TYPE.GUILD_BOSS]: guildActivity(1),
  [MAP_TYPE.GUILD_EXPEDITION]: guildActivity(2),
  [MAP_TYPE.GUILD_TEAM]: guildActivity(3),
  [MAP_TYPE.FOUR_PASS]: withTeamServer(FormPath.FOUR_MATCH_FORM),
  [MAP_TYPE.PVP]: withTeamServer(FormPath.SINGLE_MATCH_FORM),
  [MAP_TYPE.VOLCANO]: openVolcano,
  [MAP_TYPE.SNOW]: openSnowCastle,
};

export async function openFormByMapType(map: MapInfo): Promise<void> {
  await SCREEN_OF_MAP[map.mapType]?.(map);
}

/** A team that was matched for one battle is left with it; one that the players made stays, and so does a pair. */
export async function returnFromMap(mapId: number, isPlayedOut: boolean): Promise<void> {
  const map = analysesChapterConfig.getMapInfoById(mapId);
  const team = battleServerData.getTeamData();
  if (!map) return;
  if (!team || team.matchType === MATCH_TYPE.NONE) return openFormByMapType(map);
  const isMatched = team.matchType === MATCH_TYPE.FOUR_PASS || team.matchType === MATCH_TYPE.SINGLE_MATCH;
  const staysWithGuild = isPlayedOut && map.mapType === MAP_TYPE.GUILD_TEAM;
  if (isMatched && !staysWithGuild) await leaveTeam(team, team.matchType);
}

export async function leaveTeamToPlayAlone(): Promise<void> {
  const team = battleServerData.getTeamData();
  if (team && ownPlaceIn(team)) await leaveTeam(team, MATCH_TYPE.NONE);
}

/** Nobody is to wait for a player who cannot come into the battle. */
export function dropOutOfTeam(): void {
  const team = battleServerData.getTeamData();
  if (team) leaveTeam(team, team.matchType, BATTLE_RESULT_TYPE.EXCEPTION);
}

/** The team server may still believe the player in a battle that he has left. */
export async function endForgottenBattle(): Promise<void> {
  const team = battleServerData.getTeamData();
  const own = team && ownPlaceIn(team);
  if (team && own?.isStartBattle) await request(null, () => teamClient.ApiEndTeamBattle(team, own.battleResultType));
}

const ownPlaceIn = (team: TeamData) => team.arrTeamStatusList.find(({ uin }) => uin === roleServerData.getCurrentUin());

const leaveTeam = ({ teamId }: TeamData, matchType: MATCH_TYPE, result = BATTLE_RESULT_TYPE.NONE) =>
  teamClient.ApiLeaveTeam(roleServerData.getCurrentUin(), teamId, matchType, result);
