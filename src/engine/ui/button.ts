import { register } from '../core/registry';
import { Touchable } from './touchable';

/** Raises "click" on its node. */
export class Button extends Touchable {
  /** A button that is not still takes the touch, so that nothing beneath gets it. */
  interactable = true;
}

register('Button', Button);
