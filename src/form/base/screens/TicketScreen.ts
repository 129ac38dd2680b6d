import { BaseForm, onTap } from '../../../components/base';
import { formMgr, type PathFor } from '../../../core/formMgr';
import { roleServerData } from '../../../data/roleServerData';
import { ACTIVITY_ID, DATA_TYPE, type ROLE_BASE_ID } from '../../../define';
import { FormPath } from '../../../define/client';
import type { Button, Label, Node } from '../../../engine';
import { showItem } from '../PropGrid';

/** The role value that counts a game mode's daily tickets, and the indexes of the mode's activities. */
export interface TicketMode {
  /** The counter of the tickets. Its number is also the id of the ticket as a prop. */
  tickets: ROLE_BASE_ID;
  gift: number;
  rank: number;
  exchange: number;
}

/** The base of screens for game modes that cost a daily ticket, not vitality. Their prefab has `ticketControls`. */
export abstract class TicketScreen extends BaseForm {
  closeBtn!: Button;
  startBattleBtn!: Button;
  rankAwardBtn!: Button;
  dailyActivityBtn!: Button;
  dailyRechargeGiftBtn!: Button;
  activityExchangeBtn!: Button;
  mapNameLabel!: Label;
  dailyPassCountLabel!: Label;
  costPassCountNode!: Node;

  /** While this is null, the buttons for the ranking, the gift and the exchange do nothing. */
  protected abstract mode: TicketMode | null;
  protected abstract startSound: string | null;
  protected abstract onClickStartBattle(): unknown;
  protected abstract onClickDailyActivity(): unknown;

  override loadForm(): unknown {
    this.closeWith(this.closeBtn);
    onTap(this.startBattleBtn, () => this.onClickStartBattle(), { sound: this.startSound });
    onTap(this.dailyActivityBtn, () => this.onClickDailyActivity(), { sound: null });
    onTap(this.dailyRechargeGiftBtn, () => this.openGift());
    onTap(this.activityExchangeBtn, () => this.openExchange());
    onTap(this.rankAwardBtn, () => this.openRanking(), { sound: null });
    return undefined;
  }

  protected get ticketsLeft(): number {
    return this.mode ? roleServerData.getRoleBaseValueById(this.mode.tickets) : 0;
  }

  /** Call this whenever the screen draws again: tickets can be bought and spent in pop-ups above it. */
  protected updateDailyPassCount(): void {
    if (!this.mode) return;
    this.dailyPassCountLabel.text = this.ticketsLeft;
    showItem(this.costPassCountNode, {
      dataType: DATA_TYPE.PROP,
      propsId: this.mode.tickets,
      propsCount: this.ticketsLeft,
    });
  }

  private openRanking(): unknown {
    return this.openActivity(FormPath.VOLCANO_RANK_FORM, ACTIVITY_ID.PASS_RANK, this.mode?.rank);
  }

  protected openGift(): unknown {
    return this.openActivity(FormPath.DAILY_RECHARGE_GIFT_FORM, ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB, this.mode?.gift);
  }

  protected openExchange(): unknown {
    return this.openActivity(FormPath.ACTIVITY_EXCHANGE_FORM, ACTIVITY_ID.EXCHANGE, this.mode?.exchange);
  }

  protected openActivity(
    path: PathFor<[ACTIVITY_ID, number]>,
    activityId: ACTIVITY_ID,
    index: number | undefined,
  ): unknown {
    return index !== undefined && formMgr.openFormPath(path, activityId, index);
  }
}
