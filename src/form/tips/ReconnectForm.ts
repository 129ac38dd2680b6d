import { BaseForm } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { FORM_TYPE, FormPath } from '../../define/constant';
import { isValid, type Label, register } from '../../engine';

/** The text to show; null once the connection is back, which may be while the overlay is still being loaded. */
let newest: string | null = null;
let opening: Promise<ReconnectForm | null> | null = null;

/** Covers the screen while the connection is being regained. Call it through `reconnectForm`. */
export class ReconnectForm extends BaseForm {
  static override prefabPath = FormPath.RECONNECT_FORM;
  override formType = FORM_TYPE.UI_LOADING;
  override canDestroy = true;

  tipLabel!: Label;

  async openView(text: string): Promise<void> {
    newest = text;
    opening ??= formMgr.openForm(ReconnectForm).finally(() => {
      opening = null;
    });
    const form = await opening;
    if (!isValid(form)) return;
    if (newest === null) {
      this.closeView();
      return;
    }
    reconnectForm = form;
    form.tipLabel.text = newest;
  }

  closeView(): true {
    newest = null;
    return formMgr.closeForm(ReconnectForm);
  }
}
register('ReconnectForm', ReconnectForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.RECONNECT_FORM]: ReconnectForm;
  }
}

/** The overlay shown last. */
export let reconnectForm = new ReconnectForm();
