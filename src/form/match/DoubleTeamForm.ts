import { TemplateForm } from '../../components/base';
import { FormPath } from '../../define/client';
import { register } from '../../engine';

/** An announcement of teams of two, which don't exist yet. No screen opens it so far. */
export class DoubleTeamForm extends TemplateForm {
  static override prefabPath = FormPath.DOUBLE_TEAM_FORM;
}
register('DoubleTeamForm', DoubleTeamForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.DOUBLE_TEAM_FORM]: DoubleTeamForm;
  }
}
