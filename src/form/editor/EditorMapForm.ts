/*
 * Keeps a draft of one map, fills the fields from it, and saves it under its own id or a new one.
 * Choosing a map in the list replaces the draft through setEditorMapInfo. Both save buttons go
 * through saveAs, which checks the typed id and the settings, sends them, and then goes on with
 * the stored record. Editing can continue during a save, so later changes are laid over the new
 * draft, and a save that ends after another map was chosen leaves the fields alone.
 */
import { newestRequest, onTap, setPicture, setShown } from '../../components/base';
import type { ScrollList } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Node, register, type Sprite } from '../../engine';
import { http } from '../../net/HttpUtil';
import { EditorMapListItem, editableMapsOf, type MapEntry } from './EditorMapListItem';
import { blankMap, CHOICES, type Choice, canBeLaidOut, MAP_FIELDS, type PickedField } from './frame/mapFields';
import { typedId } from './frame/typedId';
import { changesOf, DraftForm, DropDown, FieldTable, mayDrop, save, settle, setUpRows, track } from './kit';

/** Edits a map's settings, beside the maps of its chapter. To add a map, the shown one is saved under another id. */
export class EditorMapForm extends DraftForm {
  static override prefabPath = FormPath.EDITOR_MAP_FORM;

  mapListNode!: Node;
  fieldsNode!: Node;
  mapSprite!: Sprite;
  dropDownNode!: Node;
  addMapBtn!: Button;
  editorMapBtn!: Button;
  /** Does nothing yet: no call deletes a map. */
  deleteMapBtn!: Button;

  /** The id of the shown map; 0 for none. */
  editorMapId = 0;
  /** The draft, a copy of the cached record. */
  editorMapInfo = blankMap();
  private fields!: FieldTable<MapInfo>;
  private mapList!: ScrollList<MapEntry>;

  protected get draft(): MapInfo {
    return this.editorMapInfo;
  }

  override async loadForm(): Promise<void> {
    super.loadForm();
    onTap(this.editorMapBtn, () => this.onClickEditorMap());
    onTap(this.addMapBtn, () => this.onClickAddMap());
    this.fields = new FieldTable(this.fieldsNode, MAP_FIELDS);
    const dropDown = await DropDown.of(this.dropDownNode);
    for (const key of Object.keys(CHOICES) as PickedField[]) {
      // Reads editorMapInfo at each call, since setEditorMapInfo replaces the object and a
      // reference taken here would go stale.
      const current = ({ value }: Choice) => value === this.editorMapInfo[key];
      this.fields.onPick(key, (control) =>
        dropDown.open(control, CHOICES[key](), { current }, ({ value }) => this.pick(key, value)),
      );
    }
    this.mapList = await setUpRows<MapEntry>(this.mapListNode, EditorMapListItem, {
      callBack: (_cell, { mapId }, isSelected, index) => this.onClickMapItemEvent(mapId, isSelected, index),
    });
  }

  override initForm(mapId: number): void {
    // Must come first, because the list is built from the chapter of the draft.
    this.setEditorMapInfo(mapId);
    this.updateChapterMapList();
  }

  /** Shows a map. For an unknown id, all settings stay except id and texts, for a map that is to be added. */
  setEditorMapInfo(mapId: number): void {
    const map = analysesChapterConfig.getMapInfoById(mapId);
    this.editorMapId = mapId;
    // A new object is made in either case. saveAs relies on this when it compares drafts by
    // identity to see whether another map was chosen meanwhile.
    this.editorMapInfo = structuredClone(map ?? { ...this.editorMapInfo, mapId: 0, mapName: '', mapDesc: '' });
    settle(this.editorMapInfo);
    this.fields.show(this.editorMapInfo);
    this.loadMapAssets();
    setShown(map !== undefined, this.editorMapBtn);
  }

  /** Shows the saved map, with the changes that were made during the save. */
  private goOnWith(mapId: number): void {
    // Comes before the changes are collected, so that input still open in a field is among them.
    this.fields.finish();
    const later = changesOf(this.editorMapInfo);
    this.setEditorMapInfo(mapId);
    // Follows the settle in setEditorMapInfo, so that these values still count as changes to the
    // saved map.
    Object.assign(this.editorMapInfo, later);
    this.fields.refresh();
    this.loadMapAssets();
  }

  private loadMapAssets(): void {
    void setPicture(this.mapSprite, `image/map/${this.editorMapInfo.mapModelID}`);
  }

  private pick(key: PickedField, value: Choice['value']): void {
    Object.assign(this.editorMapInfo, { [key]: value });
    this.fields.refresh();
    this.loadMapAssets();
  }

  updateChapterMapList(): void {
    const maps = editableMapsOf(this.editorMapInfo.chapterId);
    const index = maps.findIndex(({ mapId }) => mapId === this.editorMapId);
    // A map that isn't in the list has index -1. The list is then given 0, while selectOnly takes
    // the -1 as no row.
    this.mapList.updateListData(maps, Math.max(0, index));
    this.mapList.selectOnly(index);
  }

  private async onClickMapItemEvent(mapId: number, isSelected: boolean, index: number): Promise<void> {
    // If the changes aren't to be dropped, the draft and the selected row both stay.
    if (!(await mayDrop(this.draft))) return;
    const isNewest = newestRequest(this, 'mark');
    // A tap that unselects a row passes 0, for no map. The settings then remain as the start of a
    // new one.
    this.setEditorMapInfo(isSelected ? mapId : 0);
    this.mapList.selectOnly(-1);
    const map = analysesChapterConfig.getMapInfoById(mapId) ?? (await http.ApiGetMapInfoById(mapId));
    // The record may have had to be fetched, and another row may have been tapped by then. Only
    // the newest tap marks its row.
    if (map && isSelected && isNewest()) this.mapList.selectOnly(index);
  }

  // Saving

  private onClickEditorMap(): Promise<unknown> {
    const { mapId } = this.editorMapInfo;
    return this.saveAs('修改', (id, typed) => {
      // Tested first, so that an unknown id isn't reported as a mismatch. With map 12 shown, 12
      // passes, while 13 is refused even if it exists.
      if (!analysesChapterConfig.getMapInfoById(id)) return `地图ID:${typed}不存在`;
      return id === mapId ? null : `编辑地图ID:${mapId}和修改地图ID${id}需要一致`;
    });
  }

  private onClickAddMap(): Promise<unknown> {
    const taken = (id: number) => `地图ID:${id}存在`;
    return this.saveAs(
      '添加',
      (id, typed) => {
        if (!id) return `地图ID:${typed}需要是正整数`;
        return analysesChapterConfig.getMapInfoById(id) ? taken(id) : null;
      },
      taken,
    );
  }

  /** Saves the draft under the typed id. */
  private async saveAs(
    deed: string,
    objectToId: (id: number, typed: string) => string | null,
    taken?: (id: number) => string,
  ): Promise<unknown> {
    // Held for the whole save, since editorMapInfo may belong to another map by the time it ends.
    const { editorMapInfo: draft } = this;
    const typed = this.fields.box('mapId').text;
    const mapId = typedId(typed);
    // The first objection wins: blank texts, then the id, then the size. The later checks aren't
    // run after it.
    const objection = objectToBlanks(typed, draft) ?? objectToId(mapId, typed) ?? objectToSize(draft);
    if (objection) return baseTips.openView(objection);
    const send = () =>
      save({ ...draft, mapId }, (map) => http.ApiSaveMapInfo(map), {
        // A function, so that the record is looked up when save asks for it and not when the
        // request is put together.
        stored: () => analysesChapterConfig.getMapInfoById(mapId),
        changes: changesOf(draft),
        taken: taken?.(mapId),
        saved: `${deed}地图ID:${mapId}成功`,
        failed: `${deed}地图ID:${mapId}失败`,
      });
    // A save that didn't succeed ends here, and the draft stays as it is for another try.
    if (!(await track(draft, send))) return;
    // The map may have more rows now, or another picture.
    const toolbar = formMgr.getComponentByUid(FormPath.EDITOR_FORM);
    // A toolbar that shows another map is left alone, so that saving here doesn't switch the map
    // on the screen.
    if (toolbar?.editorMapId === mapId) toolbar.openMap(mapId);
    // Takes over the server's record, which may contain a new place in the chapter.
    if (this.isValid && draft === this.editorMapInfo) this.goOnWith(mapId);
  }
}
register('EditorMapForm', EditorMapForm);

/**
 * The typed text is tested, not the number, so "0" isn't blank and goes on to the check of the id.
 */
function objectToBlanks(typed: string, { mapName }: MapInfo): string | null {
  if (!typed) return '地图id不能为空';
  return mapName ? null : '地图名称不能为空';
}

const objectToSize = (map: MapInfo): string | null =>
  canBeLaidOut(map) ? null : `不支持${map.mapRowCount}行${map.mapColumnCount}列的地图`;

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_MAP_FORM]: EditorMapForm;
  }
}
