/*
 * Links a running tower match to its HUD. loadForm builds the two hands and the touch handling
 * once, and initForm then takes the scene and the teams and resets the display. From there on the
 * scene pushes cards, time, tower counts and fire into the form. Touches and Choice work through
 * the CardScreen members near the end, while MatchEnd handles the result and the wish to leave.
 * The form decides nothing about the match itself.
 */
import { BaseForm, fillSlots, hide, listen, onTap, show } from '../../components/base';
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
import { type Button, type Label, type Node, type ProgressBar, register } from '../../engine';
import type { BattleCardData, BattleGameOverData, TeamData } from '../../protocols/records';
import type { BattleCardMenuModel } from '../../scene/battle/model/BattleCardMenuModel';
import { clearSelection } from '../../scene/battle/scenes/battleInput';
import type { MatchHud, MatchScene } from '../../scene/battle/scenes/hud';
import { sidesOf } from '../../scene/battle/scenes/sides';
import type { CardGrid } from '../base/CardGrid';
import { BattleTeamGrid } from './BattleTeamGrid';
import type { CardScreen } from './fingers/CardScreen';
import { Choice } from './fingers/Choice';
import { Touches } from './fingers/Touches';
import { MatchEnd } from './match/MatchEnd';
import { MatchHand } from './match/MatchHand';

const EDGE_MARGIN = 10;

/** What lies over a tower match: both sides, the score, and the player's hands of food and of mice. */
export class BattleMatchForm extends BaseForm implements MatchHud, CardScreen {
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
  readonly choice = new Choice(this);

  private foods!: MatchHand;
  private mice!: MatchHand;
  /**
   * Made in initForm, not in loadForm, because it needs the scene, the map and the teams of this
   * match.
   */
  private end!: MatchEnd;

  override loadForm(): void {
    // The order is that of the slots in the prefab, left then right. Swapped, each hand would show
    // its next card on the other side.
    const [nextFood, nextMouse] = this.nextBattleCardNode.children;
    this.foods = new MatchHand(this.cardGridNode, nextFood!);
    this.mice = new MatchHand(this.enemyGridNode, nextMouse!);
    onTap(this.leaveBattleBtn, () => this.onClickLeaveBattle());
    new Touches(this, this.choice).listen();
  }

  override async initForm(mapInfo: MapInfo, scene: MatchScene, teamData: TeamData): Promise<void> {
    this.mapInfo = mapInfo;
    this.battleBaseScene = scene;
    this.teamData = teamData;
    // Has to exist before a touch, the leave button or the end of the match comes in, since all
    // three are passed on to it.
    this.end = new MatchEnd(scene, mapInfo.mapId, teamData);
    formMgr.updateOffsetX(this.ourTeamGridNode, OFFSET_DIRECTION.LEFT, EDGE_MARGIN);
    formMgr.updateOffsetX(this.enemyTeamGridNode, OFFSET_DIRECTION.RIGHT, EDGE_MARGIN);
    // Its caption is wider than the button.
    formMgr.updateOffsetX(this.leaveBattleBtn.node, OFFSET_DIRECTION.RIGHT, 2 * EDGE_MARGIN);
    this.battleTimeLabel.text = '';
    this.updateTowerCount(0, 0, 0, 0);
    // Written directly, because updateBattleMatchFormFrame ignores every state but PLAYING.
    this.showFire(0);
    // The tray stays hidden until initBattleCardMenuData deals the cards, so no empty hand is
    // seen.
    hide(this.bottomNode);
    await this.showSides();
  }

  override onEnable(): void {
    // The question applies only once the scene says that the battle has begun. The returned
    // function is registered for three occasions: the form is disabled, the result arrives, or the
    // team disconnects. More than one of them can occur in the same match, so it may be called
    // repeatedly.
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
      // Only the opponents' cells open a role's details. The data are read at the tap, not when
      // the cell is made, so a cell without a player does nothing.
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

  /**
   * The time comes from the frame count, not from the first argument. Despite its name,
   * GAME_FRAME_RATE serves here as the length of one frame, since frames are multiplied by it to
   * get a duration.
   */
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
    // In any other state the fire and the cards keep what they last showed.
    if (state !== BATTLE_STATE.PLAYING) return;
    this.showFire(fire);
    for (const cell of this.handCells) cell.updateBattleGridFrame();
  }

  /**
   * Text and bar come from the same value: at half of maxFire the bar stands at 0.5.
   */
  private showFire(fire: number): void {
    this.fireValueLabel.text = `${fire}/${MATCH_DATA.maxFire}`;
    this.fireProgressBar.progress = fire / MATCH_DATA.maxFire;
  }

  updateUsedBattleCard(used: BattleCardData, drawn: BattleCardMenuModel): void {
    // The drawn card alone picks the hand, so the used card must come from that same hand. Every
    // type other than ENEMY counts as food.
    const hand = drawn.battleCardData.modelType === MODEL_TYPE.ENEMY ? this.mice : this.foods;
    hand.replace(used, drawn);
  }

  showBattleGameOver(record: Readonly<BattleGameOverData>): Promise<void> {
    // Drops a card that is still chosen before the result is handled, so no choice outlasts the
    // match.
    clearSelection();
    return this.end.finish(record);
  }

  onClickLeaveBattle(): void {
    this.end.askToLeave();
  }

  // ---------------------------------------------------------------- what the fingers ask for

  readonly isFigureShownByTap = false;

  /**
   * Asked from the scene each time rather than stored, so it cannot lag behind the match. It needs
   * the scene that initForm sets.
   */
  get isPlaying(): boolean {
    return this.battleBaseScene.matchLogicControl.battleState === BATTLE_STATE.PLAYING;
  }

  /**
   * Food comes before mice, in a new array at each call, so changing the array does not change the
   * hands.
   */
  get handCells(): readonly CardGrid[] {
    return [...this.foods.cells, ...this.mice.cells];
  }

  /**
   * More than a query: each call lets MatchEnd make its offer, and its answer tells whether the
   * touch is used up.
   */
  takesTouch(): boolean {
    return this.end.offerToSendAgain();
  }

  /**
   * A chosen card is announced by an event, while null takes the same way as the end of the match
   * and clears the selection.
   */
  reportChoice(card: BattleCardData | null): void {
    const { CARD } = BATTLE_CLICK_SELECT_TYPE;
    if (card) EventListener.emit(BATTLE_EVENT.BATTLE_CLICK_SELECT_EVENT, CARD, SELECT_STATUS.SELECT, card);
    else clearSelection();
  }
}
register('BattleMatchForm', BattleMatchForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BATTLE_MATCH_FORM]: BattleMatchForm;
  }
}
