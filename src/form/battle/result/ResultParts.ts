import { BaseForm } from '../../../components/base';
import type { Button, Label, Node, Skeleton, Sprite } from '../../../engine';

/** The nodes that the result screen takes from its prefab. */
export class ResultParts extends BaseForm {
  ceremonyNode: Node | null = null;
  upRoleLabel: Label | null = null;
  succViewNode: Skeleton | null = null;

  passWinNode: Node | null = null;
  passTimeLabel: Label | null = null;
  coinLabel: Label | null = null;
  expLabel: Label | null = null;
  doubleExpLabel: Label | null = null;
  doubleDropNode: Node | null = null;
  propScrollViewNode: Node | null = null;
  noPropsNode: Node | null = null;
  battleScoreRatioText: Label | null = null;
  battleScoreRatioLabel: Label | null = null;
  battleDescLabel: Label | null = null;

  passFailNode: Node | null = null;
  failDescLabel: Label | null = null;

  singleMatchNode: Node | null = null;
  pvpLevelLabel: Label | null = null;
  pvpLevelNode: Sprite | null = null;
  winRateLabel: Label | null = null;
  keepWinLabel: Label | null = null;
  deltaPointLabel: Label | null = null;
  honorCountLabel: Label | null = null;

  endBattleBtn: Button | null = null;
  againBattleBtn: Button | null = null;
  nextBattleBtn: Button | null = null;
  leaveTeamBtn: Button | null = null;
  composeBtn: Button | null = null;
  roleBtn: Button | null = null;
  trainBtn: Button | null = null;
}
