/** Where the maps of a chapter stand on its picture. A chapter has at most as many maps as there are places here. */
export const POINT_PLACES = [
  [-163, -26],
  [-95, 0],
  [-7, 30],
  [80, -20],
  [165, 0],
] as const;

/** Scale and place of the node that holds `POINT_PLACES`, on the chapter's picture of 744 x 332. */
export const TRAIL = { scale: 1.7, at: [0, -36] } as const;
/** The scale of the pots that mark the maps, so that there is room between them. */
export const POT_SCALE = 0.7;

/** How many maps are won in the current run. After the last map, a new run begins. */
export const wonInRun = (progress: number, mapCount: number): number =>
  progress < Math.min(mapCount, POINT_PLACES.length) ? progress : 0;
