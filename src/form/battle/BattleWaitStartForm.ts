/*
 * Shows the members of the team with their readiness while the battle has not begun. initForm
 * hands draw to follow, and draw takes the team from battleServerData: without one it hides the
 * team's part and stops. Otherwise it fills the cells first and sets buttons and status
 * afterwards, since BattleTeamGrid.updateItem clears both.
 */
import { BaseForm, fillSlots, follow } from '../../components/base';
import { battleServerData } from '../../data/battleServerData';
import { roleServerData } from '../../data/roleServerData';
import { FormPath } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { BattleTeamGrid } from './BattleTeamGrid';

/** Covers the battle after the player has pressed start, until it runs. A team sees here who is ready. */
export class BattleWaitStartForm extends BaseForm {
  static override prefabPath = FormPath.BATTLE_WAIT_START_FORM;

  teamNode!: Node;
  teamGridNode!: Node;
  closeBtn!: Button;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
  }

  override initForm(): Promise<void> {
    return follow(this, this.draw);
  }

  private async draw(): Promise<void> {
    const team = battleServerData.getTeamData();
    this.teamNode.active = team !== null;
    if (!team) return;
    const uin = roleServerData.getCurrentUin();
    const members = team.arrTeamStatusList;
    const cells = await fillSlots(this.teamGridNode, BattleTeamGrid, members);
    // Touches only as many cells as there are members: with two members, the first two.
    for (const cell of cells.slice(0, members.length)) {
      // The captain gets a button on every member's cell, anyone else only on his own.
      cell.updateLeaveTeamBtn(team.captainUin === uin || cell.itemData?.uin === uin);
      cell.updateTeamStatus();
    }
  }
}
register('BattleWaitStartForm', BattleWaitStartForm);

/**
 * Adds this form to the Screens of formMgr, which ties a path to the type of its form.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BATTLE_WAIT_START_FORM]: BattleWaitStartForm;
  }
}
