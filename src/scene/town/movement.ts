/** How far a step goes in the town, and where the road lets it go. All of it counts frames, not time. */
import type { TownSceneAsset } from '../../config/records/scene';
import { type PLAYER_ANI_TYPE, PLAYER_SPEED_X } from '../../define';
import type { Point } from '../../engine';

export interface MoveInput {
  /** In hundredths, from -100 to 100. */
  directionX: number;
  directionY: number;
  /** Frames. */
  dt: number;
  type: PLAYER_ANI_TYPE;
}

export type Road = Pick<TownSceneAsset, 'arrRoadDataList' | 'nodeWidth'>;

export const FULL_INPUT = 100;
/** A frame's way at full input. */
export const ENTITY_SPEED: Readonly<Point> = { x: PLAYER_SPEED_X, y: 5 };
/** All clients and the server count the road's rows by this, whatever the town says of its cells. */
const ROW_HEIGHT = 40;

export const clamp = (value: number, min: number, max: number): number => Math.min(Math.max(value, min), max);

export const lerp = (from: number, to: number, share: number): number => from + (to - from) * share;

export const stepOf = ({ directionX, directionY, dt }: MoveInput, speed: Point): Point => ({
  x: Math.floor((directionX / FULL_INPUT) * dt * speed.x),
  y: Math.floor((directionY / FULL_INPUT) * dt * speed.y),
});

/** The heights at which the lowest and the highest row of road begin at that place; null where there is no road. */
export function roadRows({ arrRoadDataList, nodeWidth }: Road, x: number): { lowest: number; highest: number } | null {
  const column = Math.floor(x / nodeWidth);
  const isRoad = (row: number[]) => row[column] === 0;
  const first = arrRoadDataList.findIndex(isRoad);
  if (first < 0) return null;
  return { lowest: first * ROW_HEIGHT, highest: arrRoadDataList.findLastIndex(isRoad) * ROW_HEIGHT };
}
