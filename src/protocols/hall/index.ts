import { admin } from './admin';
import { auth } from './auth';
import { config } from './config';
import { map } from './map';
import { recharge } from './recharge';
import { web } from './web';

/** The calls that the client makes to the hall server: accounts, game tables, the editors' data and payments. */
export const hall = { admin, auth, config, map, recharge, web };
