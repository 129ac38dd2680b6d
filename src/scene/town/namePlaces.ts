/** Where the names of the town's players lie, so that none covers another, or seems to be somebody else's. */
import { clamp } from './movement';

export interface Named {
  /** Where the player stands. */
  x: number;
  y: number;
  /** Width of the player's name. */
  width: number;
  /** How far the name lies beside the player's feet; null while it is hidden. */
  aside: number | null;
}

/** How far the middle of a name may lie beside the feet, in pixels: it stays below the figure. */
const REACH = 44;
/** Pixels that a name may slide per frame, as fast as a runner. A name that would have to go further fades instead. */
const SLIDE = 10;
const GAP = 4;
/** Names can touch only if their players' heights on the road differ by less than this, in pixels. */
const ROW = 36;
/** A player who stands this much further down the road, in pixels, covers names with a body of this width. */
const COVER = { from: 16, to: 170, width: 60 };

/**
 * Returns how far beside the feet each of the other players' names lies next; null where the crowd leaves no room. The
 * player's own name always keeps its place. Of two other names, the first one in the list keeps its place.
 */
export function placeNames(own: Named, others: readonly Named[]): (number | null)[] {
  const names = [own];
  const players = [own, ...others];
  return others.map((player) => {
    const place = placeAmong(names, players, player);
    if (place !== null) names.push({ ...player, x: player.x + place });
    return place;
  });
}

function placeAmong(names: readonly Named[], players: readonly Named[], { x, y, width, aside }: Named): number | null {
  let [left, right] = [-REACH, REACH];
  const keepClear = (other: Named, otherWidth: number) => {
    const room = (width + otherWidth) / 2 + GAP;
    if (other.x < x) left = Math.max(left, other.x + room - x);
    else right = Math.min(right, other.x - room - x);
  };
  for (const name of names) if (Math.abs(name.y - y) < ROW) keepClear(name, name.width);
  for (const player of players)
    if (y - player.y > COVER.from && y - player.y < COVER.to) keepClear(player, COVER.width);

  if (left > right) return null;
  const nearest = clamp(0, left, right);
  if (aside === null) return nearest;
  const next = clamp(nearest, aside - SLIDE, aside + SLIDE);
  return next >= left && next <= right ? next : null;
}
