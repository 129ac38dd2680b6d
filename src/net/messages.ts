import { EventListener } from '../core/EventListener';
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
      EventListener.emit(event, ...fields.map((field) => (field === WHOLE ? message : message[field])));
    });
  }
}
