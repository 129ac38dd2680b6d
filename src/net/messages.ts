import { EventListener } from '../core/EventListener';
import type { Events } from '../core/events';
import { news } from '../core/news';
import type { Msg, MsgRoute } from '../protocols';
import type { RpcSocketClient } from './rpc/socketClient';

/** Stands for the message itself among the fields of a row. */
export const WHOLE = '*';

/** What a message changes, the event that then tells the screens, and the fields that the event carries. */
export type MessageRow<Message> = readonly [
  /** Writes the caches. The result false drops the message. */
  keep: ((message: Message) => unknown) | null,
  event?: string,
  ...fields: (keyof Message | typeof WHOLE)[],
];

/** The messages in a folder of routes, by name. */
export type MessageTable<Folder extends string> = {
  readonly [R in MsgRoute as R extends `${Folder}/${infer Name}` ? Name : never]?: MessageRow<Msg<R>>;
};

/** The events of a table and what they carry: for `Events`, which so needs no entries of their own. */
export type EventsOf<Folder extends string, Table extends MessageTable<Folder>> = {
  [Name in keyof Table & string as EventIn<Table[Name]>]: Carried<Folder, Table, Name>;
};

type EventIn<Row> = Row extends readonly [unknown, infer Event extends string, ...unknown[]] ? Event : never;

/** Several messages may bring the same event, each with its own fields. */
type Carried<Folder extends string, Table, Name extends keyof Table & string> = Name extends string
  ? Table[Name] extends readonly [unknown, string, ...infer Fields]
    ? FieldsOf<Msg<`${Folder}/${Name}` & MsgRoute>, Fields>
    : never
  : never;

type FieldsOf<Message, Fields> = {
  [I in keyof Fields]: Fields[I] extends keyof Message ? Message[Fields[I]] : Message;
};

export function listenTo<Folder extends string>(
  connection: RpcSocketClient,
  folder: Folder,
  table: MessageTable<Folder>,
): void {
  for (const [name, row] of Object.entries(table)) {
    const [keep, event, ...fields] = row as MessageRow<Record<string, unknown>>;
    const route = `${folder}/${name}` as MsgRoute;
    connection.listen(route, (message: Record<string, unknown>) => {
      news.note(route);
      if (keep?.(message) === false || !event) return;
      // The event's arguments were inferred from this very row.
      const carried = fields.map((field) => (field === WHOLE ? message : message[field]));
      EventListener.emit(event as keyof Events, ...(carried as never));
    });
  }
}
