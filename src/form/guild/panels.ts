/** The panel of each entry in the guild's menu. Prefabs of panels are 888 x 568, with their origin in the middle. */
import { type BinderForm, eachDay, type PanelHost } from '../../components/base';
import { ACTIVITY_ID } from '../../define';
import { GUILD_ACTIVITY_TAB, GUILD_MENU_INDEX } from '../../define/client';
import type { ComponentClass } from '../../engine';
import { GuildBattleBossItem } from './activity/GuildBattleBossItem';
import { GuildBattleTeamItem } from './activity/GuildBattleTeamItem';
import { GuildExpeditionItem } from './activity/GuildExpeditionItem';
import { GuildTaskItem } from './activity/GuildTaskItem';
import { GuildAwardItem } from './award/GuildAwardItem';
import { GuildMemberRankItem } from './award/GuildMemberRankItem';
import { GuildRechargeItem } from './award/GuildRechargeItem';
import { GuildSeasonRankItem } from './award/GuildSeasonRankItem';
import { GuildBuildingItem } from './building/GuildBuildingItem';
import { GuildApplyItem } from './help/GuildApplyItem';
import { GuildHelpItem } from './help/GuildHelpItem';
import { GuildInviteJoinItem } from './help/GuildInviteJoinItem';
import { GuildLogItem } from './help/GuildLogItem';
import { GuildChatItem } from './info/GuildChatItem';
import { GuildMemberItem } from './info/GuildMemberItem';
import { GuildSetUpItem } from './info/GuildSetUpItem';
import { GuildShopItem } from './info/GuildShopItem';

/**
 * These menu indexes serve as the computed keys of PANELS, so a menu entry finds its panels by the
 * same number that the menu uses.
 */
const { GUILD_INFO, GUILD_WELFARE, GUILD_ACTIVITY, GUILD_BUILDING, GUILD_HELP } = GUILD_MENU_INDEX;

/**
 * Shows a panel in `host` and fills it. `sub` is the sub-entry that was selected; the building
 * panel takes it as the building's ID, while the other panels in PANELS ignore it.
 */
type ShowPanel = (host: PanelHost, sub: number) => Promise<unknown>;

/** Makes the function that shows a panel. `update` fills it each time the player selects its entry. */
const panel =
  <P extends BinderForm>(type: ComponentClass<P>, update: (panel: P, sub: number) => unknown): ShowPanel =>
  async (host, sub) => {
    // The wait matters, because update methods use what bindComponent makes, such as the member
    // list or the shop's goods list. One class can also serve several entries: GuildRechargeItem
    // stands at sub-entries 2 and 3 of GUILD_WELFARE, so `update` has to say each time which
    // activity it is to show.
    const shown = await host.show(type);
    // When the host gives no panel, `update` is skipped and the falsy value is returned. Otherwise
    // the promise of `update` is passed on, so a caller who awaits this function also waits for
    // the content, and gets the error if filling fails.
    return shown && update(shown, sub);
  };

/** Makes a panel that is also filled again on a new day, since its content belongs to a day, a month or a season. */
const dailyPanel = <P extends BinderForm>(type: ComponentClass<P>, update: (panel: P) => unknown): ShowPanel =>
  panel(type, (shown) => eachDay(shown, () => update(shown)));

/** The panels, by menu entry and then by sub-entry. `any` stands for all sub-entries. */
const PANELS: Partial<Record<number, Partial<Record<number | 'any', ShowPanel>>>> = {
  [GUILD_INFO]: {
    0: panel(GuildMemberItem, (members) => members.updateGuildMember()),
    1: panel(GuildSetUpItem, (settings) => settings.updateGuildSetUp()),
    2: panel(GuildShopItem, (shop) => shop.updateGuildShopData()),
    3: panel(GuildChatItem, (chat) => chat.updateGuildChatData()),
  },
  [GUILD_WELFARE]: {
    0: dailyPanel(GuildSeasonRankItem, (guilds) => guilds.updateGuildSeasonRankData()),
    1: dailyPanel(GuildMemberRankItem, (members) => members.updateGuildMemberRankData()),
    2: dailyPanel(GuildRechargeItem, (tiers) => tiers.updateGuildRechargeData(ACTIVITY_ID.GUILD_TOTAL_RECHARGE)),
    3: dailyPanel(GuildRechargeItem, (tiers) => tiers.updateGuildRechargeData(ACTIVITY_ID.GUILD_ROLE_RECHARGE)),
    4: dailyPanel(GuildAwardItem, (awards) => awards.updateGuildAwardData()),
  },
  [GUILD_ACTIVITY]: {
    [GUILD_ACTIVITY_TAB.TASKS]: panel(GuildTaskItem, (tasks) => tasks.updateGuildActivityTask()),
    [GUILD_ACTIVITY_TAB.BOSS]: dailyPanel(GuildBattleBossItem, (boss) => boss.updateGuildBattleBossData()),
    [GUILD_ACTIVITY_TAB.EXPEDITION]: panel(GuildExpeditionItem, (expedition) => expedition.updateGuildExpeditionData()),
    [GUILD_ACTIVITY_TAB.TEAM]: panel(GuildBattleTeamItem, (team) => team.updateGuildBattleTeamData()),
  },
  [GUILD_BUILDING]: {
    any: panel(GuildBuildingItem, (building, buildingId) => building.updateGuildBuildingData(buildingId)),
  },
  [GUILD_HELP]: {
    0: panel(GuildInviteJoinItem, (invitations) => invitations.updateGuildInviteJoinList()),
    1: panel(GuildApplyItem, (applications) => applications.updateGuildApplyData()),
    2: panel(GuildLogItem, (log) => log.updateGuildLog()),
    3: panel(GuildHelpItem, (help) => help.updateGuildData()),
  },
};

/**
 * Looks for the exact sub-entry first and then for `any`. With sub-entry 5, GUILD_BUILDING has no
 * entry of its own and falls back to `any`, which gets 5 as the building's ID. GUILD_INFO has
 * entries 0 to 3 and no `any`, so 5 gives undefined there, as does a menu that isn't in PANELS.
 * Callers have to handle that case.
 */
export const panelAt = (menu: number, sub: number): ShowPanel | undefined => PANELS[menu]?.[sub] ?? PANELS[menu]?.any;
