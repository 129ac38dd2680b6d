/*
 * Shows the notice board, with one tab for news and one for customer service. Choosing a tab first
 * draws what distNotices already holds, then loads the notices and draws again, so that the player
 * can read at once and still gets newer text. One load serves both tabs, since notices are kept by
 * name, and lines remembers what is on the screen so that equal text is left alone.
 */
import { BaseForm, loadPrefab, newestRequest, playTap } from '../../components/base';
import { BaseMenu } from '../../components/menu';
import { untagged, wellTagged } from '../../core/words';
import { accountServerData } from '../../data/accountServerData';
import { FormPath } from '../../define/client';
import { fetchFor, told } from '../../dialog/fetchFor';
import { type Button, type Label, type Node, register, type ScrollView } from '../../engine';
import { http } from '../../net/HttpUtil';
import type { NoticeData } from '../../protocols/records';
import { paragraphOf } from '../base/screens/paragraphs';
import { showParagraphs } from '../base/screens/textPage';
import { NoticeListItem } from './NoticeListItem';

const TABS = ['更新公告', '联系客服'];
/**
 * The index of the second entry in TABS; the two must change together.
 */
const CONTACT_TAB = 1;

/** The notice board: news about the game, and how to reach customer service. */
export class NoticeForm extends BaseForm {
  static override prefabPath = FormPath.NOTICE_FORM;

  titleLabel!: Label;
  closeBtn!: Button;
  baseMenuNode!: Node;
  noticeScrollViewNode!: ScrollView;
  /** The lines of the notice that is shown. */
  private lines: readonly string[] = [];
  /** The notices that the hall server sent, by name. */
  distNotices: Record<string, NoticeData | undefined> = {};

  private get menu(): BaseMenu {
    return this.baseMenuNode.getComponent(BaseMenu)!;
  }

  override loadForm(): void {
    this.closeWith(this.closeBtn);
  }

  override async initForm(): Promise<void> {
    await this.menu.init({
      menuNode: await loadPrefab(this.node, 'NoticeMenuItem'),
      direction: 'vertical',
      arrMenuLabelInfoList: TABS.map((menuLabel, menuIndex) => ({ menuIndex, menuLabel })),
      callBack: (index) => {
        playTap();
        void this.onClickMenuItem(index);
      },
    });
    // Called directly and not through callBack, so this call plays no tap sound. The screen may
    // have closed while the menu was loading.
    if (this.isValid) await this.onClickMenuItem(0);
  }

  async onClickMenuItem(tab: number): Promise<void> {
    this.menu.updateMenuStatus(tab);
    // If the player switches tabs during the load, only the tab chosen last is drawn again.
    const isNewest = newestRequest(this, 'tab');
    this.showNotice(tab);
    await this.loadNotices();
    if (isNewest()) this.showNotice(tab);
  }

  private showNotice(tab: number): void {
    const notice = this.distNotices[tab === CONTACT_TAB ? contactKey() : 'notice'];
    if (!notice) return;
    // A title that is empty once untagged gives way to the tab's own caption.
    this.titleLabel.text = untagged(notice.title) || TABS[tab];
    // The same text isn't drawn again, so that a player who is reading it isn't thrown back to the top.
    if (String(notice.items) === String(this.lines)) return;
    this.lines = notice.items;
    void showParagraphs(this.noticeScrollViewNode, NoticeListItem, notice.items.map(wellTagged).map(paragraphOf));
    this.noticeScrollViewNode.scrollToTop();
  }

  private async loadNotices(): Promise<void> {
    const reply = await fetchFor(this, () => told(http.ApiGetNotice()), 'notices');
    // Without notices in the reply, those loaded before are kept.
    if (reply?.distNotices) this.distNotices = reply.distNotices;
  }
}
register('NoticeForm', NoticeForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.NOTICE_FORM]: NoticeForm;
  }
}

/**
 * Names the notice of the contact tab: 'pc' and 'wap' have one each, and every other channel
 * shares 'customer'.
 */
function contactKey(): string {
  const key = accountServerData.getContactChannel();
  return key === 'pc' || key === 'wap' ? key : 'customer';
}
