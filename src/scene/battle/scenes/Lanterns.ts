import { setPicture } from '../../../components/base';
import { MAP_DAY_STATUS } from '../../../define';
import { slideTips } from '../../../dialog/slideTips';
import { Node, Sprite } from '../../../engine';
import type { Battle } from '../control/BattleBaseControl';
import type { ShownModel } from '../model/EntityModel';
import type { GridCell } from '../world/Ground';
import type { Stage } from './effects';
import { isFoggy } from './SmogView';

const GLOW = 'image/form/battle/light/spriteFrame';
/** Above the ground and its cells, below everything that stands on them. */
const CHILD_INDEX = 2;
/** From a card's feet to the middle of its cell, in pixels. */
const RISE = 25;
/** Without a word, the cards that the fog covers again would seem to be lost. */
const FOG_IS_BACK = '没有灯笼照着，雾又盖住了卡牌';

interface Glow {
  node: Node;
  cells: readonly GridCell[];
}

/** At night, shows the light around cards that hold a lantern. Hidden mice can be hit there. */
export class Lanterns {
  private readonly glows = new Map<ShownModel, Glow>();

  constructor(private readonly stage: Stage) {}

  update(battle: Battle): void {
    const isNight = battle.getDayStatus() === MAP_DAY_STATUS.NIGHT;
    const foods: readonly ShownModel[] = isNight ? battle.lists.arrCardMiddleModelList : [];
    const bearers = foods.filter(({ litCells }) => litCells.length > 0);
    for (const [bearer, { cells }] of this.glows) {
      if (bearers.includes(bearer)) continue;
      this.remove(bearer);
      if (cells.some((cell) => isFoggy(battle, cell))) slideTips.addTips(FOG_IS_BACK);
    }
    for (const bearer of bearers) {
      if (!this.glows.has(bearer)) this.glows.set(bearer, { node: this.addGlow(), cells: bearer.litCells });
      this.glows.get(bearer)!.node.setPosition(bearer.position.x, bearer.position.y + RISE);
    }
  }

  clear(): void {
    for (const bearer of this.glows.keys()) this.remove(bearer);
  }

  private remove(bearer: ShownModel): void {
    this.glows.get(bearer)?.node.destroy();
    this.glows.delete(bearer);
  }

  private addGlow(): Node {
    const glow = new Node('LanternNode');
    void setPicture(glow.addComponent(Sprite), GLOW);
    this.stage.node.addChild(glow, CHILD_INDEX);
    return glow;
  }
}
