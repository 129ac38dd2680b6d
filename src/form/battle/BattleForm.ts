import { listen, onTap } from '../../components/base';
import { ScrollList } from '../../components/list';
import type { MapInfo } from '../../config/records/chapter';
import { askBeforeLeavingPage } from '../../core/leavingPage';
import { BATTLE_STATE } from '../../define';
import { BATTLE_EVENT } from '../../define/battle';
import { FORM_EVENT, FORM_TYPE, FormPath, TEAM_DATA_EVENT } from '../../define/constant';
import { input, type Node, type Point, register, view } from '../../engine';
import type { BattleCardData, BattleGameResultData } from '../../protocols/records';
import type { BattleEntityView } from '../../scene/battle/view/BattleEntityView';
import type { CardGrid } from '../base/CardGrid';
import type { BattleDropPropView } from './BattleDropPropView';
import type { BattleGemGrid } from './BattleGemGrid';
import type { BattlePlayerGrid } from './BattlePlayerGrid';
import { CardFinger } from './CardFinger';
import * as autoBattle from './hud/autoBattle';
import * as controls from './hud/controls';
import * as deck from './hud/deck';
import * as drops from './hud/drops';
import * as guide from './hud/guideHooks';
import { HudParts } from './hud/HudParts';
import * as hand from './hud/hand';
import * as leave from './hud/leave';
import * as opening from './hud/opening';
import * as progress from './hud/progress';
import * as result from './hud/result';
import * as start from './hud/start';
import * as touches from './hud/touches';
import type { HudScene } from './hudScene';

/**
 * What lies over a single or a team battle. It decides no rule: it shows what the scene tells it, and turns touches
 * and keys into calls and events for the scene. This file is its table of contents; the bodies stand in `hud/`.
 */
export class BattleForm extends HudParts {
  static override prefabPath = FormPath.BATTLE_FORM;
  override formType = FORM_TYPE.UI_FULL_SCREEN;

  mapInfo!: MapInfo;
  battleBaseScene!: HudScene;
  /** 0 in a single battle. */
  teamId = 0;
  /** As the scene told it last. */
  battleState = BATTLE_STATE.READY;
  /** From the player's start until it fails or the battle is restarted: the deck stays as it was sent. */
  hasStarted = false;
  /** The team server has taken the start: no late failure takes it back. */
  hasJoinedTeam = false;
  /** The boss whose head rides on the bar. */
  bossModelID = '';

  /** Slots that the player may use. */
  battleGridCount = 10;
  /** One cell for each slot. */
  readonly arrBattleMenuCardGridList: CardGrid[] = [];
  cardBagScrollViewList!: ScrollList;
  /** The picture of a card on its way from the bag to a slot. */
  selectCardGridNode: Node | null = null;

  battlePlayerGrid!: BattlePlayerGrid;
  readonly arrBattleGemGridList: BattleGemGrid[] = [];
  /** The card that the next touch on the field places. The scene clears it too. */
  selectBattleCardData: BattleCardData | null = null;
  readonly cardFinger = new CardFinger();
  /** Whether the card that was touched last has been dragged. */
  get moveBattleCardData(): boolean {
    return this.cardFinger.isDragging;
  }
  /** The very first battle teaches tapping, and takes no drags. */
  takesDrags = true;
  /** The figure under the dragging finger. */
  battleEntityView: BattleEntityView | null = null;

  readonly arrBattleDropViewPoolList: BattleDropPropView[] = [];
  /** Where collected props fly to. */
  get bagBtnPosition(): Point {
    return this.node.toLocal(this.battleBagBtn.node.worldPosition);
  }

  battleGameResultData: BattleGameResultData | null = null;
  isSendingResult = false;
  /** The end of a battle that the server has not heard of yet. */
  unsentResult: result.BattleEnd | null = null;

  /** The buttons that the guide hands over, by its keys. */
  readonly distOpenPropNodes = new Map<string, Node>();

  // ---------------------------------------------------------------- what scenes call

  readonly startTeamBattle = this.operation(start.startTeamBattle);
  readonly updateStartBattleBtnStatus = this.operation(start.updateStartBattleBtnStatus);
  readonly getBattleCardInfoList = this.operation(deck.getBattleCardInfoList);
  readonly showBattleGameOver = this.operation(result.showBattleGameOver);

  readonly updateBattleTime = this.operation(progress.updateBattleTime);
  readonly updateBattleFormFrame = this.operation(progress.updateBattleFormFrame);
  readonly updateBattleBossModel = this.operation(progress.updateBattleBossModel);
  readonly showDieCardCount = this.operation(progress.showDieCardCount);

  readonly initBattleCardMenuGrid = this.operation(hand.initBattleCardMenuGrid);
  readonly initBattleGemGrid = this.operation(hand.initBattleGemGrid);
  readonly updateStartBattleCardGrid = this.operation(hand.updateStartBattleCardGrid);
  readonly updateCardMenuBattleState = this.operation(hand.updateCardMenuBattleState);
  readonly updateBattleCardFrame = this.operation(hand.updateBattleCardFrame);
  readonly updateMenuCardStatus = this.operation(hand.updateMenuCardStatus);
  readonly resetMenuSelectCardStatus = this.operation(hand.resetMenuSelectCardStatus);
  readonly checkBattleDropCardData = this.operation(hand.checkBattleDropCardData);
  readonly updateBattlePlayerGridTime = this.operation(hand.updateBattlePlayerGridTime);
  readonly resetBattlePlayerGrid = this.operation(hand.resetBattlePlayerGrid);

  readonly addBattleDropView = this.operation(drops.addBattleDropView);
  readonly removeBattleDropView = this.operation(drops.removeBattleDropView);
  readonly removeAllBattleDropView = this.operation(drops.removeAllBattleDropView);
  readonly updateDropViewWithList = this.operation(drops.updateDropViewWithList);
  readonly pickBattleDropPropViewList = this.operation(drops.pickBattleDropPropViewList);
  readonly updateDropPropName = this.operation(drops.updateDropPropName);
  readonly moveFirstAwardView = this.operation(drops.moveFirstAwardView);

  // ---------------------------------------------------------------- life cycle

  override loadForm(): void {
    this.cardBagScrollViewList = this.cardBagScrollViewNode.getComponent(ScrollList)!;

    for (const button of [this.startBattleBtn, this.beginBattleBtn])
      onTap(button, () => start.onClickStartBattle(this));
    for (const button of [this.leaveBattleBtn, this.backBattleBtn]) onTap(button, () => result.onClickLeave(this));
    onTap(this.closeBtn, () => deck.closeCardBag(this));
    onTap(this.pauseBattleBtn, () => controls.onClickPauseBattle(this));
    onTap(this.speedValueBtn, () => controls.onClickSpeedValue(this));
    for (const button of [this.autoBattleBtn, this.cancelAutoBattleBtn])
      onTap(button, () => autoBattle.switchAutoBattle(this));
    onTap(this.autoDescLabel.node, autoBattle.endAutoRun, { sound: null });
    onTap(this.shovelBtn, controls.onClickUseShovelCard);
    onTap(this.battleBagBtn, () => controls.onClickOpenBattleBag(this));
    onTap(this.enableMicBtn, controls.onClickEnableMic);
    onTap(this.bulletStatusBtn, () => controls.onClickBattleBulletStatus(this));

    this.node.on('touch-start', this.operation(touches.onBattleTouchStart));
    this.node.on('touch-move', this.operation(touches.onBattleTouchMove));
    this.node.on('touch-end', this.operation(touches.onBattleTouchEnd));
    this.node.on('touch-cancel', this.operation(touches.onBattleTouchCancel));
  }

  override initForm(mapInfo: MapInfo, scene: HudScene, teamId = 0): Promise<void> {
    this.mapInfo = mapInfo;
    this.battleBaseScene = scene;
    this.teamId = teamId;
    return opening.openHud(this);
  }

  override onEnable(): void {
    listen(this, {
      [BATTLE_EVENT.UPDATE_BATTLE_ENEMY_WAVE]: this.operation(progress.updateBattleEnemyWave),
      [BATTLE_EVENT.ADD_BATTLE_DROP_CARD]: this.operation(hand.addBattleDropCard),
      [BATTLE_EVENT.ADD_BATTLE_DROP_CARD_TYPE]: this.operation(hand.addBattleDropCardType),
      [BATTLE_EVENT.BATTLE_PUT_ON_CARD_EVENT]: this.operation(hand.battlePutOnCardEvent),
      [BATTLE_EVENT.BATTLE_FLY_NODE]: this.operation(guide.battleFlyNode),
      [FORM_EVENT.RESTART_BATTLE]: this.operation(start.restartBattle),
      [TEAM_DATA_EVENT.UPDATE_LEAVE_TEAM_DATA]: this.operation(leave.updateLevelTeamData),
      [TEAM_DATA_EVENT.NOTIFY_INIT_TEAM_BATTLE]: this.operation(start.joinTeamBattle),
    });
    const devices = {
      'key-down': this.operation(controls.onKeyDown),
      'mouse-move': this.operation(touches.onBattleMouseMove),
    };
    listen(this, devices, input);
    listen(this, { resize: this.operation(controls.pauseIfCovered) }, view);
    this.untilDisabled(askBeforeLeavingPage(() => leave.isAtStake(this)));
  }

  override update(): void {
    autoBattle.updateAutoBtnStatus(this);
    controls.updateBulletStatus(this);
  }

  /** A function of `hud/` as an operation of this screen. */
  private operation<A extends unknown[], R>(body: (form: BattleForm, ...args: A) => R): (...args: A) => R {
    return (...args) => body(this, ...args);
  }
}
register('BattleForm', BattleForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BATTLE_FORM]: BattleForm;
  }
}
