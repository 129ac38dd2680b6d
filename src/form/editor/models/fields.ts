/** The fields of the screens that edit models, each table in the order on the screen. */
import type { ModelInfo } from '../../../config/records/card';
import { ARR_MAP_HASH_LAYER_DATA, ARR_MODEL_ATTACK_TYPE_DATA, ARR_MODEL_LAYER_TYPE_DATA } from '../../../define';
import { EDITOR_SELECT_ITEM_TYPE } from '../../../define/client';
import type { ActionData, BindScriptData, BoxColliderData, ModelData } from '../../../protocols/records';
import { fieldsOf, readNumber } from '../kit';
import { attributeDigits, attributeNames } from './attributes';
import { lineOf, takeLine } from './boxes';
import type { Script } from './scripts';

/** The texts beside the list of models, about the selected model or a new one. */
export type ModelEntry = Pick<ModelInfo, 'modelID' | 'modelName' | 'modelDesc'> & { typeName: string };

const entry = fieldsOf<ModelEntry>();
/**
 * A label takes its text from its function, so its key needn't be a property: the record has
 * `typeName`, but no `modelType`. A text field without functions goes by its key alone. The id can
 * be typed here because the entry may describe a new model.
 */
export const ENTRY_FIELDS = [
  entry.label('modelType', '模型类型:', ({ typeName }) => typeName),
  entry.text('modelID', '模型ID:', { hint: '输入模型ID' }),
  entry.text('modelName', '模型名称:', { hint: '输入模型名称' }),
  entry.text('modelDesc', '模型描述:', { hint: '输入模型描述' }),
];

const info = fieldsOf<ModelInfo>();
/**
 * The id is only shown, since `saveModelInfo` uses it to look up the stored info. A changed
 * `resourceID` makes that save drop the art loaded for the model.
 */
export const INFO_FIELDS = [
  info.label('modelID', '模型ID:', ({ modelID }) => modelID),
  info.text('modelName', '模型名称:', { hint: '输入模型名称' }),
  info.text('modelDesc', '模型描述:', { hint: '输入模型描述' }),
  info.text('resourceID', '资源ID:', { hint: '输入资源ID' }),
  info.box('status', '状态:', {
    hint: '模型修改后状态',
    read: ({ status }) => status,
    // Blank text sets the status to 1, and text that isn't a number keeps the old one. With status
    // 3, typing "5" gives 5, "abc" leaves 3, and spaces give 1.
    write(record, typed) {
      record.status = typed.trim() ? (readNumber(typed) ?? record.status) : 1;
    },
  }),
];

/** The fields that the type picker fills. `rowKey` is the name of the value in a row of the picker. */
export const TYPE_PICKS = [
  {
    key: 'attackType',
    caption: '攻击类型',
    kind: EDITOR_SELECT_ITEM_TYPE.MODEL_ATTACK_TYPE,
    rows: ARR_MODEL_ATTACK_TYPE_DATA,
    rowKey: 'attackType',
  },
  {
    key: 'layer',
    caption: '模型层级:',
    kind: EDITOR_SELECT_ITEM_TYPE.MODEL_LAYER,
    rows: ARR_MODEL_LAYER_TYPE_DATA,
    rowKey: 'layerType',
  },
  {
    key: 'mapHashValue',
    caption: '卡牌放置层:',
    kind: EDITOR_SELECT_ITEM_TYPE.MODEL_MAP_HASH_LAYER,
    rows: ARR_MAP_HASH_LAYER_DATA,
    rowKey: 'mapHashValue',
  },
] as const;

/**
 * Each table of the picker names its value differently, such as `layerType` or `attackType`, so
 * the row is read by a key given as text. The compiler can't check that key: a wrong one gives
 * undefined, and no row would match.
 */
export const valueOfRow = (row: object, rowKey: string): number => (row as Record<string, number>)[rowKey]!;

const data = fieldsOf<ModelData>();
/**
 * The picked fields show the label of the row whose value equals the model's, or the bare number
 * when no row has it. For `attribute`, no matching bits give an empty string, which `||` replaces
 * with the text for "not set"; `??` would let it through.
 */
export const DATA_FIELDS = [
  data.label('modelID', '模型 ID:', ({ modelID }) => modelID),
  data.label('modelName', '模型名称:', ({ modelName }) => modelName),
  data.text('resourceID', '资源 ID:'),
  data.text('needModelID', '替换模型:'),
  data.number('hpParaValue', '血量:'),
  data.number('shieldHpParaValue', '护盾血量:'),
  data.number('attackParaValue', '攻击力:'),
  data.number('hitCount', '抗击打次数:'),
  data.number('autoCheckHpDie', '自动死亡:'),
  data.number('ignoreShield', '忽视护盾:'),
  data.number('initialActionID', '初始动作ID:'),
  data.number('cardActionID', '展示动作ID:'),
  data.number('scale', '默认缩放:'),
  ...TYPE_PICKS.map(({ key, caption, rows, rowKey }) =>
    data.pick(key, caption, (model) => rows.find((row) => valueOfRow(row, rowKey) === model[key])?.label ?? model[key]),
  ),
  data.pick('attribute', '属性:', ({ attribute }) => attributeNames(attribute) || '未设置模型属性', { span: 2 }),
];

const bits = fieldsOf<number>();
/**
 * Here the record is the number itself, not an object, so there is no property to write to and
 * both fields are labels. For 5, the digits are 29 zeros followed by 101.
 */
export const ATTRIBUTE_FIELDS = [
  bits.label('digits', '模型属性ID:', attributeDigits),
  bits.label('names', '模型属性:', attributeNames),
];

const action = fieldsOf<ActionData>();
/**
 * The id is a label because `storeAction` finds the place in the list by it: with another id, the
 * action would be added a second time or replace a different one. `actionRefusal` checks the name
 * and the frame count before storing, so these fields may hold an empty name or 0 meanwhile.
 */
export const ACTION_FIELDS = [
  action.label('actionID', '动作ID:', ({ actionID }) => actionID, { span: 2 }),
  action.text('actionName', '动作名称:', { hint: '输入动作名称' }),
  action.number('totalFrame', '总帧数:', { hint: '输入总帧数' }),
  action.number('speedXParaValue', 'x-移动速度:', { hint: '输入x-移动速度' }),
  action.number('speedXIceParaValue', 'x-冰冻后速度', { hint: 'x-冰冻后行动速度' }),
  action.number('speedY', 'y-移动速度', { hint: '输入y-移动速度' }),
  action.number('replaceID', '替换动作ID:', { hint: '输入替换动作ID' }),
  action.number('isHideStatus', '隐藏状态:', { hint: '输入是否隐藏状态' }),
  action.number('isShowWave', '显示水波纹:', { hint: '输入是否显示水波纹' }),
  action.number('isGodStatus', '开启无敌:', { hint: '输入是否开启无敌' }),
  action.number('isUseShield', '开启护盾:', { hint: '输入是否开启护盾' }),
  action.number('isDieStatus', '死亡状态:', { hint: '输入是否为死亡状态' }),
  action.number('collisionStatus', '产生碰撞:', { hint: '输入是否产生碰撞' }),
];

const box = fieldsOf<BoxColliderData>();
/**
 * Makes the field for one number of a box, with a key such as `topX`. It needs its own `read` and
 * `write` because the number lies two levels deep, in a corner and then an axis.
 */
const coordinate = (corner: 'top' | 'bottom', axis: 'x' | 'y' | 'z', caption: string, hint: string) =>
  box.box(`${corner}${axis.toUpperCase()}`, caption, {
    hint,
    read: (record) => record[corner][axis],
    // Text that isn't a number leaves the coordinate as it was. `??` matters here: a typed 0 is a
    // valid coordinate, and `||` would put the old value back.
    write(record, typed) {
      record[corner][axis] = readNumber(typed) ?? record[corner][axis];
    },
  });
/**
 * In the three columns of the box editor, this order puts the top corner in the first row and the
 * bottom corner in the second. It differs from the order in a box's line of text.
 */
export const COORDINATE_FIELDS = [
  coordinate('top', 'x', '顶部-x:', '顶部-x'),
  coordinate('top', 'y', '顶部-y:', '顶部-y'),
  coordinate('top', 'z', '顶部-z:', '顶部-z'),
  coordinate('bottom', 'x', '底部-x:', '底部-x'),
  coordinate('bottom', 'y', '底部-y:', '底部-y'),
  coordinate('bottom', 'z', '底部-z:', '底部-z'),
];
/**
 * The last field holds the whole box as one line, for copying. It goes axis by axis, bottom before
 * top: a bottom of 1, 2, 3 and a top of 4, 5, 6 read "1|4|2|5|3|6". A line with a missing or
 * invalid number changes none of the six.
 */
export const BOX_FIELDS = [
  ...COORDINATE_FIELDS,
  box.box('collision', '转换:', { hint: '输入转换碰撞', span: 3, read: lineOf, write: takeLine }),
];

const bound = fieldsOf<BindScriptData>();
/**
 * `nextBindScript` assigns the id, one above the highest in the list, so it is only shown. The
 * name begins as "Bind" with that id, can be changed, and appears in the message of
 * `scriptRefusal`.
 */
export const BIND_SCRIPT_FIELDS = [
  bound.label('bindScriptID', '绑定脚本ID:', ({ bindScriptID }) => bindScriptID),
  bound.text('bindScriptName', '绑定脚本名称:'),
];

const script = fieldsOf<Script>();
/**
 * Neither field takes typed text, since type, name and method belong together and `withType` sets
 * all three from one row. The parameters differ from type to type, so they have no place in this
 * fixed table.
 */
export const SCRIPT_FIELDS = [
  script.label('scriptType', '脚本类型:', ({ scriptType }) => scriptType),
  script.pick('scriptName', '脚本名称:', ({ scriptName }) => scriptName),
];
