/** The skills of a role's cards: points from books, VIP lessons and battles, and the awards beyond the top level. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesRoleConfig } from '../../src/config/analysesRoleConfig';
import { MathUtil } from '../../src/core/mathUtil';
import { DAY } from '../../src/core/timeUtil';
import { GAME_CODE, ROLE_BASE_ID, ROLE_SKILL_ID, TRAINED_PAST_TOP } from '../../src/define';
import type { BattleGameOverData, CardData, TrainSkillData } from '../../src/protocols/records';
import { kept } from '../kept';
import type { Player } from '../Player';
import { onLogin, onSeed, serve } from '../serve';
import { countToday, today } from './daily';
import { skillValue } from './roleSkill';

const { SUCCESS, CARD_TRAIN_NOT_EXISTS } = GAME_CODE;
const { TRAIN_AWARD_COUNT, TRAIN_RECEIVED_COUNT, INSURANCE } = ROLE_BASE_ID;

const VIP_POINTS = 400;
const DIAMONDS_AN_AWARD = 100;
/** The most uses of one card that are counted for a battle. */
const MAX_USES = 200;

/** The training of each kind of card, by the id of its base card. */
const records = kept('training', (): Record<number, TrainSkillData> => ({}));

const recordOf = (player: Player, cardId: number): TrainSkillData =>
  records(player)[cardId] ?? { cardId, trainType: 0, skillPoint: 0, endTime: 0, exp: 0 };
const levelsOf = (cardId: number) => analysesCardConfig.distTrainSkillLevels[MathUtil.dec2hex(cardId)] ?? [];
const topPoints = (cardId: number) => levelsOf(cardId).reduce((sum, { skillPoint }) => sum + skillPoint, 0);
const isAtTop = ({ cardId, skillPoint }: TrainSkillData) => skillPoint >= topPoints(cardId);

/** The training that counts for a card in a battle; null if there is none, or if its end date has passed. */
export function trainingOf(player: Player, { cardId }: CardData): TrainSkillData | null {
  const record = records(player)[analysesCardConfig.getCardInfoByID(MathUtil.dec2hex(cardId))?.baseCardId ?? 0];
  return !record || (record.trainType === TRAINED_PAST_TOP && record.endTime < player.world.now()) ? null : record;
}

/** Trains cards by a point for each time that they were placed, up to the top level. A skill of the role adds more. */
export function trainByUse(player: Player, { distUseCardInfos }: BattleGameOverData): void {
  const extra = skillValue(player, ROLE_SKILL_ID.TRAIN);
  for (const { cardId, useCount } of Object.values(distUseCardInfos)) {
    const info = analysesCardConfig.getTrainInfoByID(MathUtil.dec2hex(cardId));
    const record = info && recordOf(player, MathUtil.hex2int(info.modelID));
    if (record && useCount >= 1 && !isAtTop(record))
      train(player, record, Math.min(MAX_USES, Math.floor(useCount)) + extra);
  }
}

function train(player: Player, before: TrainSkillData, points: number): void {
  const { cardId, skillPoint } = before;
  const trainSkillData = isAtTop(before)
    ? pastTop(player, before, points)
    : { ...before, skillPoint: Math.min(topPoints(cardId), skillPoint + points) };
  records(player)[cardId] = trainSkillData;
  player.push('logic/notify/NotifyUpdateTrainSkill', { trainSkillData });
}

/** The first training beyond the top level gives the skill an end date, and each award postpones it. */
function pastTop(player: Player, before: TrainSkillData, points: number): TrainSkillData {
  const { exp: needed, time: days } = levelsOf(before.cardId).at(-1)!;
  const exp = before.exp + points;
  const awards = Math.floor(exp / needed);
  const terms = awards + Number(before.trainType !== TRAINED_PAST_TOP);
  const endTime = terms ? Math.max(player.world.now(), before.endTime) + terms * days * DAY : before.endTime;
  if (awards) player.changeValues({ [TRAIN_AWARD_COUNT]: awards });
  return { ...before, trainType: TRAINED_PAST_TOP, exp: exp % needed, endTime };
}

onSeed((player, kind) => {
  if (kind !== 'demo') return;
  const ids = Object.keys(analysesCardConfig.getCardSkillAttrs()).map((id) => MathUtil.hex2int(id));
  const [pastIt, atIt, halfway, begun] = ids.slice(-4);
  if (!pastIt || !atIt || !halfway || !begun) return;
  const seed = (cardId: number, state: Partial<TrainSkillData>) => {
    records(player)[cardId] = { ...recordOf(player, cardId), ...state };
  };
  seed(begun, { skillPoint: 160 });
  seed(halfway, { skillPoint: 1320 });
  seed(atIt, { skillPoint: topPoints(atIt) });
  seed(pastIt, {
    skillPoint: topPoints(pastIt),
    trainType: TRAINED_PAST_TOP,
    exp: 300,
    endTime: player.world.now() + 45 * DAY,
  });
  Object.assign(player.values, { [TRAIN_AWARD_COUNT]: 3, [TRAIN_RECEIVED_COUNT]: 1 });
});

onLogin((player) =>
  player.push('logic/notify/NotifyTrainSkillList', { arrTrainSkillDataList: Object.values(records(player)) }),
);

serve('logic/train/UpgradeCardSkill', ({ cardId, propsId }, player) => {
  const info = analysesCardConfig.getTrainInfoByModelID(MathUtil.dec2hex(cardId));
  if (!info) return CARD_TRAIN_NOT_EXISTS;
  const book = info.arrSkillBookList.find(({ propID }) => MathUtil.hex2int(propID) === propsId);
  if (!book) return GAME_CODE.INVALID_PARAM;
  if (!player.takeProp(propsId, 1)) return GAME_CODE.PROP_NOT_ENOUGH;
  train(
    player,
    recordOf(player, cardId),
    Math.round(book.point * (1 + skillValue(player, ROLE_SKILL_ID.TRAIN_GRACE) / 100)),
  );
  return SUCCESS;
});

serve('logic/train/RequestVipTrainSkill', ({ cardId }, player) => {
  if (!analysesCardConfig.getTrainInfoByModelID(MathUtil.dec2hex(cardId))) return CARD_TRAIN_NOT_EXISTS;
  const lessons = analysesRoleConfig.getVipInfoByLevel(player.vip)?.dailyTrainAutoCount ?? 0;
  if (today(player).trainingGrowCount >= lessons) return GAME_CODE.CARD_TRAIN_COUNT_NOT_ENOUGH;
  const record = recordOf(player, cardId);
  // A lesson must not give a skill its end date: the client only warns the player of that when he uses a book.
  if (isAtTop(record) && record.trainType !== TRAINED_PAST_TOP) return GAME_CODE.CARD_SKILL_MAX_LEVEL;
  countToday(player, 'trainingGrowCount');
  train(player, record, VIP_POINTS);
  return SUCCESS;
});

serve('logic/train/ReceiveTrainSkillAwardList', (_request, player) => {
  const waiting = player.value(TRAIN_AWARD_COUNT) - player.value(TRAIN_RECEIVED_COUNT);
  if (waiting <= 0) return GAME_CODE.CARD_TRAIN_ALREADY_GET_AWARD;
  player.changeValues({ [TRAIN_RECEIVED_COUNT]: waiting, [INSURANCE]: waiting * DIAMONDS_AN_AWARD });
  return SUCCESS;
});
