/**
 * What follows from the player's own calls, call by call, and how he learns of it. The files are named like those of the
 * protocol. `BaseClient` applies the rows.
 */
import type { GAME_CODE } from '../../define';
import type { ApiRoute } from '../../protocols';
import type { CallResult } from '../rpc/frames';
import { activity } from './activity';
import { award } from './award';
import { battle } from './battle';
import { card } from './card';
import type { Consequences } from './consequence';
import { cookery } from './cookery';
import { equip } from './equip';
import { friend } from './friend';
import { fusion } from './fusion';
import { game } from './game';
import { goddess } from './goddess';
import { guild } from './guild';
import { mail } from './mail';
import { prop } from './prop';
import { recall } from './recall';
import { role } from './role';
import { shop } from './shop';
import { task } from './task';
import { team } from './team';
import { trade } from './trade';
import { train } from './train';

export type { Consequence } from './consequence';

const logic = {
  ...{ activity, award, battle, card, cookery, equip, friend, fusion, game, goddess, guild },
  ...{ mail, prop, recall, role, shop, task, trade, train },
};

const rowsOf = (area: string, rows: object) =>
  Object.entries(rows).map(([name, row]: [string, unknown]) => [`logic/${area}/${name}`, row]);

export const consequences: Consequences = {
  ...Object.fromEntries(Object.entries(logic).flatMap(([area, rows]) => rowsOf(area, rows))),
  ...team,
};

/** Whether a refusal says that what the player wants is so already. */
export const isDoneBefore = (route: ApiRoute, result: CallResult<object>): boolean =>
  result.isSucc && (consequences[route]?.doneBefore?.includes((result.res as { code: GAME_CODE }).code) ?? false);
