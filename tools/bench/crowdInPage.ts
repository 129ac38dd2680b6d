/** Runs in the browser: crowds a battle, and times whole frames of it. */
import { FOOD_IDS, MOUSE_IDS, THINGS } from '../../content/cast';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { GDcRunMode, GDcRunSortType } from '../../src/core/drawCalls/enums';
import { GDcRun } from '../../src/core/drawCalls/GDcRun';
import { formMgr } from '../../src/core/formMgr';
import { MODEL_CAMP } from '../../src/define';
import { assets, Component, find, game, Node } from '../../src/engine';
import { PlainSprites } from '../../src/engine/render/plainSprites';
import { WatchedBattle } from '../../src/gallery/WatchedBattle';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import { randomFrom } from '../battles/stage';
import { median } from './measure';

export const CROWD = { rows: 7, columns: 9, mice: 100, bullets: 400 };
const MAP_ID = 10101;
const FOODS = (['yam', 'haw', 'ice', 'zongzi', 'teapot', 'pepper', 'bun', 'mooncake'] as const).map((food) => FOOD_IDS[food]);
const MICE = (['scout', 'thimble', 'yarn', 'candle'] as const).map((mouse) => MOUSE_IDS[mouse]);
const BULLETS = (['hawBall', 'iceChip', 'bean'] as const).map((bullet) => THINGS[bullet].modelID);
/** Nobody dies: the field stays as full as it is. */
const HP = 1e12;

/** Only every fourth frame runs the battle's logic, and browsers round their clocks: frames are averaged by eights. */
const BLOCK = 8;
const WARM_UP = 240;
const FRAMES = 480;

export interface DrawnCost {
  /** Milliseconds of script in a frame. */
  time: number;
  /** The same for as many sprites, moved by hand in plain pixi.js in the same frames. */
  plain: number;
  sprites: number;
  drawCalls: number;
}

/** Keeps the field full, and notes when the work of a frame begins. */
class Crowd extends Component {
  static override updateOrder = -100;
  battle!: BattleLogicControl;
  begun = 0;
  beforeFrame = (): void => {};
  private readonly random = randomFrom(1);

  fill(): void {
    const { battle } = this;
    for (let i = 0; i < CROWD.rows * CROWD.columns; i++) {
      const [column, row] = [1 + (i % CROWD.columns), Math.floor(i / CROWD.columns)];
      const card = this.add(FOODS[i % FOODS.length]!, column, row, MODEL_CAMP.DEFAULT, 1 + (i % 12))!;
      battle.setMapGridModelHash(card, column, row);
    }
    for (let i = 0; i < CROWD.mice; i++) this.add(MICE[i % MICE.length]!, 8 + 3 * this.random(), i % CROWD.rows, MODEL_CAMP.SYSTEM);
  }

  override update(): void {
    this.beforeFrame();
    this.begun = performance.now();
    const { arrBulletModelList, arrDelayAddModelList } = this.battle.lists;
    for (let i = arrBulletModelList.length + arrDelayAddModelList.length; i < CROWD.bullets; i++) {
      const row = Math.floor(this.random() * CROWD.rows);
      const bullet = this.add(BULLETS[i % BULLETS.length]!, 7 * this.random(), row, MODEL_CAMP.DEFAULT);
      if (bullet) bullet.posZ = 30;
    }
  }

  private add(modelID: string, column: number, row: number, camp: number, star = 0) {
    const { battle } = this;
    const card = analysesCardConfig.getBattleCardData(modelID, star);
    const position = battle.grid.getMapFixedPosition(column, row);
    const model = battle.initEntityModel(modelID, position, Math.floor(column), row, camp, card && { ...card, star, defaultHp1: HP });
    if (model) battle.lists.delayAddEntityModel(model);
    return model;
  }
}

async function openCrowd(): Promise<Crowd> {
  analysesChapterConfig.getMapInfoById(MAP_ID)!.mapRowCount = CROWD.rows;
  const node = new Node('battle');
  formMgr.fullScreenNode.removeChildren();
  formMgr.fullScreenNode.addChild(node);
  const field = node.addComponent(WatchedBattle);
  await field.open(MAP_ID, [...FOODS, ...MICE, ...BULLETS]);
  const crowd = node.addComponent(Crowd);
  crowd.battle = field.battle;
  crowd.fill();
  return crowd;
}

const nextFrame = () => new Promise<void>((resolve) => game.once('after-draw', resolve));

function blockMedian(times: number[]): number {
  const blocks = Array.from({ length: times.length / BLOCK }, (_, i) => times.slice(i * BLOCK, (i + 1) * BLOCK));
  return median(blocks.map((block) => block.reduce((sum, time) => sum + time) / BLOCK));
}

async function costOf(crowd: Crowd): Promise<DrawnCost> {
  for (let i = 0; i < WARM_UP; i++) await nextFrame();
  const sprites = game.stats.triangles / 2;
  const { picture } = await assets.load('image/form/battle/map_grid', 'spriteFrame');
  const yardstick = await PlainSprites.open([picture], sprites, 0.1, (i, time) => ({ x: (i + time * 200) % 400, y: i % 180, angle: 0 }));
  const [ours, plain, calls]: [number[], number[], number[]] = [[], [], []];
  const drawPlain = () => {
    const begun = performance.now();
    yardstick.draw(begun / 1000);
    plain.push(performance.now() - begun);
  };
  // Whoever comes second in a frame finds the processor awake, so they take turns.
  const isPlainFirst = () => Math.floor(ours.length / (BLOCK / 2)) % 2 === 0;
  crowd.beforeFrame = () => isPlainFirst() && drawPlain();
  while (ours.length < FRAMES) {
    await nextFrame();
    const time = performance.now() - crowd.begun;
    if (!isPlainFirst()) drawPlain();
    ours.push(time);
    calls.push(game.stats.drawCalls);
  }
  crowd.beforeFrame = () => {};
  yardstick.close();
  return { time: blockMedian(ours), plain: blockMedian(plain), sprites, drawCalls: Math.max(...calls) };
}

/** The field as the game draws it, and then with the draw-call optimiser sorting it. */
export async function measureCrowd(): Promise<{ asItIs: DrawnCost; optimised: DrawnCost }> {
  const crowd = await openCrowd();
  const asItIs = await costOf(crowd);
  Object.assign(find('Canvas')!.getComponent(GDcRun)!, { mode: GDcRunMode.CutUITransform, sortType: GDcRunSortType.Auto });
  return { asItIs, optimised: await costOf(crowd) };
}
