import { Component, type TouchRole } from '../core/component';
import { register } from '../core/registry';

/** Keeps touches on its node from all that lies behind it, and from the node's parents. */
export class Blocker extends Component {
  override get touchRole(): TouchRole {
    return 'keep';
  }
}

register('Blocker', Blocker);
