/** How far a step goes in the town, and where the road allows it. Durations are frames, not seconds. */
import type { TownSceneAsset } from '../../config/records/scene';
import { type PLAYER_ANI_TYPE, PLAYER_SPEED_X } from '../../define';
import type { Point } from '../../engine';

export interface MoveInput {
  /** Each axis from -100 to 100. */
  directionX: number;
  directionY: number;
  /** Duration in frames. */
  dt: number;
  type: PLAYER_ANI_TYPE;
}

export type Road = Pick<TownSceneAsset, 'arrRoadDataList' | 'nodeWidth'>;

export const FULL_INPUT = 100;
/** Pixels per frame at full input. */
export const ENTITY_SPEED: Readonly<Point> = { x: PLAYER_SPEED_X, y: 5 };
/** Height of a road row in pixels. All clients and the server use this value, not the town's own cell height. */
const ROW_HEIGHT = 40;

export const clamp = (value: number, min: number, max: number): number => Math.min(Math.max(value, min), max);

export const lerp = (from: number, to: number, share: number): number => from + (to - from) * share;

export const stepOf = ({ directionX, directionY, dt }: MoveInput, speed: Point): Point => ({
  x: Math.floor((directionX / FULL_INPUT) * dt * speed.x),
  y: Math.floor((directionY / FULL_INPUT) * dt * speed.y),
});

/** The lower edges of the lowest and the highest road row at `x`, in pixels; null where there is no road. */
export function roadRows({ arrRoadDataList, nodeWidth }: Road, x: number): { lowest: number; highest: number } | null {
  const column = Math.floor(x / nodeWidth);
  const isRoad = (row: number[]) => row[column] === 0;
  const first = arrRoadDataList.findIndex(isRoad);
  if (first < 0) return null;
  return { lowest: first * ROW_HEIGHT, highest: arrRoadDataList.findLastIndex(isRoad) * ROW_HEIGHT };
}
