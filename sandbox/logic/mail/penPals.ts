/** The invented players answer their mail, and pay for it out of their own purses. */
import { GAME_CODE, MAIL_LIMIT, MAIL_READ_FLAG } from '../../../src/define';
import { findRole } from '../../crowd';
import type { Player } from '../../Player';
import { onLogin } from '../../serve';
import { courtBy } from '../marry/wedding';
import { type Draft, discard, handOver, isWaiting, type Letter, lettersOf, payFor, publish, sendMail } from './post';

const ANSWER_MS = 3000;
const OF_MARRIAGE = /结婚|求婚/;

/** What invented players offer for sale in their answers. */
export const HAWTHORN = { props: [{ propID: '0x12100030', propCount: 3 }], coin: 300 };

/** Takes the attachment if the invented player can pay for it. Otherwise its sender can have it back at once. */
function deal(pal: Player, letter: Letter): Omit<Draft, 'subject'> {
  if (!isWaiting(letter)) return { text: '信收到啦！灶上正忙，得空来城里找我玩。' };
  if (payFor(pal, letter) === GAME_CODE.SUCCESS) {
    handOver(pal, letter);
    return { text: '东西收到了，正好用得上！我这儿有几片山楂干，便宜让给你。', ...HAWTHORN };
  }
  letter.mail.expireTime = pal.world.now() - 1;
  publish(pal.world, letter);
  return { text: '太贵啦，我掏空口袋也不够。东西没动，你到已发邮件里取回吧。' };
}

function answer(pal: Player, letter: Letter, writer: Player): void {
  if (letter.boxes.inbox !== MAIL_READ_FLAG.UNREAD) return;
  const { subject, text } = letter.mail;
  const reply = deal(pal, letter);
  discard(pal, letter, 'inbox');
  sendMail(writer, { ...reply, sender: pal, subject: `回复:${subject}`.slice(0, MAIL_LIMIT.SUBJECT_MAX_LENGTH) });
  if (OF_MARRIAGE.test(subject + text)) courtBy(pal, writer);
}

export function answerSoon(writer: Player, letter: Letter): void {
  if (letter.boxes.inbox !== MAIL_READ_FLAG.UNREAD) return;
  const pal = findRole(writer.world, letter.mail.uin);
  if (pal?.isInvented) writer.world.after(ANSWER_MS, () => answer(pal, letter, writer));
}

// Answers letters that were still waiting when the server was stopped.
onLogin((player) => {
  for (const letter of lettersOf(player, 'outbox')) answerSoon(player, letter);
});
