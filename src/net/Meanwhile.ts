import type { ApiRoute, Msg, MsgRoute } from '../protocols';
import { logicMessages } from './logicMessages';
import type { RpcSocketClient } from './rpc/socketClient';

export type MessageName = keyof typeof logicMessages;
export type Message<Name extends MessageName> = Msg<`logic/notify/${Name}` & MsgRoute>;
/** A message that has arrived. */
export interface Told {
  name: MessageName;
  message: unknown;
}

/** The call that brings the role's lists. Most messages tell changes of these. */
export const ROLE_LISTS = 'logic/role/LoadRoleGameData';
const TELLS_CHANGE = /^NotifyUpdate/;
/** For the other calls: the messages that tell changes of what a call fetches. */
const CHANGES_OF: { readonly [R in ApiRoute]?: readonly MessageName[] } = {
  'logic/activity/GetSystemPrivilegeDataList': ['NotifySystemPrivilegeDataList'],
  'logic/activity/GetTimeLimitActivityDataByUin': ['NotifyLimitTimeActivityData'],
  'logic/activity/GetTreasureAwardOpenData': ['NotifyUpdateTreasureAwardData'],
  'logic/activity/GetWarOrderOpenDataList': ['NotifyUpdateWarOrderAwardData'],
  'logic/card/GetCardLevelDataList': ['NotifyUpdateCardLevelData'],
  'logic/fusion/GetFusionCardDataList': ['NotifyUpdateFusionCardData'],
  'logic/goddess/GetGoddessCardDataList': ['NotifyUpdateGoddessCardData'],
  'logic/map/GetMapDataByUin': ['NotifyUpdateMapData'],
  'logic/recharge/GetGameConsumeDataByTime': ['NotifyUpdateConsumeData'],
  'logic/recharge/GetRechargeRecordListByTime': ['NotifyUpdateRechargeRecord'],
  'logic/role/GetRolePrivilegeDataList': ['NotifyRolePrivilegeData'],
  'logic/trade/GetPersonalShopByUin': ['NotifyUpdatePersonalShop'],
};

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
 * Stores the changes of what `route` has fetched once more: a server may gather the data before a change, and send it
 * after the change. Other changes are left alone, since replies may have told something newer than these.
 */
export function storeChanges(told: readonly Told[], route: ApiRoute): void {
  const isMeant = (name: MessageName) =>
    route === ROLE_LISTS ? TELLS_CHANGE.test(name) : CHANGES_OF[route]?.includes(name);
  for (const { name, message } of told) if (isMeant(name)) logicMessages[name][0]?.(message as never);
}
