import { BaseForm } from '../../../components/base';
import { formMgr } from '../../../core/formMgr';
import { OFFSET_DIRECTION } from '../../../define/client';
import type { Button, Label, Node, ProgressBar, Sprite } from '../../../engine';
import { host } from '../../../hosts';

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
  /** Its children are the slots, which hold the deck before the battle and the hand during it. */
  battleCardMenuNode!: Node;
  battleGemGroupNode!: Node;

  battleCardBagNode!: Node;
  cardBagScrollViewNode!: Node;
  startBattleBtn!: Button;
  backBattleBtn!: Button;
  closeBtn!: Button;
  /** The start button for a closed card bag, and for maps that have none. */
  beginBattleBtn!: Button;
  /** Opens the list of a team that waits for its last members, for a player who has closed it. */
  awaitedBtn!: Button;

  teamGridNode!: Node;
  starAwardNode!: Node;
  starCountLabel!: Label;
  starAwardStatusNode!: Node;
  newRoleAwardNode!: Node;
  totalAwardNode!: Node;
  /** Presents the card that is the prize for the first win on this map. */
  battleAwardNode!: Node;

  protected keepClearOfEdges(): void {
    const { LEFT, RIGHT, TOP } = OFFSET_DIRECTION;
    formMgr.updateOffsetX(this.topNode, RIGHT, 104);
    formMgr.updateOffsetX(this.rightNode, RIGHT, 20);
    // Some hosts of mini games show a menu of their own in this corner.
    formMgr.updateOffsetX(this.rightNode, TOP, host.hasCornerMenu ? 100 : 20);
    formMgr.updateOffsetX(this.battleCardBagNode, LEFT, 450);
    formMgr.updatePaddingX(this.battleCardMenuNode, 4);
    formMgr.updateOffsetX(this.battlePlayerNode, LEFT, 4);
    formMgr.updateOffsetX(this.teamGridNode, LEFT, 512);
  }
}
