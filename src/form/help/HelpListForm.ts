/*
 * Fills a scroll view with the rules of one help topic. `initForm` stores the topic that the
 * opener passes, and `updateHelpData` reads it from there to look up the rules, join them and draw
 * them as `HelpListItem` rows.
 */
import { BaseForm } from '../../components/base';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import { FormPath, HELP_POP_UP_TYPE } from '../../define/client';
import { type Button, type Label, register, type ScrollView } from '../../engine';
import { joinRules } from '../base/screens/paragraphs';
import { showParagraphs } from '../base/screens/textPage';
import { HelpListItem } from './HelpListItem';

/** The rules of one topic: `formMgr.openFormPath(FormPath.HELP_LIST_FORM, HELP_POP_UP_TYPE.UPGRADE_CARD)`. */
export class HelpListForm extends BaseForm {
  static override prefabPath = FormPath.HELP_LIST_FORM;

  closeButton!: Button;
  promptTitleLabel!: Label;
  helpScrollViewNode!: ScrollView;
  helpPopUpType = HELP_POP_UP_TYPE.GUILD_BUILDING;

  override loadForm(): void {
    this.closeWith(this.closeButton);
  }

  override initForm(type: HELP_POP_UP_TYPE): Promise<void> {
    this.helpPopUpType = type;
    // The promise is handed on, so that whoever awaits `initForm` also waits for the paragraphs.
    return this.updateHelpData();
  }

  updateHelpData(): Promise<void> {
    // A topic without an entry becomes an empty list, because `joinRules` needs a list.
    const helps = analysesGameConfig.getHelpInfoByType(this.helpPopUpType) ?? [];
    return showParagraphs(this.helpScrollViewNode, HelpListItem, joinRules(helps));
  }
}
register('HelpListForm', HelpListForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.HELP_LIST_FORM]: HelpListForm;
  }
}
