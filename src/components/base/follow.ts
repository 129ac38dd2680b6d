import { news } from '../../core/news';
import { type Component, Ticker } from '../../engine';

type Draw = () => unknown;

/** Looks again when the count has gone on, once in a frame, and only while its owner can be seen. */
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
 * Draws now, and again in each later frame in which a server told something of the player or a minute began: how
 * screens, panels and cells show what is, however the news came. What came while the owner was hidden is drawn when it
 * shows again.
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
export const follow = (owner: Component, draw: Draw): Promise<void> => begin(byNews, owner, draw, () => news.count);

/**
 * The same for what a screen asks a server for, sorts, or counts from today on: does it now, and anew on each later day,
 * once the player's own things have been fetched for that. Lists stay under his hand then too: `showPage`, or
 * `replaceListData` where there is but one page.
 *
 *     override initForm() {
 *       return eachDay(this, () => this.showRanks());
 *     }
 */
export const eachDay = (owner: Component, show: Draw): Promise<void> => begin(byDay, owner, show, () => news.days);
