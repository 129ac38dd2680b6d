import { BaseForm, listen, onTap, show } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { plainName } from '../../core/words';
import { battleServerData } from '../../data/battleServerData';
import { ROLE_GANDER_TYPE } from '../../define';
import { FormPath, TEAM_DATA_EVENT } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import type { TeamStatusData } from '../../protocols/records';
import { sidesOf } from '../../scene/battle/scenes/sides';
import { RoleView } from '../base/RoleView';
import { BattleMatchForm } from './BattleMatchForm';

/** After so many seconds it is unlikely that the opponent still comes. */
const PATIENCE_SECONDS = 10;

/** Presents the two sides of a match until the scene closes this screen. A player who waits in vain may leave. */
export class MatchWaitStartForm extends BaseForm {
  static override prefabPath = FormPath.MATCH_WAIT_START_FORM;

  ourTeamGridNode!: Node;
  enemyTeamGridNode!: Node;
  ourNameLabel!: Label;
  enemyNameLabel!: Label;
  overdueNode!: Node;
  leaveBtn!: Button;
  private teamId = 0;

  /** This screen covers the HUD's own button for leaving. */
  override loadForm(): void {
    onTap(this.leaveBtn, () => formMgr.getBaseForm(BattleMatchForm)?.onClickLeaveBattle());
  }

  override initForm(): void {
    this.teamId = battleServerData.getTeamData()?.teamId ?? 0;
    const { ours, theirs } = sidesOf(battleServerData.getTeamData());
    showSide(this.ourTeamGridNode, this.ourNameLabel, ours, -1);
    showSide(this.enemyTeamGridNode, this.enemyNameLabel, theirs, 1);
  }

  override onEnable(): void {
    this.node.after(PATIENCE_SECONDS, () => show(this.overdueNode));
    listen(this, {
      [TEAM_DATA_EVENT.NOTIFY_END_TEAM_BATTLE]: this.close,
      [TEAM_DATA_EVENT.UPDATE_LEAVE_TEAM_DATA]: (_member, team) => team.teamId === this.teamId && this.close(),
    });
  }
}
register('MatchWaitStartForm', MatchWaitStartForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.MATCH_WAIT_START_FORM]: MatchWaitStartForm;
  }
}

function showSide(slots: Node, names: Label, members: readonly TeamStatusData[], direction: number): void {
  names.text = members.map(({ name }) => `${plainName(name)}   `).join('');
  slots.children.forEach((slot, index) => {
    const member = members[index];
    slot.active = member !== undefined;
    if (!member) return;
    const figure = RoleView.create(slot);
    // The record does not tell which figure the player has.
    void figure.initRoleEquipData(member.uin, ROLE_GANDER_TYPE.BOY, member.equipIds);
    figure.updateRoleDirection(direction, 1);
    figure.updateRoleState();
  });
}
