import { Component, register, type Ui } from '../../engine';

/** For so many seconds nobody can have seen what has come up. */
const SECONDS = 0.4;

/**
 * Lies over a window that comes up by itself, perhaps just where the player is about to tap something else. It keeps all
 * touches from the window until he can have seen it.
 */
export class Unseen extends Component {
  private cancel: (() => void) | null = null;

  override get touchRole() {
    return this.cancel ? 'keep' : 'none';
  }

  override onEnable(): void {
    this.begin();
  }

  override onDisable(): void {
    this.end();
  }

  /** Call this when something else comes up in the same window. */
  begin(): void {
    this.end();
    this.cancel = this.node.after(SECONDS, () => this.end());
  }

  /** Call this when the player knows what comes, since his own tap has led to it. */
  end(): void {
    this.cancel?.();
    this.cancel = null;
  }
}
register('Unseen', Unseen);

/** The last part of a window that comes up by itself. */
export const unseen = <C>(ui: Ui<C>) => ui.plain({ name: 'unseen', size: [1600, 720], widget: 'fill', with: [Unseen] });
