import { follow, listen, onTap, setShown } from '../../components/base';
import type { MapInfo } from '../../config/records/chapter';
import { EventListener } from '../../core/EventListener';
import { formMgr } from '../../core/formMgr';
import { askBeforeLeavingPage } from '../../core/leavingPage';
import { battleServerData } from '../../data/battleServerData';
import { BATTLE_STATE } from '../../define';
import { BATTLE_EVENT } from '../../define/battle';
import {
  BATTLE_CLICK_SELECT_TYPE,
  FORM_EVENT,
  FORM_TYPE,
  FormPath,
  SELECT_STATUS,
  TEAM_DATA_EVENT,
} from '../../define/client';
import { input, isValid, type Node, type Point, register, view } from '../../engine';
import type { BattleCardData } from '../../protocols/records';
import type { HudScene, WaveHud } from '../../scene/battle/scenes/hud';
import type { CardGrid } from '../base/CardGrid';
import type { CardScreen } from './fingers/CardScreen';
import { Choice } from './fingers/Choice';
import { Touches } from './fingers/Touches';
import { AutoButtons } from './hud/AutoButtons';
import { Avatar } from './hud/Avatar';
import { BattleResult } from './hud/BattleResult';
import { BattleStart } from './hud/BattleStart';
import { Controls } from './hud/Controls';
import { Deck } from './hud/Deck';
import { Drops } from './hud/Drops';
import { hasCardBag } from './hud/deckRules';
import { GuideHooks } from './hud/GuideHooks';
import { Hand } from './hud/Hand';
import { HudParts } from './hud/HudParts';
import { SidePanels } from './hud/SidePanels';
import { Slots } from './hud/Slots';
import { TopBar } from './hud/TopBar';
import { WayOut } from './hud/WayOut';

const AUTO_START_SECONDS = 1;

/**
 * The buttons, cards and displays over a battle that is fought alone or in a team. They contain no rules of the game:
 * they show what the scene tells, and turn touches and keys into calls and events for the scene. They also report to
 * the servers: that a member of a team is ready, and how a battle has ended. Each part has its own file in `hud/`, or
 * in `fingers/` if matches have it too, and keeps its own state. This file creates the parts, and passes taps and
 * events on to them. Scenes call the parts directly.
 */
export class BattleForm extends HudParts implements WaveHud, CardScreen {
  static override prefabPath = FormPath.BATTLE_FORM;
  override formType = FORM_TYPE.UI_FULL_SCREEN;

  mapInfo!: MapInfo;
  battleBaseScene!: HudScene;
  /** 0 when the player fights alone. */
  teamId = 0;

  // Before the battle
  readonly slots = new Slots(this);
  readonly deck = new Deck(this);
  readonly battleStart = new BattleStart(this);
  // What the player fights with
  readonly hand = new Hand(this);
  readonly choice = new Choice(this);
  readonly touches = new Touches(this, this.choice);
  readonly avatar = new Avatar(this);
  // What lies on the field and around it
  readonly drops = new Drops(this);
  readonly topBar = new TopBar(this);
  readonly controls = new Controls(this);
  readonly autoButtons = new AutoButtons(this);
  readonly sidePanels = new SidePanels(this);
  readonly guide = new GuideHooks(this);
  // After the battle
  readonly battleResult = new BattleResult(this);
  readonly wayOut = new WayOut(this);

  /** The state of the battle. Only the scene knows it, so no copy is kept here. */
  get battleState(): BATTLE_STATE {
    return this.battleBaseScene.battleLogicControl.battleState;
  }

  /** Whether the battle runs. While it waits or is decided, the player's touches have no effect. */
  get isPlaying(): boolean {
    return this.battleState === BATTLE_STATE.PLAYING;
  }

  /** Called by the scene many times a second. */
  updateBattleFormFrame(): void {
    this.controls.showFrame();
    this.topBar.showFrame();
    if (this.isPlaying) this.avatar.showGemsFrame();
    this.hand.updateBattleCardFrame();
  }

  /** The place to which collected props fly. */
  get bagBtnPosition(): Point {
    return this.node.toLocal(this.battleBagBtn.node.worldPosition);
  }

  // ---------------------------------------------------------------- life cycle

  override loadForm(): void {
    const { autoButtons, battleStart, controls, deck, wayOut } = this;
    for (const button of [this.startBattleBtn, this.beginBattleBtn])
      onTap(button, () => battleStart.onClickStartBattle());
    for (const button of [this.leaveBattleBtn, this.backBattleBtn]) onTap(button, () => wayOut.onClickLeaveBattle());
    for (const button of [this.autoBattleBtn, this.cancelAutoBattleBtn]) onTap(button, () => autoButtons.toggle());
    onTap(this.autoDescLabel.node, () => autoButtons.onClickCancelAutoTaskBattle(), { sound: null });
    onTap(this.awaitedBtn, () => formMgr.openFormPath(FormPath.BATTLE_WAIT_START_FORM));
    onTap(this.closeBtn, () => deck.battleCardBagAction(false));
    onTap(this.pauseBattleBtn, () => controls.onClickPauseBattle());
    onTap(this.speedValueBtn, () => controls.onClickSpeedValue());
    onTap(this.shovelBtn, () => controls.onClickUseShovelCard());
    onTap(this.battleBagBtn, () => controls.onClickOpenBattleBag());
    onTap(this.enableMicBtn, () => controls.onClickEnableMic());
    onTap(this.bulletStatusBtn, () => controls.onClickBattleBulletStatus());
    this.touches.listen();
  }

  override async initForm(mapInfo: MapInfo, scene: HudScene, teamId = 0): Promise<void> {
    this.mapInfo = mapInfo;
    this.battleBaseScene = scene;
    this.teamId = teamId;
    const isSolo = teamId === 0;
    this.keepClearOfEdges();
    this.guide.setGuidePropData();
    this.topBar.showMap();
    setShown(!isSolo, this.leaveBattleBtn);
    setShown(isSolo, this.starAwardNode, this.newRoleAwardNode);
    this.avatar.initBattlePlayerGrid();
    await Promise.all([this.sidePanels.initBattleTeamData(), this.drops.open(), this.deck.open()]);
    if (!isValid(this)) return;
    await follow(this, this.showOwned);
    if (!hasCardBag(mapInfo)) return;
    if (this.guide.isLeading) this.guide.updateBeginnerGuideData();
    if (isSolo && battleServerData.autoRun)
      this.node.after(AUTO_START_SECONDS, () => battleServerData.autoRun && this.battleStart.onClickStartBattle());
  }

  /** Called again whenever the player's data change: he may buy a slot or take an award during the battle. */
  private showOwned(): void {
    this.deck.refresh();
    if (this.teamId === 0) this.sidePanels.showAwards();
  }

  override onEnable(): void {
    const { battleStart, controls, guide, hand, topBar, touches, wayOut } = this;
    listen(this, {
      [BATTLE_EVENT.UPDATE_BATTLE_ENEMY_WAVE]: topBar.updateBattleEnemyWave.bind(topBar),
      [BATTLE_EVENT.ADD_BATTLE_DROP_CARD]: hand.addBattleDropCard.bind(hand),
      [BATTLE_EVENT.ADD_BATTLE_DROP_CARD_TYPE]: hand.addBattleDropCardType.bind(hand),
      [BATTLE_EVENT.BATTLE_PUT_ON_CARD_EVENT]: hand.battlePutOnCardEvent.bind(hand),
      [BATTLE_EVENT.BATTLE_FLY_NODE]: guide.battleFlyNode.bind(guide),
      [FORM_EVENT.RESTART_BATTLE]: battleStart.restartBattle.bind(battleStart),
      [TEAM_DATA_EVENT.UPDATE_LEAVE_TEAM_DATA]: wayOut.updateLevelTeamData.bind(wayOut),
      [TEAM_DATA_EVENT.NOTIFY_INIT_TEAM_BATTLE]: battleStart.onTeamAccepts.bind(battleStart),
    });
    listen(
      this,
      { 'key-down': controls.onKeyDown.bind(controls), 'mouse-move': touches.onBattleMouseMove.bind(touches) },
      input,
    );
    listen(this, { resize: controls.pauseIfCovered.bind(controls) }, view);
    this.untilDisabled(askBeforeLeavingPage(() => wayOut.isAtStake));
  }

  override update(dt: number): void {
    this.guide.update(dt);
    this.autoButtons.updateAutoBtnStatus();
    this.controls.updateBulletStatus();
    setShown(this.battleStart.isWaitingForTeam, this.awaitedBtn);
  }

  // ---------------------------------------------------------------- what the fingers ask for

  readonly isFigureShownByTap = true;

  get handCells(): readonly CardGrid[] {
    return this.slots.arrBattleMenuCardGridList;
  }

  /** The avatar's cell handles its taps itself. */
  takesTouch(target: Node): boolean {
    return this.battleResult.answerTouch() || target === this.battlePlayerNode;
  }

  reportChoice(card: BattleCardData | null): void {
    if (card) this.guide.onCardChosen();
    const { CARD } = BATTLE_CLICK_SELECT_TYPE;
    EventListener.emit(BATTLE_EVENT.BATTLE_CLICK_SELECT_EVENT, CARD, SELECT_STATUS.SELECT, card);
  }
}
register('BattleForm', BattleForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BATTLE_FORM]: BattleForm;
  }
}
