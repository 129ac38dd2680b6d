import { BaseForm, hide, listen, onTap, playTap, setShown } from '../../components/base';
import type { ScrollList } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import { EventListener } from '../../core/EventListener';
import { formMgr } from '../../core/formMgr';
import { accountServerData } from '../../data/accountServerData';
import { BATTLE_EVENT } from '../../define/battle';
import {
  EDITOR_FORM_EVENT,
  ENTER_MAIN_SCENE_TYPE,
  FORM_EVENT,
  FORM_TYPE,
  FormPath,
  OFFSET_DIRECTION,
  ROLE_TEMP_DATA_ID,
} from '../../define/client';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, type NodeTouchEvent, register } from '../../engine';
import { http } from '../../net/HttpUtil';
import { logicClient } from '../../net/LogicClient';
import { EditorMapListItem, editableMapsOf, type MapEntry } from './EditorMapListItem';
import { readyTestHand } from './frame/testHand';
import { setUpRows } from './kit';

/** The editor's toolbar. It lies over the edited map, passes touches on to it, and opens all other screens. */
export class EditorForm extends BaseForm {
  static override prefabPath = FormPath.EDITOR_FORM;
  override formType = FORM_TYPE.UI_FIXED;

  dockNode!: Node;
  mapNameLabel!: Label;
  mapChapterNode!: Node;
  mapChapterLabel!: Label;
  comboBoxBgNode!: Node;
  scrollMapViewNode!: Node;
  chapterListBtn!: Button;
  modelListBtn!: Button;
  editorMapBtn!: Button;
  editorMapEnemyBtn!: Button;
  editMapGridTypeBtn!: Button;
  editorEntityModelBtn!: Button;
  enterBattleBtn!: Button;
  cellModeNode!: Node;
  closeBtn!: Button;

  editorMapId = 0;
  chapterId = 0;
  /** Whether a tap on a cell edits its ground. */
  editMapGridType = false;
  /** Whether a tap on a cell edits the card or mouse that stands there. */
  editFixedEntityModel = false;
  scrollMapList!: ScrollList<MapEntry>;

  override async loadForm(): Promise<void> {
    onTap(this.mapChapterNode, () => this.toggleMapPicker(), { sound: null });
    onTap(this.chapterListBtn, () => formMgr.openFormPath(FormPath.EDITOR_CHAPTER_LIST_FORM));
    onTap(this.modelListBtn, () => formMgr.openFormPath(FormPath.EDITOR_MODEL_LIST_FORM));
    onTap(this.editorMapBtn, () => formMgr.openFormPath(FormPath.EDITOR_MAP_FORM, this.editorMapId));
    onTap(this.editorMapEnemyBtn, () => this.openEnemyEditor());
    onTap(this.editMapGridTypeBtn, () => this.toggleGridTypeMode());
    onTap(this.editorEntityModelBtn, () => this.toggleFixedModelMode());
    onTap(this.enterBattleBtn, () => this.testMap());
    onTap(this.closeBtn, () => EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.EDITOR));
    formMgr.updateOffsetX(this.dockNode, OFFSET_DIRECTION.LEFT);
    this.showButtons();
    this.scrollMapList = await setUpRows<MapEntry>(this.scrollMapViewNode, EditorMapListItem, {
      callBack: (_cell, { mapId }) => this.pickMap(mapId),
    });
  }

  override initForm({ mapId, chapterId }: MapInfo): void {
    this.updateChapterInfo(chapterId);
    this.updateMapInfo(mapId);
    // Fetches what others have saved. Not awaited, so that the map can be edited meanwhile.
    void http.ApiGetGameConfigUniqueIdList().then(() => this.isValid && this.showNames());
  }

  override onEnable(): void {
    listen(this, {
      [BATTLE_EVENT.CLICK_MAP_GRID_ITEM]: this.onClickMapGridItem,
      [EDITOR_FORM_EVENT.EDITOR_UPDATE_MAP_INFO]: this.updateMapInfo,
    });
    const handDown = (event: NodeTouchEvent) => EventListener.emit(BATTLE_EVENT.BATTLE_TOUCH_START_EVENT, event);
    listen(this, { 'touch-start': handDown }, this.node);
  }

  // The edited map

  /** Shows the name of the edited map, and tells the server, so that the editor opens with this map the next time. */
  updateMapInfo(mapId: number): void {
    const isOther = mapId !== this.editorMapId;
    this.editorMapId = mapId;
    this.showNames();
    if (isOther && analysesChapterConfig.getMapInfoById(mapId))
      void logicClient.ApiUpdateRoleTempDataById(ROLE_TEMP_DATA_ID.EDIT_MAP_ID, String(mapId));
  }

  updateChapterInfo(chapterId: number): void {
    this.chapterId = chapterId;
    this.showNames();
    hide(this.comboBoxBgNode);
  }

  /** A map or chapter that isn't in the tables doesn't change the shown name. */
  private showNames(): void {
    const map = analysesChapterConfig.getMapInfoById(this.editorMapId);
    const chapter = analysesChapterConfig.getChapterInfoById(this.chapterId);
    if (map) this.mapNameLabel.text = map.mapName;
    if (chapter) this.mapChapterLabel.text = chapter.chapterName;
  }

  toggleMapPicker(): void {
    const maps = editableMapsOf(this.chapterId);
    setShown(!this.comboBoxBgNode.active, this.comboBoxBgNode);
    this.scrollMapList.updateListData(maps);
    this.scrollMapList.selectOnly(maps.findIndex(({ mapId }) => mapId === this.editorMapId));
  }

  private pickMap(mapId: number): void {
    playTap();
    hide(this.comboBoxBgNode);
    this.openMap(mapId);
  }

  openMap(mapId: number): void {
    EventListener.emit(EDITOR_FORM_EVENT.EDITOR_LOAD_MAP_INFO, mapId);
    EventListener.emit(EDITOR_FORM_EVENT.EDITOR_UPDATE_MAP_INFO, mapId);
  }

  /** Opens the editor for enemies, which needs the whole screen. It opens this toolbar again when it closes. */
  private async openEnemyEditor(): Promise<void> {
    const map = analysesChapterConfig.getMapInfoById(this.editorMapId);
    this.close();
    const opened = await formMgr.openFormPath(FormPath.EDITOR_MAP_ENEMY_FORM, this.editorMapId);
    // When the enemy editor's code can't be loaded, the toolbar comes back. Otherwise the screen would stay empty.
    if (!opened && map && !formMgr.checkFormIsLoading(FormPath.EDITOR_FORM))
      await formMgr.openFormPath(FormPath.EDITOR_FORM, map);
  }

  private async testMap(): Promise<void> {
    const map = analysesChapterConfig.getMapInfoById(this.editorMapId);
    if (map && !(await readyTestHand(map))) slideTips.addTips('需要选择卡牌后才能进行挑战');
    else if (this.isValid) EventListener.emit(FORM_EVENT.START_TEST_BATTLE);
  }

  // The cells

  private toggleGridTypeMode(): void {
    this.editMapGridType = !this.editMapGridType;
    this.showButtons();
    const cells = analysesChapterConfig.getMapEnemyInfoById(this.editorMapId)?.arrMapGridInfoList ?? [];
    // The models on the map are hidden while the ground is edited, and come back afterwards.
    if (this.editMapGridType) EventListener.emit(EDITOR_FORM_EVENT.CLEAN_ALL_ENEMY_VIEW, true);
    else EventListener.emit(EDITOR_FORM_EVENT.DEAL_MAP_GRID_MODEL_DATA, cells);
  }

  private toggleFixedModelMode(): void {
    this.editFixedEntityModel = !this.editFixedEntityModel;
    this.showButtons();
  }

  private showButtons(): void {
    const isInMode = this.editMapGridType || this.editFixedEntityModel;
    setShown(!isInMode, this.chapterListBtn, this.editorMapEnemyBtn, this.enterBattleBtn);
    setShown(!isInMode && accountServerData.isEditorGroup, this.modelListBtn, this.editorMapBtn);
    setShown(!this.editFixedEntityModel, this.editMapGridTypeBtn);
    setShown(!this.editMapGridType, this.editorEntityModelBtn);
    setShown(isInMode, this.cellModeNode);
  }

  private async onClickMapGridItem(_model: unknown, _cell: unknown, column: number, row: number): Promise<void> {
    const { editorMapId: mapId } = this;
    if (this.editMapGridType) await formMgr.openFormPath(FormPath.EDITOR_MAP_GRID_TYPE_FORM, mapId, column, row);
    if (this.editFixedEntityModel) await formMgr.openFormPath(FormPath.EDITOR_ADD_FIXED_MODEL_FORM, mapId, column, row);
  }
}
register('EditorForm', EditorForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_FORM]: EditorForm;
  }
}
