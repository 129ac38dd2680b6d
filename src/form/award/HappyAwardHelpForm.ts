// Spare: the wheel's help button opens the general help.

import { BaseForm } from '../../components/base';
import { FormPath } from '../../define/client';
import { type Button, register } from '../../engine';

/** A short version of the happy wheel's rules. */
export class HappyAwardHelpForm extends BaseForm {
  static override prefabPath = FormPath.HAPPY_AWARD_HELP_FORM;

  sureBtn!: Button;

  override loadForm(): void {
    this.closeWith(this.sureBtn);
  }
}
register('HappyAwardHelpForm', HappyAwardHelpForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.HAPPY_AWARD_HELP_FORM]: HappyAwardHelpForm;
  }
}
