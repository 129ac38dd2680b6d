// Spare: the chat shows emojis among the words of a message.

import { Component, register, Sprite, type SpriteFrame } from '../../engine';

/** One emoji, on a node of its own. */
export class EmojiItem extends Component {
  private emojiName = '';

  updateItem(frame: SpriteFrame): void {
    (this.node.getComponent(Sprite) ?? this.node.addComponent(Sprite)).frame = frame;
    this.emojiName = frame.name;
  }

  getEmojiName(): string {
    return this.emojiName;
  }
}
register('EmojiItem', EmojiItem);
