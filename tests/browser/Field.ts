import { expect } from 'vitest';
import type { Point } from '../../src/engine';
import type { BattleBaseScene } from '../../src/scene/battle/scenes/BattleBaseScene';
import type { Player } from './player';

/** A look at the battle on a player's page. Questions run there, so they take nothing along but their argument. */
export class Field<Scene extends BattleBaseScene> {
  private constructor(
    readonly player: Player,
    private readonly scene: Awaited<ReturnType<Player['page']['waitForFunction']>>,
  ) {}

  static async of<Scene extends BattleBaseScene>(player: Player): Promise<Field<Scene>> {
    const scene = await player.page.waitForFunction(() =>
      dev.find('Canvas/BattleSceneNode')?.components.find((component) => 'battleLogicControl' in component),
    );
    return new Field(player, scene);
  }

  ask<Answer, Arg = undefined>(question: (scene: Scene, arg: Arg) => Answer, arg?: Arg): Promise<Answer> {
    return this.scene.evaluate(question as never, arg);
  }

  async until<Arg = undefined>(isTrue: (scene: Scene, arg: Arg) => boolean, arg?: Arg): Promise<void> {
    await expect.poll(() => this.ask(isTrue, arg), { timeout: 60_000, message: String(isTrue) }).toBe(true);
  }

  cell(column: number, row: number): Promise<Point> {
    return this.ask(({ node, battle }, at) => node.toWorld(battle.grid.getGridPos(at.column, at.row)), { column, row });
  }
}
