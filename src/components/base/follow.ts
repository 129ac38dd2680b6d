import { news } from '../../core/news';
import { type Component, Ticker } from '../../engine';

type Draw = () => unknown;

/** Calls `draw` again when the count has changed: at most once in a frame, and only while the owner is visible. */
class Follower extends Ticker {
  private seen = -1;
  private isDrawing = false;

  constructor(
    private readonly owner: Component,
    private readonly draw: Draw,
    private readonly count: () => number,
  ) {
    super(owner.node);
  }

  async look(): Promise<void> {
    this.seen = this.count();
    this.isDrawing = true;
    try {
      await this.draw.call(this.owner);
    } finally {
      this.isDrawing = false;
    }
  }

  protected tick(): void {
    const isDue = this.seen !== this.count() && !this.isDrawing;
    if (isDue && this.owner.enabledInHierarchy) this.look().catch(console.error);
  }
}

type Followers = WeakMap<Component, Follower>;

async function begin(followers: Followers, owner: Component, draw: Draw, count: () => number): Promise<void> {
  followers.get(owner)?.stop();
  if (!owner.isValid) return;
  const follower = new Follower(owner, draw, count);
  followers.set(owner, follower);
  follower.begin();
  await follower.look();
}

const byNews: Followers = new WeakMap();
const byDay: Followers = new WeakMap();

/**
 * Draws now, and again whenever a server has told something about the player or a new minute has begun. So screens,
 * panels and cells always show the present state. What has changed while the owner was hidden is drawn when it shows
 * again.
 *
 *     override async initForm(mailId: number) {
 *       this.mailId = mailId;
 *       await follow(this, this.draw);
 *     }
 *
 * `draw` gets the owner as `this`, reads the caches and calls no server. It must keep what the player has done: how far
 * he has scrolled (`replaceListData`), what he has chosen and what he has typed. A later call replaces the owner's
 * earlier one. If the owner was closed while it was still loading, nothing is drawn.
 */
export const follow = (owner: Component, draw: Draw): Promise<void> => begin(byNews, owner, draw, () => news.count);

/**
 * Calls `show` now, and again on each later day when the player's data for that day has been fetched. This is for all
 * that a screen asks a server for, sorts, or counts from today on. Lists must stay scrolled then: fill them by
 * `showPage`, or by `replaceListData` if there is only one page.
 *
 *     override initForm() {
 *       return eachDay(this, () => this.showRanks());
 *     }
 */
export const eachDay = (owner: Component, show: Draw): Promise<void> => begin(byDay, owner, show, () => news.days);
