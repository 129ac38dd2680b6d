/** Small signs that screens ask for by number: ranks, kinds, levels, marks on cells. */
import {
  CARD_RAND_ATTR,
  CARD_SKILL_TYPE,
  CARD_UPGRADE_TYPE,
  DIST_MONTH_CARD_LEVEL,
  EQUIP_ATTR_TYPE,
  MAP_TYPE,
  ROLE_PRIVILEGE_TYPE,
  TASK_TYPE,
  WISH_TYPE,
} from '../../src/define';
import { type IconName, icon } from '../art/icons';
import { button, feature, plate } from '../art/kit';
import {
  at,
  box,
  C,
  dot,
  each,
  edge,
  flame,
  GRADES,
  label,
  light,
  line,
  mix,
  oval,
  shape,
  star,
  times,
} from '../art/shapes';
import { pvpLevelInfos, vipInfos } from '../tables/role';
import { BATTLE, CELLS, MARKS, type PictureSource } from './picture';

type Size = readonly [width: number, height: number];
const mark = (path: string, [width, height]: Size, svg: string, more: Partial<PictureSource> = {}): PictureSource => ({
  path,
  size: [width, height],
  origin: [width / 2, height / 2],
  svg,
  page: MARKS,
  ...more,
});
/** One picture for each entry of a table, named by its key. */
const series = <T>(folder: string, table: Record<string, T>, size: Size, draw: (value: T, key: string) => string) =>
  Object.entries(table).map(([key, value]) => mark(`image/form/${folder}${key}`, size, draw(value, key)));
const numbered = <T>(values: readonly T[], first = 1) =>
  Object.fromEntries(values.map((value, i) => [i + first, value]));

const small = (name: IconName) => icon(name, 0.72);
const lid = (name: IconName) => feature(name, '', { size: 58 });
const shield = (colour: string) => shape('M-20,-22 Q0,-30 20,-22 V2 Q18,18 0,26 Q-18,18 -20,2Z', colour, edge());
const digit = (text: string | number, size = 22) => label(text, 0, 0, { size, fill: C.enamel, outline: C.ink });

// ---------------------------------------------------------------- marks on cells
/** A turned corner of paper: bound things have a knot, lent ones an hourglass. */
const knot = dot(0, 0, 9, C.rim, edge(2)) + line('M-4,-3 q4,6 8,0 M-4,4 q4,-6 8,0', 2.2, C.enamel);
const hourglass = dot(0, 0, 9, C.yolk, edge(2)) + shape('M-4,-5 H4 L-4,5 H4Z', C.enamel, edge(1.6));
const worn = box(-15, -8, 30, 16, 8, C.scallion, edge(2)) + line('M-6,0 l4,4 L6,-4', 3, '#FFF');
const socket = dot(0, 0, 6.5, '#5F5146', edge(2));
const gemSocket = dot(0, 0, 6.5, '#5BB7D8', edge(2)) + dot(-2, -2, 1.8, '#FFF');
const frame = (width: number, height: number) =>
  box(-width / 2 + 4, -height / 2 + 4, width - 8, height - 8, 13, 'none', edge(5, C.yolk));
const CARD: Size = [118, 72];
const cardBox = (fill: string, more = '') => box(-58, -35, 116, 70, 12, fill, more);
const rays = each(['10,-6 36,-6', '52,-6 78,-6', '96,-6 128,-6', '130,26 130,60', '-20,24 -20,54'], (ends) =>
  shape(`M42,74 L${ends.replace(' ', ' L')}Z`, '#FFF', 'opacity=".35"'),
);
const ground =
  cardBox('#CDB58F', edge(2.5)) +
  `<clipPath id="card">${box(-55, -32, 110, 64, 9, C.ink)}</clipPath>` +
  `<g clip-path="url(#card)">${box(-55, -32, 110, 64, 0, '#F6E4C2')}${at(-59, -36, rays)}</g>`;
const corner = (colour: string) =>
  cardBox('none', edge(3.5, colour)) +
  shape('M58,-34 v26 L30,-35 h16 q12,0 12,12z', colour, edge(2)) +
  star(48, -25, 6, '#FFF', edge(1.4));

const cellMarks = [
  mark('image/form/card/battle_bg_grid_bg', CARD, ground, { page: CELLS }),
  ...series('card/transfer_', numbered([C.porcelain, C.taro, '#F09A1E', C.chilli]), CARD, corner),
  ...['card', 'base'].flatMap((folder) => [
    mark(`image/form/${folder}/bind`, [22, 22], knot, { page: CELLS }),
    mark(`image/form/${folder}/taste`, [22, 22], hourglass, { page: CELLS }),
  ]),
  mark('image/form/card/lock', [24, 28], icon('lock', 0.72), { page: CELLS }),
  mark('image/form/card/mask', CARD, cardBox(C.ink, 'opacity=".6"'), { page: CELLS }),
  mark('image/form/card/battle_select_mask', CARD, cardBox(C.ink), { page: CELLS }),
  mark(
    'image/form/card/battle_select',
    [44, 44],
    dot(0, 0, 17, C.scallion, edge()) + line('M-8,0 l6,6 L8,-6', 5, '#FFF'),
    { page: CELLS },
  ),
  mark('image/form/card/special_effect_light', [130, 84], frame(130, 84), { page: CELLS }),
  mark('image/form/prop/special_effect_light2', [84, 84], frame(84, 84), { page: CELLS }),
  mark('image/form/base/kong1', [16, 16], socket, { page: CELLS }),
  mark('image/form/base/kong2', [16, 16], gemSocket, { page: CELLS }),
  mark('image/form/base/equip', [34, 20], worn, { page: CELLS }),
  mark('image/form/base/tip', [22, 22], dot(0, 0, 9, C.chilli, edge(2.5, C.enamel))),
];

// ---------------------------------------------------------------- kinds and levels
const UPGRADES: Partial<Record<CARD_UPGRADE_TYPE, IconName>> = {
  [CARD_UPGRADE_TYPE.NONE]: 'card',
  [CARD_UPGRADE_TYPE.ATTACK_POWER]: 'stage',
  [CARD_UPGRADE_TYPE.COOLING_SPEED]: 'speed',
  [CARD_UPGRADE_TYPE.STRENGTH]: 'equip',
  [CARD_UPGRADE_TYPE.PRODUCTION_SPEED]: 'fire',
  [CARD_UPGRADE_TYPE.ATTACK_SPEED]: 'chilli',
};
const SKILLS: Partial<Record<CARD_SKILL_TYPE, IconName>> = {
  [CARD_SKILL_TYPE.NONE]: 'book',
  [CARD_SKILL_TYPE.COOLING]: 'speed',
  [CARD_SKILL_TYPE.HIGH_PRODUCTION]: 'fire',
  [CARD_SKILL_TYPE.STRONG_ATTACK]: 'stage',
  [CARD_SKILL_TYPE.ATTACK_SPEED]: 'chilli',
};
const MAPS: Partial<Record<MAP_TYPE, [icon: IconName, colour: string]>> = {
  [MAP_TYPE.BASE]: ['stage', C.rim],
  [MAP_TYPE.ELITE]: ['rank', C.yolk],
  [MAP_TYPE.DEMONIC]: ['coin', C.porcelain],
  [MAP_TYPE.NIGHTMARE]: ['cat', C.taro],
  [MAP_TYPE.HELL]: ['chilli', C.chilli],
};
const TASKS: Partial<Record<TASK_TYPE, IconName>> = {
  [TASK_TYPE.DEVELOP]: 'book',
  [TASK_TYPE.CHALLENGE]: 'stage',
  [TASK_TYPE.WEEKLY]: 'event',
  [TASK_TYPE.ACTIVE]: 'fire',
  [TASK_TYPE.ACHIEVE]: 'rank',
};
const PRIVILEGES: Partial<Record<ROLE_PRIVILEGE_TYPE, IconName>> = {
  [ROLE_PRIVILEGE_TYPE.DOUBLE_DROP]: 'chest',
  [ROLE_PRIVILEGE_TYPE.DOUBLE_EXP]: 'book',
  [ROLE_PRIVILEGE_TYPE.BATTLE_SPEED]: 'speed',
  [ROLE_PRIVILEGE_TYPE.BATTLE_COIN]: 'coin',
  [ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT]: 'shop',
};
/** Card talents by their tens: seeds, attack, defence, fire and the rare ones. */
const TALENTS: readonly IconName[] = ['clover', 'stage', 'equip', 'fire', 'anise'];
const upTo = (count: number, first = 1) => Array.from({ length: count }, (_, i) => i + first);
const values = (table: object) => Object.values(table).filter((value): value is number => typeof value === 'number');
const talents = Object.fromEntries(
  values(CARD_RAND_ATTR)
    .filter((id) => id > 0 && id < 200)
    .map((id) => [id, TALENTS[Math.floor(id / 10)] ?? 'anise']),
);
const EQUIP_ATTRS: readonly IconName[] = [
  'fire',
  'stage',
  'equip',
  'book',
  'chest',
  'coin',
  'fire',
  'cat',
  'event',
  'rank',
  'clover',
  'garlic',
];
const equipAttrs = Object.fromEntries([
  ...values(EQUIP_ATTR_TYPE).map((id) => [id, EQUIP_ATTRS[id] ?? 'stage']),
  ...upTo(12, 0).map((i) => [201 + i, (['equip', 'stage', 'coin', 'book', 'chest', 'fire'] as const)[i] ?? 'clover']),
]);
const onPlate = (name: IconName) => box(-27, -16, 54, 32, 16, C.ink, 'opacity=".82"') + icon(name, 0.6);
const SLOTS: readonly IconName[] = ['stage', 'equip', 'shovel', 'event', 'fire', 'gem', 'rank', 'coin', 'book'];

/** Gold, silver and copper ladles. */
const medal = (colour: string, place: string) =>
  shape('M-14,-22 H14 L7,0 H-7Z', C.rim, edge()) +
  dot(0, 6, 16, colour, edge()) +
  dot(0, 6, 11, light(colour), edge(2)) +
  at(0, 6, digit(place, 18));
const vip = (level: number) => {
  const colour = GRADES[Math.min(5, Math.floor(level / 3))]!;
  return (
    box(-26, -11, 52, 22, 11, colour, edge(2.4)) +
    star(-15, -0.5, 7.5, C.enamel, edge(1.6)) +
    at(9, 0, digit(level, 16))
  );
};
const arena = (level: number) =>
  shield(GRADES[Math.min(5, level - 1)]!) +
  times(Math.min(3, level), (i) => star((i - (Math.min(3, level) - 1) / 2) * 11, -12, 5, C.enamel, edge(1.4))) +
  flame(0, 8, 0.75);
const wheel = (colour: string) => {
  const sector = (i: number) => {
    const [a, b] = [(i * Math.PI) / 3, ((i + 1) * Math.PI) / 3].map(
      (turn) => `${(200 * Math.sin(turn)).toFixed(1)},${(-200 * Math.cos(turn)).toFixed(1)}`,
    );
    return shape(`M0,0 L${a} A200,200 0 0 1 ${b}Z`, i % 2 ? C.dough : mix(colour, C.enamel, 0.55), edge(4));
  };
  const stud = (i: number) =>
    dot(207 * Math.sin((i * Math.PI) / 6), -207 * Math.cos((i * Math.PI) / 6), 6, C.yolk, edge(2.4));
  return (
    dot(0, 0, 216, colour, edge(4)) +
    times(6, sector) +
    times(12, stud) +
    dot(0, 0, 40, colour, edge(4)) +
    flame(0, 2, 1.6)
  );
};

const kindMarks = [
  ...series('card/card_upgrade_type_', UPGRADES as Record<string, IconName>, [38, 38], small),
  ...series('card/card_skill_type_', SKILLS as Record<string, IconName>, [38, 38], small),
  ...series(
    'chapter/map_type_',
    MAPS as Record<string, [IconName, string]>,
    [50, 48],
    ([, colour]) => dot(0, 2, 21, C.ink) + dot(0, 0, 20, colour, edge()) + dot(0, 0, 13.5, C.enamel),
  ),
  ...series(
    'chapter/model_',
    MAPS as Record<string, [IconName, string]>,
    [48, 52],
    ([name, colour]) => shield(colour) + icon(name, 0.62),
  ),
  ...series('chapter/', numbered(upTo(10)), [26, 26], (index) => label(index, 0, 0, { size: 20, fill: C.ink })),
  mark('image/form/chapter/select', [84, 64], oval(0, 0, 37, 27, 'none', edge(6, C.yolk))),
  mark('image/form/chapter/small_star', [26, 26], star(0, 1, 10, C.yolk)),
  mark('image/form/chapter/small_star_bg', [26, 26], star(0, 1, 10, '#8A7A66')),
  ...series('task/task_type_', TASKS as Record<string, IconName>, [50, 50], (name) => icon(name)),
  ...series('privilege/privilege_', PRIVILEGES as Record<string, IconName>, [64, 68], lid),
  ...series('attr/', talents, [58, 36], onPlate),
  ...series('role/rand_attr_', equipAttrs, [38, 38], small),
  ...series('role/grid_name_', numbered(SLOTS, 0), [50, 50], (name) => `<g opacity=".3">${icon(name)}</g>`),
  ...series(
    'role/vip_',
    Object.fromEntries(Object.keys(vipInfos).map((level) => [level, Number(level)])),
    [56, 26],
    vip,
  ),
  mark('image/form/role/equip_bg', [77, 77], box(-36, -36, 72, 72, 13, '#F3DFBA', edge(2.5, C.crust)), { border: 18 }),
  ...series('rank/rank_', numbered(['#FFC74A', '#C6D0D4', '#D98A5A']), [44, 52], medal),
  ...series(
    'match/icon',
    Object.fromEntries(Object.keys(pvpLevelInfos).map((level) => [level, Number(level)])),
    [48, 60],
    arena,
  ),
  ...series(
    'award/round',
    { [WISH_TYPE.GENERAL]: C.rim, [WISH_TYPE.HIGH]: C.porcelain, [WISH_TYPE.DEVOUT]: C.chilli },
    [440, 440],
    wheel,
  ).map((source) => ({ ...source, page: undefined })),
  mark('image/title/0x15100001', [150, 30], at(-75, -15, plate(150, 30, 14)), { border: 14 }),
];

// ---------------------------------------------------------------- what money buys, and what deeds earn
/** These pictures carry their price. */
const priced = (yuan: number) => at(-75, -25, button(`￥${yuan}`));
const CARD_COLOURS = [C.scallion, C.porcelain, C.taro, '#F09A1E'];
const monthCards = Object.values(DIST_MONTH_CARD_LEVEL).flatMap(({ monthLevel, rechargeRmb }, i) => {
  const colour = CARD_COLOURS[i]!;
  const pale = mix(colour, C.enamel, 0.75);
  const card =
    box(-37, -27, 74, 54, 9, colour, edge()) + box(-31, -21, 62, 14, 5, C.enamel, edge(2)) + flame(0, 10, 0.9);
  const picture = (part: string, size: Size, svg: string, border?: number) =>
    mark(`image/form/shop/month_card_${part}${monthLevel}`, size, svg, { border });
  return [
    picture('', [80, 60], card),
    picture('bg_', [64, 64], box(-30, -30, 60, 60, 14, pale, edge(2.5, colour)), 20),
    picture('top_', [64, 44], box(-30, -20, 60, 40, 12, colour, edge()), 16),
    picture('btn_', [154, 58], priced(rechargeRmb)),
    picture('reward_', [80, 60], box(-37, -27, 74, 54, 9, pale, edge(2.5, colour)) + icon('gift', 0.9)),
  ];
});
const FIRST_RECHARGES = [6, 12, 30];
const DAYS = 7;

/** The client knows the kinds of achievements by these names. */
const BADGES: Record<string, IconName> = {
  chengzhang: 'book',
  juese: 'friend',
  jingji: 'stage',
  gonghui: 'guild',
  zonghe: 'rank',
};
const ACHIEVE_LEVELS = 3;
const stars = (level: number, y: number, r: number, fill: string) =>
  times(level, (i) => star((i - (level - 1) / 2) * r * 2.1, y, r, fill, edge(1.6)));
const badge = (name: IconName, level: number) =>
  shape('M-22,-34 H22 L12,4 H-12Z', C.rim, edge()) +
  dot(0, 12, 28, GRADES[level + 1]!, edge(4)) +
  dot(0, 12, 20, C.enamel, edge(2.5)) +
  at(0, 12, icon(name, 0.6)) +
  stars(level, 40, 6.5, C.yolk);
const badges = Object.entries(BADGES).flatMap(([kind, name]) =>
  upTo(ACHIEVE_LEVELS).map((level) => mark(`image/form/achieve/badge/${kind}${level}`, [72, 100], badge(name, level))),
);

const rewardMarks = [
  ...monthCards,
  ...FIRST_RECHARGES.map((yuan) => mark(`image/form/recharge/recharge_button_${yuan}`, [154, 58], priced(yuan))),
  ...series(
    'recharge/recharge_day_',
    numbered(upTo(DAYS)),
    [90, 34],
    (day) => box(-43, -15, 86, 30, 12, C.chilli, edge(2.5)) + label(`第${day}天`, 0, 0, { size: 18, fill: C.enamel }),
  ),
  mark(
    'image/form/recharge/ingot',
    [80, 64],
    at(-14, 6, icon('ingot', 1.1)) + at(16, 8, icon('ingot', 1.1)) + at(1, -8, icon('ingot', 1.2)),
  ),
  ...badges,
  ...series(
    'achieve/achieveLevel',
    numbered(upTo(ACHIEVE_LEVELS)),
    [48, 60],
    (level) => shield(GRADES[level + 1]!) + stars(level, -4, 6, C.enamel),
  ),
];

// ---------------------------------------------------------------- battlefield
const fog = each(
  [
    [-22, -12, 26],
    [14, -18, 28],
    [24, 12, 27],
    [-14, 16, 28],
    [0, 0, 30],
  ],
  ([x, y, r]) => dot(x, y, r, '#C9D3DC'),
);
const battleMarks = [
  mark(
    'image/form/battle/map_grid',
    [70, 70],
    box(-33, -33, 66, 66, 9, C.yolk, 'opacity=".35"') + box(-32, -32, 64, 64, 9, 'none', edge(4, C.yolk)),
    { page: BATTLE },
  ),
  mark('image/form/battle/mask', [68, 68], box(-34, -34, 68, 68, 12, C.ink, 'opacity=".6"'), { page: BATTLE }),
  mark('image/form/battle/time_progress', [12, 6], box(-6, -3, 12, 6, 2, '#FFF'), { page: BATTLE, border: 2 }),
  mark('image/form/battle/wu', [104, 96], `<g opacity=".9">${fog}</g>`, { page: BATTLE }),
];

// ---------------------------------------------------------------- buttons of the town and the battle
const TOWN_BUTTONS: Record<string, IconName> = {
  'bottom/scene_icon_3': 'sauce',
  'bottom/scene_icon_31': 'shop',
  'bottom/scene_icon_32': 'guild',
  'bottom/scene_icon_5': 'task',
  'bottom/scene_icon_6': 'book',
  'bottom/scene_icon_7': 'card',
  'bottom/scene_icon_8': 'rank',
  'bottom/scene_icon_9': 'rank',
  'button/scene_icon_4': 'friend',
  'icon/scene_icon_22': 'garlic',
  'icon/scene_icon_23': 'event',
  'icon/scene_icon_25': 'stage',
  'icon/scene_icon_26': 'auto',
  'icon/scene_icon_27': 'gem',
  'icon/scene_icon_28': 'clover',
  'icon/scene_icon_38': 'chest',
  'icon/scene_icon_45': 'stage',
  'icon/scene_icon_47': 'event',
  'left/chat_1': 'chat',
  'left/friends_1': 'friend',
  'left/icon_mobile': 'lock',
  'left/mail_1': 'mail',
  'top/scene_icon_1': 'friend',
  'top/scene_icon_2': 'gift',
  'top/scene_icon_3': 'bag',
  'top/scene_icon_4': 'rank',
};
const BATTLE_BUTTONS: Record<string, IconName> = {
  '0x12310051': 'speed',
  battle_bag_btn: 'bag',
  battle_shovel_btn: 'shovel',
};
const lids = (folder: string, table: Record<string, IconName>) =>
  Object.entries(table).map(([name, picture]) => mark(`texture/form/${folder}/${name}`, [64, 68], lid(picture)));

export const markPictures: PictureSource[] = [
  ...cellMarks,
  ...kindMarks,
  ...rewardMarks,
  ...battleMarks,
  ...lids('town/scene', TOWN_BUTTONS),
  ...lids('battle', BATTLE_BUTTONS),
];
