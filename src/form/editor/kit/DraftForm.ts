import { TemplateForm } from '../../../components/base';
import { formMgr } from '../../../core/formMgr';
import { askBeforeReload, isUnsaved, mayDrop } from './drafts';

/** A window that keeps its work to itself until that is saved. Whoever leaves before that is asked, also by a reload. */
export abstract class DraftForm extends TemplateForm {
  /** Begins with `settle`, and is saved by way of `save` or `track`. */
  protected abstract get draft(): object | undefined;

  get hasWork(): boolean {
    return this.draft !== undefined && isUnsaved(this.draft);
  }

  override onEnable(): void {
    askBeforeReload(isWorkOpen);
  }

  override async leave(): Promise<boolean> {
    if (this.draft && !(await mayDrop(this.draft))) return false;
    if (this.isValid) this.close();
    return true;
  }
}

const isWorkOpen = () => [...formMgr.allForms.values()].some((form) => form instanceof DraftForm && form.hasWork);
