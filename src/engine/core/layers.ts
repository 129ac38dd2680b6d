/** How far a camera moves what is drawn on its layer, in world units. */
export interface LayerShift {
  readonly shiftX: number;
  readonly shiftY: number;
}

const shifts: (LayerShift | undefined)[] = [];

/** Cameras sign in here for each of their layers, and off with null. */
export function setLayerShift(layer: number, shift: LayerShift | null): void {
  shifts[layer] = shift ?? undefined;
}

export function shiftXOf(layer: number): number {
  return shifts[layer]?.shiftX ?? 0;
}

export function shiftYOf(layer: number): number {
  return shifts[layer]?.shiftY ?? 0;
}
