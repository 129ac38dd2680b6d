import { AwardItemData } from './records';
import { f, list, num, opt, text } from './schema';

/**
 * The result code of a call. All other fields of a reply must be optional: after an error the server sends only the
 * code, and a reply without a required field cannot be read.
 */
export const code = f('code', num);

/** What the player received through a call. */
export const awards = opt('arrBasePropList', list(AwardItemData));

/** The fields with which a client tells a server which player its connection belongs to. */
export const bindFields = [f('token', text), f('groupId', num), f('logicGroupId', num), f('uin', num)] as const;
