import { BaseForm } from '../../components/base/BaseForm';
import { formMgr } from '../../core/formMgr';
import { FORM_TYPE, FormPath } from '../../define/constant';
import { type Label, type Node, type ProgressBar, register } from '../../engine';
import { showProgress } from './progress';

/** Covers the screen with a text and, when there are steps to count, a bar. */
export class LoadingForm extends BaseForm {
  static override prefabPath = FormPath.LOADING_FORM;
  override formType = FORM_TYPE.UI_LOADING;

  descText: Label | null = null;
  progressNode: Node | null = null;
  loadProgressBar: ProgressBar | null = null;
  /** The filled part. */
  loadingBar: Node | null = null;
  catBar: Node | null = null;
  loadingText: Label | null = null;

  override loadForm(): void {
    this.loadingBar = this.loadProgressBar!.bar!.node;
  }

  override showLoadingBar(text: string, done = 0, total = 0): void {
    if (typeof text !== 'string') return;
    this.descText!.text = text;
    showProgress(this, done, total);
  }

  closeView(): true {
    return formMgr.closeForm(LoadingForm);
  }
}
register('LoadingForm', LoadingForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.LOADING_FORM]: LoadingForm;
  }
}
