/*
 * Lets the player claim the awards of a mastered stage several times at once. Opening the form
 * sets the stage and a count of 1, then asks for the awards and starts following the player's
 * data. Each update works out `maxCount`, either from vitality or from the tickets of a fusion
 * stage, and then decides whether the claim button may be used. The count, its limit and the
 * button's state belong together, so a change to one has to reach `describe`.
 */
import { fillSlots, follow, onTap } from '../../components/base';
import { isDoubleTap } from '../../components/base/taps';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import { formMgr } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import type { ItemRecord } from '../../data/items';
import { roleServerData, vipLevel } from '../../data/roleServerData';
import {
  ACTIVITY_ID,
  DAILY_AUTO_VITALITY,
  DATA_TYPE,
  DIST_MONTH_CARD_LEVEL,
  MAP_TYPE,
  ROLE_BASE_ID,
  ROLE_PRIVILEGE_TYPE,
} from '../../define';
import { ALL_STARS } from '../../define/battle';
import { ACTIVITY_INDEX, FormPath } from '../../define/client';
import { onClaim } from '../../dialog/claim';
import { fetchFor, told } from '../../dialog/fetchFor';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { PropGrid } from '../base/PropGrid';
import { ownPrivilege } from '../base/privilege';
import { passVitality, vitalityText } from '../chapter/stageStart';
import { CountPicker } from '../tips/item/CountPicker';
import { MonthCardRenewItem } from './MonthCardRenewItem';

/**
 * With VIP level 2, a doubled experience of value 2 and neither of the others, `raisesNow` gives
 * "2,,2,". The order has to stay the same between two calls, as the texts are compared whole.
 */
const PAYING = [ROLE_PRIVILEGE_TYPE.BATTLE_COIN, ROLE_PRIVILEGE_TYPE.DOUBLE_EXP, ROLE_PRIVILEGE_TYPE.DOUBLE_DROP];

/**
 * Copies each award and marks it as a prop for the cells of the list. An undefined list becomes an
 * empty one.
 */
const asProps = (awards: readonly ItemRecord[] = []) => awards.map((award) => ({ ...award, dataType: DATA_TYPE.PROP }));

/** All that raises the awards, as one text to compare: the player's VIP level, and the privileges that pay more. */
const raisesNow = () => [vipLevel(), ...PAYING.map((kind) => ownPrivilege(kind)?.value)].join();

/** Pays the awards of a stage with three stars without another battle, as often as the day allows. */
export class BattleAutoAwardForm extends CountPicker {
  static override prefabPath = FormPath.BATTLE_AUTO_AWARD_FORM;

  maskNode!: Node;
  surplusLabel!: Label;
  costVitalityText!: Label;
  costVitalityLabel!: Label;
  addVitalityBtn!: Button;
  awardListNode!: Node;
  monthCardGroupNode!: Node;

  awardList!: ScrollList<ItemRecord | null>;
  mapInfo: MapInfo | null = null;
  /** The result of `raisesNow` when the listed awards were fetched. */
  private raises = '';

  override async loadForm(): Promise<void> {
    super.loadForm();
    onTap(this.maskNode, () => this.close());
    onTap(this.addVitalityBtn, () => this.onClickQuickBuy());
    onClaim(this.sureBtn, () => this.sweep(), {
      as: 'toast',
      title: '三星自动奖励',
      lost: null,
      awards: (res) => asProps(res.arrBattleAwardDataList),
    });
    const offers = Object.values(DIST_MONTH_CARD_LEVEL);
    [this.awardList] = await Promise.all([
      setUpList(this.awardListNode, PropGrid, { colCount: 5, itemSpaceX: 5, itemSpaceY: 5 }),
      fillSlots(this.monthCardGroupNode, MonthCardRenewItem, offers),
    ]);
  }

  /**
   * The offers stay hidden until `limitByVitality` shows them, so a fusion stage has none. The
   * stage has to be set first, since both calls at the end read it.
   */
  override initForm(mapId: number): Promise<unknown> {
    this.mapInfo = analysesChapterConfig.getMapInfoById(mapId) ?? null;
    this.monthCardGroupNode.active = false;
    this.setCount(1);
    return Promise.all([this.showAwardPropDataList(), follow(this, this.updateAutoInfo)]);
  }

  /** Fetches the awards again when the player has bought or used something that raises them. */
  private async showAwardPropDataList(): Promise<void> {
    const { mapId } = this.mapInfo ?? {};
    const raises = raisesNow();
    if (!mapId || raises === this.raises) return;
    // Noted before the request and not after it: `initForm` and `updateAutoInfo` both come here,
    // and the second call has to find the new value or it would fetch the same awards again.
    this.raises = raises;
    const reply = await fetchFor(this, () => told(logicClient.ApiGetBattleAutoAwardDataList(mapId)));
    // Undefined leaves the list as it is, whereas a null reply goes on and empties it.
    if (reply === undefined) return;
    this.awardList.replaceListData(asProps(reply?.arrBattleAwardDataList));
  }

  /**
   * A vitality cost takes precedence over the type of the stage. A stage with neither gets no new
   * limit here.
   */
  updateAutoInfo(): void {
    void this.showAwardPropDataList();
    if (this.mapInfo?.costVitality) this.limitByVitality(this.mapInfo);
    else if (this.mapInfo?.mapType === MAP_TYPE.FUSION) this.limitByTickets();
    // The count falls to 0 when nothing is left. Once the player has bought more, it starts again
    // at 1, so he need not raise it himself.
    if (this.count < 1 && this.maxCount > 0) this.setCount(1);
    else this.describe();
  }

  private limitByVitality(map: MapInfo): void {
    // The month card adds to the basic allowance; a level without an entry adds nothing.
    const limit = DAILY_AUTO_VITALITY + (DIST_MONTH_CARD_LEVEL[roleServerData.getMonthLevel()]?.dailyAutoVitality ?? 0);
    const left = limit - roleServerData.getRoleBaseValueById(ROLE_BASE_ID.DAILY_AUTO_VITALITY);
    // The smaller of the day's remainder and the player's vitality decides, in whole passes. With
    // 50 left for today, 34 at hand and a cost of 6, that is floor(34 / 6) = 5.
    this.maxCount = Math.floor(Math.min(left, passVitality()) / map.costVitality);
    this.setCount(Math.min(this.count, this.maxCount));
    this.formTitleLabel!.text = `每天自动战斗体力:${DAILY_AUTO_VITALITY}`;
    this.costVitalityLabel.text = vitalityText(map);
    this.surplusLabel.text = `当天剩余:${left}/${limit}`;
    this.monthCardGroupNode.active = true;
    this.showDesc('');
  }

  private limitByTickets(): void {
    // This value is used directly as what remains, unlike the one for vitality, which is
    // subtracted from a limit. The labels of the vitality cost show the tickets instead.
    this.maxCount = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.DAILY_FUSION_COUNT);
    this.formTitleLabel!.text = '自动战斗';
    this.costVitalityText.text = '今日剩余次数';
    this.costVitalityLabel.text = this.maxCount;
    this.surplusLabel.text = '自动战斗消耗次数';
    this.showDesc('浮空岛消耗专属次数');
  }

  /** Called again when the player's data change, since he can buy a higher limit for the day. */
  protected override describe(): void {
    const isMastered = !!this.mapInfo && battleServerData.getMapStarById(this.mapInfo.mapId) >= ALL_STARS;
    // The upper end is checked too, because `limitByTickets` lowers `maxCount` without touching
    // the count: a count of 3 with 2 tickets left turns the button off.
    this.sureBtn.interactable = isMastered && this.count > 0 && this.count <= this.maxCount;
  }

  private sweep() {
    if (isDoubleTap(this.sureBtn.node)) return;
    // `mapInfo` is set by now, since `describe` keeps the button off without a stage.
    return logicClient.ApiReceiveBattleAutoAwardList(this.mapInfo!.mapId, this.count);
  }

  /**
   * Follows the same order as `updateAutoInfo`, so the shop that opens sells what limits this
   * stage. For other stages the tap does nothing.
   */
  private onClickQuickBuy(): unknown {
    if (this.mapInfo?.costVitality) return formMgr.openFormPath(FormPath.DAILY_RECHARGE_FROM);
    if (this.mapInfo?.mapType !== MAP_TYPE.FUSION) return;
    return formMgr.openFormPath(
      FormPath.DAILY_RECHARGE_GIFT_FORM,
      ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB,
      ACTIVITY_INDEX.DAILY_FIRST_RECHARGE_RMB.FUSION,
    );
  }
}
register('BattleAutoAwardForm', BattleAutoAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BATTLE_AUTO_AWARD_FORM]: BattleAutoAwardForm;
  }
}
