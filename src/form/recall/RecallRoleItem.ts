/*
 * Runs the returning player's panel. updateData hands the recharge awards to the base class, fills
 * the gift and award slots, and then follows draw, which reads the player's server record and the
 * event window that offer stored. The gift and the binding have requests of their own, while the
 * recharge awards go through the base class's button.
 */
import { fillSlots, follow, onTap, setShown } from '../../components/base';
import { setGrey } from '../../components/kit';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import { activityServerData } from '../../data/activityServerData';
import { contentRecord } from '../../data/items';
import { AWARD_STATUS } from '../../define';
import { RECALL } from '../../define/client';
import { claiming, showAwards } from '../../dialog/claim';
import { baseTips } from '../../dialog/messageBox';
import { refusalText, request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type EditBox, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { RecallRoleData } from '../../protocols/records';
import { fillItems } from '../base/PropGrid';
import { ungrouped } from '../base/typed';
import { RecallAwardGrid } from './RecallAwardGrid';
import { RecallPanel } from './RecallPanel';
import { entriesOf, inviteOrFindTeam, switchOf } from './recall';

/**
 * Used for display alone: it looks up the content to show, while the claim request sends no ID.
 */
const RETURN_GIFT = '0x2000300a';
/** At most 15 digits: a longer number would be rounded before it is sent. */
const GAME_ID = /^\d{5,15}$/;
/**
 * Serves both as the label of the greyed button and as the message for a tap on it.
 */
const ALREADY_TAKEN = '奖励已领取';

/** For returning players: a gift, the player who called them back, and awards for what they recharge. */
export class RecallRoleItem extends RecallPanel {
  giftGridNode!: Node;
  giftBtn!: Button;
  giftLabel!: Label;
  unboundNode!: Node;
  uinEditBox!: EditBox;
  bindBtn!: Button;
  boundNode!: Node;
  inviterLabel!: Label;
  inviteBtn!: Button;
  rechargeLabel!: Label;
  rechargeGridNode!: Node;

  /**
   * Read afresh on every use, so draw and the tap handlers see the current record. It is null when
   * there is no record, and the callers allow for that.
   */
  private get own(): RecallRoleData | null {
    return activityServerData.recallRoleData;
  }

  /**
   * The base call comes first because it binds the components, and the taps below need those
   * buttons.
   */
  override async bindComponent(): Promise<void> {
    await super.bindComponent();
    onTap(this.inviteBtn, () => this.onClickInviteJoinTeam());
    onTap(this.giftBtn, () => this.onRecallGiftAward(), { sound: null });
    onTap(this.bindBtn, () => this.onBindRecallRoleUin(), { sound: null });
  }

  /**
   * An unknown gift ID gives an empty gift list. When the event is over, offer returns false and
   * the award slots get no rows, but the gift is still filled.
   */
  async updateData(): Promise<void> {
    const gift = analysesPropConfig.getGiftInfoByID(RETURN_GIFT)?.arrGiftContentList ?? [];
    const recharges = entriesOf(RECALL.OWN_RECHARGE);
    const rows = this.offer(recharges, switchOf(RECALL.OWN_RECHARGE)) ? recharges : [];
    await Promise.all([
      fillItems(this.giftGridNode, gift.map(contentRecord)),
      fillSlots(this.rechargeGridNode, RecallAwardGrid, rows, { prefab: 'TotalRechargeGrid' }),
    ]);
    // Comes after the slots are filled, because draw refreshes the award rows it finds under this
    // node.
    await follow(this, this.draw);
  }

  protected override draw(): void {
    super.draw();
    const { own, window } = this;
    const isTaken = own?.awardStatus === AWARD_STATUS.AWARDED;
    this.giftLabel.text = isTaken ? ALREADY_TAKEN : '立即领取';
    setGrey(this.giftBtn, isTaken);
    // Without a record both conditions are false, so neither half shows. A bindUin of 0 means
    // unbound, and any other number shows the inviter.
    setShown(own?.bindUin === 0, this.unboundNode);
    setShown(Boolean(own?.bindUin), this.boundNode);
    // Without a record this text would contain "undefined", but the label sits in boundNode, which
    // is hidden then.
    this.inviterLabel.text = `您已绑定了邀请人${own?.bindUin}，快一起进行组队获得奖励吧！`;
    // Counts the money within the event's own dates. Without a window there is nothing to count
    // and the label stays blank.
    const recharged = window && activityServerData.getTotalRechargeMoney(window.beginTime, window.endTime);
    this.rechargeLabel.text = window ? `已累计充值:${recharged}` : '';
  }

  /**
   * Does nothing without a record. A gift already taken gets a message instead of a request.
   */
  async onRecallGiftAward(): Promise<unknown> {
    if (!this.own) return;
    if (this.own.awardStatus === AWARD_STATUS.AWARDED) return baseTips.openView(ALREADY_TAKEN);
    return request(
      this.giftBtn,
      () => logicClient.ApiReceiveRecallAwardData(),
      claiming({ prefix: '领取错误', lost: null }),
    );
  }

  async onBindRecallRoleUin(): Promise<void> {
    const typed = ungrouped(this.uinEditBox);
    // "1234" or a text with letters ends here without a request, while "12345" goes on.
    if (!GAME_ID.test(typed)) return;
    const bindUin = Number(typed);
    await request(this.bindBtn, () => logicClient.ApiBindRecallRoleData(bindUin), {
      as: 'toast',
      refusal: ({ code }) => refusalText(code).trimEnd(),
      lost: null,
      // The toast confirms the binding in any case. The award display follows only if the reply
      // carries items.
      granted({ arrBasePropList }) {
        slideTips.addTips('绑定成功');
        if (arrBasePropList.length) showAwards(arrBasePropList);
      },
    });
  }

  /**
   * The record is passed with the inviter's ID but without a name, so the ID in text form stands
   * in for the name.
   */
  onClickInviteJoinTeam(): unknown {
    return this.own && inviteOrFindTeam(this.inviteBtn, this.own.bindUin, String(this.own.bindUin));
  }
}
register('RecallRoleItem', RecallRoleItem);
