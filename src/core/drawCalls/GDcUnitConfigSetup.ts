import { CacheMode, type Label } from '../../engine';
import { GDcDisType, GDcUnitConfigSetupType } from './enums';
import type { GDcDataNode } from './GDcDataNode';

const { Name, NameStart, NameEnd, Lable, Sprite, Spine, Auto } = GDcUnitConfigSetupType;

/** One sorting rule: which nodes are drawn together. */
export class GDcUnitConfigSetup {
  /** Which nodes the rule takes. */
  type = Auto;
  /** Whether a rule for texts takes only texts with the cache mode `lableCacheMode` (缓存模式:启用). */
  lableCacheEnable = false;
  /** The cache mode that such a rule takes (缓存模式:类型). */
  lableCacheMode: CacheMode = CacheMode.NONE;
  /** Brings texts or sprites of one texture together, even past others that they touch (叠加图集排序). */
  textSortEnable = false;
  /** For rules by name: the whole name, its start or its end (名称配置). */
  nameCnf = '';

  constructor(settings: Partial<GDcUnitConfigSetup> = {}) {
    Object.assign(this, settings);
  }

  takesName(name: string): boolean {
    if (this.type === Name) return name === this.nameCnf;
    if (this.type === NameStart) return name.startsWith(this.nameCnf);
    return this.type === NameEnd && name.endsWith(this.nameCnf);
  }

  takesKind({ dis, disType }: GDcDataNode): boolean {
    if (this.type === Sprite) return disType === GDcDisType.Sprite;
    if (this.type === Spine) return disType === GDcDisType.Spine;
    if (this.type !== Lable || disType !== GDcDisType.Lable) return false;
    return !this.lableCacheEnable || (dis as Label).cacheMode === this.lableCacheMode;
  }
}
