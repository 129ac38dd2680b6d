/** The awards for the stars of each chapter. */
import type { StarAwardInfo } from '../../src/config/records/award';
import { MAP_TYPE } from '../../src/define';
import { award } from './awards';
import type { FeatureTables } from './feature';
import { campaign } from './maps';
import type { PropName } from './propIDs';

const CHAPTERS = [1, 2, 3, 4, 5];

/** The steps for the first chapter. In each later one the counts are multiplied by the chapter's number. */
const STEPS: Record<number, [stars: number, name: PropName, count: number][]> = {
  [MAP_TYPE.BASE]: [
    [3, 'coin', 1000],
    [6, 'clover', 2],
    [9, 'chest', 1],
    [30, 'ingot', 50],
  ],
  [MAP_TYPE.NIGHTMARE]: [
    [3, 'ingot', 20],
    [9, 'goldClover', 2],
  ],
  [MAP_TYPE.HELL]: [
    [3, 'ingot', 50],
    [9, 'transfer', 1],
  ],
};

const mapCount = (mapType: number, chapterId: number) =>
  campaign.filter(({ info }) => info.mapType === mapType && info.chapterId === chapterId).length;

/** Only the steps for which the chapter has enough stars. */
const awardsOf = (mapType: number, chapterId: number) =>
  STEPS[mapType]!.filter(([stars]) => stars <= 3 * mapCount(mapType, chapterId)).map(
    ([maxCount, name, count], i): StarAwardInfo => ({
      mapType,
      chapterId,
      awardIndex: i + 1,
      maxCount,
      awardDesc: 'CHAPTER_ID集齐MAX_COUNT颗星',
      ...award(name, count * chapterId),
    }),
  );

const byChapter = (mapType: number) => Object.fromEntries(CHAPTERS.map((id) => [id, awardsOf(mapType, id)]));

export default {
  starAwardInfos: Object.fromEntries(Object.keys(STEPS).map((mapType) => [mapType, byChapter(Number(mapType))])),
} satisfies FeatureTables;
