/** Collision boxes, and the line of text in which a box can be copied from model to model. */
import type { BoxColliderData } from '../../../protocols/records';
import { readNumber } from '../kit/numbers';

/** `ModelPreview.outline` uses the same numbers. */
export enum BOX_KIND {
  DEFENSE = 0,
  ATTACK = 1,
}

export const BOX_TEXTS = {
  [BOX_KIND.DEFENSE]: { none: '不检测防御碰撞', exists: '防御碰撞框已经存在', question: '是否删除当前防御碰撞框配置?' },
  [BOX_KIND.ATTACK]: { none: '不检测攻击碰撞', exists: '攻击碰撞框已经存在', question: '是否删除当前攻击碰撞框配置?' },
};

export const boxRowText = (kind: BOX_KIND, isThere: unknown): string => (isThere ? '点击查看' : BOX_TEXTS[kind].none);

const origin = () => ({ x: 0, y: 0, z: 0 });
export const newBox = (): BoxColliderData => ({ center: origin(), bottom: origin(), top: origin(), isCollider: 1 });

/** The six numbers of a box, in the order of its line of text. */
export const COORDINATES = (['x', 'y', 'z'] as const).flatMap((axis) =>
  (['bottom', 'top'] as const).map((corner) => ({ corner, axis })),
);

export const lineOf = (box: BoxColliderData): string =>
  COORDINATES.map(({ corner, axis }) => box[corner][axis]).join('|');

/** Reads a box from its line of text. If one of the six numbers isn't valid, it changes nothing and returns false. */
export function takeLine(box: BoxColliderData, line: string): boolean {
  const numbers = line.split('|').map((part) => readNumber(part));
  if (numbers.length !== COORDINATES.length || numbers.includes(null)) return false;
  for (const [i, { corner, axis }] of COORDINATES.entries()) box[corner][axis] = numbers[i]!;
  return true;
}
