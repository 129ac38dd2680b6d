/** Whatever the line does, goods and money move once or not at all, and the screen ends up telling which. */
import { expect, test } from 'vitest';
import { STAMP } from '../../../content/tables/mail';
import { LOVE_PROPS } from '../../../content/tables/marry';
import { PROPS } from '../../../content/tables/propIDs';
import { isWaiting, type Letter, lettersOf, sendMail } from '../../../sandbox/logic/mail/post';
import { formMgr } from '../../../src/core/formMgr';
import { ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { amiss, pressStart, startPage } from '../../net/wholeGame';
import { casesOf, suffer } from '../../play/faults';
import type { Session } from '../../play/openAs';
import { addResident, attach, closeAward, demo2, pick, read } from './fixture';

const { COIN, MARRY_LOVE_UIN, MARRY_WEDDING_TYPE } = ROLE_BASE_ID;
const LOVE_COIN = Number(LOVE_PROPS.coin);
const CLOVER = Number(PROPS.clover);
const FLOUR = Number(PROPS.flour);

/**
 * The form opens after prepare has run, so its first view already holds the prepared state. The
 * result of prepare is not awaited, so its changes must be made synchronously.
 */
async function before(path: string, prepare?: (me: Session) => unknown): Promise<Session> {
  const me = await startPage();
  await pressStart(me);
  await me.until(() => !amiss(me).length);
  prepare?.(me);
  await me.finish(formMgr.openFormPath(path));
  await me.wait(1);
  return me;
}

/** Remembers these numbers, and returns a function that tells by how much each has changed since. */
function watch(numbers: () => Record<string, number>): () => Record<string, number> {
  // The starting numbers are taken at the moment of the call, so watch belongs after the
  // preparation and before the first tap. With 5 flour then and 3 now, the result is -2.
  const first = numbers();
  return () => Object.fromEntries(Object.entries(numbers()).map(([name, now]) => [name, now - first[name]!]));
}

type Route = Parameters<Session['line']['lose']>[0];

const replyOf = (route: Route) => casesOf([['down', route]]);

/**
 * A fault on the way up hits the request, and one on the way down hits the reply, when the server
 * may already have acted.
 */
const bothWays = (route: Route) =>
  casesOf([
    ['up', route],
    ['down', route],
  ]);

test.each(bothWays('logic/mail/SendMailData'))('sending: $fault, $way', async (one) => {
  const me = await before(FormPath.MAIL_FORM);
  const [he, she] = [me.player, demo2(me.player)];
  const moved = watch(() => ({
    flour: he.propCount(FLOUR),
    stamps: he.propCount(Number(STAMP)),
    mails: lettersOf(she, 'inbox').length,
  }));
  await me.tap('写信');
  await pick(me, she);
  await attach(me, FLOUR);
  await me.type('propCountEditBox', '2');
  await suffer(me, one, () => me.tap('sendBtn'));
  // This is the player's retry after the fault. Both accepted results allow one mail at the most,
  // so a retry that sent 4 flour or used two stamps would fail.
  await me.tap('sendBtn');
  expect([
    { flour: 0, stamps: 0, mails: 0 },
    { flour: -2, stamps: -1, mails: 1 },
  ]).toContainEqual(moved());
  expect(amiss(me)).toEqual([]);
});

// The notice comes from the server by itself, so it has a way down but no request to disturb.
test.each([...bothWays('logic/mail/GetMailAffixById'), ...casesOf([['down', 'logic/notify/NotifyUpdateMailData']])])(
  'paying: $fault at $route, $way',
  async (one) => {
    const props = [{ propID: PROPS.flour, propCount: 2 }];
    let letter!: Letter;
    const me = await before(FormPath.MAIL_FORM, ({ player }) => {
      letter = sendMail(player, { sender: demo2(player), subject: '面粉', text: '', props, coin: 700 });
    });
    const [he, she] = [me.player, demo2(me.player)];
    const moved = watch(() => ({
      flour: he.propCount(FLOUR),
      coins: he.value(COIN),
      payments: lettersOf(she, 'inbox').length,
    }));
    await read(me, '面粉');
    await me.tap('提取邮件');
    // The fault covers the confirmation, since the tap before it merely raises the question about
    // the price.
    await suffer(me, one, () => me.tap('确定'));
    await closeAward(me);
    // The server's own letter decides which outcome is demanded, and the panel must then agree
    // with it. Goods without payment fail in either case.
    const isTaken = !isWaiting(letter);
    expect(moved()).toEqual(isTaken ? { flour: 2, coins: -700, payments: 1 } : { flour: 0, coins: 0, payments: 0 });
    expect({ saysTaken: me.texts('MailDetail').includes('邮件附件已领取'), amiss: amiss(me) }).toEqual({
      saysTaken: isTaken,
      amiss: [],
    });
  },
);

test.each(bothWays('logic/game/UpdateInviteMarryData'))('marrying: $fault, $way', async (one) => {
  const me = await before(FormPath.WEDDING_FORM, ({ player }) => player.setValues({ [COIN]: 10_000_000 }));
  await pick(me, addResident(me.player));
  await me.tap('postWeddingBtn');
  await me.wait(5);
  await me.tap('确定');
  await me.wait(1);
  await suffer(me, one, () => me.tap('确认结婚'));
  // Depending on the fault, a message may or may not be left open, and it is answered before the
  // screen is judged.
  if (me.screens().includes('BaseTips')) await me.tap('确定');
  const isMarried = me.player.value(MARRY_LOVE_UIN) > 0;
  // The wedding costs 5,000,000 of the 10,000,000 coins, and they may be missing only if the
  // server has recorded the marriage.
  expect(me.player.value(COIN)).toBe(isMarried ? 5_000_000 : 10_000_000);
  expect({ canPart: me.findAll('divorceBtn').length > 0, amiss: amiss(me) }).toEqual({ canPart: isMarried, amiss: [] });
});

test.each(replyOf('logic/mail/GetMailOutboxAffixById'))('taking back: $fault', async (one) => {
  let letter!: Letter;
  const me = await before(FormPath.MAIL_FORM, ({ player }) => {
    const props = [{ propID: PROPS.flour, propCount: 2 }];
    letter = sendMail(demo2(player), { sender: player, subject: '面粉', text: '', props });
    // The letter has expired by now, which is when its sender may fetch the goods back.
    letter.mail.expireTime = player.world.now() - 1;
  });
  const moved = watch(() => ({ flour: me.player.propCount(FLOUR) }));
  await me.tap('已发送');
  await read(me, '面粉');
  await suffer(me, one, () => me.tap('取回邮件'));
  await closeAward(me);
  // A second attempt must bring nothing more. The tap itself may fail, for instance because the
  // button no longer works, and that is accepted; the total of 2 flour is what counts.
  await me.tap('取回邮件').catch(() => {});
  expect({ moved: moved(), isWaiting: isWaiting(letter), amiss: amiss(me) }).toEqual({
    moved: { flour: 2 },
    isWaiting: false,
    amiss: [],
  });
});

test.each(replyOf('logic/game/RequestDivorce'))('parting: $fault', async (one) => {
  const me = await before(FormPath.MARRY_FORM, ({ player }) =>
    player.setValues({ [COIN]: 12_000_000, [MARRY_LOVE_UIN]: addResident(player).uin, [MARRY_WEDDING_TYPE]: 1 }),
  );
  await me.tap('离婚');
  await suffer(me, one, () => me.tap('确定'));
  const isMarried = me.player.value(MARRY_LOVE_UIN) > 0;
  // Parting costs 5,000,000, so 12,000,000 coins become 7,000,000 exactly when the marriage has
  // ended.
  expect(me.player.value(COIN)).toBe(isMarried ? 12_000_000 : 7_000_000);
  expect({ canPart: me.findAll('divorceBtn').length > 0, amiss: amiss(me) }).toEqual({ canPart: isMarried, amiss: [] });
});

test.each(replyOf('logic/shop/BuyShopProp'))("the couples' shop: $fault", async (one) => {
  const me = await before(FormPath.MARRY_SHOP_FORM, ({ player }) => player.changeProps(new Map([[LOVE_COIN, 100]])));
  const moved = watch(() => ({
    clovers: me.player.propCount(CLOVER),
    loveCoins: me.player.propCount(LOVE_COIN),
  }));
  // The search starts at the parent of the item's name, so that the button of this item is pressed
  // and not that of another.
  await me.tap('buyBtn', me.find('1级四叶草').parent!);
  await suffer(me, one, () => me.tap('确定'));
  await closeAward(me);
  expect([
    { clovers: 0, loveCoins: 0 },
    { clovers: 2, loveCoins: -10 },
  ]).toContainEqual(moved());
  // The label must follow what the player holds after the fault, which is 100 without the purchase
  // and 90 with it.
  expect({ balance: me.texts('balanceLabel'), amiss: amiss(me) }).toEqual({
    balance: [String(me.player.propCount(LOVE_COIN))],
    amiss: [],
  });
});
