/** What screens store on the server and read again later, such as settings and decks; and the player's phone number. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import type { CardInfo } from '../../src/config/records/card';
import { MathUtil } from '../../src/core/mathUtil';
import { CARD_BASE_TYPE, GAME_CODE, MATCH_TYPE, MODEL_TYPE } from '../../src/define';
import { SMS_CODE } from '../hall/auth';
import { kept } from '../kept';
import type { Player } from '../Player';
import { serve } from '../serve';

/**
 * Keeps one record per player with the setup text, numbered texts, decks by kind of match and the
 * time of the last SMS request. The handlers read and write this record after checking sizes and
 * card ownership. A deck that was never saved is put together from the player's cards on each
 * request, so it follows the collection until the player saves a choice. The phone handlers
 * compare the code that the client sends with one constant and write the number to the role
 * itself.
 */
const { SUCCESS, INVALID_PARAM, ROLE_PHONE_VERIFY_CODE_ERROR } = GAME_CODE;

const MAX_TEXT = 10_000;
const MAX_ENTRIES = 200;
/** Size of a deck, by the kind of match. */
const DECKS: Record<number, [foods: number, mice: number] | undefined> = {
  [MATCH_TYPE.SINGLE_MATCH]: [8, 8],
  [MATCH_TYPE.FOUR_PASS]: [9, 0],
};
const SMS_CODE_LASTS = 3600;
const UNBIND = 2;

const saved = kept('saved', () => ({
  setup: '',
  smsCodeSentAt: 0,
  texts: {} as Record<number, string>,
  decks: {} as Record<number, string[]>,
}));

/** Helpers come last: a saucer has no place on dry ground, and would stay in the hand for the whole match. */
const helpersLast = (a: CardInfo, b: CardInfo) =>
  Number(a.baseType === CARD_BASE_TYPE.AUXILIARY) - Number(b.baseType === CARD_BASE_TYPE.AUXILIARY);

/** The best cards that the role holds, one of each kind. */
function firstDeck(player: Player, foods: number, mice: number): string[] {
  const best = new Map<number, { uniqueId: string; level: number }>();
  for (const card of player.cards.values()) {
    // With >= the later of two equal cards wins, and a card of level 0 still beats the missing
    // entry. From levels 3, 5 and 5 of one kind the third card is kept.
    if (card.level >= (best.get(card.cardId)?.level ?? 0)) best.set(card.cardId, card);
  }
  // The map yields kinds in the order in which they were first met, and level only decides between
  // cards of the same kind. Kinds without an entry in the card table are dropped.
  const kinds = [...best].flatMap(([cardId, { uniqueId }]) => {
    const info = analysesCardConfig.getCardInfoByID(MathUtil.dec2hex(cardId));
    return info ? [{ ...info, uniqueId }] : [];
  });
  // The sort is stable, so apart from moving helpers to the end it keeps the order of the kinds.
  const idsOf = (modelType: MODEL_TYPE) =>
    kinds
      .filter((kind) => kind.modelType === modelType)
      .sort(helpersLast)
      .map(({ uniqueId }) => uniqueId);
  // The cut comes after the sort, so helpers are the first to fall out when there are too many
  // cards. For FOUR_PASS this leaves up to nine foods and no mice. A small collection gives a
  // shorter deck.
  return [...idsOf(MODEL_TYPE.CARD).slice(0, foods), ...idsOf(MODEL_TYPE.ENEMY).slice(0, mice)];
}

/** The cards that the player chose for a kind of match. */
function chosenDeck(player: Player, matchType: number): string[] {
  // A kind of match without an entry in DECKS gets an empty default deck. A saved deck takes
  // precedence even if it is empty, because ?? only replaces a missing one.
  const [foods, mice] = DECKS[matchType] ?? [0, 0];
  return saved(player).decks[matchType] ?? firstDeck(player, foods, mice);
}

/** The chosen cards that the player still has. */
export const deckOf = (player: Player, matchType: number): string[] =>
  chosenDeck(player, matchType).filter((id) => player.cards.has(id));

serve('logic/game/GetSetupData', (_request, player) => ({ code: SUCCESS, setupData: saved(player).setup }));

serve('logic/game/SaveSetupData', ({ setupData }, player) => {
  if (setupData.length > MAX_TEXT) return INVALID_PARAM;
  saved(player).setup = setupData;
  return SUCCESS;
});

serve('logic/game/GetRoleTempDataList', (_request, player) => ({
  code: SUCCESS,
  distRoleTempDataList: saved(player).texts,
}));

serve('logic/game/UpdateRoleTempDataById', ({ id, value }, player) => {
  const { texts } = saved(player);
  // The limit on entries applies to new ids only. With 200 texts stored, a known id can still be
  // overwritten, but one more id is refused.
  if (value.length > MAX_TEXT || (!(id in texts) && Object.keys(texts).length >= MAX_ENTRIES)) return INVALID_PARAM;
  texts[id] = value;
  return SUCCESS;
});

serve('logic/game/GetSelectCardUidList', ({ matchType }, player) => ({
  code: SUCCESS,
  arrSelectCardUidList: chosenDeck(player, matchType),
}));

serve('logic/game/SaveSelectCardUidList', ({ matchType, arrSelectCardUidList }, player) => {
  // Ownership is checked only at the time of saving. Cards can leave the player later, which is
  // why deckOf filters the list again.
  if (!(matchType in MATCH_TYPE) || !arrSelectCardUidList.every((id) => player.cards.has(id))) return INVALID_PARAM;
  // The set removes repeated ids and keeps the first place of each: a, b, a is stored as a, b.
  saved(player).decks[matchType] = [...new Set(arrSelectCardUidList)];
  return SUCCESS;
});

serve('logic/game/GetPhoneVerifyCode', (_request, player) => {
  // The code is shown for 3600 seconds after the last request. When none is outstanding, the
  // spread of false adds no field to the answer.
  const isOutstanding = player.world.now() < saved(player).smsCodeSentAt + SMS_CODE_LASTS;
  return { code: SUCCESS, ...(isOutstanding && { verifyCode: String(SMS_CODE) }) };
});

serve('logic/game/RequestSendSmsVerifyCode', (_request, player) => {
  saved(player).smsCodeSentAt = player.world.now();
  return SUCCESS;
});

serve('logic/game/RequestBindPhoneNumber', ({ phoneNumber, verifyCode, status }, player, later) => {
  if (Number(verifyCode) !== SMS_CODE) return ROLE_PHONE_VERIFY_CODE_ERROR;
  // Unbinding stores an empty number whatever number was sent. Otherwise at most 20 characters are
  // kept. The time is updated in both cases.
  const bound = status === UNBIND ? '' : phoneNumber.slice(0, 20);
  Object.assign(player.role, { phoneNumber: bound, bindPhoneTime: player.world.now() });
  later(() => player.push('logic/notify/NotifyRoleData', { roleData: player.role }));
  return SUCCESS;
});

serve('logic/game/RequestVerifySmsCode', ({ verifyCode }) =>
  Number(verifyCode) === SMS_CODE ? SUCCESS : ROLE_PHONE_VERIFY_CODE_ERROR,
);
