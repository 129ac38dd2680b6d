/*
 * Fills the stage pop-up and starts the battle or opens the auto-battle form from it. `loadForm`
 * wires the buttons and builds both lists, which `initForm` then needs when it shows a map. The
 * map is kept in `mapInfo`, and every later redraw and button tap reads it from there. Texts that
 * depend only on the map are set once, while `draw` holds what also depends on the player, such as
 * vitality, level and the first win.
 */
import { eachDay, follow, onTap, playTap, setShown } from '../../components/base';
import { showStars } from '../../components/kit';
import { type ScrollList, setUpList } from '../../components/list';
import type { MapInfo } from '../../config/records/chapter';
import { formMgr } from '../../core/formMgr';
import { minutesAndSeconds } from '../../core/timeUtil';
import { battleServerData } from '../../data/battleServerData';
import { guideData } from '../../data/guide';
import { type ItemRecord, padList } from '../../data/items';
import { roleLevel } from '../../data/roleServerData';
import { FormPath } from '../../define/client';
import { fetchIfPossible, told } from '../../dialog/fetchFor';
import { openItemTips } from '../../dialog/itemTips';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { CardGrid } from '../base/CardGrid';
import { PropGrid, showItem } from '../base/PropGrid';
import { showFastest } from './BattleRankGrid';
import { firstPassPrize, possibleDrops, rankLevelBand, recommendedCards } from './briefing';
import { isGuidedStage } from './guideHooks';
import { StageScreen } from './StageScreen';
import { startStage, tellLocked } from './stageStart';

/**
 * Used for both the column count and the padding of the drops, so that the padded list still fills
 * whole rows.
 */
const DROPS_IN_ROW = 5;

/** What players see before they start a stage: its fastest players, recommended cards, goals, drops and cost. */
export class MapStartForm extends StageScreen {
  static override prefabPath = FormPath.MAP_START_FORM;

  battleMapNameLabel!: Label;
  mapWeeklyRankNode!: Node;
  rankDescLabel!: Label;
  rankLevelDescLabel!: Label;
  roleLevelLabel!: Label;
  cardListNode!: Node;
  firstPassNode!: Node;
  firstPassGridNode!: Node;
  mapDescLabel!: Label;
  starPassNode!: Node;
  starsNode!: Node;
  battleLimitTimeLabel!: Label;
  dieCardCountLabel!: Label;
  propListNode!: Node;
  autoBattleBtn!: Button;
  startBattleBtn!: Button;

  propsScrollList!: ScrollList<ItemRecord | null>;
  cardScrollViewList!: ScrollList<ItemRecord | null>;
  /**
   * Null until `showBattleStartView` runs; `draw` and the tap handlers assert that it is set.
   */
  mapInfo: MapInfo | null = null;

  override async loadForm(): Promise<void> {
    // Needs no await: the base method only wires the close and vitality buttons and returns
    // undefined.
    super.loadForm();
    onTap(this.startBattleBtn, () => this.onClickStartBattle(), { sound: null });
    onTap(this.autoBattleBtn, () => this.onClickAutoBattle());
    // The results are assigned by position, so the drops must stay first and the cards second in
    // both arrays.
    [this.propsScrollList, this.cardScrollViewList] = await Promise.all([
      setUpList(this.propListNode, PropGrid, { colCount: DROPS_IN_ROW, itemSpaceX: 5, itemSpaceY: 5 }),
      setUpList(this.cardListNode, CardGrid, {
        colCount: 2,
        itemSpaceX: 6,
        itemSpaceY: 5,
        callBack: (_cell, card) => this.onClickCardGridEvent(card),
      }),
    ]);
  }

  /** Doesn't wait for the server's data: they are shown when they arrive, and the stage can be started without them. */
  override async initForm(map: MapInfo): Promise<void> {
    guideData.hide();
    void this.offerAutoBattle(map);
    this.showBattleStartView(map);
    // The button is registered before the guide shows a step, so the target is already known at
    // that moment.
    guideData.registerTarget('ENTER_BATTLE', this.startBattleBtn.node);
    // The check looks at the guide's current row, but the row shown is the one after it.
    if (isGuidedStage(map)) await guideData.show(guideData.nextRow);
  }

  showBattleStartView(map: MapInfo): void {
    // Has to be set before `draw` is handed to `follow` below, because `draw` reads it without a
    // null check.
    this.mapInfo = map;
    this.battleMapNameLabel.text = map.mapName;
    this.mapDescLabel.text = map.mapDesc;
    // The first entry of the list is skipped; the second is a time in seconds and the third a
    // number of lost cards. Missing entries count as 0.
    const [, seconds = 0, lostCards = 0] = map.arrStarList;
    this.battleLimitTimeLabel.text = `最小通关时间:${minutesAndSeconds(seconds)}`;
    this.dieCardCountLabel.text = `最小损卡数量:${lostCards}张`;
    // The list is filled up to 12 places, so five recommended cards are followed by seven locked
    // slots, in six rows of two.
    this.cardScrollViewList.updateListData(recommendedCards(map));
    void eachDay(this, () => showFastest(this.mapWeeklyRankNode, map.mapId));
    // `draw` is passed unbound although it uses `this`, so it relies on `follow` calling it on the
    // form given as the first argument.
    void follow(this, this.draw);
  }

  private draw(): void {
    const map = this.mapInfo!;
    this.showCost(map);
    this.showLevelBand(map);
    this.showPassMapDrop(map);
  }

  private async offerAutoBattle({ mapId }: MapInfo): Promise<void> {
    const reply = await fetchIfPossible(this, () => told(logicClient.ApiGetBattleAutoAwardDataList(mapId)), 'sweep');
    // Without a reply the button keeps its state, which is hidden at first. An empty or absent
    // award list hides it too, and a list of three awards shows it.
    if (reply) this.autoBattleBtn.node.active = Boolean(reply.arrBattleAwardDataList?.length);
  }

  private showLevelBand(map: MapInfo): void {
    const band = rankLevelBand(map);
    this.rankDescLabel.text = band ? '排行奖励等级限制' : '配置出错';
    // Without a band, only the first label changes, to a message about the configuration; the
    // other two keep their text.
    if (!band) return;
    this.rankLevelDescLabel.text = band;
    this.roleLevelLabel.text = `玩家当前等级 lv.${roleLevel()}`;
  }

  /** The prize for the first win is shown until the player has won it; after that, his stars are shown in its place. */
  showPassMapDrop(map: MapInfo): void {
    // The padding is given as 10 and 5: two rows of five, and the length of one row.
    this.propsScrollList.replaceListData(padList(possibleDrops(map), 2 * DROPS_IN_ROW, DROPS_IN_ROW));
    // Null has two causes: the stage has been won, or it has no first-win prize at all. In both
    // cases the star goals are shown, even if the player has never won the stage.
    const prize = firstPassPrize(map);
    showItem(this.firstPassGridNode, prize);
    setShown(prize !== null, this.firstPassNode);
    setShown(prize === null, this.starPassNode);
    showStars(this.starsNode, battleServerData.getMapStarById(map.mapId));
  }

  private onClickCardGridEvent(card: ItemRecord): unknown {
    playTap();
    return openItemTips(card);
  }

  private onClickStartBattle(): void {
    // The lock is checked first, so a locked stage gives only that message. The form closes only
    // if the battle was started: with a cost of 5 and a vitality of 3, `startStage` returns false
    // and the form stays open.
    if (checkOpen(this.mapInfo!) && startStage(this.mapInfo!)) this.close();
  }

  private onClickAutoBattle(): unknown {
    // Hands over only the map's id and leaves this form open. Vitality isn't checked here.
    return checkOpen(this.mapInfo!) && formMgr.openFormPath(FormPath.BATTLE_AUTO_AWARD_FORM, this.mapInfo!.mapId);
  }
}
register('MapStartForm', MapStartForm);

/** Whether the player has reached the stage; he is told when he has not. */
function checkOpen(map: MapInfo): boolean {
  const isOpen = battleServerData.checkMapOpenStatus(map);
  // The message isn't awaited, so the function stays synchronous. Callers combine its result with
  // `&&`, where a promise would always count as true.
  if (!isOpen) void tellLocked(map);
  return isOpen;
}

/**
 * Merges into the `Screens` interface of the form manager, which ties this path to the form's
 * type.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.MAP_START_FORM]: MapStartForm;
  }
}
