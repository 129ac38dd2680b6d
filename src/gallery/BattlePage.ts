import { BinderForm } from '../components/base';
import { analysesChapterConfig } from '../config/analysesChapterConfig';
import { GAME_FRAME, MAP_TYPE } from '../define';
import { type Node, platform, register } from '../engine';
import { BattleMiniScene } from '../scene/battle/scenes/BattleMiniScene';
import { APPRENTICE, allFoods, WatchedBattle } from './WatchedBattle';

/**
 * Shows a battle on any map, without buttons: `?page=BattlePage&map=10102`. More parameters:
 * - `foods`: model ids of the cards to plant, with commas; all by default
 * - `columns`: where to plant them, with commas
 * - `at`: the second of the battle to start with
 * - `speed`: ticks for each frame; 0 stops the battle
 * - `avatar=1`: shows the player's figure on demonstration maps, which play as in the game
 */
export class BattlePage extends BinderForm {
  fieldNode!: Node;

  override async onLoad(): Promise<void> {
    const mapId = Number(platform.query.map ?? 10103);
    const isDemonstration = analysesChapterConfig.getMapInfoById(mapId)?.mapType === MAP_TYPE.NONE;
    await (isDemonstration ? this.demonstrate(mapId) : this.play(mapId));
  }

  private async play(mapId: number): Promise<void> {
    const { foods, columns = '1,2,3', at = '0', speed = '1' } = platform.query;
    const modelIDs = foods?.split(',').filter(Boolean) ?? allFoods();
    const field = this.fieldNode.addComponent(WatchedBattle);
    await field.open(mapId, modelIDs);
    field.plant(modelIDs, columns.split(',').map(Number));
    field.run(Number(at) * GAME_FRAME);
    field.speed = Number(speed);
  }

  private async demonstrate(mapId: number): Promise<void> {
    const { avatar, at = '0' } = platform.query;
    const scene = this.fieldNode.addComponent(BattleMiniScene);
    await scene.enterBattleScene(mapId, avatar ? APPRENTICE : null);
    for (let step = 0; step < Number(at) * GAME_FRAME; step++) scene.update(1 / GAME_FRAME);
  }
}
register('BattlePage', BattlePage);
