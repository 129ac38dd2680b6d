import { analysesGuildConfig } from '../config/analysesGuildConfig';
import { ROLE_BASE_ID } from '../define';
import { roleValue } from './roleServerData';

/** The player's level at the building whose gifts that counter sums up; none past the end of the table. */
export const contributionLevelOf = (baseId: number): number | undefined =>
  analysesGuildConfig.getContributionLevelUp(roleValue(baseId)).contributionLevelUp?.level;

/** It opens the guild's weekly tasks, for their list and their red dot alike. */
export const guildTaskLevel = () => contributionLevelOf(ROLE_BASE_ID.GUILD_TASK_CONTRIBUTION);
