import { assets, Component, game, instantiate, register } from '../engine';
import { startLine } from '../engine/render/startLine';
import { findHost } from '../hosts';

/** The first, empty scene. It is replaced as soon as the code of `MainScene` has been loaded. */
export class Main extends Component {
  override start(): void {
    this.runMainScene().then(startLine.remove, startLine.fail);
  }

  private async runMainScene(): Promise<void> {
    // The scene also opens without its pictures. If not even its ground comes, the page tells the player why.
    const ground = assets.load('image/form/base/backdrop', 'spriteFrame');
    // The scene names this one too, but only when its script has come.
    void assets.preload(['image/form/welcome/logo'], null, () => {});
    const [scene] = await Promise.all([assets.load('prefabs/MainScene', 'prefab'), findHost(), ground]);
    game.addScene('mainScene', (canvas) => {
      for (const node of [...instantiate(scene).children]) canvas.addChild(node);
      canvas.addComponent('MainScene');
    });
    game.runScene('mainScene');
  }
}
register('Main', Main);
