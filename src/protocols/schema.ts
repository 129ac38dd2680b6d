/**
 * Functions with which the protocol is described as plain data. The codec, validation, TypeScript types, the clients'
 * methods and the stand-in servers are all based on that description.
 */

/** A type of the protocol. `$` only exists for the compiler, which reads the TypeScript type from it. */
export interface Type<T = unknown> {
  readonly node: TypeNode;
  readonly $?: T;
}

export type ScalarType = 'double' | 'int' | 'uint';

export interface PropertyNode {
  readonly id: number;
  readonly name: string;
  readonly type: TypeNode;
  readonly optional?: boolean;
}

export interface MemberNode {
  readonly id: number;
  readonly type: TypeNode;
}

export interface InterfaceNode {
  readonly type: 'Interface';
  readonly properties?: readonly PropertyNode[];
  readonly extends?: readonly MemberNode[];
  readonly indexSignature?: { readonly keyType: 'String' | 'Number'; readonly type: TypeNode };
}

export type TypeNode =
  | { readonly type: 'Boolean' | 'String' | 'Any' | 'Object' | 'Date' }
  | { readonly type: 'Number'; readonly scalarType?: ScalarType }
  | { readonly type: 'Array'; readonly elementType: TypeNode }
  | { readonly type: 'Tuple'; readonly elementTypes: readonly TypeNode[]; readonly optionalStartIndex?: number }
  | { readonly type: 'Enum'; readonly members: readonly { readonly id: number; readonly value: string | number }[] }
  | { readonly type: 'Literal'; readonly literal?: string | number | boolean | null }
  | InterfaceNode
  | { readonly type: 'Buffer'; readonly arrayType?: string }
  | { readonly type: 'IndexedAccess'; readonly objectType: TypeNode; readonly index: string }
  | { readonly type: 'Reference'; readonly target: string }
  | { readonly type: 'Keyof' | 'NonNullable' | 'Partial'; readonly target: TypeNode }
  | { readonly type: 'Union' | 'Intersection'; readonly members: readonly MemberNode[] }
  | { readonly type: 'Pick' | 'Omit'; readonly target: TypeNode; readonly keys: readonly string[] }
  | { readonly type: 'Overwrite'; readonly target: TypeNode; readonly overwrite: TypeNode }
  | {
      readonly type: 'Custom';
      readonly validate: (value: unknown) => string | null;
      readonly encode: (value: unknown) => Uint8Array;
      readonly decode: (bytes: Uint8Array) => unknown;
    };

export interface Field<N extends string = string, T = unknown, O extends boolean = boolean> {
  readonly name: N;
  readonly type: Type<T>;
  readonly optional: O;
  /** The number with which the field is sent. By default it is the field's position in the list, from 0. */
  readonly id?: number;
}

export type Fields = readonly Field[];
type Show<T> = { [K in keyof T]: T[K] } & {};

/** The record that a list of fields describes. */
export type RecordOf<F extends Fields> = Show<
  { [E in F[number] as E extends Field<infer N, unknown, false> ? N : never]: ValueOf<E['type']> } & {
    [E in F[number] as E extends Field<infer N, unknown, true> ? N : never]?: ValueOf<E['type']>;
  }
>;

/** The TypeScript type of a schema type: `type CardData = ValueOf<typeof CardData>`. */
export type ValueOf<T extends Type> = T extends Type<infer V> ? V : never;

const type = <T>(node: TypeNode): Type<T> => ({ node });

export const num = type<number>({ type: 'Number' });
export const int = type<number>({ type: 'Number', scalarType: 'int' });
export const uint = type<number>({ type: 'Number', scalarType: 'uint' });
export const text = type<string>({ type: 'String' });
export const bool = type<boolean>({ type: 'Boolean' });
export const bytes = type<Uint8Array>({ type: 'Buffer' });

/** Any JSON value. */
export const any = <T = unknown>() => type<T>({ type: 'Any' });
export const list = <T>(element: Type<T>) => type<T[]>({ type: 'Array', elementType: element.node });
export const mapByNumber = <T>(value: Type<T>) =>
  type<Record<number, T>>({ type: 'Interface', indexSignature: { keyType: 'Number', type: value.node } });
export const mapByText = <T>(value: Type<T>) =>
  type<Record<string, T>>({ type: 'Interface', indexSignature: { keyType: 'String', type: value.node } });
export const orNull = <T>(value: Type<T>) =>
  type<T | null>({
    type: 'Union',
    members: [
      { id: 0, type: value.node },
      { id: 1, type: { type: 'Literal', literal: null } },
    ],
  });

/** An enum. Only the id of the member is sent, not the value. */
export const enumOf = <T extends string | number>(members: readonly { id: number; value: T }[]) =>
  type<T>({ type: 'Enum', members });

/** A constant. It is not sent: the reader fills it in. */
export const literal = <const T extends string | number | boolean | null>(value: T) =>
  type<T>({ type: 'Literal', literal: value });

/** A required field. */
export const f = <N extends string, T>(name: N, of: Type<T>, id?: number): Field<N, T, false> =>
  id === undefined ? { name, type: of, optional: false } : { name, type: of, optional: false, id };

/** A field that may be absent. */
export const opt = <N extends string, T>(name: N, of: Type<T>, id?: number): Field<N, T, true> =>
  id === undefined ? { name, type: of, optional: true } : { name, type: of, optional: true, id };

/** The node of a record with these fields. */
export function interfaceOf(fields: Fields): InterfaceNode {
  return {
    type: 'Interface',
    properties: fields.map((field, i) => ({
      id: field.id ?? i,
      name: field.name,
      type: field.type.node,
      ...(field.optional && { optional: true }),
    })),
  };
}

/** An unnamed record type, or a named one: `const CardData = record(f('uniqueId', text), …)`. */
export const record = <const F extends Fields>(...fields: F) => type<RecordOf<F>>(interfaceOf(fields));

export interface ApiService<Req extends Fields = Fields, Res extends Fields = Fields> {
  readonly kind: 'api';
  readonly id: number;
  readonly req: Req;
  readonly res: Res;
}

export interface MsgService<Body extends Fields = Fields> {
  readonly kind: 'msg';
  readonly id: number;
  readonly body: Body;
}

export type Service = ApiService | MsgService;

/** A call: request fields and reply fields. */
export const api = <const Req extends Fields, const Res extends Fields>(
  id: number,
  req: Req,
  res: Res,
): ApiService<Req, Res> => ({ kind: 'api', id, req, res });

/** A one-way message. */
export const msg = <const Body extends Fields>(id: number, body: Body): MsgService<Body> => ({ kind: 'msg', id, body });
