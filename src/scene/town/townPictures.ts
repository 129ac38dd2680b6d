import type { TownSceneAsset } from '../../config/records/scene';
import { SCENE_ASSET_TYPE } from '../../define/client';
import { view } from '../../engine';

type Town = Pick<TownSceneAsset, 'width' | 'sliceWidth'>;

/** The rows of background slices, from the lowest. In a window that is higher than the design, one more on each side. */
export function seenRows({ height, sliceHeight }: Pick<TownSceneAsset, 'height' | 'sliceHeight'>): number[] {
  const rows = Array.from({ length: Math.floor(height / sliceHeight) }, (_, i) => i + 1);
  return view.bleed ? [0, ...rows, rows.length + 1] : rows;
}

/** The columns of background slices that a view around `x` shows: the first, and the one after the last. */
export function seenColumns({ width, sliceWidth }: Town, x: number, viewWidth: number): [first: number, end: number] {
  const half = viewWidth / 2;
  const isAtStart = x < half;
  const isAtEnd = x > width - half;
  const first = isAtEnd ? (width - viewWidth) / sliceWidth : (x - half) / sliceWidth;
  const end = isAtStart ? viewWidth / sliceWidth : (x + half) / sliceWidth;
  return [Math.max(0, Math.floor(first)), Math.min(Math.floor(width / sliceWidth), Math.floor(end) + 1)];
}

/** Paths of the town's pictures and of the background around the player. */
export function townPictures(town: TownSceneAsset, x: number): string[] {
  const folder = `image/town/${town.sceneMapId}`;
  const pictures = Object.values(town.assets)
    .flat()
    .filter(({ assetType }) => assetType === SCENE_ASSET_TYPE.PNG)
    .map(({ assetName }) => `${folder}/${assetName}/spriteFrame`);
  const [first, end] = seenColumns(town, x, town.viewWidth ?? 0);
  const columns = Array.from({ length: Math.max(0, end - first) }, (_, i) => first + i + 1);
  const slices = seenRows(town).flatMap((row) =>
    columns.map((column) => `${folder}/slices/${row}_${column}/spriteFrame`),
  );
  return [...new Set([...pictures, ...slices])];
}
