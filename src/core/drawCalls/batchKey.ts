import type { Label, Skeleton, Sprite } from '../../engine';
import { GDcBatchType, GDcDisType } from './enums';
import type { GDcDataNode } from './GDcDataNode';

/** Texts and pictures may lie on one texture; outlines and unknown drawings share nothing. */
export function batchTypeOf({ dis, disType }: GDcDataNode): GDcBatchType {
  if (disType === GDcDisType.Sprite || disType === GDcDisType.Lable) return GDcBatchType.Texture2D;
  if (disType !== GDcDisType.Spine) return GDcBatchType.No;
  const { batched, data } = dis as Skeleton;
  return batched && data ? GDcBatchType.Spine : GDcBatchType.No;
}

/** What two nodes must have in common to share a draw call. */
export function batchKeyOf({ dis, disType }: GDcDataNode): string {
  if (disType === GDcDisType.Sprite) {
    const { textureId, atlasId, uuid } = (dis as Sprite).frame!;
    return textureId || atlasId || uuid;
  }
  if (disType === GDcDisType.Lable) {
    const { textureId, fontId } = dis as Label;
    // A text has no texture before it is first drawn.
    return textureId || fontId;
  }
  return disType === GDcDisType.Spine ? ((dis as Skeleton).data?.uuid ?? '') : '';
}
