/** What the beginner guide hands out: the three cards of the first battle. */
import type { FeatureTables } from './feature';
import { PROPS } from './propIDs';

export default {
  beginnerGuideAward: { 1: { propID: PROPS.beginnerCards, propCount: 1 } },
} satisfies FeatureTables;
