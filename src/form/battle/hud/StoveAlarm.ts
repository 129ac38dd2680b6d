import { setShown } from '../../../components/base';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { formMgr } from '../../../core/formMgr';
import { battleServerData } from '../../../data/battleServerData';
import { MAP_TYPE } from '../../../define';
import { BATTLE_MAP_GRID_ITEM_HEIGHT, BATTLE_MAP_GRID_ITEM_WIDTH } from '../../../define/battle';
import { FormPath } from '../../../define/client';
import { tween } from '../../../engine';
import type { BattleForm } from '../BattleForm';
import { isVeryFirstBattle } from './GuideHooks';

/** How many columns a mouse is away from the stoves when these raise the alarm. */
const NEAR = 2;
/** The middle of the fire doors, left of the field. */
const DOOR_X = -59;
/** How far below the last lane the words stand. */
const WORDS_BELOW = 40;
const SECONDS_TO_READ = 5;

/**
 * The stoves at the wall are what the player protects: the first mouse there ends the battle. The fire of a lane takes
 * fright while a mouse is close to it. Beginners also read why, and see it once before any mouse is close.
 */
export class StoveAlarm {
  /** Whether the very first mouse of a beginner has made all stoves tremble. */
  private isIntroduced = false;
  private isIntroducing = false;

  constructor(private readonly hud: BattleForm) {}

  /** Called before a battle. */
  open(): void {
    const { stoveAlarmNode, mapInfo } = this.hud;
    this.isIntroduced = !isVeryFirstBattle(mapInfo);
    for (const fire of stoveAlarmNode.children)
      tween(fire).to(0.16, { scaleX: 1.12, scaleY: 1.12 }).to(0.16, { scaleX: 1, scaleY: 1 }).forever().start();
  }

  showFrame(): void {
    const { stoveAlarmNode, stoveWarningNode, isPlaying, battleBaseScene } = this.hud;
    const { lists, grid } = battleBaseScene.battleLogicControl;
    const { mapStartX, mapStartY, mapRowCount } = grid.battleMapData;
    if (isPlaying && lists.getSurplusEnemyCount() > 0) this.introduce();

    const nearX = mapStartX + NEAR * BATTLE_MAP_GRID_ITEM_WIDTH;
    const isNear = (row: number) => lists.hasEnemy((one) => one.row === row && one.position.x < nearX);
    let isAnyNear = false;
    stoveAlarmNode.children.forEach((fire, row) => {
      const isAfraid = isPlaying && row < mapRowCount && (this.isIntroducing || isNear(row));
      setShown(isAfraid, fire);
      fire.setPosition(mapStartX + DOOR_X, mapStartY + (row + 0.5) * BATTLE_MAP_GRID_ITEM_HEIGHT);
      isAnyNear ||= isAfraid;
    });
    setShown(isAnyNear && isBeginner(), stoveWarningNode);
    stoveWarningNode.setPosition(mapStartX, mapStartY - WORDS_BELOW);
  }

  /** Waits until the guide no longer covers the field. */
  private introduce(): void {
    if (this.isIntroduced || formMgr.checkFormIsShowing(FormPath.BEGINNER_GUIDE_FORM)) return;
    this.isIntroduced = true;
    this.isIntroducing = true;
    this.hud.node.after(SECONDS_TO_READ, () => {
      this.isIntroducing = false;
    });
  }
}

/** Whether the player has not yet won the last stage of the first chapter. */
function isBeginner(): boolean {
  const last = analysesChapterConfig.getMapInfoByType(MAP_TYPE.BASE, 1).at(-1);
  return last !== undefined && !battleServerData.hasWonMap(last.mapId);
}
