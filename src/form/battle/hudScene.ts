import type { BATTLE_STATE } from '../../define';
import type { Point } from '../../engine';
import type { BattleGameOverData, BattleGridData, PropData } from '../../protocols/records';
import type { BattleDropPropView } from './BattleDropPropView';

interface HudControl {
  readonly battleState: BATTLE_STATE;
  battleGameOverData: BattleGameOverData;
  /** The saved field with which the battle has begun. */
  readonly arrBattleGridDataList: BattleGridData[];
  setBattleStatus(state: BATTLE_STATE): void;
}

/**
 * What the HUD calls on the scene beneath it. What the player does on the field reaches the scene as a `BATTLE_EVENT`.
 */
export interface HudScene {
  readonly battleLogicControl: HudControl | null;
  readonly matchLogicControl: HudControl | null;
  /** Resolves when the battle is playing, or when the player has been told why it could not start. */
  startBattle(): unknown;
  pauseBattle(): unknown;
  updateSpeedValue(maxSpeed: number): unknown;
  getSpeedValue(): number;
  readonly isAutoBattle: boolean;
  /** @param mapId 0 switches it off */
  onClickAutoBattle(mapId: number): unknown;
  getBattleDropDataList(): readonly PropData[];
  /** Whether a touch there, in world units, may be meant for a cell on which cards can stand. */
  isOnField(point: Point): boolean;
  autoBattleDropView(view: BattleDropPropView): unknown;
}
