import { BaseForm } from '../../components/base/BaseForm';
import { formMgr } from '../../core/formMgr';
import { FORM_TYPE, FormPath } from '../../define/client';
import { type Label, type Node, type ProgressBar, register } from '../../engine';
import { showProgress } from './loading/progress';

/** "Coming right up", in two lines. */
const ANSWER = '马上\n就来';
const DEGREES_PER_SECOND = 50;
const SECONDS_TO_APPEAR = 0.3;

/**
 * Shows the player that the game is working on his tap, with a progress bar if there are steps to count. Taps go
 * through to the screens below, so that he can do something else meanwhile. `waits` decides when this is shown.
 */
export class LoadingForm extends BaseForm {
  static override prefabPath = FormPath.LOADING_FORM;
  override formType = FORM_TYPE.UI_LOADING;
  override canDestroy = false;

  turntableNode!: Node;
  descText!: Label;
  progressNode!: Node;
  loadProgressBar!: ProgressBar;
  /** The filled part of `loadProgressBar`. */
  loadingBar!: Node;
  catBar!: Node;
  loadingText!: Label;

  override loadForm(): void {
    this.loadingBar = this.loadProgressBar.bar!.node;
  }

  override onEnable(): void {
    this.node.opacity = 0;
  }

  /** Invisible while a message or the notice about a lost connection is open: these tell the player more. */
  override update(dt: number): void {
    const isCovered = this.node.parent!.children.some((other) => other !== this.node && other.active);
    this.node.opacity = isCovered ? 0 : Math.min(255, this.node.opacity + (255 * dt) / SECONDS_TO_APPEAR);
    this.turntableNode.angle -= DEGREES_PER_SECOND * dt;
  }

  override showLoadingBar(text = ANSWER, done = 0, total = 0): void {
    if (typeof text !== 'string') return;
    this.descText.text = text;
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
