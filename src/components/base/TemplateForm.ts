import { type Button, type Label, register } from '../../engine';
import { BaseForm } from './BaseForm';

/** The bare pop-up, for others to extend: a title, a close button, and nothing kept from one opening to the next. */
export class TemplateForm extends BaseForm {
  formTitleLabel: Label | null = null;
  closeBtn!: Button;

  override loadForm(): unknown {
    return this.closeWith(this.closeBtn);
  }
}
register('TemplateForm', TemplateForm);
