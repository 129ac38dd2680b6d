import { analysesCardConfig, FOREVER } from '../../src/config/analysesCardConfig';
import { analysesConfig } from '../../src/config/analysesConfig';
import { RAND_ATTR_DAYS } from '../../src/config/analysesPropConfig';
import { MathUtil } from '../../src/core/mathUtil';
import { DAY } from '../../src/core/timeUtil';
import {
  BATTLE_CARD_TYPE,
  CARD_FRESH_INFO,
  CARD_FRESH_PROP_LIST,
  CARD_RAND_ATTR,
  GAME_CODE,
  GRID_TYPE,
  ITEM_BIND_STATUS,
  MODEL_TYPE,
} from '../../src/define';
import type { CardData } from '../../src/protocols/records';
import type { Player } from '../Player';
import { onLogin, onSeed, serve } from '../serve';

const { SUCCESS, INVALID_PARAM, CARD_NOT_EXIST, PROP_NOT_ENOUGH } = GAME_CODE;

/** The `setTradeFlag` of a card that its player has locked: it can be neither used up nor sold. */
export const LOCKED = 2;

export const hasRoomForCards = ({ cards, slots }: Player, count: number): boolean =>
  cards.size + count <= (analysesConfig.getBagGridLimitInfo(GRID_TYPE.CARD)?.initCount ?? 0) + slots.cardGridCount;

/**
 * A role's first cards: `kinds` kinds, each with a card for every number in `stars`. If `best` isn't 0, there is also a
 * card of each food with so many stars.
 */
const FIRST_CARDS = {
  fresh: { kinds: 4, stars: [0], best: 0 },
  demo: { kinds: Number.POSITIVE_INFINITY, stars: [3, 1, 1, 0, 0, 0], best: 10 },
  demo2: { kinds: Number.POSITIVE_INFINITY, stars: [2, 1, 0, 0], best: 8 },
};

onSeed((player, kind) => {
  const { kinds, stars, best } = FIRST_CARDS[kind];
  // Only the first form of each card. Higher forms have to be earned.
  const infos = Object.values(analysesCardConfig.getCardInfos()).filter(
    ({ cardId, baseCardId, modelType, battleCardType }) =>
      cardId === baseCardId &&
      (modelType === MODEL_TYPE.CARD || modelType === MODEL_TYPE.ENEMY) &&
      battleCardType !== BATTLE_CARD_TYPE.BOSS &&
      battleCardType !== BATTLE_CARD_TYPE.OTHER,
  );
  const cards = infos.slice(0, kinds).flatMap(({ cardId }) => stars.map((star) => player.newCard(cardId, star)));
  if (kind === 'demo') cards.push(...showpieces(player));
  const foods = infos.filter(({ modelType }) => modelType === MODEL_TYPE.CARD);
  if (best) cards.push(...foods.map(({ cardId }) => player.newCard(cardId, best)));
  for (const card of cards) player.cards.set(card.uniqueId, card);
});

/** Cards in states that take long to reach: with two talents, with one talent and locked, and on loan. */
function showpieces(player: Player): CardData[] {
  const [first, second, third] = Object.keys(analysesCardConfig.getCardSkillAttrs()).map((id) => MathUtil.hex2int(id));
  if (!first || !second || !third) return [];
  const daysOn = (days: number) => player.world.now() + days * DAY;
  const talent = { randAttr1: CARD_RAND_ATTR.ATTACK_ADD, randAttr2: 2, randAttrTime: daysOn(20) };
  return [
    { ...player.newCard(first, 12), ...talent, randAttr3: CARD_RAND_ATTR.BULLET_DOUBLE, randAttr4: 1 },
    { ...player.newCard(second, 7), ...talent, setTradeFlag: LOCKED, bind: ITEM_BIND_STATUS.BIND_ED },
    { ...player.newCard(third, 5), expiredTime: daysOn(3) },
  ];
}

onLogin((player) => player.push('logic/notify/NotifyCardDataList', { arrCardDataList: [...player.cards.values()] }));

/** Prolongs a card's talents, which stay the same. */
serve('logic/card/CardAttrFresh', ({ uniqueId, freshPropsId }, player) => {
  const card = player.cards.get(uniqueId);
  const propID = MathUtil.dec2hex(freshPropsId);
  if (!card) return CARD_NOT_EXIST;
  if (!CARD_FRESH_PROP_LIST.includes(propID)) return INVALID_PARAM;
  if (!card.randAttr1 && !card.randAttr3) return GAME_CODE.CARD_RAND_ATTR_NOT_FOUND;
  if (card.randAttrTime === FOREVER) return GAME_CODE.CARD_RAND_ATTR_FOREVER;
  if (!player.takeProp(freshPropsId, 1)) return PROP_NOT_ENOUGH;
  const prolonged = Math.min(FOREVER, Math.max(player.world.now(), card.randAttrTime) + RAND_ATTR_DAYS * DAY);
  player.updateCards([{ ...card, randAttrTime: propID === CARD_FRESH_INFO.foreverPropsID ? FOREVER : prolonged }]);
  return SUCCESS;
});

serve('logic/card/LockCardData', ({ uniqueId, lockValue }, player) => {
  const card = player.cards.get(uniqueId);
  if (!card) return CARD_NOT_EXIST;
  if (lockValue !== 0 && lockValue !== LOCKED) return INVALID_PARAM;
  card.setTradeFlag = lockValue;
  player.updateCards([card]);
  return { code: SUCCESS, uniqueId, lockValue };
});

serve('logic/card/GetRoleCardDataListByUin', ({ roleUin, level }, player) => {
  const owner = player.world.accounts.findPlayer(roleUin);
  owner?.unpack();
  const cards = [...(owner?.cards.values() ?? [])];
  return { code: SUCCESS, arrCardDataList: cards.filter((card) => card.level >= level && !owner!.isDueBack(card)) };
});
