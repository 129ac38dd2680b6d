import type { DemonicPass } from '../../config/records/chapter';
import { type Node, register } from '../../engine';
import { firstBossOf } from '../base/standingFigure';
import { BossItem } from '../chapter/BossItem';
import { passesFor, todaysMapId } from './golems';

export class DemonicMenuGrid extends BossItem<DemonicPass> {
  redDotNode!: Node;

  override updateItem(golem: DemonicPass, index: number): void {
    super.updateItem(golem, index);
    this.refreshItem(golem);
  }

  override refreshItem(golem: DemonicPass): void {
    this.showBoss(golem.demonicName, firstBossOf(todaysMapId(golem)) ?? golem.bossID);
    this.redDotNode.active = passesFor(golem) > 0;
  }
}
register('DemonicMenuGrid', DemonicMenuGrid);
