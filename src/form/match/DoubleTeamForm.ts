// Spare: there are no teams of two yet.

import { TemplateForm } from '../../components/base';
import { FormPath } from '../../define/client';
import { register } from '../../engine';

/** Announces teams of two. */
export class DoubleTeamForm extends TemplateForm {
  static override prefabPath = FormPath.DOUBLE_TEAM_FORM;
}
register('DoubleTeamForm', DoubleTeamForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.DOUBLE_TEAM_FORM]: DoubleTeamForm;
  }
}
