import type { TextureSource, WebGLRenderer } from 'pixi.js';
import { render } from '../core/loop';

/** While batching is switched off, every change of texture begins another draw call. */
export function obeyBatchSwitch({ renderPipes: { batch } }: WebGLRenderer): void {
  const { addToBatch } = batch;
  let last: TextureSource | null = null;
  batch.addToBatch = (element, instructions) => {
    const { source } = element.texture;
    if (!render.batching && source !== last) batch.break(instructions);
    last = source;
    addToBatch.call(batch, element, instructions);
  };
}
