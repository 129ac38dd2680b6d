import { BinderForm, binder, hide, isDoubleTap, onTap, showAnew } from '../../components/base';
import { AudioMgr } from '../../core/AudioMgr';
import { EventListener } from '../../core/EventListener';
import { formMgr } from '../../core/formMgr';
import type { ItemRecord } from '../../data/items';
import { AUDIO_FILE_PATH, COST_TYPE, GAME_CODE } from '../../define';
import { FORM_EVENT, FormPath, type HELP_POP_UP_TYPE } from '../../define/client';
import { type Reply, type RequestRules, request, type Send } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import type { Button, Label, Node } from '../../engine';

/** The `cardId` of each chosen card, by its `uniqueId`. */
export type Selection = Record<string, number>;

export const playSound = (path: string): void => void AudioMgr.instance().playSound(path);

/** Plays the sound for a success or a failure, and tells the player about a failure. */
export function tellOutcome(isWon: boolean, failure: string): void {
  playSound(isWon ? AUDIO_FILE_PATH.UPGRADE_SUCCESS : AUDIO_FILE_PATH.UPGRADE_FAIL);
  if (!isWon) slideTips.addTips(failure);
}

/**
 * The base of the panels of the compose house, one for each job. The house has the list of cards; a panel has the
 * choice, its cost and the request.
 */
export abstract class WorkPanel extends BinderForm {
  helpBtn: Button | null = null;

  protected abstract readonly help: HELP_POP_UP_TYPE;
  private isWaiting = false;

  /** The chosen cards, which the list marks. */
  protected abstract get chosen(): (ItemRecord | null)[];

  get distSelectCardUniqueIds(): Selection {
    return Object.fromEntries(this.chosen.flatMap((card) => (card ? [[card.uniqueId, card.cardId]] : [])));
  }

  bindComponent(): void {
    binder.bindComponent(this);
    onTap(this.helpBtn, () => this.onClickHelpForm());
  }

  onClickHelpForm(): unknown {
    return formMgr.openFormPath(FormPath.HELP_LIST_FORM, this.help);
  }

  /** Draws the choice and its cost in their current state. The house calls this on any news from the server. */
  abstract draw(): void;

  /** Tells the house what is chosen. Do this last in a choice, since the house may draw its list again at once. */
  protected report(selection = this.distSelectCardUniqueIds): void {
    EventListener.emit(FORM_EVENT.RESET_CARD_GRID_STATUS, selection);
  }

  /** Call this when the player changes his choice. After a lost reply, the button is disabled until he does that. */
  protected beginChoice(): void {
    if (!this.isWaiting) showAnew(this);
  }

  /** Lets the button send a request that uses up cards or props. */
  protected onSpend<R extends Reply>(button: Button | null, send: Send<R>, rules: RequestRules<R>): void {
    onTap(button, () => isDoubleTap(button!.node) || this.spend(button, send, rules));
  }

  protected async spend<R extends Reply>(button: Button | null, send: Send<R>, rules: RequestRules<R>): Promise<void> {
    this.isWaiting = true;
    await request(button, send, { lost: null, ...rules });
    this.isWaiting = false;
  }
}

/** Whether a try has worked, by the status in its reply. One without a status has. */
export const isWon = (status: number | undefined): boolean => status !== GAME_CODE.FAILED;

/** The base of jobs that may fail. Players can pay diamonds or ingots to raise the chance. */
export abstract class GamblePanel extends WorkPanel {
  probabilityLabel!: Label;
  privilegeLabel: Label | null = null;
  costCoinLabel!: Label;
  costInsuranceLabel!: Label;
  costMoneyLabel!: Label;
  insuranceNode!: Node;
  insuranceSelectNode!: Node;
  moneyNode!: Node;
  moneySelectNode!: Node;

  override bindComponent(): void {
    super.bindComponent();
    onTap(this.insuranceNode, () => this.flip(this.insuranceSelectNode, this.moneySelectNode));
    onTap(this.moneyNode, () => this.flip(this.moneySelectNode, this.insuranceSelectNode));
  }

  get costType(): number {
    if (this.moneySelectNode.active) return COST_TYPE.MONEY;
    return this.insuranceSelectNode.active ? COST_TYPE.INSURANCE : 0;
  }

  protected flip(mark: Node, other: Node): void {
    this.beginChoice();
    mark.active = !mark.active;
    if (mark.active) hide(other);
    this.draw();
  }

  protected clearPayment(): void {
    hide(this.insuranceSelectNode, this.moneySelectNode);
  }
}

declare module '../../core/events' {
  interface Events {
    [FORM_EVENT.RESET_CARD_GRID_STATUS]: [selection: Selection];
  }
}
