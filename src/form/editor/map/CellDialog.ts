import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { MapEnemyInfo, MapGridInfo, MapInfo } from '../../../config/records/chapter';
import { EventListener } from '../../../core/EventListener';
import { formMgr } from '../../../core/formMgr';
import { ObjectUtil } from '../../../core/objectUtil';
import { EDITOR_FORM_EVENT, FormPath } from '../../../define/constant';
import { groundModelID } from '../../../scene/battle/view/map/MapGrid';
import { baseTips } from '../../tips/messageBox';
import { slideTips } from '../../tips/slideTips';
import { settle } from '../kit';
import { type CellPart, cellAt, occupiedText, type Place } from './cells';
import { MapDialog } from './MapDialog';
import { type CellChange, editedEnemyInfo, saveCells } from './record';

/** A window about one part of a cell. A failed save leaves it open, since its draft is all there is of the work. */
export abstract class CellDialog extends MapDialog {
  mapEnemyInfo!: MapEnemyInfo;
  /** The draft, which stays the same object. */
  mapGridInfo!: MapGridInfo;
  /** Whether the cell had that part when the window opened. */
  protected isEdit = false;
  /** The tapped cell, from which the draft may have moved. */
  protected place: Place = { column: 0, row: 0 };
  protected abstract readonly part: CellPart;
  /** What the scene is told besides the cells. */
  protected abstract readonly redrawArgs: [isTypesOnly?: boolean];

  /** The draft for a cell that lacks the part. */
  protected abstract newEntry(): MapGridInfo;
  protected abstract showEntry(): unknown;

  protected get draft(): MapGridInfo | undefined {
    return this.mapGridInfo;
  }

  /** The cell that a tap means. */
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
    this.place = this.placeOfTap({ column, row });
    const stored = this.part.of(cellAt(record.arrMapGridInfoList, this.place));
    this.isEdit = stored !== null;
    this.mapGridInfo = ObjectUtil.deepCopy(stored ?? this.newEntry());
    await this.showEntry();
    settle(this.mapGridInfo);
  }

  protected saveEntry(entry: MapGridInfo): Promise<boolean> {
    const sent = ObjectUtil.deepCopy(entry);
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
    // A late answer may find the scene on another map, or showing a wave.
    if (formMgr.getComponentByUid(FormPath.EDITOR_FORM)?.editorMapId === mapId)
      EventListener.emit(EDITOR_FORM_EVENT.DEAL_MAP_GRID_MODEL_DATA, cells, ...this.redrawArgs);
    return true;
  }
}

const nameOf = (cell: MapGridInfo | undefined) =>
  cell && analysesCardConfig.getModelInfoByID(cell.modelLevel.modelID || groundModelID(cell))?.modelName;
