import { BaseForm } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import type { HelpInfo } from '../../config/records/game';
import { FORM_TYPE, FormPath, HELP_POP_UP_TYPE } from '../../define/constant';
import { type Button, type Label, type Node, register } from '../../engine';
import { HelpListItem } from './HelpListItem';

/** The rules of one topic: `formMgr.openFormPath(FormPath.HELP_LIST_FORM, HELP_POP_UP_TYPE.UPGRADE_CARD)`. */
export class HelpListForm extends BaseForm {
  static override prefabPath = FormPath.HELP_LIST_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  closeButton: Button | null = null;
  promptTitleLabel: Label | null = null;
  helpScrollViewNode: Node | null = null;
  helpScrollList: ScrollList<HelpInfo> | null = null;
  helpPopUpType = HELP_POP_UP_TYPE.GUILD_BUILDING;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeButton);
    this.helpScrollList = await setUpList(this.helpScrollViewNode, HelpListItem, { rowCount: 10 });
  }

  override initForm(type: HELP_POP_UP_TYPE): void {
    this.helpPopUpType = type;
    this.updateHelpData();
  }

  updateHelpData(): void {
    const helps = analysesGameConfig.getHelpInfoByType(this.helpPopUpType);
    if (helps) this.helpScrollList!.updateListData(helps);
  }
}
register('HelpListForm', HelpListForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.HELP_LIST_FORM]: HelpListForm;
  }
}
