/*
 * Shows one island with its drops, the season's remaining days and prizes, and starts the battle
 * there. The state shared by the methods is mapInfo: initForm sets it to the next island, and a
 * pick in the map form replaces it through an event. updateMapInfo writes the island's texts and
 * awards and then calls draw, which settles what depends on progress, such as stars, tickets and
 * red dots. The start button and the auto battle check that same mapInfo before they act.
 */
import { eachDay, follow, listen, onTap, setDotted, setShown } from '../../components/base';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { MapInfo } from '../../config/records/chapter';
import { formMgr } from '../../core/formMgr';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { activityServerData } from '../../data/activityServerData';
import { baseData } from '../../data/baseData';
import { battleServerData } from '../../data/battleServerData';
import { heldCount, propNameOf } from '../../data/items';
import { ACTIVITY_ID, ROLE_BASE_ID } from '../../define';
import { ALL_STARS } from '../../define/battle';
import { ACTIVITY_INDEX, CHAPTER_FORM_EVENT, FormPath, HELP_POP_UP_TYPE } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Label, type Node, register } from '../../engine';
import { mapAwards } from '../base/mapAwards';
import { fillItems } from '../base/PropGrid';
import { TicketScreen } from '../base/screens/TicketScreen';
import { fightAlone } from '../chapter/stageStart';
import { daysLeft, fetchCards, highestIsland, isUnlocked, nextIsland, seasonPrizes } from './season';

/**
 * Once highestIsland gives 30, a start is answered with a message; at 29 the battle still begins.
 */
const LAST_ISLAND = 30;

const hasDots = (path: string) => baseData.dottedPlaces(path).length > 0;

/** The main screen of the floating islands, a game mode that has seasons. */
export class FusionForm extends TicketScreen {
  activityTitleLabel!: Label;
  awardGridNode!: Node;
  exchangeAwardNode!: Node;
  activityAwardGridNode!: Node;
  fusionModelBtn!: Button;
  mapListBtn!: Button;
  autoBattleBtn!: Button;
  helpBtn!: Button;

  /**
   * Stays null if nextIsland finds nothing. Then the map list doesn't open and the start button
   * just closes the form.
   */
  mapInfo: MapInfo | null = null;
  /**
   * Names this game mode's entries in the shared tables. The tickets, the season's ranking and the
   * exchange are all looked up through it.
   */
  protected mode = {
    tickets: ROLE_BASE_ID.DAILY_FUSION_COUNT,
    gift: ACTIVITY_INDEX.DAILY_FIRST_RECHARGE_RMB.FUSION,
    rank: ACTIVITY_INDEX.PASS_RANK.FUSION,
    exchange: ACTIVITY_INDEX.EXCHANGE.FUSION,
  };
  protected startSound = null;

  override loadForm(): void {
    super.loadForm();
    onTap(this.fusionModelBtn, () => formMgr.openFormPath(FormPath.FUSION_MODEL_FORM), { sound: null });
    onTap(this.mapListBtn, () => this.openMapList());
    onTap(this.autoBattleBtn, () => this.onClickAutoBattle(), { sound: null });
    onTap(this.exchangeAwardNode, () => this.openExchange());
    onTap(this.helpBtn, () => formMgr.openFormPath(FormPath.HELP_LIST_FORM, HELP_POP_UP_TYPE.FUSION));
  }

  override async initForm(): Promise<void> {
    const map = nextIsland();
    // updateMapInfo needs an island, so without one its texts and awards are left alone.
    if (map) this.updateMapInfo(map);
    await Promise.all([follow(this, this.draw), eachDay(this, this.updateSeason)]);
  }

  /** Each season has its own cards, so they are fetched as well. */
  private async updateSeason(): Promise<void> {
    // Neither task needs the other's result, so they run side by side.
    await Promise.all([this.updateActivityInfo(), fetchCards(this)]);
  }

  override onEnable(): void {
    // FusionMapForm emits this with the picked island, which thus reaches updateMapInfo as its
    // argument.
    listen(this, { [CHAPTER_FORM_EVENT.CLICK_FUSION_MAP_ITEM]: this.updateMapInfo });
  }

  private async updateActivityInfo(): Promise<void> {
    const season = activityServerData.getGameActivityDataByActivityIndex(ACTIVITY_ID.PASS_RANK, this.mode.rank);
    const exchange = analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.EXCHANGE, this.mode.exchange);
    // Both records are needed. If one is missing, the title and the prizes stay as they are.
    if (!season || !exchange) return;
    this.activityTitleLabel.text = `赛季剩余时间${daysLeft(season.endTime, systemTimeMgr.systemTime)}天`;
    await fillItems(this.activityAwardGridNode, seasonPrizes(exchange));
  }

  /**
   * Switches the screen to another island. mapInfo has to be set before draw, which reads the
   * stars and the lock of whatever is stored there.
   */
  updateMapInfo(map: MapInfo): void {
    this.mapInfo = map;
    this.mapNameLabel.text = map.mapName;
    void fillItems(this.awardGridNode, mapAwards(map.mapId, 'awardFirst'));
    this.draw();
  }

  private draw(): void {
    // The shown island may be locked, because a new season begins with the first one.
    const next = this.mapInfo && !isUnlocked(this.mapInfo) ? nextIsland() : undefined;
    // updateMapInfo calls draw again, so this branch returns and leaves the rest to that inner
    // call. With island 12 shown and locked by a new season, nextIsland may give island 1, and the
    // inner draw finds it unlocked. The comparison ends the recursion if nextIsland gives the
    // island that is already shown.
    if (next && next !== this.mapInfo) {
      this.updateMapInfo(next);
      return;
    }
    // Without an island the stars count as 0, which keeps the auto battle hidden.
    const stars = this.mapInfo ? battleServerData.getMapStarById(this.mapInfo.mapId) : 0;
    setShown(stars >= ALL_STARS, this.autoBattleBtn);
    this.updateDailyPassCount();
    this.updateMenuRedDot();
  }

  /**
   * Each button gets a dot if baseData reports at least one dotted place for the form it opens.
   */
  updateMenuRedDot(): void {
    setDotted(hasDots(FormPath.FUSION_MODEL_FORM), this.fusionModelBtn);
    setDotted(hasDots(FormPath.FUSION_TASK_FORM), this.dailyActivityBtn);
  }

  protected onClickDailyActivity(): unknown {
    return formMgr.openFormPath(FormPath.FUSION_TASK_FORM);
  }

  /** Tickets that lie in the bag are offered before any are sold. */
  private offerTickets(): unknown {
    const { tickets } = this.mode;
    const offer = `开启${propNameOf(tickets)} `;
    // With one ticket item or more in the bag the form for using it opens, with the offer as its
    // text. With none, the gift is offered.
    return heldCount(tickets) > 0 ? formMgr.openFormPath(FormPath.GIFT_USE_FORM, offer, tickets) : this.openGift();
  }

  /**
   * The order of the checks decides what the player is told. Having no tickets comes before the
   * limit of islands, so a player at island 30 without tickets gets the ticket offer first.
   */
  protected onClickStartBattle(): unknown {
    if (!this.mapInfo) return this.close();
    if (this.ticketsLeft <= 0) return this.offerTickets();
    if (highestIsland() >= LAST_ISLAND) return baseTips.openView(`当前活动关卡最高是${LAST_ISLAND}关`);
    fightAlone(this.mapInfo.mapId);
    return this.close();
  }

  private openMapList(): unknown {
    // The whole record is handed over, because the map form takes both the chapter and the
    // selected row from it.
    return this.mapInfo && formMgr.openFormPath(FormPath.FUSION_MAP_FORM, this.mapInfo);
  }

  private onClickAutoBattle(): unknown {
    // An island that isn't open can't be fought automatically, so the player is led to the list to
    // choose another one.
    if (!this.mapInfo || !battleServerData.checkMapOpenStatus(this.mapInfo)) return this.openMapList();
    return formMgr.openFormPath(FormPath.BATTLE_AUTO_AWARD_FORM, this.mapInfo.mapId);
  }
}
register('FusionForm', FusionForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.FUSION_FORM]: FusionForm;
  }
}
