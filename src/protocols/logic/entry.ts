/*
 * Defines the calls that enter and bind to the logic server. `logic` spreads them instead of
 * nesting them, so a route is "logic/EntryLogic", with no "entry" folder.
 */
import { bindFields, code } from '../fields';
import { RoleData, ServerWsConfig } from '../records';
import { api, f, mapByText, num, opt, orNull, text } from '../schema';

/**
 * `roleData` can be null as well as missing.
 */
export const entry = {
  EntryLogic: api(
    392,
    [f('token', text), f('groupId', num), f('logicGroupId', num), f('robot', num), f('channel', text)],
    [
      code,
      opt('roleData', orNull(RoleData)),
      opt('isNewRole', num),
      opt('isHistoryRole', num),
      opt('sceneMapId', num),
      opt('sceneChannelId', num),
      opt('serverWsConfig', mapByText(ServerWsConfig)),
    ],
  ),
  LogicBind: api(393, bindFields, [code, opt('systemTime', num)]),
};
