import { TemplateForm } from '../../../components/base';
import { askBeforeLeavingPage, hasOpenWork } from '../../../core/leavingPage';
import { isUnsaved, mayDrop } from './drafts';

/**
 * The base of windows whose changes only take effect when they are saved. Whoever closes the window or reloads the page
 * before that is asked first.
 */
export abstract class DraftForm extends TemplateForm {
  /** The record that is edited. Call `settle` when it is first shown, and save it with `save` or `track`. */
  protected abstract get draft(): object | undefined;

  /** Everything that would be lost with this window. Mostly that is only the draft. */
  protected get drafts(): object[] {
    return this.draft ? [this.draft] : [];
  }

  /** Never shows the window unfilled: the user could type into boxes whose content is still being fetched. */
  override get showsUnfilled(): boolean {
    return false;
  }

  override get hasWork(): boolean {
    return this.drafts.some(isUnsaved);
  }

  override onEnable(): void {
    askBeforeLeavingPage(hasOpenWork);
  }

  override async leave(): Promise<boolean> {
    if (!(await mayDrop(...this.drafts))) return false;
    if (this.isValid) this.close();
    return true;
  }
}
