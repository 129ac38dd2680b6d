import { BEYOND } from '../art/scenery';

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
}

/** How a large ground goes on above and below: the client looks for these names in a window that is higher than the design. */
export const beyond = ({ path, size: [width, height] }: PictureSource, svg: string): PictureSource[] => [
  { path: `${path}_above`, size: [width, BEYOND], origin: [0, BEYOND], svg },
  { path: `${path}_below`, size: [width, BEYOND], origin: [0, -height], svg },
];
