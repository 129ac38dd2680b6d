import { TemplateForm } from '../../../components/base';
import { askBeforeLeavingPage, hasOpenWork } from '../../../core/leavingPage';
import { isUnsaved, mayDrop } from './drafts';

/** A window that keeps its work to itself until that is saved. Whoever leaves before that is asked, also by a reload. */
export abstract class DraftForm extends TemplateForm {
  /** Begins with `settle`, and is saved by way of `save` or `track`. */
  protected abstract get draft(): object | undefined;

  /** The draft, and what else would go with it. */
  protected get drafts(): object[] {
    return this.draft ? [this.draft] : [];
  }

  /** What it does not have yet could be written over. */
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
