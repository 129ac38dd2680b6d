import { BaseForm } from '../../components/base';
import { ScrollList, type ScrollListOption } from '../../components/list';
import { baseData } from '../../data/baseData';
import { FORM_TYPE, FormPath } from '../../define/constant';
import { type Button, type Node, register } from '../../engine';

/** Shows the lines that the client has collected since its start. */
export class LogForm extends BaseForm {
  static override prefabPath = FormPath.LOG_FORM;
  override formType = FORM_TYPE.UI_LOADING;
  override canDestroy = true;

  closeBtn: Button | null = null;
  noticeScrollViewNode: Node | null = null;
  noticeScrollList: ScrollList | null = null;
  noticeOption: ScrollListOption = {
    updateInterval: 0.1,
    rowCount: 20,
    colCount: 1,
    itemSpaceY: 0,
    itemSpaceX: 2,
    delayItemCount: 30,
    itemClassName: 'LogListItem',
  };

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    this.noticeScrollList = this.noticeScrollViewNode!.getComponent(ScrollList);
  }

  override async initForm(): Promise<void> {
    this.noticeScrollList!.init(await this.loadAsset('prefabs/form/tips/LogListItem', 'prefab'), this.noticeOption);
    this.updateDesc();
  }

  updateDesc(): void {
    this.noticeScrollList!.updateListData(baseData.arrLogList);
  }
}
register('LogForm', LogForm);
