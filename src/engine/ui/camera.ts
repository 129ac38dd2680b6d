import { Component } from '../core/component';
import { register } from '../core/registry';

/** Moves what is drawn on its layers, so that its own position comes to the middle of the screen. */
export class Camera extends Component {
  layers: readonly number[] = [1, 2, 3];
}

register('Camera', Camera);
