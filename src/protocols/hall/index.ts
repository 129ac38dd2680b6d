import { admin } from './admin';
import { auth } from './auth';
import { config } from './config';
import { map } from './map';
import { recharge } from './recharge';
import { web } from './web';

/** The hall, as far as the client asks it: accounts, configuration, editors and payments. */
export const hall = { admin, auth, config, map, recharge, web };
