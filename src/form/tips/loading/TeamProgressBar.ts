import { BinderForm } from '../../../components/base/BinderForm';
import { loadPrefab } from '../../../components/base/prefabs';
import { binder } from '../../../core/binder';
import { instantiate, type Label, type Node, type Prefab, type ProgressBar, register } from '../../../engine';
import type { BattleTeamGrid, TeamMember } from '../../battle/BattleTeamGrid';

export interface TeamMemberStatus extends TeamMember {
  /** Loading steps that are done, out of `total`. */
  finished: number;
  total: number;
}

/** The cell of a team's member, with a bar that shows how far his client has loaded. */
export class TeamProgressBar extends BinderForm {
  loadProgressBar!: ProgressBar;
  progressNode!: Node;
  loadingText!: Label;
  battleTeamGrid: BattleTeamGrid | null = null;
  teamStatus: TeamMemberStatus | null = null;

  async updateItem(status: TeamMemberStatus | null): Promise<void> {
    const prefab = await loadPrefab(this.node, 'BattleTeamGrid');
    if (!prefab || !this.isValid) return;
    const { finished = 0, total = 0 } = status ?? {};
    this.teamStatus = status;
    this.node.active = status !== null;
    this.loadProgressBar.progress = total > 0 ? finished / total : 0;
    this.loadingText.text = total > 0 ? `[${finished}/${total}]${Math.floor((100 * finished) / total)}%` : '0%';
    if (!status) return;
    this.battleTeamGrid ??= this.makeCell(prefab);
    // Updated every time, since this place may belong to another player in the next battle.
    this.battleTeamGrid?.updateItem(status, 0);
  }

  private makeCell(prefab: Prefab): BattleTeamGrid | null {
    const cell = instantiate(prefab).getComponent<BattleTeamGrid>('BattleTeamGrid');
    if (!cell) return null;
    binder.bindComponent(cell);
    cell.node.y = 24;
    this.node.addChild(cell.node);
    return cell;
  }
}
register('TeamProgressBar', TeamProgressBar);
