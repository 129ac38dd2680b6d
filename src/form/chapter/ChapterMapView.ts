import { setPicture } from '../../components/base';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { ChapterInfo, ChapterMapPoint, MapInfo } from '../../config/records/chapter';
import type { ChapterSceneAsset } from '../../config/records/scene';
import { MAP_TYPE } from '../../define';
import { SELECT_STATUS } from '../../define/client';
import { assets, Component, register, Sprite } from '../../engine';
import { MapPointItem } from './MapPointItem';
import { CHAPTER_WIDTH } from './strip';

/** A chapter that is nearer to the edge of the screen than this may come into sight in the next moment of a drag. */
const NEAR = 960;

/** One chapter on the strip: its picture and its stages. When the strip moves on, the view shows another chapter. */
export class ChapterMapView extends Component {
  chapterInfo: ChapterInfo | null = null;
  mapType: number = MAP_TYPE.BASE;
  readonly arrMapPointItemList: MapPointItem[] = [];
  /** The stage that was tapped last; 0 for none. */
  private chosenMapId = 0;
  /** The path of the chapter's picture until it is asked for. */
  private unasked = '';

  private get picture(): Sprite {
    return this.node.getComponent(Sprite)!;
  }

  private get points(): ChapterMapPoint[] {
    return this.chapterInfo?.distMapTypes[this.mapType] ?? [];
  }

  /**
   * Only chapters in sight and near it take memory. Near ones are decoded first, so that a drag never waits for them,
   * and fetched only while nothing else is: their pictures are large.
   */
  override lateUpdate(): void {
    const { picture, node, unasked } = this;
    const strip = node.parent!;
    const way = Math.abs(strip.x + node.x) - (strip.parent!.width + CHAPTER_WIDTH) / 2;
    if (unasked && (way < 0 || (way < NEAR && !assets.isLoading))) {
      this.unasked = '';
      void setPicture(picture, unasked, true);
    }
    picture.enabled = way < 0 || (way < NEAR && picture.frame?.prepare() === null);
  }

  updateChapterInfo(chapterInfo: ChapterInfo, chapterAsset: ChapterSceneAsset, mapType: number): void {
    this.chapterInfo = chapterInfo;
    this.mapType = mapType;
    this.chosenMapId = 0;
    this.updateChapterImage(chapterAsset);
    this.initMapPointItemList();
  }

  updateChapterImage({ assetName }: ChapterSceneAsset): void {
    this.unasked = `image/chapter/${assetName}`;
  }

  /** Hides the cells that this chapter doesn't need: they still belong to stages of the chapter before. */
  initMapPointItemList(): void {
    const { points, arrMapPointItemList: cells } = this;
    while (cells.length < points.length) cells.push(MapPointItem.create(this.node));
    for (const [i, cell] of cells.entries()) {
      const point = points[i];
      const map = point && analysesChapterConfig.getMapInfoById(point.mapId);
      cell.node.active = map !== undefined;
      if (!map) continue;
      this.place(cell, point);
      cell.updateMapInfoItem(map);
    }
    this.markStage();
  }

  /** Selects this stage, and no other. */
  updateMapPointItem({ mapId }: MapInfo): void {
    this.chosenMapId = mapId;
    this.markStage();
  }

  private markStage(): void {
    for (const cell of this.arrMapPointItemList) {
      const isChosen = cell.mapInfo?.mapId === this.chosenMapId;
      cell.updateSelectStatus(isChosen ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT);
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
