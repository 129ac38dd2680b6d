import type { BattleDropData } from '../../../config/records/chapter';
import type { PropRecord } from '../../../data/items';
import type { BATTLE_STATE, GUIDE_BATTLE_STATUS } from '../../../define';
import type { BATTLE_EVENT } from '../../../define/battle';
import type {
  BATTLE_CLICK_SELECT_TYPE,
  CLIENT_MESSAGE_FORM_TYPE,
  FORM_EVENT,
  SELECT_STATUS,
} from '../../../define/client';
import type { Node, NodeTouchEvent, Point } from '../../../engine';
import type {
  BattleCardData,
  BattleCardInfo,
  BattleGameOverData,
  BattleGameResultData,
  BattleGridData,
  CardData,
  MapData,
  PropData,
} from '../../../protocols/records';
import type { WaveBattle } from '../control/BattleLogicControl';
import type { Match } from '../control/MatchLogicControl';
import type { BattleCardMenuModel } from '../model/BattleCardMenuModel';
import type { BattleDropModel } from '../model/BattleDropModel';
import type { BattleGemModel } from '../model/BattleGemModel';
import type { EntityModel } from '../model/EntityModel';

// All that passes between a battle's scene and the screen over it, its HUD. `BattleForm` knows its scene as `HudScene`,
// and is known to it as `WaveHud`. In a match, `BattleMatchForm` knows its scene as `MatchScene`, and is known to it as
// `MatchHud`. The rest are events. The guide and the map's editor send some of these too.

/** What the HUD of any battle asks the scene beneath it about a finger. */
export interface TouchedScene {
  /** Whether a touch there, in world units, may be meant for a cell on which cards can stand. */
  isOnField(point: Point): boolean;
  /** Lights no longer the cells that a dragged card would reach. */
  hideReach(): void;
}

/** What the HUD of a battle against waves calls on the scene beneath it. */
export interface HudScene extends TouchedScene {
  readonly battleLogicControl: Pick<
    WaveBattle,
    'battleState' | 'lists' | 'grid' | 'arrBattleGridDataList' | 'addToRecord' | 'abandon'
  >;
  /** Resolves when the battle is playing, or when the player has been told why it could not start. */
  startBattle(): unknown;
  pauseBattle(): unknown;
  updateSpeedValue(maxSpeed: number): unknown;
  getSpeedValue(): number;
  readonly isAutoBattle: boolean;
  /** @param mapId 0 switches it off */
  onClickAutoBattle(mapId: number): unknown;
  getBattleDropDataList(): readonly PropData[];
  /** Puts a dropped card into the hand when its time on the ground is over. */
  autoBattleDropView(view: DropView): unknown;
}

/** What the scene of a battle against waves calls on its HUD, by the HUD's parts. */
export interface WaveHud {
  /** The place to which collected props fly. */
  readonly bagBtnPosition: Point;
  updateBattleFormFrame(): void;

  readonly battleStart: {
    startTeamBattle(): Promise<void>;
    sayReady(): void;
    updateStartBattleBtnStatus(): void;
  };
  readonly deck: { getBattleCardInfoList(): BattleCardInfo[] };
  readonly hand: {
    initBattleCardMenuGrid(models: readonly BattleCardMenuModel[]): void;
    updateStartBattleCardGrid(): void;
    updateCardMenuBattleState(state: BATTLE_STATE): void;
    checkBattleDropCardData(found: CardData): CardData | null;
  };
  readonly choice: {
    resetMenuSelectCardStatus(): void;
    updateMenuCardStatus(card: BattleCardData, onMap: number, isPlaced: boolean): void;
  };
  readonly avatar: {
    initBattleGemGrid(gems: readonly BattleGemModel[]): void;
    updateBattlePlayerGridTime(): void;
    resetBattlePlayerGrid(): void;
  };
  readonly topBar: {
    updateBattleTime(seconds: number, ticks: number): void;
    updateBattleBossModel(boss: EntityModel | null): void;
    showDieCardCount(count: number): void;
  };
  readonly drops: {
    addBattleDropView(drop: BattleDropModel): DropView | null;
    removeBattleDropView(drop: BattleDropModel, target: Point): CollectedDrop | null;
    removeAllBattleDropView(keptPropID?: string): void;
    updateDropViewWithList(): void;
    pickBattleDropPropViewList(point: Point): DropView[];
    updateDropPropName(drop: BattleDropModel): void;
    moveFirstAwardView(mapId: number, drop: BattleDropModel, prize: { propID: string }): void;
  };
  readonly battleResult: {
    /** The last three are for maps that keep the field: the cards on it, the avatar's place, and the uses left. */
    showBattleGameOver(
      record: Readonly<BattleGameOverData>,
      grids?: BattleGridData[],
      avatar?: { row: number; column: number } | null,
      counts?: ReadonlyMap<string, number>,
    ): Promise<void>;
  };
}

/** What the HUD of a match calls on its scene. */
export interface MatchScene extends TouchedScene {
  readonly isValid: boolean;
  /** Whether the match has begun. From then on, a player who leaves it has lost it. */
  readonly hasBegun: boolean;
  readonly matchLogicControl: Pick<Match, 'battleState' | 'giveUp'>;
}

/** What the scene of a match calls on its HUD. */
export interface MatchHud {
  readonly choice: { resetMenuSelectCardStatus(): void };
  initBattleCardMenuData(foods: readonly BattleCardMenuModel[], mice: readonly BattleCardMenuModel[]): void;
  updateBattleTime(seconds: number, ticks: number): void;
  updateTowerCount(ours: number, theirs: number, ourHits: number, theirHits: number): void;
  updateBattleMatchFormFrame(fire: number, state: BATTLE_STATE): void;
  updateUsedBattleCard(used: BattleCardData, drawn: BattleCardMenuModel): void;
  showBattleGameOver(record: Readonly<BattleGameOverData>): Promise<void>;
}

/** The HUD's picture of a drop that lies on the field. */
export interface DropView {
  readonly node: Node;
  readonly battleDropModel: BattleDropModel | null;
  addCallBack(onTouch: (view: DropView) => unknown): void;
}

export interface CollectedDrop {
  awardTime: number;
  gridData: PropRecord;
}

declare module '../../../core/events' {
  interface Events {
    // What the player does
    [BATTLE_EVENT.BATTLE_TOUCH_START_EVENT]: [event: NodeTouchEvent];
    [BATTLE_EVENT.BATTLE_TOUCH_MOVE_EVENT]: [event: NodeTouchEvent];
    [BATTLE_EVENT.BATTLE_TOUCH_END_EVENT]: [event: NodeTouchEvent];
    [BATTLE_EVENT.BATTLE_MOUSE_MOVE_EVENT]: [point: Point];
    /** The scene sends it too, when what was chosen has been used: the HUD lets go of it as the scene does. */
    [BATTLE_EVENT.BATTLE_CLICK_SELECT_EVENT]: [
      type: BATTLE_CLICK_SELECT_TYPE,
      status: SELECT_STATUS,
      card: BattleCardData | null,
    ];
    [BATTLE_EVENT.CLICK_GEM_GRID]: [gem: BattleGemModel];
    [BATTLE_EVENT.ADD_BATTLE_DROP_EQUIP]: [piece: Pick<BattleDropData, 'modelID'> | null];
    [FORM_EVENT.RESTART_BATTLE]: [];
    [FORM_EVENT.PAUSE_START_BATTLE]: [state: BATTLE_STATE];

    // What has changed in his hand
    /** Only sent in challenge battles, which limit how often each card can be placed. */
    [BATTLE_EVENT.BATTLE_PUT_ON_CARD_EVENT]: [card: BattleCardData];
    /** He has found a card, or one more use of a card that he holds. */
    [BATTLE_EVENT.ADD_BATTLE_DROP_CARD]: [slot: BattleCardMenuModel, card: CardData];
    [BATTLE_EVENT.ADD_BATTLE_DROP_CARD_TYPE]: [card: CardData, battleCard: BattleCardData];
    /** Spare: nobody listens. */
    [FORM_EVENT.BATTLE_DROP_PROP_RECORD]: [kind: CLIENT_MESSAGE_FORM_TYPE, drop: CollectedDrop, drops: CollectedDrop[]];

    // What the guide does
    /** A button of the HUD comes to the player, from where the guide has shown it. */
    [BATTLE_EVENT.BATTLE_FLY_NODE]: [key: string, from: Point];
    /** The battle stops, wholly or in part, while the player reads. */
    [BATTLE_EVENT.BEGINNER_GUIDE_BATTLE_STATUS]: [status: GUIDE_BATTLE_STATUS];

    // The end
    /** Spare: nothing sends it. */
    [BATTLE_EVENT.BATTLE_TIP_NEXT_GROUP]: [mapType: number];
    /** The HUD has the server's answer to the battle's record. The scene shows it, and other windows close. */
    [BATTLE_EVENT.NOTIFY_BATTLE_GAME_RESULT_DATA]: [result: BattleGameResultData, map?: MapData];
    /** Asks the scene for the result's screen: after the prize for a first win, or at a touch on the field. */
    [BATTLE_EVENT.SHOW_GAME_OVER_FORM]: [];
  }
}
