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

/**
 * Shows the map editor's field without a battle, with each food on a cell. A food that is used up by what it does can
 * no longer be seen when its animation has ended.
 */
export class EditorViewsPage extends BinderForm {
  stageNode!: Node;

  override async onLoad(): Promise<void> {
    const map = analysesChapterConfig.getMapInfoById(MAP_ID)!;
    const foods = allFoods();
    await Promise.all([this.stageNode.addComponent(EditorMapView).loadMapAssets(map), loadModels(foods)]);
    const container = this.stageNode.addComponent(EditorContainerView);
    // The battle never runs. It only gives the positions of the cells and creates the models.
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
