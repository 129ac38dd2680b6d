/** Replaces references to types by the types themselves, and collects all fields of records. */
import type { InterfaceNode, MemberNode, TypeNode } from '../schema';

export type TypeTable = Readonly<Record<string, TypeNode>>;
/**
 * The test is `K extends T`, not the reverse, so a node whose `type` is a union of names is found
 * under each of those names.
 */
export type NodeOf<K extends TypeNode['type'], N = TypeNode> = N extends { readonly type: infer T }
  ? K extends T
    ? N
    : never
  : never;
type Mapped = NodeOf<'Pick'> | NodeOf<'Overwrite'> | NodeOf<'Partial'>;

export interface FlatProperty {
  readonly name: string;
  readonly type: TypeNode;
  readonly optional: boolean;
}

/** All fields of a record, including those of its bases. */
export interface FlatRecord {
  readonly properties: readonly FlatProperty[];
  readonly index: NonNullable<InterfaceNode['indexSignature']> | null;
}

/**
 * Without a `literal` property, the literal reads as undefined, which `holdsMissing` and the plans
 * take as a missing value.
 */
const MISSING: TypeNode = { type: 'Literal' };

export class Resolver {
  /**
   * Keyed by node identity, so cached records are shared between callers and must not be changed
   * in place.
   */
  private readonly flat = new WeakMap<TypeNode, FlatRecord>();

  constructor(private readonly types: TypeTable) {}

  /** Follows references to the type itself. A mapped type of a Union becomes a Union of mapped types. */
  resolve(node: TypeNode): TypeNode {
    switch (node.type) {
      case 'Reference': {
        // The own-property check keeps inherited names such as "toString" from passing as types.
        const target = Object.hasOwn(this.types, node.target) && this.types[node.target];
        if (!target) throw new Error(`Cannot find reference target: ${node.target}`);
        return this.resolve(target);
      }
      case 'IndexedAccess':
        return this.resolve(this.fieldType(node));
      case 'Keyof':
        // Ids are positions in the flattened order and end up in the field keys: names a and b get
        // ids 0 and 1, thus keys 0 and 4. Changing the order in `flatten` would change the
        // encoding.
        return {
          type: 'Union',
          members: this.flatten(node.target).properties.map(({ name }, id) => ({
            id,
            type: { type: 'Literal', literal: name },
          })),
        };
      case 'Pick':
      case 'Omit':
      case 'Partial':
      case 'Overwrite':
        return this.mapped(node as Mapped);
      default:
        return node;
    }
  }

  flatten(node: TypeNode): FlatRecord {
    let flat = this.flat.get(node);
    if (!flat) {
      flat = this.flattenResolved(this.resolve(node));
      this.flat.set(node, flat);
    }
    return flat;
  }

  private fieldType({ objectType, index }: NodeOf<'IndexedAccess'>): TypeNode {
    const object = this.resolve(objectType);
    if (!isRecordType(object)) throw new Error(`Error objectType: ${object.type}`);
    const flat = this.flatten(object);
    const field = flat.properties.find(({ name }) => name === index);
    if (!field) {
      if (!flat.index) throw new Error(`Error index: ${index}`);
      return flat.index.type;
    }
    // An optional field can yield undefined, so its type is widened unless it already allows that.
    if (!field.optional || holdsMissing(field.type)) return field.type;
    return {
      type: 'Union',
      members: [
        { id: 0, type: field.type },
        { id: 1, type: MISSING },
      ],
    };
  }

  /**
   * Pick of "A or B" becomes "Pick of A or Pick of B". Member ids are kept, since field keys are
   * made from them. The new members are not resolved here, so a nested Union is split when its own
   * member is resolved.
   */
  private mapped(node: Mapped): TypeNode {
    const target = this.resolve(node.target);
    if (target.type === 'Union' || target.type === 'Intersection') {
      const members = target.members.map(({ id, type }): MemberNode => ({ id, type: { ...node, target: type } }));
      return { type: target.type, members };
    }
    if (!isRecordType(target)) throw new Error(`Unsupported pattern ${node.type}<${target.type}>`);
    // The node stays a mapped type because the reader chooses by kind how to filter or merge the
    // target's fields.
    return node;
  }

  private flattenResolved(node: TypeNode): FlatRecord {
    switch (node.type) {
      case 'Interface':
        return this.flattenInterface(node);
      case 'Pick': {
        const { properties, index } = this.flatten(node.target);
        // The result follows the order of `keys`, not that of the target. A name the target does
        // not declare takes the index type as a required field, or is left out if there is no
        // index.
        const picked = node.keys.flatMap((key) => {
          const own = properties.find(({ name }) => name === key);
          return own ? [own] : index ? [{ name: key, type: index.type, optional: false }] : [];
        });
        return { properties: picked, index: null };
      }
      case 'Omit': {
        const { properties, index } = this.flatten(node.target);
        return { properties: properties.filter(({ name }) => !node.keys.includes(name)), index };
      }
      case 'Partial': {
        const { properties, index } = this.flatten(node.target);
        // Copies are needed because the property objects belong to the target's cached record.
        return { properties: properties.map((property) => ({ ...property, optional: true })), index };
      }
      case 'Overwrite': {
        const target = this.flatten(node.target);
        const over = this.flatten(node.overwrite);
        const names = new Set(over.properties.map(({ name }) => name));
        // Replaced fields move to the end: a target with a and b, overwritten by a and c, gives b,
        // a, c.
        return {
          properties: [...target.properties.filter(({ name }) => !names.has(name)), ...over.properties],
          index: over.index ?? target.index,
        };
      }
      default:
        throw new Error(`Cannot flatten non interface type: ${node.type}`);
    }
  }

  /**
   * Own fields win over inherited ones, and earlier bases over later ones. The same order decides
   * which index signature is used.
   */
  private flattenInterface(node: InterfaceNode): FlatRecord {
    const byName = new Map<string, FlatProperty>();
    for (const { name, type, optional = false } of node.properties ?? []) byName.set(name, { name, type, optional });
    let index: FlatRecord['index'] = node.indexSignature ?? null;
    for (const { type } of node.extends ?? []) {
      const base = this.resolve(type);
      if (!isRecordType(base)) throw new Error(`SchemaError: extends must from interface but from ${base.type}`);
      const flat = this.flatten(base);
      for (const property of flat.properties) if (!byName.has(property.name)) byName.set(property.name, property);
      index ??= flat.index;
    }
    return { properties: [...byName.values()], index };
  }
}

/**
 * Looks only at the outermost node, so a Reference to a record gives false; callers resolve first.
 */
export function isRecordType({ type }: TypeNode): boolean {
  return type === 'Interface' || type === 'Pick' || type === 'Omit' || type === 'Partial' || type === 'Overwrite';
}

/**
 * Whether a type allows null as it stands in the schema. References are not followed: servers write null fields by the
 * same rule.
 */
export function holdsNull(node: TypeNode): boolean {
  // This can differ from `canBeNull` of a plan, which is calculated after resolving: a Reference
  // to "string or null" gives false here but true there.
  if (node.type === 'Union') return node.members.some(({ type }) => holdsNull(type));
  return node.type === 'Any' || (node.type === 'Literal' && node.literal === null);
}

/**
 * References are not followed here either, so a field whose Reference leads to undefined still
 * gets the extra member in `fieldType`.
 */
function holdsMissing(node: TypeNode): boolean {
  if (node.type === 'Union') return node.members.some(({ type }) => holdsMissing(type));
  return node.type === 'Literal' && node.literal === undefined;
}
