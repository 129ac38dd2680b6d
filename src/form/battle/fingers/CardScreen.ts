import type { MapInfo } from '../../../config/records/chapter';
import type { Node } from '../../../engine';
import type { BattleCardData } from '../../../protocols/records';
import type { TouchedScene } from '../../../scene/battle/scenes/hud';
import type { CardGrid } from '../../base/CardGrid';

/** The screen over a battle, as its fingers need it: here the kinds of battle differ. */
export interface CardScreen {
  readonly node: Node;
  readonly mapInfo: MapInfo;
  readonly battleBaseScene: TouchedScene;
  /** Whether the battle runs. While it waits or is decided, the player's touches have no effect. */
  readonly isPlaying: boolean;
  /** The cells of the cards that the player can play. Some may be empty. */
  readonly handCells: readonly CardGrid[];
  /** Whether a tap on a card shows its figure again that was hidden. If not, only a drag does. */
  readonly isFigureShownByTap: boolean;
  /** Called first for each touch. Returns true for one that is meant neither for the hand nor for the field. */
  takesTouch(target: Node): boolean;
  /** Tells the scene which card the player has chosen; null when he has let go of it. */
  reportChoice(card: BattleCardData | null): void;
}
