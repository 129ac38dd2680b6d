/** How far a camera moves what is drawn on its layer, in world units. */
export interface LayerShift {
  readonly shiftX: number;
  readonly shiftY: number;
}

const shifts: (LayerShift | undefined)[] = [];

/** Called by cameras for each of their layers; null when the camera is disabled. */
export function setLayerShift(layer: number, shift: LayerShift | null): void {
  shifts[layer] = shift ?? undefined;
}

export function shiftXOf(layer: number): number {
  return shifts[layer]?.shiftX ?? 0;
}

export function shiftYOf(layer: number): number {
  return shifts[layer]?.shiftY ?? 0;
}
