/*
 * Pairs each award tier of an activity with a player who holds one of its places, and draws such a
 * pair as a row. `tierRows` makes the pairs; `updateItem` then looks for a title among the awards,
 * unwraps gifts into the goods they contain, and shows either the holder or, while nobody is
 * there, the tier's description.
 */
import { hide, setShown } from '../../../components/base';
import { analysesActivityConfig } from '../../../config/analysesActivityConfig';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesPropConfig } from '../../../config/analysesPropConfig';
import type { ActivityAwardInfo, ActivityInfo } from '../../../config/records/activity';
import type { AwardPropInfo } from '../../../config/records/prop';
import { MathUtil } from '../../../core/mathUtil';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { DAY, TimeUtil } from '../../../core/timeUtil';
import { type ItemRecord, propRecord } from '../../../data/items';
import { EQUIP_POS_TYPE, ACTIVITY_AWARD_VERIFY_TYPE as VERIFY } from '../../../define';
import type { Label, Node, Sprite } from '../../../engine';
import type { RankData } from '../../../protocols/records';
import { fillItems } from '../PropGrid';
import { showPlace } from './place';
import { RoleRow } from './RoleRow';

const ROOM_FOR_AWARDS = 3.6;

/** Places of a ranking that win the same award, and the best player on them. */
export interface RankTier {
  activityAwardInfo: ActivityAwardInfo;
  rankData?: RankData;
}

export const placesOf = ({ verifyAwardValues }: ActivityAwardInfo) =>
  [verifyAwardValues[VERIFY.START_RANK] ?? 0, verifyAwardValues[VERIFY.END_RANK] ?? 0] as const;

/**
 * Both ends of a tier count. The first match in the order of `ranks` wins, so the list has to be
 * sorted by place for this to be the best player: with places 5 and 7 taken, the tier 4 to 10
 * shows 5. A tier without a match keeps `rankData` undefined, and no activity gives no rows.
 */
export const tierRows = (activity: ActivityInfo | undefined, ranks: readonly RankData[]): RankTier[] =>
  (activity?.arrActivityAwardInfoList ?? []).map((activityAwardInfo) => {
    const [first, last] = placesOf(activityAwardInfo);
    return { activityAwardInfo, rankData: ranks.find(({ rankIndex }) => first <= rankIndex && rankIndex <= last) };
  });

/** This week's first and last second, by the calendar: a week in which clocks change has another length. */
export function weekWindow(now = systemTimeMgr.systemTime): [beginTime: number, endTime: number] {
  const monday = TimeUtil.getWeeklyMondayTimestamp(now);
  // Eight days after Monday is a Tuesday even if the week is an hour longer, and the next Monday
  // is found from there. Seven days could end at 23:00 on Sunday and give this same Monday again.
  return [monday, TimeUtil.getWeeklyMondayTimestamp(monday + 8 * DAY) - 1];
}

/** Shows what a gift contains in place of the gift. */
function unwrapped({ propID, propCount }: AwardPropInfo): ItemRecord[] {
  const gift = analysesPropConfig.getGiftInfoByID(propID);
  return gift
    ? analysesPropConfig.dealClientGiftData(1, gift, propCount, systemTimeMgr.systemTime)
    : [propRecord(propID, propCount)];
}

/**
 * The title's name if the award is a gift whose equipment belongs to the title slot, otherwise
 * undefined. The model table is asked with the equipment's id in hexadecimal.
 */
function titleIn({ propID }: AwardPropInfo): string | undefined {
  const equip = analysesPropConfig.getGiftEquipInfo(propID);
  const model = equip && analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(equip.itemId));
  return model?.pos === EQUIP_POS_TYPE.TITLE ? model.modelName : undefined;
}

/** The base of rows that show what a tier wins and who holds it. Their prefab is `rankTierRowPrefab(Class)`. */
export abstract class RankTierRow extends RoleRow<RankTier> {
  medalSprite!: Sprite;
  rankIndexLabel!: Label;
  rankDescLabel!: Label;
  roleRankNode!: Node;
  rankValueLabel!: Label;
  awardGridNode!: Node;
  titleNameNode!: Node;
  titleNameLabel!: Label;

  /** What the holder has achieved, in words. */
  protected abstract valueText(rankData: RankData): string;

  override updateItem(row: RankTier, index: number): Promise<unknown> {
    super.updateItem(row, index);
    const { awardDesc = '', verifyAwardValues, arrAwardPropInfoList: awards } = row.activityAwardInfo;
    const title = awards.map(titleIn).find(Boolean);
    this.titleNameNode.active = title !== undefined;
    this.titleNameLabel.text = title;
    this.rankDescLabel.text = analysesActivityConfig.dealActivityAwardDesc(awardDesc, verifyAwardValues);
    this.updateRankIndex(index + 1);
    // Cut to the number of cells in the prefab, after unwrapping, since one gift can turn into
    // several goods.
    const goods = awards.flatMap(unwrapped).slice(0, this.awardGridNode.children.length);
    // Up to three goods keep their full size; four are drawn at 3.6 / 4 = 0.9 and five at 0.72.
    // Without goods the division gives Infinity, and the scale stays 1.
    this.awardGridNode.setScale(Math.min(1, ROOM_FOR_AWARDS / goods.length));
    return Promise.all([fillItems(this.awardGridNode, goods), this.updateRoleRankData(row.rankData)]);
  }

  /** Medals go to the first three rows, however many places their tiers cover. */
  updateRankIndex(position: number): void {
    // The tier comes from `itemData`, so the row must already hold it when this is called.
    const [first, last] = placesOf(this.itemData!.activityAwardInfo);
    showPlace(this, position, first === last ? first : `${first}-${last}`);
  }

  async updateRoleRankData(rankData?: RankData): Promise<void> {
    // The description and the holder share the same space, so exactly one of them is shown.
    setShown(!rankData, this.rankDescLabel);
    if (!rankData) return hide(this.roleRankNode);
    this.roleRankNode.active = true;
    this.rankValueLabel.text = this.valueText(rankData);
    // `isOnline` is set because `showFigure` pauses the heads of all others.
    await this.showRole({ ...rankData, note: `游戏ID:${rankData.uin}`, isOnline: true });
  }
}
