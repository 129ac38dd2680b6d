/*
 * A cell of the golem list, with today's boss and a red dot while the player has a ticket. First
 * display and later refresh both run through refreshItem.
 */
import type { GolemInfo } from '../../config/records/chapter';
import { type Node, register } from '../../engine';
import { firstBossOf } from '../base/standingFigure';
import { BossItem } from '../chapter/BossItem';
import { ticketsFor, todaysMapId } from './golems';

export class DemonicMenuGrid extends BossItem<GolemInfo> {
  redDotNode!: Node;

  override updateItem(golem: GolemInfo, index: number): void {
    super.updateItem(golem, index);
    this.refreshItem(golem);
  }

  override refreshItem(golem: GolemInfo): void {
    // Without a first boss for today's map, the golem's own bossID is shown.
    this.showBoss(golem.demonicName, firstBossOf(todaysMapId(golem)) ?? golem.bossID);
    this.redDotNode.active = ticketsFor(golem) > 0;
  }
}
register('DemonicMenuGrid', DemonicMenuGrid);
