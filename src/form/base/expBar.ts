import { analysesRoleConfig } from '../../config/analysesRoleConfig';
import { roleValue } from '../../data/roleServerData';
import { ROLE_BASE_ID } from '../../define';
import type { Label, ProgressBar } from '../../engine';

interface ExpBar {
  levelLabel: Label | null;
  levelProgressBar: ProgressBar | null;
}

/** The role's experience on its way to the next level. After the last level there is no goal, and the bar is full. */
export function showExperience({ levelLabel, levelProgressBar }: ExpBar): void {
  const exp = roleValue(ROLE_BASE_ID.EXP);
  const goal = analysesRoleConfig.getNextLevelExp(exp);
  levelLabel!.text = goal ? `${exp}/${goal}` : exp;
  levelProgressBar!.progress = goal ? exp / goal : 1;
}
