/*
 * Lets the user go from a group to a wave to an entry, and keeps the menu, the timeline, the slots
 * and the models on the map in step with that selection. The selected group is held as an object,
 * the selected wave as a position in it; updateMapEnemyGroup redraws from both. Dialogs hand their
 * changes to the public methods, which redraw and end in save, while changes to cells go through
 * changeCells instead. The record fetched in initForm is what all of them work on, so it has to be
 * there first.
 */
import { BaseForm, fillSlots, listen, loadPrefab, onTap, setShown } from '../../components/base';
import { BaseMenu } from '../../components/menu';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { EnemyGroup, MapEnemyInfo, MapGridInfo, SingleEnemy, WaveEnemy } from '../../config/records/chapter';
import { EventListener } from '../../core/EventListener';
import { formMgr } from '../../core/formMgr';
import { baseData } from '../../data/baseData';
import { ENEMY_GROUP_TYPE } from '../../define';
import { BATTLE_EVENT } from '../../define/battle';
import { EDITOR_BATTLE_ENEMY_TYPE, EDITOR_FORM_EVENT, FORM_TYPE, FormPath } from '../../define/client';
import { askBeforeLoss } from '../../dialog/ask';
import { baseTips } from '../../dialog/messageBox';
import { slideTips } from '../../dialog/slideTips';
import {
  type Button,
  type Component,
  type Label,
  type Node,
  type NodeTouchEvent,
  register,
  type ScrollView,
} from '../../engine';
import type { ShownModel } from '../../scene/battle/model/EntityModel';
import { EditorCardGrid } from './EditorCardGrid';
import { isUnsaved } from './kit';
import { cellAt, occupiedText, withCell, withoutCell } from './map/cells';
import { addEntry, deleteEntry, editEntry, groupTabs, listOf, newEntry, nextStep } from './map/enemies';
import { removeItem } from './map/positions';
import { type CellChange, fetchEnemyInfo, saveCells, saveEnemies } from './map/record';
import { entryAtCell } from './map/timeline';
import { WaveTimeline } from './map/WaveTimeline';

const { ADD, EDIT } = EDITOR_BATTLE_ENEMY_TYPE;
/**
 * Equals the number of slots in the bottom row of the prefab. It is tested when a cell is tapped,
 * before the dialog for a new entry opens; the group's bosses don't count.
 */
const MOST_ENTRIES = 10;
/**
 * No array has an element at -1, so the wave getter yields undefined and the buttons for a
 * selected wave are hidden.
 */
const NO_WAVE = -1;

/**
 * Edits the enemies of one map: groups, the waves of each group, and the entries of each wave. It changes the cached
 * record itself, so that a test battle uses every change, and saves the whole record after each one.
 */
export class EditorMapEnemyForm extends BaseForm {
  static override prefabPath = FormPath.EDITOR_MAP_ENEMY_FORM;
  override formType = FORM_TYPE.UI_FIXED;

  groupScrollView!: ScrollView;
  timelineNode!: Node;
  nextStepLabel!: Label;
  singleEnemyNode!: Node;
  addGroupBtn!: Button;
  editGroupBtn!: Button;
  deleteGroupBtn!: Button;
  addWaveBtn!: Button;
  editWaveBtn!: Button;
  deleteWaveBtn!: Button;
  saveBtn!: Button;
  closeBtn!: Button;

  editorMapId = 0;
  mapEnemyInfo!: MapEnemyInfo;
  /**
   * A position in the selected group's waves. NO_WAVE, or a position past the end, means that no
   * wave is selected.
   */
  selectWaveEnemyIndex = 0;
  /** The selected group. Not its position, since that changes when groups are added or moved. */
  private group: EnemyGroup | null = null;
  private groupMenu!: BaseMenu;
  private timeline!: WaveTimeline;

  /**
   * Gives 0 for the first group and also for none, so the add button tests the group itself: with
   * group 2 selected it adds at 3, without a group at 0.
   */
  get enemyGroupIndex(): number {
    return this.group?.enemyGroupIndex ?? 0;
  }

  private get wave(): WaveEnemy | undefined {
    return this.group?.arrWaveEnemyList[this.selectWaveEnemyIndex];
  }

  override async loadForm(): Promise<void> {
    onTap(this.addGroupBtn, () => this.openGroup(this.group ? this.enemyGroupIndex + 1 : 0, ADD));
    onTap(this.editGroupBtn, () => this.openGroup(this.enemyGroupIndex, EDIT));
    onTap(this.deleteGroupBtn, () => this.onClickDeleteEnemyGroup());
    // A new wave goes to the end: after waves 0 to 2 it gets position 3. The button is hidden
    // while no group is selected, which is why the group can be taken for granted.
    onTap(this.addWaveBtn, () => this.openWave(this.group!.arrWaveEnemyList.length, ADD));
    onTap(this.editWaveBtn, () => this.openWave(this.selectWaveEnemyIndex, EDIT));
    onTap(this.deleteWaveBtn, () => this.onClickDeleteWaveEnemy());
    onTap(this.saveBtn, () => this.save((text) => baseTips.openView(text)));
    onTap(this.closeBtn, () => this.onClickClose());
    this.timeline = this.timelineNode.getComponent(WaveTimeline)!;
    // The wave's index is used as its position in the list, so the two have to agree.
    await this.timeline.setUp((wave) => this.selectWave(wave.enemyWaveIndex));
    this.groupMenu = this.groupScrollView.content!.getComponent(BaseMenu)!;
    // The menu starts empty; updateEnemyGroupMenu fills it once the record is there.
    await this.groupMenu.init({
      menuNode: await loadPrefab(this.node, 'EditorBaseMenuGrid'),
      direction: 'vertical',
      arrMenuLabelInfoList: [],
      callBack: (position) => this.selectGroup(position),
    });
  }

  override async initForm(mapId: number): Promise<void> {
    this.editorMapId = mapId;
    const record = await fetchEnemyInfo(mapId);
    // The form may have been closed while the record was being fetched.
    if (!this.isValid) return;
    // Without the stored record nothing can be edited, since the first change would be saved over it.
    if (!record) return this.backToToolbar();
    this.mapEnemyInfo = record;
    // A record that still counts as unsaved from before gets its save button at once, not only
    // after the next change.
    setShown(isUnsaved(record), this.saveBtn);
    await this.selectGroup(0);
  }

  override onEnable(): void {
    listen(this, { [BATTLE_EVENT.CLICK_MAP_GRID_ITEM]: this.onClickMapGrid });
    listen(this, { 'touch-start': this.onBattleTouchStart }, this.node);
  }

  private onBattleTouchStart(event: NodeTouchEvent): void {
    // Touches that bubble up from the docks and their buttons stop here. Only those on the form's
    // own node are meant for the map.
    if (event.target === this.node) EventListener.emit(BATTLE_EVENT.BATTLE_TOUCH_START_EVENT, event);
  }

  onClickClose(): void {
    if (!analysesChapterConfig.getMapInfoById(this.editorMapId)) return;
    // The models of the wave and the bosses give way to those of the cells, which the toolbar
    // works with.
    EventListener.emit(EDITOR_FORM_EVENT.CLEAN_ALL_ENEMY_VIEW, true);
    EventListener.emit(EDITOR_FORM_EVENT.DEAL_MAP_GRID_MODEL_DATA, this.mapEnemyInfo.arrMapGridInfoList);
    this.backToToolbar();
  }

  private backToToolbar(): void {
    const map = analysesChapterConfig.getMapInfoById(this.editorMapId);
    if (map) void formMgr.openFormPath(FormPath.EDITOR_FORM, map);
    this.close();
  }

  /**
   * Sends the whole record and reports success through tell, even if the form was closed
   * meanwhile. The form's own parts are touched only while it is valid. After a failure the save
   * button stays visible for another try.
   */
  private async save(tell: (text: string) => unknown = (text) => slideTips.addTips(text)) {
    const isSaved = await saveEnemies(this.mapEnemyInfo);
    if (isSaved) tell('保存成功');
    if (!this.isValid) return;
    setShown(!isSaved, this.saveBtn);
    // A colleague's groups may have taken the place of those that were shown, or of none.
    const groups = this.mapEnemyInfo.arrEnemyGroupList;
    // Groups are compared as objects, so one that was replaced counts as gone even if the new one
    // has the same index. With no group selected, a list that isn't empty is reason enough to
    // select the first.
    if (this.group ? !groups.includes(this.group) : groups.length) await this.selectGroup(0);
  }

  // ---------------------------------------------------------------- showing

  private async selectGroup(position: number): Promise<void> {
    // A position past the end gives null, as on a map without groups, and the steps below then
    // show the empty state.
    this.group = this.mapEnemyInfo.arrEnemyGroupList[position] ?? null;
    this.selectWave(0);
    await this.updateEnemyGroupMenu();
  }

  private selectWave(position: number): void {
    this.selectWaveEnemyIndex = position;
    this.updateMapEnemyGroup();
  }

  async updateEnemyGroupMenu(): Promise<void> {
    await this.groupMenu.updateMenuData(groupTabs(this.mapEnemyInfo));
    // The mark has to wait for the new tabs, and the form may have been closed while they were
    // made.
    if (this.isValid) this.groupMenu.updateMenuStatus(this.enemyGroupIndex);
  }

  updateMapEnemyGroup(): void {
    const { group, wave } = this;
    setShown(Boolean(group), this.editGroupBtn, this.deleteGroupBtn, this.addWaveBtn);
    setShown(Boolean(wave), this.editWaveBtn, this.deleteWaveBtn);
    this.nextStepLabel.text = nextStep(group, wave);
    this.timeline.show(group?.arrWaveEnemyList ?? [], wave);
    // The clearing must come before the wave and the bosses are drawn. Otherwise it would remove
    // the new models, and without it those of the former selection would stay.
    EventListener.emit(EDITOR_FORM_EVENT.CLEAN_ALL_ENEMY_VIEW, true);
    if (wave) EventListener.emit(EDITOR_FORM_EVENT.DEAL_EDITOR_WAVE_ENEMY, wave);
    this.showBossView();
  }

  /**
   * Bosses belong to the group and not to a wave, so they are drawn even when no wave is selected.
   */
  showBossView(): void {
    if (this.group?.enemyGroupType === ENEMY_GROUP_TYPE.BOSS) {
      EventListener.emit(EDITOR_FORM_EVENT.DEAL_EDITOR_BOSS_ENEMY, this.group.arrBossEnemyList);
    }
    this.showCurrentEditWaveEnemy();
  }

  showCurrentEditWaveEnemy(): void {
    // The wave's entries come first, then the group's bosses: 4 entries and 1 boss take five
    // slots.
    const entries = [...(this.wave?.arrSingleEnemyList ?? []), ...(this.group?.arrBossEnemyList ?? [])];
    void fillSlots(this.singleEnemyNode, EditorCardGrid, entries, {
      keepSlots: true,
      onMake: (cell) => cell.addGridEvent((_cell, entry) => this.openEntry(entry, EDIT)),
    });
  }

  // ---------------------------------------------------------------- groups

  private openGroup(position: number, mode: EDITOR_BATTLE_ENEMY_TYPE): void {
    void formMgr.openFormPath(FormPath.EDITOR_ENEMY_GROUP_FORM, this.mapEnemyInfo, position, mode);
  }

  onClickDeleteEnemyGroup(): void {
    // Held before the question is asked, so that the answer concerns the group named in it,
    // whatever is selected by then.
    const group = this.group!;
    void askBeforeLoss(`是否删除当前[ ${group.enemyGroupIndex} ]组`, () => {
      removeItem(this.mapEnemyInfo.arrEnemyGroupList, group, 'enemyGroupIndex');
      void this.saveEnemyGroup(this.mapEnemyInfo);
    });
  }

  /** Call this after groups have changed. If the selected group was deleted, its neighbour is selected instead. */
  saveEnemyGroup(record: MapEnemyInfo): Promise<void> {
    const groups = record.arrEnemyGroupList;
    this.mapEnemyInfo = record;
    if (!this.group || !groups.includes(this.group)) {
      // The index is still read from the group that is gone. After group 1 of 0 to 2 was deleted,
      // position 1 holds the former group 2; after the last was deleted, at(-1) takes the one
      // before it. When the very first group is added, index 0 selects it.
      this.group = groups[this.enemyGroupIndex] ?? groups.at(-1) ?? null;
      this.selectWaveEnemyIndex = 0;
    }
    this.updateMapEnemyGroup();
    void this.updateEnemyGroupMenu();
    return this.save();
  }

  // ---------------------------------------------------------------- waves

  private openWave(position: number, mode: EDITOR_BATTLE_ENEMY_TYPE): void {
    void formMgr.openFormPath(FormPath.EDITOR_WAVE_ENEMY_FORM, this.group!, position, this.timeline.currentFrame, mode);
  }

  /**
   * Doesn't insert the wave: the group must already hold it at this position, which then becomes
   * the selected one.
   */
  addWaveEnemyData(group: EnemyGroup, position: number): Promise<void> {
    this.group = group;
    this.selectWave(position);
    EventListener.emit(EDITOR_FORM_EVENT.CLEAN_ENEMY_VIEW);
    return this.save();
  }

  /**
   * Expects the change to be in the group already. The selected position stays as it is.
   */
  editWaveEnemyData(group: EnemyGroup): Promise<void> {
    this.group = group;
    return this.redrawAndSave();
  }

  onClickDeleteWaveEnemy(): void {
    const [waves, wave] = [this.group!.arrWaveEnemyList, this.wave!];
    void askBeforeLoss(`是否删除当前选中的第[ ${wave.enemyWaveIndex} ]波`, () => {
      removeItem(waves, wave, 'enemyWaveIndex');
      // The deleted wave's position may now belong to the wave after it, which nobody has chosen,
      // so none is selected.
      this.selectWave(NO_WAVE);
      void this.save();
    });
  }

  private redrawAndSave(): Promise<void> {
    this.updateMapEnemyGroup();
    return this.save();
  }

  // ---------------------------------------------------------------- entries

  /**
   * A tap on a shown enemy edits its entry. A tap on any other cell adds an entry like the one that was added last; the
   * cell decides when it comes, and so its place in the order.
   */
  onClickMapGrid(entity: ShownModel | null, cell: Component): void {
    // Without a wave this is an empty list, and the dialog still opens. Whether the entry finds a
    // list is decided by listOf when it is added.
    const entries = this.wave?.arrSingleEnemyList ?? [];
    if (!this.group) void baseTips.openView('请先添加分组');
    else if (entries.length >= MOST_ENTRIES) void baseTips.openView('单波里最多增加10组');
    else if (entity?.singleEnemy) this.openEntry(entity.singleEnemy, EDIT);
    else {
      const { position, delay } = entryAtCell(entries, cell.node.x);
      const like = baseData.singleEnemy ?? newEntry(position, delay);
      // The new position and delay come after the spread, so they replace those of the entry that
      // serves as the pattern.
      this.openEntry({ ...like, singleEnemyIndex: position, delay }, ADD);
    }
  }

  private openEntry(entry: SingleEnemy, mode: EDITOR_BATTLE_ENEMY_TYPE): void {
    // The dialog gets a deep copy, so an edit that is given up leaves the record as it was.
    void formMgr.openFormPath(FormPath.EDITOR_SINGLE_ENEMY_FORM, this.group!, structuredClone(entry), mode);
  }

  addSingleEnemyInfo(entry: SingleEnemy): Promise<boolean> {
    return this.changeEntries(listOf(entry, this.group, this.wave), (list) => addEntry(list, entry));
  }

  editSingleEnemyInfo(entry: SingleEnemy, position: number): Promise<boolean> {
    return this.changeEntries(listOf(entry, this.group, this.wave), (list) => editEntry(list, entry, position));
  }

  /**
   * The wave is looked up in the given group, but at the position that is selected here.
   */
  deleteSingleEnemyInfo(group: EnemyGroup, entry: SingleEnemy): Promise<boolean> {
    const wave = group.arrWaveEnemyList[this.selectWaveEnemyIndex];
    return this.changeEntries(listOf(entry, group, wave), (list) => deleteEntry(list, entry));
  }

  /** Returns false when no group or wave is selected that could hold the entry. */
  private async changeEntries(list: SingleEnemy[] | undefined, change: (list: SingleEnemy[]) => void) {
    if (!list) {
      void baseTips.openView('请先添加或选中一波');
      return false;
    }
    change(list);
    // The result true tells the dialog that the entry was taken, not that the save succeeded. A
    // failed save shows itself by the save button.
    await this.redrawAndSave();
    return true;
  }

  // ---------------------------------------------------------------- cells

  addMapGridInfoData(cell: MapGridInfo): Promise<void> {
    // Only adding minds an occupied cell; editing goes straight on to withCell.
    if (cellAt(this.mapEnemyInfo.arrMapGridInfoList, cell)) return baseTips.openView(occupiedText(cell));
    return this.editorMapGridInfoData(cell);
  }

  editorMapGridInfoData(cell: MapGridInfo): Promise<void> {
    return this.changeCells((cells) => withCell(cells, cell, cell));
  }

  deleteMapGridInfoData(cell: MapGridInfo): Promise<void> {
    return this.changeCells((cells) => withoutCell(cells, cell));
  }

  deleteMapGridInfoCardData(place: MapGridInfo): Promise<void> {
    return this.changeCells((cells) => {
      const cell = cellAt(cells, place);
      // Only modelLevel is replaced, so the cell's other settings stay. Where no cell is found,
      // the change yields null instead of a list.
      return cell ? withCell(cells, cell, { ...cell, modelLevel: { modelID: '', level: 0 } }) : null;
    });
  }

  /**
   * The change is passed as a function of the cells, so saveCells decides which list it is applied
   * to. Unlike the changes to enemies, it is redrawn only after a successful save.
   */
  private async changeCells(change: CellChange): Promise<void> {
    if (!(await saveCells(this.editorMapId, change)) || !this.isValid) return;
    slideTips.addTips('保存成功');
    EventListener.emit(EDITOR_FORM_EVENT.DEAL_MAP_GRID_MODEL_DATA, this.mapEnemyInfo.arrMapGridInfoList);
    this.showBossView();
  }
}
register('EditorMapEnemyForm', EditorMapEnemyForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_MAP_ENEMY_FORM]: EditorMapEnemyForm;
  }
}
