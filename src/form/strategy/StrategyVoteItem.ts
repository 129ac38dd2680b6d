/*
 * Draws one candidate's card and starts a vote for him. `updateItem` sets up the whole card, while
 * `refreshItem` rewrites only the number of votes. A tap on the button checks the player's props
 * and opens the vote dialog, handing it a callback that merges the server's answer into the
 * candidate object shared with the list.
 */
import { onTap, setPicture } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { formMgr } from '../../core/formMgr';
import { plainName } from '../../core/words';
import { propServerData } from '../../data/propServerData';
import { ROLE_GANDER_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register, Sprite } from '../../engine';
import type { StrategyVoteData } from '../../protocols/records';
import { RoleHeadView } from '../base/RoleHeadView';

const PICTURES = 'texture/form/strategy/';
/**
 * The last rank that has a picture of its own; later ranks are put together from digits.
 */
const ROSETTES = 4;

/** One candidate of the vote. */
export class StrategyVoteItem extends ScrollListItem<StrategyVoteData> {
  voteLabel!: Label;
  roleNameLabel!: Label;
  voteBtn!: Button;
  rankSprite!: Sprite;
  rankNumberNode!: Node;
  headNode!: Node;

  /**
   * The tap handlers are set here and not once at creation, since they close over the candidate
   * that the row now shows. The returned promise covers only the head.
   */
  override updateItem(candidate: StrategyVoteData, index: number): Promise<void> {
    super.updateItem(candidate, index);
    onTap(this.roleNameLabel.node, () => formMgr.openFormPath(FormPath.ROLE_INFO_FORM, candidate.uin), {
      sound: null,
    });
    onTap(this.voteBtn, () => this.onClickVote(candidate));
    this.refreshItem(candidate);
    this.roleNameLabel.text = plainName(candidate.roleName);
    // The index starts at 0, the rank at 1.
    this.updateRankIndex(index + 1);
    return this.updateRoleHead();
  }

  override refreshItem({ voteValue }: StrategyVoteData): void {
    this.voteLabel.text = voteValue;
  }

  updateRankIndex(rank: number): void {
    // Rank 4 gives no digits and shows `rank_index_4`. Rank 12 gives '12': the rosette gets an
    // empty path, the first two places show `ticket_nub_1` and `ticket_nub_2`, and the third is
    // switched off.
    const digits = rank > ROSETTES ? String(rank) : '';
    void setPicture(this.rankSprite, digits ? '' : `${PICTURES}rank_index_${rank}`);
    this.rankNumberNode.children.forEach((place, i) => {
      place.active = i < digits.length;
      if (place.active) void setPicture(place.getComponent(Sprite), `${PICTURES}ticket_nub_${digits[i]}`);
    });
  }

  updateRoleHead(): Promise<void> {
    // An existing head is used again, so that a row which gets another candidate doesn't create a
    // second one.
    const head = this.headNode.findComponent(RoleHeadView) ?? RoleHeadView.create(this.headNode);
    head.updateRoleDirection(-1, 1);
    // The record does not tell which figure the player has.
    return head.initRoleEquipData(null, ROLE_GANDER_TYPE.BOY, this.itemData!.equipIds, () =>
      head.pausedAnimation(false),
    );
  }

  private onClickVote(candidate: StrategyVoteData): unknown {
    const { costPropID, costCount } = candidate.votePropData;
    // With fewer props than one vote costs, the tap does nothing and the dialog stays closed.
    if (propServerData.getPropCountByID(costPropID) < costCount) return;
    // The screen's list holds this `candidate` object, so the new number of votes is written into it.
    const vote = (voted: StrategyVoteData) => Object.assign(candidate, voted);
    // The values after the path are in the order of the parameters of
    // `StrategyVotePropForm.initForm`: title, candidate, callback.
    return formMgr.openFormPath(
      FormPath.STRATEGY_VOTE_PROP_FORM,
      `投票${plainName(candidate.roleName)}`,
      candidate,
      vote,
    );
  }
}
register('StrategyVoteItem', StrategyVoteItem);
