import { register } from '../core/registry';
import { Touchable } from './touchable';

/** Keeps touches from everything beneath and above its node. */
export class Blocker extends Touchable {}

register('Blocker', Blocker);
