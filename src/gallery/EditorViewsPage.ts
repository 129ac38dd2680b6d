import { BinderForm } from '../components/base';
import { analysesCardConfig } from '../config/analysesCardConfig';
import { analysesChapterConfig } from '../config/analysesChapterConfig';
import { MODEL_CAMP } from '../define';
import { type Node, register } from '../engine';
import { BattleLogicControl } from '../scene/battle/control/BattleLogicControl';
import { EditorContainerView, EditorMapView } from '../scene/battle/editor/views';
import { battleOutside } from '../scene/battle/scenes/battleOutside';
import { loadModels } from '../scene/battle/scenes/loadBattleMap';
import { allFoods } from './WatchedBattle';

const MAP_ID = 10100;

/** The editor's stage without a battle under it, with every food on a cell (some spend themselves): `?page=EditorViewsPage`. */
export class EditorViewsPage extends BinderForm {
  stageNode!: Node;

  override async onLoad(): Promise<void> {
    const map = analysesChapterConfig.getMapInfoById(MAP_ID)!;
    const foods = allFoods();
    await Promise.all([this.stageNode.addComponent(EditorMapView).loadMapAssets(map), loadModels(foods)]);
    const container = this.stageNode.addComponent(EditorContainerView);
    // Only for the places of the cells, and to make the models.
    const battle = new BattleLogicControl(battleOutside);
    battle.grid.initMap(map, null);
    for (const [i, modelID] of foods.entries()) {
      const [column, row] = [1 + Math.floor(i / map.mapRowCount), i % map.mapRowCount];
      const position = battle.grid.getMapFixedPosition(column, row);
      const card = analysesCardConfig.getBattleCardData(modelID, 0);
      const model = battle.initEntityModel(modelID, position, column, row, MODEL_CAMP.SYSTEM, card);
      model?.runAction(model.modelData.cardActionID);
      container.addEntityView(model);
    }
  }
}
register('EditorViewsPage', EditorViewsPage);
