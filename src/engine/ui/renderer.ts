import { Component, type DrawRole } from '../core/component';
import { game } from '../core/loop';

/**
 * Whatever the draw list takes as one item.
 *
 * Engine components keep their settings in own fields, which a copy of the node takes over;
 * what a copy must not share (a running drag, a cached picture) is `#private`.
 */
export abstract class Renderer extends Component {
  /** Grows with every `refresh`. */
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
