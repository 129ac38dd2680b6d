/*
 * Shows the opening rankings, one per tab, with their awards by place, the podium and the award
 * for reaching a goal. `showTabs` first binds the menu's entries to the activities that run today,
 * because choosing a tab relies on these bindings. `updateSelectMenu` draws what the config
 * already tells, then fetches the ranking and hands it to `showRanks`. The goal's award, the
 * ranking and the flag `isRankKnown` are shared state, from which `updateBaseAwardStatus` can
 * redraw the lower row and the red dots whenever data changes.
 */
import {
  BaseForm,
  eachDay,
  fillSlots,
  follow,
  hide,
  loadPrefab,
  onTap,
  playTap,
  setShown,
  show,
} from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesConfig } from '../../config/analysesConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { formMgr } from '../../core/formMgr';
import { dateText } from '../../core/timeUtil';
import { accountServerData } from '../../data/accountServerData';
import { activityServerData } from '../../data/activityServerData';
import { baseData } from '../../data/baseData';
import { awardRecords } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { ACTIVITY_ID, ACTIVITY_AWARD_VERIFY_TYPE as KEY } from '../../define';
import { FormPath, HELP_POP_UP_TYPE } from '../../define/client';
import { fetchFor } from '../../dialog/fetchFor';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { RankData } from '../../protocols/records';
import { fillItems } from '../base/PropGrid';
import { claimEntry } from './entryActions';
import { OpenRankAwardGrid } from './OpenRankAwardGrid';
import { OpenRankListGrid } from './OpenRankListGrid';
import { ACTIVITY_ID_RANK_TYPE, isForPlaces, OPEN_RANKS, rankWindow } from './openRanks';

const PLACES = 200;

const runningToday = (activityId: number) =>
  activityServerData.getOpenGroupActivityDataById(activityId, accountServerData.getOpenGroupDay());

/** The rankings of a server group's first days: awards by place, and one for everybody who reaches a goal. */
export class OpenGroupRankForm extends BaseForm {
  static override prefabPath = FormPath.OPEN_GROUP_RANK_FORM;

  closeBtn!: Button;
  helpBtn!: Button;
  baseMenuNode!: Node;
  podiumNode!: Node;
  ownRankLabel!: Label;
  activityTimeLabel!: Label;
  awardScrollViewNode!: Node;
  baseAwardNode!: Node;
  baseAwardLabel!: Label;
  baseGoodsNode!: Node;
  awardBtn!: Button;
  receivedNode!: Node;
  awardScrollList!: ScrollList<ActivityAwardInfo>;
  baseMenu!: BaseMenu;

  baseActivityAwardInfo: ActivityAwardInfo | null = null;
  arrRankDataList: RankData[] = [];
  /** False while the ranking loads. Until then the player isn't told that he has no place or no progress. */
  private isRankKnown = false;
  /** The tabs whose activity runs today. */
  private bindings: { activityId: number; menuIndex: number }[] = [];
  /**
   * The activity id of the tab chosen last. `showTabs` opens this one, so running it again doesn't
   * throw the player back to the tab the form was opened with.
   */
  private chosen = 0;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.helpBtn, () => formMgr.openFormPath(FormPath.HELP_LIST_FORM, HELP_POP_UP_TYPE.OPEN_GROUP_RANK));
    onTap(this.awardBtn, () => this.onClickActivityAward());
    this.baseMenu = this.baseMenuNode.getComponent(BaseMenu)!;
    this.awardScrollList = await setUpList(this.awardScrollViewNode, OpenRankAwardGrid, { itemSpaceY: 5 });
  }

  override async initForm(activityId: number = ACTIVITY_ID.OPEN_DAILY_VITALITY): Promise<void> {
    this.chosen = activityId;
    await eachDay(this, this.showTabs);
  }

  private async showTabs(): Promise<void> {
    const tabs = analysesConfig.getFormMenuLabelByType('openRank') ?? [];
    // `distMenuVerifyType` holds the id of the tab's activity.
    this.bindings = tabs.flatMap(({ menuIndex, distMenuVerifyType }) => {
      // The id stands under the tab's own index: for `menuIndex` 2, a table { 2: 77 } binds the
      // tab to activity 77, provided that it runs today. A tab without a binding still goes to the
      // menu, but a tap on it changes nothing.
      const bound = distMenuVerifyType?.[menuIndex];
      return typeof bound === 'number' && runningToday(bound) ? { activityId: bound, menuIndex } : [];
    });
    await this.baseMenu.init({
      menuNode: await loadPrefab(this.node, 'OpenRankMenuGrid'),
      direction: 'vertical',
      arrMenuLabelInfoList: tabs,
      callBack: (menuIndex) => this.onClickMenuItem(menuIndex),
    });
    // The form may have been closed while the prefab and the menu were loading.
    if (!this.isValid) return;
    void follow(this, this.updateBaseAwardStatus);
    await this.updateSelectMenu(this.chosen);
  }

  onClickMenuItem(menuIndex: number): void {
    playTap();
    const binding = this.bindings.find((tab) => tab.menuIndex === menuIndex);
    if (binding) void this.updateSelectMenu(binding.activityId);
  }

  /** Shows the tab and its awards at once, and the players' places when they have loaded. */
  async updateSelectMenu(activityId: number): Promise<void> {
    this.chosen = activityId;
    const binding = this.bindings.find((tab) => tab.activityId === activityId);
    const record = runningToday(activityId);
    // A tab can only be shown if it is bound and its activity still runs today. Otherwise the
    // display stays as it is.
    if (!binding || !record) return;
    const info = analysesActivityConfig.getActivityInfoByActivityIndex(activityId, record.activityIndex);
    const rankType = ACTIVITY_ID_RANK_TYPE[activityId];
    if (!info || !rankType) return;
    const { beginTime, endTime } = rankWindow(record, info);
    this.baseMenu.updateMenuStatus(binding.menuIndex);
    if (accountServerData.getCurrentGroup())
      this.activityTimeLabel.text = `活动时间:${dateText(beginTime, 'yyyy-MM-dd')}-${dateText(endTime)}`;
    this.awardScrollList.showPage(info, info.arrActivityAwardInfoList.filter(isForPlaces));
    // Entries that aren't for places don't appear in the list. If there are several, the last one
    // fills the lower row, and if there are none, null keeps that row hidden.
    this.baseActivityAwardInfo = info.arrActivityAwardInfoList.filter((entry) => !isForPlaces(entry)).at(-1) ?? null;
    void fillItems(this.baseGoodsNode, awardRecords(this.baseActivityAwardInfo?.arrAwardPropInfoList));
    // This has to happen before the status is updated. `arrRankDataList` still holds the ranking
    // of the previous tab, and its values would be shown as progress in this one.
    this.isRankKnown = false;
    hide(this.podiumNode);
    this.updateBaseAwardStatus();
    const fetch = () => logicClient.ApiGetActivityRankDataListByType(rankType, beginTime, endTime, PLACES);
    // The award for everybody who reaches the goal needs no ranking.
    const ranks = await fetchFor(this, fetch, '', () => this.showRanks([]));
    if (ranks) await this.showRanks(ranks);
  }

  private async showRanks(ranks: RankData[]): Promise<void> {
    this.arrRankDataList = ranks;
    this.isRankKnown = true;
    this.updateBaseAwardStatus();
    // Places are found by `rankIndex`, not by their position in the reply. If only the places 1
    // and 3 are taken, the result is [first, undefined, third], so the third stays on its own
    // tower. An entry whose `uin` is 0 counts as an empty place.
    const podium = [1, 2, 3].map((place) => ranks.find(({ rankIndex, uin }) => rankIndex === place && uin > 0));
    await fillSlots(this.podiumNode, OpenRankListGrid, podium);
    // While the slots were being filled, the player may have switched to a tab whose ranking is
    // still loading. The podium then has to stay hidden.
    if (this.isRankKnown) show(this.podiumNode);
  }

  updateBaseAwardStatus(): void {
    const award = this.isRankKnown ? this.baseActivityAwardInfo : null;
    setShown(award !== null, this.baseAwardNode);
    // This is the default text, and `showBaseAward` replaces it if the player is in the ranking.
    // The order of the two lines therefore matters.
    this.ownRankLabel.text = this.isRankKnown ? '未进排名' : '';
    if (award) this.showBaseAward(award);

    const dotted = baseData.dottedPlaces(FormPath.OPEN_GROUP_RANK_FORM);
    // The red dots come as activity ids, but the menu wants menu indexes, so the bindings
    // translate them. Tabs without a binding get no dot.
    const tabs = this.bindings.filter(({ activityId }) => dotted.includes(activityId));
    this.baseMenu.showRedDots(tabs.map(({ menuIndex }) => menuIndex));
  }

  private showBaseAward(award: ActivityAwardInfo): void {
    const kind = OPEN_RANKS[ACTIVITY_ID_RANK_TYPE[award.activityId ?? 0]!]!;
    // Each kind of ranking names the key under which its goal stands. A missing goal counts as 0,
    // which a progress of 0 already reaches.
    const { [kind.goal]: goal = 0, [KEY.UPGRADE_CARD_STAR]: star = 0 } = award.verifyAwardValues;
    const own = this.arrRankDataList.find(({ uin }) => uin === roleServerData.getCurrentUin());
    // A player who isn't in the ranking has a value of 0 here, so his progress is worked out from
    // that.
    const progress = kind.progress(own?.value ?? 0, star);
    // A kind without a wording for the player's own standing borrows the podium's text, whose
    // first line break is removed to fit the single line.
    const standing = own && (kind.own?.(progress) ?? kind.podium(own.value).replace('\n', ''));
    if (own) this.ownRankLabel.text = `第${own.rankIndex}名,${standing}`;
    this.baseAwardLabel.text = kind.task(`${progress}/${goal}`, star);
    // With a goal of 50, a progress of 30 shows the button but disables it. At 50 it can be
    // tapped, and once the award is taken today, the seal stands in its place. Below the goal the
    // seal never appears, even if the entry counts as taken.
    const isReceived = progress >= goal && activityServerData.isTakenToday(award);
    this.receivedNode.active = isReceived;
    this.awardBtn.node.active = !isReceived;
    this.awardBtn.interactable = progress >= goal && !isReceived;
  }

  onClickActivityAward(): unknown {
    return this.baseActivityAwardInfo && claimEntry(this.awardBtn, this.baseActivityAwardInfo);
  }
}
register('OpenGroupRankForm', OpenGroupRankForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.OPEN_GROUP_RANK_FORM]: OpenGroupRankForm;
  }
}
