/** What the beginner guide points with, and the battle's buttons as it holds them up. */
import { icon } from '../art/icons';
import { at, box, C, dot, edge } from '../art/shapes';
import { mark } from './marks';
import { onPage } from './picture';

const ringBox = box(-20, -20, 40, 40, 7, 'none', edge(8)) + box(-20, -20, 40, 40, 7, 'none', edge(4, C.yolk));
const ringRound = dot(0, 0, 77, 'none', edge(8)) + dot(0, 0, 77, 'none', edge(4, C.yolk));
const prompt = box(-30, -24, 60, 48, 14, C.enamel, edge(3));

const lid = (name: Parameters<typeof icon>[0]) =>
  dot(0, 0, 45, C.rim, edge(3.5)) + dot(0, 0, 37, C.enamel) + at(0, 0, icon(name, 1.2));

export const guidePictures = onPage('guide', [
  mark('image/form/guide/ring_box', [48, 48], ringBox, { border: 14 }),
  mark('image/form/guide/ring_round', [162, 162], ringRound),
  mark('image/form/guide/prompt', [64, 52], prompt, { border: 20 }),
  mark('texture/form/battle/battle_bag_btn', [96, 96], lid('bag')),
  mark('texture/form/battle/battle_shovel_btn', [96, 96], lid('shovel')),
  mark('texture/form/battle/0x12310051', [96, 96], lid('speed')),
]);
