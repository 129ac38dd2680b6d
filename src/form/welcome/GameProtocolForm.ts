import { BaseForm } from '../../components/base';
import { setUpList } from '../../components/list';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import { FORM_TYPE, FormPath } from '../../define/constant';
import { type Button, type Label, type Node, register } from '../../engine';
import { ProtocolListItem } from './ProtocolListItem';

/** Shows an agreement from the game's own texts, where the host demands that. */
export class GameProtocolForm extends BaseForm {
  static override prefabPath = FormPath.GAME_PROTOCOL_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  titleLabel: Label | null = null;
  closeBtn: Button | null = null;
  protocolScrollViewNode: Node | null = null;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
  }

  override async initForm(type: string, typeName: string): Promise<void> {
    const list = await setUpList(this.protocolScrollViewNode, ProtocolListItem, { itemSpaceX: 2 });
    this.titleLabel!.text = typeName;
    list.updateListData(analysesGameConfig.distGameProtocols[type]);
  }
}
register('GameProtocolForm', GameProtocolForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.GAME_PROTOCOL_FORM]: GameProtocolForm;
  }
}
