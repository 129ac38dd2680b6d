import type { Msg, MsgRoute } from '../protocols';
import { logicMessages } from './logicMessages';
import type { RpcSocketClient } from './rpc/socketClient';

export type MessageName = keyof typeof logicMessages;
export type Message<Name extends MessageName> = Msg<`logic/notify/${Name}` & MsgRoute>;
/** A message that has arrived. */
export interface Told {
  name: MessageName;
  message: unknown;
}

/** The other messages bring whole lists. */
const TELLS_CHANGE = /^Notify(Update|RolePrivilege|LimitTime)/;

/** Records what the logic server tells while data is on its way from it. */
export class Meanwhile {
  private readonly records = new Set<Told[]>();

  listen(connection: RpcSocketClient): void {
    for (const name of Object.keys(logicMessages) as MessageName[]) {
      connection.listen(`logic/notify/${name}`, (message: unknown) => {
        for (const told of this.records) told.push({ name, message });
      });
    }
  }

  /** Begins a record, which grows until it is passed to `end`. */
  begin(): Told[] {
    const told: Told[] = [];
    this.records.add(told);
    return told;
  }

  end(told: Told[]): void {
    this.records.delete(told);
  }
}

/**
 * Stores the changes once more, over the data that was fetched meanwhile: a server may gather the data before a change,
 * and send it after the change.
 */
export function storeChanges(told: readonly Told[]): void {
  for (const { name, message } of told) if (TELLS_CHANGE.test(name)) logicMessages[name][0]?.(message as never);
}
