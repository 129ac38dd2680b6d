import { backend, type WebPage } from '../backend';
import { Component } from '../core/component';
import { register } from '../core/registry';
import { input } from '../input';
import { overlayBox } from './overlay';

/**
 * A foreign page, or a film when the address ends in ".mp4", over the node's box. If a film cannot be loaded, the
 * node's own picture shows instead.
 */
export class WebView extends Component {
  /** Pages that can't be shown inside another page, by the beginning of their address. They open in a new tab. */
  static readonly refusing: string[] = [];

  private _url = '';
  #page: WebPage | null = null;

  get url(): string {
    return this._url;
  }

  set url(url: string) {
    if (url === this._url) return;
    this._url = url;
    if (this.enabledInHierarchy) this.show();
  }

  override onEnable(): void {
    this.show();
  }

  override lateUpdate(): void {
    this.#page?.place(overlayBox(this.node, !this.isCovered));
  }

  override onDisable(): void {
    this.#page?.close();
    this.#page = null;
  }

  private show(): void {
    const { url } = this;
    const isRefused = WebView.refusing.some((beginning) => url.startsWith(beginning));
    if (!url || isRefused) {
      this.onDisable();
      if (url) backend.platform.openUrl(url);
    } else if (this.#page) this.#page.setUrl(url);
    else this.#page = backend.openWebPage(url, () => this.onDisable());
  }

  /** Whether something lies over the node. The page must be hidden then, since it always lies over the whole canvas. */
  private get isCovered(): boolean {
    const top = input.hit(this.node.seenMiddle);
    return top !== null && this.node.isBehind(top);
  }
}

register('WebView', WebView);
