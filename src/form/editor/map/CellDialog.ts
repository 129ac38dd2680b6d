import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { MapEnemyInfo, MapGridInfo, MapInfo } from '../../../config/records/chapter';
import { EventListener } from '../../../core/EventListener';
import { formMgr } from '../../../core/formMgr';
import { EDITOR_FORM_EVENT, FormPath } from '../../../define/client';
import { baseTips } from '../../../dialog/messageBox';
import { slideTips } from '../../../dialog/slideTips';
import { groundModelID } from '../../../scene/battle/view/map/MapGrid';
import { settle } from '../kit';
import { type CellPart, cellAt, occupiedText, type Place } from './cells';
import { MapDialog } from './MapDialog';
import { type CellChange, editedEnemyInfo, saveCells } from './record';

/**
 * The base of windows that edit one part of a cell: its ground, or the model that stands on it. After a failed save the
 * window stays open, so that the user's changes aren't lost.
 */
export abstract class CellDialog extends MapDialog {
  mapEnemyInfo!: MapEnemyInfo;
  /** The draft. Change its fields instead of replacing it, since unsaved changes are tracked for this object. */
  mapGridInfo!: MapGridInfo;
  /** Whether the cell already had this part when the window opened. */
  protected isEdit = false;
  /** The cell that was tapped. */
  protected tapped: Place = { column: 0, row: 0 };
  /** The cell that is edited. The draft may have been moved to another one since. */
  protected place = this.tapped;
  protected abstract readonly part: CellPart;
  /** Further arguments, besides the cells, of the event that makes the scene draw them again. */
  protected abstract readonly redrawArgs: [isTypesOnly?: boolean];

  /** Makes the draft for a cell that doesn't have this part yet. */
  protected abstract newEntry(): MapGridInfo;
  protected abstract showEntry(): unknown;

  protected get draft(): MapGridInfo | undefined {
    return this.mapGridInfo;
  }

  /** The cell that is edited after a tap. Subclasses may choose another one than the tapped cell. */
  protected placeOfTap(tapped: Place): Place {
    return tapped;
  }

  protected get mapInfo(): MapInfo {
    return analysesChapterConfig.getMapInfoById(this.mapEnemyInfo.mapId)!;
  }

  override async initForm(mapId: number, column: number, row: number): Promise<void> {
    const record = await editedEnemyInfo(mapId);
    if (!this.isValid) return;
    if (!record) return this.close();
    this.mapEnemyInfo = record;
    this.tapped = { column, row };
    this.place = this.placeOfTap(this.tapped);
    const stored = this.part.of(cellAt(record.arrMapGridInfoList, this.place));
    this.isEdit = stored !== null;
    this.mapGridInfo = structuredClone(stored ?? this.newEntry());
    await this.showEntry();
    settle(this.mapGridInfo);
  }

  protected saveEntry(entry: MapGridInfo): Promise<boolean> {
    const sent = structuredClone(entry);
    return this.saveMapEnemyInfo((cells) => {
      const changed = this.part.put(cells, this.place, sent);
      if (!changed) void baseTips.openView(occupiedText(sent, nameOf(cellAt(cells, sent))));
      return changed;
    });
  }

  protected deleteEntry(): Promise<void> {
    const { part, place } = this;
    return this.closeAfter(() => this.saveMapEnemyInfo((cells) => part.remove(cells, place)));
  }

  private async saveMapEnemyInfo(change: CellChange): Promise<boolean> {
    const { mapId } = this.mapEnemyInfo;
    const cells = await saveCells(mapId, change);
    if (!cells) return false;
    slideTips.addTips('修改成功');
    // By now, the scene may show another map or a wave of enemies.
    if (formMgr.getComponentByUid(FormPath.EDITOR_FORM)?.editorMapId === mapId)
      EventListener.emit(EDITOR_FORM_EVENT.DEAL_MAP_GRID_MODEL_DATA, cells, ...this.redrawArgs);
    return true;
  }
}

const nameOf = (cell: MapGridInfo | undefined) =>
  cell && analysesCardConfig.getModelInfoByID(cell.modelLevel.modelID || groundModelID(cell))?.modelName;
