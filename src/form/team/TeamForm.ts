import { BaseForm, fillSlots, listen, onTap, setShown } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesConfig } from '../../config/analysesConfig';
import type { MapInfo } from '../../config/records/chapter';
import { AudioMgr } from '../../core/AudioMgr';
import { formMgr } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import { roleServerData } from '../../data/roleServerData';
import { AUDIO_FILE_PATH, MAP_TYPE, MATCH_TYPE, TEAM_STATUS } from '../../define';
import { CHAPTER_FORM_EVENT, FORM_TYPE, FormPath, TEAM_DATA_EVENT } from '../../define/constant';
import { type Button, type Label, type Node, register } from '../../engine';
import { teamClient } from '../../net/TeamClient';
import type { RoomRoleData, TeamData, TeamStatusData } from '../../protocols/records';
import { checkVitality } from '../chapter/stageStart';
import { baseTips } from '../tips/BaseTips';
import { onRequest, request } from '../tips/request';
import { checkStart, dailyText, guestsOf, mapOfTeam, NO_TEAM_SERVER, starsText, teamsInTown } from './lobbyRules';
import { listsMe } from './queue';
import { TeamInviteListItem } from './TeamInviteListItem';
import { TeamListItem } from './TeamListItem';
import { TeamRoleItem } from './TeamRoleItem';

const TEAMS_TAB = 0;
const CREATE_DELAY_SECONDS = 1;

/** The lobby in which two players come together for a stage. The team itself lives on the server, and outlasts it. */
export class TeamForm extends BaseForm {
  static override prefabPath = FormPath.TEAM_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  closeBtn: Button | null = null;
  logBtn: Button | null = null;
  teamRoleNode: Node | null = null;
  dailyLabel: Label | null = null;
  selectChapterBtn: Button | null = null;
  chapterNameLabel: Label | null = null;
  mapNameLabel: Label | null = null;
  mapStarLabel: Label | null = null;
  nextMapBtn: Button | null = null;
  createTeamBtn: Button | null = null;
  startBattleBtn: Button | null = null;
  waitingNode: Node | null = null;
  baseMenuNode: Node | null = null;
  teamListNode: Node | null = null;
  inviteListNode: Node | null = null;
  emptyLabel: Label | null = null;

  baseMenu: BaseMenu | null = null;
  teamList: ScrollList<TeamData> | null = null;
  inviteList: ScrollList<RoomRoleData> | null = null;
  currentMapInfo: MapInfo | null = null;
  arrTeamDataList: TeamData[] = [];

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.logBtn, () => formMgr.openFormPath(FormPath.LOG_FORM));
    onTap(this.selectChapterBtn, () => this.onClickSelectChapter());
    onTap(this.nextMapBtn, () => this.onClickNextMap());
    onTap(this.createTeamBtn, () => this.onClickCreateTeam());
    onRequest(this.startBattleBtn, () => this.onClickStartBattle(), {
      refusal: '',
      lost: ({ message }) => `${message} `,
    });
    this.baseMenu = this.baseMenuNode!.getComponent(BaseMenu);
    [this.teamList, this.inviteList] = await Promise.all([
      setUpList(this.teamListNode, TeamListItem, { itemSpaceY: 2 }),
      setUpList(this.inviteListNode, TeamInviteListItem, { itemSpaceY: 2 }),
      this.baseMenu!.init({
        menuNode: await this.loadAsset('prefabs/form/team/TeamMenuItem', 'prefab'),
        direction: 'horizontal',
        arrMenuLabelInfoList: analysesConfig.getFormMenuLabelByType('team') ?? [],
        callBack: (tab) => this.onClickMenuItem(tab),
      }),
    ]);
  }

  /** Tasks name no kind of map, and so mean the campaign. */
  override async initForm(mapType = 0, chapterId = 0, mapIndex = 0): Promise<void> {
    if (!(await teamClient.connServer())) {
      void baseTips.openView(NO_TEAM_SERVER);
      formMgr.closeFormPath(FormPath.TEAM_FORM);
      return;
    }
    await teamClient.ApiGetTeamDataList();
    if (!this.isValid) return;
    this.dailyLabel!.text = dailyText();
    this.baseMenu!.updateMenuStatus(TEAMS_TAB);
    this.updateTeamListData();
    this.showChapterData(mapType || MAP_TYPE.BASE, chapterId, mapIndex);
    // The news of the player's own team came before there was a lobby to hear it.
    this.followMapOf(battleServerData.getTeamData());
    await this.updateCurrentTeamData();
  }

  override onEnable(): void {
    listen(this, {
      [TEAM_DATA_EVENT.UPDATE_TEAM_DATA]: this.updateTeamListGrid,
      [TEAM_DATA_EVENT.UPDATE_LEAVE_TEAM_DATA]: this.updateLeaveTeamData,
      [TEAM_DATA_EVENT.NOTIFY_DELETE_TEAM_ID]: this.notifyDeleteTeamId,
      [TEAM_DATA_EVENT.NOTIFY_TEAM_DISCONNECT]: this.notifyTeamDisconnect,
      [CHAPTER_FORM_EVENT.CLICK_CHAPTER_TEAM_ITEM]: this.onClickChapterTeamItem,
    });
  }

  // ---------------------------------------------------------------- the lists

  private onClickMenuItem(tab: number): void {
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
    this.baseMenu!.updateMenuStatus(tab);
    this.updateTeamListData();
  }

  updateTeamListData(): void {
    const tab = this.baseMenu!.selectIndex;
    setShown(tab === TEAMS_TAB, this.teamListNode);
    setShown(tab !== TEAMS_TAB, this.inviteListNode);
    if (tab === TEAMS_TAB) {
      this.updateTeamDataList();
      return;
    }
    const guests = guestsOf(tab);
    this.inviteList!.updateListData(guests);
    this.emptyLabel!.text = guests.length ? '' : '城里暂时没有可以邀请的人';
  }

  updateTeamDataList(): void {
    this.showTeams(teamsInTown(), 0);
  }

  private showTeams(teams: TeamData[], topRow = this.teamList!.getCurrentItemIndex()): void {
    this.arrTeamDataList = teams;
    this.teamList!.updateListData(teams, topRow);
    if (this.teamListNode!.active) this.emptyLabel!.text = teams.length ? '' : '还没有队伍，自己创建一支吧';
  }

  /** False when the team is not listed. */
  private replaceTeam(team: TeamData): boolean {
    const index = this.arrTeamDataList.findIndex(({ teamId }) => teamId === team.teamId);
    if (index >= 0) this.arrTeamDataList[index] = team;
    return index >= 0;
  }

  // ---------------------------------------------------------------- the server's news

  updateTeamListGrid(team: TeamData, teamId: number): void {
    if (team.status === TEAM_STATUS.IDLE) {
      this.notifyDeleteTeamId(teamId);
      return;
    }
    if (!this.replaceTeam(team)) this.showTeams([...this.arrTeamDataList, team]);
    this.followMapOf(team);
    void this.updateCurrentTeamData();
  }

  updateLeaveTeamData(_member: TeamStatusData, team: TeamData): void {
    if (team.status === TEAM_STATUS.IDLE) {
      this.notifyDeleteTeamId(team.teamId);
      return;
    }
    this.replaceTeam(team);
    void this.updateCurrentTeamData();
  }

  notifyDeleteTeamId(teamId: number): void {
    const others = this.arrTeamDataList.filter((team) => team.teamId !== teamId);
    if (others.length < this.arrTeamDataList.length) this.showTeams(others);
    void this.updateCurrentTeamData();
  }

  private notifyTeamDisconnect(): void {
    this.showTeams([]);
    void this.updateCurrentTeamData();
  }

  /** The buttons of the rows depend on the player's team too. */
  updateCurrentTeamData(): Promise<unknown> {
    const team = battleServerData.getTeamData();
    const mayStart =
      team?.status === TEAM_STATUS.READY && battleServerData.checkUinIsCaptain(roleServerData.getCurrentUin());
    setShown(!team, this.createTeamBtn);
    setShown(mayStart, this.startBattleBtn);
    setShown(team !== null && !mayStart, this.waitingNode);
    this.teamList!.refreshItemData();
    this.inviteList!.refreshItemData();
    const members = this.teamRoleNode!.children.map((_, i) => team?.arrTeamStatusList[i] ?? null);
    return fillSlots(this.teamRoleNode, TeamRoleItem, TeamRoleItem.prefabPath, members);
  }

  // ---------------------------------------------------------------- the map

  showChapterData(mapType: number, chapterId: number, mapIndex: number): void {
    const wanted =
      chapterId || mapIndex ? { chapterId, chapterIndex: mapIndex } : roleServerData.getChapterProgress(mapType);
    const chapter = analysesChapterConfig.getChapterInfoById(wanted.chapterId);
    if (chapter) this.chapterNameLabel!.text = chapter.chapterName;
    const place = chapter ? wanted : { chapterId: 1, chapterIndex: 1 };
    this.selectMap(analysesChapterConfig.getMapInfoByIndex(mapType, place.chapterId, place.chapterIndex));
  }

  private followMapOf(team: TeamData | null): void {
    if (team && listsMe(team)) this.selectMap(mapOfTeam(team));
  }

  private selectMap(map: MapInfo | null | undefined): void {
    if (!map) return;
    this.currentMapInfo = map;
    this.chapterNameLabel!.text = analysesChapterConfig.getChapterInfoById(map.chapterId)?.chapterName;
    this.mapNameLabel!.text = map.mapName;
    this.mapStarLabel!.text = starsText(map);
  }

  private onClickSelectChapter(): unknown {
    return this.currentMapInfo && formMgr.openFormPath(FormPath.TEAM_CHAPTER_FORM, this.currentMapInfo);
  }

  private onClickNextMap(): unknown {
    const { mapId = 0 } = this.currentMapInfo ?? {};
    const next = analysesChapterConfig.getNextMapInfoByMapId(mapId, roleServerData.getChapterIndexInfoList());
    return next && this.onClickChapterTeamItem(next);
  }

  /** A team's map changes when the server says so. */
  private onClickChapterTeamItem(map: MapInfo): unknown {
    if (!this.currentMapInfo || map.mapId === this.currentMapInfo.mapId) return;
    const team = battleServerData.getTeamData();
    if (team?.matchType !== MATCH_TYPE.NONE) return this.selectMap(map);
    return request(null, () => teamClient.ApiChangeMap(team.teamId, map.mapId), { as: 'toast' });
  }

  // ---------------------------------------------------------------- founding and setting out

  private onClickCreateTeam(): void {
    const map = this.currentMapInfo;
    if (!map || !checkVitality(map)) return;
    this.createTeamBtn!.interactable = false;
    this.node.after(CREATE_DELAY_SECONDS, async () => {
      await this.createTeam(map);
      if (!this.isValid) return;
      this.createTeamBtn!.interactable = true;
      await this.updateCurrentTeamData();
    });
  }

  private async createTeam({ mapId }: MapInfo): Promise<void> {
    if (battleServerData.getTeamData()) return baseTips.openView('已经有存在的队伍了');
    const reply = await request(null, () => teamClient.ApiJoinTeam(mapId), { refusal: '' });
    // What the server has pushed meanwhile is newer than its reply, and true even when that was lost.
    if (battleServerData.getTeamData()) return;
    if (reply?.teamData) battleServerData.setTeamData(reply.teamData);
    else await baseTips.openView('创建队伍失败');
  }

  /** The battle begins with the server's word to both members. */
  private onClickStartBattle() {
    const team = battleServerData.getTeamData();
    return checkStart(team) ? teamClient.ApiEnterTeamBattle(roleServerData.getCurrentUin(), team.teamId) : undefined;
  }
}
register('TeamForm', TeamForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.TEAM_FORM]: TeamForm;
  }
}
