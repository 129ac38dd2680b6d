/*
 * Puts figures of cards, mice and bosses on the map being edited and takes them off again. The
 * public methods that change figures only queue a change: when its turn comes, it loads models
 * that have no art yet, checks that the scene still edits the same map, and then draws. No list of
 * figures is kept here; lookups and removals read the container's views afresh, so those views are
 * the only record of what is shown.
 */
import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { MapGridInfo, SingleEnemy, WaveEnemy } from '../../../config/records/chapter';
import { BATTLE_CARD_TYPE, ENEMY_GROUP_TYPE, MODEL_CAMP, MODEL_TYPE } from '../../../define';
import { MAP_COLUMN_BEFORE_LINE } from '../../../define/battle';
import type { EntityModel, ShownModel } from '../model/EntityModel';
import { campOf } from '../rules/cards';
import { loadModels } from '../scenes/loadBattleMap';
import { BATTLE_MODEL_ORDER } from '../world/Ground';
import type { EditorBattleScene } from './EditorBattleScene';
import { bossPlaces, type Place, wavePlaces } from './places';

const idsOf = (entries: readonly SingleEnemy[]) => entries.map(({ enemyID }) => enemyID);

/**
 * Either kind of art is enough, skeleton or animation node. A model ID without model data counts
 * as not loaded, so it is passed on to `loadModels`.
 */
function isLoaded(modelID: string): boolean {
  const modelType = analysesCardConfig.getModelData(modelID)?.modelType;
  if (modelType === undefined) return false;
  const art = analysesBattleConfig.getSkeletonData(modelType, modelID);
  return Boolean(art ?? analysesBattleConfig.getAnimationNodeByID(modelID));
}

/** The figures on the edited map. They have views, but belong to no battle. */
export class Previews {
  /** Resolves after the last change. Changes may have to load models, and must keep their order. */
  private lastChange = Promise.resolve();

  constructor(private readonly scene: EditorBattleScene) {}

  /** The model in a cell; if there are several, the newest. */
  modelAt(column: number, row: number): ShownModel | null {
    return this.models.findLast((model) => model.column === column && model.row === row) ?? null;
  }

  showFixedModels(cells: readonly MapGridInfo[]): void {
    const typeOf = ({ modelLevel }: MapGridInfo) => analysesCardConfig.getModelInfoByID(modelLevel.modelID)?.modelType;
    // A cell whose model is unknown falls back to GRID, so it is left out like a plain grid cell:
    // neither loaded nor drawn.
    const taken = cells.filter((cell) => (typeOf(cell) ?? MODEL_TYPE.GRID) !== MODEL_TYPE.GRID);
    const modelIDs = taken.map(({ modelLevel }) => modelLevel.modelID);
    this.change(modelIDs, ({ battle, battleContainerView }) => {
      battleContainerView.removeEntityViewList();
      for (const { column, row, modelLevel } of taken) {
        const place = { column, row, position: battle.grid.getMapFixedPosition(column, row) };
        this.show(this.make(modelLevel.modelID, modelLevel.level, place, campOf(modelLevel.modelID)), true);
      }
    });
  }

  dealEditorWaveEnemy({ arrSingleEnemyList: entries }: WaveEnemy): void {
    this.change(idsOf(entries), ({ battle, battleContainerView }) => {
      battleContainerView.removeEntityViewList(true);
      for (const [entry, place] of wavePlaces(battle, entries)) this.show(this.makeEnemy(entry, place), false);
    });
  }

  dealEditorBossEnemy(entries: readonly SingleEnemy[]): void {
    this.change(idsOf(entries), ({ battle }) => {
      // One mark is enough, the card's type or the entry's, so a boss without a wave entry goes
      // too if its card is a boss card.
      this.remove(
        ({ battleCardData, singleEnemy }) =>
          battleCardData?.battleCardType === BATTLE_CARD_TYPE.BOSS || singleEnemy?.type === ENEMY_GROUP_TYPE.BOSS,
      );
      for (const [entry, place] of bossPlaces(battle.grid, entries)) this.show(this.makeEnemy(entry, place), true);
    });
  }

  cleanAllEnemyView(isWithBosses: boolean): void {
    // With no models to load, this still waits its turn. Run at once, it could be overtaken by an
    // earlier change that is still loading and then draws its figures after the clearing.
    this.change([], ({ battleContainerView }) => battleContainerView.removeEntityViewList(isWithBosses));
  }

  cleanEnemyView(): void {
    this.change([], () => this.remove(({ singleEnemy }) => singleEnemy?.type === ENEMY_GROUP_TYPE.ENEMY));
  }

  /**
   * Changes the figures, one change after another. Does nothing if the map has changed meanwhile, or if a test battle
   * has begun: new figures would roll that battle's dice.
   */
  private change(modelIDs: string[], draw: (scene: EditorBattleScene) => void): void {
    const { scene } = this;
    // Read when the change is requested, not when it runs; that is how a queued change notices
    // that the map is another one by then.
    const { mapId } = scene;
    const isWanted = () => scene.isEditing && scene.mapId === mapId;
    const run = async () => {
      const lacking = modelIDs.filter((modelID) => !isLoaded(modelID));
      // Asked before loading, to spare a useless load, and again afterwards, because the map or
      // the mode may change during the wait.
      if (lacking.length > 0 && isWanted()) await loadModels(lacking);
      if (isWanted()) draw(scene);
    };
    // The catch keeps the chain resolved. Without it, one failed load would make every later
    // change be skipped.
    this.lastChange = this.lastChange.then(run).catch(console.error);
  }

  private get models(): ShownModel[] {
    return this.scene.battleContainerView.getBattleEntityViewList().flatMap((view) => view.entityModel ?? []);
  }

  private remove(isMeant: (model: ShownModel) => boolean): void {
    // `filter` has built its own array before the first removal, so taking views away can't upset
    // the loop.
    for (const model of this.models.filter(isMeant)) this.scene.battleContainerView.removeEntityView(model);
  }

  private make(modelID: string, star: number, { position, column, row }: Place, camp: number): EntityModel | null {
    const card = analysesCardConfig.getBattleCardData(modelID, star);
    const model = this.scene.battle.initEntityModel(modelID, position, column, row, camp, card);
    if (model) model.modelStar = star;
    return model;
  }

  /** Makes a mouse that knows its entry in the wave, so that a tap on it can lead to that entry. */
  private makeEnemy(entry: SingleEnemy, place: Place): EntityModel | null {
    const model = this.make(entry.enemyID, entry.level, place, MODEL_CAMP.SYSTEM);
    if (!model) return null;
    model.singleEnemy = entry;
    model.isDrop = true;
    // The same column goes in for all mice, whatever their place, so only row and layer make a
    // difference here.
    model.order = BATTLE_MODEL_ORDER(place.row, MAP_COLUMN_BEFORE_LINE, model.modelData.layer);
    return model;
  }

  private show(model: EntityModel | null, isPosing: boolean): void {
    if (!model) return;
    if (isPosing) model.runAction(model.modelData.cardActionID);
    this.scene.battleContainerView.addEntityView(model);
  }
}
