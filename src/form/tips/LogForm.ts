/*
 * Shows the strings of baseData.arrLogList in a scroll list, one row for each. loadForm wires the
 * close button and waits for the list, which initForm then fills through updateDesc.
 */
import { BaseForm } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { baseData } from '../../data/baseData';
import { FORM_TYPE, FormPath } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { LogListItem } from './LogListItem';

/** Shows the lines that the client has collected since its start. */
export class LogForm extends BaseForm {
  static override prefabPath = FormPath.LOG_FORM;
  override formType = FORM_TYPE.UI_LOADING;

  closeBtn!: Button;
  noticeScrollViewNode!: Node;
  noticeScrollList!: ScrollList<string>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    // noticeScrollList is unset until this has resolved, so updateDesc must not run earlier.
    this.noticeScrollList = await setUpList(this.noticeScrollViewNode, LogListItem, { rowCount: 20, itemSpaceX: 2 });
  }

  override initForm(): void {
    this.updateDesc();
  }

  updateDesc(): void {
    // Nothing in this class calls updateDesc again after the opening.
    this.noticeScrollList.updateListData(baseData.arrLogList);
  }
}
register('LogForm', LogForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.LOG_FORM]: LogForm;
  }
}
