/** The levels of the guild's buildings, and of the player's contribution to them. */
import { analysesGuildConfig } from '../../../config/analysesGuildConfig';
import { roleValue } from '../../../data/roleServerData';
import { DIST_GUILD_BUILDING_TYPE } from '../../../define';
import { Label, type ProgressBar } from '../../../engine';
import type { GuildBuilding } from '../../../protocols/records';

export interface Progress {
  reached: number;
  needed: number;
}

/** The material for the next level of a building; null at the highest level. */
export function constructionOf({ buildingId, propCount }: GuildBuilding) {
  const { currentPropCount, guildBuildingLevelUp: next } = analysesGuildConfig.getGuildBuildingLevelUp(
    buildingId,
    propCount,
  );
  return next && { propID: next.propID, reached: currentPropCount, needed: next.propCount };
}

/** The player's contribution to a building; null when it is higher than the tables go. */
export function contributionTo(buildingId: number) {
  const total = roleValue(DIST_GUILD_BUILDING_TYPE[buildingId] ?? 0);
  const { currentContribution, contributionLevelUp: step } = analysesGuildConfig.getContributionLevelUp(total);
  return (
    step && { total, level: step.level, ratio: step.ratio, reached: currentContribution, needed: step.contribution }
  );
}

/** Fills a bar and the label in it. Null means the highest level, with a full bar. */
export function showProgress(bar: ProgressBar, progress: Progress | null): void {
  bar.progress = progress ? progress.reached / progress.needed : 1;
  bar.node.findComponent(Label)!.text = progress ? `${progress.reached}/${progress.needed}` : '已满级';
}
