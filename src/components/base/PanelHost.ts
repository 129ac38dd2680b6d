import { bindPart } from '../../core/binder';
import { endRequests, newestRequest, showAnew } from '../../core/pending';
import { type ComponentClass, instantiate, type Node } from '../../engine';
import type { BinderForm } from './BinderForm';
import { loadPrefab, prefabPathOf } from './prefabs';

/**
 * The panels of a hub: each is made when it is first chosen, one shows at a time, and the newest choice wins.
 *
 *     const panel = await this.panels.show(CardTipItem);
 *     panel?.updateData(card);
 */
export class PanelHost<Panel extends BinderForm = BinderForm> {
  /** The panel that shows now. */
  current: Panel | null = null;
  private readonly panels = new Map<string, Promise<Panel | null>>();

  constructor(
    private readonly holder: Node,
    private readonly bind: (panel: Panel) => unknown = bindPart,
  ) {}

  /**
   * Shows the panel and returns it; null when another one was chosen meanwhile, or when it cannot be loaded. Give the
   * class by its name if its code is to be loaded only now.
   */
  async show<P extends Panel>(type: ComponentClass<P> | string): Promise<P | null> {
    const path = prefabPathOf(type);
    const isNewest = newestRequest(this.holder, 'panel');
    const coming = this.panels.get(path) ?? this.make(type);
    this.panels.set(path, coming);
    const panel = (await coming) as P | null;
    if (!panel) this.panels.delete(path);
    if (!isNewest()) return null;
    if (panel !== this.current) this.hide();
    if (!panel) return null;
    showAnew(panel);
    panel.node.active = true;
    this.current = panel;
    return panel;
  }

  /** The panel of this class, while it shows. */
  shown<P extends Panel>(type: ComponentClass<P>): P | undefined {
    return this.current instanceof type ? this.current : undefined;
  }

  /** Makes a panel. It stays hidden until it is bound, which may include setting up lists. Null after a failure. */
  private async make(type: ComponentClass<Panel> | string): Promise<Panel | null> {
    const prefab = await loadPrefab(this.holder, type);
    const panel = prefab && this.holder.isValid ? instantiate(prefab).getComponent<Panel>(type) : null;
    if (!panel) return null;
    panel.node.active = false;
    this.holder.addChild(panel.node);
    try {
      await this.bind(panel);
      return panel;
    } catch (error) {
      console.error(error);
      panel.node.destroy();
      return null;
    }
  }

  /** Hides the panel, even one that is still loading. Answers that the panel waits for no longer count. */
  hide(): void {
    newestRequest(this.holder, 'panel');
    if (!this.current) return;
    this.current.node.active = false;
    endRequests(this.current);
    this.current = null;
  }
}
