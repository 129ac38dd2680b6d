/*
 * Plays the mail screens as a demo player and compares what they show with the letters, goods and
 * coins that the sandbox server holds. Letters are usually put into the box first, then the form
 * is opened and worked by taps on names or visible texts. Through me.line a reply can be held,
 * refused or replaced, which lets a test choose whether a notice, a reply or the player comes
 * first; this must be arranged before the tap that sends the call. Some tests do without the
 * screens and put drafts and forged mails straight to the rules or the logic client.
 */
import { expect, test } from 'vitest';
import { STAMP } from '../../../content/tables/mail';
import { PROPS } from '../../../content/tables/propIDs';
import { friends } from '../../../sandbox/logic/friend';
import { discard, handOver, type Letter, lettersOf, mailIn, sendMail } from '../../../sandbox/logic/mail/post';
import type { Player } from '../../../sandbox/Player';
import { formMgr } from '../../../src/core/formMgr';
import { plainWords } from '../../../src/core/words';
import { propRecord } from '../../../src/data/items';
import {
  DATA_TYPE,
  FRIEND_TYPE,
  GAME_CODE,
  MAIL_AFFIX_FLAG,
  MAIL_LIMIT,
  MAIL_TYPE,
  ROLE_BASE_ID,
} from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { Button } from '../../../src/engine';
import { device, press } from '../../../src/engine/headless';
import { PropGrid } from '../../../src/form/base/PropGrid';
import { type Draft, flawOf, mailOf } from '../../../src/form/mail/draft';
import { controlsOf } from '../../../src/form/mail/mailRules';
import { logicClient } from '../../../src/net/LogicClient';
import type { MailData } from '../../../src/protocols/records';
import { openAs, reload, type Session } from '../../play/openAs';
import { addResident, attach, closeAward, demo2, pick, read } from './fixture';

const SEND = 'logic/mail/SendMailData';
const { COIN, MONEY } = ROLE_BASE_ID;
const FLOUR = Number(PROPS.flour);
/** The title that the composer suggests for a mail with flour. */
const PARCEL = '发送筛过的面粉 ';
const JUJUBE = Number(PROPS.jujube);
const flour = (propCount: number) => [{ propID: PROPS.flour, propCount }];
/**
 * Both texts are longer than the minimum of four characters, so they can be sent as they stand.
 */
const WORDS = { subject: '给你的生日礼物', text: '祝你天天守住灶台' };
const NO_WORDS = { subject: '', text: '' };
/**
 * A draft without a flaw, whose title and text have exactly the four characters required. Tests
 * change one or two fields of it, so that a complaint can be traced to the change.
 */
const DRAFT: Draft = {
  uin: 10002,
  receiveName: '她',
  subject: '四个字的',
  text: '也是四字',
  parcel: null,
  price: null,
};

const open = (me: Session) => me.finish(formMgr.openFormPath(FormPath.MAIL_FORM));
const reading = (me: Session) => me.texts('MailDetail');
const works = (me: Session, button: string) => me.find(button).getComponent(Button)!.interactable;
/**
 * Looks below affixNode alone, so the grids of the player's own goods in the composer are not
 * counted. The numbers come in display order.
 */
const attachments = (me: Session) =>
  me.findAll('PropGrid', me.find('affixNode')).map((node) => node.getComponent(PropGrid)!.itemData!.propsCount);
/** The titles in the list, from top to bottom, with their places on the screen. */
const rowsOf = (me: Session) =>
  me
    .findAll('titleLabel')
    .map((title) => ({ title: me.texts(title)[0]!, y: title.worldPosition.y }))
    .sort((a, b) => b.y - a.y);
const subjectsOf = (letters: readonly Letter[]) => letters.map(({ mail }) => mail.subject);
/**
 * The title is searched inside the list because the panel beside it can show the same words. Its
 * parent is the row, whose texts also tell the kind of mail and whether it is unread.
 */
const rowOf = (me: Session, title: string) => me.texts(me.find(title, me.find('mailListNode')).parent!);
const isUnread = (me: Session, title: string) => rowOf(me, title).includes('未读');

/** What stands in the boxes of the mail that is being written. */
const written = (me: Session) => ({ subject: me.typed('mailSubjectEditBox'), text: me.typed('mailTextEditBox') });

async function typeWords(me: Session): Promise<void> {
  await me.type('mailSubjectEditBox', WORDS.subject);
  await me.type('mailTextEditBox', WORDS.text);
}

/**
 * The preparation goes to openAs, so its letters are in the box before the form asks for the list.
 */
async function inBox(prepare?: (player: Player) => void): Promise<Session> {
  const me = await openAs('demo', prepare);
  await open(me);
  return me;
}

/** Sends flour at a price in coins. */
async function post(me: Session, receiver: Player, count: number, coins: number): Promise<void> {
  await me.tap('写信');
  await pick(me, receiver);
  await attach(me, FLOUR);
  await me.type('propCountEditBox', String(count));
  await me.tap('金币');
  await me.type('costCoinEditBox', String(coins));
  await me.tap('sendBtn');
}

test('the title of the next mail stays, if the player has typed it while the last one was on its way', async () => {
  const me = await inBox();
  await me.tap('写信');
  await pick(me, demo2(me.player));
  await typeWords(me);
  await attach(me, FLOUR);
  // From here the reply to the sending is held until release() is called, which leaves time to
  // type the next title.
  const release = me.line.delay(SEND);
  await me.tap('sendBtn');
  await me.type('mailSubjectEditBox', '还有一件事');
  release();
  await me.until(() => me.toasts.includes('发送成功'));
  // Success empties the text and the count that were sent, but not the title, which has changed
  // since the tap.
  expect({ ...written(me), count: me.typed('propCountEditBox') }).toEqual({
    subject: '还有一件事',
    text: '',
    count: '',
  });
});

test('a paid parcel goes from one player to another, and its price comes back', async () => {
  let me = await inBox();
  const [he, she] = [me.player, demo2(me.player)];
  // Returns a fresh reading at each call. The readings taken before the sale are compared with
  // those at the end, so the whole trade is checked and not just its steps.
  const stockOf = (one: Player) => ({ flour: one.propCount(FLOUR), coins: one.value(COIN) });
  const [his, hers] = [stockOf(he), stockOf(she)];
  const stamps = he.propCount(Number(STAMP));
  await post(me, she, 2, 700);
  expect({ toasts: me.toasts, text: me.typed('mailTextEditBox'), stamps: he.propCount(Number(STAMP)) }).toEqual({
    toasts: ['发送成功'],
    text: '',
    stamps: stamps - 1,
  });
  await me.tap('已发送');
  await read(me, PARCEL);
  // While the buyer can still pay, the sender may neither take the parcel back nor delete its
  // record.
  expect({ canTakeBack: works(me, 'recoverAffixBtn'), canDelete: works(me, 'deleteBtn') }).toEqual({
    canTakeBack: false,
    canDelete: false,
  });

  // The reload gives a new session, so me is replaced. The players he and she are kept, and their
  // stocks are still read from them at the end.
  me = await reload(me, 'demo2');
  await open(me);
  await read(me, PARCEL);
  expect(reading(me)).toEqual(
    expect.arrayContaining(['付费邮件, 发送2个筛过的面粉,需要付费700 金币', '付费邮件需要支付700金币']),
  );
  await me.tap('提取邮件');
  expect(me.texts()).toContain('收取附件需要支付700金币, 是否确定 ? ');
  // Declining leaves the coins alone and the letter open, so the same button can raise the
  // question again.
  await me.tap('取消');
  expect(she.value(COIN)).toBe(hers.coins);
  await me.tap('提取邮件');
  await me.tap('确定');
  await closeAward(me);
  expect(reading(me)).toContain('邮件附件已领取');
  expect(works(me, 'getAffixBtn')).toBe(false);

  me = await reload(me, 'demo');
  await open(me);
  await read(me, '货款到了');
  // The two taps overlap, yet the proceeds are paid out once: he ends 700 coins above his start,
  // not 1,400.
  await Promise.all([me.tap('提取邮件'), me.tap('提取邮件')]);
  expect(stockOf(he)).toEqual({ flour: his.flour - 2, coins: his.coins + 700 });
  expect(stockOf(she)).toEqual({ flour: hers.flour + 2, coins: hers.coins - 700 });
  expect(me.faults()).toEqual([]);
});

// The resident decides by the price. At 700 the goods are gone and the money letter arrives beside
// the resident's answer; at 99,999 there is an answer alone, and the 2 flour come back.
test.each([
  [
    'pays what he can afford, and offers something himself',
    700,
    { flour: -2, letters: ['回复:发送筛过的面粉 ', '货款到了'] },
  ],
  ['lets the sender take back what is too dear', 99_999, { flour: 0, letters: ['回复:发送筛过的面粉 '] }],
])('a resident %s', async (_, price, { flour: change, letters }) => {
  const me = await inBox();
  const held = me.player.propCount(FLOUR);
  // Remembers the letter objects themselves, so that those which arrive later can be told apart by
  // identity, whatever their titles.
  const known = new Set(lettersOf(me.player, 'inbox'));
  await post(me, addResident(me.player), 2, price);
  await me.tap('已发送');
  await me.wait(4);
  await read(me, PARCEL);
  await me.tap('取回邮件');
  await closeAward(me);
  expect(me.player.propCount(FLOUR) - held).toBe(change);
  const answers = lettersOf(me.player, 'inbox').filter((letter) => !known.has(letter));
  // The order of arrival does not matter here: the titles are sorted, and the table lists them in
  // that same order.
  expect(subjectsOf(answers).sort()).toEqual(letters);
  await me.tap('删除邮件');
  expect({ emptySigns: me.findAll('noMailNode').length, toast: me.toasts.at(-1), faults: me.faults() }).toEqual({
    emptySigns: 1,
    toast: '删除邮件成功',
    faults: [],
  });
});

test.each([
  ['', async () => {}],
  [', nor to who read another mail when the reply came', (me: Session) => read(me, '开张贺礼')],
])('what was taken out of a mail is not offered again while the server has yet to tell of it%s', async (_, goOn) => {
  const me = await inBox();
  await read(me, '结婚礼堂的心意');
  await me.wait(3);
  // Two deliveries are held separately: the notice that updates the mail and the reply that hands
  // over its contents. The reply is released first, so for a while the client has the goods but
  // still an old record of the mail.
  const tell = me.line.delay('logic/notify/NotifyUpdateMailData');
  const answer = me.line.delay('logic/mail/GetMailAffixById');
  void me.tap('提取邮件');
  await me.wait(0.2);
  // In the second case another mail is open when the reply arrives. The taking must still be noted
  // for the mail that was tapped, not for the one on display.
  await goOn(me);
  answer();
  await me.until(() => me.screens().includes('AwardTipForm'));
  await closeAward(me);
  await read(me, '结婚礼堂的心意');
  // The notice is still held, so the button can be off only because the client remembers its own
  // taking.
  expect(works(me, 'getAffixBtn')).toBe(false);
  tell();
  await me.wait();
  expect({ canTake: works(me, 'getAffixBtn'), faults: me.faults() }).toEqual({ canTake: false, faults: [] });
});

test('what was taken out of a mail says nothing of the letter with the same number in the other box', async () => {
  const me = await inBox();
  const gift = mailIn(lettersOf(me.player, 'inbox').find(({ mail }) => mail.subject === '结婚礼堂的心意')!, 'inbox');
  const { uin } = me.player;
  const awardData = JSON.stringify([{ uin, propsId: FLOUR, propsCount: 2 }]);
  // The spread keeps the number of the gift while the other fields make it a letter from the
  // player to demo2, free of charge and with 2 flour. The two boxes then hold different mails
  // under one number.
  const own = { ...gift, senderUin: uin, uin: demo2(me.player).uin, mailType: MAIL_TYPE.PRIVATE, money: 0, awardData };
  me.line.reply('logic/mail/GetMailOutboxListByUin', { code: 0, arrMailOutboxList: [own] });
  await read(me, gift.subject);
  const answer = me.line.delay('logic/mail/GetMailAffixById');
  void me.tap('提取邮件');
  await me.wait(0.2);
  // The outbox is on display by the time the reply for the inbox arrives. Were the taking noted by
  // number alone, the player's own letter would lose its button for taking back.
  await me.tap('已发送');
  answer();
  await me.until(() => me.screens().includes('AwardTipForm'));
  await closeAward(me);
  expect({ canTakeBack: works(me, 'recoverAffixBtn'), faults: me.faults() }).toEqual({ canTakeBack: true, faults: [] });
});

test("the system's mail shows its sums behind its items, and is deleted only once it is empty", async () => {
  const me = await inBox((player) =>
    sendMail(player, { subject: '礼', text: '', props: flour(3), money: 100, coin: 50 }),
  );
  const money = me.player.value(MONEY);
  await read(me, '礼');
  // The goods come first, then the ingots and then the coins, so 3 flour, 100 and 50 appear in
  // this order. As long as they are in the mail it can't be deleted.
  expect({ attachments: attachments(me), canDelete: works(me, 'deleteBtn') }).toEqual({
    attachments: [3, 100, 50],
    canDelete: false,
  });
  // The filter leaves the unread titles, which shows that opening a mail marks that mail and not
  // its neighbour.
  expect(['礼', '结婚礼堂的心意'].filter((title) => isUnread(me, title))).toEqual(['结婚礼堂的心意']);
  await me.tap('提取邮件');
  await closeAward(me);
  expect(me.player.value(MONEY)).toBe(money + 100);

  const letters = lettersOf(me.player, 'inbox').length;
  await me.tap('删除邮件');
  // Another mail is chosen between two presses on the delete button. The second press must not
  // carry over to that mail: one letter goes, and one message appears.
  await me.tapAgain('开张贺礼', me.find('mailListNode'));
  await me.tapAgain('删除邮件');
  expect({ letters: lettersOf(me.player, 'inbox').length, toasts: me.toasts }).toEqual({
    letters: letters - 1,
    toasts: ['删除邮件成功'],
  });
});

test("a player's letter names all that it costs, and asks before it is paid", async () => {
  const me = await inBox((player) =>
    sendMail(player, { sender: demo2(player), subject: '补偿', text: '', props: flour(1), money: 1, coin: 900_000 }),
  );
  await read(me, '补偿');
  expect(me.texts('senderLabel')).toEqual(['发件人:交易邮件']);
  expect(rowOf(me, '补偿')).toContain('交易邮件');
  expect(reading(me)).toContain('付费邮件需要支付1元宝和900000金币');
  // In a player's letter the sums are a price and not a gift, so the single flour is all that is
  // shown as attached.
  expect(attachments(me)).toEqual([1]);
  await me.tap('提取邮件');
  expect(me.texts()).toContain('收取附件需要支付1元宝和900000金币, 是否确定 ? ');
  // The question is still unanswered, so no request to take the goods may have gone out.
  expect(me.line.calls('logic/mail/GetMailAffixById')).toEqual([]);
});

// The fields in each row overwrite the stored mail, and the last number is the attachment count on
// display. Zero stands for no grid at all, which must not disable the button: the server may hold
// goods that the client has no picture for.
test.each<[string, (player: Player) => Letter, Partial<MailData>, number]>([
  [
    "a player's gift",
    (player) => sendMail(player, { sender: demo2(player), subject: '收到', text: '', props: flour(2) }),
    {},
    2,
  ],
  [
    'items whose numbers the operators have written as texts',
    (player) => sendMail(player, { subject: '收到', text: '', props: flour(6) }),
    { awardData: `[{"propsId":"${FLOUR}","propsCount":"6"}]` },
    6,
  ],
  [
    "a gift of the system that the client can't show",
    (player) => sendMail(player, { subject: '收到', text: '', props: flour(6) }),
    { awardData: '[{"cardId":286457886,"level":3}]' },
    0,
  ],
])('%s: it can be taken, and costs nothing', async (_, send, fields, count) => {
  // The letter is changed in place before the form opens, so the client sees the altered record
  // from the start.
  const me = await inBox((player) => void Object.assign(send(player).mail, fields));
  await read(me, '收到');
  expect({ attachments: attachments(me), canTake: works(me, 'getAffixBtn') }).toEqual({
    attachments: count ? [count] : [],
    canTake: true,
  });
  await me.tap('提取邮件');
  // A single tap has led to the call, which shows that no question about a price came between.
  expect({ taken: me.line.calls('logic/mail/GetMailAffixById').length, faults: me.faults() }).toEqual({
    taken: 1,
    faults: [],
  });
});

test('a mail to everybody, which names no receiver, is not offered again once it was taken', async () => {
  const me = await inBox((player) => sendMail(player, { subject: '同贺', text: '', money: 5 }));
  // The copies carry 0 as their receiver, while the real letters in the box stay as they are.
  const inbox = () => lettersOf(me.player, 'inbox').map((letter) => ({ ...mailIn(letter, 'inbox'), uin: 0 }));
  me.line.tamper('down', 'logic/notify/NotifyUpdateMailData', () => null);
  // The list is built once, at this line, so it goes on describing the mail as full even after the
  // gift was taken.
  me.line.reply('logic/mail/GetMailDataListByUin', { code: 0, arrMailDataList: inbox() });
  await me.tap('收件箱');
  await read(me, '同贺');
  await me.tap('提取邮件');
  await closeAward(me);
  expect({ canTake: works(me, 'getAffixBtn'), canDelete: works(me, 'deleteBtn'), faults: me.faults() }).toEqual({
    canTake: false,
    canDelete: true,
    faults: [],
  });
});

/** The player reads a letter with a gift. The server tells of nothing by itself when he takes it. */
async function beforeGift() {
  const me = await openAs('demo');
  const letter = sendMail(me.player, { subject: '贺礼', text: '', money: 5 });
  await open(me);
  await read(me, '贺礼');
  // The answer bears the success code, so the client counts the gift as received, although no
  // notice about the mail follows.
  me.line.refuse('logic/mail/GetMailAffixById', GAME_CODE.SUCCESS);
  return { me, letter };
}

test('a mail that the server removes as soon as its gift is taken does not come back', async () => {
  const { me, letter } = await beforeGift();
  const release = me.line.delay('logic/mail/GetMailDataListByUin');
  // The letter leaves the server's box before the tap, while the client still shows it. Lists
  // asked for from now on are held, so the reply about the gift comes before any of them.
  discard(me.player, letter, 'inbox');
  await me.tap('提取邮件');
  release();
  await me.wait();
  expect(me.texts('mailListNode')).not.toContain('贺礼');
  expect(me.faults()).toEqual([]);
});

test('a gift that is being taken can not be taken again when the server tells meanwhile that its mail was read', async () => {
  const { me, letter } = await beforeGift();
  const release = me.line.delay('logic/mail/GetMailAffixById');
  await me.tap('提取邮件');
  // The pushed record still describes the gift as present, because the taking has not been
  // answered. Believing it would switch the button on again and allow a second request.
  me.player.push('logic/notify/NotifyUpdateMailData', { mailData: mailIn(letter, 'inbox'), arrDeleteMailIdList: [] });
  await me.wait(0.5);
  expect(works(me, 'getAffixBtn')).toBe(false);
  release();
  await me.wait();
  expect(me.faults()).toEqual([]);
});

test('the money of a sale can be taken though the mail names the buyer as its sender, whom the player has blocked', async () => {
  const me = await inBox((player) => {
    const buyer = demo2(player);
    const { mail } = sendMail(player, { subject: '卖出去了', text: '', money: 300, coin: 20 });
    // The letter is created without a sender and then given the buyer's number and name. It
    // therefore remains the system's mail, and its 300 and 20 must count as a gift and not as a
    // price.
    Object.assign(mail, { senderUin: buyer.uin, senderName: buyer.role.roleName });
    friends(player)[buyer.uin] = FRIEND_TYPE.BLACK;
  });
  const money = me.player.value(MONEY);
  await read(me, '卖出去了');
  expect({ attachments: attachments(me), words: me.texts('mailDescLabel'), sender: me.texts('senderLabel') }).toEqual({
    attachments: [300, 20],
    words: [],
    sender: ['发件人:系统邮件'],
  });
  await me.tap('提取邮件');
  await closeAward(me);
  expect({ gained: me.player.value(MONEY) - money, faults: me.faults() }).toEqual({ gained: 300, faults: [] });
});

// In the second row an invisible character sits inside the name, which would otherwise look just
// like the system's. The shown name drops it and adds the number in brackets, so that the two can
// be told apart.
test.each([
  ['his name', '锅铲侠', '锅铲侠'],
  ['his number too if he calls himself the system', '系统\u200b邮件', '系统邮件[10002]'],
  ['his number if he has no name', '', '10002'],
])("a player's letter without a price shows %s", async (_, senderName, shown) => {
  const me = await inBox((player) => {
    sendMail(player, { sender: demo2(player), subject: '补偿', text: '' }).mail.senderName = senderName;
  });
  await read(me, '补偿');
  expect(me.texts('senderLabel')).toEqual([`发件人:${shown}`]);
  expect(rowOf(me, '补偿')).toContain('私人邮件');
});

test.each([
  ['with a price', { coin: 300 }],
  ['without one', {}],
])('nothing is asked or taken from an expired letter %s', async (_, price) => {
  const me = await inBox((player) => {
    const letter = sendMail(player, { sender: demo2(player), subject: '面粉', text: '', props: flour(1), ...price });
    // One unit before the present is enough to count as expired. The letter still holds its flour,
    // so what stops the taking is the date and not an empty mail.
    letter.mail.expireTime = player.world.now() - 1;
  });
  await read(me, '面粉');
  expect({ canTake: works(me, 'getAffixBtn'), locks: me.findAll('payNode').length, words: reading(me) }).toEqual({
    canTake: false,
    locks: 0,
    words: expect.arrayContaining(['邮件已过期']),
  });
  await me.tap('删除邮件');
  // Deleting a letter that still has goods in it asks first, unlike deleting an empty one.
  await me.tap('确定');
  expect(me.toasts).toEqual(['删除邮件成功']);
});

test('only a parcel that is still there is promised back to its sender', async () => {
  const { player } = await openAs('demo');
  const parcel = { dataType: DATA_TYPE.PROP, propsId: FLOUR, propsCount: 2 };
  // Goes straight to the rules without a form. The expiry lies 60 ahead, so the three notes differ
  // by the flag and the parcel and not by the date.
  const noteOf = (affixFlag: number, draft: Partial<Draft>) =>
    controlsOf({ ...mailOf({ ...DRAFT, ...draft }, player.role), affixFlag, expireTime: player.world.now() + 60 }).note;
  expect([
    noteOf(MAIL_AFFIX_FLAG.HAVE_AFFIX, { parcel }),
    noteOf(MAIL_AFFIX_FLAG.GOT_AFFIX, { parcel }),
    noteOf(MAIL_AFFIX_FLAG.NONE, {}),
  ]).toEqual(['邮件过期后可以取回附件', '邮件附件已领取', '']);
});

test('the question about a price closes when the letter expires', async () => {
  const me = await inBox((player) => {
    const draft = { sender: demo2(player), subject: '面粉', text: '', props: flour(1), coin: 300 };
    // The letter expires 15 seconds from now. The question is opened within that time, and the
    // later wait of 17 seconds carries the clock past it.
    sendMail(player, draft).mail.expireTime = player.world.now() + 15;
  });
  await read(me, '面粉');
  await me.tap('提取邮件');
  expect(me.screens()).toContain('BaseTips');
  await me.wait(17);
  expect(me.screens()).not.toContain('BaseTips');
  // By now the button may refuse the tap, and that error is swallowed. What matters is that no new
  // question appears.
  await me.tap('提取邮件').catch(() => {});
  expect(me.screens()).not.toContain('BaseTips');
  expect(me.texts('mailDescLabel')).toEqual(['邮件已过期']);
});

test('a mail that arrives while an older list is on its way stays', async () => {
  const me = await openAs('demo');
  const release = me.line.delay('logic/mail/GetMailDataListByUin');
  // The opening is not awaited yet, because the list it asks for is held until release().
  const opening = open(me);
  await me.wait(1);
  sendMail(me.player, { subject: '刚到的', text: '' });
  await me.wait(1);
  release();
  await me.finish(opening);
  // The held list was asked for before the new mail existed. It must be merged with what has
  // arrived since: taken as the whole truth, it would wipe out the new row.
  expect(me.texts('mailListNode')).toEqual(expect.arrayContaining(['刚到的', '结婚礼堂的心意']));
  expect(me.faults()).toEqual([]);
});

test('a gift of the system whose day is over can be taken as long as the server leaves it there, or thrown away', async () => {
  const me = await inBox((player) => {
    sendMail(player, { subject: '面粉', text: '', props: flour(1) }).mail.expireTime = player.world.now() - 1;
  });
  await read(me, '面粉');
  // Unlike an expired letter from a player, the system's gift stays open to both choices after its
  // date.
  expect({ canTake: works(me, 'getAffixBtn'), canDelete: works(me, 'deleteBtn') }).toEqual({
    canTake: true,
    canDelete: true,
  });
});

test('a new mail gets a row, while the panel and an open question keep theirs', async () => {
  const me = await inBox((player) =>
    sendMail(player, { sender: demo2(player), subject: '便宜的', text: '', props: flour(1), coin: 5 }),
  );
  const coins = me.player.value(COIN);
  await read(me, '便宜的');
  await me.tap('提取邮件');
  // The dear letter arrives while the question about the cheap one is on the screen. The
  // confirmation must still belong to the old question, so 5 coins are paid and not 400,000.
  sendMail(me.player, { sender: demo2(me.player), subject: '天价的', text: '', props: flour(1), coin: 400_000 });
  await me.wait();
  expect(isUnread(me, '天价的')).toBe(true);
  expect(reading(me)).toContain('便宜的');
  await me.tap('确定');
  await closeAward(me);
  expect(me.player.value(COIN)).toBe(coins - 5);
  await read(me, '结婚礼堂的心意');
  // The mail chosen last has no price, so nothing of the payment display may be left over from the
  // one before.
  expect(me.findAll('payNode')).toEqual([]);
});

test.each(['提取邮件', '删除邮件'])('what "%s" asks about a mail goes with that mail', async (button) => {
  const me = await inBox();
  const letter = sendMail(me.player, {
    sender: demo2(me.player),
    subject: '便宜的',
    text: '',
    props: flour(1),
    coin: 5,
  });
  await me.wait();
  await read(me, '便宜的');
  await me.tap(button);
  await me.until(() => me.screens().includes('BaseTips'));
  // The letter is settled on the server's side while its question is open here. No tap follows, so
  // the question has to close by what the server tells.
  handOver(demo2(me.player), letter);
  await me.wait();
  expect(me.screens()).not.toContain('BaseTips');
  expect(me.faults()).toEqual([]);
});

test('a new mail moves no row for whoever has scrolled', async () => {
  const write = (player: Player, subject: string) => sendMail(player, { sender: demo2(player), subject, text: '' });
  const me = await inBox((player) => {
    for (let i = 0; i < 20; i++) write(player, `第${i}封`);
  });
  // Drags the list by 400 in two moves. Twenty letters make it long enough to leave the top, where
  // a new mail would appear.
  press(me.find('mailListNode')).moveBy(0, 200).moveBy(0, 200).release();
  await me.wait(1);
  const before = rowsOf(me);
  write(me.player, '新来的');
  await me.wait();
  // At least five rows are required, so that three or more remain for the comparison after the
  // outer two are cut off. Titles and heights must both match, so a shift by one row would fail.
  expect(before.length).toBeGreaterThan(4);
  // The first and the last of these rows may lie outside the list, where they are used again for other mails.
  expect(rowsOf(me)).toEqual(expect.arrayContaining(before.slice(1, -1)));
});

test('after a deletion the first mail is shown', async () => {
  const me = await inBox((player) => {
    for (let i = 0; i < 5; i++) sendMail(player, { subject: `第${i}封`, text: `内容${i}` });
  });
  await read(me, '第2封');
  await me.tap('删除邮件');
  await me.wait();
  // The newest letter stands first, so of the numbers 0 to 4 it is the text of number 4 that
  // appears, and not a neighbour of the deleted mail.
  expect(reading(me)).toContain('内容4');
  expect(rowsOf(me).map(({ title }) => title)).not.toContain('第2封');
});

test('too few ingots are told, and take nothing', async () => {
  const me = await inBox((player) =>
    sendMail(player, { sender: demo2(player), subject: '贵', text: '', props: flour(1), money: 99_999 }),
  );
  const held = me.player.propCount(FLOUR);
  await read(me, '贵');
  await me.tap('提取邮件');
  await me.tap('确定');
  // The pattern asks for the failure text and the word for ingots, and leaves the error number
  // open.
  expect({ toasts: me.toasts, flour: me.player.propCount(FLOUR) }).toEqual({
    toasts: [expect.stringMatching(/^收取附件失败错误ID = .*元宝/)],
    flour: held,
  });
});

test('a late list does not replace the tab that was chosen after it', async () => {
  const me = await inBox();
  const release = me.line.delay('logic/mail/GetMailOutboxListByUin');
  await me.tap('已发送');
  // The composer is chosen while the list of sent mails is still held. When that list arrives
  // empty, it must not put its sign for an empty box over the composer.
  await me.tap('写信');
  release();
  await me.wait();
  expect({ sendButtons: me.findAll('sendBtn').length, emptySigns: me.findAll('noMailNode').length }).toEqual({
    sendButtons: 1,
    emptySigns: 0,
  });
});

// The award data are, in turn, broken JSON, an object that merely has a length, null, and a list
// whose entries are not records or have an unusable id or count. None of them may give an
// attachment or a fault.
test.each(['{', '{"length":1}', 'null', '[null,5,{"propsId":"x","propsCount":1},{"propsId":1,"propsCount":-1}]'])(
  'a mail with markup, endless text and the award data %s breaks nothing',
  async (awardData) => {
    const evil = `<size=999><img src='x'/>${'鼠\n'.repeat(5000)}`;
    const me = await inBox((player) => {
      const letter = sendMail(player, { sender: demo2(player), subject: evil, text: evil, props: flour(1), coin: 1 });
      Object.assign(letter.mail, { awardData, senderName: evil, buildTime: evil, expireTime: 0 });
    });
    // The list shows a cleaned and shortened title, so the row is looked up by passing the raw
    // text through the same function.
    await read(me, plainWords(evil, MAIL_LIMIT.SUBJECT_MAX_LENGTH));
    expect({ attachments: attachments(me), canTake: works(me, 'getAffixBtn'), faults: me.faults() }).toEqual({
      attachments: [],
      canTake: false,
      faults: [],
    });
    // The size tag asks for letters of 999 and the text has 5,000 line breaks. The limits on width
    // and height show that neither reaches the labels.
    expect(me.find('subjectLabel').width).toBeLessThan(500);
    for (const line of ['subjectLabel', 'titleLabel', 'timeLabel'].flatMap((name) => me.findAll(name)))
      expect(line.height).toBeLessThan(50);
  },
);

test('a parcel with a price beside an unticked currency is not given away', async () => {
  const me = await inBox();
  const receiver = demo2(me.player);
  await me.tap('写信');
  await pick(me, receiver);
  await attach(me, FLOUR);
  // Attaching puts in all the flour that is held. One less leaves a single flour for the second
  // parcel further down.
  await me.tap('decreaseBtn');
  await me.type('costCoinEditBox', '800');
  await me.tap('sendBtn');
  // The amount alone does not say which currency is meant, so the sending stops with a message
  // before any call is made.
  expect({ sent: me.line.calls(SEND), toasts: me.toasts }).toEqual({
    sent: [],
    toasts: ['写了价钱，还没勾上金币或元宝'],
  });
  await me.tap('金币');
  await me.tap('sendBtn');
  // The currency is still ticked after the first parcel, and this tap unticks it. The second
  // parcel then goes out with a price of 0 instead of 800.
  await me.tap('金币');
  await attach(me, FLOUR);
  await me.tap('sendBtn');
  expect(me.line.calls(SEND)).toMatchObject([{ mailData: { coin: 800 } }, { mailData: { coin: 0 } }]);
});

test('who has changed the currency of his price can still give the parcel away', async () => {
  const me = await inBox();
  await me.tap('写信');
  await pick(me, demo2(me.player));
  await attach(me, FLOUR);
  await me.tap('coinToggle');
  await me.type('costCoinEditBox', '800');
  await me.tap('moneyToggle');
  // The first tap moved the choice from coins to ingots and this one clears it. The 800 that was
  // typed for coins no longer blocks the sending, since the player has dropped the price himself.
  await me.tap('moneyToggle');
  await me.tap('sendBtn');
  expect(me.line.calls(SEND)).toMatchObject([{ mailData: { coin: 0, money: 0 } }]);
});

test('the count stays a whole number between one and what is held', async () => {
  const me = await inBox((player) => player.props.set(FLOUR, 7));
  await me.tap('写信');
  await attach(me, FLOUR);
  // All 7 are attached at once, so the button has nothing left to add.
  await me.tap('increaseBtn');
  expect(written(me)).toEqual({ subject: PARCEL, text: '发送7个筛过的面粉 ' });
  const counts = [];
  // Too much is cut to the 7 that are held, and 3 is accepted. Zero, a negative number, a word and
  // an empty box then fall back to the last valid count, so 3 stays until 1 is typed.
  for (const text of ['12', '3', '0', '-5', '鼠', '', '1']) {
    await me.type('propCountEditBox', text);
    counts.push(me.typed('propCountEditBox'));
  }
  expect(written(me).text).toBe('发送1个筛过的面粉 ');
  await me.tap('decreaseBtn');
  expect(counts).toEqual(['7', '3', '3', '3', '3', '3', '1']);
  expect(attachments(me)).toEqual([1]);

  await me.type('propCountEditBox', '6');
  // Two of the 7 flour disappear while 6 are attached. The count falls to the remaining 5 in the
  // box, in the grid and in the suggested text alike.
  me.player.takeProp(FLOUR, 2);
  await me.wait();
  expect({
    typed: me.typed('propCountEditBox'),
    attachments: attachments(me),
    text: written(me).text,
  }).toEqual({ typed: '5', attachments: [5], text: '发送5个筛过的面粉 ' });
  await me.type('propCountEditBox', '1');

  await me.tap('coinToggle');
  await me.type('costMoneyEditBox', '9');
  // The 9 was typed before its currency was chosen. Once ingots take the place of coins, the
  // amount counts and the suggested text names it.
  await me.tap('moneyToggle');
  expect(me.typed('mailTextEditBox')).toBe('付费邮件, 发送1个筛过的面粉,需要付费9 元宝');
  expect(me.texts()).toContain('需要对方支付相应的元宝后获取');
});

test('news do not refill a count that is being typed', async () => {
  const me = await inBox((player) => player.props.set(FLOUR, 20));
  await me.tap('写信');
  await attach(me, FLOUR);
  // Leaves the box empty and still being edited, which is the moment when the news about the flour
  // arrives.
  await me.typeInto('propCountEditBox', '');
  me.player.takeProp(FLOUR, 1);
  await me.wait();
  device().textEntry!.type('5');
  // The typed 5 becomes 6. Had the news put 19 into the box, the digit would have been added to
  // that number instead.
  await me.tap('increaseBtn');
  expect({ typed: me.typed('propCountEditBox'), attachments: attachments(me) }).toEqual({
    typed: '6',
    attachments: [6],
  });
});

test('what the player has written stays, whatever he attaches or reads meanwhile', async () => {
  const me = await inBox((player) => player.props.set(JUJUBE, 3));
  await me.tap('写信');
  await me.type('mailSubjectEditBox', WORDS.subject);
  await attach(me, FLOUR);
  // The typed title stays while the empty text gets a suggestion. Once the text has been typed
  // too, other goods, a price or a change of tab leave both alone.
  expect(written(me)).toEqual({ ...WORDS, text: expect.stringMatching(/^发送\d+个筛过的面粉 $/) });
  await me.type('mailTextEditBox', WORDS.text);
  await attach(me, JUJUBE);
  await me.tap('decreaseBtn');
  await me.tap('coinToggle');
  await me.tap('收件箱');
  await me.tap('写信');
  expect(written(me)).toEqual(WORDS);
});

test('a mail that a battle has closed is there again; one that the player has closed himself is not', async () => {
  const me = await inBox();
  const letter = () => ({ ...written(me), receiver: me.texts('receiveNameLabel') });
  const compose = async () => {
    await open(me);
    await me.tap('写信');
  };
  await compose();
  await typeWords(me);
  await pick(me, demo2(me.player));
  const before = letter();
  // Destroys the form without the player's close button. The draft with its receiver outlives
  // this, whereas closeBtn further down throws it away.
  formMgr.destroyFormLimitPath();
  await compose();
  expect(letter()).toEqual(before);
  await me.tap('closeBtn');
  await compose();
  expect(letter()).toEqual({ ...NO_WORDS, receiver: [] });
});

// The columns give the refusal code if there is one, the words that must be back at the end, and
// the seconds that pass before the reply is released.
test.each([
  ['arrives, and is not offered again', undefined, NO_WORDS, 0],
  ['arrives, though this is told late, and is not offered again', undefined, NO_WORDS, 9],
  ['is refused, and waits', GAME_CODE.FAILED, WORDS, 0],
])('a mail whose window closes while it is on its way %s', async (_name, refusal, words, seconds) => {
  const me = await inBox();
  // How long the reply takes is set below.
  me.line.manner = 'usual';
  await me.tap('写信');
  await typeWords(me);
  await pick(me, demo2(me.player));
  if (refusal) me.line.refuse(SEND, refusal);
  const release = me.line.delay(SEND);
  await me.tap('sendBtn');
  // The refused mail is closed by the player himself, which would normally discard the draft. Its
  // words must come back all the same, because they were on their way and did not arrive.
  if (refusal) await me.tap('closeBtn');
  else formMgr.destroyFormLimitPath();
  const reopen = async () => {
    await open(me);
    await me.tap('写信');
    return written(me);
  };
  if (seconds) await me.wait(seconds);
  else {
    // While the outcome is unknown the composer opens empty, so the same mail can't be sent a
    // second time.
    expect(await reopen()).toEqual(NO_WORDS);
    await me.tap('closeBtn');
  }
  release();
  await me.wait(0.5);
  // The message about the success appears although the window that sent the mail is gone.
  expect(me.toasts.includes('发送成功')).toBe(!refusal);
  expect(await reopen()).toEqual(words);
});

test('the composer tells the first flaw of a draft', async () => {
  await openAs('demo', (player) => player.props.delete(Number(STAMP)));
  // Some rows have more than one flaw, and these fix the order of the checks. A short title or
  // text is told before the missing receiver, and a bad amount before the missing parcel. The last
  // row has none.
  const cases: [Partial<Draft>, string | undefined][] = [
    [{ subject: '三个字', uin: 0 }, '标题至少写4个字'],
    [{ text: '三个字', uin: 0 }, '主题至少写4个字'],
    [{ subject: '' }, '邮件标题不能为空'],
    [{ text: '' }, '邮件主题不能为空'],
    [{ uin: 0 }, '收件人不能为空'],
    [{ parcel: propRecord(PROPS.key) }, '私发邮件道具未配置对应邮票'],
    [{ parcel: propRecord(PROPS.flour) }, '私人邮件的附件发送需要邮票'],
    [{ price: { currency: 'coin', amount: Number.NaN } }, '选择付费邮件,金币不能小于等于0'],
    [{ price: { currency: 'money', amount: 0 } }, '选择付费邮件,元宝不能小于等于0'],
    [{ uin: 10000 }, '请选择需要发送的对象'],
    [{ price: { currency: 'money', amount: 5 } }, '只有选择邮寄道具才能选择付费方式'],
    [{ uin: 10001 }, undefined],
  ];
  expect(cases.map(([change]) => flawOf({ ...DRAFT, ...change }))).toEqual(cases.map(([, flaw]) => flaw));
});

test("the stand-in takes no forged mail, and nobody takes from another's box", async () => {
  const me = await openAs('demo');
  // The stand-in's own replies are tried here.
  me.line.manner = 'usual';
  // A copy of the goods, so that it keeps the old counts if a forged call should change anything.
  const held = [...me.player.props];
  const parcel = (propsCount: number) => JSON.stringify([{ propsId: FLOUR, propsCount }]);
  const forged = [
    { awardData: parcel(-5) },
    { awardData: parcel(1.5) },
    { awardData: parcel(1e6) },
    { awardData: parcel(1), coin: -100 },
    { mailType: 1, money: 5000 },
    { awardData: '[' },
    { uin: me.player.uin },
  ];
  // Each call is wrapped in a function, so it starts when the loop reaches it and the previous one
  // has been answered.
  const calls = forged.map(
    (change) => () => logicClient.ApiSendMailData({ ...mailOf(DRAFT, me.player.role), ...change }),
  );
  // The player sent this letter and demo2 received it. He may not take from her inbox, and his own
  // copy may be neither taken back nor deleted yet.
  const { mailId } = sendMail(demo2(me.player), { sender: me.player, subject: '她的', text: '', props: flour(1) }).mail;
  const early = [
    logicClient.ApiGetMailAffixById,
    logicClient.ApiGetMailOutboxAffixById,
    logicClient.ApiDeleteMailOutboxById,
  ];
  // The methods were listed without their object, so call gives them logicClient as this again.
  for (const call of [...calls, ...early.map((api) => () => api.call(logicClient, mailId))]) {
    const reply = await me.finish(call());
    // A reply must have arrived and must carry a code other than success. A call that merely got
    // lost does not pass for a refusal.
    expect(reply.isSucc && reply.res.code !== GAME_CODE.SUCCESS).toBe(true);
  }
  expect([...me.player.props]).toEqual(held);
});

test('a letter of the system shows no tags that are meant for another client, and that of a player all that he typed', async () => {
  const me = await openAs('demo', (player) => {
    sendMail(player, { subject: '<b>你好</b>', text: '', sender: demo2(player) });
    // The market names the buyer.
    const { mail } = sendMail(player, { subject: '<b>卖出去了</b>', text: '', money: 300 });
    // The buyer's number does not turn the notice into a player's letter, so its tags are still
    // removed.
    Object.assign(mail, { senderUin: demo2(player).uin });
    sendMail(player, { subject: '<b>补偿</b>', text: '<color=#FF0000>今晚</color>维护' });
  });
  await open(me);
  // No row has been tapped, so the panel shows the newest mail, with the colour tags gone and
  // their words kept.
  expect(reading(me)).toEqual(expect.arrayContaining(['补偿', '今晚维护']));
  expect(rowsOf(me).map(({ title }) => title)).toEqual(expect.arrayContaining(['补偿', '卖出去了', '<b>你好</b>']));
});
