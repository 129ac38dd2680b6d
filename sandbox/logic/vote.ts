/** The vote for the best strategy. The invented players are the candidates. */
import { MathUtil } from '../../src/core/mathUtil';
import { GAME_CODE, GAME_PROP_ID, ROLE_BASE_ID } from '../../src/define';
import type { StrategyVoteData } from '../../src/protocols/records';
import { crowdOf } from '../crowd';
import { kept } from '../kept';
import type { Player } from '../Player';
import { serve } from '../serve';
import { roomRoleOf } from './role';

/**
 * Presents the crowd as candidates and takes votes for them, each paid with a prop and rewarded at
 * once. Votes are stored with the voter, so `candidateOf` adds them up over all accounts whenever
 * a candidate is sent.
 */
const { SUCCESS } = GAME_CODE;
const TERMS = { costPropID: '0x12502143', costCount: 1, awardPropID: GAME_PROP_ID.COIN_PROPS_ID, awardCount: 100 };

/** How many votes the player has given to each candidate. */
const votesOf = kept('votes', (): Record<number, number> => ({}));

function candidateOf(author: Player): StrategyVoteData {
  const { world } = author;
  const { uin, name, equipIds } = roomRoleOf(author);
  // The sum begins with a number from 0 to 149 that depends on the candidate alone, so it is the
  // same in every answer. For `uin` 10 it is 370 % 150 = 70.
  const voteValue = world.accounts.players.reduce((sum, voter) => sum + (votesOf(voter)[uin] ?? 0), (uin * 37) % 150);
  return {
    uin,
    roleName: name,
    equipIds,
    voteValue,
    votePropData: TERMS,
    logicGroupId: author.role.groupId,
    startTime: 0,
    endTime: 0,
    awardStartTime: 0,
    awardEndTime: 0,
    accountId: '',
    uniqueId: uin,
    updateTime: world.now(),
  };
}

serve('logic/activity/GetStrategyVoteDataList', (_request, { world }) => ({
  code: SUCCESS,
  arrStrategyVoteDataList: crowdOf(world).map(candidateOf),
}));

serve('logic/activity/RequestVoteStrategy', ({ voteUin }, player) => {
  const author = crowdOf(player.world).find(({ uin }) => uin === voteUin);
  if (!author) return GAME_CODE.INVALID_PARAM;
  // Taking the prop is the last check, so a vote for an unknown candidate costs nothing.
  if (!player.takeProp(MathUtil.hex2int(TERMS.costPropID), TERMS.costCount)) return GAME_CODE.PROP_NOT_ENOUGH;
  votesOf(player)[voteUin] = (votesOf(player)[voteUin] ?? 0) + 1;
  player.changeValues({ [ROLE_BASE_ID.DAILY_VOTE_COUNT]: 1 });
  player.award([{ propID: TERMS.awardPropID, propCount: TERMS.awardCount }]);
  // Built after the vote was stored, so the total already includes it.
  return { code: SUCCESS, strategyVoteData: candidateOf(author) };
});
