/** What a player does with his inbox and his outbox. */
import { analysesGameConfig } from '../../../src/config/analysesGameConfig';
import type { AwardPropInfo } from '../../../src/config/records/prop';
import { MathUtil } from '../../../src/core/mathUtil';
import { GAME_CODE, MAIL_LIMIT, MAIL_READ_FLAG } from '../../../src/define';
import { findRole } from '../../crowd';
import { kept } from '../../kept';
import type { Player } from '../../Player';
import { serve } from '../../serve';
import { onNewDay } from '../daily';
import { answerSoon } from './penPals';
import {
  type Box,
  discard,
  handOver,
  hasExpired,
  isWaiting,
  type Letter,
  lettersOf,
  mailIn,
  payFor,
  publish,
  sendMail,
} from './post';

/**
 * Serves the calls on a player's letters and the sending of new ones. Calls about one letter go
 * through `about`, which looks it up in the caller's own box and passes it to a handler. Sending
 * checks the whole draft first, then takes parcel and stamps, and only then creates the letter and
 * lets an invented receiver answer.
 */
const { SUCCESS, INVALID_PARAM, MAIL_NOT_HAVE_AFFIX, MAIL_HAS_NOT_EXPIRED } = GAME_CODE;

const listOf = (player: Player, box: Box) => lettersOf(player, box).map((letter) => mailIn(letter, box));

serve('logic/mail/GetMailDataListByUin', (_request, player) => ({
  code: SUCCESS,
  arrMailDataList: listOf(player, 'inbox'),
}));

serve('logic/mail/GetMailOutboxListByUin', (_request, player) => ({
  code: SUCCESS,
  arrMailOutboxList: listOf(player, 'outbox'),
}));

/** Answers a call about one letter of the caller's own box. */
const about =
  <Reply>(box: Box, run: (letter: Letter, player: Player, box: Box) => Reply) =>
  ({ mailId }: { mailId: number }, player: Player) => {
    // The search covers only the caller's box, so the id of somebody else's letter gets the same
    // answer as an unknown one.
    const letter = lettersOf(player, box).find(({ mail }) => mail.mailId === mailId);
    return letter ? run(letter, player, box) : GAME_CODE.MAIL_GET_MAIL_DATA_FILED;
  };

function read(letter: Letter, { world }: Player, box: Box): GAME_CODE {
  // Each box has its own flag: a sender who reads his copy doesn't mark the receiver's as read.
  letter.boxes[box] = MAIL_READ_FLAG.READ;
  publish(world, letter);
  return SUCCESS;
}

function take(letter: Letter, player: Player) {
  if (!isWaiting(letter)) return MAIL_NOT_HAVE_AFFIX;
  if (hasExpired(letter, player.world)) return GAME_CODE.MAIL_HAS_EXPIRED;
  // Payment comes before the handover, and a failed one returns its own code with the attachment
  // left in place.
  const paid = payFor(player, letter);
  return paid === SUCCESS ? { code: SUCCESS, arrBasePropList: handOver(player, letter) } : paid;
}

function takeBack(letter: Letter, player: Player) {
  if (!isWaiting(letter)) return MAIL_NOT_HAVE_AFFIX;
  // The reverse of the test in `take`: until expiry only the receiver can get the attachment,
  // afterwards only the sender, who pays nothing for it.
  if (!hasExpired(letter, player.world)) return MAIL_HAS_NOT_EXPIRED;
  return { code: SUCCESS, arrBasePropList: handOver(player, letter) };
}

/** A letter whose attachment nobody has taken stays in the outbox, since its sender can still take it back. */
function remove(letter: Letter, player: Player, box: Box): GAME_CODE {
  // This holds after expiry too, so the sender has to take the attachment back before he can
  // delete the letter. An inbox copy can go at any time.
  if (box === 'outbox' && isWaiting(letter)) return MAIL_HAS_NOT_EXPIRED;
  discard(player, letter, box);
  return SUCCESS;
}

serve('logic/mail/ReadMailDataById', about('inbox', read));
serve('logic/mail/ReadMailOutboxById', about('outbox', read));
serve('logic/mail/GetMailAffixById', about('inbox', take));
serve('logic/mail/GetMailOutboxAffixById', about('outbox', takeBack));
serve('logic/mail/DeleteMailDataById', about('inbox', remove));
serve('logic/mail/DeleteMailOutboxById', about('outbox', remove));

// ---------------------------------------------------------------- sending

const parcelsOf = kept('parcels', () => ({ today: 0 }));
// The count covers parcels only; letters without an attachment are not limited by it.
onNewDay((player) => Object.assign(parcelsOf(player), { today: 0 }));

const isAmount = (value: unknown): value is number => Number.isSafeInteger(value) && (value as number) >= 0;

/** The attached prop as a list of one, an empty list if there is none, and null for invalid data. */
function attachmentIn(awardData: string): AwardPropInfo[] | null {
  if (!awardData) return [];
  try {
    // Text that is no JSON, no list or an empty list throws here and ends in the catch as null. A
    // second entry lands in `more` and makes the data invalid as well.
    const [{ propsId, propsCount }, ...more] = JSON.parse(awardData);
    const isSound = isAmount(propsId) && isAmount(propsCount) && propsCount > 0 && !more.length;
    return isSound ? [{ propID: MathUtil.dec2hex(propsId), propCount: propsCount }] : null;
  } catch {
    return null;
  }
}

/** Takes the attached prop and the stamps for it, both or neither. */
function handIn(player: Player, parcel: AwardPropInfo): GAME_CODE {
  const postage = analysesGameConfig.getMailPostageInfoByID(parcel.propID);
  // The postage is a fixed number of stamps for the kind of prop, however many are attached. A
  // prop without a postage entry can't be sent.
  const stamps = postage && { propID: postage.stampID, propCount: postage.postCount };
  if (!stamps || !player.holds([stamps])) return GAME_CODE.MAIL_POSTAGE_ERROR;
  if (parcelsOf(player).today >= MAIL_LIMIT.SEND_DAILY_MAIL_MAX_COUNT) return GAME_CODE.MAIL_AFFIX_COUNT_FULL;
  const paid = player.payWith({}, [parcel, stamps]);
  // Only a paid parcel counts towards the daily limit.
  if (paid === SUCCESS) parcelsOf(player).today++;
  return paid;
}

serve('logic/mail/SendMailData', ({ mailData: { uin, subject, text, awardData, coin, money } }, player) => {
  const receiver = findRole(player.world, uin);
  const props = attachmentIn(awardData);
  if (!receiver) return GAME_CODE.MAIL_SEND_UIN_ERROR;
  if (receiver === player) return GAME_CODE.CANNOT_OPERATE_SELF;
  if (!subject.trim()) return GAME_CODE.MAIL_SUBJECT_NOT_NULL;
  const isTooLong = subject.length > MAIL_LIMIT.SUBJECT_MAX_LENGTH || text.length > MAIL_LIMIT.CONTENT_MAX_LENGTH;
  if (isTooLong) return GAME_CODE.CHAT_TOO_LONG;
  if (!props) return INVALID_PARAM;
  const prices = [coin, money].filter(Boolean);
  // Zero and missing prices were dropped above, so a letter without a prop can't ask for anything,
  // and one with a prop can ask for coin or money but not both. With a prop, coin 300 and money 0
  // leave one price and pass; coin 300 and money 5 are refused.
  if (!prices.every(isAmount) || prices.length > props.length) return GAME_CODE.MAIL_SEND_CURRENCY_ERROR;
  // Must stay behind all other checks, since it takes props from the bag and a later refusal would
  // lose them.
  const paid = props[0] ? handIn(player, props[0]) : SUCCESS;
  if (paid !== SUCCESS) return paid;
  answerSoon(player, sendMail(receiver, { sender: player, subject, text, props, coin, money }));
  return SUCCESS;
});
