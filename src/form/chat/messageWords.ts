import { untagged } from '../../core/words';
import { MESSAGE_TYPE } from '../../define';
import type { ChatMessageData } from '../../protocols/records';

/** The words of a message. Only the servers write notices; what players type stays as they have typed it. */
export const messageWords = ({ messageType, message }: ChatMessageData): string =>
  messageType === MESSAGE_TYPE.NOTICE ? untagged(message) : message;
