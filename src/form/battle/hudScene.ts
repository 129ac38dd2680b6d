import type { Point } from '../../engine';
import type { PropData } from '../../protocols/records';
import type { WaveBattle } from '../../scene/battle/control/BattleLogicControl';
import type { BattleDropPropView } from './BattleDropPropView';

/**
 * What the HUD calls on the scene beneath it. What the player does on the field reaches the scene as a `BATTLE_EVENT`.
 */
export interface HudScene {
  readonly battleLogicControl: Pick<WaveBattle, 'battleState' | 'arrBattleGridDataList' | 'addToRecord' | 'abandon'>;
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
