import {
  BaseForm,
  follow,
  isDoubleTap,
  loadPrefab,
  onTap,
  playTap,
  SkeletonView,
  setPicture,
  showAnew,
} from '../../components/base';
import { picture, showPrice } from '../../components/kit';
import { type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesAwardConfig } from '../../config/analysesAwardConfig';
import { analysesRoleConfig } from '../../config/analysesRoleConfig';
import { AudioMgr } from '../../core/AudioMgr';
import { isUnderWay } from '../../core/pending';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { TimeUtil } from '../../core/timeUtil';
import { heldCount, propRecord } from '../../data/items';
import { roleValue } from '../../data/roleServerData';
import {
  AUDIO_FILE_PATH,
  COST_TYPE,
  DIST_WISH_TYPE,
  GAME_PROP_ID,
  MAX_LIMIT,
  ROLE_BASE_ID,
  WISH_AWARD_TYPE,
} from '../../define';
import { FormPath } from '../../define/client';
import { showAwards } from '../../dialog/claim';
import { request } from '../../dialog/request';
import { type Button, input, type Label, type Node, register, type Sprite, tween } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { WishPropData } from '../../protocols/records';
import { fillItems } from '../base/PropGrid';
import { WishAwardListItem } from './WishAwardListItem';
import { buyDrawProp, prizeRecord, spin, wishAngle, wishOdds } from './wheels';

const { COIN, PROP, SUPPER } = WISH_AWARD_TYPE;
const { WISH_PROP } = GAME_PROP_ID;
const EFFECT = 'spine/skills/0x80000004/root';
const EFFECT_MIDDLE = 50;
const SHAKES = 4;

const freeWishesLeft = () =>
  (analysesRoleConfig.getRoleVipInfoByExp(roleValue(ROLE_BASE_ID.VIP))?.dailyFreeWishCount ?? 0) -
  roleValue(ROLE_BASE_ID.DAILY_FREE_WISH_COUNT);

/** Three wheels of prizes. One wish turns the spoon to its prize; ten wishes light up their prizes all at once. */
export class WishAwardForm extends BaseForm {
  static override prefabPath = FormPath.WISH_AWARD_FORM;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  baseMenuNode!: Node;
  wishTypeSprite!: Sprite;
  wishRotationNode!: Node;
  wishAwardNode!: Node;
  wishActionNode!: Node;
  wishOneBtn!: Button;
  wishOneCostNode!: Node;
  wishOneTimeLabel!: Label;
  wishTenBtn!: Button;
  wishTenCostNode!: Node;
  wishTenTimeLabel!: Label;
  wishCountLabel!: Label;
  wishPropCountLabel!: Label;
  buyPropCountBtn!: Button;
  awardScrollViewNode!: Node;
  awardScrollList!: ScrollList<WishPropData>;

  currentSelectWishType: number = COIN;
  /** 1 if the button for one wish was last drawn as free, otherwise 0. The wish sends this value. */
  oneFreeWish = 0;
  /** 1 if the button for ten wishes was last drawn as free, otherwise 0. */
  tenFreeWish = 0;
  /** Prizes that the player has won, but to which the spoon has not turned yet. */
  arrWishPropInfoList: WishPropData[] = [];
  private won: WishPropData[] = [];
  private isTurning = false;
  private updateTime = 0;

  private get kinds(): string[] {
    return analysesAwardConfig.getWishPropTypeByIndex(this.currentSelectWishType) ?? [];
  }

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.buyPropCountBtn, () => buyDrawProp(WISH_PROP));
    onTap(this.wishOneBtn, () => this.onClickWishOneCount(), { sound: null });
    onTap(this.wishTenBtn, () => this.onClickWishTenCount());
    const types = [COIN, PROP, SUPPER];
    [this.awardScrollList] = await Promise.all([
      setUpList(this.awardScrollViewNode, WishAwardListItem),
      this.baseMenuNode.getComponent(BaseMenu)!.init({
        direction: 'horizontal',
        menuNode: await loadPrefab(this.node, 'WishMenuGrid'),
        arrMenuLabelInfoList: types.map((menuIndex) => ({ menuIndex, menuLabel: DIST_WISH_TYPE[menuIndex]! })),
        arrMenuItemDataList: types,
        callBack: (type) => this.onClickWishMenu(type),
      }),
    ]);
    this.awardScrollList.updateListData(this.won);
  }

  /** `type` is 0 if a task has led the player here. */
  override initForm(type: WISH_AWARD_TYPE | 0 = 0): Promise<void> {
    this.updateSelectMenu(type || COIN);
    return follow(this, this.updateWishInfo);
  }

  override update(dt: number): void {
    this.updateTime += dt;
    if (this.updateTime < 1) return;
    this.updateTime = 0;
    this.updateWishInfo();
  }

  onClickWishMenu(type: number): void {
    playTap();
    this.updateSelectMenu(type);
  }

  updateSelectMenu(type: number): void {
    if (!this.isTurning) this.currentSelectWishType = type;
    this.baseMenuNode.getComponent(BaseMenu)!.updateMenuStatus(this.currentSelectWishType);
    if (this.isTurning) return;
    showAnew(this.wishOneBtn);
    void setPicture(this.wishTypeSprite, `image/form/award/round${type}`);
    this.updateWishPropTypeInfo();
    this.updateWishInfo();
  }

  updateWishPropTypeInfo(): void {
    const info = analysesAwardConfig.getWishAwardInfoIndex(this.currentSelectWishType);
    const cells = this.kinds.map((kind) => prizeRecord(kind, 0, { probability: info && wishOdds(info, kind) }));
    void fillItems(this.wishAwardNode, cells);
  }

  updateWishInfo(): void {
    const info = analysesAwardConfig.getWishAwardInfoIndex(this.currentSelectWishType);
    const left = MAX_LIMIT.MAX_WISH_AWARD_COUNT - roleValue(ROLE_BASE_ID.DAILY_WISH_COUNT);
    // There is only room for two short lines.
    this.wishCountLabel.text = `许愿剩余次数[${left}] 免费次数[${freeWishesLeft()}]`.replace(' ', '\n');
    this.wishPropCountLabel.text = heldCount(WISH_PROP);
    // Only coins and the wish prop are usual, but an operator's wheel may take ingots or diamonds.
    const currency = info?.costCurrencyType || COST_TYPE.PROP;
    const icon = currency === COST_TYPE.PROP ? picture(WISH_PROP) : currency;
    const showCost = (cost: Node | null, time: Label | null, price: number | undefined, freeTime: ROLE_BASE_ID) => {
      const mayBeFree = this.currentSelectWishType === COIN && freeWishesLeft() > 0;
      const wait = roleValue(freeTime) - systemTimeMgr.systemTime;
      const isFree = mayBeFree && wait < 0;
      showPrice(cost, icon, isFree ? '免费' : `x${price ?? 0}`);
      time!.text = mayBeFree && !isFree ? TimeUtil.formatTimeForSecond(wait, true) : '';
      return Number(isFree);
    };
    const { oneFreeWish, tenFreeWish } = this;
    this.oneFreeWish = showCost(
      this.wishOneCostNode,
      this.wishOneTimeLabel,
      info?.costValue,
      ROLE_BASE_ID.FREE_WISH_TIME,
    );
    this.tenFreeWish = showCost(
      this.wishTenCostNode,
      this.wishTenTimeLabel,
      info?.tenCostValue,
      ROLE_BASE_ID.FREE_TEN_WISH_TIME,
    );
    // What was free costs something now.
    if (oneFreeWish > this.oneFreeWish) input.renew(this.wishOneBtn.node);
    if (tenFreeWish > this.tenFreeWish) input.renew(this.wishTenBtn.node);
  }

  // ---------------------------------------------------------------- wishing

  onClickWishOneCount(): unknown {
    if (this.isTurning) return;
    playTap();
    return this.wish(this.wishOneBtn, 1, this.oneFreeWish, (results) => {
      this.arrWishPropInfoList.push(...results);
      if (!this.isTurning) this.rotationNode();
    });
  }

  onClickWishTenCount(): unknown {
    return this.wish(this.wishTenBtn, 10, this.tenFreeWish, (results) => this.wishTenAction(results));
  }

  /** If the player has gone to another wheel before the reply arrives, his prizes are only listed. */
  private wish(button: Button, count: number, isFree: number, show: (results: WishPropData[]) => unknown): unknown {
    const other = count === 1 ? this.wishTenBtn : this.wishOneBtn;
    // The free wish that is under way may be the last one of the day.
    if (isDoubleTap(button.node) || (isFree && isUnderWay(other))) return;
    const type = this.currentSelectWishType;
    return request(button, () => logicClient.ApiRequestGetWishAward(type, count, isFree), {
      lost: null,
      granted: ({ arrWishPropInfoList: results }) => {
        // Who has closed the screen still wants to know what he has won.
        if (!this.isValid) return showAwards(results.map(({ propID, propCount }) => propRecord(propID, propCount)));
        if (type === this.currentSelectWishType) show(results);
        else this.addPropAwardDesc(results);
      },
    });
  }

  rotationNode(): void {
    const result = this.arrWishPropInfoList.pop();
    this.isTurning = result !== undefined;
    if (!result) return;
    const goOn = () => {
      this.addPropAwardDesc([result]);
      this.rotationNode();
    };
    const slot = this.kinds.indexOf(result.propType);
    if (slot < 0) return void goOn();
    this.wishAction();
    spin(this.wishRotationNode, wishAngle(slot), goOn);
  }

  wishAction(): void {
    const shake = tween(this.wishActionNode);
    for (let i = 0; i < SHAKES; i++) shake.to(0.15, { angle: -30 }, 'quadInOut').to(0.15, { angle: 30 }, 'quadInOut');
    shake.to(0.2, { angle: 0 }, 'quadInOut').start();
  }

  async wishTenAction(results: WishPropData[]): Promise<void> {
    this.wishRotationNode.opacity = 0;
    this.addPropAwardDesc(results);
    const slots = results.flatMap(({ propType }) => this.wishAwardNode.children[this.kinds.indexOf(propType)] ?? []);
    await Promise.all(slots.map(lightUp));
    if (this.isValid) this.wishRotationNode.opacity = 255;
  }

  addPropAwardDesc(results: WishPropData[]): void {
    this.won = [...this.won, ...results];
    const list = this.awardScrollList;
    // Scrolling a short list to its end would move its rows to the lower edge of the view.
    const fits = this.won.length * (list.itemHeight + list.option.itemSpaceY) <= list.viewHeight;
    list.updateListData(this.won, fits ? 0 : this.won.length - 1);
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
  }
}
register('WishAwardForm', WishAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.WISH_AWARD_FORM]: WishAwardForm;
  }
}

/** Plays the effect once in a slot. Resolves when it has ended, or at once if it can't be loaded. */
async function lightUp(slot: Node): Promise<void> {
  const effect = SkeletonView.create(slot, 'EffectNode');
  effect.node.y = -EFFECT_MIDDLE;
  if (await effect.load(EFFECT)) await new Promise<void>((end) => effect.play('IDLE1', false, end) || end());
  if (effect.isValid) effect.node.destroy();
}
