/** The fields of the card editor. */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { CardInfo } from '../../../config/records/card';
import {
  ARR_CARD_BASE_TYPE,
  ARR_CARD_BATTLE_TYPE_DATA,
  ARR_CONDITION_TYPE_DATA,
  ARR_SKILL_TYPE_DATA,
  ARR_UPGRADE_TYPE_DATA,
} from '../../../define';
import { fieldsOf } from '../kit';

/** Finds the first row with the record's value under `key`, and gives its label. */
export const labelIn =
  <Key extends string>(table: readonly (Record<NoInfer<Key>, number> & { label: string })[], key: Key) =>
  (record: Record<Key, number>) =>
    table.find((row) => row[key] === record[key])?.label;

/**
 * Treats `conditionType` as bits and joins the labels of all rows that share one with the card. A
 * card with 5 matches rows with 1 and 4, but not one with 2. Since 0 shares no bits with anything,
 * a card with 0 gets the rows whose own value is 0 instead.
 */
const conditionsOf = ({ conditionType }: CardInfo) =>
  ARR_CONDITION_TYPE_DATA.filter((row) => (conditionType ? row.conditionType & conditionType : !row.conditionType))
    .map(({ label }) => label)
    .join('|');

/**
 * Looked up at each read, so name and description follow the card's present `modelID`. The model
 * may be missing, hence the `?.` where this is used; `FieldTable` shows undefined as an empty
 * text.
 */
const modelOf = ({ modelID }: CardInfo) => analysesCardConfig.getModelInfoByID(modelID);
const { number, pick, label } = fieldsOf<CardInfo>();

/**
 * `FieldTable` finds a field's node by its key, so keys have to be unique within the grid. That is
 * why the battle type's picker is called `battleCardTypeRow`: `battleCardType` is taken by the
 * number box, and both show the same value of the card. A picker made with `labelIn` is empty when
 * no row of its table matches.
 */
export const CARD_FIELDS = [
  label('modelID', '模型 ID:', ({ modelID }) => modelID),
  label('modelName', '模型名称:', (card) => modelOf(card)?.modelName),
  number('baseCardId', '基础ID:', { hint: '输入基础ID', allows: Number.isInteger }),
  label('modelDesc', '模型描述:', (card) => modelOf(card)?.modelDesc, { span: 3 }),

  number('fireCost', '消耗火苗:', { hint: '消耗火苗' }),
  number('upFireCost', '增加消耗:', { hint: '增加消耗' }),
  number('pvpLevel', 'pvp等级:', { hint: 'pvp等级' }),
  number('coolingTime', '冷却时间:', { hint: '冷却时间' }),
  number('startCool', '开始冷却:', { hint: '0-1' }),
  number('removeTime', '移除时间:', { hint: '移除时间' }),
  number('defaultHp1', '初始血量:', { hint: '默认血量' }),
  number('defaultTime1', '初始时间:', { hint: '默认时间' }),
  number('defaultAttack1', '初始攻击力:', { hint: '单个火苗值' }),
  number('defaultHp2', '盾牌血量:', { hint: '魔笛鼠群加血量' }),
  number('defaultTime2', '冰冻后时间:', { hint: '冰冻下攻击间隔' }),
  number('defaultAttack2', '初始攻击2:', { hint: '大酒杯灯产出的火苗值' }),
  number('cardTransGrade', '转职次数:', { hint: '0-1-2' }),
  number('trade', '是否交易:', { hint: '0-1' }),
  number('maxPutOnMap', '放置数量:', { hint: '最大放置数量' }),

  pick('battleCardTypeRow', '战斗类型', labelIn(ARR_CARD_BATTLE_TYPE_DATA, 'battleCardType')),
  number('battleCardType', '战斗卡牌类型', { hint: '1小兵，2boss，0其他', allows: Number.isInteger }),
  pick('baseType', '卡牌基础类型', labelIn(ARR_CARD_BASE_TYPE, 'baseType')),
  pick('conditionType', '适用条件:', conditionsOf),
  pick('upgradeType', '强化类型:', labelIn(ARR_UPGRADE_TYPE_DATA, 'upgradeType')),
  pick('skillType', '技能训练:', labelIn(ARR_SKILL_TYPE_DATA, 'skillType')),
  pick('originType', '获取途径:', ({ originType }) => originType),
  pick('miniMapID', 'mini关卡ID:', ({ miniMapID }) => miniMapID),
  number('miniMapCD', 'mini关卡CD:', { hint: '关卡cd' }),
];
