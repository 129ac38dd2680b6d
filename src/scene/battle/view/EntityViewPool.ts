import { BattleEntityView } from './BattleEntityView';

const STOCK = 500;

/** Idle views. One that has shown a kind of model keeps its body, and so waits for the next of that kind. */
export class EntityViewPool {
  readonly arrBattleEntityViewPoolList: BattleEntityView[] = [];
  readonly distBattleEntityViewPoolList = new Map<string, BattleEntityView[]>();

  initBattleEntityViewPool(): void {
    const fresh = this.arrBattleEntityViewPoolList;
    if (fresh.length === 0) fresh.push(...Array.from({ length: STOCK }, BattleEntityView.create));
  }

  take(modelID: string): BattleEntityView {
    const used = this.distBattleEntityViewPoolList.get(modelID)?.pop();
    return used ?? this.arrBattleEntityViewPoolList.pop() ?? BattleEntityView.create();
  }

  giveBack(view: BattleEntityView): void {
    view.node.remove();
    const modelID = view.entityModel?.firstModelID ?? '';
    const used = this.distBattleEntityViewPoolList.get(modelID);
    if (used) used.push(view);
    else this.distBattleEntityViewPoolList.set(modelID, [view]);
  }

  /** Idle views hang in no tree, whose end would be theirs. */
  destroy(): void {
    for (const views of [this.arrBattleEntityViewPoolList, ...this.distBattleEntityViewPoolList.values()]) {
      for (const view of views.splice(0)) view.node.destroy();
    }
  }
}
