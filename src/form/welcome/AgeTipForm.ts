import { BaseForm } from '../../components/base';
import { FORM_TYPE, FormPath } from '../../define/constant';
import { type Button, register } from '../../engine';

/** Says from which age on the game is suitable. */
export class AgeTipForm extends BaseForm {
  static override prefabPath = FormPath.AGE_TIP_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  closeBtn: Button | null = null;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
  }
}
register('AgeTipForm', AgeTipForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.AGE_TIP_FORM]: AgeTipForm;
  }
}
