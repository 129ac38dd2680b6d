/*
 * Sets up the shared role picker as a screen of its own, with its path and the event for a pick.
 * On that event MailForm closes this screen and hands the role to MailSend, if the composer
 * exists.
 */
import { FORM_EVENT, FormPath } from '../../define/client';
import { register } from '../../engine';
import type { RoomRoleData } from '../../protocols/records';
import { RolePicker } from '../chat/RolePicker';

/** Lets the player pick the receiver of a mail or of a marriage proposal. */
export class MailSelectRoleForm extends RolePicker {
  static override prefabPath = FormPath.MAIL_SELECT_ROLE_FORM;
  protected readonly pickEvent = FORM_EVENT.MAIL_SELECT_ROLE_DATA;
}
register('MailSelectRoleForm', MailSelectRoleForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.MAIL_SELECT_ROLE_FORM]: MailSelectRoleForm;
  }
}

declare module '../../core/events' {
  interface Events {
    [FORM_EVENT.MAIL_SELECT_ROLE_DATA]: [role: RoomRoleData];
  }
}
