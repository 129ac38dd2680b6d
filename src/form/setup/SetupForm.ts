import { BaseForm, fillSlots, onTap } from '../../components/base';
import { COLOR } from '../../components/kit';
import { analysesConfig } from '../../config/analysesConfig';
import { AudioMgr } from '../../core/AudioMgr';
import { accountServerData } from '../../data/accountServerData';
import { ARR_SET_UP_LIMIT_DATA_LIST, FormPath, ICP_LIST, SELECT_STATUS, VOLUME_TYPE } from '../../define/client';
import { type Button, Label, type Node, platform, register } from '../../engine';
import { FILING_ADDRESS } from '../../env';
import { host } from '../../hosts';
import { logicClient } from '../../net/LogicClient';
import { loadSettings } from '../../net/playerLoading';
import { showAgreementLinks } from '../welcome/agreementLinks';
import { LimitGrid, type SetupSwitch } from './LimitGrid';
import { VolumeItem } from './VolumeItem';

/** Volumes, switches and contacts. Changes take effect at once; the account's record is saved when the form closes. */
export class SetupForm extends BaseForm {
  static override prefabPath = FormPath.SET_UP_FORM;

  closeBtn!: Button;
  volumeNode!: Node;
  /** Holds the links to the agreements. */
  agreementNode!: Node;
  limitNode!: Node;
  icpNode!: Node;
  customerServiceLabel!: Label;
  communityNode!: Node;
  douYinNode!: Node;
  groupNode!: Node;

  /** Switches that the player has changed since the screen opened: the setting's name, and its new value. */
  private readonly switched: Record<string, number> = {};

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    onTap(this.icpNode, () => this.onClickIcp());
  }

  override async initForm(): Promise<void> {
    this.initPlatformAgreement();
    showLines(this.icpNode, ICP_LIST);
    this.showContacts();
    if (!accountServerData.hasSetupData) await loadSettings(logicClient);
    if (!this.isValid) return;
    const { MUSIC, SOUND } = VOLUME_TYPE;
    await fillSlots(this.volumeNode, VolumeItem, [MUSIC, SOUND]);
    await this.showSwitches();
  }

  initPlatformAgreement(): void {
    showAgreementLinks(this.agreementNode);
  }

  private async showSwitches(): Promise<void> {
    const setup = accountServerData.getSetupData();
    const cells = await fillSlots(this.limitNode, LimitGrid, ARR_SET_UP_LIMIT_DATA_LIST, {
      onMake: (cell) =>
        cell.addGridEvent((_cell, entry, status) =>
          this.onClickGuildLimitLevelGrid(cell, entry as SetupSwitch, status as SELECT_STATUS),
        ),
    });
    for (const cell of cells) {
      const entry = cell.getItemData()!;
      cell.updateItemStatus(entry, setup[entry.id] ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT);
    }
  }

  private showContacts(): void {
    const hasSupport = host.openSupport !== undefined;
    this.communityNode.active = !hasSupport;
    if (hasSupport) {
      this.customerServiceLabel.text = '点击联系客服';
      this.customerServiceLabel.color = COLOR.rim;
      // Not awaited: the host may never answer, and the player must be able to tap again.
      onTap(this.customerServiceLabel.node, () => void host.openSupport!());
      return;
    }
    const lines = analysesConfig.getQQGroupList(accountServerData.getContactChannel()) ?? [];
    showLines(this.douYinNode, lines);
    // The first line is the official account, which stands alone; the others are chat groups.
    showLines(this.groupNode, lines.slice(1));
  }

  /** Turns a setting on or off. */
  onClickGuildLimitLevelGrid(cell: LimitGrid, entry: SetupSwitch, status: SELECT_STATUS): void {
    const changed = status === SELECT_STATUS.SELECT ? SELECT_STATUS.UNSELECT : SELECT_STATUS.SELECT;
    this.switched[entry.id] = changed;
    accountServerData.setSetupDataValue(entry.id, changed);
    cell.updateItemStatus(entry, changed);
  }

  onClickIcp(): void {
    if (FILING_ADDRESS) platform.openUrl(FILING_ADDRESS);
  }

  override leave(): boolean | Promise<boolean> {
    // Nobody has to wait for this: the settings are sent until they are saved.
    void this.save();
    return super.leave();
  }

  private async save(): Promise<void> {
    const { musicVolume, soundVolume } = AudioMgr.instance();
    // If the account's settings were never loaded, saving now would delete what other screens have stored there.
    if (!accountServerData.hasSetupData) await logicClient.ApiGetSetupData();
    for (const [name, value] of Object.entries({ ...this.switched, music: musicVolume, sound: soundVolume })) {
      accountServerData.setSetupDataValue(name, value);
    }
    await logicClient.ApiSaveSetupData(accountServerData.getSetupData());
  }
}
register('SetupForm', SetupForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.SET_UP_FORM]: SetupForm;
  }
}

/** Writes one line into each label of the holder, and hides the labels that are left over. */
function showLines(holder: Node | null, lines: readonly { desc: string }[]): void {
  holder!.findComponents(Label).forEach((label, i) => {
    label.node.active = i < lines.length;
    label.text = lines[i]?.desc ?? '';
  });
}
