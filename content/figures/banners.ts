/** The ribbons that name a gem's skill across the battlefield. */
import { DIST_EQUIP_GEM_EFFECT } from '../../src/define/client';
import { ribbon } from '../art/kit';
import { type GemName, gemIcon } from '../art/props';
import { at } from '../art/shapes';
import { gemID } from '../tables/propIDs';
import type { FigureSource } from './figure';
import { type Motion, through } from './motions';

const TITLES: [GemName, string][] = [
  ['fireGem', '燎原之火'],
  ['starGem', '摘星在手'],
  ['catGem', '灶猫出洞'],
];

const flight = through([0, 420], [0.25, 130], [0.8, 110], [1, -120]);
const growth = through([0, 0.6], [0.2, 1.45], [0.3, 1.3]);
const presence = through([0, 0], [0.15, 1], [0.8, 1], [1, 0]);

/** The banner comes in from the right, stays to be read, and flies on. */
const flyBy: Motion = {
  frames: 20,
  pose: (t) => ({ figure: { x: flight(t), y: 150, scaleX: growth(t), scaleY: growth(t), alpha: presence(t) } }),
};

export const gemBanners = TITLES.map(
  ([gem, title]): FigureSource => ({
    path: `skills/${DIST_EQUIP_GEM_EFFECT[gemID(gem, 0)]}`,
    parts: { body: at(0, -34, ribbon(title) + at(0, -50, gemIcon(gem, 1))) },
    reach: [160, 130],
    motions: { IDLE1: flyBy },
  }),
);
