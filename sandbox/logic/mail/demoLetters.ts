/** What lies in the boxes of the demo roles: a letter of every kind. */
import { DAY } from '../../../src/core/timeUtil';
import { MAIL_AFFIX_FLAG, MAIL_READ_FLAG } from '../../../src/define';
import type { Player } from '../../Player';
import { FIRST_RESIDENT } from '../../room/residents';
import { onSeed } from '../../serve';
import { HAWTHORN } from './penPals';
import { discard, sendMail } from './post';

/**
 * Fills the boxes when a demo role is seeded, and skips fresh roles and invented players. The
 * letters go out through the ordinary `sendMail`; those that need a past, expired or already
 * collected, are then changed on the letter it returns.
 */
const FLOUR = { propID: '0x12100010', propCount: 10 };
const CLOVER = { propID: '0x12320010', propCount: 2 };
const STAMPS = { propID: '0x13130010', propCount: 5 };

function lettersOfResidents(player: Player): void {
  const [guard, girl, granny] = [0, 1, 2].map((i) => player.world.accounts.findPlayer(FIRST_RESIDENT + i));
  // One missing resident drops all three of these letters; the two without a sender are still
  // sent.
  if (!guard || !girl || !granny) return;
  // Expired and still in the player's outbox, so that he can take the flour back.
  const unclaimed = sendMail(guard, {
    sender: player,
    subject: '巡夜的干粮',
    text: '面粉给你，记得来拿。',
    props: [FLOUR],
  });
  // A day in the past makes `takeBack` accept the letter at once.
  unclaimed.mail.expireTime = player.world.now() - DAY;
  discard(guard, unclaimed, 'inbox');
  sendMail(player, { sender: granny, subject: '新晒的山楂干', text: '今年的山楂格外酸，给你留了三片。', ...HAWTHORN });
  // The word the text asks for is one that `OF_MARRIAGE` in penPals looks for, so change both
  // together.
  sendMail(player, {
    sender: girl,
    subject: '悄悄问你一句',
    text: '结婚礼堂又摆新糖了，城里好多人都成了亲。\n你要是不好意思开口，就回信写上“结婚”，我来开口。',
  });
}

onSeed((player, kind) => {
  if (kind === 'fresh' || player.isInvented) return;
  const old = sendMail(player, { subject: '开张贺礼', text: '灶台城开张大吉，人人有份。', props: [FLOUR] });
  old.mail.affixFlag = MAIL_AFFIX_FLAG.GOT_AFFIX;
  old.boxes.inbox = MAIL_READ_FLAG.READ;
  lettersOfResidents(player);
  sendMail(player, {
    subject: '结婚礼堂的心意',
    text: '成家是件费钱的事。演练场替你备下一笔金币，够办一场百万婚礼，万一过不下去，也够好聚好散。',
    props: [STAMPS, CLOVER],
    coin: 10_000_000,
    money: 200,
  });
});
