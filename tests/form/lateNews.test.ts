/** What a player may do between the reply of a paid call and the message about what it has changed. */
import { expect, test } from 'vitest';
import { THINGS } from '../../content/cast';
import { dishID } from '../../content/tables/cookery';
import { PROPS } from '../../content/tables/propIDs';
import { dishesOf } from '../../sandbox/logic/cookery';
import { countTasks } from '../../sandbox/logic/task';
import type { Player } from '../../sandbox/Player';
import { formMgr } from '../../src/core/formMgr';
import { EQUIP_POS_TYPE } from '../../src/define';
import { COMPOSE_TYPE, FormPath, GODDESS_TAB, ROLE_TAB } from '../../src/define/client';
import type { ApiRoute, MsgRoute } from '../../src/protocols';
import { LOGGED_OUT } from '../../src/scene/town/closingTime';
import { openAs, type Session } from '../play/openAs';
import { inTown } from '../town/fixture';
import { cellWith } from './base/fixture';
import { pick, pickKind, withLuck, XIAOLONG } from './compose/fixture';
import { confirmBox, id, openRole, pieceOf, tapItem } from './role/fixture';

const { CARD_LEVEL, COMPOSE, UPGRADE } = COMPOSE_TYPE;
const { iceBlowpipe } = THINGS;
const CARDS = 'logic/notify/NotifyUpdateCardDataList';
const EQUIPMENT = 'logic/notify/NotifyUpdateEquipDataList';
const INLAY = 'logic/equip/InlayEquipGem';

/**
 * One way to pay. The button sends the call on route, and the tests hold back news to get the time
 * in which the reply is there but the change is not yet known.
 */
interface Deed {
  route: ApiRoute;
  /** The message that tells what the next payment depends on. */
  news: MsgRoute;
  button: string;
  /**
   * Runs on the sandbox's player before the session opens, so the client starts with what it sets.
   */
  prepare?(player: Player): void;
  /**
   * Must end with the button ready to be tapped; its result is not used.
   */
  open(me: Session): Promise<unknown>;
  /** What the player has to do before each payment. */
  earn?(player: Player): void;
}

const show = (me: Session, ...[path, ...args]: Parameters<typeof formMgr.openFormPath>) =>
  me.finish(formMgr.openFormPath(path, ...args));

/**
 * All other cards go, so the picks 0 and 1 can only mean these two. They share kind and level, and
 * the id written after the spread keeps them apart in the map.
 */
const withTwoCards = (player: Player): void => {
  player.cards.clear();
  for (const uniqueId of ['one', 'other']) player.cards.set(uniqueId, { ...player.newCard(XIAOLONG, 7), uniqueId });
};

const DEEDS: Record<string, Deed> = {
  'a card level': {
    route: 'logic/card/CardLevelUp',
    news: 'logic/notify/NotifyUpdateCardLevelData',
    button: 'levelUpBtn',
    open: (me) => show(me, FormPath.COMPOSE_FORM, CARD_LEVEL).then(() => pickKind(me)),
  },
  'new cards': {
    route: 'logic/card/CardCompose',
    news: 'logic/notify/NotifyUpdatePropDataList',
    button: 'cardComposeBtn',
    open: (me) => show(me, FormPath.COMPOSE_FORM, COMPOSE).then(() => pickKind(me)),
  },
  'another try': {
    route: 'logic/card/CardUpgrade',
    news: 'logic/notify/NotifyUpdateBaseValue',
    button: 'cardUpgradeBtn',
    prepare: withTwoCards,
    async open(me) {
      await show(me, FormPath.COMPOSE_FORM, UPGRADE);
      await pick(me, 0, 1);
      await me.tap('insuranceNode');
      // The upgrade is made to fail, because the test needs something left to try again.
      withLuck(false);
    },
  },
  'a longer talent': {
    route: 'logic/card/CardAttrFresh',
    news: CARDS,
    button: 'freshCardAttrBtn',
    prepare: ({ props }) => void props.set(id(PROPS.talentWater), 5),
    async open(me) {
      // Only a card that has a first attribute will do, for it is the talent that is to last
      // longer.
      const card = [...me.player.cards.values()].find(({ randAttr1 }) => randAttr1)!;
      await show(me, FormPath.FRESH_CARD_ATTR_FORM, '天赋保鲜', card);
      await me.tap(cellWith(PROPS.talentWater));
    },
  },
  'new attributes': {
    route: 'logic/equip/TrainEquipAttr',
    news: EQUIPMENT,
    button: 'trainEquipAttrBtn',
    open: (me) => show(me, FormPath.GODDESS_FORM, GODDESS_TAB.REFINE, EQUIP_POS_TYPE.COSTUME),
  },
  'a gem level': {
    route: 'logic/equip/UpgradeEquipGem',
    news: EQUIPMENT,
    button: 'equipUpgradeBtn',
    // Puts a gem into the first socket, so that there is one to raise.
    prepare: (player) => void Object.assign(pieceOf(player, iceBlowpipe), { gem0: id(PROPS.catGem) }),
    open: (me) => openRole(me, ROLE_TAB.GEMS).then(() => tapItem(me, iceBlowpipe.modelID)),
  },
  'a better dish': {
    route: 'logic/cookery/UpgradeCookery',
    news: 'logic/notify/NotifyUpdateCookeryLevel',
    button: 'upgradeCookeyBtn',
    // Starts the dish at level 1, under the numeric form of its id.
    prepare: (player) => void Object.assign(dishesOf(player), { [id(dishID('friedRice'))]: 1 }),
    open: (me) => show(me, FormPath.COOKERY_FROM, 1).then(() => me.tap('黄金炒饭', me.find('cookeryGridListNode'))),
  },
  'a lesson': {
    route: 'logic/train/UpgradeCardSkill',
    news: 'logic/notify/NotifyUpdateTrainSkill',
    button: 'upgradeCardSkillBtn',
    open: (me) => show(me, FormPath.TRAIN_SKILL_FORM),
  },
  'a wish': {
    route: 'logic/goddess/RoleSkillLevelUp',
    news: 'logic/notify/NotifyUpdateRoleSkillData',
    button: 'upLevelBtn',
    prepare: ({ props }) => void props.set(id(PROPS.spice), 20),
    // The spice covers several payments, but this count has to be reached anew for each one. Hence
    // it is called once before the screen opens and once more between the payments.
    earn: (player) => countTasks(player, 'IsUpgradeCount', {}, 9),
    open: (me) => show(me, FormPath.GODDESS_FORM, GODDESS_TAB.WISHES, 1).then(() => me.tap('强化护佑lv.0')),
  },
};

/** The second tap does nothing, and the button works again as soon as the player has been told. */
async function expectRest(me: Session, { route, button, earn }: Deed, tell: () => void): Promise<void> {
  // The first payment has already been made, so this tap is the second and must leave the count at
  // 1. Only after tell() may another tap make it 2.
  await me.tap(button);
  const calls = [me.line.calls(route).length];
  tell();
  await me.wait(1);
  // Comes after the news, and has a second of its own to reach the client before the button is
  // tried.
  earn?.(me.player);
  await me.wait(1);
  await me.tap(button);
  calls.push(me.line.calls(route).length);
  expect({ calls, faults: me.faults() }).toEqual({ calls: [1, 2], faults: [] });
}

test.each(Object.entries(DEEDS))('nobody pays for %s again before he has seen the first', async (_what, deed) => {
  const me = await openAs('demo', deed.prepare);
  deed.earn?.(me.player);
  await deed.open(me);
  // Set after the screen is open, so that the message held back is the one about the payment.
  const tell = me.line.delay(deed.news);
  await me.tap(deed.button);
  // Leaves the reply time to arrive, so that only the news is missing when the next tap comes.
  await me.wait(0.6);
  await expectRest(me, deed, tell);
});

test('nor where the reply came too late for the call, and the news later still', async () => {
  const deed = DEEDS['a card level']!;
  const me = await openAs('demo');
  await deed.open(me);
  const [answer, tell] = [me.line.delay(deed.route), me.line.delay(deed.news)];
  // Not awaited, as its reply is held until answer() below.
  void me.tap(deed.button);
  // Long enough for the call to be given up, so the reply then comes to one that no longer waits
  // for it.
  await me.wait(5.5);
  answer();
  await me.wait(0.5);
  await expectRest(me, deed, tell);
});

test('nor does he give all lessons twice', async () => {
  const me = await openAs('demo');
  await show(me, FormPath.TRAIN_SKILL_FORM);
  // What releases the message is not kept, so the news stays away for the whole test.
  me.line.delay('logic/notify/NotifyUpdateTrainSkill');
  for (const _time of [1, 2]) {
    await me.tap('autoSkillBtn');
    await me.wait(0.6);
  }
  const taught = me.line.calls('logic/train/UpgradeCardSkill').map(({ cardId }) => cardId);
  // Comparing the list with its own distinct values shows that no card was taught twice, however
  // many there are.
  expect({ taught, faults: me.faults() }).toEqual({ taught: [...new Set(taught)], faults: [] });
});

test('a gem whose reply and news are slow is not followed by a second one', async () => {
  const sockets = { gem0: 1, gem1: 1, gem2: 1 };
  const me = await openAs('demo', (player) => void Object.assign(pieceOf(player, iceBlowpipe), sockets));
  await openRole(me, ROLE_TAB.GEMS);
  await tapItem(me, iceBlowpipe.modelID);
  // Neither the reply nor the message tells of the gem, so the client cannot know whether it was
  // set.
  me.line.lose(INLAY);
  me.line.delay(EQUIPMENT);
  // The second round makes the same choice after 8 seconds, and must not lead to another call.
  for (let tries = 0; tries < 2; tries++) {
    await tapItem(me, PROPS.catGem);
    await confirmBox(me);
    await me.wait(8);
  }
  expect(me.line.calls(INLAY)).toHaveLength(1);
});

test('who is thrown out before he is told of his card does not read that it has failed', async () => {
  const { me } = await inTown('demo', withTwoCards);
  await show(me, FormPath.COMPOSE_FORM, UPGRADE);
  await pick(me, 0, 1);
  // The upgrade is made in the sandbox, but the player is put out before he hears of it.
  me.line.delay(CARDS);
  await me.tap('cardUpgradeBtn');
  me.player.push('logic/notify/NotifyKickAccount', {});
  await me.until(() => me.screens().includes('WelcomeForm'));
  // The one call shows that the upgrade was really asked for; the empty list shows that its
  // missing news was not taken for a failure.
  expect({ calls: me.line.calls('logic/card/CardUpgrade').length, toasts: me.toasts }).toEqual({
    calls: 1,
    toasts: [],
  });
});

test('who is thrown out before he is told of his gem reads nothing of it at the login', async () => {
  const { me } = await inTown('demo', (player) => void Object.assign(pieceOf(player, iceBlowpipe), { gem0: 1 }));
  await openRole(me, ROLE_TAB.GEMS);
  await tapItem(me, iceBlowpipe.modelID);
  await tapItem(me, PROPS.catGem);
  // Set before the confirmation, which is what sends the gem.
  me.line.delay(EQUIPMENT);
  await confirmBox(me);
  me.player.push('logic/notify/NotifyKickAccount', {});
  await me.until(() => me.screens().includes('WelcomeForm'));
  // The box that is open at the login has to be the notice of the logout. Six seconds later no
  // other may have followed, so the wait for the gem has ended without a word.
  expect(await confirmBox(me)).toContain(LOGGED_OUT);
  await me.wait(6);
  expect(me.screens()).toEqual(['WelcomeForm']);
});
