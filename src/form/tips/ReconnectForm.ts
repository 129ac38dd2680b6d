import { BaseForm } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { FORM_TYPE, FormPath } from '../../define/constant';
import { type Label, register } from '../../engine';

/** Covers the screen while the connection is being regained. Call it through `reconnectForm`. */
export class ReconnectForm extends BaseForm {
  static override prefabPath = FormPath.RECONNECT_FORM;
  override formType = FORM_TYPE.UI_LOADING;
  override canDestroy = true;

  tipLabel: Label | null = null;

  async openView(text: string): Promise<void> {
    const form = await formMgr.openForm(ReconnectForm);
    if (!form) return;
    reconnectForm = form;
    form.tipLabel!.text = text;
  }

  closeView(): true {
    return formMgr.closeForm(ReconnectForm);
  }
}
register('ReconnectForm', ReconnectForm);

/** The overlay shown last. */
export let reconnectForm = new ReconnectForm();
