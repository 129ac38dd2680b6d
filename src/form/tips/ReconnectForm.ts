import { BaseForm } from '../../components/base';
import { FORM_TYPE, FormPath } from '../../define/client';
import { type Label, type Node, register } from '../../engine';

/**
 * Tells that the connection is being regained, see connection.ts. Meanwhile it covers the screen, but not a battle: that
 * goes on.
 */
export class ReconnectForm extends BaseForm {
  static override prefabPath = FormPath.RECONNECT_FORM;
  override formType = FORM_TYPE.UI_LOADING;

  coverNode!: Node;
  tipLabel!: Label;

  override initForm(text: string, isCovering = true): void {
    this.tipLabel.text = text;
    this.coverNode.active = isCovering;
  }

  /** Called for each further attempt, which may begin while the screen is still being loaded. */
  override openedAgain(...opening: Parameters<ReconnectForm['initForm']>): void {
    this.initForm(...opening);
  }
}
register('ReconnectForm', ReconnectForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.RECONNECT_FORM]: ReconnectForm;
  }
}
