import type { Component, Node } from '../../engine';

const latest = new WeakMap<object, Map<string, symbol>>();

/**
 * To be asked after an `await`: whether the owner is still there and has begun nothing newer on the same topic.
 *
 *     const isNewest = newestRequest(this, 'members');
 *     const reply = await logicClient.ApiGetGuildMemberRankList(guildId);
 *     if (!isNewest()) return;
 */
export function newestRequest(owner: Node | Component, topic = ''): () => boolean {
  const request = Symbol();
  const topics = latest.get(owner) ?? new Map<string, symbol>();
  latest.set(owner, topics.set(topic, request));
  return () => owner.isValid && topics.get(topic) === request;
}
