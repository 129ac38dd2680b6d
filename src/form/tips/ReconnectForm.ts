import { BaseForm } from '../../components/base';
import { FORM_TYPE, FormPath } from '../../define/constant';
import { type Label, register } from '../../engine';

/** Covers the screen while the connection is being regained, see connection.ts. */
export class ReconnectForm extends BaseForm {
  static override prefabPath = FormPath.RECONNECT_FORM;
  override formType = FORM_TYPE.UI_LOADING;

  tipLabel!: Label;

  override initForm(text: string): void {
    this.tipLabel.text = text;
  }

  /** Called for each further attempt, which may begin while the screen is still being loaded. */
  override openedAgain(text: string): void {
    this.tipLabel.text = text;
  }
}
register('ReconnectForm', ReconnectForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.RECONNECT_FORM]: ReconnectForm;
  }
}
