import { Strips } from '../../../../components/kit';
import type { MapInfo } from '../../../../config/records/chapter';
import { loader } from '../../../../core/loader';
import { baseData } from '../../../../data/baseData';
import { BATTLE_NODE_LAYER_TYPE } from '../../../../define';
import { GAME_DIMENSION } from '../../../../define/client';
import { Component, type Node, register, Sprite, view } from '../../../../engine';
import { addNode } from '../nodes';

const pictureOf = ({ mapModelID }: MapInfo) => `map/${mapModelID}/spriteFrame`;

/** The picture of a map, below everything else on the battle's node. That node gets the picture's size. */
export class MiniMapView extends Component {
  battleMapImage: Node | null = null;
  /** The map asked for last. */
  mapInfo: MapInfo | null = null;

  initBattleMapViewData(): void {
    if (this.battleMapImage) return;
    this.battleMapImage = addNode(this.node, 'battleMapImage', BATTLE_NODE_LAYER_TYPE.BATTLE_MAP_IMAGE);
    this.battleMapImage.addComponent(Sprite);
  }

  /** Loads the map's picture. If that fails, the battle runs on an empty ground. */
  async loadMapAssets(mapInfo: MapInfo): Promise<void> {
    this.mapInfo = mapInfo;
    if (baseData.DIMENSIONAL !== GAME_DIMENSION.TWO) return;
    this.initBattleMapViewData();
    const frame = await loader.loadImage(pictureOf(mapInfo));
    if (!this.isValid) loader.releaseResource(`image/${pictureOf(mapInfo)}`);
    if (!this.isValid || this.mapInfo !== mapInfo) return;
    this.battleMapImage!.getComponent(Sprite)!.frame = frame;
    if (frame) this.fit(frame.width, frame.height);
  }

  protected fit(width: number, height: number): void {
    this.node.setSize(width, height);
  }

  override onDestroy(): void {
    this.battleMapImage?.destroy();
  }
}
register('MiniMapView', MiniMapView);

/**
 * A map that fills the screen's height. The battle's coordinates are pixels of the picture, counted from its middle.
 */
export class BaseMapView extends MiniMapView {
  protected override fit(width: number, height: number): void {
    super.fit(width, height);
    this.node.setScale(view.height / height);
    const ground = this.battleMapImage!;
    (ground.getComponent(Strips) ?? ground.addComponent(Strips)).show();
  }

  releaseAsset(): void {
    if (this.mapInfo) loader.releaseResource(`image/${pictureOf(this.mapInfo)}`);
  }

  /** Destroys all children here: one that was only removed before its node ends would keep its textures. */
  override onDisable(): void {
    for (const child of [...this.node.children]) child.destroy();
  }
}
register('BaseMapView', BaseMapView);

export class BattleMapView extends BaseMapView {}
register('BattleMapView', BattleMapView);
