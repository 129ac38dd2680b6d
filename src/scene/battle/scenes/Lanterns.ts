import { setPicture } from '../../../components/base';
import { MAP_DAY_STATUS } from '../../../define';
import { Node, Sprite } from '../../../engine';
import type { Battle } from '../control/BattleBaseControl';
import type { ShownModel } from '../model/EntityModel';
import type { Stage } from './effects';

const GLOW = 'image/form/battle/light/spriteFrame';
/** Above the ground and its cells, below everything that stands on them. */
const CHILD_INDEX = 2;
/** From a card's feet to the middle of its cell, in pixels. */
const RISE = 25;

/** At night, shows the light around cards that hold a lantern. Hidden mice can be hit there. */
export class Lanterns {
  private readonly glows = new Map<ShownModel, Node>();

  constructor(private readonly stage: Stage) {}

  update(battle: Battle): void {
    const isNight = battle.getDayStatus() === MAP_DAY_STATUS.NIGHT;
    const foods: readonly ShownModel[] = isNight ? battle.lists.arrCardMiddleModelList : [];
    const bearers = foods.filter(({ litCells }) => litCells.length > 0);
    for (const bearer of this.glows.keys()) if (!bearers.includes(bearer)) this.remove(bearer);
    for (const bearer of bearers) {
      if (!this.glows.has(bearer)) this.glows.set(bearer, this.addGlow());
      this.glows.get(bearer)!.setPosition(bearer.position.x, bearer.position.y + RISE);
    }
  }

  clear(): void {
    for (const bearer of this.glows.keys()) this.remove(bearer);
  }

  private remove(bearer: ShownModel): void {
    this.glows.get(bearer)?.destroy();
    this.glows.delete(bearer);
  }

  private addGlow(): Node {
    const glow = new Node('LanternNode');
    void setPicture(glow.addComponent(Sprite), GLOW);
    this.stage.node.addChild(glow, CHILD_INDEX);
    return glow;
  }
}
