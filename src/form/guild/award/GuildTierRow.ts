import { hide, setShown } from '../../../components/base';
import { plainName } from '../../../core/words';
import { roleServerData } from '../../../data/roleServerData';
import type { Label, Node } from '../../../engine';
import type { RankData } from '../../../protocols/records';
import { RankTierRow } from '../../base/rows/RankTierRow';
import type { RoleLook } from '../../base/rows/RoleRow';

/** A range of places in one of the two rankings, with its best holder. Guilds and free places show no figure. */
export abstract class GuildTierRow extends RankTierRow {
  plainHolderNode!: Node;
  holderLabel!: Label;
  holderValueLabel!: Label;

  /** Says what the ranking counts. Shown while nobody holds a place in this range. */
  protected abstract measure: string;
  protected abstract showsFigure: boolean;

  protected valueText({ value }: RankData): string {
    return `贡献:${value}`;
  }

  /** Only members who are in the town count as online, and have a head that moves. */
  override showRole(role: RoleLook & Partial<RankData>): Promise<void> {
    return super.showRole({ ...role, isOnline: !!roleServerData.getRoomRoleDataByUin(role.uin ?? 0) });
  }

  override async updateRoleRankData(holder?: RankData): Promise<void> {
    const figure = this.showsFigure ? holder : undefined;
    setShown(!figure, this.plainHolderNode);
    this.holderLabel.text = holder ? plainName(holder.name) : '虚位以待';
    this.holderValueLabel.text = holder ? this.valueText(holder) : this.measure;
    const drawn = super.updateRoleRankData(figure);
    hide(this.rankDescLabel);
    await drawn;
  }
}
