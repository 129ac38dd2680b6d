/*
 * Shows award tiers together with the players who hold them, and the player's own rank. `loadForm`
 * has to finish first, because it creates the list that `showRanks` fills. `showRanking` only
 * wraps a server request for a rank type and time window; `showRanks` runs it, so a subclass with
 * another source of ranks can pass its own fetch.
 */
import { BaseForm, onTap } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import type { ActivityInfo } from '../../../config/records/activity';
import { formMgr } from '../../../core/formMgr';
import { roleServerData } from '../../../data/roleServerData';
import { FormPath } from '../../../define/client';
import { fetchFor } from '../../../dialog/fetchFor';
import type { Button, ComponentClass, Label, Node, Sprite } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { RankData } from '../../../protocols/records';
import { type RankTier, type RankTierRow, tierRows, weekWindow } from '../rows/RankTierRow';

/** The base of rankings with award tiers. Their prefab is `tierRankingPrefab(Class, …)`; they call `showRanking`. */
export abstract class TierRanking extends BaseForm {
  override isOfTheDay = true;

  closeBtn!: Button;
  awardBtn!: Button;
  hallSprite: Sprite | null = null;
  rankTitleLabel: Label | null = null;
  rankTipLabel: Label | null = null;
  rankIndexLabel!: Label;
  activityScrollViewNode!: Node;
  activityScrollList!: ScrollList<RankTier>;

  protected abstract rowType: ComponentClass<RankTierRow>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.awardBtn, () => formMgr.openFormPath(FormPath.RANK_AWARD_DATA_FORM));
    this.activityScrollList = await setUpList(this.activityScrollViewNode, this.rowType, {
      itemSpaceY: 2,
      // A tier row without a player has no `rankData`, so a tap on it does nothing.
      callBack: (_row, { rankData }) => rankData && this.onClickHolder?.(rankData),
    });
  }

  /** Called with the player whose row was tapped. Only needed if the rows react to taps. */
  protected onClickHolder?(holder: RankData): unknown;

  protected showRanking(
    activity: ActivityInfo | undefined,
    rankType: number,
    rankCount: number,
    [beginTime, endTime] = weekWindow(),
  ): Promise<void> {
    return this.showRanks(activity, () =>
      logicClient.ApiGetActivityRankDataListByType(rankType, beginTime, endTime, rankCount),
    );
  }

  protected async showRanks(
    activity: ActivityInfo | undefined,
    fetch: () => Promise<RankData[] | undefined>,
  ): Promise<void> {
    const showTiers = (ranks: readonly RankData[]) =>
      this.activityScrollList.replaceListData(tierRows(activity, ranks));
    // The awards are known without an answer.
    const ranks = await fetchFor(this, fetch, '', () => showTiers([]));
    // Without an answer the own rank keeps its earlier text. An empty array is truthy and goes on,
    // so it does count as an answer.
    if (!ranks) return;
    showTiers(ranks);
    // A row may belong to a pair, so either mate finds it as their own: with `rankIndex` 3 both
    // read 第3名.
    const own = ranks.find(({ uin, mateUin }) => [uin, mateUin].includes(roleServerData.getCurrentUin()));
    this.rankIndexLabel.text = own ? `第${own.rankIndex}名` : '未进入排名';
  }
}
