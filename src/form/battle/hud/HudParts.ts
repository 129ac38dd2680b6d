import { BaseForm } from '../../../components/base';
import type { Button, Label, Node, ProgressBar, Sprite } from '../../../engine';

/** The nodes that the battle's HUD takes from its prefab. */
export class HudParts extends BaseForm {
  topNode!: Node;
  mapNameLabel!: Label;
  battleTimeLabel!: Label;
  battleLimitTimeLabel!: Label;
  dieCardCountLabel!: Label;
  battleDescLabel!: Label;
  /** Names the group of waves, or the boss. */
  enemyGroupIndexLabel!: Label;
  passProgressNode!: Node;
  waveProgressBar!: ProgressBar;
  progressBarTip!: Node;
  bossProgressNode!: Node;
  bossProgressBar!: ProgressBar;
  bossProgressBarTip!: Sprite;

  rightNode!: Node;
  pauseBattleBtn!: Button;
  leaveBattleBtn!: Button;
  speedValueBtn!: Button;
  speedValueLabel!: Label;
  autoBattleBtn!: Button;
  cancelAutoBattleBtn!: Button;
  autoDescLabel!: Label;
  shovelBtn!: Button;
  battleBagBtn!: Button;
  dropPropLabel!: Label;
  enableMicBtn!: Button;
  enableMicNode!: Node;
  audioVolumeNode!: Node;
  bulletStatusBtn!: Button;
  bulletStatusLabel!: Label;

  battlePlayerNode!: Node;
  /** Its children are the slots: the deck before the battle, the hand during it. */
  battleCardMenuNode!: Node;
  battleGemGroupNode!: Node;

  battleCardBagNode!: Node;
  cardBagScrollViewNode!: Node;
  startBattleBtn!: Button;
  backBattleBtn!: Button;
  closeBtn!: Button;
  /** Starts the battles that have no card bag. */
  beginBattleBtn!: Button;

  teamGridNode!: Node;
  starAwardNode!: Node;
  starCountLabel!: Label;
  starAwardStatusNode!: Node;
  newRoleAwardNode!: Node;
  totalAwardNode!: Node;
  /** Presents the card of a first pass. */
  battleAwardNode!: Node;
}
