/** What the type picker lists for each kind, and which rows it marks for a record. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import type { CardInfo, CardStar } from '../../config/records/card';
import {
  ARR_CARD_BASE_TYPE,
  ARR_CARD_BATTLE_TYPE_DATA,
  ARR_CONDITION_TYPE_DATA,
  ARR_MAP_HASH_LAYER_DATA,
  ARR_MODEL_ATTACK_TYPE_DATA,
  ARR_MODEL_LAYER_TYPE_DATA,
  ARR_SKILL_TYPE_DATA,
  ARR_STAR_TYPE_DATA,
  ARR_UPGRADE_TYPE_DATA,
} from '../../define';
import { EDITOR_SELECT_ITEM_TYPE as KIND } from '../../define/client';
import type { ModelData } from '../../protocols/records';

/** The fields of a draft that the picker may read, to mark the present values. */
export type PickedFor = Partial<CardInfo & CardStar & ModelData>;

interface PickerKind {
  title: string;
  /** Finds the stored record, for callers that pass no draft. */
  stored(modelID: string): PickedFor | undefined;
  rows(record: PickedFor): { row: object; isMarked: boolean }[];
}

const card = (modelID: string) => analysesCardConfig.getCardInfoByID(modelID);
const model = (modelID: string) => analysesCardConfig.getModelData(modelID);
const star = (modelID: string) => analysesCardConfig.getCardStarByID(modelID);

const kind = <Row extends object>(
  title: string,
  stored: PickerKind['stored'],
  table: readonly Row[],
  marks: (row: Row, record: PickedFor) => boolean,
): PickerKind => ({ title, stored, rows: (record) => table.map((row) => ({ row, isMarked: marks(row, record) })) });

const same =
  <Key extends keyof PickedFor>(key: Key) =>
  (row: Record<Key, number>, record: PickedFor) =>
    row[key] === record[key];

/** `CARD_originType` isn't here, since there is no table of the ways to get a card. */
export const PICKER_KINDS: Partial<Record<KIND, PickerKind>> = {
  [KIND.CARD_BATTLE_TYPE]: kind('卡片战斗类型', card, ARR_CARD_BATTLE_TYPE_DATA, same('battleCardType')),
  [KIND.CARD_UPGRADE_TYPE]: kind('卡片强化类型', card, ARR_UPGRADE_TYPE_DATA, same('upgradeType')),
  [KIND.CARD_CONDITION_TYPE]: kind('卡片适用条件', card, ARR_CONDITION_TYPE_DATA, (row, { conditionType = 0 }) =>
    Boolean(row.conditionType & conditionType),
  ),
  [KIND.CARD_SKILL_TYPE]: kind('卡片技能类型', card, ARR_SKILL_TYPE_DATA, same('skillType')),
  [KIND.CARD_BASE_TYPE]: kind('卡片基础类型', card, ARR_CARD_BASE_TYPE, same('baseType')),
  [KIND.MODEL_LAYER]: kind(
    '模型层级类型',
    model,
    ARR_MODEL_LAYER_TYPE_DATA,
    (row, { layer }) => row.layerType === layer,
  ),
  [KIND.MODEL_ATTACK_TYPE]: kind('模型攻击类型', model, ARR_MODEL_ATTACK_TYPE_DATA, same('attackType')),
  [KIND.MODEL_MAP_HASH_LAYER]: kind('模型放置层', model, ARR_MAP_HASH_LAYER_DATA, same('mapHashValue')),
  [KIND.MODEL_ATTACK_COLLISION]: {
    title: '模型攻击碰撞',
    stored: model,
    rows: ({ arrAttackCollisionCubes }) => (arrAttackCollisionCubes ?? []).map((row) => ({ row, isMarked: false })),
  },
  [KIND.CARD_STAR_TYPE]: kind('卡片星级类型', star, ARR_STAR_TYPE_DATA, same('starType')),
};
