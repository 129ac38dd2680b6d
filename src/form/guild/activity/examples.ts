import { formMgr } from '../../../core/formMgr';
import { GUILD_BUILDING_ID } from '../../../define';
import { FormPath, GUILD_MENU_INDEX } from '../../../define/constant';
import type { Examples } from '../../../gallery/examples';
import { teamClient } from '../../../net/TeamClient';
import { GuildBattleTeamItem } from './GuildBattleTeamItem';

const activity = (sub: number) => formMgr.openFormPath(FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_ACTIVITY, sub);
const building = (id: number) => formMgr.openFormPath(FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_BUILDING, id);
const teamPanel = async () => (await activity(3))!.panels!.shown(GuildBattleTeamItem)!;

export const battleExamples = {
  'GuildForm.boss': () => activity(1),
  'GuildForm.expedition': () => activity(2),
  'GuildForm.team': async () => teamClient.ApiJoinTeam((await teamPanel()).guildTeamInfo!.mapId),
  'GuildForm.teamRanking': async () => (await teamPanel()).onClickMenuItem(1),
  'GuildForm.teamAwards': async () => (await teamPanel()).onClickMenuItem(2),
  'GuildForm.taskBuilding': () => building(GUILD_BUILDING_ID.TASK),
  'GuildForm.battleBuilding': () => building(GUILD_BUILDING_ID.BATTLE),
  'GuildForm.expeditionBuilding': () => building(GUILD_BUILDING_ID.EXPEDITION),
  'GuildForm.teamBuilding': () => building(GUILD_BUILDING_ID.TEAM),
  GuildBuildLevelUpForm: () => formMgr.openFormPath(FormPath.GUILD_BUILD_LEVEL_UP_FORM, GUILD_BUILDING_ID.TASK),
} satisfies Examples;
