/*
 * Opens the guild screen at chosen panels of its activity menu, one per gallery example. The boss
 * and the expedition need only a sub-menu index, while the three team examples go through
 * `teamPanel`, because they call methods or read data of the panel itself and so need it to be
 * there.
 */
import { formMgr } from '../../../core/formMgr';
import { FormPath, GUILD_MENU_INDEX } from '../../../define/client';
import type { Examples } from '../../../gallery/examples';
import { teamClient } from '../../../net/TeamClient';
import type { GuildBattleTeamItem } from './GuildBattleTeamItem';

const { GUILD_ACTIVITY } = GUILD_MENU_INDEX;
const activity = (sub: number) => formMgr.openFormPath(FormPath.GUILD_FORM, GUILD_ACTIVITY, sub);

async function teamPanel(): Promise<GuildBattleTeamItem> {
  const form = (await activity(3))!;
  // Waits for the panel: on a slow machine, the screen may show before it.
  await form.onClickSlideMenuGrid(GUILD_ACTIVITY, 3);
  // The cast relies on sub-menu 3 having been picked just above, since `current` is whichever
  // panel is showing.
  return form.panels.current as GuildBattleTeamItem;
}

export default {
  'GuildForm.boss': () => activity(1),
  'GuildForm.expedition': () => activity(2),
  'GuildForm.team': async () => teamClient.ApiJoinTeam((await teamPanel()).guildTeamInfo!.mapId),
  'GuildForm.teamRanking': async () => (await teamPanel()).onClickMenuItem(1),
  'GuildForm.teamAwards': async () => (await teamPanel()).onClickMenuItem(2),
} satisfies Examples;
