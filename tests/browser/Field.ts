import { expect } from 'vitest';
import type { Point } from '../../src/engine';
import type { BattleBaseScene } from '../../src/scene/battle/scenes/BattleBaseScene';
import type { Player } from './player';

/** The battle on a player's page. Questions run on that page, so they can use nothing but their arguments. */
export class Field<Scene extends BattleBaseScene> {
  private constructor(
    readonly player: Player,
    private readonly scene: Awaited<ReturnType<Player['page']['waitForFunction']>>,
  ) {}

  static async of<Scene extends BattleBaseScene>(player: Player): Promise<Field<Scene>> {
    const scene = await player.page.waitForFunction(() =>
      dev.find('Canvas/BattleSceneNode')?.components.find((component) => 'battle' in component),
    );
    return new Field(player, scene);
  }

  ask<Answer, Arg = undefined>(question: (scene: Scene, arg: Arg) => Answer, arg?: Arg): Promise<Answer> {
    return this.scene.evaluate(question as never, arg);
  }

  async until<Arg = undefined>(isTrue: (scene: Scene, arg: Arg) => boolean | Promise<boolean>, arg?: Arg) {
    await expect.poll(() => this.ask(isTrue, arg), { message: String(isTrue) }).toBe(true);
  }

  cell(column: number, row: number): Promise<Point> {
    return this.ask(({ node, battle }, at) => node.toWorld(battle.grid.getGridPos(at.column, at.row)), { column, row });
  }

  /** From now on a running battle goes on only in `pass`, so that the test may take its time between two taps. */
  holdTime(): Promise<void> {
    return this.ask((scene) => {
      const stepper = Reflect.get(scene, 'stepper');
      const isDue = stepper.isDue.bind(stepper);
      stepper.isDue = (dt: number) => (scene.isPlaying ? Reflect.get(scene, 'isPassing') === true : isDue(dt));
    });
  }

  /** Runs so many seconds of the battle without drawing a frame. */
  async pass(seconds: number): Promise<void> {
    await this.ask(async (scene, steps) => {
      Reflect.set(scene, 'isPassing', true);
      for (let step = 0; step < steps; step++) {
        scene.update!(1 / 60);
        // The auto battle waits for promises, which otherwise resolve between two frames.
        for (let turn = 0; turn < 100; turn++) await null;
      }
      Reflect.set(scene, 'isPassing', false);
    }, seconds * 60);
  }

  /** @param each runs before every second of the battle */
  async passUntil(isTrue: (scene: Scene) => boolean, each?: () => Promise<void>): Promise<void> {
    for (let seconds = 0; !(await this.ask(isTrue)); seconds++) {
      expect(seconds, String(isTrue)).toBeLessThan(600);
      await each?.();
      await this.pass(1);
    }
  }
}
