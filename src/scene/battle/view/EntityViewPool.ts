import { BattleEntityView } from './BattleEntityView';

const STOCK = 500;

/** Views that are not in use. Each keeps the body of the last model that it showed, and is used again for that kind. */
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

  /** Destroys the unused views: they have no parent that would destroy them at its own end. */
  destroy(): void {
    for (const views of [this.arrBattleEntityViewPoolList, ...this.distBattleEntityViewPoolList.values()]) {
      for (const view of views.splice(0)) view.node.destroy();
    }
  }
}
