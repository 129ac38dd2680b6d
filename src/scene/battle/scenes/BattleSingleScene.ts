import { listen } from '../../../components/base';
import { formMgr } from '../../../core/formMgr';
import { battleServerData } from '../../../data/battleServerData';
import { cardServerData } from '../../../data/cardServerData';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_TYPE } from '../../../define';
import { BATTLE_EVENT } from '../../../define/battle';
import { FormPath } from '../../../define/client';
import { type Node, type Point, register } from '../../../engine';
import type { BattleGameResultData, MapData } from '../../../protocols/records';
import type { ShownModel } from '../model/EntityModel';
import { PHASE } from './BattleBaseScene';
import { BattleGuide } from './BattleGuide';
import { BattleLocalScene } from './BattleLocalScene';
import { checkMap, fetchMapEnemies, loadingText, loadModels, preloadMapModels, specialModelsOf } from './loadBattleMap';
import { fetchSavedLayout, keepsChapterGrid } from './savedLayout';

/** The first map shows no attack areas: beginners have enough to look at. */
const MAP_WITHOUT_ATTACK_AREAS = 10101;

/** A stage that the player fights alone, with the guide, his field of the last stage, and a prize for the first win. */
export class BattleSingleScene extends BattleLocalScene {
  override readonly guide: BattleGuide = new BattleGuide(this);

  protected override addEventListener(): void {
    super.addEventListener();
    listen(this, {
      [BATTLE_EVENT.UPDATE_BATTLE_ENEMY_WAVE]: (_total: number, wave: number) => this.guide.updateBattleEnemyWave(wave),
    });
  }

  // The way in

  protected async loadBattle(): Promise<void> {
    const { mapId, mapInfo, battle } = this;
    await this.wait(fetchMapEnemies(mapId, this.patience));
    void formMgr.showLoadingScene('正在加载战斗数据');
    await this.wait(
      preloadMapModels(
        mapId,
        (...progress) => this.isValid && formMgr.showLoadingScene(loadingText(mapInfo), ...progress),
      ),
    );
    await this.loadField();
    checkMap(mapId);
    const { fire, cells } = await this.wait(fetchSavedLayout(mapInfo, this.patience));
    battle.updateBattleGridDataList(fire, cells);
    battle.updateBattleCardDataType(cardServerData.getBattleCardDataType());
    await this.load(() => loadModels([...cells.map((cell) => cell.modelID), ...specialModelsOf(mapId)]));
    await this.openHud(0);
    this.intervalFrame = PHASE.INIT;
    await this.guide.onLoaded();
  }

  override restartBattle(): void {
    super.restartBattle();
    this.guide.onRestart();
    this.onClickAutoBattle(0);
    if (keepsChapterGrid(this.mapInfo)) this.layoutUpdate = this.orGiveUp(() => this.updateLayout());
  }

  /** Fetches the saved field again, because the last win has changed it, or the end of a season has cleared it. */
  private async updateLayout(): Promise<void> {
    const { battle, mapInfo } = this;
    const { fire, cells } = await this.wait(fetchSavedLayout(mapInfo, this.patience));
    if (cells.length === 0 && battle.arrBattleGridDataList.length === 0) return;
    battle.updateBattleGridDataList(Math.max(fire, mapInfo.initFire), cells);
    this.intervalFrame = PHASE.INIT;
  }

  // Time

  protected override step(dt: number): void {
    if (isUnderPage()) return;
    if (battleServerData.autoRun && !this.isAutoBattle) this.onClickAutoBattle(this.mapId);
    // A privilege may run out in the middle of a battle.
    if (this.speedValue > roleServerData.getMaxBattleSpeedValue()) this.speedValue = 1;
    super.step(dt);
  }

  override updateSpeedValue(maxSpeed: number): void {
    if (!this.isPlaying) return;
    super.updateSpeedValue(maxSpeed);
    battleServerData.setBattleSpeedValue(this.speedValue);
  }

  // Moments for the guide

  protected override pickFires(point: Point): ShownModel[] {
    const fires = super.pickFires(point);
    if (fires[0]) this.guide.explainFound(fires[0].modelData.modelID);
    return fires;
  }

  protected override showAttackArea(point: Point): void {
    if (this.mapId !== MAP_WITHOUT_ATTACK_AREAS) super.showAttackArea(point);
  }

  override addEntityView(model: ShownModel): void {
    super.addEntityView(model);
    this.guide.onEntityShown(model);
  }

  // The end

  override notifyBattleGameResultData(result: BattleGameResultData, mapData?: MapData): void {
    this.battleGameResultData = result;
    this.bestBefore = mapData;
    const drop = this.finds.battleAwardDropModel;
    const prize = this.mapInfo.arrFirstPassPropList.find(({ propID }) => (result.distDropPropCount[propID] ?? 0) > 0);
    if (result.battleType !== BATTLE_TYPE.PASS || !drop || !prize) {
      this.showGameOverForm();
      return;
    }
    // The prize's own screen asks for the result screen when it closes.
    this.hud.drops.moveFirstAwardView(this.mapId, drop, prize);
    this.removeAllEntityView();
  }
}
register('BattleSingleScene', BattleSingleScene);

/**
 * Whether a page or a question covers the battle, which then stands still: the player could not defend himself. The
 * guide tells the battle itself what has to stop.
 */
function isUnderPage(): boolean {
  const guide = formMgr.getComponentByUid(FormPath.BEGINNER_GUIDE_FORM)?.node;
  const isPage = (node: Node) => node.active && node !== guide;
  return formMgr.popupNode.children.some(isPage) || formMgr.checkFormIsShowing(FormPath.BASE_TIPS);
}
