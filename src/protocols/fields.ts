import { AwardItemData } from './records';
import { f, list, num, opt, text } from './schema';

/**
 * The result of a call. It is the only field that every reply has: errors carry nothing else,
 * and a reply that lacks a required field would never reach its caller.
 */
export const code = f('code', num);

/** What a call brought the player. */
export const awards = opt('arrBasePropList', list(AwardItemData));

/** Every connection says with these fields whose it is. */
export const bindFields = [f('token', text), f('groupId', num), f('logicGroupId', num), f('uin', num)] as const;
