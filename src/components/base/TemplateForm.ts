import { type Button, type Label, register } from '../../engine';
import { BaseForm } from './BaseForm';

/** A pop-up with a title and a close button, as a base for other screens. */
export class TemplateForm extends BaseForm {
  formTitleLabel: Label | null = null;
  closeBtn!: Button;

  override loadForm(): unknown {
    return this.closeWith(this.closeBtn);
  }
}
register('TemplateForm', TemplateForm);
