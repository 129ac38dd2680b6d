/*
 * Builds the paths of skeleton resources from a model's type and name.
 */
import { MODEL_TYPE } from '../../define';
import { fixed } from '../../define/fixed';

export function figurePath(modelType: MODEL_TYPE, name: string): string {
  const folder = fixed.distModelResourceDir[modelType];
  // Without this check, a missing folder would yield a path with `undefined` in it.
  if (!folder) throw new Error(`Models of the type ${modelType}, such as ${name}, have no folder.`);
  return `spine/${folder}/${name}/root`;
}

export const scenePath = (name: string) => figurePath(MODEL_TYPE.SCENE, name);
