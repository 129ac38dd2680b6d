/*
 * Shows the player's current sea god stage with its boss, rules, first awards and cost, and starts
 * the battle. `initForm` reads the stage id first, because the other steps and the start button
 * depend on it. The progress text is handed to `follow`, while the exchange column is filled only
 * if that activity is running.
 */
import { follow, onTap } from '../../components/base';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { formMgr } from '../../core/formMgr';
import { propRecord } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { GUN_SKILL, ROLE_BASE_ID, SEA_GOD_PASS_COUNT } from '../../define';
import { FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Button, Label, type Node, register } from '../../engine';
import { mapAwards } from '../base/mapAwards';
import { fillItems } from '../base/PropGrid';
import { bossOf, showFigure } from '../base/standingFigure';
import { StageScreen } from '../chapter/StageScreen';
import { checkVitality, fightAlone } from '../chapter/stageStart';
import { seaExchange } from './exchange';

const JAVELIN = '0x14120300';
const TREASURES = [GUN_SKILL.SEA_GOD_HP, GUN_SKILL.SEA_GOD_ATTACK, GUN_SKILL.SEA_GOD_COUNT];

/** The sea god's stages, which open one after another. Each has special rules. */
export class SeaGodForm extends StageScreen {
  mapNameLabel!: Label;
  activityEndTimeLabel!: Label;
  scriptDescNode!: Node;
  awardGridNode!: Node;
  bossNode!: Node;
  activityNode!: Node;
  equipEntityNode!: Node;
  seaActivityPropGridNode!: Node;
  startBattleBtn!: Button;

  /** The player's current stage. Read when the screen opens, so a newly opened stage shows the next time. */
  seaGodMapId = 0;

  override loadForm(): void {
    super.loadForm();
    // Both taps pass a null `sound`, in place of whatever `onTap` uses by default.
    onTap(this.startBattleBtn, () => this.onClickStartBattle(), { sound: null });
    onTap(this.activityNode, () => formMgr.openFormPath(FormPath.SEA_ACTIVITY_FORM), { sound: null });
  }

  override async initForm(): Promise<void> {
    this.seaGodMapId = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.SEA_GOD_MAP_ID);
    // Without a valid stage id there is nothing to look up, so the player gets a message and the
    // rest of the screen is left unfilled.
    if (this.seaGodMapId <= 0) return void baseTips.openView('数据加载错误');
    this.showRule();
    // Not awaited, so opening does not wait for the figure, unlike the awards and the exchange
    // cells below.
    void showFigure(this.bossNode, bossOf(this.seaGodMapId));
    await Promise.all([
      follow(this, this.updateSeaGodInfo),
      fillItems(this.awardGridNode, mapAwards(this.seaGodMapId, 'awardFirst')),
      this.updateEquipEntity(),
    ]);
  }

  private showRule(): void {
    const rule = analysesActivityConfig.getSeaGodRuleById(this.seaGodMapId);
    if (!rule) return;
    this.mapNameLabel.text = rule.mapName;
    const rules = rule.arrSeaGodScriptList.map(({ scriptDesc }) => scriptDesc);
    this.scriptDescNode.children.forEach((line, i) => {
      line.active = i < rules.length;
      line.findComponent(Label)!.text = rules[i];
    });
  }

  /**
   * Reads the number of wins anew on each call but keeps the stage id from the opening, so a win
   * changes the count and not the stage on display.
   */
  updateSeaGodInfo(): void {
    const wins = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.SEA_GOD_PASS_COUNT);
    this.activityEndTimeLabel.text = `三星通关${wins}/${SEA_GOD_PASS_COUNT}开启下一关`;
    this.showCost(analysesChapterConfig.getMapInfoById(this.seaGodMapId));
  }

  private async updateEquipEntity(): Promise<void> {
    // While the exchange is not running, the javelin and its cells are left unfilled.
    if (!seaExchange()) return;
    void showFigure(this.equipEntityNode, JAVELIN);
    await fillItems(
      this.seaActivityPropGridNode,
      TREASURES.map((propID) => propRecord(propID)),
    );
  }

  private onClickStartBattle(): void {
    const map = analysesChapterConfig.getMapInfoById(this.seaGodMapId);
    // An id of 0 means that `initForm` found no stage, so the tap does nothing. Otherwise a failed
    // `checkVitality` also stops the start.
    if (this.seaGodMapId <= 0 || (map && !checkVitality(map))) return;
    fightAlone(this.seaGodMapId);
  }
}
register('SeaGodForm', SeaGodForm);

/**
 * Links the form path to this class, so that callers such as the gallery can read `seaGodMapId`
 * from the opened form.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.SEA_GOD_FORM]: SeaGodForm;
  }
}
