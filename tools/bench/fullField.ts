import { FOOD_IDS, MOUSE_IDS, THINGS } from '../../content/cast';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { MODEL_CAMP, MODEL_LAYER_TYPE } from '../../src/define';
import { BATTLE_MAP_START } from '../../src/define/battle';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { loadDemoTables } from '../battles/demoTables';
import { newPlayer } from '../battles/players';
import { randomFrom, runLogicFrame, startBattle } from '../battles/stage';
import { median } from './measure';

const ROWS = 7;
const COLUMNS = 13;
/** Bullets start to the left of this column. Mice stand to the right of it, and gnaw at the cards there. */
const FRONT = 9;
export const MICE = 100;
/** So many hit points that nobody dies, and the field stays full. */
const HP = 1e12;

const WARM_UP = 300;
const FRAMES = 1000;

export interface FrameCost {
  /** Milliseconds of one logic frame. */
  median: number;
  p99: number;
  /** Bytes that 1,000 logic frames leave for the garbage collector. */
  heapPerThousandFrames: number;
}

/** A cover on top of every card, since the demo has no food that is placed on others. */
const COVER_ID = '0x0f000001';

class FullField {
  readonly battle: BattleLogicControl;
  private readonly random = randomFrom(1);

  constructor(private readonly bulletCount: number) {
    loadDemoTables();
    BATTLE_MAP_START[`${ROWS}-${COLUMNS}`] = { x: -458, y: -256 };
    const wall = analysesCardConfig.getModelData(FOOD_IDS.mooncake)!;
    const layer = MODEL_LAYER_TYPE.LAYER_ROW_FOOD_TOP;
    analysesCardConfig.setModelData({ ...wall, modelID: COVER_ID, layer, hpParaValue: HP });

    this.battle = startBattle(10101, [newPlayer(1)]);
    const { battle } = this;
    battle.mapInfo = { ...battle.mapInfo!, mapRowCount: ROWS, mapColumnCount: COLUMNS };
    battle.initBattleModelData();
    battle.initBattleMapData(0);
    for (let row = 0; row < ROWS; row++) {
      for (let column = 0; column < COLUMNS; column++) {
        for (const modelID of [FOOD_IDS.saucer, FOOD_IDS.xiaolong, COVER_ID]) {
          const { x, y } = battle.grid.getMapFixedPosition(column, row);
          const card = this.add(modelID, x, y, column, row, MODEL_CAMP.DEFAULT)!;
          battle.setMapGridModelHash(card, column, row);
        }
      }
    }
    for (let i = 0; i < MICE; i++) this.addBetween(MOUSE_IDS.scout, MODEL_CAMP.SYSTEM, FRONT, COLUMNS);
  }

  private add(modelID: string, x: number, y: number, column: number, row: number, camp: number): EntityModel | null {
    const card = analysesCardConfig.getBattleCardData(modelID, 0);
    const model = this.battle.initEntityModel(
      modelID,
      { x, y, z: 0 },
      column,
      row,
      camp,
      card && { ...card, defaultHp1: HP },
    );
    if (model) this.battle.lists.delayAddEntityModel(model);
    return model;
  }

  private addBetween(modelID: string, camp: number, start: number, end: number): void {
    const row = Math.floor(this.random() * ROWS);
    const { x, y } = this.battle.grid.getMapFixedPosition(start + this.random() * (end - start), row);
    const model = this.add(modelID, x, y, -1, row, camp);
    if (model) model.posZ = camp === MODEL_CAMP.DEFAULT ? 30 : 0;
  }

  /** Puts new bullets in the place of those that hit or left. */
  refill(): void {
    const { arrBulletModelList } = this.battle.lists;
    for (let i = arrBulletModelList.length; i < this.bulletCount; i++) {
      this.addBetween(THINGS.meatBall.modelID, MODEL_CAMP.DEFAULT, 0, FRONT);
    }
  }
}

/** Times logic frames with three cards in each of 91 cells, 100 mice that gnaw at them, and bullets everywhere. */
export function measureField(bulletCount: number): FrameCost {
  const field = new FullField(bulletCount);
  const times: number[] = [];
  for (let frame = 0; frame < WARM_UP + FRAMES; frame++) {
    field.refill();
    const begun = performance.now();
    runLogicFrame(field.battle);
    if (frame >= WARM_UP) times.push(performance.now() - begun);
  }
  let garbage = 0;
  for (let frame = 0; frame < FRAMES; frame++) {
    field.refill();
    const before = process.memoryUsage().heapUsed;
    runLogicFrame(field.battle);
    // If garbage is collected during the frame, the heap shrinks. Such frames do not count.
    garbage += Math.max(0, process.memoryUsage().heapUsed - before);
  }
  const p99 = [...times].sort((a, b) => a - b)[Math.floor(times.length * 0.99)]!;
  return { median: median(times), p99, heapPerThousandFrames: (garbage * 1000) / FRAMES };
}
