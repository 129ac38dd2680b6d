import { analysesActivityConfig } from '../../../config/analysesActivityConfig';
import { analysesAwardConfig } from '../../../config/analysesAwardConfig';
import type { AwardVerifyInfo } from '../../../config/records/award';
import { activityServerData } from '../../../data/activityServerData';
import { awardRecords } from '../../../data/items';
import { onClaim } from '../../../dialog/claim';
import { logicClient } from '../../../net/LogicClient';
import { AwardRow } from './AwardRow';

/** An award that can be taken once, when a count has reached its goal. */
export interface Milestone extends AwardVerifyInfo {
  awardType: number;
  awardDesc: string;
  goal: number;
  /** Where the server notes that the award was taken, if not under its own type and index. */
  statusKey?: readonly [awardType: number, awardIndex: number];
}

export const isTaken = ({ awardType, awardIndex, statusKey = [awardType, awardIndex] }: Milestone) =>
  activityServerData.checkIsGetAward(...statusKey) !== 0;

/** The steps of an award type, in the table's order. */
export function milestonesOf(awardType: number): Milestone[] {
  const { awardDesc = '', arrAwardVerifyInfoList = [] } = analysesAwardConfig.getAwardInfoByType(awardType) ?? {};
  return arrAwardVerifyInfoList.map((step) => {
    const goal = Object.values(step.verifyAwardValues).at(-1) ?? 0;
    return { ...step, awardType, awardDesc, goal };
  });
}

/** Moves the awards that were already taken to the end. */
export const sortByStatus = (milestones: readonly Milestone[]): Milestone[] =>
  [...milestones].sort((a, b) => Number(isTaken(a)) - Number(isTaken(b)));

/** The base of rows that claim a milestone. Their screen draws them again on any news from the server. */
export abstract class MilestoneRow extends AwardRow<Milestone> {
  protected showsProgress = true;

  /** The player's count, which is compared with the goal. */
  protected abstract reached(milestone: Milestone): number;

  protected describe({ awardDesc, verifyAwardValues }: Milestone): string {
    return analysesActivityConfig.dealAwardDesc(awardDesc, verifyAwardValues);
  }

  override updateItem(milestone: Milestone, index: number): Promise<void> {
    super.updateItem(milestone, index);
    const { awardType, awardIndex, goal } = milestone;
    const claim = () =>
      this.reached(milestone) < goal ? undefined : logicClient.ApiRequestGetAward(awardType, awardIndex);
    onClaim(this.actionBtn, claim, { prefix: '领取错误', lost: null });
    return this.refreshItem(milestone);
  }

  override refreshItem(milestone: Milestone): Promise<void> {
    const reached = this.reached(milestone);
    const earned = isTaken(milestone) ? 'done' : 'ready';
    return this.showAward({
      state: reached < milestone.goal ? 'unmet' : earned,
      text: this.describe(milestone),
      action: '领取',
      progress: this.showsProgress ? [reached, milestone.goal] : undefined,
      goods: awardRecords(milestone.arrAwardPropInfoList),
    });
  }
}
