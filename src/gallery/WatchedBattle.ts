import { analysesBattleConfig } from '../config/analysesBattleConfig';
import { analysesCardConfig } from '../config/analysesCardConfig';
import { analysesChapterConfig } from '../config/analysesChapterConfig';
import { analysesConfig } from '../config/analysesConfig';
import { BATTLE_STATE, CARD_MAX_LEVEL, MAP_HASH_LAYER, MODEL_TYPE, PLAYER_BASE_EQUIP_ID } from '../define';
import { Component, register } from '../engine';
import type { BattleCardData, BattlePlayerData } from '../protocols/records';
import { BattleLogicControl, type WaveBattle } from '../scene/battle/control/BattleLogicControl';
import { BattleRandom } from '../scene/battle/control/battleRandom';
import { loadModels, specialModelsOf } from '../scene/battle/scenes/loadBattleMap';
import { BattleContainerView, BattleMapView, emitTo, MapGridView } from '../scene/battle/view';

const { BOY, MAIN_WEAPON } = PLAYER_BASE_EQUIP_ID;

/** The player in the gallery's battles. */
export const APPRENTICE: BattlePlayerData = {
  uin: 1,
  level: 1,
  costumeEquipID: BOY,
  distEquipGems: { [BOY]: [], [MAIN_WEAPON]: [] },
  distBattleAttrs: {},
};

/** The position to which collected fire flies: that of the counter on the game's battle screen. */
const FIRE_TARGET = { x: -630, y: 320 };

export const allFoods = (): string[] =>
  analysesCardConfig
    .getModelInfoByType(MODEL_TYPE.CARD)
    .map(({ modelID }) => modelID)
    .filter((modelID) => analysesCardConfig.getCardInfoByID(modelID)?.fireCost);

/** A battle that can only be watched: without a server, cards to choose or buttons. */
export class WatchedBattle extends Component {
  /** Ticks of the battle in each frame. */
  speed = 1;
  battle!: WaveBattle;
  container!: BattleContainerView;
  private gridView!: MapGridView;

  /** @param modelIDs models to load besides those that the map needs */
  async open(mapId: number, modelIDs: readonly string[]): Promise<void> {
    const mapInfo = analysesChapterConfig.getMapInfoById(mapId);
    if (!mapInfo) throw new Error(`There is no map ${mapId}.`);
    await analysesConfig.loadMapEnemyInfoById(mapId);
    await analysesBattleConfig.loadModelDataByMapId(mapId);
    await loadModels([...modelIDs, ...specialModelsOf(mapId), BOY, MAIN_WEAPON]);
    await this.node.addComponent(BattleMapView).loadMapAssets(mapInfo);
    this.gridView = this.node.addComponent(MapGridView);
    this.gridView.loadMapGrid(mapId);
    this.container = this.node.addComponent(BattleContainerView);
    this.container.initBattleContainerData(mapInfo);

    const battle = new BattleLogicControl(
      { emit: emitTo(this.container), localRandom: Math.random },
      new BattleRandom(),
    );
    battle.initBattleData(APPRENTICE.uin, mapId);
    battle.setBattlePlayerData(APPRENTICE.uin, APPRENTICE);
    battle.setPlayerBattleCardData(APPRENTICE.uin, { [BOY]: cardOf(BOY), [MAIN_WEAPON]: cardOf(MAIN_WEAPON) });
    battle.setFireTargetPos(FIRE_TARGET);
    battle.addMapFixedEntityData();
    battle.initBattlePlayerList();
    battle.startLogicBattle();
    this.battle = battle;
    this.container.clock = battle;
  }

  /** Fills the columns with the foods in turn, with rising star levels. Cells that accept no food stay empty. */
  plant(foods: readonly string[], columns: readonly number[]): void {
    const { battle } = this;
    const cells = columns.flatMap((column) =>
      Array.from({ length: battle.grid.mapRowCount }, (_, row) => battle.grid.getGridPos(column, row)),
    );
    let next = 0;
    for (const { x, y } of cells) {
      // Each food is tried up to twice, since on some cells a plate must be placed first.
      for (let tries = 2 * foods.length; tries > 0; tries--, next++) {
        const card = cardOf(foods[next % foods.length]!, (next % CARD_MAX_LEVEL) + 1);
        const placed = battle.addBattleEntityModel(card, x, y).entityModel;
        if (placed?.mapHashValue === MAP_HASH_LAYER.FOOD_MIDDLE) tries = 0;
      }
    }
  }

  override update(): void {
    if (this.battle) this.run(this.speed);
  }

  run(ticks: number): void {
    const { battle } = this;
    for (let i = 0; i < ticks && battle.battleState === BATTLE_STATE.PLAYING; i++) battle.updateBattleFrame();
    for (const { id, x, y } of battle.grid.arrMoveGridDataList)
      this.gridView.distMapGridNodes[id]?.node.setPosition(x, y);
  }
}
register('WatchedBattle', WatchedBattle);

export const cardOf = (modelID: string, star = 0): BattleCardData => ({
  ...analysesCardConfig.getBattleCardData(modelID, star)!,
  star,
});
