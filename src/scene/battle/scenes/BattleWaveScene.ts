import { listen } from '../../../components/base';
import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { EventListener } from '../../../core/EventListener';
import { formMgr } from '../../../core/formMgr';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { accountServerData, type SETUP_SWITCH } from '../../../data/accountServerData';
import { baseData } from '../../../data/baseData';
import { battleServerData } from '../../../data/battleServerData';
import {
  BATTLE_FIRE_VALUE_STATUS,
  BATTLE_STATE,
  DATA_TYPE,
  type GUIDE_BATTLE_STATUS,
  MAP_TYPE,
  MODEL_ID,
} from '../../../define';
import { BATTLE_EVENT } from '../../../define/battle';
import {
  BATTLE_CLICK_SELECT_TYPE,
  CLIENT_MESSAGE_FORM_TYPE,
  FORM_EVENT,
  FormPath,
  SELECT_STATUS,
} from '../../../define/client';
import { baseTips } from '../../../dialog/messageBox';
import { game, type NodeTouchEvent, type Point, view } from '../../../engine';
import type { BattleCardData, BattleCardInfo, BattleGameOverData } from '../../../protocols/records';
import type { BattleAIControl } from '../auto/BattleAIControl';
import { BattleLogicControl, type WaveBattle } from '../control/BattleLogicControl';
import type { BattleDropModel } from '../model/BattleDropModel';
import type { BattlePlayerModel } from '../model/BattlePlayerModel';
import type { ShownModel } from '../model/EntityModel';
import { GRID_MODE } from '../view';
import { BattleBaseScene } from './BattleBaseScene';
import {
  attackAreaOf,
  checkAllowed,
  clearSelection,
  PLAYABLE_COLUMNS,
  respectsAvatarColumn,
  swept,
  type Target,
  targetAt,
} from './battleInput';
import { battleOutside } from './battleOutside';
import { FireCounter } from './FireCounter';
import type { CollectedDrop, DropView, HudScene, WaveHud } from './hud';
import { Lanterns } from './Lanterns';
import { SmogView } from './SmogView';

const { CARD, PLAYER, SHOVEL } = BATTLE_CLICK_SELECT_TYPE;
/** Logic frames after which fire collects itself. */
const COLLECTS_FIRE_EVERY = { auto: 50, byHand: 500 };

const HIDDEN_STAGE_TEXTS: Partial<Record<number, string>> = {
  [MAP_TYPE.NIGHTMARE]: '是否继续噩梦隐藏关卡',
  [MAP_TYPE.HELL]: '是否继续地狱隐藏关卡',
};

export const shovelCard = (): BattleCardData | null => analysesCardConfig.getBattleCardData(MODEL_ID.MODEL_SHOVEL, 0);

/**
 * A battle against waves of mice, alone or in a team: the same HUD, the same touches, the same drops. The two differ in
 * how they start and step, and in how they carry out what the player asks for.
 */
export abstract class BattleWaveScene extends BattleBaseScene implements HudScene {
  readonly battleLogicControl: WaveBattle = new BattleLogicControl(battleOutside);
  /** Null while the battle loads. */
  battleForm: WaveHud | null = null;
  battleAIControl: BattleAIControl | null = null;
  /** Whether a card is on its way to the other members of a team. The next one has to wait in the hand. */
  protected isSendingCard = false;
  /** The props that the player has collected, the first one first. */
  readonly arrBattleDropDataList: CollectedDrop[] = [];
  private battleFireGrid: FireCounter | null = null;
  protected readonly smog = new SmogView(this);
  private readonly lanterns = new Lanterns(this);

  get battle(): WaveBattle {
    return this.battleLogicControl;
  }

  /** The HUD, for code that only runs when it is open. */
  get hud(): WaveHud {
    return this.battleForm!;
  }

  get avatar(): BattlePlayerModel | null {
    return this.battle.getBattlePlayerModel(this.uin);
  }

  protected get isDecided(): boolean {
    const { battleState } = this.battle;
    return battleState === BATTLE_STATE.SUCCESS || battleState === BATTLE_STATE.FAILURE;
  }

  protected addEventListener(): void {
    listen(this, {
      [FORM_EVENT.RESTART_BATTLE]: this.restartBattle,
      [BATTLE_EVENT.BATTLE_MOUSE_MOVE_EVENT]: this.onBattleMouseMove,
      [BATTLE_EVENT.CLICK_GEM_GRID]: this.onClickGemGrid,
      [BATTLE_EVENT.BEGINNER_GUIDE_BATTLE_STATUS]: this.beginnerGuideBattleStatus,
      [BATTLE_EVENT.BATTLE_TIP_NEXT_GROUP]: this.battleTipNextGroup,
      [BATTLE_EVENT.ADD_BATTLE_DROP_PROP_VIEW]: this.addBattleDropPropView,
      [BATTLE_EVENT.REMOVE_BATTLE_DROP_PROP_VIEW]: this.removeBattleDropPropView,
      [BATTLE_EVENT.SHOW_DIE_CARD_COUNT]: (count: number) => this.hud.topBar.showDieCardCount(count),
    });
  }

  // Setting up

  /** Loads the ground, the map's own models and the fire counter. */
  protected async loadField(): Promise<void> {
    await this.loadGround();
    await this.load(() => analysesBattleConfig.loadModelDataByMapId(this.mapId, systemTimeMgr.systemTime));
    await this.initBattleFireTime();
  }

  protected async initBattleFireTime(): Promise<void> {
    if (this.battleFireGrid) return;
    this.battleFireGrid = await this.wait(FireCounter.load(this));
    this.aimFires();
    listen(this, { resize: this.aimFires }, view);
  }

  private aimFires(): void {
    this.battleFireGrid!.keepToCorner();
    this.battle.setFireTargetPos(this.battleFireGrid!.node);
  }

  protected async openHud(teamId: number): Promise<void> {
    const opening = formMgr.openFormPath(FormPath.BATTLE_FORM, this.mapInfo, this, teamId);
    this.battleForm = await this.adoptHud(opening);
    formMgr.closeFormPath(FormPath.CHAPTER_FORM);
  }

  /** Gives the battle what only this player's client needs: his hand, and how far he has come in the game. */
  protected takeOwnData(hand: BattleCardInfo[]): void {
    this.battle.initBattleMenuCardData(hand);
    this.battle.setCurrentMapData(battleServerData.getMapDataById(this.mapId) ?? null);
    this.battle.setEnemyGroupCheckData(this.mapId, baseData.distChapterTypeStarCounts);
  }

  // What the HUD's buttons do

  abstract startBattle(): void | Promise<void>;
  abstract restartBattle(): void | Promise<void>;
  abstract updateSpeedValue(maxSpeed: number): void;
  protected abstract useGem(gemID: string): void;
  protected abstract newAutoPlayer(): BattleAIControl;

  /** Pauses the game, and also the battle unless it is over. */
  pauseBattle(): void {
    game.pause();
    if (this.isPlaying) this.battle.pauseBattle();
  }

  onClickGemGrid({ gemID }: { gemID: string }): void {
    if (this.isPlaying) this.useGem(gemID);
  }

  updateFireCollectTime(frames: number): void {
    if (this.isPlaying) this.battle.updateFireCollectTime(frames);
  }

  /** Whether the hand plays itself. */
  get isAutoBattle(): boolean {
    return Boolean(this.battleAIControl?.autoBattleMapId);
  }

  /** @param mapId 0 switches it off */
  onClickAutoBattle(mapId = 0): void {
    this.battleAIControl ??= this.newAutoPlayer();
    this.battleAIControl.initBattleAIData(mapId, this.battle);
  }

  /** Lets the automatic battle play, if it is on. Fires then collect themselves much sooner. */
  protected playAutomatically(): void {
    if (!this.isPlaying) return;
    this.updateFireCollectTime(this.isAutoBattle ? COLLECTS_FIRE_EVERY.auto : COLLECTS_FIRE_EVERY.byHand);
    void this.battleAIControl?.updateBattleAiFrame();
    this.letGoOfPlayedCard();
  }

  /** Nobody can choose a card that cools down. If the chosen one does so, the automatic battle has just played it. */
  private letGoOfPlayedCard(): void {
    const card = this.selectBattleCardData;
    // Cards without an id of their own have no cooldown.
    const slot = card?.uniqueId ? this.battle.slotOf(card) : undefined;
    if (slot && slot.surplusTime > 0) clearSelection();
  }

  // What holds the battle up

  beginnerGuideBattleStatus(status: GUIDE_BATTLE_STATUS): void {
    this.battle.hold('guide', status);
  }

  /** Spare, since nothing sends its event: asks whether to go on into a hidden stage. A player who declines has won. */
  battleTipNextGroup(mapType: number): void {
    game.pause();
    const decline = () => {
      this.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
      game.resume();
    };
    void baseTips.interrupt(HIDDEN_STAGE_TEXTS[mapType] ?? '是否继续隐藏关卡', () => game.resume(), decline);
  }

  // Touches

  protected abstract moveAvatar(target: Target): void;
  protected abstract useShovel(shovel: BattleCardData, target: Target): void;
  protected abstract useCard(card: BattleCardData, target: Target): void;

  override battleClickSelectEvent(
    type: BATTLE_CLICK_SELECT_TYPE,
    status: SELECT_STATUS,
    card: BattleCardData | null,
  ): void {
    const isSelected = status === SELECT_STATUS.SELECT;
    super.battleClickSelectEvent(type, status, type === SHOVEL && isSelected ? shovelCard() : card);
    const hud = this.battleForm;
    if (!hud) return;
    if (type !== PLAYER) hud.avatar.resetBattlePlayerGrid();
    if (type !== CARD) hud.choice.resetMenuSelectCardStatus();
    if (isSelected && type === PLAYER) this.mapGridView.showMapGrid(GRID_MODE.AVATAR);
    else if (isSelected && type === SHOVEL) this.mapGridView.showMapGrid(GRID_MODE.SHOVEL);
    else this.mapGridView.hideMapGrid();
  }

  isOnField(point: Point): boolean {
    return this.targetAt(this.node.toLocal(point)) !== null;
  }

  private targetAt(point: Point): Target | null {
    return targetAt(this.battle.grid, point, PLAYABLE_COLUMNS);
  }

  onBattleTouchStart(event: NodeTouchEvent): void {
    if (!this.isPlaying) return;
    const point = this.pointOf(event);
    this.pickFires(point);
    const target = this.targetAt(point);
    if (!target) return;
    const { clickSelectType: type, selectBattleCardData: card } = this;
    if (type === PLAYER && this.mayAvatarStand(target)) this.moveAvatar(target);
    else if (type === SHOVEL && card) this.useShovel(card, target);
    else if (type === CARD && card && this.mayEnterColumn(point, card)) this.useCard(card, target);
  }

  onBattleTouchMove(event: NodeTouchEvent): void {
    if (!this.isPlaying) return;
    const point = this.pointOf(event);
    const { fromX: x, fromY: y } = event.touch;
    for (const at of swept(this.node.toLocal({ x, y }), point)) this.onBattleMouseMove(at);
    this.showAttackArea(point);
  }

  /** Places a dragged card where the finger lets it go. */
  onBattleTouchEnd(event: NodeTouchEvent): void {
    const staysChosen = this.clickSelectType === PLAYER || this.isSendingCard;
    this.onBattleTouchStart(event);
    if (!staysChosen) clearSelection();
  }

  /** Picks up the fires and drops under the pointer. */
  onBattleMouseMove(point: Point): void {
    this.pickFires(point);
    for (const drop of this.hud.drops.pickBattleDropPropViewList(point)) this.onTouchBattleDropView(drop);
  }

  protected pickFires(point: Point): ShownModel[] {
    return this.battle.pickEntityFireModelByGrid(point);
  }

  protected mayEnterColumn(point: Point, card: BattleCardData): boolean {
    return respectsAvatarColumn(this.battle.grid, point, card);
  }

  private mayAvatarStand({ x, y }: Target): boolean {
    const { avatar } = this;
    return avatar !== null && checkAllowed(this.battle.checkCanPutOnMapGrid(x, y, avatar.modelData, avatar.modelCamp));
  }

  protected showAttackArea(point: Point): void {
    const { battle, selectBattleCardData: card } = this;
    const target = targetAt(battle.grid, point);
    if (!target || !card || this.clickSelectType !== CARD) return;
    if (battle.checkCostFireCount(this.uin, card).fireValueStatus !== BATTLE_FIRE_VALUE_STATUS.NONE) return;
    const area = attackAreaOf(battle.grid, card, this.attackCentre(target));
    if (area) this.mapGridView.showAttackMapGrid(...area);
  }

  /** The point around which a card's attack area is shown. */
  protected attackCentre(target: Target): Point {
    return target;
  }

  hideReach(): void {
    if (this.clickSelectType === CARD) this.mapGridView.hideMapGrid();
  }

  // Drops

  /** The props that have dropped so far. Many mice drop the prize of a first pass, which is paid only once. */
  getBattleDropDataList(): { dataType: DATA_TYPE; propsId: number; propsCount: number }[] {
    const paid = (propID: string) =>
      this.mapInfo.arrFirstPassPropList.find((prize) => prize.propID === propID)?.propCount;
    const drops = Object.entries(this.battle.battleGameOverData.distDropPropCount);
    return drops.map(([propID, count]) => ({
      dataType: DATA_TYPE.PROP,
      propsId: Number(propID),
      propsCount: Math.min(count, paid(propID) ?? count),
    }));
  }

  abstract addBattleDropPropView(drop: BattleDropModel): void;
  abstract onTouchBattleDropView(view: DropView): void;

  /** The HUD calls this for a dropped card whose time on the ground is over. */
  autoBattleDropView(_view: DropView): void {}

  /** Lets a drop fly to the bag. One that nobody touched counts as collected too. */
  removeBattleDropPropView(drop: BattleDropModel): void {
    const record = this.hud.drops.removeBattleDropView(drop, this.hud.bagBtnPosition);
    if (!record) return;
    this.arrBattleDropDataList.push(record);
    const { DROP_PROP } = CLIENT_MESSAGE_FORM_TYPE;
    EventListener.emit(FORM_EVENT.BATTLE_DROP_PROP_RECORD, DROP_PROP, record, this.arrBattleDropDataList);
  }

  collectAward(drop: BattleDropModel): void {
    this.battle.pickDropPropModel(drop.uniqueId);
    this.removeBattleDropPropView(drop);
  }

  // Views

  override addBattlePlayerView(avatar: BattlePlayerModel): void {
    this.battleContainerView.addBattlePlayerView(avatar);
    if (avatar.battlePlayerData?.uin !== this.uin) return;
    this.hud.avatar.initBattleGemGrid(avatar.arrBattleGemModelList);
  }

  override removeEntityView(model: ShownModel): void {
    if (model.battleCardData?.uniqueId) this.refreshHandCell(model.battleCardData, false);
    super.removeEntityView(model);
  }

  override removeAllEntityView(): void {
    super.removeAllEntityView();
    this.lanterns.clear();
    this.battleForm?.drops.removeAllBattleDropView();
  }

  /** Call when a card was placed or removed: its price and limit depend on how many copies stand on the field. */
  protected refreshHandCell(card: BattleCardData, isPlaced: boolean): void {
    this.battle.updateBattleOnMapCardCount();
    this.hud.choice.updateMenuCardStatus(card, this.battle.countOnMap(card.uniqueId), isPlaced);
  }

  protected updateBattleFireValue(value = this.battle.getSurplusFireValue(this.uin)): void {
    this.battleFireGrid!.updateBattleFireValue(value);
  }

  protected showBoss(): void {
    this.hud.topBar.updateBattleBossModel(this.battle.lists.getBattleBossModelList()[0] ?? null);
  }

  protected showClockAndHand(): void {
    this.hud.topBar.updateBattleTime(this.battleGameTime, this.battle.battleGameFrames);
    this.hud.updateBattleFormFrame();
  }

  /** @param setting the player's switch that hides bullets in this kind of battle */
  protected applyBulletSetting(setting: SETUP_SWITCH): void {
    this.battleContainerView.updateBulletStatus(Number(accountServerData.getSetupData()[setting] ?? 0));
  }

  protected updateSmogView(): void {
    this.smog.update(this.battle);
    this.lanterns.update(this.battle);
  }

  /** Moves the pictures of the platforms' cells to where the platforms are. */
  protected updateMoveGridList(): void {
    for (const { id, x, y } of this.battle.grid.arrMoveGridDataList)
      this.mapGridView.distMapGridNodes[id]?.node.setPosition(x, y);
  }

  // The end

  protected override stopBattle(): Readonly<BattleGameOverData> {
    for (const { propID } of this.mapInfo.arrFirstPassPropList) this.hud.drops.removeAllBattleDropView(propID);
    return super.stopBattle();
  }

  override showGameOverForm(): void {
    this.battleForm?.drops.removeAllBattleDropView();
    super.showGameOverForm();
  }
}
