import { BinderForm } from '../components/base';
import { analysesChapterConfig } from '../config/analysesChapterConfig';
import { GAME_FRAME, MAP_TYPE } from '../define';
import { type Node, platform, register } from '../engine';
import { BattleMiniScene } from '../scene/battle/BattleMiniScene';
import { APPRENTICE, allFoods, WatchedBattle } from './WatchedBattle';

/**
 * Any map with its views alone: `?page=BattlePage&map=10102`.
 * `foods` names the model ids to plant (all by default) and `columns` where, both with commas; `at` begins so many
 * seconds in, and `speed=0` holds that moment. Demonstration maps play as they do in the game, with `avatar=1` too.
 */
export class BattlePage extends BinderForm {
  fieldNode!: Node;
  /** Whether the battle is there to be seen. */
  isReady = false;

  override async onLoad(): Promise<void> {
    const mapId = Number(platform.query.map ?? 10103);
    const isDemonstration = analysesChapterConfig.getMapInfoById(mapId)?.mapType === MAP_TYPE.NONE;
    await (isDemonstration ? this.demonstrate(mapId) : this.play(mapId));
    this.isReady = true;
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
