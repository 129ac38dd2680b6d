/**
 * An operator may give out things that he has just made. When a message names one that no table explains, the tables are
 * fetched again.
 */
import { analysesActivityConfig } from '../config/analysesActivityConfig';
import { analysesCardConfig } from '../config/analysesCardConfig';
import { analysesPropConfig } from '../config/analysesPropConfig';
import { MathUtil } from '../core/mathUtil';
import type { RpcSocketClient } from './rpc/socketClient';
import { updateTables } from './tableUpdates';

/** What no table explains is asked for once. */
const missed = new Set<string>();

/** Called with the ids of things that a message has told, and the table that explains them. */
function explain(table: Record<string, unknown>, ids: (string | number)[]): void {
  const unknown = ids.map(String).filter((id) => !table[id] && !missed.has(id));
  for (const id of unknown) missed.add(id);
  if (unknown.length) void updateTables();
}

export function watchForNewThings(connection: RpcSocketClient): void {
  connection.listen('logic/notify/NotifyUpdateGameActivityData', ({ gameActivityData }) =>
    explain(analysesActivityConfig.distActivityInfos, [gameActivityData.uniqueId]),
  );
  connection.listen('logic/notify/NotifyUpdatePropDataList', ({ arrUpdatePropDataList: props }) =>
    explain(
      analysesPropConfig.distPropInfos,
      props.map(({ propsId }) => MathUtil.dec2hex(propsId)),
    ),
  );
  connection.listen('logic/notify/NotifyUpdateCardDataList', ({ arrUpdateCardDataList: cards }) =>
    explain(
      analysesCardConfig.distCardInfos,
      cards.map(({ cardId }) => MathUtil.dec2hex(cardId)),
    ),
  );
  connection.listen('logic/notify/NotifyUpdateEquipDataList', ({ arrUpdateEquipDataList: equipment }) =>
    explain(
      analysesCardConfig.distModelInfos,
      equipment.map(({ itemId }) => MathUtil.dec2hex(itemId)),
    ),
  );
}
