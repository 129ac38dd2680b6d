import { TemplateForm } from '../../components/base';
import { FormPath } from '../../define/constant';
import { register } from '../../engine';

/** It only announces itself, and no screen opens it yet. */
export class DoubleMatchForm extends TemplateForm {
  static override prefabPath = FormPath.DOUBLE_MATCH_FORM;
}
register('DoubleMatchForm', DoubleMatchForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.DOUBLE_MATCH_FORM]: DoubleMatchForm;
  }
}
