import { type DrawGroup, isGroup } from '../drawList';
import { device } from './run';

/** Names of the nodes that the last frame drew, from back to front. */
export function drawnNames(): string[] {
  const { drawn } = device();
  return drawn ? namesIn(drawn) : [];
}

function namesIn(group: DrawGroup): string[] {
  return group.items.flatMap((entry) => (isGroup(entry) ? namesIn(entry) : [entry.component.node.name]));
}
