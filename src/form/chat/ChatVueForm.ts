// Spare: no button leads to the customer service yet.

import { BaseForm, setShown } from '../../components/base';
import { FormPath } from '../../define/client';
import { type Button, type Node, type NodeTouchEvent, register, view, type WebView } from '../../engine';
import { SUPPORT_ADDRESS } from '../../env';

/** The web page of the customer service, in a window that can be dragged. Dragged off the screen, it closes. */
export class ChatVueForm extends BaseForm {
  static override prefabPath = FormPath.CHAT_VUE_FORM;

  windowNode!: Node;
  closedNode!: Node;
  webView!: WebView;
  closeBtn!: Button;

  /** Where the window stood when the finger came down. */
  private home = { x: 0, y: 0 };

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    const tray = this.windowNode.child('panel')!;
    tray.on('touch-start', () => (this.home = { x: this.windowNode.x, y: this.windowNode.y }));
    tray.on('touch-move', (event: NodeTouchEvent) => this.drag(event));
    this.webView.url = SUPPORT_ADDRESS;
    setShown(!SUPPORT_ADDRESS, this.closedNode);
  }

  private drag({ touch }: NodeTouchEvent): void {
    const node = this.windowNode;
    node.setPosition(this.home.x + touch.x - touch.startX, this.home.y + touch.y - touch.startY);
    if (Math.abs(node.x) > view.width / 2 || Math.abs(node.y) > view.height / 2) this.close();
  }
}
register('ChatVueForm', ChatVueForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.CHAT_VUE_FORM]: ChatVueForm;
  }
}
