/** The rules for training the skills of cards, as far as the client needs them. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesRoleConfig } from '../../config/analysesRoleConfig';
import type { CardSkillAttr, TrainInfo } from '../../config/records/card';
import { MathUtil } from '../../core/mathUtil';
import { dateText } from '../../core/timeUtil';
import { activityServerData } from '../../data/activityServerData';
import { propServerData } from '../../data/propServerData';
import { roleServerData } from '../../data/roleServerData';
import { AWARD_TYPE, CARD_SKILL_TYPE, MODEL_ACTION_RATE, ROLE_BASE_ID, TRAINED_PAST_TOP } from '../../define';

export const DIAMONDS_AN_AWARD = 100;
const MAX_AWARDS = 2000;
/** Skills whose value is shown as it is. The values of all others are times, in logic frames. */
const PLAIN_SKILLS: readonly number[] = [CARD_SKILL_TYPE.HIGH_PRODUCTION, CARD_SKILL_TYPE.STRONG_ATTACK];

export const idOf = ({ modelID }: TrainInfo): number => MathUtil.hex2int(modelID);
export const recordOf = (info: TrainInfo) => roleServerData.getTrainSkillDataByID(idOf(info));
export const levelOf = (info: TrainInfo) =>
  analysesCardConfig.getSkillLevelByPoint(info.modelID, recordOf(info)?.skillPoint ?? 0);

/**
 * Whether the skill has just reached its highest level. The player is asked before he reads on, since the skill then gets
 * a date on which it expires.
 */
export const restsAtTop = (info: TrainInfo): boolean =>
  levelOf(info).currentLevel >= analysesCardConfig.getTopSkillLevel(info.modelID) &&
  recordOf(info)?.trainType !== TRAINED_PAST_TOP;

export const topLevelOf = ({ modelID }: TrainInfo) =>
  analysesCardConfig.getTrainSkillLevelByID(modelID, analysesCardConfig.getTopSkillLevel(modelID));

/** Whether the player has, or once had, the card: what it has learnt is kept when the card is gone. */
export const isOwned = (info: TrainInfo): boolean =>
  recordOf(info) !== undefined ||
  activityServerData.getCollectDataById(idOf(info))?.collectType === AWARD_TYPE.CARD_COLLECT;

/** Every card that can be trained, once: those that the player has collected or trained come first. */
export function pupils(): TrainInfo[] {
  const all = Object.values(analysesCardConfig.getTrainInfos()).flat();
  const once = all.filter((info) => analysesCardConfig.getTrainInfoByModelID(info.modelID) === info);
  return once.sort((a, b) => Number(isOwned(b)) - Number(isOwned(a)) || idOf(a) - idOf(b));
}

/** The skill books that fit the card, with the player's count of each; the preferred book comes first. */
export const booksOf = ({ arrSkillBookList }: TrainInfo) =>
  arrSkillBookList.map(({ propID }) => propServerData.getPropDataById(MathUtil.hex2int(propID)));
export const heldBookOf = (info: TrainInfo): number | undefined =>
  booksOf(info).find(({ propsCount }) => propsCount > 0)?.propsId;

export interface Lesson {
  cardId: number;
  propsId: number;
}

/** One lesson for each card whose skill doesn't rest at the top, while there are books. */
export function lessonsFor(cards: readonly TrainInfo[]): Lesson[] {
  const given: Record<number, number> = {};
  return cards.flatMap((info) => {
    if (restsAtTop(info)) return [];
    const book = booksOf(info).find(({ propsId, propsCount }) => propsCount > (given[propsId] ?? 0));
    if (!book) return [];
    const { propsId } = book;
    given[propsId] = (given[propsId] ?? 0) + 1;
    return [{ cardId: idOf(info), propsId }];
  });
}

/** Free lessons that the player's VIP level still gives today; undefined when the tables don't know his level. */
export function vipLessonsLeft(): number | undefined {
  const vip = analysesRoleConfig.getRoleVipInfoByExp(roleServerData.getRoleBaseValueById(ROLE_BASE_ID.VIP));
  return vip ? vip.dailyTrainAutoCount - (activityServerData.getDailyUpdateData()?.trainingGrowCount ?? 0) : undefined;
}

export function trainingAwards() {
  const earned = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.TRAIN_AWARD_COUNT);
  const claimed = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.TRAIN_RECEIVED_COUNT);
  return { earned, claimed, areTooMany: Math.max(earned, claimed) > MAX_AWARDS };
}

export function skillValueText(
  { skillType, arrSkillAttrValues }: Pick<CardSkillAttr, 'skillType' | 'arrSkillAttrValues'>,
  level: number,
): string {
  const value = arrSkillAttrValues[level];
  if (value === undefined) return '';
  return PLAIN_SKILLS.includes(skillType) ? String(value) : `${MathUtil.toFixedStr(value * MODEL_ACTION_RATE, 2)}秒`;
}

type Column = readonly [title: string, desc: string, value: string];

/** How far a card's skill has come, and what comes next. */
export interface Standing {
  note: string;
  progress: readonly [value: number, goal: number];
  current: Column;
  next: Column;
}

export function standingOf(info: TrainInfo): Standing {
  const { currentLevel: level, currentPoint, nextPoint } = levelOf(info);
  const skill = analysesCardConfig.getCardSkillAttrsByID(info.modelID);
  const column = (title: string, at: number): Column =>
    skill ? [title, skill.skillDesc, skillValueText(skill, at)] : ['', '', ''];
  const usual = {
    note: '使用技能书训练属性',
    progress: [currentPoint, nextPoint],
    current: column('当前等级', level),
  } as const;
  if (level < analysesCardConfig.getTopSkillLevel(info.modelID))
    return { ...usual, next: column('下一等级', level + 1) };
  if (restsAtTop(info)) return { ...usual, current: column('满级', level), next: ['', '继续升级可获得额外奖励', ''] };

  const { endTime, exp } = recordOf(info)!;
  const top = topLevelOf(info);
  if (endTime <= 0 || !top) return { ...usual, next: ['', '', ''] };
  return {
    ...usual,
    note: `技能过期:${dateText(endTime, 'yyyy-MM-dd')}`,
    progress: [exp, top.exp],
    next: ['', `继续升级可获得100钻石,提升${top.time}天有效期`, ''],
  };
}
