/*
 * Draws the player's own data in a corner of the town and opens the role form when the head is
 * tapped. `updateRoleHead` reads the current role, guild and equipment anew on each call, so it
 * can be repeated whenever data changes. Texts are set at once, while the figure's equipment is
 * loaded asynchronously.
 */
import { BinderForm, onTap } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { plainName } from '../../core/words';
import { equipServerData } from '../../data/equipServerData';
import { guildServerData } from '../../data/guildServerData';
import { roleLevel, roleServerData } from '../../data/roleServerData';
import { FormPath, ROLE_TAB } from '../../define/client';
import { type Label, type Node, type ProgressBar, register } from '../../engine';
import type { RoleData } from '../../protocols/records';
import { showExperience } from '../base/expBar';
import { RoleHeadView } from '../base/RoleHeadView';

/** The player's head, name, level and guild, in the town's upper left corner. */
export class RolePanel extends BinderForm {
  headNode!: Node;
  roleNameLabel!: Label;
  roleLevelLabel!: Label;
  levelLabel!: Label;
  levelProgressBar!: ProgressBar;
  guidNameLabel!: Label;
  uinLabel!: Label;
  roleHeadView: RoleHeadView | null = null;

  override onLoad(): void {
    onTap(this.headNode, () => formMgr.openFormPath(FormPath.ROLE_FORM, ROLE_TAB.ATTRS));
  }

  async updateRoleHead(): Promise<void> {
    const role = roleServerData.getRoleData();
    // Before the role's data has arrived, the panel keeps what it shows, and no head view is
    // created.
    if (!role) return;
    this.updateTexts(role);
    const worn = equipServerData.getRoleWearEquipList(systemTimeMgr.systemTime).map(({ itemId }) => itemId);
    // Created on the first call with role data and then reused, so repeated updates don't stack
    // figures under `headNode`.
    this.roleHeadView ??= RoleHeadView.create(this.headNode);
    // A local constant, because TypeScript would not keep the non-null type of the field inside
    // the callback below.
    const head = this.roleHeadView;
    head.updateRoleDirection(-1, 1);
    await head.initRoleEquipData('', role.sirdarId, worn, () => head.pausedAnimation(false));
  }

  private updateTexts(role: RoleData): void {
    this.roleNameLabel.text = plainName(role.roleName);
    this.roleLevelLabel.text = `${roleLevel()} `;
    showExperience(this);
    // The fallback covers both a player without guild data and a guild without a name.
    this.guidNameLabel.text = plainName(guildServerData.getGuildData()?.guildName ?? '未加入公会');
    this.uinLabel.text = role.uin;
  }
}
register('RolePanel', RolePanel);
