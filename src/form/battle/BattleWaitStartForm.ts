import { BaseForm, fillSlots, listen } from '../../components/base';
import { battleServerData } from '../../data/battleServerData';
import { roleServerData } from '../../data/roleServerData';
import { FORM_TYPE, FormPath, TEAM_DATA_EVENT } from '../../define/constant';
import { type Button, type Node, register } from '../../engine';
import { BattleTeamGrid } from './BattleTeamGrid';

/** Stands before a battle from the player's start until it runs. A team sees here who is ready. */
export class BattleWaitStartForm extends BaseForm {
  static override prefabPath = FormPath.BATTLE_WAIT_START_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  teamGridNode: Node | null = null;
  closeBtn: Button | null = null;
  arrBattleTeamGridList: BattleTeamGrid[] = [];

  override loadForm(): void {
    this.closeWith(this.closeBtn);
  }

  override async initForm(): Promise<void> {
    const team = battleServerData.getTeamData();
    this.teamGridNode!.active = team !== null;
    if (!team) return;
    const uin = roleServerData.getCurrentUin();
    const members = team.arrTeamStatusList;
    const cells = await fillSlots(this.teamGridNode, BattleTeamGrid, BattleTeamGrid.prefabPath, members);
    this.arrBattleTeamGridList = cells.slice(0, members.length);
    for (const cell of this.arrBattleTeamGridList)
      cell.updateLeaveTeamBtn(team.captainUin === uin || cell.itemData?.uin === uin);
  }

  override onEnable(): void {
    listen(this, { [TEAM_DATA_EVENT.UPDATE_TEAM_DATA]: this.updateTeamStatus });
    this.updateTeamStatus();
  }

  updateTeamStatus(): void {
    for (const cell of this.arrBattleTeamGridList) cell.updateTeamStatus();
  }
}
register('BattleWaitStartForm', BattleWaitStartForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BATTLE_WAIT_START_FORM]: BattleWaitStartForm;
  }
}
