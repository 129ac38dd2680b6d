import { Component, type DrawRole } from '../core/component';
import { game } from '../core/loop';

/**
 * The base of all components that draw something.
 *
 * Engine components keep their settings in common fields, which are copied together with the node.
 * What a copy must not share, such as a running drag or a cached picture, is `#private`.
 */
export abstract class Renderer extends Component {
  /** Goes up by one with every `refresh`. */
  revision = 0;

  override get drawRole(): DrawRole {
    return 'item';
  }

  /** Makes the screen prepare this component anew, although nothing about it has changed. */
  refresh(): void {
    this.revision += 1;
  }

  override onEnable(): void {
    game.activeRenderers.add(this);
  }

  override onDisable(): void {
    game.activeRenderers.delete(this);
  }
}

export abstract class UIRenderer extends Renderer {
  /** "#rrggbb" or "#rrggbbaa". */
  color = '#ffffff';
}
