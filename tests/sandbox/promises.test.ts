/** Whatever players use, wear or pay for must really have the effect that its text promises. */
import { expect, test, vi } from 'vitest';
import { FOOD_IDS, type MouseName, THINGS, TRINKETS } from '../../content/cast';
import { gemAtLevel } from '../../content/tables/equipment';
import { MODE_PROPS } from '../../content/tables/modeProps';
import { PROPS } from '../../content/tables/propIDs';
import { battleCardsOf, battlePlayerOf } from '../../sandbox/logic/battle';
import { sendMail } from '../../sandbox/logic/mail/post';
import type { Player } from '../../sandbox/Player';
import { analysesEquipConfig } from '../../src/config/analysesEquipConfig';
import { analysesGameConfig } from '../../src/config/analysesGameConfig';
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import type { PropInfo } from '../../src/config/records/prop';
import { MathUtil } from '../../src/core/mathUtil';
import { activityServerData } from '../../src/data/activityServerData';
import { itemName } from '../../src/data/items';
import { roleServerData, roleValue } from '../../src/data/roleServerData';
import {
  CARD_RAND_ATTR,
  COST_TYPE,
  DIST_CURRENCY_PROP,
  DIST_GRID_PROP,
  DIST_MONTH_CARD_LEVEL,
  DIST_PRIVILEGE_PROP,
  EQUIP_ATTR_TYPE,
  EQUIP_WEAR_STATUS,
  type GAME_CODE,
  ROLE_BASE_ID,
  ROLE_PRIVILEGE_TYPE,
} from '../../src/define';
import { privilege } from '../../src/form/base/privilege';
import { transferPrivilege, upgradePrivilege } from '../../src/form/compose/chances';
import { seaExchange } from '../../src/form/sea/exchange';
import { logicClient } from '../../src/net/LogicClient';
import type { CallResult } from '../../src/net/rpc/frames';
import { succeeded } from '../../src/net/success';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { updateBattlePlayerEquip } from '../../src/scene/battle/rules/players';
import { loadDemoTables } from '../../tools/battles/demoTables';
import { loss, stage } from '../battle/spectator';
import { openAs } from '../play/openAs';
import { after } from '../play/progress';
import type { Session } from '../play/Session';
import { beginStage, winStage } from '../play/wins';

const { COIN, MONEY, INSURANCE, EXP, VIP, PASS_VITALITY } = ROLE_BASE_ID;
const { BATTLE_SPEED, BATTLE_COIN, DOUBLE_EXP, DOUBLE_DROP, UPGRADE_RATIO, TRANSLATE_RATIO, AUTO_COLLECT_FIRE } =
  ROLE_PRIVILEGE_TYPE;
const STAGE = 10105;

type Reply = Promise<CallResult<{ code: GAME_CODE }>>;

/** Wins a stage on which one flour drops. The result is what the player has gained. */
async function win(me: Session) {
  // The coins and the experience come from the client's role data, the flour from the sandbox's
  // player, so a reading shows a win in full only when the client has been told of it too.
  const held = () => ({ coin: roleValue(COIN), exp: roleValue(EXP), drops: me.player.propCount(Number(PROPS.flour)) });
  const before = held();
  await winStage(me, STAGE, { distDropPropCount: { [PROPS.flour]: 1 } });
  await me.wait();
  const now = held();
  // Differences rather than totals let one session win the stage again and again and compare the
  // gains.
  return { coin: now.coin - before.coin, exp: now.exp - before.exp, drops: now.drops - before.drops };
}

test('every prop that the bag lets a player use brings what it says', async () => {
  // The slots are set to zero before the session opens, so nothing that the account was set up
  // with there can colour the plain win or hide what a prop brings. The vitality of 500 pays for
  // the many wins below.
  const me = await openAs('demo', ({ slots, values }) => {
    for (const field of Object.keys(slots) as (keyof typeof slots)[]) slots[field] = 0;
    values[PASS_VITALITY] = 500;
  });
  // This win must come before the first prop is used, because the promises for coins, experience
  // and drops are multiples of it.
  const plain = await win(me);
  const cells = () => Object.values(activityServerData.getAwardData()!).reduce((sum, count) => sum + count, 0);

  /** Where the player sees what a prop does, and what he must see there after he has used it. */
  function promiseOf(propID: string): [look: () => unknown, promised: unknown] {
    // The tables are asked in turn, and the first that knows the prop decides. The promised value
    // is worked out right here, while the look is a function that is called after the use.
    const currency = DIST_CURRENCY_PROP[propID];
    if (currency) return [() => roleValue(currency.baseId), roleValue(currency.baseId) + 1];
    const card = Object.values(DIST_MONTH_CARD_LEVEL).find((one) => one.propID === propID);
    if (card) return [() => roleServerData.getMonthLevel(), card.monthLevel];
    if (propID in DIST_GRID_PROP) return [cells, cells() + 1];

    // A prop that none of the lookups above has claimed must have an entry here. Without one the
    // destructuring throws and the test fails, so a usable prop of a new kind cannot slip through.
    const { privilegeType: kind, value } = DIST_PRIVILEGE_PROP[propID]!;
    if (kind === BATTLE_SPEED) return [() => roleServerData.getMaxBattleSpeedValue(), value];
    // The value is a fraction that is added to the plain pay: with 0.5, a plain win of 200 coins
    // would have to become 300. To look means to win the stage once more, so this look gives a
    // promise.
    if (kind === BATTLE_COIN) return [async () => (await win(me)).coin, plain.coin * (1 + value)];
    // The factor is fixed at two here and for the drops; the value in the table is not consulted
    // for either.
    if (kind === DOUBLE_EXP) return [async () => (await win(me)).exp, plain.exp * 2];
    if (kind === DOUBLE_DROP) return [async () => (await win(me)).drops, plain.drops * 2];
    if (kind === UPGRADE_RATIO) return [() => upgradePrivilege().value, value];
    if (kind === TRANSLATE_RATIO) return [() => transferPrivilege().value, value];
    return [() => privilege(kind).value, value];
  }

  // By rising id, the better props of a kind come later, and each replaces the one before.
  const usable = Object.values(analysesPropConfig.getPropInfos())
    .filter(({ propID }) => analysesPropConfig.checkUsePropInfo(propID))
    .sort((one, other) => Number(one.propID) - Number(other.propID));
  for (const { propID, propName, propDesc } of usable) {
    const propsId = MathUtil.hex2int(propID);
    await me.finish(me.player.changeProps(new Map([[propsId, 1]])));
    // This has to stand between giving the prop and using it. A currency at 40 promises 41 now;
    // asked after the use, it would promise 42 and the check would fail.
    const [look, promised] = promiseOf(propID);
    await me.finish(logicClient.ApiRequestUsePropData(propsId, 1));
    await me.wait();
    // The await serves both kinds of look, since it passes a plain value through and waits for a
    // win that is still being played.
    expect(await look(), `${propName}: ${propDesc}`).toBe(promised);
  }
});

test('every gift and chest holds something, and all of it is known', async () => {
  const me = await openAs('demo');
  const open = ({ propID }: PropInfo) => {
    const propsId = MathUtil.hex2int(propID);
    if (analysesPropConfig.getGiftInfoByID(propID)) return logicClient.ApiOpenGift(propsId, 1);
    // The chest to pick from is left out because this call carries just an id and a count, with no
    // place for a choice.
    const isChosen = propID === PROPS.pickChest;
    return analysesPropConfig.getChestInfoByID(propID) && !isChosen ? logicClient.ApiOpenChest(propsId, 1) : null;
  };
  for (const info of Object.values(analysesPropConfig.getPropInfos())) {
    // A key comes along with the prop for a chest that may ask for one. When the prop is the key
    // itself, the two entries fall together in the map and one key is given.
    me.player.changeProps(new Map([info.propID, PROPS.key].map((propID) => [MathUtil.hex2int(propID), 1])));
    const reply = await me.finish(open(info));
    // No reply means that the prop is neither a gift nor a chest that can be opened here, so there
    // is nothing to check.
    if (!reply) continue;
    // A refused call gives an empty list, so it fails below as a prop without content and under
    // its own name, instead of being passed over.
    const names = reply.isSucc ? (reply.res.arrGiftDataList ?? []).map(itemName) : [];
    expect({ hasContent: names.length > 0, unknown: names.filter((name) => !name) }, info.propName).toEqual({
      hasContent: true,
      unknown: [],
    });
  }
});

test('VIP levels and equipment raise the pay of a stage by what they say', async () => {
  const me = await openAs('beginner', after(1, 5));
  const plain = await win(me);
  // The fifth level brings 10% more coins and experience, the ring 5% more coins, and its forged attribute 10% more
  // experience.
  me.player.setValues({ [VIP]: 3000 });
  const ring = me.player.newEquip(Number(TRINKETS.ring.modelID), EQUIP_WEAR_STATUS.WEARING);
  me.player.updateEquips([{ ...ring, attrId1: 204, attrValue1: 3 }]);
  // The bonuses add up and do not multiply: 10 + 5 makes 115% of the coins and 10 + 10 makes 120%
  // of the experience. Multiplying before dividing keeps the numbers whole, where 100 * 1.15 would
  // give 114.99999999999999. The drops must stay as they were.
  expect(await win(me)).toEqual({ coin: (plain.coin * 115) / 100, exp: (plain.exp * 120) / 100, drops: plain.drops });
});

// Each row first prepares the player and then returns the call. The preparation runs once and the
// call twice, so the second call names the very same mail, code or cards as the first.
test.each<[string, (player: Player) => () => Reply]>([
  [
    'the gift of a mail',
    (player) => {
      const { mailId } = sendMail(player, { subject: '礼', text: '', coin: 700 }).mail;
      return () => logicClient.ApiGetMailAffixById(mailId);
    },
  ],
  ['the gift for a code', () => () => logicClient.ApiRequestGetCdkAward('KAIZAO888')],
  ['the gift of the day for a VIP level', () => () => logicClient.ApiRequestGetDailyVipAward()],
  [
    'a star for a card and its material',
    (player) => {
      // Both cards are made with one star. The repeated call names a material that the first
      // upgrade should have used up.
      const [card, material] = [1, 1].map((star) => player.newCard(Number(FOOD_IDS.stove), star));
      player.updateCards([card!, material!]);
      return () => logicClient.ApiCardUpgrade(card!.uniqueId, [material!.uniqueId], 0, 0, 0);
    },
  ],
])('%s is given once, however often the call comes', async (_what, prepare) => {
  const me = await openAs('demo');
  // The stand-in's own replies are tried here.
  me.line.manner = 'usual';
  const take = prepare(me.player);
  // The clone is needed because these are the player's live collections. Without it, the readings
  // would share their contents, and the first gift would not show as a change.
  const held = () => structuredClone([me.player.values, me.player.props, me.player.cards]);
  const before = held();
  await me.finish(take());
  // The client itself makes no such call again until the player has been told, or 5 seconds have passed.
  await me.wait(6);
  const after = held();
  const again = await me.finish(take());
  // This proves that the first call gave something. Otherwise a call that fails both times would
  // pass the check below.
  expect(after).not.toEqual(before);
  expect({ isGiven: succeeded(again), held: held() }).toEqual({ isGiven: false, held: after });
});

// What is paid with goes before the material: diamonds bind the card though its material is free,
// and ingots leave it free though its material is bound. With neither, a bound material binds the
// card.
test.each([
  ['nothing but a bound material', 0, 1, true],
  ['diamonds', COST_TYPE.INSURANCE, 0, true],
  ['ingots and a bound material', COST_TYPE.MONEY, 1, false],
])('a card that was strengthened with %s is bound: %s', async (_means, costType, bind, isBound) => {
  const me = await openAs('demo');
  const { player } = me;
  // The balances are filled for all rows, so that a refusal for want of money cannot be mistaken
  // for a card that stayed unbound.
  player.setValues({ [COIN]: 1e6, [MONEY]: 1e4, [INSURANCE]: 1e4 });
  const [card, material] = [7, 7].map((star) => player.newCard(Number(FOOD_IDS.stove), star));
  await me.finish(player.updateCards([card!, { ...material!, bind }]));
  await me.finish(logicClient.ApiCardUpgrade(card!.uniqueId, [material!.uniqueId], 0, costType, 0));
  expect(player.cards.get(card!.uniqueId)?.bind).toBe(Number(isBound));
});

test("the sea god's crystals raise a treasure of his to its last level", async () => {
  const { propID: shield } = MODE_PROPS.seaHp;
  const levels = [1, 2, 3].map((level) => Number(gemAtLevel(shield, level)));
  const me = await openAs('demo', ({ props }) => {
    // Pieces that the account already owns would spoil the exact counts that are compared below.
    for (const id of levels) props.delete(id);
    props.set(levels[0]!, 1).set(Number(MODE_PROPS.crystal.propID), 60);
  });
  const held = () => levels.map((id) => me.player.propCount(id));
  const { uniqueId, arrActivityAwardInfoList: offers } = seaExchange()!.info;
  // The counts run from level 1 to level 3. Each exchange takes the piece of one level and gives
  // one of the next: 1, 0, 0 becomes 0, 1, 0 and then 0, 0, 1.
  for (const [i, expected] of [
    [0, 1, 0],
    [0, 0, 1],
  ].entries()) {
    // The rounds count from 0 and the first one buys level 2, hence i + 2. The offer is found by
    // what it gives, not by its place in the list, and is then claimed by its own index.
    const offer = offers.find(({ arrAwardPropInfoList: goods }) =>
      goods.some(({ propID, propCount }) => propCount > 0 && propID === gemAtLevel(shield, i + 2)),
    )!;
    await me.finish(logicClient.ApiReceiveGameActivityReward(uniqueId, offer.awardIndex));
    expect(held()).toEqual(expected);
  }
});

test('vitality is back after a night, also for who has stayed up', async () => {
  const me = await openAs('beginner');
  const { world } = me.player;
  me.player.setValues({ [PASS_VITALITY]: 3 });
  // The spy still calls the real method while its argument is worked out, so the mocked time is
  // the present plus 86,400 seconds. From then on the world's clock stands still at that moment.
  vi.spyOn(world, 'now').mockReturnValue(world.now() + 24 * 3600);
  // The session stays open across the night, so the vitality has to come back through an ordinary
  // call and not through a new login.
  await me.finish(logicClient.ApiGetRolePrivilegeDataList());
  await me.wait();
  expect(roleValue(PASS_VITALITY)).toBe(120);
});

test('fire comes sooner to who has chosen that for the day', async () => {
  const me = await openAs('demo');
  // Each reading begins the stage anew, because the attributes come with the data that a battle
  // starts with. A smaller value means that fire comes sooner.
  const wait = async () =>
    (await beginStage(me, STAGE)).battlePlayerData!.distBattleAttrs[EQUIP_ATTR_TYPE.COLLECT_FIRE_TIME]!;
  const before = await wait();
  await me.finish(logicClient.ApiUseDailyPrivilege(AUTO_COLLECT_FIRE));
  expect(await wait()).toBeLessThan(before);
});

type Signs = (mouse: EntityModel, avatar: EntityModel) => boolean;
const hides: Signs = (_, { battleData }) => battleData.hideTime > 0;
const isSafe: Signs = (_, { battleData }) => battleData.holyTime > 0;
/** The player has hit a hidden mouse while it was still far away from him. */
const hitsHidden: Signs = (mouse, { position }) => loss(mouse) > 0 && mouse.position.x > position.x + 100;

const { necklace, wings } = TRINKETS;
/**
 * The third entry is the id of the attribute that is refined into the piece, with 0 for none. So
 * the wings are tried for their attribute, the other two pieces for themselves.
 */
const WORN: [name: string, piece: { modelID: string }, refined: number, mouse: MouseName, signs: Signs][] = [
  ['眼尖', wings, CARD_RAND_ATTR.EQUIP_SEE, 'sock', hitsHidden],
  ['大蒜项链', necklace, 0, 'scout', hides],
  ['青瓷锅盖', THINGS.potLid, 0, 'scout', isSafe],
];

/** A battle of a player who wears only these pieces. */
async function wearing(...pieces: { modelID: string; attrId1?: number }[]) {
  const { player } = await openAs('demo');
  loadDemoTables();
  const equips = pieces.map(({ modelID, attrId1 = 0 }) => ({
    ...player.newEquip(Number(modelID), EQUIP_WEAR_STATUS.WEARING),
    attrId1,
    attrValue1: 3,
  }));
  // The second argument names the pieces that the player had before, so that they go as the new
  // ones come. The battle data below is built from the player and has to wait for this.
  player.updateEquips(equips, [...player.equips.keys()]);
  const field = stage(STAGE, { player: { data: battlePlayerOf(player), cards: battleCardsOf(player, []) } });
  return { ...field, player, avatar: field.field.battle.getBattlePlayerModel(player.uin)! };
}

test('nothing that is refined into a piece makes its player more than half as strong again', async () => {
  const { player } = await openAs('demo');
  const [piece] = player.wornEquips;
  // The piece is measured alone, without other equipment, so that strength from elsewhere cannot
  // make the share of its attribute look smaller.
  const strength = (attrId1: number, attrValue1: number) => {
    const attrs = analysesGameConfig.getRoleAllAttrAddition(0, [], [{ ...piece!, attrId1, attrValue1 }]);
    return [EQUIP_ATTR_TYPE.ATTACK, EQUIP_ATTR_TYPE.HP].map((type) => attrs[type]!);
  };
  // The same piece without an attribute is the measure: if it gives 200 attack, no attribute at
  // any of its levels may lift that above 300.
  const plain = strength(0, 0);
  for (const [id, { name, arrAttrLevelList }] of Object.entries(analysesEquipConfig.distEquipRandAttrList))
    for (const { attrLevel } of arrAttrLevelList)
      for (const [i, value] of strength(Number(id), attrLevel).entries())
        expect(value / plain[i]!, `${name} ${attrLevel}`).toBeLessThanOrEqual(1.5);
});

test.each(['blowpipe', 'iceBlowpipe', 'javelin', 'kettle'] as const)('the %s strikes mice', async (weapon) => {
  const { field, meet, avatar } = await wearing(THINGS[weapon]);
  // The mouse is put into the avatar's own row, where his weapon can reach it.
  const mouse = meet('scout', 8, avatar.row);
  field.until(() => loss(mouse) > 0, 10);
});

test.each(WORN)('%s does in a battle what it says', async (_name, { modelID }, attrId1, mouseName, signs) => {
  const { field, meet, player, avatar } = await wearing({ modelID, attrId1 }, THINGS.blowpipe);
  // The effect must not end when the player finds another weapon on the way.
  updateBattlePlayerEquip(field.battle, player.uin, THINGS.iceBlowpipe);
  const mouse = meet(mouseName, 3, avatar.row);
  // With this much health, neither is likely to fall before the sign has been seen, though the
  // mouse is shot at all the while.
  for (const model of [avatar, mouse]) model.addFullHp(1e6);
  field.until(() => signs(mouse, avatar), 240);
});
