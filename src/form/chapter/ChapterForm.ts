/*
 * Runs the campaign map as one long strip on which a few ChapterMapView nodes are reused. Loading
 * wires the buttons and views; opening then waits for the scene's data, measures the strip and
 * jumps to a chapter. From there the current chapter changes in two ways: a jump refills the views
 * and moves the strip, while scrolling hands over one view per chapter passed. Both end in
 * showChapter, which updates the head. Taps on stages and choices in the picker arrive as events,
 * and the beginner's guide may take over by jumping and locking the scroll view.
 */
import { BaseForm, follow, listen, onTap, playTap, setPicture, setShown, showRedDot } from '../../components/base';
import { Strips } from '../../components/kit';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesConfig } from '../../config/analysesConfig';
import type { MapInfo } from '../../config/records/chapter';
import { EventListener } from '../../core/EventListener';
import { formMgr, type PathFor } from '../../core/formMgr';
import { accountServerData } from '../../data/accountServerData';
import { baseData } from '../../data/baseData';
import { battleServerData } from '../../data/battleServerData';
import { configServerData } from '../../data/configServerData';
import { guideData } from '../../data/guide';
import { roleServerData } from '../../data/roleServerData';
import { MAP_TYPE } from '../../define';
import {
  CHAPTER_FORM_EVENT,
  ENTER_MAIN_SCENE_TYPE,
  FORM_EVENT,
  FORM_TYPE,
  FormPath,
  OFFSET_DIRECTION,
  RED_DOT_TYPE,
  ROLE_TEMP_DATA_ID,
} from '../../define/client';
import { slideTips } from '../../dialog/slideTips';
import {
  type Button,
  type Label,
  type Node,
  type NodeTouchEvent,
  register,
  type ScrollView,
  type Sprite,
  view,
} from '../../engine';
import { host } from '../../hosts';
import { logicClient } from '../../net/LogicClient';
import { ChapterMapView } from './ChapterMapView';
import type { ChapterRow } from './GameChapterListItem';
import { hasRedDot, isGuidedStage, promptStarAward, stepBeforeBattle } from './guideHooks';
import { mapTypeIcon, mapTypeName, starsText } from './look';
import { isNextStage, type MapPointItem } from './MapPointItem';
import { movePoint } from './pointEditor';
import { passVitality } from './stageStart';
import { type ChapterSpan, firstOfWindow, restingPlace, spansOf } from './strip';

/**
 * Moves the close button clear of the menu that some hosts draw in the corner; without such a menu
 * the offset is 0.
 */
const CORNER_MENU_WIDTH = 150;
const ABOVE_ALL = 100;

/** Saves a choice for the player's next visit. */
const remember = (id: ROLE_TEMP_DATA_ID, value: number) => logicClient.ApiUpdateRoleTempDataById(id, String(value));

/** The campaign: a strip with the chapters of one map type, and ten stages in each of them. */
export class ChapterForm extends BaseForm {
  static override prefabPath = FormPath.CHAPTER_FORM;
  override formType = FORM_TYPE.UI_FIXED;

  backgroundSprite!: Sprite;
  chapterScrollView!: ScrollView;
  headNode!: Node;
  mapTypeBtn!: Button;
  mapTypeSprite!: Sprite;
  mapTypeNameLabel!: Label;
  chapterNameLabel!: Label;
  totalStarLabel!: Label;
  passVitalityBtn!: Button;
  passVitalityLabel!: Label;
  awardNode!: Node;
  starAwardBtn!: Button;
  starCountLabel!: Label;
  weeklyPassBtn!: Button;
  editorBtn!: Button;
  editorLabel!: Label;
  closeBtn!: Button;

  mapType: number = MAP_TYPE.BASE;
  /**
   * Follows the middle of the screen while the strip scrolls, so it can differ from the chapter
   * the form was opened with.
   */
  currentChapterId = 1;
  readonly chapterSceneMapId = configServerData.chapterSceneMapId;
  arrChapterMapViewList: ChapterMapView[] = [];
  /**
   * Where each chapter starts and ends along the strip. Empty until layOutStrip has run, and the
   * scroll handler does nothing while it is.
   */
  arrChapterPositionList: ChapterSpan[] = [];
  maxChapterId = 0;
  /** The stage that was tapped last. */
  mapInfo: MapInfo | null = null;
  /**
   * 1 while taps move stages instead of opening them.
   */
  editorMapStatus: 0 | 1 = 0;

  /**
   * Its children are the chapter views, and its x goes below zero as the player moves on to later
   * chapters.
   */
  private get strip(): Node {
    return this.chapterScrollView.content!;
  }

  override loadForm(): void {
    // The inner function reads the map type and chapter at the time of the tap. Passing the values
    // here would freeze those from loading.
    const openOnChapter = (path: PathFor<[MAP_TYPE, number]>) => () =>
      formMgr.openFormPath(path, this.mapType, this.currentChapterId);
    onTap(this.mapTypeBtn, openOnChapter(FormPath.GAME_CHAPTER_FORM));
    onTap(this.starAwardBtn, openOnChapter(FormPath.STAR_AWARD_FORM));
    onTap(this.weeklyPassBtn, openOnChapter(FormPath.WEEKLY_PASS_RANK_FORM));
    onTap(this.passVitalityBtn, () => formMgr.openFormPath(FormPath.DAILY_RECHARGE_FROM));
    onTap(this.editorBtn, () => this.onClickEditor());
    setShown(accountServerData.isEditorGroup, this.editorBtn);
    this.closeWith(this.closeBtn);

    // The views have no chapterInfo yet, so viewOf passes over them until they are filled.
    this.arrChapterMapViewList = this.strip.children.map((node) => node.addComponent(ChapterMapView));
    for (const node of this.strip.children) node.on('touch-end', (event: NodeTouchEvent) => this.onTouchChapter(event));
    this.chapterScrollView.node.on('scrolling', () => this.onScrolling());

    // Adds the system messages to their own parent again, with a new order. Nothing happens if
    // that form isn't there.
    const messages = formMgr.getComponentByUid(FormPath.SYSTEM_MESSAGE_FROM)?.node;
    messages?.parent?.addChild(messages, ABOVE_ALL);
    formMgr.updateOffsetX(this.awardNode, OFFSET_DIRECTION.LEFT, 4);
    formMgr.updateOffsetX(this.headNode, OFFSET_DIRECTION.LEFT, 30);
    formMgr.updateOffsetX(this.closeBtn.node, OFFSET_DIRECTION.RIGHT, host.hasCornerMenu ? CORNER_MENU_WIDTH : 0);
  }

  /**
   * The order matters: the strip is measured from the loaded scene, and the jump needs the spans
   * and the last chapter that come from measuring.
   */
  override async initForm(mapType: number = MAP_TYPE.BASE, chapterId = 1): Promise<void> {
    await analysesConfig.loadLocalSceneMapAssets(this.chapterSceneMapId);
    // The form may have been closed while the scene was loading.
    if (!this.isValid) return;
    this.layOutStrip();
    // The default value only stands in for undefined; this also turns 0 into the base type.
    this.initChapterMapData(mapType || MAP_TYPE.BASE, chapterId);
    void follow(this, this.draw);
    guideData.hide();
    promptStarAward(this.starAwardBtn.node);
  }

  /**
   * Left-out arguments mean "stay here". Without the comparison, opening the form again would
   * throw the strip back to the chapter's resting place after the player has scrolled within it.
   */
  override openedAgain(mapType = this.mapType, chapterId = this.currentChapterId): void {
    const isElsewhere = mapType !== this.mapType || chapterId !== this.currentChapterId;
    if (isElsewhere) this.initChapterMapData(mapType, chapterId);
  }

  override onEnable(): void {
    listen(this, {
      [CHAPTER_FORM_EVENT.CLICK_CHAPTER_COMBO_ITEM]: this.onClickChapterComboItem,
      [CHAPTER_FORM_EVENT.CLICK_MAP_TYPE_COMBO_ITEM]: this.onClickMapTypeComboItem,
      [CHAPTER_FORM_EVENT.CLICK_MAP_POINT_ITEM]: this.onClickMapPointItem,
      [FORM_EVENT.CHECK_RED_DOT_DATA]: this.checkRedDotData,
    });
    void this.checkBeginnerGuide();
  }

  override leave(): true {
    this.close();
    EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.CHAPTER);
    return true;
  }

  // ---------------------------------------------------------------- the strip

  /** Makes the strip as long as all chapters together. */
  private layOutStrip(): void {
    const scene = analysesConfig.distSceneMapAssets[this.chapterSceneMapId];
    const spans = scene ? spansOf(scene) : [];
    this.arrChapterPositionList = spans;
    // The 0 is for a scene without chapters: Math.max of nothing is -Infinity, which would also
    // spoil the width below.
    this.maxChapterId = Math.max(0, ...spans.map(({ chapterId }) => chapterId));
    this.strip.setSize(Math.max(0, ...spans.map(({ end }) => end)), scene?.height ?? 0);
  }

  /** Jumps to a chapter, or to the first one if the strip doesn't have it. */
  initChapterMapData(mapType: number, chapterId: number): void {
    const { arrChapterMapViewList: views, arrChapterPositionList: spans, maxChapterId } = this;
    // From here on the chapter found counts, not the one asked for, so that the head, the views
    // and the place of the strip agree.
    const span = spans.find((one) => one.chapterId === chapterId) ?? spans[0];
    this.mapType = mapType;
    this.currentChapterId = span?.chapterId ?? 1;
    const first = firstOfWindow(this.currentChapterId, views.length, maxChapterId);
    // Neighbours are filled along with the chapter itself: if the window starts at 3, four views
    // get chapters 3, 4, 5 and 6.
    for (const [i, chapterView] of views.entries()) this.updateChapterMapData(chapterView, first + i);
    // The strip moves left to show what lies to the right, hence the minus. The last chapter is
    // told apart because no other follows it to fill the screen.
    if (span) this.strip.x = -restingPlace(span, view.width, span.chapterId === maxChapterId);
    void this.showWall(mapType);
    void setPicture(this.mapTypeSprite, mapTypeIcon(mapType));
    this.showChapter();
  }

  /**
   * The strips are shown after the wait, when the sprite has its new picture to work with.
   */
  private async showWall(mapType: number): Promise<void> {
    await setPicture(this.backgroundSprite, `image/chapter/map_type_${mapType}`);
    this.backgroundSprite.node.getComponent(Strips)!.show();
  }

  /**
   * Fills a view and moves it to the chapter's place. If the chapter is missing from the config or
   * from the scene, the view stays as it was, which is what happens when the window reaches past
   * either end.
   */
  updateChapterMapData(chapterView: ChapterMapView, chapterId: number): void {
    const chapter = analysesChapterConfig.getChapterInfoById(chapterId);
    const asset = analysesConfig.getChapterAssetsById(this.chapterSceneMapId, chapterId);
    if (!chapter || !asset) return;
    chapterView.updateChapterInfo(chapter, asset, this.mapType);
    chapterView.node.setPosition(asset.pos.x, asset.pos.y);
    chapterView.node.active = true;
  }

  /**
   * Searches by what the views show now: their order in the list says nothing once some of them
   * have been handed on.
   */
  private viewOf(chapterId: number): ChapterMapView | undefined {
    return this.arrChapterMapViewList.find(({ chapterInfo }) => chapterInfo?.chapterId === chapterId);
  }

  /**
   * Runs on every scroll event, so it leaves early while the same chapter is in the middle. Labels
   * and the saved choice change once per event, however many chapters it crossed.
   */
  private onScrolling(): void {
    // The strip's x is counted from the middle of the screen: at x -2000, the point 2000 along the
    // strip is there.
    const middle = -this.strip.x;
    // The start belongs to a chapter and the end doesn't, so a shared border counts for the later
    // chapter alone.
    const span = this.arrChapterPositionList.find(({ start, end }) => start <= middle && middle < end);
    if (!span || span.chapterId === this.currentChapterId) return;
    const step = Math.sign(span.chapterId - this.currentChapterId);
    // A fast drag can skip chapters in one event. Going from 3 to 6 takes three steps, so that
    // each step finds the view it has to hand on.
    while (this.currentChapterId !== span.chapterId) this.moveOn(step);
    this.showChapter();
    void remember(ROLE_TEMP_DATA_ID.CHAPTER_ID, span.chapterId);
  }

  /**
   * Goes one chapter forwards (1) or backwards (-1). The view that is now two chapters behind shows the chapter ahead.
   */
  private moveOn(step: number): void {
    // From 5 forwards, this becomes 6, the chapter ahead is 7, and the view of 4 is the spare one.
    // From 5 backwards, it becomes 4, and the view of 6 goes to 3.
    this.currentChapterId += step;
    const ahead = this.currentChapterId + step;
    const spare = this.viewOf(this.currentChapterId - 2 * step);
    // A chapter that already has a view must not get a second one, or viewOf would find only the
    // first.
    if (spare && !this.viewOf(ahead)) this.updateChapterMapData(spare, ahead);
  }

  // ---------------------------------------------------------------- the picker

  onClickChapterComboItem({ mapType, chapterId }: ChapterRow): void {
    playTap();
    this.initChapterMapData(mapType, chapterId);
    void remember(ROLE_TEMP_DATA_ID.CHAPTER_ID, chapterId);
  }

  onClickMapTypeComboItem(mapType: number): void {
    playTap();
    // The picker makes the same call for the chapter it marks, so that pop-up and map agree. Just
    // the map type is saved here.
    this.initChapterMapData(mapType, roleServerData.getChosenChapterId(mapType));
    void remember(ROLE_TEMP_DATA_ID.MAP_TYPE, mapType);
  }

  // ---------------------------------------------------------------- how far the player has come

  private draw(): void {
    // Redraws stars and locks of the chapters that have a view, without asking for their pictures
    // again.
    for (const chapterView of this.arrChapterMapViewList) chapterView.initMapPointItemList();
    this.updateStarTotalCount();
    this.updatePassVitality();
  }

  /**
   * Shared by jumps and scrolling. A chapter that isn't in the config gets an empty name.
   */
  private showChapter(): void {
    this.mapTypeNameLabel.text = mapTypeName(this.mapType);
    this.chapterNameLabel.text = analysesChapterConfig.getChapterInfoById(this.currentChapterId)?.chapterName ?? '';
    this.updateStarTotalCount();
  }

  updateStarTotalCount(): void {
    // Adds up the whole table, whatever chapter is shown: counts of 30 and 12 give 42. The label
    // below is about the current chapter and map type.
    this.totalStarLabel.text = Object.values(baseData.distChapterStarCounts).reduce((sum, stars) => sum + stars, 0);
    this.starCountLabel.text = starsText(this.mapType, this.currentChapterId);
  }

  updatePassVitality(): void {
    this.passVitalityLabel.text = passVitality();
  }

  checkRedDotData(): void {
    showRedDot(this.starAwardBtn.node, hasRedDot(FormPath.STAR_AWARD_FORM) ? RED_DOT_TYPE.DOT : undefined, 23, 25);
  }

  // ---------------------------------------------------------------- stages

  async onClickMapPointItem(_point: MapPointItem, map: MapInfo): Promise<void> {
    // Drops further taps while the start form is loading, before they make a sound or move the
    // selection.
    if (formMgr.checkFormIsLoading(FormPath.MAP_START_FORM)) return;
    playTap();
    this.mapInfo = map;
    // Views of other chapters are told as well, since one of them may still show the stage
    // selected before.
    for (const chapterView of this.arrChapterMapViewList) chapterView.updateMapPointItem(map);
    // In the editor a tap just selects the stage; the next touch on the chapter says where it
    // goes.
    if (this.editorMapStatus) {
      slideTips.addTips(`点击屏幕移动${map.mapName}地图点位置`);
      return;
    }
    await formMgr.openFormPath(FormPath.MAP_START_FORM, map);
    // The form may be gone after the wait, and a locked stage doesn't bring up the guide.
    if (this.isValid && battleServerData.checkMapOpenStatus(map) && isGuidedStage(map)) await this.checkBeginnerGuide();
  }

  /** The guide only accepts a tap on its stage. So this brings the stage into sight, and stops all scrolling. */
  async checkBeginnerGuide(): Promise<void> {
    const step = stepBeforeBattle();
    // Also gives scrolling back once there is no step left, so this has to come before the return.
    this.chapterScrollView.enabled = !step;
    if (!step) return;
    const { chapterId } = battleServerData.getMapChapterInfo(MAP_TYPE.BASE);
    const isInSight = this.mapType === MAP_TYPE.BASE && this.currentChapterId === chapterId;
    // Fills the views at once, so the search below already sees the stages of the new chapter.
    if (!isInSight) this.initChapterMapData(MAP_TYPE.BASE, chapterId);
    const points = this.arrChapterMapViewList.flatMap(({ arrMapPointItemList }) => arrMapPointItemList);
    // Hidden cells keep the stage they showed last, so the search has to leave them out.
    const next = points.find(({ node, mapInfo }) => node.active && mapInfo && isNextStage(mapInfo));
    if (next) guideData.registerTarget('CHAPTER_INDEX', next.node);
    await guideData.show(step);
  }

  // ---------------------------------------------------------------- the editor, whose button players never see

  private onClickEditor(): void {
    this.editorMapStatus = this.editorMapStatus ? 0 : 1;
    slideTips.addTips(this.editorMapStatus ? '当前处于编辑地图位置状态' : '取消编辑地图位置');
    this.editorLabel.text = this.editorMapStatus ? '取消编辑' : '编辑地图位置';
  }

  /**
   * Moves the stage tapped last, in the view of its own chapter, even if another chapter was
   * touched. Nothing happens if no stage was tapped or its chapter no longer has a view.
   */
  private onTouchChapter({ touch }: NodeTouchEvent): void {
    const chapterView = this.editorMapStatus && this.mapInfo && this.viewOf(this.mapInfo.chapterId);
    if (chapterView) void movePoint(chapterView, this.mapInfo!, touch);
  }
}
register('ChapterForm', ChapterForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.CHAPTER_FORM]: ChapterForm;
  }
}
