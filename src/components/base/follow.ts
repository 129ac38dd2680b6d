import { news } from '../../core/news';
import { type Component, Ticker } from '../../engine';

type Draw = () => unknown;

/** Looks again at what servers have told, once in a frame, and only while its owner can be seen. */
class Follower extends Ticker {
  private seen = -1;
  private isDrawing = false;

  constructor(
    private readonly owner: Component,
    private readonly draw: Draw,
  ) {
    super(owner.node);
  }

  async look(): Promise<void> {
    this.seen = news.count;
    this.isDrawing = true;
    try {
      await this.draw.call(this.owner);
    } finally {
      this.isDrawing = false;
    }
  }

  protected tick(): void {
    const isDue = this.seen !== news.count && !this.isDrawing;
    if (isDue && this.owner.enabledInHierarchy) this.look().catch(console.error);
  }
}

const followers = new WeakMap<Component, Follower>();

/**
 * Draws now, and again in each later frame in which a server told something of the player: how screens, panels and
 * cells show what is, however the news came. What came while the owner was hidden is drawn when it shows again.
 *
 *     override async initForm(mailId: number) {
 *       this.mailId = mailId;
 *       await follow(this, this.draw);
 *     }
 *
 * `draw` gets the owner as `this`, reads the caches and calls no server. It keeps what is the player's own: how far he
 * has scrolled (`replaceListData`), what he chose and what he typed. An owner follows with one drawing, the latest; one that
 * was closed while it still loaded, with none.
 */
export async function follow(owner: Component, draw: Draw): Promise<void> {
  followers.get(owner)?.stop();
  if (!owner.isValid) return;
  const follower = new Follower(owner, draw);
  followers.set(owner, follower);
  follower.begin();
  await follower.look();
}
