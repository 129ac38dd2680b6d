/*
 * Sets up the challenge screen and a challenge battle for the gallery. Both start from
 * `chooseCards`, which begins a new run with cards from the bag.
 */
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import { timers } from '../../engine';
import type { Examples } from '../../gallery/examples';
import { openBattle } from '../../gallery/openBattle';
import { logicClient } from '../../net/LogicClient';
import { getBattleCardList } from '../battle/hud/deckRules';
import { handToBattle, nextStage, withNewcomers } from './challengeRun';

const CARDS = 9;

function chooseCards() {
  // Takes the last nine cards, or all of them if there are fewer.
  const hand = getBattleCardList().slice(-CARDS);
  const selection = withNewcomers([], hand, true);
  handToBattle(hand, selection);
  return selection;
}

export default {
  async ChallengeForm() {
    // The screen asks the server for the run's cards, so they are saved there before it opens.
    await logicClient.ApiSaveChallengeSelectCardUidList(chooseCards());
    await formMgr.openFormPath(FormPath.CHALLENGE_FORM);
  },
  async 'BattleForm.challenge'() {
    chooseCards();
    const { hud } = await openBattle(nextStage()!.mapId);
    await timers.delay(100);
    await hud.battleStart.onClickStartBattle();
  },
} satisfies Examples;
