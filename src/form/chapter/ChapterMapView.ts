import { setPicture } from '../../components/base';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { ChapterInfo, ChapterMapPoint, MapInfo } from '../../config/records/chapter';
import type { ChapterSceneAsset } from '../../config/records/scene';
import { MAP_TYPE } from '../../define';
import { SELECT_STATUS } from '../../define/constant';
import { Component, register, Sprite } from '../../engine';
import { isNextStage, MapPointItem } from './MapPointItem';

/** One chapter on the strip: its picture and its stages. It is filled again when the strip has moved on. */
export class ChapterMapView extends Component {
  chapterInfo: ChapterInfo | null = null;
  mapType: number = MAP_TYPE.BASE;
  readonly arrMapPointItemList: MapPointItem[] = [];

  private get points(): ChapterMapPoint[] {
    return this.chapterInfo?.distMapTypes[this.mapType] ?? [];
  }

  updateChapterInfo(chapterInfo: ChapterInfo, chapterAsset: ChapterSceneAsset, mapType: number): void {
    this.chapterInfo = chapterInfo;
    this.mapType = mapType;
    this.updateChapterImage(chapterAsset);
    this.initMapPointItemList();
  }

  updateChapterImage({ assetName }: ChapterSceneAsset): void {
    void setPicture(this.node.getComponent(Sprite), `image/chapter/${assetName}`);
  }

  /**
   * The stage that comes next is selected from the beginning. Cells that this chapter has no stage for are hidden:
   * they would lead into the one shown before.
   */
  initMapPointItemList(): void {
    for (const cell of this.arrMapPointItemList) cell.node.active = false;
    this.points.forEach((point, i) => {
      this.arrMapPointItemList[i] ??= MapPointItem.create(this.node);
      const cell = this.arrMapPointItemList[i];
      const map = analysesChapterConfig.getMapInfoById(point.mapId);
      this.place(cell, point);
      cell.node.active = map !== undefined;
      cell.updateSelectStatus(map && isNextStage(map) ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT);
      if (map) cell.updateMapInfoItem(map);
    });
  }

  /** Selects that stage, and no other. */
  updateMapPointItem({ mapId }: MapInfo): void {
    for (const cell of this.arrMapPointItemList) {
      cell.updateSelectStatus(cell.mapInfo?.mapId === mapId ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT);
    }
  }

  updateMapItemPosition(chapterInfo: ChapterInfo, { mapId }: MapInfo): void {
    this.chapterInfo = chapterInfo;
    const index = this.points.findIndex((point) => point.mapId === mapId);
    const cell = this.arrMapPointItemList[index];
    if (cell) this.place(cell, this.points[index]!);
  }

  /** Points count from the lower left corner of the picture. */
  private place(cell: MapPointItem, { x, y }: ChapterMapPoint): void {
    cell.node.setPosition(x - this.node.width / 2, y - this.node.height / 2);
  }
}
register('ChapterMapView', ChapterMapView);
