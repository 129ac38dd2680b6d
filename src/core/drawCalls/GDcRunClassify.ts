import type { Label, Skeleton, Sprite } from '../../engine';
import { GDcBatchType, GDcDisType } from './enums';
import type { GDcDataDiff } from './GDcDataDiff';
import type { GDcDataNode } from './GDcDataNode';

const getSpriteKey = ({ frame }: Sprite): string => (frame ? frame.textureId || frame.atlasId || frame.uuid : '');

/** A text has no texture before it is first drawn. */
const getLableKey = ({ textureId, fontId }: Label): string => textureId || fontId;

/** Two nodes can share a draw call only if this text is the same for both. */
export function keyOf({ dis, disType }: GDcDataNode): string {
  if (disType === GDcDisType.Sprite) return getSpriteKey(dis as Sprite);
  if (disType === GDcDisType.Lable) return getLableKey(dis as Label);
  return disType === GDcDisType.Spine ? ((dis as Skeleton).data?.uuid ?? '') : '';
}

/** Texts and pictures may lie on one texture; outlines and unknown drawings share nothing. */
function familyOf({ dis, disType }: GDcDataNode): GDcBatchType {
  if (disType === GDcDisType.Sprite || disType === GDcDisType.Lable) return GDcBatchType.Texture2D;
  if (disType !== GDcDisType.Spine) return GDcBatchType.No;
  const { batched, data } = dis as Skeleton;
  return batched && data ? GDcBatchType.Spine : GDcBatchType.No;
}

export const GDcRunClassify = {
  getSpriteKey,
  getLableKey,

  /** Notes which nodes of a layer share a key. */
  run(layer: readonly GDcDataNode[], diff: GDcDataDiff): void {
    layer.forEach((data, place) => {
      const family = familyOf(data);
      if (family !== GDcBatchType.No) diff.add(family, keyOf(data), data, place);
    });
  },
};
