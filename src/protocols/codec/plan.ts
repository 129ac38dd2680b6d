/**
 * Prepares type nodes for encoding, decoding and validation, so that everything about a type is calculated only once.
 */
import type { InterfaceNode, MemberNode, TypeNode } from '../schema';
import { holdsNull, isRecordType, type NodeOf, Resolver, type TypeTable } from './resolve';

/** The kinds of types, after references were replaced by their targets. */
export const KINDS = [
  'Double',
  'Int',
  'Uint',
  'Boolean',
  'String',
  'Any',
  'Object',
  'Literal',
  'Enum',
  'Array',
  'Tuple',
  'Buffer',
  'Date',
  'Custom',
  'NonNullable',
  'Interface',
  'Pick',
  'Partial',
  'Omit',
  'Overwrite',
  'Union',
  'Intersection',
] as const;
export type Kind = (typeof KINDS)[number];

/** How long a value is, for readers that skip an unknown field. Every field key is a number x 4 + this. */
export enum LengthType {
  Delimited = 0,
  Varint = 1,
  Fixed64 = 2,
  Block = 3,
}

const LENGTH_TYPES: Partial<Record<Kind, LengthType>> = {
  Boolean: LengthType.Varint,
  Enum: LengthType.Varint,
  Date: LengthType.Varint,
  Int: LengthType.Varint,
  Uint: LengthType.Varint,
  Double: LengthType.Fixed64,
  Interface: LengthType.Block,
  Pick: LengthType.Block,
  Partial: LengthType.Block,
  Omit: LengthType.Block,
  Union: LengthType.Block,
  Intersection: LengthType.Block,
};
const PREFIXED = new Set<Kind>(['Array', 'Tuple', 'Overwrite']);
const SCALARS: Record<string, Kind> = { double: 'Double', int: 'Int', uint: 'Uint' };

/** The number in the key of the property with id 0. Those below are for index signatures (0) and bases (1 to 9). */
export const FIRST_PROPERTY = 10;
export const MAX_EXTENDS = 9;
const MAX_TUPLE = 64;

/** A field of an Interface as it is sent. */
export interface FieldPlan {
  readonly id: number;
  readonly name: string;
  readonly plan: Plan;
  /** The field key with its length type; -1 for a field that is never sent. */
  readonly key: number;
  /** Whether null is a valid value of the field. Otherwise null means that the field is missing. */
  readonly takesNull: boolean;
}

/** A field of a record, its own or that of a base, or an element of a Tuple. */
export interface FlatField {
  readonly name: string;
  readonly plan: Plan;
  readonly optional: boolean;
  /** Whether both null and a missing value are errors. */
  readonly needsValue: boolean;
}

/** The entries of an index signature, whose names are not declared. */
export interface IndexPlan {
  readonly plan: Plan;
  readonly key: number;
  readonly takesNull: boolean;
  /** Whether all names must be whole numbers. */
  readonly numeric: boolean;
}

/** A member of a Union or Intersection, or a base of an Interface. */
export interface MemberPlan {
  readonly id: number;
  readonly plan: Plan;
  readonly key: number;
}

/** What the codec knows about a type. */
export class Plan {
  readonly kind: Kind;
  /** The position of `kind` in KINDS. Functions for a kind are found faster by a number. */
  readonly kindIndex: number;
  /** The type that decides how the value is written: the target of a NonNullable, otherwise the type itself. */
  readonly unwrapped: Plan;
  readonly lengthType: LengthType;
  /** Whether the length of the value stands between the field key and the value. */
  readonly prefixed: boolean;
  /** The members of a Union or Intersection. */
  readonly members: readonly MemberPlan[];
  readonly canBeNull: boolean;
  readonly canBeMissing: boolean;
  /** Whether the reader takes a value that was not sent for null. */
  readonly missingIsNull: boolean;
  /** For a Union of the form "X or null", which most Unions have: the member X. */
  readonly soleMember: MemberPlan | null;

  constructor(
    private readonly schema: Schema,
    readonly node: TypeNode,
  ) {
    this.kind = kindOf(node);
    this.kindIndex = KINDS.indexOf(this.kind);
    this.unwrapped = this.kind === 'NonNullable' ? this.target.unwrapped : this;
    this.lengthType = LENGTH_TYPES[this.unwrapped.kind] ?? LengthType.Delimited;
    this.prefixed = PREFIXED.has(this.unwrapped.kind);
    this.members = node.type === 'Union' || node.type === 'Intersection' ? planMembers(schema, node.members, 0) : [];
    this.canBeNull = this.holds(null);
    this.canBeMissing = this.holds(undefined);
    this.missingIsNull = this.canBeNull && !this.canBeMissing;
    const others = this.members.filter(({ plan }) => plan.kind !== 'Literal');
    const isNullable = this.members.length === 2 && others.length === 1 && this.canBeNull;
    this.soleMember = isNullable && !others[0]!.plan.canBeNull ? others[0]! : null;
  }

  as<K extends TypeNode['type']>(): NodeOf<K> {
    return this.node as NodeOf<K>;
  }

  /** The element type of an Array, or the type to which a mapped type or NonNullable is applied. */
  get target(): Plan {
    const { node } = this;
    return this.schema.plan(node.type === 'Array' ? node.elementType : (node as { target: TypeNode }).target);
  }

  /** The record whose fields replace those of an Overwrite's target. */
  get overwrite(): Plan {
    return this.schema.plan(this.as<'Overwrite'>().overwrite);
  }

  // What follows is planned when it is first needed, since a type can contain itself.

  /** The elements of a Tuple. */
  get elements(): readonly FlatField[] {
    this._elements ??= planElements(this.schema, this.as<'Tuple'>());
    return this._elements;
  }
  private _elements?: readonly FlatField[];

  /** The fields of an Interface or a mapped type. */
  get record(): RecordPlan {
    this._record ??= new RecordPlan(this.schema, this.node);
    return this._record;
  }
  private _record?: RecordPlan;

  /** All records among the members of a Union or Intersection, and among the members of these. */
  get memberRecords(): readonly RecordPlan[] {
    this._memberRecords ??= this.members.flatMap(({ plan: { unwrapped } }) =>
      isRecordType(unwrapped.node) ? [unwrapped.record] : unwrapped.memberRecords,
    );
    return this._memberRecords;
  }
  private _memberRecords?: readonly RecordPlan[];

  /** Whether null or undefined is a value of the type. */
  private holds(nothing: null | undefined): boolean {
    switch (this.node.type) {
      case 'Any':
        return true;
      case 'Literal':
        return this.node.literal === nothing;
      case 'Union':
        return this.members.some(({ plan }) => (nothing === null ? plan.canBeNull : plan.canBeMissing));
      case 'NonNullable':
        return this.target.kind === 'Any';
      default:
        return false;
    }
  }
}

/** What the codec knows about the fields of a record. */
export class RecordPlan {
  /** The fields of an Interface without those of its bases, in declared order. */
  readonly fields: readonly FieldPlan[];
  readonly bases: readonly MemberPlan[];
  readonly index: IndexPlan | null;
  /** Whether `index` is the record's own, not that of a base. */
  readonly declaresIndex: boolean;
  /** All fields, with those of the bases. Used for validation and to fill in missing values. */
  readonly flatFields: readonly FlatField[];
  readonly names: ReadonlySet<string>;
  /** Fields that get a value from the reader if they were not sent: constants and nulls. */
  readonly implied: readonly FlatField[];
  /** Whether the record has only own properties or is only a map. Then no name can be written twice. */
  readonly isPlain: boolean;

  constructor(schema: Schema, node: TypeNode) {
    const { properties = [], extends: bases = [], indexSignature } = node as Partial<InterfaceNode>;
    this.fields = properties.map(({ id, name, type }) => {
      const plan = schema.plan(type);
      const key = plan.kind === 'Literal' ? -1 : (id + FIRST_PROPERTY) * 4 + plan.lengthType;
      return { id, name, plan, key, takesNull: holdsNull(type) };
    });
    this.bases = planMembers(schema, bases, 1);
    const { properties: flat, index } = schema.resolver.flatten(node);
    const entry = index && schema.plan(index.type);
    this.index = entry && {
      plan: entry,
      key: entry.lengthType,
      takesNull: holdsNull(index.type),
      numeric: index.keyType === 'Number',
    };
    this.declaresIndex = indexSignature !== undefined;
    this.flatFields = flat.map(({ name, type, optional }) => planField(schema, name, type, optional));
    this.names = new Set(flat.map(({ name }) => name));
    this.implied = this.flatFields.filter(
      ({ plan, optional }) => plan.kind === 'Literal' || (plan.missingIsNull && !optional),
    );
    this.isPlain = bases.length === 0 && (properties.length === 0 || !index);
  }
}

function planMembers(schema: Schema, members: readonly MemberNode[], firstId: number): MemberPlan[] {
  return members.map(({ id, type }) => {
    const plan = schema.plan(type);
    return { id, plan, key: (id + firstId) * 4 + plan.lengthType };
  });
}

function planElements(schema: Schema, node: NodeOf<'Tuple'>): FlatField[] {
  const { elementTypes, optionalStartIndex = elementTypes.length } = node;
  if (elementTypes.length > MAX_TUPLE) {
    throw new Error(
      `Elements oversized, maximum supported tuple elements is ${MAX_TUPLE}, now get ${elementTypes.length}`,
    );
  }
  return elementTypes.map((type, i) => planField(schema, String(i), type, i >= optionalStartIndex));
}

function planField(schema: Schema, name: string, type: TypeNode, optional: boolean): FlatField {
  const plan = schema.plan(type);
  return { name, plan, optional, needsValue: !(optional || plan.canBeNull || plan.canBeMissing) };
}

/** A table of types, with the plans that have been made for them. */
export class Schema {
  readonly resolver: Resolver;
  private readonly plans = new WeakMap<TypeNode, Plan>();

  constructor(private readonly types: TypeTable) {
    this.resolver = new Resolver(types);
  }

  find(path: string): Plan {
    const node = Object.hasOwn(this.types, path) && this.types[path];
    if (!node) throw new Error(`Cannot find schema： ${path}`);
    return this.plan(node);
  }

  plan(node: TypeNode): Plan {
    let plan = this.plans.get(node);
    if (!plan) {
      plan = new Plan(this, this.resolver.resolve(node));
      this.plans.set(node, plan);
    }
    return plan;
  }
}

function kindOf(node: TypeNode): Kind {
  if (node.type !== 'Number') {
    if (KINDS.includes(node.type as Kind)) return node.type as Kind;
    throw new Error(`Unrecognized schema type: ${node.type}`);
  }
  const kind = SCALARS[node.scalarType ?? 'double'];
  if (!kind) throw new Error(`Scalar type not support : ${node.scalarType}`);
  return kind;
}
