/*
 * Lets the player choose up to which star two aids are used, and keeps the choice in the setup
 * data of accountServerData. An Option joins the key of a setting with its tick and its box, so
 * the same code serves both. initForm shows the stored values, flip handles a tap on a tick, and
 * onClickClose stores both options before the form closes. store changes only the record in
 * memory; save then sends the whole record to the logic server.
 */
import { BaseForm, onTap } from '../../components/base';
import { accountServerData } from '../../data/accountServerData';
import { CARD_MAX_LEVEL } from '../../define';
import { FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type EditBox, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { ungrouped } from '../base/typed';
import { SAFE_STARS } from './upgradeRules';

interface Option {
  setting: string;
  /** Told where the star is out of range. */
  flaw: string;
  /**
   * The star that initForm puts in the box while the setting is 0.
   */
  suggested: number;
  area: Node;
  mark: Node;
  box: EditBox;
}

const save = () => void logicClient.ApiSaveSetupData(accountServerData.getSetupData());

/** Stores an option. If the option is on, but its star is out of range, returns false and stores nothing. */
function store({ setting, mark, box }: Option): boolean {
  const star = Number(ungrouped(box));
  // NaN fails both comparisons, so text that isn't a number counts as out of range. An option that
  // is off skips the check.
  if (mark.active && !(star > SAFE_STARS && star <= CARD_MAX_LEVEL)) return false;
  // 0 stands for off, so the typed star is not kept with an option that is off.
  accountServerData.getSetupData()[setting] = mark.active ? star : 0;
  return true;
}

/**
 * After a refusal the mark stays on, so the player can correct the star; closing the form tries to
 * store it again.
 */
function flip(option: Option): void {
  option.mark.active = !option.mark.active;
  if (store(option)) save();
  else void baseTips.openView(option.flaw);
}

/**
 * Here the player sets the highest star at which the upgrade panel still adds a clover or a charm by itself. Both
 * buttons save the settings.
 */
export class SetUpgradeForm extends BaseForm {
  static override prefabPath = FormPath.SET_UPGRADE_FORM;

  closeBtn!: Button;
  sureBtn!: Button;
  protectNode!: Node;
  selectProtectNode!: Node;
  protectUpgradeLevelEditBox!: EditBox;
  assistantNode!: Node;
  selectAssistantNode!: Node;
  assistantUpgradeLevelEditBox!: EditBox;

  private get options(): Option[] {
    return [
      {
        setting: 'assistantUpgradeLevel',
        flaw: '请输入正确的使用四叶草的卡牌最高星级',
        suggested: 12,
        area: this.assistantNode,
        mark: this.selectAssistantNode,
        box: this.assistantUpgradeLevelEditBox,
      },
      {
        setting: 'protectUpgradeLevel',
        flaw: '请输入正确的使用保级符的卡牌最高星级',
        suggested: 18,
        area: this.protectNode,
        mark: this.selectProtectNode,
        box: this.protectUpgradeLevelEditBox,
      },
    ];
  }

  override loadForm(): void {
    for (const button of [this.closeBtn, this.sureBtn]) onTap(button, () => this.onClickClose());
    for (const option of this.options) onTap(option.area, () => flip(option));
  }

  override initForm(): void {
    for (const { setting, suggested, mark, box } of this.options) {
      const star = accountServerData.getSetupData()[setting];
      mark.active = Boolean(star);
      // With 0 stored, the clover box shows 12 without a mark, and a tap on the tick then offers
      // 12 to store.
      box.text = String(star || suggested);
    }
  }

  onClickClose(): void {
    for (const option of this.options) store(option);
    save();
    this.close();
  }
}
register('SetUpgradeForm', SetUpgradeForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.SET_UPGRADE_FORM]: SetUpgradeForm;
  }
}
