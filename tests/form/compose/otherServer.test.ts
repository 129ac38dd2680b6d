/*
 * Taps the buttons that spend something, in the compose house and in other forms, against an
 * `OtherServer` whose replies say little and whose news comes later. `arrive` and `inHouse` create
 * that server while the session opens, and `tells` decides how long the client stays in the dark.
 * `DEEDS` describes how to reach a button and which route it calls, and `expectRest` checks that
 * the button rests until the news has come. The remaining tests deal with automatic runs,
 * successes that the reply does not spell out, lost or late replies, and a player who is thrown
 * out while news is outstanding.
 */
import { expect, test } from 'vitest';
import { THINGS } from '../../../content/cast';
import { dishID } from '../../../content/tables/cookery';
import { PROPS } from '../../../content/tables/propIDs';
import type { Player } from '../../../sandbox/Player';
import { formMgr } from '../../../src/core/formMgr';
import { EQUIP_POS_TYPE, ROLE_SKILL_ID } from '../../../src/define';
import { COMPOSE_TYPE, FormPath, GODDESS_TAB, ROLE_TAB } from '../../../src/define/client';
import type { ApiRoute } from '../../../src/protocols';
import type { CardData } from '../../../src/protocols/records';
import { LOGGED_OUT } from '../../../src/scene/town/closingTime';
import { openAs, type Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';
import { cellWith } from '../base/fixture';
import { confirmBox, id, openRole, pieceOf, tapItem } from '../role/fixture';
import { inHouseWith, pick, pickKind, stars, XIAOLONG } from './fixture';
import { type Freedoms, OtherServer } from './otherServer';

const { CARD_LEVEL, COMPOSE, UPGRADE, TRANSFER } = COMPOSE_TYPE;
const UPGRADE_CALL = 'logic/card/CardUpgrade';
const { iceBlowpipe } = THINGS;

/**
 * The server is created before `prepare` runs, so `prepare` can set its luck, dishes and skills.
 * Creating it is enough to make it answer, which is why `inHouse` can throw the instance away.
 */
async function arrive(prepare?: (player: Player, server: OtherServer) => void, freedoms?: Partial<Freedoms>) {
  const me = await openAs('demo', (player) => {
    const server = new OtherServer(player, freedoms);
    prepare?.(player, server);
  });
  // This server has manners of its own.
  me.line.manner = 'usual';
  return me;
}

/** Opens the compose house for a player with cards of these stars. */
async function inHouse(tab: COMPOSE_TYPE, levels: number[], freedoms?: Partial<Freedoms>): Promise<Session> {
  const cards = levels.map((level) => ({ level }));
  const me = await inHouseWith(tab, cards, (player) => void new OtherServer(player, freedoms));
  me.line.manner = 'usual';
  return me;
}

/**
 * `open` leaves the form one tap on `button` short of calling `route`; `prepare` makes sure that
 * the player can pay for the call.
 */
interface Deed {
  route: ApiRoute;
  button: string;
  prepare?: (player: Player, server: OtherServer) => void;
  open(me: Session): Promise<unknown>;
}

const show = (me: Session, ...[path, ...args]: Parameters<typeof formMgr.openFormPath>) =>
  me.finish(formMgr.openFormPath(path, ...args));

/**
 * The keys end up in the test titles, and an entry added here is tested without further code. 'a
 * card level' is also looked up by its key further down.
 */
const DEEDS: Record<string, Deed> = {
  'a card level': {
    route: 'logic/card/CardLevelUp',
    button: 'levelUpBtn',
    open: (me) => show(me, FormPath.COMPOSE_FORM, CARD_LEVEL).then(() => pickKind(me)),
  },
  'new cards': {
    route: 'logic/card/CardCompose',
    button: 'cardComposeBtn',
    open: (me) => show(me, FormPath.COMPOSE_FORM, COMPOSE).then(() => pickKind(me)),
  },
  'another try': {
    route: UPGRADE_CALL,
    button: 'cardUpgradeBtn',
    prepare(player, server) {
      // A failed upgrade leaves the card at 7, and the server keeps the materials when the request
      // has a costType. So the same two cards can serve for the second call that `expectRest`
      // wants.
      server.isLucky = false;
      player.cards.clear();
      for (const uniqueId of ['one', 'other']) player.cards.set(uniqueId, { ...player.newCard(XIAOLONG, 7), uniqueId });
    },
    async open(me) {
      await show(me, FormPath.COMPOSE_FORM, UPGRADE);
      await pick(me, 0, 1);
      await me.tap('insuranceNode');
    },
  },
  'a longer talent': {
    route: 'logic/card/CardAttrFresh',
    button: 'freshCardAttrBtn',
    prepare: ({ props }) => void props.set(id(PROPS.talentWater), 5),
    async open(me) {
      const [card] = me.player.cards.values();
      await show(me, FormPath.FRESH_CARD_ATTR_FORM, '天赋保鲜', card as CardData);
      await me.tap(cellWith(PROPS.talentWater));
    },
  },
  'new attributes': {
    route: 'logic/equip/TrainEquipAttr',
    button: 'trainEquipAttrBtn',
    open: (me) => show(me, FormPath.GODDESS_FORM, GODDESS_TAB.REFINE, EQUIP_POS_TYPE.COSTUME),
  },
  'a gem level': {
    route: 'logic/equip/UpgradeEquipGem',
    button: 'equipUpgradeBtn',
    // The server looks for a socket that holds the gem named in the request, so the gem must be in
    // place already.
    prepare: (player) => void Object.assign(pieceOf(player, iceBlowpipe), { gem0: id(PROPS.catGem) }),
    open: (me) => openRole(me, ROLE_TAB.GEMS).then(() => tapItem(me, iceBlowpipe.modelID)),
  },
  'a better dish': {
    route: 'logic/cookery/UpgradeCookery',
    button: 'upgradeCookeyBtn',
    // The dish starts at level 1, so the upgrade asks for the material of level 2.
    prepare: (_player, { dishes }) => void Object.assign(dishes, { [id(dishID('friedRice'))]: 1 }),
    open: (me) => show(me, FormPath.COOKERY_FROM, 1).then(() => me.tap('黄金炒饭', me.find('cookeryGridListNode'))),
  },
  'a lesson': {
    route: 'logic/train/UpgradeCardSkill',
    button: 'upgradeCardSkillBtn',
    open: (me) => show(me, FormPath.TRAIN_SKILL_FORM),
  },
  'a wish': {
    route: 'logic/goddess/RoleSkillLevelUp',
    button: 'upLevelBtn',
    prepare({ uin, props }, { skills }) {
      // The skill starts at level 0 with its three tasks far advanced, and 50 of each prop in
      // `PROPS` leaves enough for two calls.
      const done = { skillProgress1: 9999, skillProgress2: 9999, skillProgress3: 9999 };
      skills.set(ROLE_SKILL_ID.ITEM, { uin, skillId: ROLE_SKILL_ID.ITEM, skillLevel: 0, ...done });
      for (const propID of Object.values(PROPS)) props.set(id(propID), 50);
    },
    open: (me) => show(me, FormPath.GODDESS_FORM, GODDESS_TAB.WISHES, 1),
  },
};

/** A tap does nothing until the player has been told of the first one. Then the button works again. */
async function expectRest(me: Session, { route, button }: Deed): Promise<void> {
  // The news of the first call is still on its way here, so this tap must not add a call.
  await me.tap(button);
  expect(me.line.calls(route)).toHaveLength(1);
  // Longer than the wait for the first message under both delays used with this function, 1 and
  // 6.5 seconds.
  await me.wait(8);
  await me.tap(button);
  expect({ calls: me.line.calls(route).length, faults: me.faults() }).toEqual({ calls: 2, faults: [] });
}

test.each(Object.entries(DEEDS))('nobody pays for %s again before he has seen the first', async (_what, deed) => {
  const { button, open, prepare } = deed;
  const me = await arrive(prepare, { tells: 1 });
  await open(me);
  await me.tap(button);
  // The reply has had time to arrive, but the first message is due only one second after it.
  await me.wait(0.6);
  await expectRest(me, deed);
});

test('nor does he give all lessons twice', async () => {
  const me = await arrive(() => {}, { tells: 1 });
  await show(me, FormPath.TRAIN_SKILL_FORM);
  for (const _time of [1, 2]) {
    await me.tap('autoSkillBtn');
    await me.wait(0.6);
  }
  const taught = me.line.calls('logic/train/UpgradeCardSkill').map(({ cardId }) => cardId);
  // A card taught twice would make the list longer than its set: [a, b, a] against [a, b].
  expect({ taught, faults: me.faults() }).toEqual({ taught: [...new Set(taught)], faults: [] });
});

test('nor where the reply came too late for the call, and the news later still', async () => {
  const { route, button, open } = DEEDS['a card level']!;
  const me = await arrive(() => {}, { tells: 6.5 });
  await open(me);
  const answer = me.line.delay(route);
  // Not awaited, because the reply is held back until `answer` is called below, after 5.5 seconds.
  void me.tap(button);
  await me.wait(5.5);
  answer();
  await me.wait(0.5);
  await expectRest(me, DEEDS['a card level']!);
});

test('an automatic run takes no card that is used up or raised, however slowly the server tells it', async () => {
  const me = await inHouse(UPGRADE, Array(12).fill(0), { tells: 0.8 });
  await me.tap('一键强化');
  await me.tap('autoUpgradeBtn');
  await me.until(() => me.toasts.some((text) => text.startsWith('未找到满足条件')));
  // The server answers CARD_NOT_EXIST for a card that it has already used up, even if the client
  // has not heard of it. A stale choice would therefore appear in this list.
  const refused = me.line.failedCalls().filter((call) => call.startsWith(UPGRADE_CALL));
  expect({ refused, toasts: new Set(me.toasts).size, stars: stars(me).sort() }).toEqual({
    refused: [],
    toasts: 2,
    stars: [1, 3, 3],
  });
});

// Each row ends with a single card of 12 stars: a transfer keeps the level, and an upgrade turns
// 11 into 12 while both materials disappear. With `renews` the old id is deleted and the card
// returns under a new one, so the client cannot wait for the old id to change.
test.each([
  ['transferred', TRANSFER, [12], 'cardTransferBtn', '恭喜您转职成功', false],
  ['exchanged for its next form', TRANSFER, [12], 'cardTransferBtn', '恭喜您转职成功', true],
  ['raised', UPGRADE, [11, 10, 10], 'cardUpgradeBtn', '恭喜您强化成功', false],
  ['exchanged for one with more stars', UPGRADE, [11, 10, 10], 'cardUpgradeBtn', '恭喜您强化成功', true],
])(
  'a card that was %s is a success, also where the reply does not say so',
  async (_, tab, levels, button, words, renews) => {
    const me = await inHouse(tab, levels, { renews });
    await pick(me, ...levels.keys());
    await me.tap(button);
    // Any toast also ends the wait, so a wrong message fails in the comparison below and not by
    // running out of time.
    await me.until(() => me.toasts.length || me.texts().includes(words));
    expect({ toasts: me.toasts, stars: stars(me), faults: me.faults() }).toEqual({
      toasts: [],
      stars: [12],
      faults: [],
    });
  },
);

test('the number of new cards is told, also where the reply does not repeat it', async () => {
  const me = await inHouse(COMPOSE, []);
  await pickKind(me);
  await me.tap('makeAllCardToggle');
  await me.tap('cardComposeBtn');
  await me.until(() => me.toasts.length);
  // The server tells of the four cards in four messages, yet one toast has to give the whole
  // number.
  expect({ toasts: me.toasts, stars: stars(me) }).toEqual({ toasts: ['制作成功4张3星小笼包'], stars: [3, 3, 3, 3] });
});

test('cards that were made as materials are not taken for the chosen kind, also where the reply does not name them', async () => {
  const me = await inHouse(COMPOSE, []);
  await pickKind(me);
  await me.tap('makeMaterialCardToggle');
  await me.tap('cardComposeBtn');
  await me.until(() => me.toasts.length);
  // The reply is a bare success code, and the toast must name the card that was made and not the
  // kind picked above.
  expect(me.toasts).toEqual(['制作成功1张3星吃货饭团']);
});

test('a gem whose reply and news are slow is not followed by a second one', async () => {
  // The value 1 marks a free socket. With three of them the server would accept a second gem, so
  // only the client can prevent the second call.
  const sockets = { gem0: 1, gem1: 1, gem2: 1 };
  const me = await arrive((player) => void Object.assign(pieceOf(player, iceBlowpipe), sockets), { tells: 15 });
  await openRole(me, ROLE_TAB.GEMS);
  await tapItem(me, iceBlowpipe.modelID);
  me.line.lose('logic/equip/InlayEquipGem');
  for (let tries = 0; tries < 2; tries++) {
    await tapItem(me, PROPS.catGem);
    await confirmBox(me);
    // The second try starts after about 8 seconds, well before the first message at 15.
    await me.wait(8);
  }
  expect(me.line.calls('logic/equip/InlayEquipGem')).toHaveLength(1);
});

test('who is thrown out before a slow server has told of his card is not told that it has failed', async () => {
  const { me } = await inTown('demo', (player) => {
    player.cards.clear();
    for (const uniqueId of ['one', 'other']) player.cards.set(uniqueId, { ...player.newCard(XIAOLONG, 5), uniqueId });
    new OtherServer(player, { tells: 15 });
  });
  me.line.manner = 'usual';
  await show(me, FormPath.COMPOSE_FORM, UPGRADE);
  await pick(me, 0, 1);
  await me.tap('cardUpgradeBtn');
  // The player is thrown out while the upgrade has already succeeded at the server and its first
  // message is still 15 seconds away. A toast about failure would be untrue.
  me.player.push('logic/notify/NotifyKickAccount', {});
  await me.until(() => me.screens().includes('WelcomeForm'));
  expect({ calls: me.line.calls(UPGRADE_CALL).length, toasts: me.toasts }).toEqual({ calls: 1, toasts: [] });
});

test('who is thrown out before a slow server has told of his gem reads nothing of it at the login', async () => {
  const { me } = await inTown('demo', (player) => {
    Object.assign(pieceOf(player, iceBlowpipe), { gem0: 1, gem1: 1, gem2: 1 });
    new OtherServer(player, { tells: 15 });
  });
  me.line.manner = 'usual';
  await openRole(me, ROLE_TAB.GEMS);
  await tapItem(me, iceBlowpipe.modelID);
  await tapItem(me, PROPS.catGem);
  await confirmBox(me);
  me.player.push('logic/notify/NotifyKickAccount', {});
  await me.until(() => me.screens().includes('WelcomeForm'));
  // The first box to confirm must be the one about the logout. The six seconds after it give a
  // late box about the gem time to appear, and the list of screens shows that none did.
  expect(await confirmBox(me)).toContain(LOGGED_OUT);
  await me.wait(6);
  expect(me.screens()).toEqual(['WelcomeForm']);
});
