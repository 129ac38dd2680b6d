/** Where the maps of an expedition's chapter stand on its picture. A chapter has no more maps than there are places. */
export const POINT_PLACES = [
  [-163, -26],
  [-95, 0],
  [-7, 30],
  [80, -20],
  [165, 0],
] as const;

/** How the places lie on the picture, 744 x 332, from its middle; pots are smaller than the way between them. */
export const TRAIL = { scale: 1.7, at: [0, -36] } as const;
export const POT_SCALE = 0.7;

/** How many maps of the current run are won: after the last one it begins anew. */
export const wonInRun = (progress: number, mapCount: number): number =>
  progress < Math.min(mapCount, POINT_PLACES.length) ? progress : 0;
