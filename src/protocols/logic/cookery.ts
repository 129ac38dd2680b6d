/*
 * Defines two calls that change a cookery and reply with `code` alone.
 */
import { code } from '../fields';
import { api, f, list, num, text } from '../schema';

export const cookery = {
  ComposeCookery: api(235, [f('cookeryId', num), f('arrCardUniqueIds', list(text)), f('costType', num)], [code]),
  UpgradeCookery: api(236, [f('cookeryId', num)], [code]),
};
