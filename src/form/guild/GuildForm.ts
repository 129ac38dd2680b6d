/*
 * Runs the guild's screen as a menu that decides which panel is shown. A tap and the opening of
 * the form both end in `select`, which updates the menu, then the red dots, and then swaps the
 * panel. `loadForm` has to finish first, since it creates the menu and the panel host that
 * `select` uses. Apart from that, guild coins are turned in whenever the form is enabled or props
 * change.
 */
import { BaseForm, follow, listen, loadPrefab, PanelHost, playTap } from '../../components/base';
import { SlideMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import { baseData } from '../../data/baseData';
import { propServerData } from '../../data/propServerData';
import { hasFinishedGuildTask, hasGuildRechargeAward } from '../../data/redDotChecks';
import { ACTIVITY_ID, ROLE_BASE_ID } from '../../define';
import { FormPath, GUILD_ACTIVITY_TAB, GUILD_MENU_INDEX, SERVER_NOTIFY_CLIENT_FROM } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { panelAt } from './panels';
import { hasGuild } from './rules';

/**
 * The sub-entry that `initForm` selects when the caller names none.
 */
const SETTINGS = 1;

/** Whether something can be claimed in a sub-entry of the menu: by menu entry, then by sub-entry. */
const SUB_DOTS: Partial<Record<number, Record<number, () => boolean>>> = {
  [GUILD_MENU_INDEX.GUILD_WELFARE]: {
    2: () => hasGuildRechargeAward(ACTIVITY_ID.GUILD_TOTAL_RECHARGE),
    3: () => hasGuildRechargeAward(ACTIVITY_ID.GUILD_ROLE_RECHARGE),
  },
  [GUILD_MENU_INDEX.GUILD_ACTIVITY]: { [GUILD_ACTIVITY_TAB.TASKS]: hasFinishedGuildTask },
};

/** The guild's screen, for its members only: a menu, and one of the panels of `panels.ts` at a time. */
export class GuildForm extends BaseForm {
  static override prefabPath = FormPath.GUILD_FORM;
  override currencyBar = 'wanted' as const;
  override onlyWhile = hasGuild;

  closeBtn!: Button;
  slideMenuNode!: Node;
  panelNode!: Node;
  slideMenu!: SlideMenu;
  panels!: PanelHost;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.panels = new PanelHost(this.panelNode);
    this.slideMenu = this.slideMenuNode.getComponent(SlideMenu)!;
    // Both row templates are loaded before the menu is set up, because `init` takes the finished
    // nodes.
    const [menuNode, subMenuNode] = await Promise.all([
      loadPrefab(this.node, 'GuildSlideMenuGrid'),
      loadPrefab(this.node, 'GuildSlideSubMenuGrid'),
    ]);
    await this.slideMenu.init({
      menuNode,
      subMenuNode,
      rowSpaceY: 5,
      subSpaceY: 1,
      arrMenuLabelInfoList: analysesConfig.getFormMenuLabelByType('guild') ?? [],
      callBack: (menu, sub) => this.onClickSlideMenuGrid(menu, sub),
    });
  }

  override initForm(menu = GUILD_MENU_INDEX.GUILD_INFO, sub = SETTINGS): Promise<void> {
    void follow(this, this.showRedDots);
    return this.select(menu, sub);
  }

  override onEnable(): void {
    this.useGuildCoins();
    listen(this, { [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_PROP_DATA]: this.useGuildCoins });
  }

  /**
   * An entry tapped without a sub-entry arrives as -1, which is passed on unchanged to the menu
   * and to `panelAt`.
   */
  onClickSlideMenuGrid(menu: number, sub = -1): Promise<void> {
    playTap();
    return this.select(menu, sub);
  }

  /**
   * The menu is updated before the dots, as `showRedDots` reads the selected entry from it. If
   * `panelAt` has nothing for the pair, the old panel is still hidden and no new one is shown.
   */
  private async select(menu: number, sub: number): Promise<void> {
    this.slideMenu.updateMenuStatus(menu, sub);
    this.showRedDots();
    this.panels.hide();
    await panelAt(menu, sub)?.(this.panels, sub);
  }

  private showRedDots(): void {
    const subEntries = Object.entries(SUB_DOTS[this.slideMenu.selectIndex] ?? {});
    // A check that fails gives an empty array, which `flatMap` drops. In the welfare entry, with
    // only the second check true, '2' gives nothing and '3' gives 3, so the result is [3]. Entries
    // without checks give an empty list.
    const dotted = subEntries.flatMap(([sub, hasDot]) => (hasDot() ? Number(sub) : []));
    this.slideMenu.showRedDots(baseData.dottedPlaces(FormPath.GUILD_FORM), dotted);
  }

  /** The server delivers guild coins as a prop. They have to be used before the player can spend them. */
  private useGuildCoins(): void {
    const { propsCount } = propServerData.getPropDataById(ROLE_BASE_ID.GUILD_COIN);
    if (propsCount > 0) void logicClient.ApiRequestUsePropData(ROLE_BASE_ID.GUILD_COIN, propsCount);
  }
}
register('GuildForm', GuildForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.GUILD_FORM]: GuildForm;
  }
}
