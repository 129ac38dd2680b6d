/** The maps of the ruins. In the game's tables a ruin is an activity, and each award of it belongs to one map. */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { activityServerData } from '../../data/activityServerData';
import { roleServerData } from '../../data/roleServerData';
import {
  ACTIVITY_AWARD_RECEIVE_STATUS,
  ACTIVITY_AWARD_VERIFY_TYPE,
  ACTIVITY_ID,
  CHAPTER_ID,
  GODDESS_MAX_PASS_INDEX,
  MAP_TYPE,
  ROLE_BASE_ID,
} from '../../define';

/** How many maps of a ruin are cleared; -1 for a ruin that doesn't exist. */
export const clearedIn = (activityIndex: number): number =>
  roleServerData.getGoddessProgress(
    roleServerData.getRoleBaseValueById(ROLE_BASE_ID.GODDESS_PROGRESS_DATA),
    activityIndex,
  );

export function mapsOf(activityIndex: number) {
  const points = analysesChapterConfig.getChapterInfoById(CHAPTER_ID.GODDESS)?.distMapTypes[MAP_TYPE.GODDESS_COPY];
  const ruin = analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.GODDESS, activityIndex);
  return (ruin?.arrActivityAwardInfoList ?? []).flatMap((award) => {
    const mapId = award.verifyAwardValues[ACTIVITY_AWARD_VERIFY_TYPE.MAP_ID] ?? 0;
    const point = points?.find((one) => one.mapId === mapId);
    const map = analysesChapterConfig.getMapInfoById(mapId);
    return point && map ? [{ award, point, map }] : [];
  });
}

/** The number of the first map that isn't cleared yet, or of the last one when all are cleared. */
export const nextIndexIn = (activityIndex: number): number =>
  Math.min(clearedIn(activityIndex) + 1, GODDESS_MAX_PASS_INDEX);

export const hasAward = (activityIndex: number): boolean =>
  mapsOf(activityIndex).some(
    ({ award, map }) =>
      activityServerData.checkActivityAwardReceiveStatus(award, map) === ACTIVITY_AWARD_RECEIVE_STATUS.RECEIVE_AWARD,
  );
