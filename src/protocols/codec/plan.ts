/** A type node made ready for use: everything that codec and validation ask of it, worked out once. */
import type { InterfaceNode, TypeNode } from '../schema';
import { type FlatRecord, holdsNull, type NodeOf, Resolver, type TypeTable } from './resolve';

/** The kinds that are left once references are followed. Their order gives each its number in `Plan.kind`. */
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

/** How a reader that does not know a field steps over it. */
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

/** Key numbers below this belong to index signatures (0) and bases (1 to 9). */
export const FIRST_PROPERTY = 10;
export const MAX_EXTENDS = 9;
const MAX_TUPLE = 64;

export interface FieldPlan {
  readonly name: string;
  readonly plan: Plan;
  /** The whole field key; -1 for a field that never travels. */
  readonly key: number;
  /** Whether a null is a value of the field and not the lack of one. */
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

/** What the members of a Union declare together, so that none takes another's field for an unknown one. */
export interface MemberNames {
  readonly names: ReadonlySet<string>;
  readonly anyText: boolean;
  readonly anyNumber: boolean;
}

export class Plan {
  readonly kind: number;
  readonly kindName: Kind;
  /** The type whose form the bytes have. */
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

  /** Element of an Array, or what a mapped type or NonNullable is about. */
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

  /** The fields that an Interface itself writes, in declared order. */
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

  /** All fields of a record, for validation and for what a reader fills in. */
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

  /** Fields that have a value although nothing was sent for them. */
  get implied(): readonly FlatField[] {
    this.impliedFields ??= this.flatFields.filter(
      ({ plan, optional }) => plan.kindName === 'Literal' || (!optional && plan.canBeNull && !plan.canBeMissing),
    );
    return this.impliedFields;
  }
  private impliedFields?: FlatField[];

  /** A record that is nothing but its own properties, or nothing but a map: no name can be written twice. */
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

  /** The member that is no constant, of a Union "X or null"; most Unions are such. */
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

/** A type table with the plans made from it so far. */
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
