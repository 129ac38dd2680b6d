/** The stand-in has to roll and charge what the compose house shows. */
import { expect, onTestFinished, test, vi } from 'vitest';
import { grantPrivilege } from '../../../sandbox/logic/item';
import { skillRecords } from '../../../sandbox/logic/roleSkill';
import type { Player } from '../../../sandbox/Player';
import { TimeUtil } from '../../../src/core/timeUtil';
import { ROLE_BASE_ID, ROLE_PRIVILEGE_TYPE, ROLE_SKILL_ID } from '../../../src/define';
import { COMPOSE_TYPE } from '../../../src/define/client';
import { device } from '../../../src/engine/headless';
import type { Session } from '../../play/openAs';
import { coins, inHouse, inHouseWith, pick, pickKind, withRoll } from './fixture';

const { CARD_LEVEL, COMPOSE, UPGRADE, TRANSFER } = COMPOSE_TYPE;
const { UPGRADE_RATIO, TRANSLATE_RATIO, COMPOSE_COIN_DISCOUNT } = ROLE_PRIVILEGE_TYPE;
const { COIN, INSURANCE, VIP } = ROLE_BASE_ID;
const HOUR = 3600;

/**
 * Takes the number at the front of the label's first text and drops what follows it, such as a
 * percent sign. Without a leading number the result is NaN, which no balance equals.
 */
const shown = (me: Session, label: string) => Number.parseFloat(me.texts(label)[0]!);

/**
 * Grants one privilege for each value, in the order given, so several of one kind can be held
 * together. The time is in seconds.
 */
function holding(player: Player, privilegeType: number, values: number[], privilegeTime = 48 * HOUR) {
  for (const value of values) grantPrivilege(player, { privilegeType, value, privilegeTime });
}

/** Sets the hour for the client and for the stand-in. */
function atHour(hour: number) {
  const { clock } = device();
  // The offset lets the date run on with the clock. For hour 20 with the clock at 5000, the date
  // is the day's zero time plus 72,000,000 ms, and two seconds later it is 2000 ms more.
  const start = 1000 * (TimeUtil.systemZeroTime() + hour * HOUR) - clock.now();
  const date = vi.spyOn(clock, 'date').mockImplementation(() => Math.floor(start + clock.now()));
  vi.setSystemTime(clock.date());
  // The mock has to go first, or the system time would be set from the mocked date again.
  onTestFinished(() => {
    date.mockRestore();
    vi.setSystemTime(clock.date());
  });
}

function favoured(player: Player) {
  atHour(12);
  player.setValues({ [VIP]: 100_000 });
  for (const skillId of [ROLE_SKILL_ID.UPGRADE, ROLE_SKILL_ID.TRANSFER]) {
    const progress = { skillProgress1: 0, skillProgress2: 0, skillProgress3: 0 };
    skillRecords(player)[skillId] = { uin: player.uin, skillId, skillLevel: 3, ...progress };
  }
  // The larger value comes last here but first in the next line, so picking by position would
  // treat the two kinds differently.
  holding(player, UPGRADE_RATIO, [5, 9]);
  holding(player, TRANSLATE_RATIO, [9, 5]);
  holding(player, COMPOSE_COIN_DISCOUNT, [0.7, 0.9]);
}

const CIRCUMSTANCES = [
  ['VIP, skills and two privileges of a kind', favoured],
  ['the evening', () => atHour(20)],
] as const;

test.each(
  CIRCUMSTANCES.flatMap(([name, prepare]) => [
    { job: 'an upgrade', name, prepare, tab: UPGRADE, places: [0, 1], button: 'cardUpgradeBtn' },
    { job: 'a transfer', name, prepare, tab: TRANSFER, places: [0], button: 'cardTransferBtn' },
  ]),
)('$job under $name turns at the chance shown, and costs what is shown', async ({ prepare, tab, places, button }) => {
  const me = await inHouseWith(tab, [{ level: 9 }, { level: 7 }], prepare);
  const { player } = me;
  const before = { ...player.cards.get('c0')! };
  await pick(me, ...places);
  await me.tap('insuranceNode');
  // A roll just above the shown chance must fail and one just below must succeed: at 45.5 shown,
  // 0.4551 and then 0.4549. Failure comes first, because after a success the card would already
  // differ from `before`.
  for (const margin of [0.01, -0.01]) {
    const left = {
      coins: coins(me) - shown(me, 'costCoinLabel'),
      diamonds: player.value(INSURANCE) - shown(me, 'costInsuranceLabel'),
    };
    withRoll((shown(me, 'probabilityLabel') + margin) / 100);
    await me.tap(button);
    await me.wait(1);
    const { level, cardId } = player.cards.get('c0')!;
    // An upgrade shows in the level and a transfer in the cardId, so a change in either counts as
    // success.
    expect(level !== before.level || cardId !== before.cardId).toBe(margin < 0);
    expect({ coins: coins(me), diamonds: player.value(INSURANCE) }).toEqual(left);
  }
});

async function expectPriceCharged(me: Session): Promise<void> {
  const left = coins(me) - shown(me, 'costNode');
  await me.tap('cardComposeBtn');
  expect(coins(me)).toBe(left);
}

test.each(CIRCUMSTANCES)('making under %s costs what is shown', async (_name, prepare) => {
  const me = await inHouseWith(COMPOSE, [], prepare);
  await pickKind(me);
  expect(me.texts('privilegeLabel')[0]).toMatch(/^制作卡牌金币[79]折 剩余:/);
  await expectPriceCharged(me);
});

test('fewer than could be made cost what is shown', async () => {
  const me = await inHouse(COMPOSE);
  await pickKind(me);
  await me.tap('makeAllCardToggle');
  await me.typeInto('makeCardCountEditBox', '2');
  await expectPriceCharged(me);
  expect(me.line.calls('logic/card/CardCompose')).toMatchObject([{ makeCount: 2 }]);
});

test('the price rises when a discount ends before the eyes of the player', async () => {
  const me = await inHouseWith(COMPOSE, [], (player) => holding(player, COMPOSE_COIN_DISCOUNT, [0.5], 10));
  await pickKind(me);
  const halved = shown(me, 'costNode');
  // The discount lasts 10 seconds, so after 13 it has run out while the form is still open.
  await me.wait(13);
  expect(shown(me, 'costNode')).toBeGreaterThan(halved);
  await expectPriceCharged(me);
});

test('coins that come while a level is shown wake its button', async () => {
  const me = await inHouseWith(CARD_LEVEL, [], (player) => player.setValues({ [COIN]: 0 }));
  await pickKind(me);
  // The coins arrive after the kind was picked, so the button has to follow the balance and not
  // what it was at the choice.
  me.player.setValues({ [COIN]: 1000 });
  await me.wait(1);
  await me.tap('levelUpBtn');
  expect(me.toasts).toContain('升级成功');
});
