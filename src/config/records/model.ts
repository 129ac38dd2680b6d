/** The battle data of models, with their actions and scripts, as the protocol describes them. */
import { MAP_HASH_LAYER, MODEL_LAYER_TYPE, MODEL_TYPE } from '../../define';
import { type ActionData, ModelData } from '../../protocols/records';
import type { InterfaceNode, TypeNode } from '../../protocols/schema';
import { blankAction } from '../blankAction';
import { anything, list, needed, num, oneOf, optional, or, row, type Shape, text } from '../columns';

const { CARD, ENEMY, BULLET, FIRE, SPECIAL, EQUIP, SKILL } = MODEL_TYPE;
/** The usual layer of each type of model. */
const LAYERS: Record<number, MODEL_LAYER_TYPE | undefined> = {
  [CARD]: MODEL_LAYER_TYPE.LAYER_ROW_FOOD_MEDIUM,
  [ENEMY]: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_COMMON,
  [BULLET]: MODEL_LAYER_TYPE.LAYER_GLOBAL_BULLET,
  [FIRE]: MODEL_LAYER_TYPE.LAYER_GLOBAL_FIRE,
  [SPECIAL]: MODEL_LAYER_TYPE.LAYER_GLOBAL_EFFECT,
  [SKILL]: MODEL_LAYER_TYPE.LAYER_GLOBAL_EFFECT,
  [EQUIP]: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_FLOAT,
};
/** The speed of a common mouse. A battle with mice that stand still would never end. */
const WALKING_SPEED = -85;
const isWalk = (actionName: unknown) => String(actionName).startsWith('WALK');
/** What a mouse does whose operator has written no actions at all. */
const walk = (actionID: unknown): ActionData => ({
  ...blankAction(),
  actionID: Number(actionID),
  replaceID: -1,
  speedXParaValue: WALKING_SPEED,
  speedXIceParaValue: WALKING_SPEED / 2,
  totalFrame: 1,
  actionName: 'WALK1',
});

/** For columns in which 0 or an empty text would mean something. */
const OWN_SHAPES: Record<string, Shape> = {
  modelID: needed(text),
  resourceID: or(text, ({ modelID }) => String(modelID)),
  scale: or(num, 1),
  mapHashValue: or(num, MAP_HASH_LAYER.LAYER_NULL),
  replaceID: or(num, -1),
  totalFrame: or(num, 1),
  layer: or(num, ({ modelType }) => LAYERS[Number(modelType)] ?? 0),
  speedXParaValue: or(num, ({ actionName }) => (isWalk(actionName) ? WALKING_SPEED : 0)),
  speedXIceParaValue: or(num, ({ speedXParaValue }) => Number(speedXParaValue) / 2),
};

function shapeOf(node: TypeNode): Shape {
  switch (node.type) {
    case 'Number':
      return num;
    case 'String':
      return text;
    case 'Array':
      return list(shapeOf(node.elementType));
    case 'Interface':
      return row(columnsOf(node));
    case 'Intersection':
      return scriptOf(node.members.map(({ type }) => type));
    default:
      return anything;
  }
}

const columnsOf = ({ properties = [] }: InterfaceNode) =>
  Object.fromEntries(
    properties.map(({ name, type, optional: isOptional }) => {
      const shape = OWN_SHAPES[name] ?? shapeOf(type);
      return [name, isOptional ? optional(shape) : shape];
    }),
  );

/** A script has the columns of all scripts, and those of its type. */
function scriptOf([header, kinds]: TypeNode[]): Shape {
  const shapes = (kinds as TypeNode & { type: 'Union' }).members.map(({ type }) => {
    const own = type as InterfaceNode;
    const scriptType = own.properties!.find(({ name }) => name === 'scriptType')!.type as TypeNode & {
      type: 'Literal';
    };
    return [scriptType.literal, row({ ...columnsOf(own), ...columnsOf(header as InterfaceNode) })];
  });
  return oneOf('scriptType', Object.fromEntries(shapes));
}

const columns = columnsOf(ModelData.node as InterfaceNode);
const arrActionList = or(columns.arrActionList!, ({ modelType, initialActionID }) =>
  modelType === ENEMY ? [walk(initialActionID)] : [],
);
export const ModelShape = row({ ...columns, arrActionList }) as Shape as Shape<ModelData>;
