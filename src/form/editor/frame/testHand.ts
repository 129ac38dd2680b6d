import type { MapInfo } from '../../../config/records/chapter';
import { cardServerData } from '../../../data/cardServerData';
import { MAP_TYPE, MATCH_TYPE } from '../../../define';
import { logicClient } from '../../../net/LogicClient';
import { loadGoddessCards } from '../../../net/playerLoading';
import { cardEntry } from '../../base/cardChoices';
import { handToBattle, withNewcomers } from '../../challenge/challengeRun';

const ownedOf = (uniqueIds: readonly string[]) =>
  uniqueIds.flatMap((uniqueId) => {
    const card = cardServerData.getCardDataByUID(uniqueId);
    return card ? { ...cardEntry(card), bind: 0 } : [];
  });

/**
 * Prepares a test battle for modes in which players choose their cards before the battle: the user's saved choice is
 * used. Returns false when the mode needs one and there is none.
 */
export async function readyTestHand({ mapType, index }: MapInfo): Promise<boolean> {
  if (mapType === MAP_TYPE.FOUR_PASS)
    cardServerData.setFourPassCardDataList(
      ownedOf((await logicClient.ApiGetSelectCardUidList(MATCH_TYPE.FOUR_PASS)) ?? []),
    );
  if (mapType === MAP_TYPE.GODDESS_COPY) await loadGoddessCards(logicClient);
  if (mapType !== MAP_TYPE.CHALLENGE) return true;
  const selection = (await logicClient.ApiGetChallengeSelectCardUidList()) ?? [];
  const hand = ownedOf(selection.map(({ uniqueId }) => uniqueId));
  if (hand.length > 0) handToBattle(hand, withNewcomers(selection, hand, index === 1));
  return hand.length > 0;
}
