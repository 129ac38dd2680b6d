/** The goddess's team and her ruins. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { analysesGameConfig } from '../../src/config/analysesGameConfig';
import type { MapInfo } from '../../src/config/records/chapter';
import { MathUtil } from '../../src/core/mathUtil';
import {
  ACTIVITY_AWARD_VERIFY_TYPE,
  GAME_CODE,
  GODDESS_MAX_PASS_INDEX,
  MAP_TYPE,
  MAX_LIMIT,
  ROLE_BASE_ID,
} from '../../src/define';
import type { GoddessCardData } from '../../src/protocols/records';
import { kept } from '../kept';
import type { Player } from '../Player';
import { onSeed, serve } from '../serve';
import { condition } from './activity/conditions';
import { onMode } from './modes';

/**
 * Builds a team from cards that the client draws and then lets that team fight in the ruins. Drawn
 * cards are checked and put on offer; picking one moves it to the team and clears the rest, until
 * the team is full. From then on an offered card can only replace a team member, once per offer,
 * and a paid refresh empties the offer for a new round. The role value GODDESS_SELECT_INDEX
 * decides whether the team is full, so it must be set whenever the team grows. Cleared ruin maps
 * are bits of one role value, which opens later maps and answers the award condition.
 */
const { SUCCESS, GODDESS_SELECT_CARD_ERROR, GODDESS_CHANGE_CARD_ERROR, GODDESS_CARD_UP_TO_LIMIT } = GAME_CODE;
const { GODDESS_PROGRESS_DATA, GODDESS_REFRESH_STATUS, GODDESS_SELECT_INDEX, INSURANCE } = ROLE_BASE_ID;

const TEAM_SIZE: number = MAX_LIMIT.MAX_GODDESS_CARD_COUNT;
const MAX_OFFER = 3;
const REFRESH_DIAMONDS = 50;
/** Whether the offered cards can still be swapped in: one offer serves for one swap. */
const OFFER = { fresh: 1, spent: 2 };
/**
 * The bits set in 0b110 are 1 and 2, which bitOf assigns to the maps with index 1 and 2 of the
 * first ruin.
 */
const VETERAN = { cards: 6, star: 10, cleared: 0b110 };

/** The cards of the team, and those on offer. A card's `setTradeFlag` is its place: those on offer follow the team. */
export const goddessCards = kept('goddess', () => ({ team: [] as GoddessCardData[], offer: [] as GoddessCardData[] }));

const tables = () => Object.values(analysesGameConfig.distGoddessSelectCardInfos);
/**
 * Two forms of one card share a base, so comparing bases catches a repeat even when the card ids
 * differ.
 */
const baseOf = ({ cardId }: GoddessCardData) =>
  analysesCardConfig.getCardInfoByID(MathUtil.dec2hex(cardId))?.baseCardId;
const isFull = (player: Player) => player.value(GODDESS_SELECT_INDEX) >= TEAM_SIZE;

onSeed((player, kind) => {
  if (kind !== 'demo') return;
  const { team } = goddessCards(player);
  for (const { cardID } of tables()[0]?.arrSelectCardInfoList.slice(0, VETERAN.cards) ?? []) {
    // The length is read before the push, so the places run from 0 without gaps.
    team.push({ ...player.newCard(MathUtil.hex2int(cardID), VETERAN.star), setTradeFlag: team.length });
  }
  // The stored count has to match the list, because isFull looks at this value and not at the team
  // itself.
  Object.assign(player.values, { [GODDESS_SELECT_INDEX]: team.length, [GODDESS_PROGRESS_DATA]: VETERAN.cleared });
});

serve('logic/goddess/GetGoddessCardDataList', (_request, player) => {
  const { team, offer } = goddessCards(player);
  return { code: SUCCESS, arrGoddessCardDataList: [...team, ...offer] };
});

// The place sent by the client selects the action. From TEAM_SIZE upwards the card is newly drawn
// for the offer; below that, a card already on offer moves into the team.
serve('logic/goddess/SelectGoddessCardData', ({ goddessCardData: card }, player) =>
  card.setTradeFlag >= TEAM_SIZE ? addToOffer(player, card) : pick(player, card.uniqueId),
);

serve('logic/goddess/ChangeGoddessBattleCard', ({ goddessCardData: { uniqueId, setTradeFlag } }, player) => {
  const { team, offer } = goddessCards(player);
  const [card, replaced] = [offer.find((one) => one.uniqueId === uniqueId), team[setTradeFlag]];
  const isSpent = player.value(GODDESS_REFRESH_STATUS) === OFFER.spent;
  // A swap needs a card that is on offer, an occupied place, a full team and an offer that has not
  // been used. All of this is checked before either list changes.
  if (!card || !replaced || !isFull(player) || isSpent) return GODDESS_CHANGE_CARD_ERROR;
  offer.splice(offer.indexOf(card), 1);
  // The offered object itself moves into the team and takes over the place of the card it
  // replaces. The other offered cards stay listed until a refresh.
  team[setTradeFlag] = Object.assign(card, { setTradeFlag });
  // This also stops addToOffer from accepting more cards until a refresh sets the status back.
  player.setValues({ [GODDESS_REFRESH_STATUS]: OFFER.spent });
  pushCards(player, card, [replaced]);
  return SUCCESS;
});

serve('logic/goddess/RefreshGoddessBattleCard', (_request, player) => {
  // The team is checked first, so a player who cannot swap yet pays nothing.
  const code = isFull(player) ? player.pay({ [INSURANCE]: REFRESH_DIAMONDS }) : GODDESS_CHANGE_CARD_ERROR;
  if (code !== SUCCESS) return code;
  player.setValues({ [GODDESS_REFRESH_STATUS]: OFFER.fresh });
  // splice(0) empties the stored array in place and returns what it held, so the client is told
  // exactly which cards to remove. New cards arrive through addToOffer.
  pushCards(player, null, goddessCards(player).offer.splice(0));
  return SUCCESS;
});

/** The client draws the offered cards itself, so they are checked against the tables. */
function addToOffer(player: Player, drawn: GoddessCardData) {
  const { team, offer } = goddessCards(player);
  const { uniqueId, cardId, level } = drawn;
  // Card and star must occur in the same table. A card from one table with a star that only
  // another one lists is refused.
  const isListed = tables().some(
    ({ arrSelectCardInfoList, arrStarProbabilityList }) =>
      arrSelectCardInfoList.some(({ cardID }) => MathUtil.hex2int(cardID) === cardId) &&
      arrStarProbabilityList.some(({ star }) => star === level),
  );
  if (!isListed || player.value(GODDESS_REFRESH_STATUS) === OFFER.spent) return GODDESS_SELECT_CARD_ERROR;
  if (offer.length >= MAX_OFFER) return GODDESS_CARD_UP_TO_LIMIT;
  if ([...team, ...offer].some((held) => held.uniqueId === uniqueId || baseOf(held) === baseOf(drawn)))
    return GAME_CODE.GODDESS_CARD_REPEAT;
  // The card is built anew from the checked id and level, so other fields sent by the client are
  // ignored. Its uniqueId is kept because later calls find the card by it. With two cards already
  // on offer the place is TEAM_SIZE + 2.
  const card = { ...player.newCard(cardId, level), uniqueId, setTradeFlag: TEAM_SIZE + offer.length };
  offer.push(card);
  pushCards(player, card, []);
  return { code: SUCCESS, goddessCardData: card };
}

function pick(player: Player, uniqueId: string) {
  const { team, offer } = goddessCards(player);
  const card = offer.find((one) => one.uniqueId === uniqueId);
  if (isFull(player)) return GODDESS_CARD_UP_TO_LIMIT;
  if (!card) return GODDESS_SELECT_CARD_ERROR;
  // The new place is the team's length before the push: the first card gets 0, the second 1.
  team.push(Object.assign(card, { setTradeFlag: team.length }));
  player.setValues({ [GODDESS_SELECT_INDEX]: team.length });
  // One pick uses up the whole offer. The chosen card is sent as an update and the others as
  // deleted.
  pushCards(
    player,
    card,
    offer.splice(0).filter((other) => other !== card),
  );
  return { code: SUCCESS, goddessCardData: card };
}

function pushCards(player: Player, goddessCardData: GoddessCardData | null, gone: GoddessCardData[]): void {
  player.push('logic/notify/NotifyUpdateGoddessCardData', { goddessCardData, arrDeleteGoddessCardDataList: gone });
}

// ---------------------------------------------------------------- the ruins

/** The bit of a ruin's map in the progress. The hundreds of the map's id are the number of the ruin, from 1. */
const bitOf = ({ mapId, index }: MapInfo) =>
  1 << (index + GODDESS_MAX_PASS_INDEX * ((Math.floor(mapId / 100) % 100) - 1));
/**
 * The type is checked because callers pass ids that may belong to another mode, or to no map at
 * all, and bitOf only makes sense for ruins.
 */
const isCleared = (player: Player, map: MapInfo | undefined) =>
  map?.mapType === MAP_TYPE.GODDESS_COPY && (player.value(GODDESS_PROGRESS_DATA) & bitOf(map)) !== 0;

onMode(MAP_TYPE.GODDESS_COPY, {
  refusal(player, { mapId, index }) {
    if (!isFull(player)) return GODDESS_SELECT_CARD_ERROR;
    // The first map of a ruin needs only a full team. Each later one needs the map whose id is one
    // lower, so ids within a ruin must be consecutive.
    const isOpen = index === 1 || isCleared(player, analysesChapterConfig.getMapInfoById(mapId - 1));
    return isOpen ? undefined : GAME_CODE.GODDESS_PROGRESS_NOT_OPEN;
  },
  settle(player, map, { passStar }) {
    // The OR keeps earlier bits, and winning a map again changes nothing. Progress 0b110 with bit
    // 3 added becomes 0b1110. A lost battle leaves the value as it is.
    if (passStar) player.setValues({ [GODDESS_PROGRESS_DATA]: player.value(GODDESS_PROGRESS_DATA) | bitOf(map) });
  },
});

condition(ACTIVITY_AWARD_VERIFY_TYPE.MAP_ID, (mapId, { player }) =>
  isCleared(player, analysesChapterConfig.getMapInfoById(mapId)),
);
