/*
 * Edits the guild's bulletin in a box, whose text can be saved or sent to the hall's chat. The box
 * starts with the bulletin from the guild data, or empty without one. Saving is handed to
 * onUpdateBulletin, while sending has to pass several checks before anything goes out.
 */
import { isDoubleTap, onTap } from '../../../components/base';
import { guildServerData } from '../../../data/guildServerData';
import { heldCount } from '../../../data/items';
import { COMM_CANNEL, GAME_PROP_ID } from '../../../define';
import { FormPath } from '../../../define/client';
import { slideTips } from '../../../dialog/slideTips';
import { type Button, type EditBox, register } from '../../../engine';
import { composeLine, sendLine } from '../../chat/sendLine';
import { checkBulletin } from '../rules';
import { onUpdateBulletin } from './onUpdateBulletin';
import { PropSpendingForm } from './PropSpendingForm';

/** Changes the guild's bulletin, or sends it to everybody's chat, which costs a loudspeaker. */
export class GuildBulletinForm extends PropSpendingForm {
  static override prefabPath = FormPath.GUILD_BULLETIN_FORM;
  protected readonly propID = GAME_PROP_ID.LOUDSPEAKER;

  bulletinEditBox!: EditBox;
  updateBulletinBtn!: Button;
  recruitBtn!: Button;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    onUpdateBulletin(this.updateBulletinBtn, this.bulletinEditBox, '更新公告成功');
    onTap(this.recruitBtn, () => this.onClickRecruitGuildBulletin());
  }

  override initForm(): Promise<void> {
    this.bulletinEditBox.text = guildServerData.getGuildData()?.bulletin ?? '';
    return super.initForm();
  }

  /**
   * Sends what is in the box at the moment, saved or not, and does not change the guild's
   * bulletin.
   */
  private onClickRecruitGuildBulletin(): unknown {
    const { text } = this.bulletinEditBox;
    if (!checkBulletin(text)) return;
    if (heldCount(this.propID) <= 0) return slideTips.addTips('大喇叭不足');
    const line = composeLine(COMM_CANNEL.HALL, text);
    // A second tap would send the line again and cost another loudspeaker. This is asked last,
    // when there is a line to send.
    if (!line || isDoubleTap(this.recruitBtn.node)) return;
    return sendLine(this.recruitBtn, line, {
      show: ({ message }) => slideTips.addTips(message),
      accepted: () => slideTips.addTips('发送成功'),
    });
  }
}
register('GuildBulletinForm', GuildBulletinForm);

/**
 * Tells the types of formMgr which class belongs to this path.
 */
declare module '../../../core/formMgr' {
  interface Screens {
    [FormPath.GUILD_BULLETIN_FORM]: GuildBulletinForm;
  }
}
