import { BaseForm } from '../../components/base';
import { ScrollList, type ScrollListOption } from '../../components/list';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import { FORM_TYPE, FormPath, HELP_POP_UP_TYPE } from '../../define/constant';
import { type Button, type Label, type Node, register } from '../../engine';

/** The rules of one topic: `formMgr.openForm(HelpListForm, HELP_POP_UP_TYPE.UPGRADE_CARD)`. */
export class HelpListForm extends BaseForm {
  static override prefabPath = FormPath.HELP_LIST_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  closeButton: Button | null = null;
  promptTitleLabel: Label | null = null;
  helpScrollViewNode: Node | null = null;
  helpScrollList: ScrollList | null = null;
  helpPopUpType = HELP_POP_UP_TYPE.GUILD_BUILDING;
  helpOption: ScrollListOption = {
    updateInterval: 0.1,
    rowCount: 10,
    colCount: 1,
    itemSpaceY: 0,
    itemSpaceX: 0,
    delayItemCount: 10,
    itemClassName: 'HelpListItem',
  };

  override loadForm(): void {
    this.closeWith(this.closeButton);
  }

  override async initForm(type: HELP_POP_UP_TYPE): Promise<void> {
    this.helpPopUpType = type;
    this.helpScrollList = this.helpScrollViewNode!.getComponent(ScrollList);
    this.helpScrollList!.init(await this.loadAsset('prefabs/form/help/HelpListItem', 'prefab'), this.helpOption);
    this.updateHelpData();
  }

  updateHelpData(): void {
    const helps = analysesGameConfig.getHelpInfoByType(this.helpPopUpType);
    if (helps) this.helpScrollList!.updateListData(helps);
  }
}
register('HelpListForm', HelpListForm);
