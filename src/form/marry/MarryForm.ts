/*
 * Runs the marriage hall. `loadForm` connects the buttons and puts up both figures; `initForm` has
 * `follow` run `updateMarryData`, which switches between the parts for single players and for
 * couples and redraws them from the role's values. Only the partner's name has to be fetched for
 * this, and `mateUin` remembers whose name was asked for last. A divorce first asks the player,
 * naming the price, and sends its request when he agrees.
 */
import { BaseForm, follow, onTap, SkeletonView, setShown } from '../../components/base';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import { formMgr } from '../../core/formMgr';
import { dateText } from '../../core/timeUtil';
import { plainName } from '../../core/words';
import { roleValue } from '../../data/roleServerData';
import { AWARD_TYPE, MODEL_TYPE, ROLE_BASE_ID } from '../../define';
import { FORM_TYPE, FormPath, HELP_POP_UP_TYPE } from '../../define/client';
import { fetchIfPossible } from '../../dialog/fetchFor';
import { baseTips } from '../../dialog/messageBox';
import { request } from '../../dialog/request';
import { type Button, Label, type Node, type ProgressBar, register, Sprite } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { figurePath } from '../base/figurePaths';
import { milestonesOf } from '../base/rows/MilestoneRow';
import { costsOf, gradeOf, isMarried, loveLevel } from './love';

const { MARRY_LOVE_UIN, MARRY_LOVE_POINT, MARRY_HOT_LOVE_POINT, MARRY_WEDDING_TIME, MARRY_WEDDING_TYPE } = ROLE_BASE_ID;

const GROOM = '0x14d01410';
const BRIDE = '0x14d01320';

/**
 * Puts a figure into `place`. The idle animation starts only after `load` has reported success.
 */
async function stand(place: Node, modelID: string): Promise<void> {
  const figure = SkeletonView.create(place, 'Figure');
  if (await figure.load(figurePath(MODEL_TYPE.EQUIP, modelID))) figure.loop('IDLE2');
}

/** The marriage hall. It leads single players to a wedding, and couples to their dungeons, shop and prizes. */
export class MarryForm extends BaseForm {
  static override prefabPath = FormPath.MARRY_FORM;
  override formType = FORM_TYPE.UI_FULL_SCREEN;

  closeBtn!: Button;
  roleNode!: Node;
  mateRoleNode!: Node;
  mateNameLabel!: Label;
  singleNode!: Node;
  coupleNode!: Node;
  loveLevelNameLabel!: Label;
  loveLevelLabel!: Label;
  loveLevelBar!: ProgressBar;
  weddingTimeLabel!: Label;
  hotLoveNode!: Node;
  hotLoveLabel!: Label;
  hotLoveBar!: ProgressBar;
  hotLoveMarksNode!: Node;
  weddingBtn!: Button;
  marryPassBtn!: Button;
  divorceBtn!: Button;
  shopBtn!: Button;
  rankBtn!: Button;
  helpBtn!: Button;

  /**
   * The partner whose name was last asked for, or 0 for none.
   */
  private mateUin = 0;

  override loadForm(): Promise<unknown> {
    this.closeWith(this.closeBtn);
    onTap(this.weddingBtn, () => formMgr.openFormPath(FormPath.WEDDING_FORM));
    onTap(this.marryPassBtn, () => formMgr.openFormPath(FormPath.MARRY_PASS_FORM));
    onTap(this.shopBtn, () => formMgr.openFormPath(FormPath.MARRY_SHOP_FORM));
    onTap(this.rankBtn, () => formMgr.openFormPath(FormPath.HOT_LOVE_RANK_FORM));
    onTap(this.hotLoveNode, () => formMgr.openFormPath(FormPath.HOT_LOVE_AWARD_FROM));
    onTap(this.helpBtn, () => formMgr.openFormPath(FormPath.HELP_LIST_FORM, HELP_POP_UP_TYPE.MARRY));
    // The bride stands here for single players too, so the tap has to check for a marriage before
    // it opens the partner's details.
    onTap(
      this.mateRoleNode,
      () => isMarried() && formMgr.openFormPath(FormPath.ROLE_INFO_FORM, roleValue(MARRY_LOVE_UIN)),
    );
    onTap(this.divorceBtn, () => this.onClickDivorce());
    // Both figures load side by side, and the returned promise waits for both.
    return Promise.all([stand(this.roleNode, GROOM), stand(this.mateRoleNode, BRIDE)]);
  }

  override initForm(): Promise<void> {
    return follow(this, this.updateMarryData);
  }

  /** Runs again on news from the server, since the player's partner may divorce him while this screen is open. */
  updateMarryData(): void {
    // The two conditions are opposites. This keeps the two large buttons, which lie on the same
    // spot, from showing together.
    setShown(!isMarried(), this.singleNode, this.weddingBtn);
    setShown(isMarried(), this.coupleNode, this.hotLoveNode, this.marryPassBtn, this.divorceBtn);
    this.showLoveLevel();
    this.showHotLove();
    // Not awaited, so the rest of the screen doesn't wait for the name.
    void this.showMate();
  }

  /** Shows the partner's name. The two figures are always the same bride and groom, whoever has married. */
  private async showMate(): Promise<void> {
    const uin = roleValue(MARRY_LOVE_UIN);
    // Updates that leave the partner unchanged end here. So does the first one when the uin is 0,
    // which is also the starting value.
    if (uin === this.mateUin) return;
    // Set before the wait, so that another update during the fetch doesn't ask for the same name
    // again. The label is emptied next, or the former partner's name would stay meanwhile.
    this.mateUin = uin;
    this.mateNameLabel.text = '';
    // After a divorce the uin is 0: no request is sent, and the label stays empty.
    const mate = await fetchIfPossible(
      this,
      async () => (uin ? logicClient.ApiGetRoomRoleDataByUin(uin) : null),
      'mate',
    );
    if (mate) this.mateNameLabel.text = `爱人：${plainName(mate.name)}`;
  }

  private showLoveLevel(): void {
    const points = roleValue(MARRY_LOVE_POINT);
    const level = loveLevel();
    const next = analysesGameConfig.getNextLoveLevelInfoByPoint(points);
    // Also stops at level 0. The labels and the bar then keep what they had.
    if (!level?.loveLevel || !next) return;
    this.loveLevelNameLabel.text = `lv.${level.loveLevel}.${level.loveLevelName}`;
    this.weddingTimeLabel.text = `结婚纪念日:${dateText(roleValue(MARRY_WEDDING_TIME), 'yyyy-MM-dd')}`;
    this.loveLevelLabel.text = `${points}/${next.lovePoint}`;
    // Both numbers are totals, not points since the last level: 150 points with the next level at
    // 600 fill a quarter. The lower limit of 1 prevents a division by zero.
    this.loveLevelBar.progress = points / Math.max(1, next.lovePoint);
  }

  private showHotLove(): void {
    const points = roleValue(MARRY_HOT_LOVE_POINT);
    // `flatMap` flattens an empty array to nothing, so goals that are 0 or missing drop out: 0,
    // 100, 300 become 100, 300.
    const goals = milestonesOf(AWARD_TYPE.HOT_LOVE_POINT).flatMap(({ goal }) => goal || []);
    // The 1 keeps this above zero when there are no goals, as it divides below.
    const highest = Math.max(1, ...goals);
    this.hotLoveLabel.text = points;
    this.hotLoveBar.progress = points / highest;
    // The highest goal lies at the end of the bar. With goals of 100, 200 and 400, 200 points and
    // a width of 720, the bar is half full and the marks are at x = 180, 360 and 720. The two
    // hearts left over get the goal 0 and are hidden.
    this.hotLoveMarksNode.children.forEach((mark, i) => {
      const goal = goals[i] ?? 0;
      mark.active = goal > 0;
      mark.x = (this.hotLoveMarksNode.width * goal) / highest;
      mark.findComponent(Label)!.text = goal;
      mark.getComponent(Sprite)!.grey = goal >= points;
    });
  }

  /** A divorce costs as much as the wedding did. */
  private onClickDivorce(): unknown {
    const grade = gradeOf(roleValue(MARRY_WEDDING_TYPE));
    // Only defined here; it runs when the player agrees to the question below.
    const divorce = () =>
      request(this.divorceBtn, () => logicClient.ApiRequestDivorce(), {
        as: 'toast',
        lost: '没有收到回音，请重新进入礼堂查看',
        done: () => this.close(),
      });
    // Without a known grade of wedding there is no price to ask for, so no question appears.
    if (!grade) return;
    // `Object.entries` gives the keys as strings, so the currency has to become a number again: {
    // 3: 500 } gives one price with `costType` 3 and `costValue` 500.
    const prices = Object.entries(grade.distCostCurrency).map(([costType, costValue]) => ({
      costType: Number(costType),
      costValue,
    }));
    const question = `${grade.weddingName}离婚将花费:${costsOf(grade).join('')}`;
    return baseTips.show({ text: question, kind: 'danger', prices, onSure: divorce, onCancel: () => {} });
  }
}
register('MarryForm', MarryForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.MARRY_FORM]: MarryForm;
  }
}
