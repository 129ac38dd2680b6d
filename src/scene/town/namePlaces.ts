/** Where the names of the town's players lie, so that none covers another, or seems to be somebody else's. */
import { clamp } from './movement';

export interface Named {
  /** Where the player stands. */
  x: number;
  y: number;
  /** His name's. */
  width: number;
  /** How far beside his feet it lies; null while it is hidden. */
  aside: number | null;
}

/** The middle of a name stays below its figure. */
const REACH = 44;
/** Its way in a frame, as long as a runner's. What would have to go further fades instead. */
const SLIDE = 10;
const GAP = 4;
/** Names whose players stand less apart, up or down the road, would touch. */
const ROW = 36;
/** Whoever stands so much further down the road hides a name behind his legs, or behind his head. */
const COVER = { from: 16, to: 170, width: 60 };

/**
 * Gives the names of the others their next places beside the feet, null where a crowd leaves none. The own one keeps its
 * place, and of two others the one that comes first in the list.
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
