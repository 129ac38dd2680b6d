import { formMgr } from '../../../core/formMgr';
import { FormPath, GUILD_MENU_INDEX } from '../../../define/constant';
import type { Examples } from '../../../gallery/examples';
import { teamClient } from '../../../net/TeamClient';
import type { GuildBattleTeamItem } from './GuildBattleTeamItem';

const activity = (sub: number) => formMgr.openFormPath(FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_ACTIVITY, sub);
const teamPanel = async () => (await activity(3))!.panels.current as GuildBattleTeamItem;

export default {
  'GuildForm.boss': () => activity(1),
  'GuildForm.expedition': () => activity(2),
  'GuildForm.team': async () => teamClient.ApiJoinTeam((await teamPanel()).guildTeamInfo!.mapId),
  'GuildForm.teamRanking': async () => (await teamPanel()).onClickMenuItem(1),
  'GuildForm.teamAwards': async () => (await teamPanel()).onClickMenuItem(2),
} satisfies Examples;
