/*
 * Shows how far a team member has loaded, as a bar and a text, and adds that member's cell as a
 * child. Each call of updateItem waits for the cell's prefab and then sets the bar and the text.
 * The cell is created at the first call that has a status, and kept. A null status hides the node.
 */
import { BinderForm } from '../../components/base/BinderForm';
import { binder } from '../../components/base/binder';
import { loader } from '../../core/loader';
import { type Component, instantiate, type Label, type Node, type ProgressBar, register } from '../../engine';

export interface TeamMemberStatus {
  /** Loading steps done and to do. */
  finished: number;
  total: number;
  name: string;
  uin: number;
  level: number;
  campGroup: number;
  pvpLevel: number;
  equipIds: unknown;
}

/** Found by its registered name, since it comes with its prefab. */
interface MemberCell extends Component {
  $collector: string | null;
  updateItem(status: TeamMemberStatus, index: number): unknown;
}

/** How far one member of a team has loaded, with that member's cell. */
export class TeamProgressBar extends BinderForm {
  loadProgressBar: ProgressBar | null = null;
  progressNode: Node | null = null;
  loadingText: Label | null = null;
  battleTeamGrid: MemberCell | null = null;
  teamStatus: TeamMemberStatus | null = null;

  async updateItem(status: TeamMemberStatus | null): Promise<void> {
    const prefab = await loader.loadOrNull('prefabs/form/battle/BattleTeamGrid', 'prefab');
    // The node may have been destroyed during the load, and then its parts must not be touched.
    if (!prefab || !this.isValid) return;
    const { finished = 0, total = 0 } = status ?? {};
    this.teamStatus = status;
    this.node.active = status !== null;
    // A total of 0 counts as no progress, which avoids a division by zero. With 3 of 7 steps the
    // text is [3/7]42%: rounding down keeps 100% for a finished load.
    this.loadProgressBar!.progress = total > 0 ? finished / total : 0;
    this.loadingText!.text = total > 0 ? `[${finished}/${total}]${Math.floor((100 * finished) / total)}%` : '0%';
    // Tested after the await, with no further wait before the field is set, so overlapping calls
    // still create just one cell.
    if (!status || this.battleTeamGrid) return;
    const cell = instantiate(prefab).getComponent<MemberCell>('BattleTeamGrid');
    if (!cell) return;
    this.battleTeamGrid = cell;
    binder.bindComponent(cell);
    this.node.addChild(cell.node);
    cell.updateItem(status, 0);
  }
}
register('TeamProgressBar', TeamProgressBar);
