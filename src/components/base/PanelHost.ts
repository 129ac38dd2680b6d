import { type ComponentClass, instantiate, type Node } from '../../engine';
import type { BinderForm } from './BinderForm';
import { bindPart } from './binder';
import { loadFor, prefabPathOf } from './ownership';
import { newestRequest, showAnew } from './pending';

/**
 * The panels of a hub: each is made when it is first chosen, one shows at a time, and the newest choice wins.
 *
 *     const panel = await this.panels.show(CardTipItem);
 *     panel?.updateData(card);
 */
export class PanelHost<Panel extends BinderForm = BinderForm> {
  /** The one that shows. */
  current: Panel | null = null;
  private readonly panels = new Map<string, Panel>();

  constructor(
    private readonly holder: Node,
    private readonly bind: (panel: Panel) => void = bindPart,
  ) {}

  /**
   * The panel, bound and shown; null when something else was chosen meanwhile or it cannot be had. A class that is
   * given by its name is not loaded before it is chosen.
   */
  async show<P extends Panel>(type: ComponentClass<P> | string, path = prefabPathOf(type)): Promise<P | null> {
    const isNewest = newestRequest(this.holder, 'panel');
    const prefab = this.panels.has(path) ? null : await loadFor(this.holder, path, 'prefab');
    if (!isNewest()) return null;
    const panel = (this.panels.get(path) as P | undefined) ?? (prefab && instantiate(prefab).getComponent<P>(type));
    if (panel !== this.current) this.hide();
    if (!panel) return null;
    if (!this.panels.has(path)) {
      this.panels.set(path, panel);
      this.bind(panel);
      this.holder.addChild(panel.node);
    }
    showAnew(panel);
    panel.node.active = true;
    this.current = panel;
    return panel;
  }

  /** Also a panel that is still on its way stays hidden. */
  hide(): void {
    newestRequest(this.holder, 'panel');
    if (this.current) this.current.node.active = false;
    this.current = null;
  }
}
