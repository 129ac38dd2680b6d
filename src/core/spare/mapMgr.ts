// Spare: the place of a map builder that may come.

import type { Node } from '../../engine';

export class MapMgr {
  groundNodes: Node[] = [];
  assets: Record<string, unknown> = {};

  async buildMap(_mapId: number, _node: Node): Promise<void> {}
}

export const mapMgr = new MapMgr();
