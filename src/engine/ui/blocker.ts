import { Component, type TouchRole } from '../core/component';
import { register } from '../core/registry';

/** Keeps touches from everything beneath and above its node. */
export class Blocker extends Component {
  override get touchRole(): TouchRole {
    return 'keep';
  }
}

register('Blocker', Blocker);
