/** The battle data of models, with their actions and scripts, as the protocol describes them. */
import { MAP_HASH_LAYER } from '../../define';
import { ModelData } from '../../protocols/records';
import type { InterfaceNode, TypeNode } from '../../protocols/schema';
import { anything, list, needed, num, oneOf, optional, or, row, type Shape, text } from '../columns';

/** For columns in which 0 or an empty text would mean something. */
const OWN_SHAPES: Record<string, Shape> = {
  modelID: needed(text),
  resourceID: or(text, ({ modelID }) => String(modelID)),
  scale: or(num, 1),
  mapHashValue: or(num, MAP_HASH_LAYER.LAYER_NULL),
  replaceID: or(num, -1),
  totalFrame: or(num, 1),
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

export const ModelShape = row(columnsOf(ModelData.node as InterfaceNode)) as Shape as Shape<ModelData>;
