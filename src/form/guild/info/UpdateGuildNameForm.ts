/*
 * Sends a new guild name to the server and reports success in a message box. PropSpendingForm
 * supplies the close button, the cell with the prop and the rule that the screen needs a guild;
 * this class supplies the prop's ID and the request.
 */
import { GAME_PROP_ID } from '../../../define';
import { FormPath } from '../../../define/client';
import { baseTips } from '../../../dialog/messageBox';
import { onRequest } from '../../../dialog/request';
import { type Button, type EditBox, register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import { trimmed } from '../../base/typed';
import { checkLeader, checkName } from '../rules';
import { PropSpendingForm } from './PropSpendingForm';

/** Changes the guild's name, which uses up a prop. */
export class UpdateGuildNameForm extends PropSpendingForm {
  static override prefabPath = FormPath.UPDATE_GUILD_NAME_FORM;
  protected readonly propID = GAME_PROP_ID.GUILD_NAME;

  nameEditBox!: EditBox;
  updateGuildNameBtn!: Button;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    onRequest(this.updateGuildNameBtn, () => this.onClickUpdateGuildName(), {
      as: 'toast',
      lost: null,
      granted: () => baseTips.openView('更新成功'),
    });
  }

  private onClickUpdateGuildName() {
    // The name is trimmed once, so the text that is checked is also the text that is sent.
    const name = trimmed(this.nameEditBox);
    // The leader check comes first, and when either check fails, undefined is returned and nothing
    // is sent.
    return checkLeader() && checkName(name) ? logicClient.ApiUpdateGuildName(name) : undefined;
  }
}
register('UpdateGuildNameForm', UpdateGuildNameForm);

declare module '../../../core/formMgr' {
  // Merges this screen into formMgr's Screens interface, which ties its path to its class for the
  // type checker.
  interface Screens {
    [FormPath.UPDATE_GUILD_NAME_FORM]: UpdateGuildNameForm;
  }
}
