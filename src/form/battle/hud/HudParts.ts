import { BaseForm } from '../../../components/base';
import type { Button, Label, Node, ProgressBar, Sprite } from '../../../engine';

/** The nodes that the battle's HUD takes from its prefab. */
export class HudParts extends BaseForm {
  topNode: Node | null = null;
  mapNameLabel: Label | null = null;
  battleTimeLabel: Label | null = null;
  battleLimitTimeLabel: Label | null = null;
  dieCardCountLabel: Label | null = null;
  battleDescLabel: Label | null = null;
  /** Names the group of waves, or the boss. */
  enemyGroupIndexLabel: Label | null = null;
  passProgressNode: Node | null = null;
  waveProgressBar: ProgressBar | null = null;
  progressBarTip: Node | null = null;
  bossProgressNode: Node | null = null;
  bossProgressBar: ProgressBar | null = null;
  bossProgressBarTip: Sprite | null = null;

  rightNode: Node | null = null;
  pauseBattleBtn: Button | null = null;
  leaveBattleBtn: Button | null = null;
  speedValueBtn: Button | null = null;
  speedValueLabel: Label | null = null;
  autoBattleBtn: Button | null = null;
  cancelAutoBattleBtn: Button | null = null;
  autoDescLabel: Label | null = null;
  shovelBtn: Button | null = null;
  battleBagBtn: Button | null = null;
  dropPropLabel: Label | null = null;
  enableMicBtn: Button | null = null;
  enableMicNode: Node | null = null;
  audioVolumeNode: Node | null = null;
  bulletStatusBtn: Button | null = null;
  bulletStatusLabel: Label | null = null;

  battlePlayerNode: Node | null = null;
  /** Its children are the slots: the deck before the battle, the hand during it. */
  battleCardMenuNode: Node | null = null;
  battleGemGroupNode: Node | null = null;

  battleCardBagNode: Node | null = null;
  cardBagScrollViewNode: Node | null = null;
  startBattleBtn: Button | null = null;
  backBattleBtn: Button | null = null;
  closeBtn: Button | null = null;
  /** Starts the battles that have no card bag. */
  beginBattleBtn: Button | null = null;

  teamGridNode: Node | null = null;
  starAwardNode: Node | null = null;
  starCountLabel: Label | null = null;
  starAwardStatusNode: Node | null = null;
  newRoleAwardNode: Node | null = null;
  totalAwardNode: Node | null = null;
  /** Presents the card of a first pass. */
  battleAwardNode: Node | null = null;
}
