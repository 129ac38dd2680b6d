import type { MODEL_TYPE } from '../../src/define';
import { fixed } from '../../src/define/fixed';
import { PARTS, type Part } from '../art/figures';
import type { BoneName, Motion } from './motions';

/** A figure of moving parts. The build turns it into "spine/{path}/root", with one picture that holds all parts. */
export interface FigureSource {
  path: string;
  /** The SVG of each part, drawn with the figure's feet on (0, 0). */
  parts: Partial<Record<BoneName, string>>;
  /** The points around which bones turn, with y upwards. Bones that aren't listed turn around (0, 0). */
  joints?: Partial<Record<BoneName, readonly [x: number, y: number]>>;
  looksLeft?: boolean;
  /** How far the parts reach to the sides and up, if that is more than 80 and 130. */
  reach?: readonly [side: number, top: number];
  motions: Record<string, Motion>;
  /** Figures with the same page name share one picture, so that a crowd of them draws in few calls. */
  page?: string;
}

export const pathOf = (type: MODEL_TYPE, id: string) => `${fixed.distModelResourceDir[type]}/${id}`;
export const onPage = (page: string, figures: FigureSource[]) => figures.map((figure) => ({ ...figure, page }));

/** Every bone with the bone that carries it. The carrying bone comes first. */
export const BONES: readonly (readonly [name: BoneName, parent: BoneName | null])[] = [
  ['shadow', null],
  ['figure', null],
  ['leg1', 'figure'],
  ['leg2', 'figure'],
  ['body', 'figure'],
  ['back', 'body'],
  ['face', 'body'],
  ['hat', 'face'],
  ['tool', 'body'],
  ['arms', 'body'],
  ['puff', null],
];

/** Draws each part of a figure alone. */
export const partsOf = (draw: (only: readonly Part[]) => string): FigureSource['parts'] =>
  Object.fromEntries(PARTS.map((part) => [part, draw([part])]).filter(([, svg]) => svg!.includes('data-part')));
