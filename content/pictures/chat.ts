/** The chat with its emoji, the notices over the town, and the friends' table. */
import { food } from '../art/figures';
import { face, type Mood } from '../art/figures/pieces';
import { confetti, counter, glint, large, RIM } from '../art/focal';
import { tab } from '../art/kit';
import { at, box, C, dot, each, edge, flame, flip, ink, line, oval, rod, shape, star } from '../art/shapes';
import { garland } from '../art/street';
import type { PictureSource } from './picture';

/**
 * Joins shapes and figures into the chat's emoji, bubbles, buttons and larger scenes, then names
 * them through `part`. Small pieces are reused: the heart is both an emoji and the teapot's
 * ornament, and the paper cup appears in both scenes with the two guards. Within a scene, later
 * parts cover earlier ones, so the noodle is drawn before the cups that hide its ends.
 */
const heart = shape('M0,17 C-30,-4 -12,-26 0,-9 C12,-26 30,-4 0,17Z', C.chilli, edge());
const bun = (mood: Mood, colour: string) => dot(0, 0, 18, colour, edge()) + at(0, -3, face(0, 0, mood, 14), 1.1);

/**
 * The position gives the file name: the first is `emoji01`. New ones belong at the end, since one
 * put in between would rename those after it.
 */
const EMOJI = [
  bun('smile', C.yolk),
  bun('brave', C.yolk),
  bun('shout', '#FFD98A'),
  bun('sleepy', C.mint),
  bun('hurt', '#A9CBEF'),
  heart,
  star(0, 1, 18, C.yolk, edge()),
  flame(0, 2, 1.15),
];

/**
 * Lies on its side with the wide mouth at x 0 and the narrow bottom at 26. In `gossip` it stands
 * at x 98, so the bottom is at 124 and covers the noodle's start at 122; the flipped one does the
 * same at the other end.
 */
const cup = ink(shape('M0,-14 L26,-9 V9 L0,14Z', C.enamel) + line('M9,-11 V11', 3.5, C.chilli), 2.5);
/**
 * The bubble is 68 x 28 round (0, 0), so `inside` has to be centred there too. Its tail points
 * down to the left, towards the guard who speaks.
 */
const speech = (inside: string) =>
  shape('M-26,-14 h52 q8,0 8,8 v12 q0,8 -8,8 h-38 l-12,9 l2,-9 h-4 q-8,0 -8,-8 v-12 q0,-8 8,-8z', C.enamel, edge(2.5)) +
  inside;
const dots = each([-14, 0, 14], (x) => dot(x, 0, 3.4, C.ink));

/** Two guards speak through paper cups and a noodle. */
// biome-ignore format: one part a line
const gossip =
  rod('M122,66 C160,96 222,92 222,62 C222,42 194,42 196,64 C198,94 262,92 298,62', 3.5, '#FFE2A0') +
  at(62, 99, food('chestnut', RIM), 1.1) + at(98, 66, cup) +
  at(356, 99, flip(food('ice', RIM)), 1.15) + at(322, 62, flip(cup)) +
  at(146, 28, speech(dots), 0.85);

/** The two guards with nothing to say: the noodle hangs slack. */
// biome-ignore format: one part a line
const hush =
  oval(130, 132, 118, 11, C.crust) +
  rod('M92,112 C108,142 152,142 168,112', 3.5, '#FFE2A0') +
  at(56, 130, food('chestnut', { mood: 'sleepy' }), 1.15) + at(84, 112, cup, 0.9) +
  at(204, 130, flip(food('ice', { mood: 'sleepy' })), 1.15) + at(176, 112, flip(cup), 0.9);

// biome-ignore format: one part a line
const teapot = ink(
  rod('M50,-74 C98,-84 98,-22 52,-28', 9, C.porcelain) +
  shape('M-52,-26 C-84,-30 -76,-62 -98,-84 h22 C-64,-72 -66,-60 -52,-60Z', C.enamel) +
  shape('M-36,0 C-84,-30 -66,-98 0,-98 C66,-98 84,-30 36,0Z', C.enamel) +
  shape('M-34,-91 Q0,-126 34,-91Z', C.porcelain) + dot(0, -114, 8, C.chilli), 4,
) + line('M-58,-42 Q0,-26 58,-42', 7, C.porcelain) + at(0, -64, heart, 0.75);

/** Two friends at a pot of tea. */
// biome-ignore format: one part a line
const teaTime =
  garland(-4, -10, 274, -10) +
  confetti([[36, 110], [236, 120], [60, 160], [210, 84]]) + glint(130, 96, 10) + glint(240, 190, 8) +
  each([104, 136, 168], (x, i) => line(`M${x},${196 - (i % 2) * 14} q-12,-14 0,-26 t0,-26`, 6, C.enamel)) +
  counter(340, 270, 558) + oval(138, 346, 84, 10, C.ink, 'opacity=".25"') + at(138, 346, teapot, 1.15) +
  at(70, 476, large(food('zongzi', RIM), 1.4)) + at(200, 476, flip(large(food('xiaolong', RIM), 1.4)));

// biome-ignore format: one part a line
const voice =
  dot(16, 16, 14, C.rim, edge(2)) + shape('M12,9 l11,7 l-11,7z', C.enamel) +
  each([8, 18, 12, 20, 8], (h, i) => line(`M${40 + i * 8},${16 - h / 2} v${h}`, 3, C.rim));

/**
 * Has no dark outline, just the pale colour, and is drawn from the top left corner of its 28 x 32
 * picture.
 */
const microphone = box(8, 2, 12, 18, 6, C.enamel) + line('M3,14 q0,11 11,11 q11,0 11,-11 M14,25 v5', 2.5, C.enamel);

type Size = PictureSource['size'];
/**
 * Without an origin in `more`, a drawing counts from the top left corner, as the level's box at
 * (0, 0) does. `more` is spread last and so wins over the other fields.
 */
const part = (name: string, size: Size, svg: string, more: Partial<PictureSource> = {}): PictureSource => ({
  path: `image/form/chat/${name}`,
  size,
  svg,
  ...more,
});

/**
 * The emoji are drawn round their middle and need the origin [20, 20]. Flipping a tab mirrors it
 * to the left of x 0, so its origin lies near the right edge: 125 of 127 when on, 112 of 114 when
 * off. The bubble and the notice carry a border of 14 and 16, which has to cover their corner
 * radii of 12 and 16.
 */
export const chatPictures: PictureSource[] = [
  ...EMOJI.map((svg, i) => part(`emoji/emoji0${i + 1}`, [40, 40], svg, { origin: [20, 20] })),
  part('gossip', [400, 104], gossip),
  part('head', [66, 66], dot(33, 33, 31, C.rim, edge(2.5)) + dot(33, 33, 27, C.mint)),
  part('level', [36, 18], box(0, 0, 36, 18, 9, C.ink)),
  part('bubble', [44, 44], box(1, 1, 42, 42, 12, '#FFF', edge(2, C.crust)), { border: 14 }),
  part('bubble_tail', [14, 16], shape('M14,3 H2 L11,13 H14Z', '#FFF') + line('M11,3 H2 L11,13', 2, C.crust)),
  part('notice', [44, 34], box(0, 0, 44, 34, 16, C.mint), { border: 16 }),
  part('voice', [76, 32], voice),
  part('microphone', [28, 32], microphone),
  part('tab_on', [127, 62], flip(tab('', { on: true, side: true })), { origin: [125, 2] }),
  part('tab_off', [114, 62], flip(tab('', { side: true })), { origin: [112, 2] }),
  part('tea_time', [270, 558], teaTime),
  part('hush', [260, 150], hush),
];
