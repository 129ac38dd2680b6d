/** The model id of every figure and thing of a battle. Pictures, animations, battle data and tables go by these ids. */
import { EQUIP_POS_TYPE, MODEL_TYPE } from '../src/define';
import { FOOD_LOOKS, type FOODS, type HIGHER, MICE } from './art/figures';

export type FoodName = keyof typeof FOODS;
export type MouseName = keyof typeof MICE;

/** How ids begin: 0x1111 makes fire, 0x1112 explodes, 0x1113 shoots, 0x1114 blocks, 0x1115 throws, 0x1119 helps. */
export const FOOD_IDS: Record<FoodName, string> = {
  stove: '0x11110014',
  xiaolong: '0x11130014',
  mooncake: '0x11140014',
  chestnut: '0x11120034',
  saucer: '0x11190010',
  teapot: '0x11190020',
  zongzi: '0x11150010',
  pepper: '0x11190030',
  flourBag: '0x111300d0',
  ice: '0x11130050',
  bun: '0x11150020',
  tofu: '0x111300a0',
  egg: '0x11130020',
  hotpot: '0x11190141',
  steamer: '0x11140020',
  tangyuan: '0x11130030',
  lemon: '0x11190040',
  ricecake: '0x11190050',
  wonton: '0x11370025',
  anise: '0x11130070',
  noodle: '0x11120040',
  shrimp: '0x11130080',
};

export interface HigherForm {
  base: FoodName;
  look: keyof typeof HIGHER;
  modelID: string;
  desc: string;
}
/** The higher forms that foods can be transferred to, in order. */
export const HIGHER_FORMS: readonly HigherForm[] = [
  {
    base: 'xiaolong',
    look: 'crabXiaolong',
    modelID: '0x1113001e',
    desc: '馅里添了蟹粉，三兄弟有了力气，弹弓拉得更快。',
  },
  {
    base: 'xiaolong',
    look: 'soupXiaolong',
    modelID: '0x1113001f',
    desc: '一肚子金汤，坐镇一条线，是小笼包里的头一号。',
  },
  { base: 'shrimp', look: 'lolita', modelID: '0x11507300', desc: '换上了新裙子，本事没丢，出手更快。' },
];

/** All foods and their higher forms, with what each looks like. */
export const FOOD_FORMS: readonly { base: FoodName; look: keyof typeof FOOD_LOOKS; modelID: string }[] = [
  ...(Object.keys(FOOD_IDS) as FoodName[]).map((name) => ({ base: name, look: name, modelID: FOOD_IDS[name] })),
  ...HIGHER_FORMS,
];

export const MOUSE_IDS: Record<MouseName, string> = {
  scout: '0x00000011',
  thimble: '0x0000000c',
  umbrella: '0x0000000e',
  cork: '0x00000010',
  yarn: '0x00000013',
  spring: '0x00000004',
  drummer: '0x00000012',
  candle: '0x00000015',
  cracker: '0x0000000d',
  ladder: '0x00000005',
  racer: '0x00000006',
  digger: '0x00000016',
  glider: '0x00000017',
  sock: '0x00000018',
  wok: '0x00000003',
  domino: '0x00000009',
  king: '0x00000101',
  general: '0x00000102',
  baron: '0x00000103',
  empress: '0x00000104',
  marshal: '0x00000105',
};

export const BOSSES: readonly MouseName[] = ['king', 'general', 'baron', 'empress', 'marshal'];

const { BULLET, FIRE, SPECIAL, EQUIP, GRID, CARD, SKILL, ENEMY } = MODEL_TYPE;

interface Thing {
  modelID: string;
  modelType: MODEL_TYPE;
  name: string;
}

/** Everything else that battles show. The battle's code knows most of these ids. */
export const THINGS = {
  meatBall: { modelID: '0x00020001', modelType: BULLET, name: '小肉丸' },
  iceChip: { modelID: '0x00020002', modelType: BULLET, name: '冰碴子' },
  riceBall: { modelID: '0x00020003', modelType: BULLET, name: '糯米团' },
  soup: { modelID: '0x00020004', modelType: BULLET, name: '滚汤' },
  stench: { modelID: '0x00020007', modelType: BULLET, name: '臭气团' },
  bean: { modelID: '0x00020008', modelType: BULLET, name: '黄豆' },
  wax: { modelID: '0x00020009', modelType: BULLET, name: '蜡油珠' },
  fork: { modelID: '0x00020010', modelType: BULLET, name: '飞叉' },
  yolk: { modelID: '0x00020005', modelType: BULLET, name: '蛋黄' },
  fireBall: { modelID: '0x00020006', modelType: BULLET, name: '火丸子' },
  sesame: { modelID: '0x00020011', modelType: BULLET, name: '芝麻馅' },
  seed: { modelID: '0x00020012', modelType: BULLET, name: '八角籽' },
  prawn: { modelID: '0x00020016', modelType: BULLET, name: '虾仁' },
  iceCube: { modelID: '0x00020024', modelType: BULLET, name: '冰块弹' },
  fire: { modelID: '0x00030001', modelType: FIRE, name: '火苗' },
  shovel: { modelID: '0x00040001', modelType: SPECIAL, name: '锅铲' },
  wave: { modelID: '0x00040002', modelType: SPECIAL, name: '水波' },
  cat: { modelID: '0x00040003', modelType: SPECIAL, name: '灶台猫' },
  sleep: { modelID: '0x00040005', modelType: SPECIAL, name: '瞌睡' },
  ice: { modelID: '0x00040006', modelType: SPECIAL, name: '冰块' },
  charred: { modelID: '0x00050001', modelType: SPECIAL, name: '焦毛老鼠' },
  ladder: { modelID: '0x00050002', modelType: SPECIAL, name: '筷子梯' },
  drowned: { modelID: '0x00050009', modelType: SPECIAL, name: '落汤老鼠' },
  steam: { modelID: '0x00040010', modelType: SPECIAL, name: '滚面汤' },
  hole: { modelID: '0x00050003', modelType: ENEMY, name: '老鼠洞' },
  snowball: { modelID: '0x00050049', modelType: SPECIAL, name: '雪团' },
  snowHeap: { modelID: '0x00050048', modelType: ENEMY, name: '雪堆' },
  magma: { modelID: '0x50000006', modelType: GRID, name: '滚油' },
  catGem: { modelID: '0x1480a010', modelType: SKILL, name: '灶台猫' },
  starGem: { modelID: '0x1480e010', modelType: SKILL, name: '摘星' },
  tower: { modelID: '0x11000001', modelType: CARD, name: '砂锅炮楼' },
  blowpipe: { modelID: '0x14110100', modelType: EQUIP, name: '黄豆吹筒' },
  iceBlowpipe: { modelID: '0x14110b00', modelType: EQUIP, name: '冰豆吹筒' },
  javelin: { modelID: '0x14120300', modelType: EQUIP, name: '海神标枪' },
  potLid: { modelID: '0x14130900', modelType: EQUIP, name: '青瓷锅盖' },
  kettle: { modelID: '0x14140900', modelType: EQUIP, name: '黄铜水壶炮' },
  boyApron: { modelID: '0x14600210', modelType: EQUIP, name: '学徒围裙' },
  girlApron: { modelID: '0x14600220', modelType: EQUIP, name: '学徒花围裙' },
  winterCoat: { modelID: '0x14600230', modelType: EQUIP, name: '年画棉袄' },
} satisfies Record<string, Thing>;

export type ThingName = keyof typeof THINGS;

/** Pictures of cells. They never take part in a battle. */
export const CELL_ART = {
  trolley: { modelID: '0x50000010', name: '传菜托盘', pos: 6 },
  doily: { modelID: '0x50000011', name: '花边垫', pos: 1 },
};

/** The editor's names for plain kinds of ground, in the order of their types. Magma is among `THINGS`. */
export const PLAIN_GROUNDS = ['陆地', '水面', '预留', '空中', '障碍'];

/** Badges are worn for honour, and are never seen in a battle. */
export const BADGES = ['灶台新星', '掌勺大厨', '守城好汉', '擂台新秀', '勤快伙计'].map((name, i) => ({
  modelID: `0x14e100${i + 1}0`,
  name: `${name}徽章`,
  desc: '别在胸前，走路都带风。完成成就后获得。',
  pos: EQUIP_POS_TYPE.BADGE,
}));

/** Equipment that is worn for looks and luck. */
export const TRINKETS = {
  suit: { modelID: '0x14d01910', name: '爱心绅士', desc: '下厨也要体面。', pos: EQUIP_POS_TYPE.COSTUME },
  wings: { modelID: '0x14700010', name: '白菜叶翅膀', desc: '飞不起来，但是很脆生。', pos: EQUIP_POS_TYPE.WING },
  ring: {
    modelID: '0x14f10010',
    name: '豌豆铜戒指',
    desc: '镶着一颗饱满的豌豆。不想戴了，还能换几个顶针。',
    pos: EQUIP_POS_TYPE.RING,
  },
  necklace: {
    modelID: '0x14f20010',
    name: '大蒜项链',
    desc: '老鼠闻了绕着走，朋友也是。',
    pos: EQUIP_POS_TYPE.NECKLACE,
  },
  title: { modelID: '0x15100910', name: '灶台守护者', desc: '顶在头上，全城都认得你。', pos: EQUIP_POS_TYPE.TITLE },
  patron: { modelID: '0x14200010', name: '大慈善家', desc: '一进城，就有人敲锣报信。', pos: EQUIP_POS_TYPE.TITLE },
};

export const foodName = (food: keyof typeof FOOD_LOOKS) => FOOD_LOOKS[food].name;
export const mouseName = (mouse: MouseName) => MICE[mouse].name;

export type FighterName = FoodName | MouseName;
export const FIGHTER_IDS: Record<FighterName, string> = { ...FOOD_IDS, ...MOUSE_IDS };

/** The client knows this map by its number. */
export const EQUIP_DEMO_MAP_ID = 990214;

/** The small map that shows a food or a mouse at work. */
export function demoMapID(name: FighterName): number {
  const mapId = 990201 + Object.keys(FIGHTER_IDS).indexOf(name);
  return mapId < EQUIP_DEMO_MAP_ID ? mapId : mapId + 1;
}
export const higherDemoMapID = (form: HigherForm) => 990301 + HIGHER_FORMS.indexOf(form);
