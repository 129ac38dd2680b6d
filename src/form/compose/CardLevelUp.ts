import { listen } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import type { CardLevelUpInfo } from '../../config/records/card';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { roleValue } from '../../data/roleServerData';
import { AUDIO_FILE_PATH, ROLE_BASE_ID } from '../../define';
import { FormPath, HELP_POP_UP_TYPE, SERVER_NOTIFY_CLIENT_FROM } from '../../define/constant';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { CardLevelData } from '../../protocols/records';
import { heldCount, type ItemRecord, modelNameOf } from '../base/items';
import { slideTips } from '../tips/slideTips';
import { heldProp, noTap, propNumber, showCard, showProp } from './cells';
import { abandonLesson, endLesson } from './lesson';
import { levelEntry, levelInfoOf, modelIDOf } from './lists';
import { playSound, WorkPanel } from './WorkPanel';

const [ENOUGH, SHORT] = ['#FFFFFF', '#FF8A78'];

function attackLine({ modelID, limitLevel, arrLevelValueList }: CardLevelUpInfo, level: number): string {
  if (level >= limitLevel) return `已达最高等级,攻击力:${arrLevelValueList[level] ?? 0}`;
  const base = analysesCardConfig.getCardStarByID(modelID)?.arrStarValues[0] ?? 0;
  return `下一级攻击力:${base + (arrLevelValueList[level + 1] ?? 0)}`;
}

/** Raises the level of a kind of card, which adds to the attack of every card of that kind. */
export class CardLevelUp extends WorkPanel {
  static readonly prefabPath = 'prefabs/form/compose/CardLevelUp';
  protected readonly help = HELP_POP_UP_TYPE.LEVEL_UP;

  levelUpCardNode: Node | null = null;
  materialNode: Node | null = null;
  cardNameLabel: Label | null = null;
  levelLabel: Label | null = null;
  levelUpTipLabel: Label | null = null;
  costCoinLabel: Label | null = null;
  levelUpBtn: Button | null = null;

  private kind: ItemRecord | null = null;

  protected get chosen() {
    return [this.kind && { ...this.kind, uniqueId: modelIDOf(this.kind), cardId: 1 }];
  }

  override bindComponent(): void {
    super.bindComponent();
    this.onSpend(this.levelUpBtn, () => this.onClickCardLevelUp(), {
      as: 'toast',
      lost() {
        abandonLesson();
        return '';
      },
      granted() {
        playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
        slideTips.addTips('升级成功');
      },
      done: endLesson,
      refused: abandonLesson,
    });
  }

  override onEnable(): void {
    listen(this, {
      [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_PROP_DATA]: this.draw,
      // Coins can be bought from the bar above the house.
      [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_BASE_VALUE]: this.draw,
    });
  }

  initCardLevelUp(): void {
    this.kind = null;
    this.draw();
  }

  updateCardLevelData(kind: ItemRecord): void {
    this.beginChoice();
    this.kind = kind;
    if (this.draw()) this.report();
  }

  notifyUpdateCardLevelData({ cardId, level }: CardLevelData): void {
    this.updateCardLevelData(levelEntry(cardId, level));
  }

  /** False when there is no price to show. */
  private draw(): boolean {
    const { kind } = this;
    const level = kind?.level ?? 0;
    const info = kind && levelInfoOf(kind);
    const step = info && analysesCardConfig.getNextCardLevelCost(info.modelID, level);
    const prices = step?.arrCostCurrencyList.map(({ value }) => value) ?? [];
    showCard(this.levelUpCardNode, kind, noTap);
    this.cardNameLabel!.text = kind ? modelNameOf(kind.cardId!) : '';
    this.levelLabel!.text = info ? `${level}/${info.limitLevel}` : '0';
    this.levelUpTipLabel!.text = info && step ? attackLine(info, level) : '';
    this.costCoinLabel!.text = MathUtil.formatMoney(prices.at(-1) ?? 0);
    const hasMaterials = this.showMaterials(
      info && step ? info.arrMaterialInfoList : [],
      step?.arrMaterialCountList ?? [],
    );
    const hasCoins = prices.every((price) => price <= roleValue(ROLE_BASE_ID.COIN));
    this.levelUpBtn!.interactable = Boolean(info && step && level < info.limitLevel) && hasCoins && hasMaterials;
    return Boolean(step);
  }

  /** True when all are held. */
  private showMaterials(materials: readonly { propID: string }[], counts: readonly number[]): boolean {
    const areHeld = this.materialNode!.children.map((holder, i) => {
      const propID = materials[i]?.propID ?? null;
      const cell = showProp(holder, heldProp(propID), () =>
        formMgr.openFormPath(FormPath.EXCHANGE_FORM, '兑换', propNumber(propID)),
      );
      if (!propID) return true;
      const [needed, held] = [counts[i] ?? 0, heldCount(propID)];
      cell.updateNeedCountColor(`${needed}/${held}`, needed > held ? SHORT : ENOUGH);
      return needed <= held;
    });
    return areHeld.every(Boolean);
  }

  private onClickCardLevelUp() {
    if (!this.kind) return;
    return logicClient.ApiCardLevelUp(this.kind.cardId!);
  }
}
register('CardLevelUp', CardLevelUp);
