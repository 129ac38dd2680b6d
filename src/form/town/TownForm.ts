import { BaseForm, binder, follow, listen, onTap, setShown } from '../../components/base';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { formMgr } from '../../core/formMgr';
import { accountServerData } from '../../data/accountServerData';
import { activityServerData } from '../../data/activityServerData';
import { baseData } from '../../data/baseData';
import { battleServerData } from '../../data/battleServerData';
import {
  DIST_GUIDE_MISS_LIST,
  GUIDE_STATUE,
  type GuideMissInfo,
  guideData,
  MISS_CLICK_FORM,
  BEGINNER_GUIDE_PROGRESS as PROGRESS,
} from '../../data/guide';
import { heldCount } from '../../data/items';
import { roleLevel, roleServerData } from '../../data/roleServerData';
import { GAME_PROP_ID, ROLE_BASE_ID, ROLE_PRIVILEGE_TYPE } from '../../define';
import {
  FORM_EVENT,
  FORM_TYPE,
  FormPath,
  SERVER_NOTIFY_CLIENT_FROM as NOTIFY,
  OFFSET_DIRECTION,
  ROOM_EVENT,
} from '../../define/client';
import { type Button, type ComponentClass, type Label, type Node, register, tween } from '../../engine';
import { host } from '../../hosts';
import { logicClient } from '../../net/LogicClient';
import { roomClient } from '../../net/RoomClient';
import type { ChannelRoleCount } from '../../protocols/records';
import { onClickEnterChapter } from '../../scene/town/enterChapter';
import { sendLateResults } from '../battle/report/lateResults';
import { ChatStrip } from './ChatStrip';
import { currentTask, followCurrentTask, isStageTask } from './currentTask';
import { wireDeveloperButtons } from './developerButtons';
import { FeatureButtons } from './FeatureButtons';
import { nameOfLine } from './GameChannelListItem';
import { NewFeatures, promptFor } from './NewFeatures';
import { unlockHint } from './openGuideRules';
import { RolePanel } from './RolePanel';

const MARGIN = 16;
const CORNER_MENU_WIDTH = 200;
/** Up to this level the finger points at the chapter button; above it, a role has to have a name. */
const BEGINNER_LEVEL = 10;
const LAST_GUIDED_CHAPTER = 5;
const CHAPTER_TARGET_SECONDS = 0.2;
const GUIDE_START_SECONDS = 0.4;
const PRIZE_CHECK_SECONDS = 0.1;

/** The buttons and panels over the town, which lead to all features. It also starts the guide's steps in the town. */
export class TownForm extends BaseForm {
  static override prefabPath = FormPath.TOWN_FORM;
  override formType = FORM_TYPE.UI_FULL_SCREEN;

  leftEdgeNode!: Node;
  rightEdgeNode!: Node;
  topNode!: Node;
  bottomNode!: Node;
  channelNode!: Node;
  channelNameLabel!: Label;
  teamCreatorNode!: Node;
  teamPassLabel!: Label;
  teamPassCountLabel!: Label;
  taskGuideNode!: Node;
  taskDescLabel!: Label;
  taskAutoLabel!: Label;
  chapterBtn!: Button;
  fingerNode!: Node;
  passGuideNode!: Node;
  passDescLabel!: Label;
  guideMissNode!: Node;
  developerNode!: Node;

  arrChannelRoleCountList: ChannelRoleCount[] = [];
  arrGuideMissInfoList: readonly GuideMissInfo[] = [];

  private buttons!: FeatureButtons;
  private rolePanel!: RolePanel;
  private timeInterval = 0;
  private lineName = '';
  /** The player's progress in the guide when `checkBeginnerGuide` last ran. */
  private guideProgress = PROGRESS.NONE;
  private guideTimers: (() => void)[] = [];

  override loadForm(): void {
    this.buttons = new FeatureButtons(this.node);
    this.rolePanel = this.part(RolePanel);
    onTap(this.chapterBtn, onClickEnterChapter);
    onTap(this.passGuideNode, onClickEnterChapter);
    onTap(this.guideMissNode, () => this.onClickGuideMiss());
    onTap(this.taskGuideNode, followCurrentTask);
    onTap(this.channelNode, () => formMgr.openFormPath(FormPath.GAME_CHANNEL_FORM, this.arrChannelRoleCountList));
    wireDeveloperButtons(this.developerNode);
    tween(this.fingerNode).by(0.2, { x: -20 }).by(0.2, { x: 20 }).forever().start();

    formMgr.updateOffsetX(this.leftEdgeNode, OFFSET_DIRECTION.LEFT, MARGIN);
    formMgr.updateOffsetX(this.rightEdgeNode, OFFSET_DIRECTION.RIGHT, MARGIN);
    if (host.hasCornerMenu) this.topNode.x -= CORNER_MENU_WIDTH;
  }

  override initForm(lines: ChannelRoleCount[] = [], newFeatures: readonly GuideMissInfo[] = []): void {
    this.arrChannelRoleCountList = lines;
    this.arrGuideMissInfoList = newFeatures;
    this.part(NewFeatures).announce(newFeatures, this.buttons);
    this.checkBeginnerGuide();
    void follow(this, this.catchUp);
    void follow(this.rolePanel, this.rolePanel.updateRoleHead);
    const chat = this.part(ChatStrip);
    if (!host.hasCornerMenu) void chat.inviteToCommunity();
    // During the login or a battle, nobody has heard the server ask.
    if (roleServerData.isCodeAsked) this.askForCode();
    sendLateResults();
    // Needed only for the red dots of the recharge offers, so the town does not wait for it.
    void logicClient.getRechargeRecordListByTime();
  }

  override onEnable(): void {
    listen(this, {
      [ROOM_EVENT.NOTIFY_ROOM_ROLE_DATA]: this.updateRoomChannelList,
      [FORM_EVENT.CHECK_RED_DOT_DATA]: this.checkRedDotData,
      [FORM_EVENT.SWITCH_ROOM_CHANNEL]: this.updateRoomChannelList,
      [FORM_EVENT.CHECK_NEXT_GUIDE_PROGRESS]: this.checkBeginnerGuide,
      [FORM_EVENT.SKIP_NEW_GUIDE]: this.checkBeginnerGuide,
      [NOTIFY.NOTIFY_OPEN_VERIFY_CODE_FORM]: this.askForCode,
    });
  }

  private askForCode(): void {
    roleServerData.isCodeAsked = false;
    void formMgr.openFormPath(FormPath.VERIFY_CODE_FROM);
  }

  override update(dt: number): void {
    // Hides two rows of buttons under large screens that show the currencies: such a screen would leave the edges of
    // the rows visible.
    const isCovered = formMgr.checkFormIsShowing(FormPath.CURRENCY_VIEW);
    for (const row of [this.topNode, this.bottomNode]) row.opacity = isCovered ? 0 : 255;
    this.timeInterval += dt;
    if (this.timeInterval > 1) this.checkTime();
  }

  private part<T extends RolePanel | NewFeatures | ChatStrip>(type: ComponentClass<T>): T {
    const part = this.node.findComponent(type)!;
    binder.bindComponent(part);
    return part;
  }

  // ---------------------------------------------------------------- what is shown

  /** Called on each news from the server, which may change red dots or be what the guide was waiting for. */
  private catchUp(): void {
    baseData.checkRedDot();
    if (this.isGuideWaiting) this.checkBeginnerGuide();
    else this.draw();
  }

  private draw(): void {
    this.buttons.updateShown();
    this.checkRedDotData();
    this.updateRoomChannelList();
    this.updateTeam();
    this.updateWayOn();
    this.checkCurrentTask();
  }

  /** Called once a second, since some buttons appear or disappear at a certain time. */
  checkTime(): void {
    this.timeInterval = 0;
    this.draw();
    const path = FormPath.CHANGE_NAME_FORM;
    // If it shows already, it must not jump over what the player has opened from there.
    if (needsName() && formMgr.hasForm(path) && !formMgr.checkFormIsShowing(path)) void formMgr.openFormPath(path);
  }

  checkRedDotData(): void {
    this.buttons.updateDots();
  }

  checkCurrentTask(): void {
    const task = hasSetOut() ? currentTask() : undefined;
    this.taskGuideNode.active = task !== undefined;
    if (!task) return;
    this.taskDescLabel.text = task.taskDesc;
    this.taskAutoLabel.text = isStageTask(task) ? '自动战斗' : '立即前往';
  }

  updateRoomChannelList(): void {
    const own = roleServerData.getRoomRoleData()?.channelId;
    const line = this.arrChannelRoleCountList.find(({ channelId }) => channelId === own);
    if (line) this.lineName = nameOfLine(line);
    // Without the room server, no other players are seen in the town: this tells why.
    this.channelNameLabel.text = roomClient.connected ? this.lineName : '重连中…';
  }

  private updateTeam(): void {
    const day = activityServerData.getDailyUpdateData();
    if (day) this.teamPassCountLabel.text = `双倍掉落(${day.teamCount}/5)`;
    const team = battleServerData.getTeamData();
    const name = team ? analysesChapterConfig.getMapInfoById(team.mapId)?.mapName : '';
    if (name === undefined) return;
    this.teamCreatorNode.active = !team;
    this.teamPassLabel.text = name;
  }

  /** Shows the chapter button, the next feature that a stage opens, and the guide's figure, who lists all of them. */
  private updateWayOn(): void {
    const isGuideOver =
      roleServerData.beginnerGuideProgress === PROGRESS.END_GUIDE ||
      roleServerData.getRoleBaseValueById(ROLE_BASE_ID.COPY_CHAPTER) > LAST_GUIDED_CHAPTER;
    const hint = hasSetOut() ? unlockHint(guideData.getNextFormOpenData()) : '';
    this.passDescLabel.text = hint;
    setShown(hint !== '', this.passGuideNode);
    setShown(hasSetOut(), this.chapterBtn);
    setShown(hasSetOut() && roleLevel() <= BEGINNER_LEVEL, this.fingerNode);
    setShown(hasSetOut() && !isGuideOver, this.guideMissNode);
  }

  // ---------------------------------------------------------------- the guide

  /**
   * Whether the player's progress has changed early in the guide. It may arrive later than the talk that has asked for
   * it, and without another check the player could not go on.
   */
  private get isGuideWaiting(): boolean {
    const hasMoved = roleServerData.beginnerGuideProgress !== this.guideProgress;
    return hasMoved && this.guideProgress <= PROGRESS.FIRST_BATTLE_GUIDE;
  }

  checkBeginnerGuide(): void {
    this.guideProgress = roleServerData.beginnerGuideProgress;
    // The player may have closed the last talk without the button that resets this.
    if (this.guideProgress > PROGRESS.FIRST_BATTLE_GUIDE) guideData.currentGuideStatus = GUIDE_STATUE.NONE;
    this.draw();

    for (const cancel of this.guideTimers) cancel();
    this.guideTimers = [
      this.node.after(CHAPTER_TARGET_SECONDS, () => guideData.registerTarget('CHAPTER_BTN', this.chapterBtn.node)),
    ];
    this.startGuideIn(GUIDE_START_SECONDS);
  }

  private startGuideIn(seconds: number): void {
    this.guideTimers.push(this.node.after(seconds, () => hasSetOut() && this.startGuide()));
  }

  private async startGuide(): Promise<void> {
    // The player first looks at what he has received.
    if (formMgr.checkFormIsShowing(FormPath.AWARD_TIP_FORM)) return this.startGuideIn(PRIZE_CHECK_SECONDS);
    guideData.registerTarget(FormPath.BEGINNER_GUIDE_FORM, this.guideMissNode);
    if (guideData.isFirstBattleGuide && battleServerData.hasWonAnyMap) {
      // The first battle was won, but the page or the connection was closed before the guide's last step.
      await logicClient.ApiUpdateBeginnerGuideProgress(PROGRESS.END_BATTLE_GUIDE);
    } else if (guideData.isFirstBattleGuide) {
      guideData.currentMissGuideStep = 0;
      guideData.currentGuideStatus = GUIDE_STATUE.FORCE_GUIDE;
      await guideData.show(DIST_GUIDE_MISS_LIST[0]);
      formMgr.closeFormPath(FormPath.CHAPTER_FORM);
    } else if (this.arrGuideMissInfoList.length === 0) {
      const missed = guideData.getMissedLesson();
      const prompt = MISS_CLICK_FORM.find(({ guideProgress }) => guideProgress === this.guideProgress);
      await (missed ? guideData.show([missed]) : promptFor(prompt, this.buttons));
    }
  }

  private onClickGuideMiss(): Promise<unknown> {
    if (guideData.isFirstBattleGuide) return guideData.show(guideData.nextRow);
    return formMgr.openFormPath(FormPath.OPEN_GUIDE_FROM);
  }
}
register('TownForm', TownForm);

/** Whether the player has finished the first talk. Before that, he has no cards to fight with. */
const hasSetOut = () => roleServerData.beginnerGuideProgress !== PROGRESS.NONE;

/** Whether the player must choose a name now: his name is still his id, and the server currently allows new texts. */
function needsName(): boolean {
  const role = roleServerData.getRoleData();
  if (!role || role.roleName !== String(role.uin) || roleLevel() <= BEGINNER_LEVEL) return false;
  // Without a rename card he could not do so, and would be asked again and again.
  if (heldCount(GAME_PROP_ID.ROLE_CHANGE_NAME) === 0) return false;
  const groupId = accountServerData.getCurrentLogicGroupId();
  return activityServerData.getSystemPrivilegeDataByType(groupId, ROLE_PRIVILEGE_TYPE.LIMIT_WORD).length === 0;
}

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.TOWN_FORM]: TownForm;
  }
}
