// Spare: there are no matches in pairs yet.

import { TemplateForm } from '../../components/base';
import { FormPath } from '../../define/client';
import { register } from '../../engine';

/** Announces matches in pairs. */
export class DoubleMatchForm extends TemplateForm {
  static override prefabPath = FormPath.DOUBLE_MATCH_FORM;
}
register('DoubleMatchForm', DoubleMatchForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.DOUBLE_MATCH_FORM]: DoubleMatchForm;
  }
}
