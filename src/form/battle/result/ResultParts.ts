/*
 * Holds typed references to the nodes, labels, sprites and buttons of a result screen, and no
 * logic of its own. The `!` on each field silences the compiler's check for a missing value, so a
 * field that was never filled shows up only when it is used.
 */
import { BaseForm } from '../../../components/base';
import type { Button, Label, Node, Skeleton, Sprite } from '../../../engine';

/** The nodes that the result screen takes from its prefab. */
export class ResultParts extends BaseForm {
  ceremonyNode!: Node;
  upRoleLabel!: Label;
  succViewNode!: Skeleton;

  passWinNode!: Node;
  passTimeLabel!: Label;
  coinLabel!: Label;
  expLabel!: Label;
  doubleExpLabel!: Label;
  doubleDropNode!: Node;
  propScrollViewNode!: Node;
  noPropsNode!: Node;
  battleScoreRatioText!: Label;
  battleScoreRatioLabel!: Label;
  battleDescLabel!: Label;

  passFailNode!: Node;

  singleMatchNode!: Node;
  pvpLevelLabel!: Label;
  pvpLevelNode!: Sprite;
  winRateLabel!: Label;
  keepWinLabel!: Label;
  deltaPointLabel!: Label;
  honorCountLabel!: Label;

  endBattleBtn!: Button;
  againBattleBtn!: Button;
  nextBattleBtn!: Button;
  leaveTeamBtn!: Button;
  composeBtn!: Button;
  roleBtn!: Button;
  trainBtn!: Button;
}
