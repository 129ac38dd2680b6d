/*
 * Opens the strategy screens for the gallery; the vote dialog needs a real candidate, so that one
 * is fetched first.
 */
import { formMgr } from '../../core/formMgr';
import { plainName } from '../../core/words';
import { FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';
import { logicClient } from '../../net/LogicClient';

export default {
  StrategyVoteForm: () => formMgr.openFormPath(FormPath.STRATEGY_VOTE_FORM),
  async StrategyVotePropForm() {
    // Takes the first candidate of the unsorted reply. An empty or absent reply leaves `candidate`
    // undefined, and no dialog opens.
    const [candidate] = (await logicClient.ApiGetStrategyVoteDataList()) ?? [];
    if (candidate)
      await formMgr.openFormPath(FormPath.STRATEGY_VOTE_PROP_FORM, `投票${plainName(candidate.roleName)}`, candidate);
  },
  StrategyDailyAwardForm: () => formMgr.openFormPath(FormPath.STRATEGY_DAILY_AWARD_FORM),
} satisfies Examples;
