/*
 * Fills one line of the chat strip from a message record, with the sender's name and time only for
 * messages of type `HALL`.
 */
import { BinderForm, onTap } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { dateText } from '../../core/timeUtil';
import { plainName, plainWords } from '../../core/words';
import { MESSAGE_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { type Label, register } from '../../engine';
import type { ChatMessageData } from '../../protocols/records';

const NOBODY: Partial<ChatMessageData> = {};
const GAPS = 16;
const LONGEST = 60;

/** One message in the town's chat strip. */
export class SystemMessagesItem extends BinderForm {
  chatTimeLabel!: Label;
  roleNameLabel!: Label;
  messageLabel!: Label;
  messageData: ChatMessageData | null = null;

  updateItem(record: ChatMessageData, callBack?: (record: ChatMessageData) => unknown): void {
    this.messageData = record;
    // For other types the fields come from the empty `NOBODY`, so the name is '', the time is 0
    // and there is no `uin` to open, even if the record has them.
    const { uin, roleName = '', sendTime = 0 } = record.messageType === MESSAGE_TYPE.HALL ? record : NOBODY;
    const [name, time, message] = [this.roleNameLabel, this.chatTimeLabel, this.messageLabel];
    // Name and time get their texts before the message is measured, since their widths are
    // subtracted: a name of 80 and a time of 50 in a line of 352 leave 352 - 80 - 50 - 16 = 206.
    name.text = plainName(roleName);
    name.node.active = roleName !== '';
    time.text = dateText(sendTime, 'hh:mm:ss');
    // A long message is cut off, so that it doesn't run into the time.
    message.maxWidth = this.node.width - name.node.width - time.node.width - GAPS;
    message.text = plainWords(record.message, LONGEST);
    if (uin) onTap(name.node, () => formMgr.openFormPath(FormPath.ROLE_INFO_FORM, uin));
    callBack?.(record);
  }
}
register('SystemMessagesItem', SystemMessagesItem);
