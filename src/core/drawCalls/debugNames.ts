import { CacheMode, type Label, type Sprite } from '../../engine';
import { GDcDisType } from './enums';
import type { GDcDataNode } from './GDcDataNode';
import { keyOf } from './GDcRunClassify';

const KINDS: Record<GDcDisType, string> = {
  [GDcDisType.No]: '',
  [GDcDisType.Sprite]: '图片',
  [GDcDisType.Lable]: '文本',
  [GDcDisType.Spine]: 'Spine',
  [GDcDisType.UIRenderer]: 'UIRend',
  [GDcDisType.Renderer]: 'Render',
  [GDcDisType.Graphics]: 'Graphics',
};

const packed = (isPacked: boolean): string => (isPacked ? '合批' : '图集');

/** Kind of the drawing, and where its batch key comes from. */
function describe({ dis, disType }: GDcDataNode): string {
  const kind = KINDS[disType];
  if (disType === GDcDisType.Sprite) {
    const { textureId, atlasId, packable } = (dis as Sprite).frame!;
    if (textureId) return `${kind} ${packed(packable)}`;
    return `${kind} ${atlasId ? '读取图集' : '图片信息'}`;
  }
  if (disType !== GDcDisType.Lable) return kind && `${kind} `;
  const { cacheMode, fontId } = dis as Label;
  if (cacheMode === CacheMode.CHAR) return `${kind} CHAR:${fontId}`;
  return cacheMode === CacheMode.NONE ? `${kind}✖ ${packed(false)}` : `${kind} ${packed(true)}`;
}

/** Puts the batch key in front of the node's name. Nodes with the same key can share a draw call. */
export function showKey(data: GDcDataNode): void {
  const { node } = data;
  const key = keyOf(data);
  const kind = describe(data);
  data.name ??= node.name;
  node.name = `${key.length > 20 ? `${key.slice(0, 17)}...` : key}${kind ? `【${kind}】` : ' '}${data.name}`;
}
