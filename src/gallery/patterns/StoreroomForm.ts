/*
 * Lets the player switch between the purse and the pantry. `loadForm` prepares the panel host and
 * the menu, and has to finish before `initForm` picks the first tab. Opening the form and pressing
 * a tab both go through `choose`, which keeps the menu and the visible panel in step.
 */
import { BaseForm, type BinderForm, PanelHost } from '../../components/base';
import { BaseMenu } from '../../components/menu';
import { type Button, type ComponentClass, type Node, register } from '../../engine';
import { PantryPanel } from './PantryPanel';
import { PursePanel } from './PursePanel';

/**
 * The position in this list is the tab's number in the menu, in `choose` and for callers of
 * `initForm`: 0 is the purse, 1 the pantry. Reordering the entries changes what those callers
 * open.
 */
const TABS: [menuLabel: string, panel: ComponentClass<BinderForm>][] = [
  ['钱袋', PursePanel],
  ['货架', PantryPanel],
];

/**
 * A model for your own screens with tabs. It shows one panel at a time, and each panel updates itself while visible.
 */
export class StoreroomForm extends BaseForm {
  static override prefabPath = 'prefabs/gallery/patterns/StoreroomForm';

  closeBtn!: Button;
  baseMenuNode!: Node;
  panelNode!: Node;
  menu!: BaseMenu;
  panels!: PanelHost;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.panels = new PanelHost(this.panelNode);
    this.menu = this.baseMenuNode.getComponent(BaseMenu)!;
    await this.menu.init({
      direction: 'vertical',
      arrMenuLabelInfoList: TABS.map(([menuLabel], menuIndex) => ({ menuIndex, menuLabel })),
      callBack: (tab) => this.choose(tab),
    });
  }

  override initForm(tab = 0): Promise<unknown> {
    return this.choose(tab);
  }

  private choose(tab: number): Promise<unknown> {
    // Needed when the form opens on a given tab, as no press has marked it in the menu then.
    this.menu.updateMenuStatus(tab);
    // The number has to be 0 or 1, since any other finds no entry and throws.
    return this.panels.show(TABS[tab]![1]);
  }
}
register('StoreroomForm', StoreroomForm);
