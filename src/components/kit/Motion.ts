import { Component, register, type Tween, type TweenValues, tween } from '../../engine';

/** Moves its node through the states in `steps`, and begins again after the last one. */
export class Motion extends Component {
  steps: readonly (readonly [seconds: number, values: TweenValues])[] = [];

  private running: Tween | null = null;

  override onEnable(): void {
    this.running = tween(this.node);
    for (const [seconds, values] of this.steps) this.running.to(seconds, values, 'quadInOut');
    this.running.forever().start();
  }

  override onDisable(): void {
    this.running?.stop();
  }
}
register('Motion', Motion);
