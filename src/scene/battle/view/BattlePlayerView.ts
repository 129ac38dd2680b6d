import { register } from '../../../engine';
import type { ShownModel } from '../model/EntityModel';
import { BattleEntityView } from './BattleEntityView';
import type { SkeletonData } from './bodies';
import { GHOST } from './look';

/** Draws a player's avatar with its equipment. A beaten avatar stays on the field, motionless and half transparent. */
export class BattlePlayerView extends BattleEntityView {
  battlePlayerModel: ShownModel | null = null;

  override initEntityData(model: ShownModel, skeletonData?: SkeletonData | null): void {
    super.initEntityData(model, skeletonData);
    this.battlePlayerModel = model;
  }

  /** Call this when the equipment of an avatar has changed. Shows again what this view's avatar wears. */
  isSameBattlePlayerModel(model: ShownModel): void {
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
