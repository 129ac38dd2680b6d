import { BaseForm } from '../../components/base';
import { FormPath } from '../../define/constant';
import { type Button, register } from '../../engine';

/** The happy wheel's rules in short. The wheel itself opens the general help. */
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
