import { BaseForm } from '../../components/base';
import { FORM_TYPE, FormPath } from '../../define/constant';
import { type Button, register } from '../../engine';

/** The happy wheel's rules in short. The wheel itself opens the general help. */
export class HappyAwardHelpForm extends BaseForm {
  static override prefabPath = FormPath.HAPPY_AWARD_HELP_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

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
