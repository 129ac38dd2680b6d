// Spare: players start stages from `MapStartForm`.

import { BinderForm, binder, fillSlots, hide, onTap } from '../../components/base';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import { formMgr } from '../../core/formMgr';
import { guideData } from '../../data/guide';
import { propRecord } from '../../data/items';
import { roleLevel } from '../../data/roleServerData';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register, tween } from '../../engine';
import { PropGrid } from '../base/PropGrid';
import { showFastest } from './BattleRankGrid';
import { rankLevelBand, wonPrizes } from './briefing';
import { startStage, vitalityText } from './stageStart';

const [OUT, IN] = [0, 1];
const SLIDE_SECONDS = 0.5;

/** The start of a stage, in a panel that slides in from the side. */
export class BattleStartView extends BinderForm {
  hideNode!: Node;
  battleMapNameLabel!: Label;
  mapWeeklyRankNode!: Node;
  rankDescLabel!: Label;
  dropPropGridNode!: Node;
  costVitalityText!: Label;
  costVitalityLabel!: Label;
  addVitalityBtn!: Button;
  startBattleBtn!: Button;

  battleStartStatus = OUT;
  /**
   * The map shown last. It stays set after the panel is hidden, and lets a slow `showPassMapDrop`
   * notice that another map has taken its place.
   */
  mapInfo: MapInfo | null = null;
  /** The panel's x while it is hidden. */
  startX = 0;
  /** The panel's x while it is shown. */
  endX = 0;

  private slide: { stop(): unknown } | null = null;

  /**
   * The fields have to be bound first, since the tap handlers are attached to them.
   */
  binderComponent(): void {
    binder.bindComponent(this);
    onTap(this.hideNode, () => this.hideBattleStartView());
    onTap(this.addVitalityBtn, () => formMgr.openFormPath(FormPath.DAILY_RECHARGE_FROM));
    onTap(this.startBattleBtn, () => {
      this.hideBattleStartView();
      if (this.mapInfo) startStage(this.mapInfo);
    });
  }

  /**
   * May be called again for another map while the panel is shown: the slide is then skipped and
   * the contents are filled anew. `mapInfo` is set before the first wait, because
   * `showPassMapDrop` compares with it.
   */
  async showBattleStartView(map: MapInfo): Promise<void> {
    // The beginner guide points at the start button, so the panel must not slide then.
    this.battleStartAction(IN, guideData.isFirstBattleGuide ? 0 : SLIDE_SECONDS);
    const band = rankLevelBand(map);
    this.mapInfo = map;
    this.battleMapNameLabel.text = map.mapName;
    this.rankDescLabel.text = band ? `排行奖励等级限制${band} lv.${roleLevel()}` : '配置出错';
    this.costVitalityLabel.text = vitalityText(map);
    await Promise.all([showFastest(this.mapWeeklyRankNode, map.mapId), this.showPassMapDrop(map)]);
  }

  hideBattleStartView(): void {
    this.battleStartAction(OUT);
  }

  /**
   * Slides the panel to the given state, or puts it there at once if `seconds` is 0. `startX` and
   * `endX` are read here, so they must be set before the call.
   */
  battleStartAction(state: number, seconds = SLIDE_SECONDS): void {
    // The state changes when a slide begins, not when it ends, so a second call for the same state
    // doesn't restart the slide.
    if (state === this.battleStartStatus) return;
    this.battleStartStatus = state;
    const [from, to] = state === IN ? [this.startX, this.endX] : [this.endX, this.startX];
    // Otherwise the old slide and the new one would both move x.
    this.slide?.stop();
    this.node.active = true;
    this.node.setPosition(seconds ? from : to, 0);
    // The handle is mirrored while the panel slides out, and turned back when the slide ends.
    this.hideNode.setScale(state === IN ? 1 : -1, 1);
    this.slide = tween(this.node)
      .to(seconds, { x: to })
      .call(() => this.hideNode.setScale(1))
      .start();
  }

  /** Prizes for the first win leave an empty place once the player has won them. */
  async showPassMapDrop(map: MapInfo): Promise<void> {
    const drops = Object.keys(analysesChapterConfig.getMapDropPropIdsByMapId(map.mapId));
    const records = drops.map((propID) => propRecord(propID));
    const cells = await fillSlots(this.dropPropGridNode, PropGrid, records, { keepSlots: true });
    // The player may have chosen another map while the cells were being filled. Hiding by the old
    // positions could then remove the wrong prizes.
    if (map !== this.mapInfo) return;
    // Cells are in the order of `drops`: with drops 11 and 12, a won 12 hides `cells[1]`. A won
    // prize that isn't among the drops has no cell, and null is passed.
    for (const propID of wonPrizes(map)) hide(cells[drops.indexOf(propID)] ?? null);
  }

  /**
   * Gives the button's place and size in the form of a plain record. Without a parent node there
   * is no record, so callers must check the result.
   */
  getStartBattleBtnWorldPos() {
    const { parent, worldPosition, width, height } = this.startBattleBtn.node;
    return parent && { worldPos: worldPosition, contentSize: { width, height } };
  }
}
register('BattleStartView', BattleStartView);
