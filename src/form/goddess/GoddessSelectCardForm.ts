import { BaseForm, eachDay, follow, isDoubleTap, onTap, setShown } from '../../components/base';
import { AudioMgr } from '../../core/AudioMgr';
import { roleValue } from '../../data/roleServerData';
import { AUDIO_FILE_PATH, COST_TYPE, GAME_CODE, ROLE_BASE_ID } from '../../define';
import { FormPath, SELECT_STATUS } from '../../define/client';
import { askToPay } from '../../dialog/ask';
import { fetchFor, filled } from '../../dialog/fetchFor';
import { baseTips } from '../../dialog/messageBox';
import { type Reply, type RequestRules, request, type Send } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { loadGoddessCards } from '../../net/playerLoading';
import type { GoddessCardData } from '../../protocols/records';
import type { CardGrid } from '../base/CardGrid';
import { endOffer, heldOffer, isOfferUsable, missingCards, registerOffer, replaceOffer } from './offer';
import { isTeamFull, showCards, teamCards } from './team';

const REFRESH_PRICE = { costType: COST_TYPE.INSURANCE, costValue: 50 };
const REFRESH_QUESTION = '确定花费50钻石刷新一次卡片吗,有几率刷新到15星顶级卡片哦';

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
  selectChangeCardIndex = -1;
  private offer: GoddessCardData[] = [];
  /** Whether an offer is being fetched or drawn. The buttons do nothing until the server knows the offer. */
  private isDrawing = false;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    onTap(this.selectCardBtn, () => this.onClickSelectCard());
    onTap(this.changeCardBtn, () => this.onClickChangeCard());
    onTap(this.refreshBtn, () => this.onClickRefreshCard());
  }

  override initForm(): void {
    void follow(this, this.draw);
    // The ruins may begin anew at midnight, with another team.
    void eachDay(this, () => this.updateSelectCard());
  }

  /** Fetches the offer. A new one is drawn only when the server itself has said that there is none. */
  async updateSelectCard(): Promise<void> {
    this.isDrawing = true;
    this.showOffer(heldOffer());
    const isKnown = await fetchFor(this, () => filled(loadGoddessCards(logicClient)), 'cards');
    const missing = isKnown && this.isValid ? missingCards(this.selectCardNode.children.length) : [];
    this.showOffer([...heldOffer(), ...missing]);
    if (missing.length) {
      await registerOffer(missing);
      this.showOffer(heldOffer());
    }
    this.isDrawing = false;
  }

  private showOffer(offer: GoddessCardData[]): void {
    this.offer = offer;
    if (offer.length && !offer[this.currentSelectCardIndex]) this.currentSelectCardIndex = 0;
    if (this.isValid) void this.draw();
  }

  private async draw(): Promise<void> {
    const held = heldOffer();
    if (!this.isDrawing && held.length) this.offer = held;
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

  private choose(offered: number, inTeam: number): void {
    if (isOfferUsable() && this.offer[offered]) this.currentSelectCardIndex = offered;
    this.selectChangeCardIndex = inTeam;
    void this.draw();
  }

  /** Takes the chosen card into the team. When no offer has arrived yet, it asks for one again. */
  private onClickSelectCard(): unknown {
    const card = this.offer[this.currentSelectCardIndex];
    if (this.isDrawing || isDoubleTap(this.selectCardNode)) return;
    if (!card) return this.updateSelectCard();
    return this.send(() => logicClient.ApiSelectGoddessCardData({ ...card, setTradeFlag: 0 }));
  }

  private onClickChangeCard(): unknown {
    const card = this.offer[this.currentSelectCardIndex];
    const setTradeFlag = this.selectChangeCardIndex;
    if (setTradeFlag < 0) return baseTips.openView('选择需要替换的卡牌');
    if (!card) return;
    return this.send(() => logicClient.ApiChangeGoddessBattleCard({ ...card, setTradeFlag }), {
      done: () => slideTips.addTips('替换成功'),
    });
  }

  /**
   * The paid cards come also when the player has closed this screen before the answer, or when only his diamonds tell
   * that the call has worked.
   */
  private onClickRefreshCard(): unknown {
    const refresh = () => {
      const before = heldOffer();
      const diamonds = roleValue(ROLE_BASE_ID.INSURANCE);
      return this.send(() => logicClient.ApiRefreshGoddessBattleCard(), {
        lookAgain: async () => (roleValue(ROLE_BASE_ID.INSURANCE) < diamonds ? { code: GAME_CODE.SUCCESS } : undefined),
        granted: () => replaceOffer(before),
        done: () => {
          this.currentSelectCardIndex = 0;
          AudioMgr.instance().playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
        },
      });
    };
    return askToPay(REFRESH_QUESTION, REFRESH_PRICE, () => void refresh());
  }

  /**
   * Sends one call at a time. Then the team and the offer are fetched again: also after a refusal, since the server may
   * have other cards by now, and would refuse these again and again.
   */
  private async send(call: Send<Reply>, rules: RequestRules<Reply> = {}): Promise<void> {
    if (this.isDrawing) return;
    endOffer();
    let isInDoubt = false;
    const doubt = () => {
      isInDoubt = true;
      return '';
    };
    const reply = await request(this, call, { ...rules, refused: doubt, lost: doubt });
    if ((reply || isInDoubt) && this.isValid) await this.updateSelectCard();
  }
}
register('GoddessSelectCardForm', GoddessSelectCardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.GODDESS_SELECT_CARD_FORM]: GoddessSelectCardForm;
  }
}
