/*
 * Fetches the notices and shows the paragraphs of the one stored under 'notice'. The reply is kept
 * in a field, so drawing doesn't depend on the latest fetch having succeeded.
 */
import { BinderForm, binder } from '../../components/base';
import { fetchFor, told } from '../../dialog/fetchFor';
import { register, type ScrollView } from '../../engine';
import { http } from '../../net/HttpUtil';
import type { NoticeData } from '../../protocols/records';
import { paragraphOf } from '../base/screens/paragraphs';
import { showParagraphs } from '../base/screens/textPage';
import { NoticeListItem } from '../notice/NoticeListItem';

/** The hub's panel with the lines of the update notice. */
export class NoticeItem extends BinderForm {
  noticeScrollViewNode!: ScrollView;
  /** The notices of the last fetch that succeeded. */
  distNotices: Record<string, NoticeData> = {};

  bindComponent(): void {
    binder.bindComponent(this);
  }

  async updateNoticeData(): Promise<void> {
    const reply = await fetchFor(this, () => told(http.ApiGetNotice()));
    // Without notices in the reply the earlier ones stay, and the next line draws them again.
    if (reply?.distNotices) this.distNotices = reply.distNotices;
    this.updateDesc('notice');
  }

  updateDesc(name: string): void {
    const notice = this.distNotices[name];
    // A name without a notice leaves the view untouched.
    if (notice) void showParagraphs(this.noticeScrollViewNode, NoticeListItem, notice.items.map(paragraphOf));
  }
}
register('NoticeItem', NoticeItem);
