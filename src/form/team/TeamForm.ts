/*
 * Runs the lobby: it joins the player to the team server, lists teams and guests, and lets him
 * pick a map, found a team and start its battle. `loadForm` sets up the buttons, lists and tabs
 * that `initForm` relies on; `initForm` then connects, fetches the teams, picks the opening map
 * and hands `draw` to `follow`. The team itself is read anew from battleServerData at each step,
 * while the form keeps only the map on screen and the order of its rows. Most buttons just send a
 * request, and `draw` takes the resulting team from the store.
 */
import { BaseForm, fillSlots, follow, listen, loadPrefab, onTap, playTap, setShown } from '../../components/base';
import { inOrderOf, inPlacesOf, type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesConfig } from '../../config/analysesConfig';
import type { MapInfo } from '../../config/records/chapter';
import { formMgr } from '../../core/formMgr';
import { waits } from '../../core/waits';
import { battleServerData } from '../../data/battleServerData';
import { roleServerData } from '../../data/roleServerData';
import { MAP_TYPE, MATCH_TYPE, TEAM_STATUS } from '../../define';
import { CHAPTER_FORM_EVENT, FormPath, ROOM_EVENT, TEAM_DATA_EVENT } from '../../define/client';
import { isFetching } from '../../dialog/fetchFor';
import { baseTips } from '../../dialog/messageBox';
import { onRequest, request } from '../../dialog/request';
import { type Button, type Label, type Node, register } from '../../engine';
import { teamClient } from '../../net/TeamClient';
import type { RoomRoleData, TeamData } from '../../protocols/records';
import { checkVitality } from '../chapter/stageStart';
import {
  checkStart,
  dailyText,
  guestsOf,
  isCaptainInTown,
  isLockedStage,
  isLongGone,
  mapOfTeam,
  NO_TEAM_SERVER,
  NOT_FOUNDED,
  noAnswerText,
  starsText,
} from './lobbyRules';
import { TeamInviteListItem } from './TeamInviteListItem';
import { TeamListItem } from './TeamListItem';
import { TeamRoleItem } from './TeamRoleItem';
import { fetchTeams } from './teamList';

/**
 * Any other tab number goes to `guestsOf`, which knows 1 to 3 and gives an empty list for the
 * rest.
 */
const TEAMS_TAB = 0;
const CREATE_DELAY_SECONDS = 1;

/**
 * The lobby where two players form a team for a stage. The team lives on the server, also when this screen is closed.
 */
export class TeamForm extends BaseForm {
  static override prefabPath = FormPath.TEAM_FORM;

  /**
   * These fields, down to `inviteListNode`, carry the names used in the prefab.
   */
  closeBtn!: Button;
  logBtn!: Button;
  teamRoleNode!: Node;
  dailyLabel!: Label;
  selectChapterBtn!: Button;
  chapterNameLabel!: Label;
  mapNameLabel!: Label;
  mapStarLabel!: Label;
  nextMapBtn!: Button;
  createTeamBtn!: Button;
  startBattleBtn!: Button;
  baseMenuNode!: Node;
  teamListNode!: Node;
  inviteListNode!: Node;

  /**
   * Set in `loadForm`. Nothing that touches the lists or the tabs may run before that has
   * finished.
   */
  baseMenu!: BaseMenu;
  teamList!: ScrollList<TeamData>;
  inviteList!: ScrollList<RoomRoleData>;
  /**
   * The map in the map bar, and the one for which a new team is founded. Null until `selectMap`
   * has been given a map.
   */
  currentMapInfo: MapInfo | null = null;
  /** The map that the player has chosen himself since he last had a team. */
  private chosenMap: MapInfo | null = null;
  /** The listed teams, in the order of their rows. */
  arrTeamDataList: TeamData[] = [];
  /**
   * Teams whose captain was away when the list was last rebuilt. It holds the objects, not their
   * ids, so a new object for the same team no longer counts as absent.
   */
  private absentTeams = new Set<TeamData>();
  /** False until the list of teams has been fetched, and again after each lost connection. */
  private areTeamsKnown = false;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.logBtn, () => formMgr.openFormPath(FormPath.LOG_FORM));
    onTap(this.selectChapterBtn, () => this.onClickSelectChapter());
    onTap(this.nextMapBtn, () => this.onClickNextMap());
    onTap(this.createTeamBtn, () => this.onClickCreateTeam());
    onRequest(this.startBattleBtn, () => this.onClickStartBattle(), { refusal: '', lost: noAnswerText });
    this.baseMenu = this.baseMenuNode.getComponent(BaseMenu)!;
    // Both lists begin to load first. The `await` inside the array then holds back the menu's
    // `init` until its prefab is there, and only after that does `Promise.all` wait for all three.
    // The menu's own result is dropped.
    [this.teamList, this.inviteList] = await Promise.all([
      setUpList(this.teamListNode, TeamListItem, { itemSpaceY: 2 }),
      setUpList(this.inviteListNode, TeamInviteListItem, { itemSpaceY: 2 }),
      this.baseMenu.init({
        menuNode: await loadPrefab(this.node, 'TeamMenuItem'),
        direction: 'horizontal',
        arrMenuLabelInfoList: analysesConfig.getFormMenuLabelByType('team') ?? [],
        callBack: (tab) => this.onClickMenuItem(tab),
      }),
    ]);
  }

  /** Without a `mapType`, the map is one of the campaign. Tasks open the lobby in this way. */
  override async initForm(mapType = 0, chapterId = 0, mapIndex = 0): Promise<void> {
    await waits.soon(this.enterLobby());
    // The form may have gone during the wait; `enterLobby` closes it itself when there is no
    // connection.
    if (!this.isValid) return;
    this.showChapterData(mapType || MAP_TYPE.BASE, chapterId, mapIndex);
    // The tab is set before the lists are updated, because `updateTeamListData` reads
    // `selectIndex`. Drawing comes last, since it skips whichever list is hidden.
    this.baseMenu.updateMenuStatus(TEAMS_TAB);
    this.updateTeamListData();
    await follow(this, this.draw);
  }

  private async enterLobby(): Promise<void> {
    const isConnected = await teamClient.connServer();
    if (!this.isValid) return;
    if (isConnected) return this.listTeams();
    void baseTips.openView(NO_TEAM_SERVER);
    this.close();
  }

  private async listTeams(): Promise<void> {
    // While this is false, an empty store leaves the list as it is, instead of showing that there
    // are no teams. It stays false when the fetch fails, until `showTeams` finds a team.
    this.areTeamsKnown = false;
    if (!(await fetchTeams(this))) return;
    this.areTeamsKnown = true;
    this.updateTeamDataList();
  }

  override onEnable(): void {
    listen(this, {
      [CHAPTER_FORM_EVENT.CLICK_CHAPTER_TEAM_ITEM]: this.onClickChapterTeamItem,
      // A fetch that is already running is left to finish, so a lost connection doesn't start a
      // second one beside it.
      [TEAM_DATA_EVENT.NOTIFY_TEAM_DISCONNECT]: () => isFetching(this, 'teams') || this.listTeams(),
      // After a lost connection, the players in the town, who include the captains, may arrive later than the teams.
      [ROOM_EVENT.NOTIFY_GET_ROOM_ROLE_DATA]: this.showTeams,
    });
  }

  private async draw(): Promise<void> {
    const team = battleServerData.getTeamData();
    // The team's map wins only for a team with match type NONE whose map is in the config. In the
    // other cases, also without a team, the map on screen stays.
    const map = (team?.matchType === MATCH_TYPE.NONE && mapOfTeam(team)) || this.currentMapInfo;
    this.dailyLabel.text = dailyText();
    // Once he leaves the team, its map then counts as not chosen by him, and the check for locked
    // stages applies to it.
    if (team) this.chosenMap = null;
    // What a friend's team has left behind may still be locked for the player.
    if (!team && map && map !== this.chosenMap && isLockedStage(map)) this.showChapterData(MAP_TYPE.BASE, 0, 0);
    else this.selectMap(map);
    this.showTeams();
    this.showGuests();
    await this.updateCurrentTeamData();
  }

  // ---------------------------------------------------------------- the lists

  private onClickMenuItem(tab: number): void {
    playTap();
    this.baseMenu.updateMenuStatus(tab);
    this.updateTeamListData();
  }

  /** Shows the list of the chosen tab, without the free places of players who have left. */
  updateTeamListData(): void {
    const isTeams = this.baseMenu.selectIndex === TEAMS_TAB;
    // Visibility comes first: `showTeams` and `showGuests` return at once while their list is
    // inactive.
    setShown(isTeams, this.teamListNode);
    setShown(!isTeams, this.inviteListNode);
    // `showGuests` hands the present rows to `inPlacesOf`, so they are cleared here to keep the
    // previous tab's players out of the new one.
    this.inviteList.updateListData([]);
    if (isTeams) this.updateTeamDataList();
    else this.showGuests();
  }

  /** Builds the list anew. A team whose captain is not in the town is left out until he comes, or the team changes. */
  updateTeamDataList(): void {
    this.absentTeams = new Set(battleServerData.getTeamDataList().filter((team) => !isCaptainInTown(team)));
    this.arrTeamDataList = [];
    this.showTeams();
  }

  /**
   * Updates the rows without a rebuild. A team whose captain was here at the rebuild and leaves
   * later stays listed, as it isn't in `absentTeams`; one whose captain was away appears when his
   * data arrives.
   */
  private showTeams(): void {
    if (!this.teamListNode.active) return;
    const teams = battleServerData
      .getTeamDataList()
      .filter((team) => isCaptainInTown(team) || !this.absentTeams.has(team));
    this.arrTeamDataList = inOrderOf(this.arrTeamDataList, teams, ({ teamId }) => teamId);
    // Any team to show proves that there is a list, even before the fetch has ended.
    this.areTeamsKnown ||= teams.length > 0;
    if (this.areTeamsKnown) this.teamList.replaceListData(this.arrTeamDataList);
  }

  private showGuests(): void {
    if (!this.inviteListNode.active) return;
    const { inviteList, baseMenu } = this;
    const guests = guestsOf(baseMenu.selectIndex);
    // Guests are matched by `uin`. `isLongGone` decides when a place may be given away: a guest
    // first seen to be gone at second 100 keeps it at 109 and loses his claim at 110.
    inviteList.replaceListData(inPlacesOf(inviteList.arrItemGridDatas, guests, ({ uin }) => uin, isLongGone));
  }

  // ---------------------------------------------------------------- the player's team

  updateCurrentTeamData(): Promise<unknown> {
    const team = battleServerData.getTeamData();
    const mayStart =
      team?.status === TEAM_STATUS.READY && battleServerData.checkUinIsCaptain(roleServerData.getCurrentUin());
    setShown(!team, this.createTeamBtn);
    setShown(mayStart, this.startBattleBtn);
    // One entry for each place, null where nobody stands: a team of one gives [member, null], no
    // team gives [null, null].
    const members = this.teamRoleNode.children.map((_, i) => team?.arrTeamStatusList[i] ?? null);
    return fillSlots(this.teamRoleNode, TeamRoleItem, members);
  }

  // ---------------------------------------------------------------- the map

  showChapterData(mapType: number, chapterId: number, mapIndex: number): void {
    // One number other than 0 is enough to name a place. With 0 and 0, as `draw` passes them, the
    // player's own progress decides.
    const wanted =
      chapterId || mapIndex ? { chapterId, chapterIndex: mapIndex } : roleServerData.getChapterProgress(mapType);
    const chapter = analysesChapterConfig.getChapterInfoById(wanted.chapterId);
    // Written here as well, because `selectMap` changes nothing when the map isn't found.
    if (chapter) this.chapterNameLabel.text = chapter.chapterName;
    // An unknown chapter falls back to the first map of chapter 1, within the same map type.
    const place = chapter ? wanted : { chapterId: 1, chapterIndex: 1 };
    const map = analysesChapterConfig.getMapInfoByIndex(mapType, place.chapterId, place.chapterIndex);
    this.selectMap(map);
  }

  /**
   * The one place that sets `currentMapInfo`, so the map and its three labels agree. Without a
   * map, the previous one stays.
   */
  private selectMap(map: MapInfo | null | undefined): void {
    if (!map) return;
    this.currentMapInfo = map;
    this.chapterNameLabel.text = analysesChapterConfig.getChapterInfoById(map.chapterId)?.chapterName;
    this.mapNameLabel.text = map.mapName;
    this.mapStarLabel.text = starsText(map);
  }

  private onClickSelectChapter(): unknown {
    return this.currentMapInfo && formMgr.openFormPath(FormPath.TEAM_CHAPTER_FORM, this.currentMapInfo);
  }

  private onClickNextMap(): unknown {
    // Without a current map, the search starts from id 0. When there is no next map, the tap does
    // nothing.
    const { mapId = 0 } = this.currentMapInfo ?? {};
    const next = analysesChapterConfig.getNextMapInfoByMapId(mapId, roleServerData.getChapterIndexInfoList());
    return next && this.onClickChapterTeamItem(next);
  }

  /** Without a team, only the screen changes. With one, the server is asked, and its answer changes the team's map. */
  private onClickChapterTeamItem(map: MapInfo): unknown {
    if (!this.currentMapInfo || map.mapId === this.currentMapInfo.mapId) return;
    const team = battleServerData.getTeamData();
    // True without a team, and also for a team of another match type. Past this check, `team`
    // can't be null.
    if (team?.matchType !== MATCH_TYPE.NONE) {
      // Remembered so that `draw` doesn't replace the player's own choice when the stage is
      // locked.
      this.chosenMap = map;
      return this.selectMap(map);
    }
    // The labels stay as they are until `draw` finds the new map in the team data.
    return request(null, () => teamClient.ApiChangeMap(team.teamId, map.mapId), { as: 'toast' });
  }

  // ---------------------------------------------------------------- founding and setting out

  private onClickCreateTeam(): void {
    const map = this.currentMapInfo;
    if (!map || !checkVitality(map)) return;
    // Stays off through the delay and the request, so that a second tap can't found another team
    // meanwhile. The map is the one from the moment of the tap.
    this.createTeamBtn.interactable = false;
    this.node.after(CREATE_DELAY_SECONDS, async () => {
      await this.createTeam(map);
      if (this.isValid) this.createTeamBtn.interactable = true;
    });
  }

  private async createTeam({ mapId }: MapInfo): Promise<void> {
    // Asked only after the delay, during which the player may have come into a team.
    if (battleServerData.getTeamData()) return baseTips.openView('已经有存在的队伍了');
    // With a map alone, the call founds a team; TeamListItem also passes a team id, to join one.
    await request(null, () => teamClient.ApiJoinTeam(mapId), { refusal: NOT_FOUNDED });
  }

  /** Only asks for the battle. It begins when the server tells both members so. */
  private onClickStartBattle() {
    const team = battleServerData.getTeamData();
    // `checkStart` tells the player why he may not start; then nothing is sent.
    return checkStart(team) ? teamClient.ApiEnterTeamBattle(roleServerData.getCurrentUin(), team.teamId) : undefined;
  }
}
register('TeamForm', TeamForm);

/**
 * For types only: it ties the path to this class, and adds nothing at run time.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.TEAM_FORM]: TeamForm;
  }
}
