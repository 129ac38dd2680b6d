// Spare: help buttons open `HelpListForm`.

import { BaseForm } from '../../components/base';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register, WebView } from '../../engine';
import { HELP_VIDEO_HOST } from '../../env';

/** Plays a help film. */
export class HelpForm extends BaseForm {
  static override prefabPath = FormPath.HELP_FORM;

  closeBtn!: Button;
  formTitleLabel!: Label;
  webViewNode!: Node;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
  }

  /** @param name the film's file name, without `.mp4` */
  override initForm(name: string): void {
    const webView = this.webViewNode.getComponent(WebView);
    if (webView) webView.url = `${HELP_VIDEO_HOST}/${name}.mp4`;
  }
}
register('HelpForm', HelpForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.HELP_FORM]: HelpForm;
  }
}
