/** The offers from which the player picks the cards of his team. The client draws them, and tells the server. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import type { GoddessSelectCardInfo } from '../../config/records/game';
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

/**
 * Ids of the offered cards that the player has paid to replace. Some servers only charge for this, and go on listing them,
 * also after the next login.
 */
const replaced = onDevice<string[]>('replacedGoddessCards');
function heldFrom(place: number): GoddessCardData[] {
  const gone = replaced.get() ?? [];
  return cardServerData.getGoddessSelectCardDataList(place).filter(({ uniqueId }) => !gone.includes(uniqueId));
}
export const heldOffer = (): GoddessCardData[] => heldFrom(TEAM_SIZE);
/** Forgets those of earlier offers that the server no longer lists. */
export function replaceOffer(offer: readonly GoddessCardData[]): void {
  const listed = cardServerData.getGoddessSelectCardDataList(TEAM_SIZE).map(({ uniqueId }) => uniqueId);
  const earlier = (replaced.get() ?? []).filter((uniqueId) => listed.includes(uniqueId));
  replaced.set([...earlier, ...offer.map(({ uniqueId }) => uniqueId)]);
}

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
 * server leaves this to the client. An operator's table may have few cards, all of which he has: the other one fills the
 * offer up. Cards that the server still lists after they were replaced only come back when all others run out: it may refuse
 * a second one, and the player has paid.
 */
function drawOffer(count: number): GoddessCardData[] {
  const isLucky = LUCKY_ROLLS.includes(Math.floor(10 * Math.random()));
  const tables = (isLucky ? [2, 1] : [1, 2]).flatMap(
    (index) => analysesGameConfig.getGoddessSelectCardInfoByIndex(index) ?? [],
  );
  const drawn: GoddessCardData[] = [];
  for (const owned of [cardServerData.getGoddessSelectCardDataList(0), heldFrom(0)])
    for (const table of tables) drawn.push(...drawFrom(table, [...owned, ...drawn], count - drawn.length));
  return drawn;
}

function drawFrom(table: GoddessSelectCardInfo, owned: readonly GoddessCardData[], count: number): GoddessCardData[] {
  const families = owned.map(({ cardId }) => baseOf(MathUtil.dec2hex(cardId)));
  const candidates = table.arrSelectCardInfoList.filter(({ cardID }) => !families.includes(baseOf(cardID)));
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
/** A card that the server has told of must not be sent again when it is gone: the ruins may begin anew. */
const forgetKnown = (): void => unsent.set(unsentCards());
/** Call this before the player takes a card or pays for others: the rest of the offer must not come back after that. */
export const endOffer = (): void => unsent.set();

let isInDoubt = false;
let sending: Promise<boolean> | null = null;

/** After a lost reply, the server may know more of them than the client. */
async function sendUnsent(client: LogicClient): Promise<boolean> {
  if (isInDoubt && !(await loadGoddessCards(client))) return false;
  isInDoubt = false;
  const tried = new Set<string>();
  const next = () => unsentCards().find(({ uniqueId }) => !tried.has(uniqueId));
  for (let card = next(); card; card = next()) {
    const { uniqueId } = card;
    tried.add(uniqueId);
    const setTradeFlag = TEAM_SIZE + heldOffer().length;
    const { isSucc } = refusalAsReply(await client.ApiSelectGoddessCardData({ ...card, setTradeFlag }));
    if (isSucc) unsent.set(unsentCards().filter((one) => one.uniqueId !== uniqueId));
    else isInDoubt = true;
  }
  forgetKnown();
  return !isInDoubt;
}

const sendOffer: Errand<LogicClient> = (client) => {
  sending ??= sendUnsent(client).finally(() => (sending = null));
  return sending;
};

/** What the offer lacks: the rest of one that the server knows in part, or a new one if there is none. */
export function missingCards(count: number): GoddessCardData[] {
  forgetKnown();
  const rest = unsentCards();
  return rest.length || heldOffer().length ? rest : drawOffer(count);
}

/** Tells the server of these cards. Those without an answer are sent again, also when the line is back. */
export async function registerOffer(cards: readonly GoddessCardData[]): Promise<void> {
  unsent.set([...cards]);
  // The list that the caller has just fetched has none of them.
  isInDoubt = false;
  await logicClient.errands.run(sendOffer);
  // Without any new card, those from before are better than none.
  if (!isInDoubt && !heldOffer().length) replaced.set();
}
