/** The offers from which the player picks the cards of his team. The client draws them, and tells the server. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import { MathUtil } from '../../core/mathUtil';
import { cardServerData } from '../../data/cardServerData';
import { onDevice } from '../../data/onDevice';
import { roleServerData } from '../../data/roleServerData';
import { NullCard, ROLE_BASE_ID } from '../../define';
import type { Errand } from '../../net/Errands';
import { type LogicClient, logicClient } from '../../net/LogicClient';
import { loadGoddessCards } from '../../net/playerLoading';
import { refusalAsReply } from '../../net/success';
import type { GoddessCardData } from '../../protocols/records';
import { TEAM_SIZE } from './team';

const FALLBACK_STAR = 7;
/** A random number from 0 to 9 decides from which table an offer comes. These numbers mean the better table. */
const LUCKY_ROLLS = [1, 5, 9];

export const heldOffer = (): GoddessCardData[] => cardServerData.getGoddessSelectCardDataList(TEAM_SIZE);

export const isOfferUsable = (): boolean =>
  [0, 1].includes(roleServerData.getRoleBaseValueById(ROLE_BASE_ID.GODDESS_REFRESH_STATUS));

function byWeight<T extends { probability: number }>(entries: readonly T[]): T | undefined {
  let roll = Math.floor(Math.random() * entries.reduce((sum, { probability }) => sum + probability, 0));
  return entries.find(({ probability }) => {
    roll -= probability;
    return roll <= 0;
  });
}

const baseOf = (modelID: string) => analysesCardConfig.getCardInfoByID(modelID)?.baseCardId;

/**
 * Draws up to `count` different cards at random, none of them from a family of which the player has one already. The
 * server leaves this to the client.
 */
function drawOffer(count: number): GoddessCardData[] {
  const isLucky = LUCKY_ROLLS.includes(Math.floor(10 * Math.random()));
  const table = analysesGameConfig.getGoddessSelectCardInfoByIndex(isLucky ? 2 : 1);
  if (!table) return [];
  const owned = cardServerData.getGoddessSelectCardDataList(0).map(({ cardId }) => baseOf(MathUtil.dec2hex(cardId)));
  const candidates = table.arrSelectCardInfoList.filter(({ cardID }) => !owned.includes(baseOf(cardID)));
  return Array.from({ length: Math.min(count, candidates.length) }, () => {
    const drawn = byWeight(candidates) ?? candidates[0]!;
    candidates.splice(candidates.indexOf(drawn), 1);
    const level = byWeight(table.arrStarProbabilityList)?.star ?? FALLBACK_STAR;
    return { ...NullCard, uniqueId: MathUtil.generateUniqueID(), cardId: MathUtil.hex2int(drawn.cardID), level };
  });
}

/**
 * Cards of the newest offer that the server has yet to answer for. The line may break between two of them, or the page end,
 * and the player may have paid for all.
 */
const unsent = onDevice<GoddessCardData[]>('unsentGoddessCards');
function unsentCards(): GoddessCardData[] {
  const known = cardServerData.getGoddessSelectCardDataList(0).map(({ uniqueId }) => uniqueId);
  return (unsent.get() ?? []).filter(({ uniqueId }) => !known.includes(uniqueId));
}
/** Call this before the player takes a card or pays for others: the rest of the offer must not come back after that. */
export const endOffer = (): void => unsent.set();

/** Sends one after another, since each gets the place after the one before. False after a lost reply. */
async function sendUnsent(client: LogicClient): Promise<boolean> {
  for (let [card] = unsentCards(); card; [card] = unsentCards()) {
    const { uniqueId } = card;
    const setTradeFlag = TEAM_SIZE + heldOffer().length;
    const { isSucc } = refusalAsReply(await client.ApiSelectGoddessCardData({ ...card, setTradeFlag }));
    if (!isSucc) return false;
    unsent.set(unsentCards().filter((one) => one.uniqueId !== uniqueId));
  }
  endOffer();
  return true;
}

/** The server may know the card whose reply was lost. */
const sendAgain: Errand = async (client) => (await loadGoddessCards(client)) && sendUnsent(client);

/** What the offer lacks: the rest of one that the server knows in part, or a new one if there is none. */
export function missingCards(count: number): GoddessCardData[] {
  const rest = unsentCards();
  return rest.length || heldOffer().length ? rest : drawOffer(count);
}

let sending: Promise<void> | null = null;

/** Tells the server of these cards. Those without an answer are sent again, also when the line is back. */
export function registerOffer(cards: GoddessCardData[]): Promise<void> {
  unsent.set(cards);
  sending ??= register().finally(() => (sending = null));
  return sending;
}

async function register(): Promise<void> {
  if (!(await sendUnsent(logicClient))) await logicClient.errands.run(sendAgain);
}
