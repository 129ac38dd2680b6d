// Spare: the result screen announces a new level itself.

import { BaseForm, onTap } from '../../components/base';
import { roleServerData } from '../../data/roleServerData';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { levelUpText } from './result/summary';

/** Congratulates on a new level. No result screen announces the same level after that. */
export class RoleLevelUpForm extends BaseForm {
  static override prefabPath = FormPath.ROLE_LEVELUP_FORM;

  maskNode!: Node;
  closeBtn!: Button;
  titleLabel!: Label;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    onTap(this.maskNode, () => this.close());
  }

  override initForm(): void {
    this.titleLabel.text = levelUpText(roleServerData.getCurrentRoleLevel());
  }

  override hideForm(): void {
    roleServerData.setCurrentRoleLevel(roleServerData.getCurrentRoleLevel());
  }
}
register('RoleLevelUpForm', RoleLevelUpForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.ROLE_LEVELUP_FORM]: RoleLevelUpForm;
  }
}
