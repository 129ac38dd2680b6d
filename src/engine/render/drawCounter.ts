/*
 * Wraps the context's draw methods so that each counts first and then draws as before; nothing
 * here sets the totals back to zero.
 */
import type { DrawStats } from '../backend';

type Gl = WebGL2RenderingContext | WebGLRenderingContext;

/** Adds every draw call of the context, and its triangles, to `stats`. */
export function countDraws(gl: Gl, stats: DrawStats): void {
  // Six vertices as `TRIANGLES` in 10 copies add 20 triangles, a strip of four adds 2, and lines
  // add only a call.
  const add = (mode: number, vertices: number, copies = 1) => {
    stats.drawCalls++;
    if (mode === gl.TRIANGLES) stats.triangles += (vertices / 3) * copies;
    else if (mode === gl.TRIANGLE_STRIP || mode === gl.TRIANGLE_FAN) stats.triangles += (vertices - 2) * copies;
  };
  // Taken off the context, these need `call(gl, …)`, or the browser refuses them.
  const { drawArrays, drawElements } = gl;
  gl.drawArrays = (mode, first, count) => {
    add(mode, count);
    drawArrays.call(gl, mode, first, count);
  };
  gl.drawElements = (mode, count, type, offset) => {
    add(mode, count);
    drawElements.call(gl, mode, count, type, offset);
  };
  if (!('drawElementsInstanced' in gl)) return;
  const { drawElementsInstanced } = gl;
  gl.drawElementsInstanced = (mode, count, type, offset, copies) => {
    add(mode, count, copies);
    drawElementsInstanced.call(gl, mode, count, type, offset, copies);
  };
}
