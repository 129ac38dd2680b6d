import { TemplateForm } from '../../components/base';
import { FormPath } from '../../define/constant';
import { register } from '../../engine';

/** It only announces itself, and no screen opens it yet. */
export class DoubleTeamForm extends TemplateForm {
  static override prefabPath = FormPath.DOUBLE_TEAM_FORM;
}
register('DoubleTeamForm', DoubleTeamForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.DOUBLE_TEAM_FORM]: DoubleTeamForm;
  }
}
