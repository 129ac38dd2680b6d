import { Component } from '../core/component';
import { type LayerShift, setLayerShift } from '../core/layers';
import { register } from '../core/registry';
import { view } from '../view';

/** Moves all that is drawn on its layers, so that the camera's own position comes to the middle of the screen. */
export class Camera extends Component implements LayerShift {
  layers: readonly number[] = [1, 2, 3];

  get shiftX(): number {
    return view.width / 2 - this.node.worldPosition.x;
  }

  get shiftY(): number {
    return view.height / 2 - this.node.worldPosition.y;
  }

  override onEnable(): void {
    for (const layer of this.layers) setLayerShift(layer, this);
  }

  override onDisable(): void {
    for (const layer of this.layers) setLayerShift(layer, null);
  }
}

register('Camera', Camera);
