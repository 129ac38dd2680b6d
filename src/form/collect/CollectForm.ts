/*
 * Runs the collection book: a menu of tabs, and a host that loads a page when its tab is chosen.
 * `loadForm` must finish first, because `initForm` and `openedAgain` use the menu and the host
 * that it creates. Each choice passes through `updateSelectMenu`, which fills the page and then
 * has `draw` add the red dots and the collected state.
 */
import { BaseForm, follow, loadPrefab, PanelHost, playTap } from '../../components/base';
import { BaseMenu } from '../../components/menu';
import { analysesAwardConfig } from '../../config/analysesAwardConfig';
import { analysesConfig } from '../../config/analysesConfig';
import { baseData } from '../../data/baseData';
import { AWARD_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { fetchCollection } from '../base/collection';
import type { CollectPanel } from './CollectPanel';

/** The name of each tab's panel. No class is imported here, so that the first page loads no code of the battle. */
const PANELS: Partial<Record<AWARD_TYPE, string>> = {
  [AWARD_TYPE.TOTAL_COLLECT]: 'CollectTotalItem',
  [AWARD_TYPE.CARD_COLLECT]: 'CollectCardItem',
  [AWARD_TYPE.ENEMY_COLLECT]: 'CollectCardItem',
  [AWARD_TYPE.EQUIP_COLLECT]: 'CollectEquipItem',
  [AWARD_TYPE.GEM_COLLECT]: 'CollectGemItem',
  [AWARD_TYPE.STORY_COLLECT]: 'CollectStoryItem',
  [AWARD_TYPE.ATTR_COLLECT]: 'CollectAttrItem',
};

/** The collection book: everything that the player has ever had, with a tab for each kind. */
export class CollectForm extends BaseForm {
  static override prefabPath = FormPath.COLLECT_FORM;

  closeBtn!: Button;
  baseMenuNode!: Node;
  rightNode!: Node;
  baseMenu!: BaseMenu;
  panels!: PanelHost<CollectPanel>;

  /**
   * Tabs are listed only if their `menuIndex`, which is also their award type, has awards
   * configured.
   */
  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.panels = new PanelHost(this.rightNode);
    this.baseMenu = this.baseMenuNode.getComponent(BaseMenu)!;
    const labels = analysesConfig.getFormMenuLabelByType('collect') ?? [];
    await this.baseMenu.init({
      menuNode: await loadPrefab(this.node, 'CollectMenuGrid'),
      direction: 'vertical',
      arrMenuLabelInfoList: labels.filter(({ menuIndex }) => analysesAwardConfig.getAwardInfoByType(menuIndex)),
      callBack: (awardType) => {
        playTap();
        return this.updateSelectMenu(awardType);
      },
    });
  }

  /**
   * The collection is fetched without waiting, so the page can open before the answer arrives.
   */
  override initForm(awardType = AWARD_TYPE.TOTAL_COLLECT): Promise<void> {
    void fetchCollection();
    return this.updateSelectMenu(awardType);
  }

  /**
   * Without an argument the current tab is the default, so nothing is reloaded.
   */
  override openedAgain(awardType = this.baseMenu.selectIndex): void {
    if (awardType !== this.baseMenu.selectIndex) void this.updateSelectMenu(awardType);
  }

  /**
   * Foods and mice share a panel name, so the panel must be told the award type each time, even if
   * the name stays the same.
   */
  async updateSelectMenu(awardType: AWARD_TYPE): Promise<void> {
    this.baseMenu.updateMenuStatus(awardType);
    const name = PANELS[awardType];
    // The panel is filled before `draw` runs, because a shelf marks and counts the IDs that
    // filling has listed.
    if (name) (await this.panels.show(name))?.updateCollectAwardInfo(awardType);
    else this.panels.hide();
    // The form may have been closed while the panel was loading.
    if (this.isValid) await follow(this, this.draw);
  }

  /**
   * Passes the same dotted tabs to the menu and the page, so the dot on the award button agrees
   * with the one on its tab. There may be no current page.
   */
  private draw(): void {
    const dotted = baseData.dottedPlaces(FormPath.COLLECT_FORM);
    this.baseMenu.showRedDots(dotted);
    this.panels.current?.draw(dotted);
  }
}
register('CollectForm', CollectForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.COLLECT_FORM]: CollectForm;
  }
}
