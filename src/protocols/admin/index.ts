import { services } from '..';
import { protoOf } from '../proto';
import { data } from './data';
import { game } from './game';
import { others } from './others';

/** The hall's calls that only the back office makes; they stay out of what players load. */
const backOffice = { hall: { admin: { data, game } }, ...others };

/** The whole table, as servers know it. */
export const wholeProto = protoOf(services, backOffice);
