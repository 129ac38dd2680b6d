import { EventListener } from '../core/EventListener';
import type { Events } from '../core/events';
import { news } from '../core/news';
import type { Msg, MsgRoute } from '../protocols';
import type { RpcSocketClient } from './rpc/socketClient';

/** In a row's list of fields, stands for the whole message. */
export const WHOLE = '*';

/**
 * How a message is handled: what it changes, the event that is then sent, and the message fields that are its
 * arguments.
 */
export type MessageRow<Message> = readonly [
  /** Stores the message's data. If it returns false, no event is sent. */
  keep: ((message: Message) => unknown) | null,
  event?: string,
  ...fields: (keyof Message | typeof WHOLE)[],
];

/** Rows by message name, for all messages in a folder of routes such as "logic/notify". */
export type MessageTable<Folder extends string> = {
  readonly [R in MsgRoute as R extends `${Folder}/${infer Name}` ? Name : never]?: MessageRow<Msg<R>>;
};

/** The events of a table with their arguments. The tables add these to the type `Events`. */
export type EventsOf<Folder extends string, Table extends MessageTable<Folder>> = {
  [Name in keyof Table & string as EventIn<Table[Name]>]: Carried<Folder, Table, Name>;
};

type EventIn<Row> = Row extends readonly [unknown, infer Event extends string, ...unknown[]] ? Event : never;

/** The arguments of an event: a union if several messages send the event with different arguments. */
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
      // The type of the event's arguments is derived from this row, so the cast is safe.
      const carried = fields.map((field) => (field === WHOLE ? message : message[field]));
      EventListener.emit(event as keyof Events, ...(carried as never));
    });
  }
}
