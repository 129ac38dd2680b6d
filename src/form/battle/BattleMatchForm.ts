import { BaseForm, fillSlots, hide, listen, onTap, playTap, show } from '../../components/base';
import type { MapInfo } from '../../config/records/chapter';
import { EventListener } from '../../core/EventListener';
import { formMgr } from '../../core/formMgr';
import { askBeforeLeavingPage } from '../../core/leavingPage';
import { minutesAndSeconds } from '../../core/timeUtil';
import { BATTLE_STATE, GAME_FRAME_RATE, MATCH_DATA, MODEL_TYPE } from '../../define';
import { BATTLE_EVENT } from '../../define/battle';
import {
  BATTLE_CLICK_SELECT_TYPE,
  FORM_TYPE,
  FormPath,
  OFFSET_DIRECTION,
  SELECT_STATUS,
  TEAM_DATA_EVENT,
} from '../../define/client';
import {
  type Button,
  type Label,
  type Node,
  type NodeTouchEvent,
  type Point,
  type ProgressBar,
  register,
  type TouchPoint,
} from '../../engine';
import type { BattleCardData, BattleGameOverData, TeamData } from '../../protocols/records';
import type { BattleCardMenuModel } from '../../scene/battle/model/BattleCardMenuModel';
import { sidesOf } from '../../scene/battle/scenes/sides';
import { BattleEntityView, previewEntity } from '../../scene/battle/view';
import { CardGrid } from '../base/CardGrid';
import { BattleTeamGrid } from './BattleTeamGrid';
import { CardFinger } from './CardFinger';
import { MatchEnd, type MatchScene } from './match/MatchEnd';
import { MatchHand } from './match/MatchHand';

const EDGE_MARGIN = 10;

/** What lies over a tower match: both sides, the score, and the player's hands of food and of mice. */
export class BattleMatchForm extends BaseForm {
  static override prefabPath = FormPath.BATTLE_MATCH_FORM;
  override formType = FORM_TYPE.UI_FULL_SCREEN;

  ourTeamGridNode!: Node;
  enemyTeamGridNode!: Node;
  ourTowerCountLabel!: Label;
  ourTowerAttackedCountLabel!: Label;
  enemyTowerCountLabel!: Label;
  enemyTowerAttackedCountLabel!: Label;
  battleTimeLabel!: Label;
  leaveBattleBtn!: Button;
  bottomNode!: Node;
  fireValueLabel!: Label;
  fireProgressBar!: ProgressBar;
  cardGridNode!: Node;
  enemyGridNode!: Node;
  /** Two children: the food card that comes next, and the mouse card. */
  nextBattleCardNode!: Node;

  mapInfo!: MapInfo;
  battleBaseScene!: MatchScene;
  teamData!: TeamData;
  selectBattleCardData: BattleCardData | null = null;
  /** The figure under the dragging finger. */
  battleEntityView: BattleEntityView | null = null;

  private readonly cardFinger = new CardFinger();
  private foods!: MatchHand;
  private mice!: MatchHand;
  private end!: MatchEnd;

  private get isPlaying(): boolean {
    return this.battleBaseScene.matchLogicControl.battleState === BATTLE_STATE.PLAYING;
  }

  private get playableCells(): CardGrid[] {
    return [...this.foods.cells, ...this.mice.cells];
  }

  override loadForm(): void {
    const [nextFood, nextMouse] = this.nextBattleCardNode.children;
    this.foods = new MatchHand(this.cardGridNode, nextFood!);
    this.mice = new MatchHand(this.enemyGridNode, nextMouse!);
    onTap(this.leaveBattleBtn, () => this.onClickLeaveBattle());
    this.node.on('touch-start', this.onBattleTouchStart, this);
    this.node.on('touch-move', this.onBattleTouchMove, this);
    this.node.on('touch-end', this.onBattleTouchEnd, this);
    // A drag from a card to the field ends outside of its cell, which counts as cancelled.
    this.node.on('touch-cancel', this.onBattleTouchEnd, this);
  }

  override async initForm(mapInfo: MapInfo, scene: MatchScene, teamData: TeamData): Promise<void> {
    this.mapInfo = mapInfo;
    this.battleBaseScene = scene;
    this.teamData = teamData;
    this.end = new MatchEnd(scene, mapInfo.mapId, teamData);
    formMgr.updateOffsetX(this.ourTeamGridNode, OFFSET_DIRECTION.LEFT, EDGE_MARGIN);
    formMgr.updateOffsetX(this.enemyTeamGridNode, OFFSET_DIRECTION.RIGHT, EDGE_MARGIN);
    // Its caption is wider than the button.
    formMgr.updateOffsetX(this.leaveBattleBtn.node, OFFSET_DIRECTION.RIGHT, 2 * EDGE_MARGIN);
    this.battleTimeLabel.text = '';
    this.updateTowerCount(0, 0, 0, 0);
    this.showFire(0);
    hide(this.bottomNode);
    await this.showSides();
  }

  override onEnable(): void {
    const endQuestion = askBeforeLeavingPage(() => this.battleBaseScene.hasBegun);
    this.untilDisabled(endQuestion);
    listen(this, {
      [BATTLE_EVENT.NOTIFY_BATTLE_GAME_RESULT_DATA]: endQuestion,
      [TEAM_DATA_EVENT.NOTIFY_TEAM_DISCONNECT]: endQuestion,
    });
  }

  private async showSides(): Promise<void> {
    const { ours, theirs } = sidesOf(this.teamData);
    await fillSlots(this.ourTeamGridNode, BattleTeamGrid, ours);
    await fillSlots(this.enemyTeamGridNode, BattleTeamGrid, theirs, {
      onMake: (cell) =>
        cell.addGridEvent(() => cell.itemData && formMgr.openFormPath(FormPath.ROLE_INFO_FORM, cell.itemData.uin)),
    });
  }

  // ---------------------------------------------------------------- what the scene tells

  initBattleCardMenuData(foods: readonly BattleCardMenuModel[], mice: readonly BattleCardMenuModel[]): void {
    show(this.bottomNode);
    this.foods.deal(foods);
    this.mice.deal(mice);
  }

  updateBattleTime(_time: number, frames: number): void {
    this.battleTimeLabel.text = minutesAndSeconds(frames * GAME_FRAME_RATE);
  }

  updateTowerCount(ours: number, theirs: number, ourHits: number, theirHits: number): void {
    this.ourTowerCountLabel.text = ours;
    this.enemyTowerCountLabel.text = theirs;
    this.ourTowerAttackedCountLabel.text = ourHits;
    this.enemyTowerAttackedCountLabel.text = theirHits;
  }

  updateBattleMatchFormFrame(fire: number, state: BATTLE_STATE): void {
    if (state !== BATTLE_STATE.PLAYING) return;
    this.showFire(fire);
    for (const cell of this.playableCells) cell.updateBattleGridFrame();
  }

  private showFire(fire: number): void {
    this.fireValueLabel.text = `${fire}/${MATCH_DATA.maxFire}`;
    this.fireProgressBar.progress = fire / MATCH_DATA.maxFire;
  }

  updateUsedBattleCard(used: BattleCardData, drawn: BattleCardMenuModel): void {
    const hand = drawn.battleCardData.modelType === MODEL_TYPE.ENEMY ? this.mice : this.foods;
    hand.replace(used, drawn);
  }

  letGoOfCard(): void {
    hide(this.battleEntityView);
    this.clearSelection();
  }

  showBattleGameOver(record: Readonly<BattleGameOverData>): Promise<void> {
    this.letGoOfCard();
    return this.end.finish(record);
  }

  // ---------------------------------------------------------------- what the player does

  onClickLeaveBattle(): void {
    this.end.askToLeave();
  }

  private onBattleTouchStart(event: NodeTouchEvent): void {
    if (this.end.offerToSendAgain()) return;
    const { target, touch } = event;
    const cell = target.getComponent(CardGrid);
    if (this.selectBattleCardData && this.cardFinger.isKeptFrom(touch)) this.cardFinger.comeEarly(touch);
    else if (cell) this.onTouchCard(cell, touch);
    else EventListener.emit(BATTLE_EVENT.BATTLE_TOUCH_START_EVENT, event);
  }

  private onBattleTouchMove(event: NodeTouchEvent): void {
    if (!this.isPlaying) return;
    this.catchUp(event);
    if (this.selectBattleCardData && this.cardFinger.move(event.touch) && this.battleEntityView) {
      this.battleEntityView.node.position = this.node.toLocal(event.touch);
      show(this.battleEntityView);
    }
    EventListener.emit(BATTLE_EVENT.BATTLE_TOUCH_MOVE_EVENT, event);
  }

  private onBattleTouchEnd(event: NodeTouchEvent): void {
    const { touch } = event;
    if (!this.isPlaying || !this.cardFinger.has(touch)) return;
    if (touch.isLost) hide(this.battleEntityView);
    else if (this.selectBattleCardData && this.cardFinger.isSecondTap(touch)) this.unchoose();
    else EventListener.emit(BATTLE_EVENT.BATTLE_TOUCH_END_EVENT, event);
  }

  private onTouchCard(cell: CardGrid, touch: TouchPoint): void {
    playTap();
    if (this.isPlayable(cell)) this.take(cell, touch);
    else this.cardFinger.comeEarly(touch);
  }

  private isPlayable(cell: CardGrid): boolean {
    return this.isPlaying && this.playableCells.includes(cell) && cell.isCanUseCard();
  }

  /** A finger that came down on a card too early can still drag it, unless the player has chosen another one. */
  private catchUp({ target, touch }: NodeTouchEvent): void {
    const cell = this.cardFinger.catchesUp(touch) && !this.selectBattleCardData && target.getComponent(CardGrid);
    if (cell && this.isPlayable(cell)) this.take(cell, touch);
  }

  private take(cell: CardGrid, touch: TouchPoint): void {
    const isChosen = cell.selectStatus === SELECT_STATUS.SELECT;
    this.cardFinger.comeDown(touch, isChosen ? 'chosen card' : 'card');
    if (!isChosen) this.choose(cell);
    if (this.selectBattleCardData) this.showPreview(this.selectBattleCardData, this.node.toLocal(touch));
  }

  private choose(cell: CardGrid): void {
    const { CARD } = BATTLE_CLICK_SELECT_TYPE;
    const { SELECT } = SELECT_STATUS;
    this.clearSelection();
    this.selectBattleCardData = structuredClone(cell.getBattleCardData());
    cell.updateItemStatus(cell.itemData, SELECT);
    EventListener.emit(BATTLE_EVENT.BATTLE_CLICK_SELECT_EVENT, CARD, SELECT, this.selectBattleCardData);
  }

  /** The second tap on a card lets go of it when it ends: until then it may become a drag. */
  private unchoose(): void {
    const { NONE } = BATTLE_CLICK_SELECT_TYPE;
    this.letGoOfCard();
    EventListener.emit(BATTLE_EVENT.BATTLE_CLICK_SELECT_EVENT, NONE, SELECT_STATUS.UNSELECT, null);
  }

  private clearSelection(): void {
    this.selectBattleCardData = null;
    for (const cell of this.playableCells) cell.resetItemStatus(SELECT_STATUS.UNSELECT);
  }

  /** Shows the card's figure at that point. If it was hidden, it is seen again only when the finger moves. */
  private showPreview(card: BattleCardData, point: Point): void {
    if (!this.battleEntityView) {
      this.battleEntityView = BattleEntityView.create();
      this.node.addChild(this.battleEntityView.node);
      show(this.battleEntityView);
    }
    previewEntity(this.battleEntityView, card, point);
  }
}
register('BattleMatchForm', BattleMatchForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BATTLE_MATCH_FORM]: BattleMatchForm;
  }
}
