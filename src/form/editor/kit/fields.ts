/**
 * A record's fields as a table, from which both the prefab and the screen are made:
 *
 *     const { number, text, pick } = fieldsOf<MapInfo>();
 *     export const FIELDS = [
 *       text('mapName', '地图名称:', { hint: '输入地图名称' }),
 *       number('mapRowCount', '地图行数:', { orElse: 5, allows: Number.isInteger }),
 *       pick('mapType', '地图类型:', (map) => nameOfType(map.mapType)),
 *     ];
 *
 * The prefab says `fieldGrid(ui, 'fieldsNode', FIELDS, { columns: 2 })`, and the screen, in `loadForm`,
 * `this.fields = new FieldTable(this.fieldsNode, FIELDS)`, then `this.fields.show(draft)`.
 */
import { readNumber } from './numbers';

interface Placing {
  hint?: string;
  /** How many columns the field takes. */
  span?: number;
}

export interface Field<R> extends Placing {
  /** The name of the field's node. */
  key: string;
  caption: string;
  /** A box is typed into, a pick is tapped, and a label is only read. */
  kind: 'box' | 'pick' | 'label';
  read(record: R): string | number | undefined;
  /** Puts a typed text into the record, if it is valid. Without this function, the screen itself reads the box. */
  write?(record: R, typed: string): void;
}

interface NumberRules extends Placing {
  /** The value that is stored for 0, and so for an empty box too. */
  orElse?: number;
  allows?(value: number): boolean;
}

type KeyOf<R, Value> = { [K in keyof R]-?: NonNullable<R[K]> extends Value ? K : never }[keyof R] & string;

export const fieldsOf = <R>() => ({
  number: (key: KeyOf<R, number>, caption: string, { orElse = 0, allows, ...placing }: NumberRules = {}): Field<R> => ({
    key,
    caption,
    kind: 'box',
    ...placing,
    read: (record) => record[key] as number | undefined,
    write(record, typed) {
      const number = readNumber(typed);
      const value = number === 0 ? orElse : number;
      if (value !== null && (allows?.(value) ?? true)) Object.assign(record as object, { [key]: value });
    },
  }),

  text: (key: KeyOf<R, string>, caption: string, placing: Placing = {}): Field<R> => ({
    key,
    caption,
    kind: 'box',
    ...placing,
    read: (record) => record[key] as string | undefined,
    write: (record, typed) => void Object.assign(record as object, { [key]: typed }),
  }),

  /** A text box that reads and writes the record in its own way. */
  box: (key: string, caption: string, own: Pick<Field<R>, 'read' | 'write'> & Placing): Field<R> => ({
    key,
    caption,
    kind: 'box',
    ...own,
  }),

  pick: (key: string, caption: string, read: Field<R>['read'], placing: Placing = {}): Field<R> => ({
    key,
    caption,
    kind: 'pick',
    read,
    ...placing,
  }),

  label: (key: string, caption: string, read: Field<R>['read'], placing: Placing = {}): Field<R> => ({
    key,
    caption,
    kind: 'label',
    read,
    ...placing,
  }),
});
