/** One picture that the client can ask for. The build renders it at twice its size. */
export interface PictureSource {
  /** The path under which the client asks for it, without "/spriteFrame". */
  path: string;
  size: readonly [width: number, height: number];
  /** Where the drawing's own (0, 0) lies in the picture; the upper left corner when left out. */
  origin?: readonly [x: number, y: number];
  svg: string;
  /** Nine-slice inset, the same on all sides, or left, right, top, bottom. */
  border?: number | readonly [number, number, number, number];
  /** Pictures with the same page name share one texture; large ones stand alone. */
  page?: string;
}

/** The page that holds the kit, icons and cells, so that a screen draws in few calls. */
export const UI = 'ui';
/** Whatever lies on a battlefield. */
export const BATTLE = 'battle';
/** Contents of cells: props, cards, mice, star marks. */
export const CELLS = 'cells';

/** Larger pictures would leave most of a page empty. */
const MAX_SHARED_SIDE = 400;

/** Puts a feature's pictures on a page of its own, so that a screen loads no other feature's. */
export const onPage = (page: string, sources: readonly PictureSource[]): PictureSource[] =>
  sources.map((source) => (Math.max(...source.size) > MAX_SHARED_SIDE ? source : { page, ...source }));
