import { services } from '..';
import { protoOf } from '../proto';
import { data } from './data';
import { game } from './game';
import { others } from './others';

/** Calls to the hall server that only the operator's back office makes. They are not part of the client. */
const backOffice = { hall: { admin: { data, game } }, ...others };

/** The protocol with all calls, as servers know it. */
export const wholeProto = protoOf(services, backOffice);
