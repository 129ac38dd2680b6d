/*
 * Runs a screen whose left menu decides which panel stands on the right. A menu tap, the first
 * opening and the GOTO_MAKE_EQUIP event all end in updateSelectMenu, which looks the menu index up
 * in PANELS and lets that entry show its panel and pass it the sub menu index. The sub menu index
 * means something different to each panel: a ruin, an equipment position or a skill type. loadForm
 * must have built the menu and the panel host before updateSelectMenu runs, since it uses both.
 */
import {
  BaseForm,
  type BinderForm,
  follow,
  listen,
  loadPrefab,
  newestRequest,
  onTap,
  PanelHost,
} from '../../components/base';
import { SlideMenu } from '../../components/menu';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesConfig } from '../../config/analysesConfig';
import type { MenuLabelInfo } from '../../config/records/scene';
import { formMgr } from '../../core/formMgr';
import { baseData } from '../../data/baseData';
import { ACTIVITY_ID } from '../../define';
import { FORM_EVENT, FormPath, GODDESS_TAB, HELP_POP_UP_TYPE } from '../../define/client';
import { fetchFor, filled } from '../../dialog/fetchFor';
import { type Button, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { loadGoddessCards } from '../../net/playerLoading';
import { GoddessBattleItem } from './GoddessBattleItem';
import { GoddessWishItem } from './GoddessWishItem';
import { hasAward } from './ruins';

const { RUINS, FORGE, REFINE, WISHES } = GODDESS_TAB;

/**
 * The one method that the forging and refining panels share here, so both can be shown by name
 * through the same helper.
 */
type Workshop = BinderForm & { updateEquipListByType(pos: number): unknown };
type Show = (host: PanelHost, subMenu: number) => Promise<unknown>;

/**
 * Builds the entry for a panel shown by its registered name. The update is skipped when the host
 * returns no panel.
 */
const workshop =
  (name: string): Show =>
  async (host, pos) =>
    (await host.show<Workshop>(name))?.updateEquipListByType(pos);

/** How the panel of each menu entry is shown. */
const PANELS: Partial<Record<number, Show>> = {
  [RUINS]: async (host, ruin) => (await host.show(GoddessBattleItem))?.updateGoddessCardData(ruin),
  [FORGE]: workshop('GoddessForgeItem'),
  [REFINE]: workshop('EquipAttrTrainItem'),
  [WISHES]: async (host, type) => (await host.show(GoddessWishItem))?.updateRoleSkillListByType(type),
};

/**
 * One sub entry for each activity of the ruins. The activityIndex serves as the sub menu index,
 * and so reaches the battle panel and hasAward unchanged.
 */
const ruins = () =>
  analysesActivityConfig
    .getActivityInfoByActivityId(ACTIVITY_ID.GODDESS)
    .map(({ activityIndex, title }) => ({ menuIndex: RUINS, subMenuIndex: activityIndex, subMenuLabel: title }));

/**
 * The ruins' sub entries come from the activity config instead of the menu config; other entries
 * pass through as they are. The spread copies the entry, so the shared config record is not
 * altered.
 */
const menuLabels = (): MenuLabelInfo[] =>
  (analysesConfig.getFormMenuLabelByType('goddess') ?? []).map((entry) =>
    entry.menuIndex === RUINS ? { ...entry, arrSubMenuLabelList: ruins() } : entry,
  );

/** The goddess's screen: battles in her ruins, forging and refining of equipment, and wishes. */
export class GoddessForm extends BaseForm {
  static override prefabPath = FormPath.GODDESS_FORM;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  helpBtn!: Button;
  slideMenuNode!: Node;
  rightNode!: Node;

  private slideMenu!: SlideMenu;
  private panels!: PanelHost;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.helpBtn, () => formMgr.openFormPath(FormPath.HELP_LIST_FORM, HELP_POP_UP_TYPE.GODDESS));
    this.panels = new PanelHost(this.rightNode);
    this.slideMenu = this.slideMenuNode.getComponent(SlideMenu)!;
    // The awaits inside the argument load the two row prefabs one after the other before init is
    // called.
    await this.slideMenu.init({
      menuNode: await loadPrefab(this.node, 'TradeSlideMenuGrid'),
      subMenuNode: await loadPrefab(this.node, 'TradeSlideSubMenuGrid'),
      rowSpaceY: 5,
      subSpaceY: 1,
      arrMenuLabelInfoList: menuLabels(),
      callBack: (menu, subMenu) => this.updateSelectMenu(menu, subMenu),
    });
  }

  override onEnable(): void {
    // The event carries a menu and a sub menu, the same pair that updateSelectMenu takes. This is
    // how the wish panel sends the player to the forge without a reference to this form.
    listen(this, { [FORM_EVENT.GOTO_MAKE_EQUIP]: this.updateSelectMenu });
  }

  /** The ruins need the player's team, so it is fetched first. */
  override async initForm(menu = RUINS, subMenu = 0): Promise<void> {
    // Taken before the fetch begins. A choice made meanwhile takes a newer token under the same
    // 'tab' key, isNewest() then gives false, and the menu asked for at opening does not replace
    // that choice.
    const isNewest = newestRequest(this, 'tab');
    await fetchFor(this, () => filled(loadGoddessCards(logicClient)));
    if (isNewest()) await this.updateSelectMenu(menu, subMenu);
  }

  async updateSelectMenu(menu: number, subMenu: number): Promise<void> {
    // Whoever taps the menu before the team is there stays where he wants to be.
    newestRequest(this, 'tab');
    this.slideMenu.updateMenuStatus(menu, subMenu);
    void follow(this, this.showRedDots);
    // A menu index without an entry in PANELS hides the current panel, so that it does not stay
    // beside a menu entry it does not belong to.
    const show = PANELS[menu];
    if (show) await show(this.panels, subMenu);
    else this.panels.hide();
  }

  /**
   * Sub entries get dots for waiting awards just while the ruins are selected. In any other menu
   * the list is empty, because their sub indexes are not ruins and hasAward would be asked about
   * the wrong thing.
   */
  private showRedDots(): void {
    const subEntries = this.slideMenu.selectIndex === RUINS ? ruins().map(({ subMenuIndex }) => subMenuIndex) : [];
    this.slideMenu.showRedDots(baseData.dottedPlaces(FormPath.GODDESS_FORM), subEntries.filter(hasAward));
  }
}
register('GoddessForm', GoddessForm);

declare module '../../core/formMgr' {
  // Merges this form into the Screens map of formMgr, which ties the path to the class at compile
  // time.
  interface Screens {
    [FormPath.GODDESS_FORM]: GoddessForm;
  }
}
