/** The buttons around the town. The guide announces features with the same pictures. */
import { type IconName, icon } from '../art/icons';
import { at, box, C, dot, edge, FLAT, shape } from '../art/shapes';
import { finger, TOWN_ICONS } from '../art/townIcons';
import { mark } from './marks';
import type { PictureSource } from './picture';

/**
 * Calls the drawing function and wraps its result in a group that carries the outline. Shapes
 * inside inherit that outline unless they set their own, so the functions in TOWN_ICONS need not
 * repeat it.
 */
const own = (name: keyof typeof TOWN_ICONS) => `<g ${edge()}>${TOWN_ICONS[name]()}</g>`;
const common = (name: IconName) => icon(name);

/**
 * Shapes are painted in the order they are joined, so the ink disc has to come first. It sits 3
 * units lower than the rim with the same radius, 30, and shows as a dark crescent below. The face
 * has radius 25, which leaves a ring 5 wide in the rim's colour. The sign moves up by 1 with the
 * disc.
 */
const lid = (sign: string, rim: string) =>
  dot(0, 2, 30, C.ink) + dot(0, -1, 30, rim, edge()) + dot(0, -1, 25, C.enamel, FLAT) + at(0, -1, sign, 0.92);

/**
 * The keys are the ends of picture paths, so renaming one moves its picture. The values are
 * finished SVG strings without a lid; `lids` adds that.
 */
const FEATURES = {
  'bottom/role': common('equip'),
  'bottom/bag': common('bag'),
  'bottom/cookery': common('book'),
  'bottom/scene_icon_3': own('cauldron'),
  'bottom/scene_icon_5': common('task'),
  'bottom/scene_icon_6': own('dumbbell'),
  'bottom/scene_icon_7': common('card'),
  'bottom/scene_icon_8': own('medal'),
  'bottom/scene_icon_9': common('rank'),
  'bottom/scene_icon_31': common('shop'),
  'bottom/scene_icon_32': common('guild'),
  'button/scene_icon_4': own('skewer'),
  'left/chat_1': common('chat'),
  'left/friends_1': common('friend'),
  'left/icon_mobile': own('phone'),
  'left/mail_1': common('mail'),
  'left/setup': common('gear'),
  'top/account': own('pass'),
  'top/activity': common('event'),
  'top/exchange': own('scales'),
  'top/fusion': own('twinPot'),
  'top/opening': own('cracker'),
  'top/opening_rank': own('podium'),
  'top/side_bar': own('sideBar'),
  'top/scene_icon_1': own('fourBuns'),
  'top/scene_icon_2': common('gift'),
  'top/scene_icon_3': own('redPacket'),
  'top/scene_icon_4': own('crown'),
  'icon/login': own('calendar'),
  'icon/privilege': own('ticket'),
  'icon/rank_award': own('rosette'),
  'icon/recall': own('bell'),
  'icon/strategy': own('map'),
  'icon/treasure': common('chest'),
  'icon/trial': own('cleaver'),
  'icon/vote': own('ballot'),
  'icon/war_order': own('token'),
  'icon/scene_icon_22': own('wishBowl'),
  'icon/scene_icon_23': own('wheel'),
  'icon/scene_icon_25': own('mouseChief'),
  'icon/scene_icon_26': own('noodleLoop'),
  'icon/scene_icon_27': own('mirror'),
  'icon/scene_icon_28': own('temple'),
  'icon/scene_icon_38': own('threeStars'),
  'icon/scene_icon_45': own('duel'),
  'icon/scene_icon_47': own('hourglass'),
};

/** Toggles, which unfold more buttons, have a red rim. */
const TOGGLES = { 'toggle/awards': own('steamer'), 'toggle/modes': own('potShield') };

/**
 * For example, 'bottom/bag' becomes texture/form/town/scene/bottom/bag. Features and toggles share
 * this folder, so a key used in both would give two pictures one path.
 */
const lids = (signs: Record<string, string>, rim: string) =>
  Object.entries(signs).map(([name, sign]) => mark(`texture/form/town/scene/${name}`, [64, 68], lid(sign, rim)));

/**
 * Drawn straight with `icon`, because `common` takes no scale. The icon comes last, or the discs
 * would cover it.
 */
const ADVENTURE =
  dot(0, 3, 62, C.ink) +
  dot(0, -2, 61, C.chilli, edge(4)) +
  dot(0, -2, 50, C.yolk, edge(3, C.chilliDark)) +
  at(0, -14, icon('stage', 1.4));

const HEAD_FRAME = dot(0, 2, 45, C.ink) + dot(0, -1, 44, C.rim, edge()) + dot(0, -1, 37, C.mint, edge(2));

/**
 * Shapes are drawn about the middle: the row's plate runs from -30 to 30 and from -39.5 to 39.5,
 * which fills its 60 by 79. The borders, 22 and 20, are larger than the corner radii, 20 and 17,
 * so the round corners lie wholly inside them.
 */
export const townButtonPictures: PictureSource[] = [
  ...lids(FEATURES, C.rim),
  ...lids(TOGGLES, C.chilli),
  mark('image/form/town/adventure', [132, 132], ADVENTURE),
  mark('image/form/town/head_frame', [96, 96], HEAD_FRAME),
  mark('image/form/town/finger', [76, 52], `<g ${edge()}>${finger()}</g>`),
  mark('image/form/town/fold', [20, 24], shape('M5,-8 L-6,0 L5,8Z', C.yolk, edge(2.5))),
  // An unfolded row of buttons lies on a plate, and its toggle is the red grip at the end.
  mark('image/form/town/row', [60, 79], box(-30, -39.5, 60, 79, 20, C.ink, 'opacity=".9"'), { border: 22 }),
  mark('image/form/town/grip', [60, 73], box(-30, -36.5, 60, 73, 17, C.chilliDark), { border: 20 }),
  mark('image/form/town/stick_disk', [200, 200], dot(0, 0, 96, C.enamel, `${edge(4)} opacity=".4"`)),
  mark('image/form/town/stick', [80, 80], dot(0, 0, 36, C.rim, edge()) + dot(0, 0, 26, C.enamel)),
];
