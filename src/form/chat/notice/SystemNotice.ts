/*
 * Fills one marquee message and measures it: the labels get their text first, then the words are
 * placed after the name, and the node is widened to fit.
 */
import { BinderForm, setShown } from '../../../components/base';
import { plainName, plainWords } from '../../../core/words';
import { COMM_CANNEL, MESSAGE_TYPE } from '../../../define';
import { type Label, register } from '../../../engine';
import type { ChatMessageData } from '../../../protocols/records';
import { messageWords } from '../messageWords';

const LONGEST = 120;
/** What players say in writing or aloud. */
export const TALK: number[] = [MESSAGE_TYPE.HALL, MESSAGE_TYPE.AUDIO];

/** A message that moves through the marquee. Its x is its left end. */
export class SystemNotice extends BinderForm {
  roleNameLabel!: Label;
  messageLabel!: Label;

  updateSystemNotice(record: ChatMessageData): void {
    const { messageType, channel, roleName, uin = 0 } = record;
    const [name, words] = [this.roleNameLabel, this.messageLabel];
    const isSpoken = TALK.includes(messageType) && channel === COMM_CANNEL.HALL;
    name.text = isSpoken ? `[${plainName(roleName)}][${uin}]` : '';
    setShown(isSpoken, name);
    words.text =
      plainWords(messageWords(record), LONGEST) + (isSpoken || messageType === MESSAGE_TYPE.NOTICE ? ' ' : '');
    // With one icon the name starts at x 36, so a name 100 wide puts the words at 36 + 100 + 8 =
    // 144. Without a name they start at 36.
    words.node.x = name.node.x + (isSpoken ? name.node.width + 8 : 0);
    // Needs the new x and text of the words, so it comes last.
    this.node.width = words.node.x + words.node.width;
  }
}
register('SystemNotice', SystemNotice);
