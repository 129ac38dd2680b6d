/** The beginner guide: its progress, its statistics and its award. */
import { analysesAwardConfig } from '../../src/config/analysesAwardConfig';
import { DATA_TYPE, GAME_CODE, ROLE_BASE_ID } from '../../src/define';
import { GUIDE_DONE } from '../demoAccounts';
import { kept } from '../kept';
import { serve } from '../serve';
import { setDeck } from './battle';

const { SUCCESS, INVALID_PARAM, AWARD_DATA_NOT_EXIST, AWARD_HAS_AWARDED } = GAME_CODE;
const { BEGINNER_GUIDE_PROGRESS, BEGINNER_GUIDE_AWARD } = ROLE_BASE_ID;

/** In place of a progress, this number reports what is said when a stage is won for the first time. */
const FIRST_WINS = GUIDE_DONE + 1;

/** The last step that the client has reported, by the guide's progress. It shows where beginners give up. */
const reachedSteps = kept('guide', (): Record<number, number> => ({}));

const isUpTo = (last: number, progress: number) => Number.isInteger(progress) && progress >= 0 && progress <= last;

// The progress may go back: a lesson begins when its feature opens, even for players who skipped the guide.
serve('logic/game/UpdateBeginnerGuideProgress', ({ beginnerGuideProgress }, player, later) => {
  if (!isUpTo(GUIDE_DONE, beginnerGuideProgress)) return INVALID_PARAM;
  later(() => player.setValues({ [BEGINNER_GUIDE_PROGRESS]: beginnerGuideProgress }));
  return { code: SUCCESS, beginnerGuideProgress };
});

serve('logic/game/RecordBeginnerGuideData', ({ guideProgress, beginnerIndex }, player) => {
  if (!isUpTo(FIRST_WINS, guideProgress)) return INVALID_PARAM;
  reachedSteps(player)[guideProgress] = beginnerIndex;
  return SUCCESS;
});

serve('logic/award/GetBeginnerGuideAward', ({ awardIndex }, player) => {
  const award = analysesAwardConfig.getBeginnerGuideAwardByIndex(awardIndex);
  if (!award) return AWARD_DATA_NOT_EXIST;
  const taken = player.value(BEGINNER_GUIDE_AWARD);
  if (taken & (1 << awardIndex)) return AWARD_HAS_AWARDED;
  player.setValues({ [BEGINNER_GUIDE_AWARD]: taken | (1 << awardIndex) });
  const arrGiftDataList = player.award([award]);
  // The next battle offers these cards as the hand, since the guide explains it with them.
  const cardIds = arrGiftDataList.flatMap(({ dataType, uniqueId = '' }) =>
    dataType === DATA_TYPE.CARD ? uniqueId : [],
  );
  if (cardIds.length > 0) setDeck(player, cardIds);
  return { code: SUCCESS, arrGiftDataList };
});
