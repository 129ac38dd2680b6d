/** How far a building and the player's part in it have come. */
import { analysesGuildConfig } from '../../../config/analysesGuildConfig';
import { roleValue } from '../../../data/roleServerData';
import { DIST_GUILD_BUILDING_TYPE } from '../../../define';
import { Label, type ProgressBar } from '../../../engine';
import type { GuildBuilding } from '../../../protocols/records';

export interface Progress {
  reached: number;
  needed: number;
}

/** The level that is being built; null at the top. */
export function constructionOf({ buildingId, propCount }: GuildBuilding) {
  const { currentPropCount, guildBuildingLevelUp: level } = analysesGuildConfig.getGuildBuildingLevelUp(
    buildingId,
    propCount,
  );
  return level && { propID: level.propID, reached: currentPropCount, needed: level.propCount };
}

/** The player's contribution to a building; null past the end of the table. */
export function contributionTo(buildingId: number) {
  const total = roleValue(DIST_GUILD_BUILDING_TYPE[buildingId] ?? 0);
  const { currentContribution, contributionLevelUp: step } = analysesGuildConfig.getContributionLevelUp(total);
  const isTop = step === analysesGuildConfig.arrContributionLevelUpList.at(-1);
  // What fills a level still belongs to it.
  const needed = (step?.contribution ?? 0) + 1;
  return step && { total, level: step.level, ratio: step.ratio, reached: currentContribution, needed, isTop };
}

/** On a bar that holds its own label. Without a next level it is full. */
export function showProgress(bar: ProgressBar, progress: Progress | null): void {
  bar.progress = progress ? progress.reached / progress.needed : 1;
  bar.node.findComponent(Label)!.text = progress ? `${progress.reached}/${progress.needed}` : '已满级';
}
