/*
 * Lets the player type or draw a name for the role and sends it to the server. Opening draws a
 * random name straight away, and the random button repeats that. The sure button trims the typed
 * name, stops at the first objection with a slide tip, and otherwise sends the request and closes
 * the form once it is done.
 */
import { follow, onTap } from '../../components/base';
import { MathUtil } from '../../core/mathUtil';
import { heldCount } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { GAME_PROP_ID } from '../../define';
import { FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type EditBox, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { hasRoleChanged } from '../base/ownRole';
import { fillIn, trimmed } from '../base/typed';
import { ItemDialog } from './item/ItemDialog';

const RENAME_CARD = MathUtil.hex2int(GAME_PROP_ID.ROLE_CHANGE_NAME);
const SHORTEST_NAME = 2;

/** Gives the role a new name, for a rename card. */
export class ChangeNameForm extends ItemDialog {
  static override prefabPath = FormPath.CHANGE_NAME_FORM;

  roleNameEditBox!: EditBox;
  randomBtn!: Button;

  override loadForm(): void {
    super.loadForm();
    onTap(this.sureBtn, () => this.onClickSureChangeName());
    onTap(this.randomBtn, () => this.onClickRandomName());
  }

  override initForm(): Promise<void> {
    void follow(this, this.draw);
    return this.onClickRandomName();
  }

  private draw(): void {
    const role = roleServerData.getRoleData();
    if (role) this.showDesc(`当前角色名:${role.roleName}`);
    const cards = heldCount(RENAME_CARD);
    this.showProp(RENAME_CARD, cards).setGridGrayscale(cards === 0);
  }

  async onClickRandomName(): Promise<void> {
    const { text } = this.roleNameEditBox;
    // The text was read before this call, so the comparison after it shows whether the player
    // typed while the answer was on its way.
    const name = await logicClient.ApiRandomRoleName();
    // A name that the player has typed in the meantime, or is just composing, is not replaced.
    if (name && this.isValid && this.roleNameEditBox.text === text) fillIn(this.roleNameEditBox, name);
  }

  async onClickSureChangeName(): Promise<unknown> {
    const name = trimmed(this.roleNameEditBox);
    const objection = objectionTo(name);
    if (objection) return slideTips.addTips(objection);
    return request(this.sureBtn, () => logicClient.ApiChangeRoleName(name), {
      as: 'toast',
      // Compares with the name that was sent, not with the edit box, whose text may have changed
      // since. `objectionTo` has already refused the current name, so a match means that the
      // change went through.
      lookAgain: () => hasRoleChanged(({ roleName }) => roleName === name),
      granted: () => baseTips.openVerbatim(`${name}和我一起抵御老鼠大军的进攻吧.`),
      done: () => this.close(),
    });
  }
}
register('ChangeNameForm', ChangeNameForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.CHANGE_NAME_FORM]: ChangeNameForm;
  }
}

/**
 * The first failing check decides the message, so a player without a card hears about the card
 * even if the name is too short. An empty name has length 0 and falls under the length check.
 */
function objectionTo(name: string): string | null {
  if (heldCount(RENAME_CARD) === 0) return '需要购买改名卡';
  if (name.length < SHORTEST_NAME) return '角色名不能为空或不能小于两个字';
  return name === roleServerData.getRoleData()?.roleName ? '角色名不能和原来一样' : null;
}
