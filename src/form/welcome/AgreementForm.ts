/*
 * Opens a web page chosen by two numbers, `type` and `aids`, which also select the title from a
 * local list.
 */
import { BaseForm } from '../../components/base';
import { ARR_AGREEMENT_FORM, FormPath } from '../../define/client';
import { type Button, type Label, register, type WebView } from '../../engine';
import { AGREEMENT_HOST } from '../../env';

/** Shows one of the operator's agreements, as the page that it publishes. */
export class AgreementForm extends BaseForm {
  static override prefabPath = FormPath.AGREEMENT_FORM;

  titleLabel!: Label;
  closeBtn!: Button;
  webView!: WebView;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
  }

  override initForm(type: number, aids: number): void {
    // Both numbers have to match. If no entry does, the title stays empty, but the page is still
    // requested.
    const link = ARR_AGREEMENT_FORM.find((one) => one.type === type && one.aids === aids);
    // Drops the title marks, so "《用户协议》" becomes "用户协议".
    this.titleLabel.text = link?.agreementName.replace(/[《》]/g, '') ?? '';
    this.webView.url = `${AGREEMENT_HOST}/resource/protocol.html?type=${type}&aids=${aids}`;
  }
}
register('AgreementForm', AgreementForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.AGREEMENT_FORM]: AgreementForm;
  }
}
