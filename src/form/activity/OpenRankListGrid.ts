/*
 * Shows one podium place, held or vacant. The medal follows from the index alone, while the name,
 * value, tap and figure depend on the holder.
 */
import { BinderForm, onTap, setPicture } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { plainName } from '../../core/words';
import { FormPath } from '../../define/client';
import { type Label, type Node, register, type Sprite } from '../../engine';
import type { RankData } from '../../protocols/records';
import { RoleView } from '../base/RoleView';
import { OPEN_RANKS } from './openRanks';

/** One place of the podium, with the player who holds it. */
export class OpenRankListGrid extends BinderForm {
  medalSprite!: Sprite;
  figureNode!: Node;
  roleNameLabel!: Label;
  valueLabel!: Label;

  async updateItem(holder: RankData | undefined, index: number): Promise<void> {
    void setPicture(this.medalSprite, `image/form/rank/rank_${index + 1}`);
    // Set on each update so that the tap opens the present holder. On a vacant place it does
    // nothing.
    onTap(this.node, () => holder && formMgr.openFormPath(FormPath.ROLE_INFO_FORM, holder.uin), { sound: null });
    this.roleNameLabel.text = holder ? plainName(holder.name) : '未上榜';
    this.valueLabel.text = holder && OPEN_RANKS[holder.rankType]?.podium(holder.value);
    // This has to come before the early return, or a place that became vacant would keep showing
    // its former holder's figure.
    this.figureNode.active = holder !== undefined;
    if (!holder) return;
    // A view already on the node is reused; a new one is created only when none is found.
    const figure = this.figureNode.findComponent(RoleView) ?? RoleView.create(this.figureNode);
    await figure.initRoleEquipData(holder.uin, holder.sirdarId, holder.equipIds);
  }
}
register('OpenRankListGrid', OpenRankListGrid);
