/*
 * Gives the gallery ways to open the building screens: four entries open the guild form at its
 * building page, each with another building's ID, and one opens the donation form directly. The
 * satisfies check compares the entries with Examples but keeps their exact keys.
 */
import { formMgr } from '../../../core/formMgr';
import { GUILD_BUILDING_ID } from '../../../define';
import { FormPath, GUILD_MENU_INDEX } from '../../../define/client';
import type { Examples } from '../../../gallery/examples';

const building = (id: number) => formMgr.openFormPath(FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_BUILDING, id);

export default {
  'GuildForm.taskBuilding': () => building(GUILD_BUILDING_ID.TASK),
  'GuildForm.battleBuilding': () => building(GUILD_BUILDING_ID.BATTLE),
  'GuildForm.expeditionBuilding': () => building(GUILD_BUILDING_ID.EXPEDITION),
  'GuildForm.teamBuilding': () => building(GUILD_BUILDING_ID.TEAM),
  GuildBuildLevelUpForm: () => formMgr.openFormPath(FormPath.GUILD_BUILD_LEVEL_UP_FORM, GUILD_BUILDING_ID.TASK),
} satisfies Examples;
