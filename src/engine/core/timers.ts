import type { Node } from './node';

export function startNodeTimer(_node: Node, _seconds: number, _fn: () => unknown): () => void {
  return () => {};
}
