/*
 * Lists named examples that open the book on a chosen tab, or the form with the awards for cards.
 * An example of a tab ends only when its page is worth looking at. For a page with a small battle,
 * this means waiting until the battle counts frames.
 */
import { formMgr } from '../../core/formMgr';
import { AWARD_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { game } from '../../engine';
import type { Examples } from '../../gallery/examples';
import { CollectShelf } from './CollectShelf';

/**
 * Missing parts and a count of 0 frames both mean that the battle hasn't begun.
 */
const isOnStage = ({ battleMiniScene }: CollectShelf) => battleMiniScene?.battleLogicControl?.battleGameFrames;

/** Waits until the small battle has begun. Until then its board is empty, which can take long on a slow machine. */
const tab = (awardType: AWARD_TYPE) => async () => {
  const page = (await formMgr.openFormPath(FormPath.COLLECT_FORM, awardType))?.panels?.current;
  // Looks again after each drawn frame. A page that isn't a shelf, or that stops being valid
  // meanwhile, ends the wait.
  while (page instanceof CollectShelf && page.isValid && !isOnStage(page))
    await new Promise((drawn) => game.once('after-draw', drawn));
};

export default {
  'CollectForm.overview': tab(AWARD_TYPE.TOTAL_COLLECT),
  'CollectForm.foods': tab(AWARD_TYPE.CARD_COLLECT),
  'CollectForm.mice': tab(AWARD_TYPE.ENEMY_COLLECT),
  'CollectForm.equipment': tab(AWARD_TYPE.EQUIP_COLLECT),
  'CollectForm.gems': tab(AWARD_TYPE.GEM_COLLECT),
  'CollectForm.talents': tab(AWARD_TYPE.ATTR_COLLECT),
  'CollectForm.stories': tab(AWARD_TYPE.STORY_COLLECT),
  CollectAwardForm: () => formMgr.openFormPath(FormPath.COLLECT_AWARD_FORM, AWARD_TYPE.CARD_COLLECT),
} satisfies Examples;
