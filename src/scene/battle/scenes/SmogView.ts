import { loader } from '../../../core/loader';
import { Node, Sprite } from '../../../engine';
import type { Battle } from '../control/BattleBaseControl';
import type { Stage } from './effects';

const FOG = 'image/form/battle/wu/spriteFrame';

/** The fog over the cells that no light reaches. A cell's cloud is made once and then only switched. */
export class SmogView {
  /** [column][row] */
  private readonly arrSmogViewList: (Node | undefined)[][] = [];

  constructor(private readonly stage: Stage) {}

  update(battle: Battle): void {
    const { grid, smogMissSurplusTime } = battle;
    for (let column = grid.smogStartColumn; column < grid.mapColumnCount; column++) {
      this.arrSmogViewList[column] ??= [];
      const clouds = this.arrSmogViewList[column]!;
      for (let row = 0; row < grid.mapRowCount; row++) {
        const isHidden = smogMissSurplusTime <= 0 && (grid.arrSmogStatusList[column]?.[row] ?? 0) < 0;
        if (isHidden) clouds[row] ??= this.addCloud(`SmogNode-${column}-${row}`, grid.getGridPos(column, row));
        const cloud = clouds[row];
        if (cloud) cloud.active = isHidden;
      }
    }
  }

  /** Removes all clouds. The next `update` makes new ones, perhaps for another map. */
  clear(): void {
    for (const cloud of this.arrSmogViewList.splice(0).flat()) cloud?.destroy();
  }

  private addCloud(name: string, { x, y }: { x: number; y: number }): Node {
    const cloud = new Node(name);
    const sprite = cloud.addComponent(Sprite);
    cloud.setPosition(x, y);
    this.stage.node.addChild(cloud);
    loader.loadAsset(FOG, 'spriteFrame', null, (_tag, frame) => {
      this.stage.updateLoadAssets(FOG, 1);
      if (sprite.isValid) sprite.frame = frame;
    });
    return cloud;
  }
}
