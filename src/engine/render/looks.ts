/**
 * Grey and sketched pictures. The graphics card computes them while it draws: second versions of the pictures would
 * take memory, and a filter would cost an extra pass for each sprite.
 */
import { colorBitGl, compileHighShaderGlProgram, DefaultBatcher, roundPixelsBitGl, type WebGLRenderer } from 'pixi.js';

/** How a picture is drawn. The number travels in the field in which pixi says whether to round pixels (1). */
export const LOOK = { PLAIN: 0, GREY: 2, SKETCH: 3 } as const;
export type Look = (typeof LOOK)[keyof typeof LOOK];

const color = (red: number, green: number, blue: number) => `vec3(${red}., ${green}., ${blue}.) / 255.`;

/** Shader functions for a colour that is not yet multiplied by its opacity. */
const FUNCTIONS = `
  float lightnessOf(vec3 own) {
    return dot(own, vec3(0.3, 0.59, 0.11));
  }
  // A warm grey, since pure grey looks like a hole among the game's colours.
  vec3 greyOf(vec3 own) {
    return mix(vec3(lightnessOf(own)), ${color(227, 191, 138)}, 0.34);
  }
  // Dark outlines become brown lines, and all else becomes light paper, with soft edges between.
  vec3 sketchOf(vec3 own) {
    float lightness = lightnessOf(own);
    vec3 paper = mix(${color(240, 208, 155)}, ${color(255, 243, 220)}, lightness);
    return mix(${color(184, 139, 84)}, paper, clamp((lightness * 255. - 45.) / 55., 0., 1.));
  }`;

/** Reads the texture with the number `vTextureId`. Shaders allow no variable as an index, so each has its `if`. */
function sample(textures: number): string {
  const choices = Array.from({ length: textures }, (_, i) => {
    return `${i < textures - 1 ? `if (vTextureId < ${i}.5) ` : ''}outColor = texture(uTextures[${i}], vUV);`;
  });
  return choices.join('\nelse ');
}

function makeBit(textures: number) {
  return {
    name: 'texture-and-look',
    vertex: {
      header: `
        in vec2 aTextureIdAndRound;
        out float vTextureId;
        out float vLook;`,
      main: `
        vTextureId = aTextureIdAndRound.y;
        vLook = aTextureIdAndRound.x;`,
      end: `
        if (aTextureIdAndRound.x == 1.) gl_Position.xy = roundPixels(gl_Position.xy, uResolution);`,
    },
    fragment: {
      header: `
        in float vTextureId;
        in float vLook;
        uniform sampler2D uTextures[${textures}];
        ${FUNCTIONS}`,
      main: `
        ${sample(textures)}
        if (vLook > 1.5 && outColor.a > 0.) {
          vec3 own = outColor.rgb / outColor.a;
          outColor.rgb = (vLook < 2.5 ? greyOf(own) : sketchOf(own)) * outColor.a;
        }`,
    },
  };
}

/** Adds the looks to the shader that all batches share. Call this before the first frame. */
export function teachLooks(renderer: WebGLRenderer): void {
  const maxTextures = renderer.limits.maxBatchableTextures;
  const bits = [colorBitGl, makeBit(maxTextures), roundPixelsBitGl];
  new DefaultBatcher({ maxTextures }).shader.glProgram = compileHighShaderGlProgram({ name: 'batch', bits });
}
