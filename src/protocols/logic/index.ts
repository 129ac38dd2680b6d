import { activity } from './activity';
import { award } from './award';
import { battle } from './battle';
import { card } from './card';
import { collect } from './collect';
import { cookery } from './cookery';
import { entry } from './entry';
import { equip } from './equip';
import { friend } from './friend';
import { fusion } from './fusion';
import { game } from './game';
import { goddess } from './goddess';
import { guild } from './guild';
import { mail } from './mail';
import { map } from './map';
import { notify } from './notify';
import { pet } from './pet';
import { prop } from './prop';
import { rank } from './rank';
import { recall } from './recall';
import { recharge } from './recharge';
import { role } from './role';
import { shop } from './shop';
import { task } from './task';
import { trade } from './trade';
import { train } from './train';

/** The calls and messages of the logic server, which handles nearly everything that a player does. */
export const logic = {
  ...entry,
  activity,
  award,
  battle,
  card,
  collect,
  cookery,
  equip,
  friend,
  fusion,
  game,
  goddess,
  guild,
  mail,
  map,
  notify,
  pet,
  prop,
  rank,
  recall,
  recharge,
  role,
  shop,
  task,
  trade,
  train,
};
