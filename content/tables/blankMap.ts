/** Where the editor opens the first time: a bare field that players never come to, without waves or cells. */
import { MAP_TYPE } from '../../src/define';
import { mapOf } from './battle/maps';
import type { FeatureTables } from './feature';

export const BLANK_MAP_ID = 10100;

const { info } = mapOf(BLANK_MAP_ID, MAP_TYPE.BASE, 1, 0, {
  name: '试验灶台',
  desc: '空空的灶台，留给编辑器试手。',
  ground: 'porch',
  hand: ['stove', 'xiaolong', 'bun'],
  level: 0,
  gifts: [],
  waves: [],
  more: { costVitality: 0 },
});

export default { mapInfos: { [BLANK_MAP_ID]: info } } satisfies FeatureTables;
