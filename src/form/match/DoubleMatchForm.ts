import { TemplateForm } from '../../components/base';
import { FormPath } from '../../define/client';
import { register } from '../../engine';

/** An announcement of matches in pairs, which don't exist yet. No screen opens it so far. */
export class DoubleMatchForm extends TemplateForm {
  static override prefabPath = FormPath.DOUBLE_MATCH_FORM;
}
register('DoubleMatchForm', DoubleMatchForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.DOUBLE_MATCH_FORM]: DoubleMatchForm;
  }
}
