import { BinderForm, binder, newestRequest } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { type Node, register } from '../../engine';
import { http } from '../../net/HttpUtil';
import { succeeded } from '../../net/success';
import type { NoticeData } from '../../protocols/records';
import { NoticeListItem } from '../notice/NoticeListItem';

/** The hub's panel with the lines of the update notice. */
export class NoticeItem extends BinderForm {
  noticeScrollViewNode: Node | null = null;
  noticeScrollList: ScrollList<string> | null = null;
  /** Of the last fetch that succeeded. */
  distNotices: Record<string, NoticeData> = {};

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    this.noticeScrollList = await setUpList(this.noticeScrollViewNode, NoticeListItem);
  }

  async updateNoticeData(): Promise<void> {
    const isNewest = newestRequest(this);
    const reply = await http.ApiGetNotice();
    if (!isNewest()) return;
    if (succeeded(reply) && reply.res.distNotices) this.distNotices = reply.res.distNotices;
    this.updateDesc('notice');
  }

  updateDesc(name: string): void {
    const notice = this.distNotices[name];
    if (notice) this.noticeScrollList!.updateListData(notice.items);
  }
}
register('NoticeItem', NoticeItem);
