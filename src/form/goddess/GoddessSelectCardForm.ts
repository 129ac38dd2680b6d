/*
 * Shows an offer of cards beside the player's team and sends what he does with them: take one,
 * replace one, or pay for a new offer. updateSelectCard completes the offer and registers it with
 * the server; draw then paints both rows from the offer, the team and the two chosen places. A
 * request that succeeds, or a notice from the server, leads to updateGoddessCardData, which starts
 * the next offer once none is held. isDrawing guards the time in between, when the local offer
 * runs ahead of the server's.
 */
import { BaseForm, follow, isDoubleTap, listen, onTap, setShown } from '../../components/base';
import { AudioMgr } from '../../core/AudioMgr';
import { AUDIO_FILE_PATH, COST_TYPE } from '../../define';
import { FormPath, SELECT_STATUS, SERVER_NOTIFY_CLIENT_FROM } from '../../define/client';
import { askToPay } from '../../dialog/ask';
import { baseTips } from '../../dialog/messageBox';
import { type Reply, type RequestRules, request, type Send } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, input, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { GoddessCardData } from '../../protocols/records';
import type { CardGrid } from '../base/CardGrid';
import { endOffer, heldOffer, isOfferUsable, missingCards, registerOffer } from './offer';
import { isTeamFull, showCards, teamCards } from './team';

/**
 * The question below has the 50 written into its text, so the two must change together.
 */
const REFRESH_PRICE = { costType: COST_TYPE.INSURANCE, costValue: 50 };
const REFRESH_QUESTION = '确定花费50钻石刷新一次卡片吗,有几率刷新到15星顶级卡片哦';

/**
 * Marks the cell at this place and clears the others. A place of -1 matches no cell and clears the
 * whole row.
 */
function markOnly(cells: CardGrid[], chosen: number): void {
  for (const [place, cell] of cells.entries()) {
    cell.updateItemStatus(cell.itemData, place === chosen ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT);
  }
}

/** Here the player fills his team, one card from each offer. When it is full, he can replace cards by offered ones. */
export class GoddessSelectCardForm extends BaseForm {
  static override prefabPath = FormPath.GODDESS_SELECT_CARD_FORM;

  closeBtn!: Button;
  selectCardNode!: Node;
  teamNode!: Node;
  selectCardBtn!: Button;
  changeCardBtn!: Button;
  refreshBtn!: Button;

  currentSelectCardIndex = 0;
  /**
   * The place in the team whose card is to be replaced, counted from 0; -1 while none is chosen.
   */
  selectChangeCardIndex = -1;
  private offer: GoddessCardData[] = [];
  /** Whether the server is being told of an offer. The buttons do nothing until it knows all cards. */
  private isDrawing = false;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    onTap(this.selectCardBtn, () => this.onClickSelectCard());
    onTap(this.changeCardBtn, () => this.onClickChangeCard());
    onTap(this.refreshBtn, () => this.onClickRefreshCard());
  }

  override onEnable(): void {
    listen(this, { [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_GODDESS_CARD]: this.updateGoddessCardData });
  }

  override initForm(): void {
    // Must come before draw. It runs up to its first await at once, so this.offer is filled and
    // isDrawing is set when draw looks at them.
    void this.updateSelectCard();
    void follow(this, this.draw);
  }

  /** Shows the offer. Cards that it lacks are drawn, and the server is told of them. */
  async updateSelectCard(): Promise<void> {
    // With one card held and two still unsent, this gives the two, and the offer is 1 + 2 = 3
    // cards with nothing drawn anew. A new offer is drawn when there are neither held nor unsent
    // cards.
    const missing = missingCards(this.selectCardNode.children.length);
    this.offer = [...heldOffer(), ...missing];
    this.isDrawing = true;
    await registerOffer(missing);
    this.isDrawing = false;
    // The form may have been closed while the server was being told.
    if (!this.isValid) return;
    input.renew(this.selectCardBtn.node);
    await this.draw();
  }

  /** The server ends an offer when a card is taken, when others are paid for, and when the ruins begin anew. */
  private updateGoddessCardData(): void {
    // Registering changes the held cards as well, and must not start a second offer, hence the
    // check of isDrawing. Cards still held mean that the present offer goes on.
    if (!this.isDrawing && !heldOffer().length) void this.updateSelectCard();
  }

  private async draw(): Promise<void> {
    // While cards are being registered the held list is incomplete, so the local offer stays on
    // show. After that the held list is the one to go by.
    if (!this.isDrawing) this.offer = heldOffer();
    // A new offer can be shorter than the last: place 2 in an offer of one card falls back to 0.
    if (!this.offer[this.currentSelectCardIndex]) this.currentSelectCardIndex = 0;
    // A team with room gets the select button alone. A full team gets refresh, and replace as well
    // if the offer is usable.
    setShown(!isTeamFull(), this.selectCardBtn);
    setShown(isTeamFull(), this.refreshBtn);
    setShown(isTeamFull() && isOfferUsable(), this.changeCardBtn);
    const [offered, team] = await Promise.all([
      showCards(this.selectCardNode, this.offer, (place) => this.choose(place, this.selectChangeCardIndex)),
      showCards(this.teamNode, teamCards(), (place) => this.choose(this.currentSelectCardIndex, place)),
    ]);
    for (const cell of offered) cell.setGridGrayscale(!isOfferUsable());
    markOnly(offered, isOfferUsable() ? this.currentSelectCardIndex : -1);
    markOnly(team, this.selectChangeCardIndex);
  }

  /**
   * Takes both places, since each row passes the other row's current one along: with offer place 1
   * chosen, a tap on team cell 4 calls choose(1, 4). An unusable offer or an empty slot leaves the
   * offer place as it was, while the team place still moves.
   */
  private choose(offered: number, inTeam: number): void {
    if (isOfferUsable() && this.offer[offered]) this.currentSelectCardIndex = offered;
    this.selectChangeCardIndex = inTeam;
    void this.draw();
  }

  private onClickSelectCard(): unknown {
    const card = this.offer[this.currentSelectCardIndex];
    if (!card || isDoubleTap(this.selectCardNode)) return;
    // The same call also registers offered cards in offer.ts, where the flag is TEAM_SIZE or more.
    // A pick sends 0.
    return this.send(() => logicClient.ApiSelectGoddessCardData({ ...card, setTradeFlag: 0 }));
  }

  private onClickChangeCard(): unknown {
    const card = this.offer[this.currentSelectCardIndex];
    // Here the flag carries the team place to be replaced. The check for a negative value must
    // come first, because -1 is no place.
    const setTradeFlag = this.selectChangeCardIndex;
    if (setTradeFlag < 0) return baseTips.openView('选择需要替换的卡牌');
    if (!card) return;
    return this.send(() => logicClient.ApiChangeGoddessBattleCard({ ...card, setTradeFlag }), {
      done: () => slideTips.addTips('替换成功'),
    });
  }

  /**
   * The request is wrapped in a function and handed to askToPay, so opening the question sends
   * nothing by itself.
   */
  private onClickRefreshCard(): unknown {
    const refresh = () =>
      this.send(() => logicClient.ApiRefreshGoddessBattleCard(), {
        done: () => {
          // The new offer starts with its first card chosen, whatever was chosen in the old one.
          this.currentSelectCardIndex = 0;
          AudioMgr.instance().playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
        },
      });
    return askToPay(REFRESH_QUESTION, REFRESH_PRICE, refresh);
  }

  /** Sends one call at a time. */
  private async send(call: Send<Reply>, rules: RequestRules<Reply> = {}): Promise<void> {
    // Comes before endOffer, because during registration the unsent list is the very list being
    // worked through, and clearing it would drop cards from the offer.
    if (this.isDrawing) return;
    endOffer();
    // The caller's rules are spread last and so override the default. A request that fails leaves
    // the view as it is; one that succeeds asks for the next offer without waiting for a notice.
    if (await request(this, call, { lost: null, ...rules })) this.updateGoddessCardData();
  }
}
register('GoddessSelectCardForm', GoddessSelectCardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.GODDESS_SELECT_CARD_FORM]: GoddessSelectCardForm;
  }
}
