/*
 * Runs upgrades on the player's cards one by one and shows each step on the stove. `update` drives
 * `AutoRun`, which calls `autoUpgradeCard` for each tick. That method picks a step from
 * `candidates` and `recipes`, shows it and sends it to the server. `candidates` is refreshed only
 * by `draw`, and `recipes` only when the tab of the run is shown. Data must be loaded before the
 * first tab is shown, as `initForm` does, because drawing reads `options`. A run ends when no step
 * is found, and pauses when a reply is lost.
 */
import { BaseForm, follow, hide, isDoubleTap, onTap, playTap, setShown, show } from '../../components/base';
import { fillColumn, type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { heldCount, type ItemRecord, modelNameOf, propRecord } from '../../data/items';
import { roleValue } from '../../data/roleServerData';
import { COST_TYPE, DATA_TYPE, ROLE_BASE_ID } from '../../define';
import { FormPath } from '../../define/client';
import { ask, askBeforeLoss } from '../../dialog/ask';
import { baseTips } from '../../dialog/messageBox';
import { request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register, type ScrollView } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { loadTempData } from '../../net/playerLoading';
import { CardGrid } from '../base/CardGrid';
import type { CardEntry } from '../base/cardChoices';
import { isLastOne } from '../base/lastCard';
import { toggleLock } from '../base/lockCard';
import { percent } from '../base/percent';
import { AutoRun } from './AutoRun';
import { findUpgradeCardData, possibleMaterials, type Step } from './autoChoice';
import {
  loadOptions,
  loadRecipes,
  loadRows,
  type Recipe,
  type RunOptions,
  type SettingsRow,
  saveOptions,
  saveRows,
} from './autoSettings';
import { candidateGrid, candidatesOf, cloversOf, PANTRY } from './autoStock';
import { heldCard, heldProp, noTap, propNumber, showCard, showProp } from './cells';
import { costIn, upgradeRate } from './chances';
import { UpgradeSetItem } from './UpgradeSetItem';
import { isGifted } from './upgradeRules';
import { isWon, tellOutcome } from './WorkPanel';

const [RUN_TAB, SETTINGS_TAB] = [1, 2];

/** Upgrades one card after the other, as the player has set it, until no card fits or he stops it. */
export class AutoUpgradeForm extends BaseForm {
  static override prefabPath = FormPath.AUTO_UPGRADE_FORM;
  override currencyBar = 'barred' as const;

  closeBtn!: Button;
  baseMenuNode!: Node;
  workNode!: Node;
  settingsNode!: Node;
  upgradeSetNode!: ScrollView;
  cardScrollViewNode!: Node;
  assistantListNode!: Node;
  upgradeCardNode!: Node;
  /**
   * Has one child for each side card, filled by index in `showStep`.
   */
  upgradeMaterialNode!: Node;
  assistantGridNode!: Node;
  protectGridNode!: Node;
  upgradeSuccNode!: Node;
  bindNode!: Node;
  selectBindNode!: Node;
  lowStarNode!: Node;
  selectLowStarNode!: Node;
  upgradeCardNameLabel!: Label;
  protectPropCountLabel!: Label;
  probabilityLabel!: Label;
  costCoinLabel!: Label;
  coinLabel!: Label;
  descLabel!: Label;
  autoUpgradeLabel!: Label;
  succCountLabel!: Label;
  autoUpgradeBtn!: Button;
  succBagBtn!: Button;
  lockCardBtn!: Button;

  /** The highest star that is still upgraded. A card that rises above it is finished. */
  maxUpgradeLevel = 2;
  private menu!: BaseMenu;
  private cardList!: ScrollList<ItemRecord | null>;
  /**
   * Created with the form, so `update` can call it before anything is loaded. It does nothing
   * until the player taps.
   */
  private readonly run = new AutoRun(() => this.autoUpgradeCard());
  private options!: RunOptions;
  /**
   * What the run works with. `rows` is the separate copy that the settings edit, so a change there
   * can't disturb a run before the recipes are loaded again.
   */
  private recipes: Recipe[] = [];
  private rows: SettingsRow[] = [];
  /**
   * The cards from the last `draw`. Each step is chosen from these, not from a fresh look at the
   * bag.
   */
  private candidates: CardEntry[] = [];
  /** What the last run has made. It stays listed until the next one starts or an option changes. */
  private finished: CardEntry[] = [];
  /**
   * Kept as an id rather than a card, because a run may use the card up before the lock is tapped.
   */
  private tappedId = '';
  /** Whether the player knows that a run may use up cards that he would miss. */
  private isWarned = false;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.autoUpgradeBtn, () => this.onClickAutoCardUpgrade());
    // Flips between 0 and 1. While a run is on, a tap on either option is ignored, so the choice
    // of cards can't change under it.
    onTap(this.bindNode, () => this.run.isOn || this.setOptions({ bind: 1 - this.options.bind }));
    onTap(this.lowStarNode, () => this.run.isOn || this.onClickUpgrade3Star());
    onTap(this.lockCardBtn, () => this.onClickLockCard());
    onTap(this.succBagBtn, () => this.onClickUpgradeSuccBag());
    this.menu = this.baseMenuNode.getComponent(BaseMenu)!;
    await this.menu.init({
      direction: 'vertical',
      arrMenuLabelInfoList: [
        { menuIndex: RUN_TAB, menuLabel: '自动强化' },
        { menuIndex: SETTINGS_TAB, menuLabel: '强化设置' },
      ],
      callBack: (tab) => this.updateSelectMenu(tab),
    });
    this.cardList = await setUpList(this.cardScrollViewNode, CardGrid, {
      colCount: 4,
      itemSpaceX: 5,
      itemSpaceY: 5,
      callBack: (_cell, entry) => this.onClickCardGridEvent(entry),
    });
  }

  override async initForm(): Promise<void> {
    await loadTempData(logicClient);
    // The form may have been closed while the data was loading.
    if (!this.isValid) return;
    this.options = loadOptions();
    // Comes after the options are loaded, since showing this tab draws them.
    await this.updateSelectMenu(RUN_TAB);
  }

  /**
   * Not awaited, because a tick can last many frames. `AutoRun` itself ignores calls while one is
   * under way.
   */
  override update(dt: number): void {
    void this.run.update(dt);
  }

  /** A run goes on while the settings are shown. Changes count as soon as the tab of the run is shown again. */
  updateSelectMenu(tab: number): unknown {
    // Marks the tab here too, since `initForm` calls this method without a tap on the menu.
    this.menu.updateMenuStatus(tab);
    hide(this.lockCardBtn);
    setShown(tab === RUN_TAB, this.workNode);
    setShown(tab === SETTINGS_TAB, this.settingsNode);
    if (tab === SETTINGS_TAB) return this.updateUpgradeSetInfo();
    this.recipes = loadRecipes();
    // Starts from the present value, so it never falls while the form lives and holds even without
    // recipes. From 2, recipes for stars 1 and 4 raise it to 4.
    const topStar = Math.max(this.maxUpgradeLevel, ...this.recipes.map(({ star }) => star));
    // What was finished below the new top star may go on to be upgraded.
    if (topStar > this.maxUpgradeLevel) this.finished = [];
    this.maxUpgradeLevel = topStar;
    return this.updateUpgradeDesc();
  }

  private updateUpgradeSetInfo(): unknown {
    this.rows = loadRows();
    return fillColumn(this.upgradeSetNode, UpgradeSetItem, this.rows, {
      // Saves the whole table after a change in a row. The run sees it only when `loadRecipes` is
      // called again.
      onMake: (cell) => cell.addGridEvent(() => saveRows(this.rows)),
    });
  }

  // ---------------------------------------------------------------- showing

  private updateUpgradeDesc(): void {
    // Empties the stove first, so no step from before stays beside the new list.
    this.showStep(null);
    void follow(this, this.draw);
  }

  private draw(): void {
    this.showState();
    this.initUpgradeCardGridList();
    this.initAssistantGridList();
  }

  /**
   * Touches only ticks, texts and counts, so it can be called after a tap or a win without
   * building the lists again.
   */
  private showState(): void {
    const { bind, anyBelow3 } = this.options;
    setShown(bind === 1, this.selectBindNode);
    setShown(anyBelow3 === 1, this.selectLowStarNode);
    this.coinLabel.text = `当前金币数:${roleValue(ROLE_BASE_ID.COIN)}`;
    // With bound cards and a top star of 3, this reads `自动强化绑定3星级卡牌`.
    this.descLabel.text = `自动强化${bind ? '绑定' : ''}${this.maxUpgradeLevel}星级卡牌`;
    this.autoUpgradeLabel.text = this.run.isOn ? '取消强化' : '自动强化';
    this.succCountLabel.text = `成功卡牌 ${this.finished.length}`;
  }

  private initUpgradeCardGridList(): void {
    this.candidates = candidatesOf(this.options.bind, this.maxUpgradeLevel);
    // The grid gets its own list, which may hold empty places. `candidates` stays as it is for
    // choosing steps.
    this.cardList.replaceListData(candidateGrid(this.candidates));
  }

  private initAssistantGridList(): void {
    const clovers = cloversOf(this.options.bind);
    // Goes by the holders, so clovers beyond the last one aren't shown. A holder without a clover
    // isn't grey, since only a count of exactly 0 is.
    this.assistantListNode.children.forEach((holder, i) => {
      const clover = heldProp(clovers[i]?.propID);
      showProp(holder, clover, noTap).setGridGrayscale(clover?.propsCount === 0);
    });
  }

  /** Hides the lock button too, because it belongs to the card that was tapped last. */
  private showMain(card: CardEntry | null): void {
    hide(this.lockCardBtn);
    showCard(this.upgradeCardNode, card, noTap);
    this.upgradeCardNameLabel.text = card ? modelNameOf(card.cardId) : '';
  }

  /**
   * Fills the whole stove from one step. Null empties it: no cards or props, a chance of 0 and no
   * price.
   */
  private showStep(step: Step<CardEntry> | null): void {
    const { main = null, materials = [], cloverID = null, charmID = null, charmCount = 0 } = step ?? {};
    const rate = main && upgradeRate(main, materials, 0, propNumber(cloverID));
    // Removes the mark of the last success, which would otherwise stay on the next card.
    hide(this.upgradeSuccNode);
    this.showMain(main);
    this.upgradeMaterialNode.children.forEach((holder, i) => {
      showCard(holder, materials[i] ?? null, noTap);
    });
    showProp(this.assistantGridNode, cloverID ? propRecord(cloverID) : null, noTap);
    showProp(this.protectGridNode, charmID ? propRecord(charmID) : null, noTap);
    // Needed before held: 2 charms out of 15 read `2/15`.
    this.protectPropCountLabel.text = charmID ? `${charmCount}/${heldCount(charmID)}` : '';
    this.probabilityLabel.text = percent(rate?.baseProbability ?? 0);
    this.costCoinLabel.text = MathUtil.toFixedWan(costIn(rate, COST_TYPE.COIN), 0);
  }

  // ---------------------------------------------------------------- the run

  private findStep(): Step<CardEntry> | string {
    // Returns a text instead of a step if nothing fits. Callers tell the two apart by `typeof`,
    // and the text is shown to the player as the reason.
    return findUpgradeCardData(this.candidates, this.recipes, this.options.anyBelow3 === 1, PANTRY);
  }

  /** The last card of a kind, or one with a good talent, if a run may use it up. Beginners have one card of each kind. */
  private findEndangered(): CardEntry | undefined {
    // Looks at what the whole run may use, not just at the next step, because the player is asked
    // only once before it.
    const materials = possibleMaterials(this.candidates, this.recipes, this.options.anyBelow3 === 1);
    return materials.find((card) => isGifted(card) || isLastOne(card, materials));
  }

  private onClickAutoCardUpgrade(): unknown {
    // Asks only before a start, once in the life of the form, and only if a step exists. Stopping
    // never asks. If no step fits, the run starts anyway, and its first tick tells the reason and
    // ends it.
    const endangered = !this.run.isOn && !this.isWarned && typeof this.findStep() !== 'string' && this.findEndangered();
    if (!endangered) return this.switchRun();
    const question = `自动强化可能把${modelNameOf(endangered.cardId)}也当副卡用掉，锁定了才会留下，是否开始？`;
    return askBeforeLoss(question, () => {
      this.isWarned = true;
      // The answer may come after the form has closed. The warning still counts as given.
      if (this.isValid) this.switchRun();
    });
  }

  private switchRun(): void {
    // Stops count as taps too, and a tick sets the count back to 0. The sixth tap without a tick
    // in between trips the run.
    this.run.tap();
    if (this.run.isTripped) void baseTips.show({ text: '使用连点器强化将有可能被自动封号,请谨慎使用', kind: 'danger' });
    else if (this.run.isOn) this.finished = [];
    this.showState();
  }

  /** One tick of the run; false if the server's reply was lost. */
  private async autoUpgradeCard(): Promise<boolean> {
    const step = this.findStep();
    if (typeof step === 'string') {
      slideTips.addTips(`未找到满足条件强化的卡牌:${step}`);
      // Ends the run but still reports true, because nothing was sent and so nothing is unknown.
      return this.endRun();
    }
    // Shown before the request, so the player sees the cards and the chance while the reply is on
    // its way.
    this.showStep(step);
    const { main, materials, cloverID, charmID } = step;
    const [clover, charm] = [propNumber(cloverID), propNumber(charmID)];
    // Only `lost` changes this. A failed upgrade leaves it true, and the run goes on with the next
    // tick.
    let isAnswered = true;
    const ids = materials.map(({ uniqueId }) => uniqueId);
    await request(this, () => logicClient.ApiCardUpgrade(main.uniqueId, ids, clover, 0, charm), {
      as: 'toast',
      // The run itself waits after a lost reply.
      spends: false,
      granted: ({ upgradeStatus }) => tellOutcome(isWon(upgradeStatus), '强化失败'),
      done: ({ upgradeStatus, uniqueId }) => isWon(upgradeStatus) && this.showWon(heldCard(uniqueId)),
      lost() {
        // Makes the tick return false, which pauses `AutoRun` while `isOn` stays true. So the next
        // tap stops the run and the one after it starts it again, as the message says.
        isAnswered = false;
        return '没有收到回音，自动强化停住了。看过卡牌以后，取消再重新开始';
      },
    });
    return isAnswered;
  }

  private endRun(): true {
    // Set directly, because `tap` would count this as a tap of the player.
    this.run.isOn = false;
    // Redraws but keeps `finished`, so the cards just made can still be opened.
    this.updateUpgradeDesc();
    return true;
  }

  private showWon(card: CardEntry | null): void {
    slideTips.addTips('强化成功');
    // Only a card that rises just past the top star is finished. With a top star of 2, reaching 3
    // adds it, while going from 0 to 1 doesn't. A card that isn't found is not added.
    if (card?.level === this.maxUpgradeLevel + 1) this.finished.push(card);
    show(this.upgradeSuccNode);
    this.showMain(card);
    // Needed after the push, so that the button shows the new count.
    this.showState();
  }

  private onClickUpgradeSuccBag(): unknown {
    const title = `强化${this.maxUpgradeLevel} 星成功卡牌`;
    // Hands over a copy, since a run that goes on adds to the original.
    return formMgr.openFormPath(FormPath.CARD_AWARD_TIP_FORM, [...this.finished], title);
  }

  // ---------------------------------------------------------------- options and locks

  private setOptions(change: Partial<RunOptions>): void {
    // Keeps the option that isn't in `change`. The redraw below is needed because `candidates`
    // depends on the options.
    this.options = { ...this.options, ...change };
    saveOptions(this.options);
    this.finished = [];
    this.updateUpgradeDesc();
  }

  private onClickUpgrade3Star(): unknown {
    // Only turning this on asks first, because it widens what may be used up. Turning it off takes
    // effect at once.
    if (this.options.anyBelow3) return this.setOptions({ anyBelow3: 0 });
    const turnOn = () => this.isValid && this.setOptions({ anyBelow3: 1 });
    return ask('默认3星以下是1=0+0,2=1+0,3=2+1,选择3星以下任意卡牌自动强化,请确认', turnOn);
  }

  private onClickCardGridEvent({ dataType, uniqueId }: ItemRecord): void {
    playTap();
    if (dataType !== DATA_TYPE.CARD) return;
    this.tappedId = uniqueId ?? '';
    // Must come before the button is shown, since `showMain` hides it. During a run, the next step
    // puts its own card back on the stove.
    this.showMain(heldCard(uniqueId));
    show(this.lockCardBtn);
  }

  private onClickLockCard(): unknown {
    // Looked up anew at each tap. If the card is gone, nothing happens.
    const card = heldCard(this.tappedId);
    return card && !isDoubleTap(this.lockCardBtn.node) && toggleLock(this.lockCardBtn, card);
  }
}
register('AutoUpgradeForm', AutoUpgradeForm);

/**
 * Tells the type checker which form belongs to this path. It has no effect at run time.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.AUTO_UPGRADE_FORM]: AutoUpgradeForm;
  }
}
