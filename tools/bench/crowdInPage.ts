/** Runs in the browser: crowds a battle, and times whole frames of it. */
import { FOOD_IDS, MOUSE_IDS, THINGS } from '../../content/cast';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { GDcRunMode, GDcRunSortType } from '../../src/core/drawCalls/enums';
import { GDcRun } from '../../src/core/drawCalls/GDcRun';
import { formMgr } from '../../src/core/formMgr';
import { BATTLE_STATE, MODEL_CAMP } from '../../src/define';
import { assets, Component, find, game } from '../../src/engine';
import { PlainSprites } from '../../src/engine/render/plainSprites';
import { logIn } from '../../src/gallery/logIn';
import { openBattle } from '../../src/gallery/openBattle';
import type { WaveBattle } from '../../src/scene/battle/control/BattleLogicControl';
import { PHASE } from '../../src/scene/battle/scenes/BattleBaseScene';
import { loadModels } from '../../src/scene/battle/scenes/loadBattleMap';
import { randomFrom } from '../battles/stage';
import { median } from './measure';

const CROWD = { rows: 7, columns: 9, mice: 100, bullets: 400 };
const MAP_ID = 10103;
const FOODS = (['stove', 'xiaolong', 'ice', 'zongzi', 'teapot', 'pepper', 'bun', 'mooncake'] as const).map(
  (food) => FOOD_IDS[food],
);
const MICE = (['scout', 'thimble', 'yarn', 'candle'] as const).map((mouse) => MOUSE_IDS[mouse]);
const BULLETS = (['meatBall', 'iceChip', 'bean'] as const).map((bullet) => THINGS[bullet].modelID);
/** So many hit points that nobody dies, and the field stays full. */
const HP = 1e12;

/** Only every fourth frame runs the battle's logic, and browsers round their clocks: frames are averaged by eights. */
const BLOCK = 8;
const WARM_UP = 300;
/** The two ways of drawing take turns, so that a busy moment of the machine hits both. */
const TURNS = 6;
const TURN_FRAMES = 80;

interface DrawnCost {
  /** Milliseconds of script in a frame. */
  time: number;
  /** Milliseconds of script for as many sprites that plain pixi.js moves in the same frame. */
  plain: number;
  drawCalls: number;
}

/** Keeps the field full, and notes when the work of a frame begins. */
class Crowd extends Component {
  static override updateOrder = -100;
  battle!: WaveBattle;
  begun = 0;
  beforeFrame: (() => void) | null = null;
  private readonly random = randomFrom(1);

  fill(): void {
    const { battle } = this;
    for (let i = 0; i < CROWD.rows * CROWD.columns; i++) {
      const [column, row] = [1 + (i % CROWD.columns), Math.floor(i / CROWD.columns)];
      const card = this.add(FOODS[i % FOODS.length]!, column, row, MODEL_CAMP.DEFAULT, 1 + (i % 12))!;
      battle.setMapGridModelHash(card, column, row);
    }
    for (let i = 0; i < CROWD.mice; i++)
      this.add(MICE[i % MICE.length]!, 8 + 2 * this.random(), i % CROWD.rows, MODEL_CAMP.SYSTEM);
  }

  override update(): void {
    this.beforeFrame?.();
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
    const model = battle.initEntityModel(
      modelID,
      position,
      Math.floor(column),
      row,
      camp,
      card && { ...card, star, defaultHp1: HP },
    );
    if (model) battle.lists.delayAddEntityModel(model);
    return model;
  }
}

export async function openCrowd(): Promise<Crowd> {
  formMgr.fullScreenNode.removeChildren();
  await logIn('demo');
  analysesChapterConfig.getMapInfoById(MAP_ID)!.mapRowCount = CROWD.rows;
  const scene = await openBattle(MAP_ID);
  await loadModels([...FOODS, ...MICE, ...BULLETS]);
  while (scene.intervalFrame !== PHASE.READY) await nextFrame();
  await scene.hud.battleStart.onClickStartBattle();
  const crowd = scene.node.addComponent(Crowd);
  crowd.battle = scene.battleLogicControl;
  crowd.fill();
  return crowd;
}

const nextFrame = () => new Promise<void>((resolve) => game.once('after-draw', resolve));

async function skip(frames: number): Promise<void> {
  for (let i = 0; i < frames; i++) await nextFrame();
}

/** Times so many frames of the battle, and in each of them the plain sprites. */
async function timeFrames(crowd: Crowd, yardstick: PlainSprites, count: number): Promise<DrawnCost[]> {
  const costs: DrawnCost[] = [];
  let plain = 0;
  const drawPlain = () => {
    const begun = performance.now();
    yardstick.draw(begun / 1000);
    plain = performance.now() - begun;
  };
  while (costs.length < count) {
    // What comes second in a frame finds the processor awake, so the two take turns.
    const isPlainFirst = costs.length % BLOCK < BLOCK / 2;
    crowd.beforeFrame = isPlainFirst ? drawPlain : null;
    await nextFrame();
    const time = performance.now() - crowd.begun;
    if (!isPlainFirst) drawPlain();
    costs.push({ time, plain, drawCalls: game.stats.drawCalls });
  }
  return costs;
}

function typical(costs: DrawnCost[]): DrawnCost {
  const blocks = Array.from({ length: costs.length / BLOCK }, (_, i) => costs.slice(i * BLOCK, (i + 1) * BLOCK));
  const of = (key: 'time' | 'plain') =>
    median(blocks.map((block) => block.reduce((sum, cost) => sum + cost[key], 0) / BLOCK));
  return { time: of('time'), plain: of('plain'), drawCalls: Math.max(...costs.map(({ drawCalls }) => drawCalls)) };
}

/** Times the battle as the game draws it, and with the draw-call optimiser. */
export async function measureCrowd() {
  const crowd = await openCrowd();
  await skip(WARM_UP);
  const sprites = Math.round(game.stats.triangles / 2);
  const { picture } = await assets.load('image/form/battle/map_grid', 'spriteFrame');
  const yardstick = await PlainSprites.open([picture], sprites, 0.1, (i, time) => ({
    x: (i + time * 200) % 400,
    y: i % 180,
    angle: 0,
  }));
  const optimiser = find('Canvas')!.getComponent(GDcRun)!;
  const ways = [
    { mode: GDcRunMode.No, sortType: GDcRunSortType.No, costs: [] as DrawnCost[] },
    { mode: GDcRunMode.CutUITransform, sortType: GDcRunSortType.Auto, costs: [] as DrawnCost[] },
  ];
  for (let turn = 0; turn < TURNS; turn++) {
    for (const { costs, ...settings } of ways) {
      Object.assign(optimiser, settings);
      await skip(BLOCK);
      costs.push(...(await timeFrames(crowd, yardstick, TURN_FRAMES)));
    }
  }
  const { battleState, lists } = crowd.battle;
  if (battleState !== BATTLE_STATE.PLAYING) throw new Error('The battle ended while it was timed.');
  const counted = `${lists.arrCardMiddleModelList.length} cards, ${lists.getSurplusEnemyCount()} mice, ${CROWD.bullets} bullets`;
  return { crowd: counted, sprites, asItIs: typical(ways[0]!.costs), optimised: typical(ways[1]!.costs) };
}
