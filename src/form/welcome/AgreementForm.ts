import { BaseForm } from '../../components/base';
import { FORM_TYPE, FormPath } from '../../define/constant';
import { type Button, register, type WebView } from '../../engine';
import { AGREEMENT_HOST } from '../../startup/env';

/** Shows one of the operator's agreements, as the page that it publishes. */
export class AgreementForm extends BaseForm {
  static override prefabPath = FormPath.AGREEMENT_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  closeBtn!: Button;
  webView!: WebView;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
  }

  override initForm(type: number, aids: number): void {
    this.webView.url = `${AGREEMENT_HOST}/resource/protocol.html?type=${type}&aids=${aids}`;
  }
}
register('AgreementForm', AgreementForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.AGREEMENT_FORM]: AgreementForm;
  }
}
