import { register } from '../../../engine';
import type { EntityModel } from '../model/EntityModel';
import { BattleEntityView } from './BattleEntityView';
import type { SkeletonData } from './bodies';
import { GHOST } from './look';

/** A player's avatar with what he wears. Once beaten, he stays as a motionless ghost. */
export class BattlePlayerView extends BattleEntityView {
  battlePlayerModel: EntityModel | null = null;

  override initEntityData(model: EntityModel, skeletonData?: SkeletonData | null): void {
    super.initEntityData(model, skeletonData);
    this.battlePlayerModel = model;
  }

  /** Somebody's equipment has changed: the view shows anew what its own model wears. */
  isSameBattlePlayerModel(model: EntityModel): void {
    this.battlePlayerModel = model;
    this.updateBattlePlayerModel();
  }

  override updateEntityViewFrame(): void {
    super.updateEntityViewFrame();
    if (!this.spineBody || !this.isDie()) return;
    this.spineBody.paused = true;
    this.equipment?.pause();
    this.updateModelOpacity(GHOST.opacity, GHOST.color);
  }
}
register('BattlePlayerView', BattlePlayerView);
