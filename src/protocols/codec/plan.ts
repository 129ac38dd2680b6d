/**
 * Prepares type nodes for encoding, decoding and validation, so that everything about a type is calculated only once.
 */
import type { InterfaceNode, TypeNode } from '../schema';
import { type FlatRecord, holdsNull, type NodeOf, Resolver, type TypeTable } from './resolve';

/** The kinds of types, after references were replaced by their targets. A kind's position here is its `Plan.kind`. */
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

/** How long a value is, for readers that skip an unknown field. */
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

/** Field keys below this are used for index signatures (0) and base types (1 to 9). */
export const FIRST_PROPERTY = 10;
export const MAX_EXTENDS = 9;
const MAX_TUPLE = 64;

export interface FieldPlan {
  readonly name: string;
  readonly plan: Plan;
  /** The field key with its length type; -1 for a field that is never sent. */
  readonly key: number;
  /** Whether null is a valid value of the field. Otherwise null means that the field is missing. */
  readonly takesNull: boolean;
}

export interface FlatField {
  readonly name: string;
  readonly plan: Plan;
  readonly mayLack: boolean;
  readonly optional: boolean;
}

export interface IndexPlan {
  readonly plan: Plan;
  readonly key: number;
  readonly takesNull: boolean;
  readonly numeric: boolean;
}

export interface MemberPlan {
  readonly id: number;
  readonly plan: Plan;
  readonly key: number;
}

/**
 * All field names of a Union's members. Validation needs them, since a field of one member is not unknown to the
 * others.
 */
export interface MemberNames {
  readonly names: ReadonlySet<string>;
  readonly anyText: boolean;
  readonly anyNumber: boolean;
}

export class Plan {
  readonly kind: number;
  readonly kindName: Kind;
  /** The type that decides how the value is written. */
  readonly written: Plan;
  readonly lengthType: LengthType;
  readonly prefixed: boolean;

  constructor(
    private readonly schema: Schema,
    readonly node: TypeNode,
  ) {
    this.kindName = kindOf(node);
    this.kind = KINDS.indexOf(this.kindName);
    this.written = this.kindName === 'NonNullable' ? this.target.written : this;
    this.lengthType = LENGTH_TYPES[this.written.kindName] ?? LengthType.Delimited;
    this.prefixed = PREFIXED.has(this.written.kindName);
  }

  as<K extends TypeNode['type']>(): NodeOf<K> {
    return this.node as NodeOf<K>;
  }

  /** The element type of an Array, or the type to which a mapped type or NonNullable is applied. */
  get target(): Plan {
    this.targetPlan ??= this.schema.plan(
      this.node.type === 'Array' ? this.node.elementType : (this.node as { target: TypeNode }).target,
    );
    return this.targetPlan;
  }
  private targetPlan?: Plan;

  get overwrite(): Plan {
    return this.schema.plan(this.as<'Overwrite'>().overwrite);
  }

  get elements(): readonly FlatField[] {
    this.elementPlans ??= this.planElements(this.as<'Tuple'>());
    return this.elementPlans;
  }
  private elementPlans?: FlatField[];

  /** The fields of an Interface without those of its bases, in declared order. */
  get fields(): readonly FieldPlan[] {
    this.fieldPlans ??= (this.as<'Interface'>().properties ?? []).map(({ id, name, type }) => {
      const plan = this.schema.plan(type);
      const key = plan.kindName === 'Literal' ? -1 : (id + FIRST_PROPERTY) * 4 + plan.lengthType;
      return { name, plan, key, takesNull: holdsNull(type) };
    });
    return this.fieldPlans;
  }
  private fieldPlans?: FieldPlan[];

  /** Fields by property id, for readers. */
  get fieldsById(): ReadonlyMap<number, FieldPlan> {
    this.fieldMap ??= new Map((this.as<'Interface'>().properties ?? []).map(({ id }, i) => [id, this.fields[i]!]));
    return this.fieldMap;
  }
  private fieldMap?: Map<number, FieldPlan>;

  get bases(): readonly MemberPlan[] {
    this.basePlans ??= this.planMembers((this.node as InterfaceNode).extends ?? [], 1);
    return this.basePlans;
  }
  private basePlans?: MemberPlan[];

  get members(): readonly MemberPlan[] {
    this.memberPlans ??= this.planMembers(this.as<'Union'>().members, 0);
    return this.memberPlans;
  }
  private memberPlans?: MemberPlan[];

  get index(): IndexPlan | null {
    if (this.indexPlan === undefined) {
      const index = this.flat.index;
      const plan = index && this.schema.plan(index.type);
      this.indexPlan = plan
        ? { plan, key: plan.lengthType, takesNull: holdsNull(index.type), numeric: index.keyType === 'Number' }
        : null;
    }
    return this.indexPlan;
  }
  private indexPlan?: IndexPlan | null;

  /** All fields of a record, with those of its bases. Used for validation and to fill in missing values. */
  get flatFields(): readonly FlatField[] {
    this.flatPlans ??= this.flat.properties.map(({ name, type, optional }) => this.planField(name, type, optional));
    return this.flatPlans;
  }
  private flatPlans?: FlatField[];

  get names(): ReadonlySet<string> {
    this.nameSet ??= new Set(this.flat.properties.map(({ name }) => name));
    return this.nameSet;
  }
  private nameSet?: Set<string>;

  /** Fields that get a value from the reader if they were not sent: constants and nulls. */
  get implied(): readonly FlatField[] {
    this.impliedFields ??= this.flatFields.filter(
      ({ plan, optional }) => plan.kindName === 'Literal' || (!optional && plan.canBeNull && !plan.canBeMissing),
    );
    return this.impliedFields;
  }
  private impliedFields?: FlatField[];

  /** Whether the record has only own properties or is only a map. Then no name can be written twice. */
  get isPlain(): boolean {
    this.plain ??= this.bases.length === 0 && (this.fields.length === 0 || !this.index);
    return this.plain;
  }
  private plain?: boolean;

  get memberNames(): MemberNames {
    this.memberNameSet ??= this.gatherNames();
    return this.memberNameSet;
  }
  private memberNameSet?: MemberNames;

  get canBeNull(): boolean {
    this.nullable ??= this.holds(null);
    return this.nullable;
  }
  private nullable?: boolean;

  get canBeMissing(): boolean {
    this.lackable ??= this.holds(undefined);
    return this.lackable;
  }
  private lackable?: boolean;

  /** For a Union of the form "X or null", which most Unions have: the member X. */
  get nullableOf(): MemberPlan | null {
    if (this.soleMember === undefined) {
      const others = this.members.filter(({ plan }) => plan.kindName !== 'Literal');
      const isNullable = this.members.length === 2 && others.length === 1 && this.canBeNull;
      this.soleMember = isNullable && !others[0]!.plan.canBeNull ? others[0]! : null;
    }
    return this.soleMember;
  }
  private soleMember?: MemberPlan | null;

  private get flat(): FlatRecord {
    return this.schema.resolver.flatten(this.node);
  }

  private holds(nothing: null | undefined): boolean {
    switch (this.node.type) {
      case 'Any':
        return true;
      case 'Literal':
        return this.node.literal === nothing;
      case 'Union':
        return this.members.some(({ plan }) => (nothing === null ? plan.canBeNull : plan.canBeMissing));
      case 'NonNullable':
        return this.target.kindName === 'Any';
      default:
        return false;
    }
  }

  private planMembers(members: NodeOf<'Union'>['members'], offset: number): MemberPlan[] {
    return members.map(({ id, type }) => {
      const plan = this.schema.plan(type);
      return { id, plan, key: (id + offset) * 4 + plan.lengthType };
    });
  }

  private planElements({ elementTypes, optionalStartIndex = elementTypes.length }: NodeOf<'Tuple'>): FlatField[] {
    if (elementTypes.length > MAX_TUPLE) {
      throw new Error(
        `Elements oversized, maximum supported tuple elements is ${MAX_TUPLE}, now get ${elementTypes.length}`,
      );
    }
    return elementTypes.map((type, i) => this.planField(String(i), type, i >= optionalStartIndex));
  }

  private planField(name: string, type: TypeNode, optional: boolean): FlatField {
    const plan = this.schema.plan(type);
    return { name, plan, optional, mayLack: optional || plan.canBeNull || plan.canBeMissing };
  }

  private gatherNames(): MemberNames {
    const names = new Set<string>();
    let anyText = false;
    let anyNumber = false;
    for (const { plan } of this.members) {
      const nested = plan.kindName === 'Union' || plan.kindName === 'Intersection';
      const record = plan.lengthType === LengthType.Block || plan.kindName === 'Overwrite';
      if (!record) continue;
      const part = nested ? plan.memberNames : null;
      for (const name of part ? part.names : plan.names) names.add(name);
      anyText ||= part ? part.anyText : plan.index?.numeric === false;
      anyNumber ||= part ? part.anyNumber : plan.index?.numeric === true;
    }
    return { names, anyText, anyNumber };
  }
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
