/*
 * Sets only the path and the event in which this picker differs; RolePicker does the rest.
 * ChatForm opens it by that path, listens for the event, then closes it and keeps the player as
 * partner.
 */
import { FORM_EVENT, FormPath } from '../../define/client';
import { register } from '../../engine';
import type { RoomRoleData } from '../../protocols/records';
import { RolePicker } from './RolePicker';

/** Picks the partner of a private chat. */
export class ChatSelectRoleForm extends RolePicker {
  static override prefabPath = FormPath.CHAT_SELECT_ROLE_FORM;
  protected readonly pickEvent = FORM_EVENT.CHAT_SELECT_ROLE_DATA;
}
register('ChatSelectRoleForm', ChatSelectRoleForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.CHAT_SELECT_ROLE_FORM]: ChatSelectRoleForm;
  }
}

declare module '../../core/events' {
  interface Events {
    [FORM_EVENT.CHAT_SELECT_ROLE_DATA]: [role: RoomRoleData];
  }
}
