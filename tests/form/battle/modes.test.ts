/*
 * Plays whole battles through a headless session and checks which battle buttons show, what is
 * sent to the server and how a battle starts over. The first test turns one map into three kinds
 * in turn, gives the player a matching deck through OWN_DECKS, and compares the returned cards
 * with those in the battle request. The other tests follow the ways out before the start, a pause
 * with two defeats, and the prize offered to a new player. The data and spies must be set up
 * before the battle is entered, because they decide what it begins with.
 */
import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { MathUtil } from '../../../src/core/mathUtil';
import { activityServerData } from '../../../src/data/activityServerData';
import { cardServerData } from '../../../src/data/cardServerData';
import { ARR_WAR_NEW_AWARD_LIST, BATTLE_STATE, MAP_TYPE, ROLE_BASE_ID } from '../../../src/define';
import { device, tap } from '../../../src/engine/headless';
import { PropGrid } from '../../../src/form/base/PropGrid';
import { getBattleCardList } from '../../../src/form/battle/hud/deckRules';
import { closeBattle } from '../../../src/gallery/openBattle';
import type { CardData } from '../../../src/protocols/records';
import { cellPoint, enterBattle } from '../../play/battle';
import { openAs, type Session } from '../../play/openAs';
import { beforeBattle, inBattle } from './fixture';

const MAP = 10102;
const BUTTONS = ['start', 'begin', 'back', 'leave', 'pause', 'auto'];
/**
 * The result keeps the order of BUTTONS, whatever the order on the screen, so expected lists must
 * follow that order too.
 */
const buttons = (me: Session) => BUTTONS.filter((name) => me.findAll(`${name}BattleBtn`).length);

afterEach(() => vi.restoreAllMocks());

/** For each kind of map: gives the player three cards, and returns those that fight. */
const OWN_DECKS = {
  CHALLENGE(cards: CardData[]) {
    cardServerData.setChallengePassCardDataList(cards);
    // The request is later expected to carry each card's level as its star and a cardCount of 1,
    // so both are set here.
    cardServerData.setBattleSelectCardDataList(cards.map((card) => ({ ...card, star: card.level, cardCount: 1 })));
    return cards;
  },
  GODDESS_COPY(cards: CardData[]) {
    // The middle card gets flag 9 and is left out of the returned deck, while those with 0 and 8
    // fight.
    const places = [0, 9, 8];
    cardServerData.setGoddessCardDataList(cards.map((card, i) => ({ ...card, setTradeFlag: places[i]! })) as never);
    return [cards[0]!, cards[2]!];
  },
  FUSION(cards: CardData[]) {
    // Negated indexes reverse the order: three cards get 0, -1 and -2, so the last sorts first.
    // Together with the flags 0, 1, 0 below, which drop the middle card, the deck becomes the
    // third card and then the first.
    const models = cards.map(({ cardId }, i) => ({ modelID: MathUtil.dec2hex(cardId), sort: -i }));
    vi.spyOn(analysesCardConfig, 'getFusionModelInfoList').mockReturnValue(models as never);
    cardServerData.setFusionCardDataList(cards.map((card, i) => ({ ...card, setTradeFlag: i % 2 })));
    return [cards[2]!, cards[0]!];
  },
};

test.each([
  { kind: 'CHALLENGE', cardCount: 1, running: ['pause', 'auto'] },
  { kind: 'GODDESS_COPY', cardCount: -1, running: ['pause', 'auto'] },
  { kind: 'FUSION', cardCount: -1, running: ['pause'] },
] as const)('a $kind map is fought, and fought anew, with its own deck', async ({ kind, cardCount, running }) => {
  const me = await openAs('demo', (player) => player.setValues({ [ROLE_BASE_ID.GODDESS_SELECT_INDEX]: 9 }));
  onTestFinished(closeBattle);
  // Spreading into a new object changes the kind of map for this test only and leaves the shared
  // config entry as it was.
  const map = { ...analysesChapterConfig.getMapInfoById(MAP)!, mapType: MAP_TYPE[kind], index: 1 };
  vi.spyOn(analysesChapterConfig, 'getMapInfoById').mockReturnValue(map);
  // The config holds card ids as hex text and the player's cards hold numbers, so the ids are
  // converted before comparing. The filter below keeps the order of the player's own list.
  const wanted = map.arrRecommendCardList.slice(0, 3).map(({ cardID }) => MathUtil.hex2int(cardID));
  const deck = OWN_DECKS[kind](getBattleCardList().filter(({ cardId }) => wanted.includes(cardId)));
  const scene = await enterBattle(me, MAP);
  const first = scene.hud.slots.arrBattleMenuCardGridList[0]!;

  // The second round begins from the restart at the end of the first, so it proves that the
  // special deck is sent again.
  for (const _round of [1, 2]) {
    await me.tap(first.node);
    expect(buttons(me)).toEqual(['begin', 'leave']);
    await me.tap('beginBattleBtn');
    await me.until(() => scene.isPlaying);
    // Only the latest request counts; by the second round the list of calls also holds the one
    // from the first.
    expect(me.line.calls('logic/battle/GetBattlePlayerData').at(-1)!.arrBattleCardInfoList).toEqual(
      deck.map(({ uniqueId, cardId, level }) => ({ uniqueId, cardId, star: level, cardCount })),
    );
    await me.until(() => first.isCanUseCard());
    await me.tap(first.node);
    tap(cellPoint(scene, 1, 0));
    await me.wait(0.2);
    expect({ buttons: buttons(me), onField: scene.battle.countOnMap(deck[0]!.uniqueId) }).toEqual({
      buttons: running,
      onField: 1,
    });
    await me.tap('pauseBattleBtn');
    await me.tap('restartBattleBtn');
  }
  expect(me.faults()).toEqual([]);
});

test('before the start there is a way out, in the card bag', async () => {
  const { me } = await beforeBattle();
  expect(buttons(me)).toEqual(['start', 'back']);
  await me.tap('closeBtn');
  expect(buttons(me)).toEqual([]);
  await me.tap('battleBagBtn');
  await me.tap('backBattleBtn');
  expect(me.screens()).toEqual([]);
});

test('a battle is paused, goes on, is lost and is played again', async () => {
  const { me, hud, battle, start } = await inBattle();
  await me.tap('autoBattleBtn');
  await me.tap('pauseBattleBtn');
  const pausedAt = battle.battleGameFrames;
  await me.wait(1);
  expect(battle.battleGameFrames).toBe(pausedAt);
  await me.tap('continueBattleBtn');
  // Two seconds have passed since the pause began, but the label counts only the one after
  // continuing.
  await me.wait(1);
  expect(hud.battleTimeLabel.text).toBe('00:01');

  const hearsDefeat = () => device().sounds.some(({ url, playing }) => playing && url.includes('music/lost'));
  for (const round of [1, 2]) {
    // The defeat is set directly, which spares the test a battle played until the mice win.
    battle.setBattleStatus(BATTLE_STATE.FAILURE);
    // Waiting for the music as well gives the later check for silence its meaning: it must have
    // been playing first.
    await me.until(() => me.findAll('againBattleBtn').length && hearsDefeat());
    await me.tap('againBattleBtn');
    expect({ buttons: buttons(me), cancelButtons: me.findAll('cancelAutoBattleBtn') }).toEqual({
      buttons: ['start', 'back'],
      cancelButtons: [],
    });
    // The calls add up over the rounds, so one report for each defeat makes 1 and then 2.
    expect(me.line.calls('logic/battle/SendBattleGameOver')).toHaveLength(round);
    await start();
    expect({ buttons: buttons(me), hearsDefeat: hearsDefeat() }).toEqual({
      buttons: ['pause', 'auto'],
      hearsDefeat: false,
    });
  }
  expect(me.faults()).toEqual([]);
});

test("a new player's first open war order shows its prize", async () => {
  const [, second, third] = ARR_WAR_NEW_AWARD_LIST;
  // The third entry stands before the second on purpose. The prize must come from the first usable
  // order in this list, not from the order of the award table, and the entry with uniqueId -1 is
  // passed over.
  const orders = [{ uniqueId: -1 }, third, second];
  vi.spyOn(activityServerData, 'getWarOrderAwardDataList').mockReturnValue(orders as never);
  const { me, hud } = await beforeBattle(10102, 'newcomer');
  const { propsId, propsCount } = me.find('newRoleAwardNode').findComponent(PropGrid)!.itemData!;
  expect({ propsId, propsCount }).toEqual({ propsId: MathUtil.hex2int(third!.propID), propsCount: third!.propCount });
  expect({ isShown: hud.newRoleAwardNode.active, faults: me.faults() }).toEqual({ isShown: true, faults: [] });
});
