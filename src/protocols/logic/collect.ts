/*
 * Defines the call that fetches the collection records for a given `uin`.
 */
import { code } from '../fields';
import { CollectData } from '../records';
import { api, f, list, num, opt } from '../schema';

export const collect = {
  GetCollectDataList: api(234, [f('uin', num)], [code, opt('arrCollectDataList', list(CollectData))]),
};
