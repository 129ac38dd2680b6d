/*
 * Runs the panel for team battles, where tabs switch between the guild's teams, a ranking and the
 * prizes for it. The level of the building picks a battle record that is kept in guildTeamInfo.
 * Its map id then decides which teams are listed and whether the player's own team belongs here,
 * and its unique id which ranking is fetched. bindComponent has to finish before
 * updateGuildBattleTeamData is called, since that uses the menu and the lists created there.
 */
import {
  binder,
  eachDay,
  follow,
  hide,
  listen,
  loadPrefab,
  newestRequest,
  playTap,
  setShown,
} from '../../../components/base';
import { inOrderOf, type ScrollList, setUpList } from '../../../components/list';
import { BaseMenu } from '../../../components/menu';
import { analysesActivityConfig } from '../../../config/analysesActivityConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { analysesConfig } from '../../../config/analysesConfig';
import { analysesGuildConfig } from '../../../config/analysesGuildConfig';
import type { MapInfo } from '../../../config/records/chapter';
import type { GuildBattleTeam } from '../../../config/records/guild';
import { battleServerData } from '../../../data/battleServerData';
import { guildServerData } from '../../../data/guildServerData';
import { roleServerData } from '../../../data/roleServerData';
import { ACTIVITY_ID, GUILD_BUILDING_ID, TEAM_STATUS } from '../../../define';
import { SELECT_STATUS, TEAM_DATA_EVENT } from '../../../define/client';
import { fetchFor, isFetching } from '../../../dialog/fetchFor';
import { onRequest } from '../../../dialog/request';
import { type Button, type Label, type Node, register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import { teamClient } from '../../../net/TeamClient';
import type { GuildBattleRankData, TeamData } from '../../../protocols/records';
import { oneOfEachDrop } from '../../base/mapAwards';
import { fillItems } from '../../base/PropGrid';
import { checkHours, checkStart, leads, noAnswerText } from '../../team/lobbyRules';
import { fetchTeams } from '../../team/teamList';
import { GuildBattlePanel } from './GuildBattlePanel';
import { GuildBattleTeamListItem } from './GuildBattleTeamListItem';
import { type AwardSource, GuildBossAwardListItem } from './GuildBossAwardListItem';
import { GuildBossRankListItem } from './GuildBossRankListItem';
import { checkKeys } from './keys';

const TAB = { TEAMS: 0, RANKING: 1, AWARDS: 2 };
/**
 * Indexed by the values of TAB, so both must keep the same order: tab 1 is titled 每日组队排行.
 */
const TAB_TITLES = ['', '每日组队排行', '排行奖励'];

/** Battles for teams of two members. The level of a guild building decides on which map they fight. */
export class GuildBattleTeamItem extends GuildBattlePanel {
  mapNameLabel!: Label;
  activityTimeLabel!: Label;
  dropGridNode!: Node;
  baseMenuNode!: Node;
  tabTitleLabel!: Label;
  teamsNode!: Node;
  teamListNode!: Node;
  rankingNode!: Node;
  rankListNode!: Node;
  awardListNode!: Node;
  createTeamBtn!: Button;

  /**
   * Null until a battle was found for the building's level. Until then no team counts as being
   * here, the ranking isn't fetched and no team can be created.
   */
  guildTeamInfo: GuildBattleTeam | null = null;
  /**
   * Also null when the chapter config has no map for the battle, in which case
   * onClickCreateTeamBattle sends nothing.
   */
  currentMapInfo: MapInfo | null = null;
  baseMenu!: BaseMenu;
  teamList!: ScrollList<TeamData>;
  rankList!: ScrollList<GuildBattleRankData>;
  awardList!: ScrollList<AwardSource>;
  /** Whether the teams were fetched. Until then the list isn't filled, since it would say that there are no teams. */
  private areTeamsKnown = false;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    // Stays hidden until updateCurrentTeamData finds that the player leads a team that is ready on
    // this map.
    hide(this.startBattleBtn);
    onRequest(this.startBattleBtn, () => this.onClickStartBattle(), { lost: noAnswerText });
    onRequest(this.createTeamBtn, () => this.onClickCreateTeamBattle(), { lost: null });
    this.baseMenu = this.baseMenuNode.getComponent(BaseMenu)!;
    // The first three results land in the three lists by position, so a new entry belongs behind
    // them. The menu comes last and its result is dropped. Its await runs while the array is being
    // built, when the lists have already begun to set up.
    [this.teamList, this.rankList, this.awardList] = await Promise.all([
      setUpList(this.teamListNode, GuildBattleTeamListItem, { itemSpaceY: 2 }),
      setUpList(this.rankListNode, GuildBossRankListItem, {
        itemSpaceY: 2,
        // Looks up this.rankList at the time of the tap, because the field is assigned only after
        // all the set-ups are done.
        callBack: (_row, entry) => this.rankList.updateItemStatus(entry, SELECT_STATUS.SELECT),
      }),
      setUpList(this.awardListNode, GuildBossAwardListItem, { itemSpaceY: 5 }),
      this.baseMenu.init({
        menuNode: await loadPrefab(this.node, 'GuildBattleMenuItem'),
        direction: 'horizontal',
        arrMenuLabelInfoList: analysesConfig.getFormMenuLabelByType('guild_battle_team_rank') ?? [],
        callBack: (tab) => this.onClickMenuItem(tab),
      }),
    ]);
  }

  /**
   * Opens on the teams whatever tab was chosen before. Neither the drawing nor the fetch is
   * awaited, so what is already known can show while the teams are on their way.
   */
  updateGuildBattleTeamData(): void {
    this.selectTab(TAB.TEAMS);
    void follow(this, this.draw);
    void this.listTeams();
  }

  override onEnable(): void {
    listen(this, {
      // A notice that comes during a fetch of the teams starts no second one.
      [TEAM_DATA_EVENT.NOTIFY_TEAM_DISCONNECT]: () => isFetching(this, 'teams') || this.listTeams(),
    });
  }

  private async listTeams(): Promise<void> {
    this.areTeamsKnown = false;
    // After a failed fetch the flag isn't raised here, so an empty result can't pass for a guild
    // without teams.
    if (await fetchTeams(this)) this.areTeamsKnown = true;
  }

  private draw(): void {
    // The battle has to be shown first, because both updates below compare teams with the map in
    // guildTeamInfo. Without a building or a battle for its level they still run, with the battle
    // found last.
    const building = this.showBuilding(GUILD_BUILDING_ID.TEAM);
    const battle = building && analysesGuildConfig.getGuildTeamInfoByLevel(building.level);
    if (battle) this.showBattle(battle);
    this.updateGuildTeamDataList();
    this.updateCurrentTeamData();
  }

  private showBattle(battle: GuildBattleTeam): void {
    this.guildTeamInfo = battle;
    this.currentMapInfo = analysesChapterConfig.getMapInfoById(battle.mapId) ?? null;
    this.mapNameLabel.text = battle.mapName;
    this.activityTimeLabel.text = `${battle.startData}-${battle.endData}`;
    this.showCost(battle);
    // Boss and drops fill in on their own time, so the labels above don't wait for them.
    void this.showBossHead(battle.bossID);
    void fillItems(this.dropGridNode, oneOfEachDrop(battle.mapId), { keepSlots: true });
  }

  // ---------------------------------------------------------------- the tabs

  onClickMenuItem(tab: number): void {
    playTap();
    this.selectTab(tab);
  }

  private selectTab(tab: number): void {
    this.baseMenu.updateMenuStatus(tab);
    void eachDay(this, this.updateGuildTeamMenu);
  }

  updateGuildTeamMenu(): void {
    const tab = this.baseMenu.selectIndex;
    this.tabTitleLabel.text = TAB_TITLES[tab];
    setShown(tab === TAB.TEAMS, this.teamsNode);
    setShown(tab === TAB.RANKING, this.rankingNode);
    setShown(tab === TAB.AWARDS, this.awardListNode);
    // Uses the key that showRanking passes to fetchFor, and does so on every tab, so that a
    // ranking requested earlier is no longer the newest request once the player has moved on.
    newestRequest(this, 'ranking');
    if (tab === TAB.RANKING) void this.showRanking();
    if (tab === TAB.AWARDS) this.showRankAwards();
  }

  private async showRanking(): Promise<void> {
    // The local constant keeps the checked battle for the callback, even if guildTeamInfo changes
    // later.
    const battle = this.guildTeamInfo;
    if (!battle) return;
    const entries = await fetchFor(this, () => logicClient.ApiGetRankGuildTeamList(battle.uniqueId), 'ranking');
    // A failed fetch leaves the old rows in place. An empty ranking is still an array and
    // therefore clears them.
    if (entries) this.rankList.replaceListData(entries);
  }

  private showRankAwards(): void {
    // Takes the first activity with this id. If there is none, the list stays as it was.
    const [activity] = analysesActivityConfig.getActivityInfoByActivityId(ACTIVITY_ID.GUILD_TEAM_RANK);
    if (activity) this.awardList.replaceListData(activity.arrActivityAwardInfoList);
  }

  // ---------------------------------------------------------------- the teams

  updateGuildTeamDataList(): void {
    const isHere = ({ mapId }: TeamData) => mapId === this.guildTeamInfo?.mapId;
    const teams = battleServerData.getTeamDataList().filter((team) => isHere(team) && isOfGuild(team));
    // Teams that are found count as known even before the fetch ends. With 2 teams the flag turns
    // true, and a later call that finds 0 may then empty the list, until listTeams lowers the flag
    // again.
    this.areTeamsKnown ||= teams.length > 0;
    if (!this.areTeamsKnown) return;
    // Teams are matched with the rows on view by teamId, since new data may bring other objects
    // for the same teams.
    this.teamList.replaceListData(inOrderOf(this.teamList.arrItemGridDatas, teams, ({ teamId }) => teamId));
  }

  updateCurrentTeamData(): void {
    const team = battleServerData.getTeamData();
    // Testing for null inside this constant also lets TypeScript accept leads(team) behind isHere
    // below.
    const isHere = team !== null && team.mapId === this.guildTeamInfo?.mapId;
    setShown(!isHere, this.createTeamBtn);
    // A player without a team on this map sees only the create button, the leader of a ready team
    // only the start button, and another member neither.
    setShown(isHere && leads(team) && team.status === TEAM_STATUS.READY, this.startBattleBtn);
  }

  onClickCreateTeamBattle() {
    const guild = guildServerData.getGuildData();
    const battle = this.guildTeamInfo;
    // The order matters: the records must exist before the checks read them, and the hours are
    // checked only if the keys suffice. A refusal returns undefined, so no request goes out.
    if (!guild || !battle || !this.currentMapInfo || !checkKeys(battle) || !checkHours(battle)) return;
    // Creating is the same request as joining, with 0 in place of a team id.
    return teamClient.ApiJoinTeam(battle.mapId, 0, guild.guildId);
  }

  onClickStartBattle() {
    const team = battleServerData.getTeamData();
    // The team may be null, so its id is read only after checkStart has accepted it.
    return checkStart(team) ? teamClient.ApiEnterTeamBattle(roleServerData.getCurrentUin(), team.teamId) : undefined;
  }
}
register('GuildBattleTeamItem', GuildBattleTeamItem);

/**
 * Without guild data the comparison is with undefined, so a team that has a guild id isn't listed.
 */
const isOfGuild = ({ guildId }: TeamData): boolean => guildId === guildServerData.getGuildData()?.guildId;
