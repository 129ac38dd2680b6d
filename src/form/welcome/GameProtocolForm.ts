import { BaseForm } from '../../components/base';
import { ScrollList, type ScrollListOption } from '../../components/list';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import { FORM_TYPE, FormPath } from '../../define/constant';
import { type Button, type Label, type Node, register } from '../../engine';
import './ProtocolListItem';

/** Shows an agreement from the game's own texts, where the host demands that. */
export class GameProtocolForm extends BaseForm {
  static override prefabPath = FormPath.GAME_PROTOCOL_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  titleLabel: Label | null = null;
  closeBtn: Button | null = null;
  protocolScrollViewNode: Node | null = null;
  protocolOption: ScrollListOption = {
    updateInterval: 0.1,
    rowCount: 40,
    colCount: 1,
    itemSpaceY: 0,
    itemSpaceX: 2,
    delayItemCount: 10,
    itemClassName: 'ProtocolListItem',
  };

  override loadForm(): void {
    this.closeWith(this.closeBtn);
  }

  override async initForm(type: string, typeName: string): Promise<void> {
    const list = this.protocolScrollViewNode!.getComponent(ScrollList)!;
    list.init(await this.loadAsset('prefabs/form/welcome/ProtocolListItem', 'prefab'), this.protocolOption);
    this.titleLabel!.text = typeName;
    list.updateListData(analysesGameConfig.distGameProtocols[type]);
  }
}
register('GameProtocolForm', GameProtocolForm);
