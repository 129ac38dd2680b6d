// Spare: the chat shows announcements in the same list as all other messages.

import { richWords } from '../../core/words';
import { Component, RichText, register } from '../../engine';

interface Announcement {
  content: string;
}

/** A message of the system, on a node of its own. */
export class AnnounceItem extends Component {
  private data: Announcement | null = null;

  updateItem(data: Announcement): void {
    this.data = data;
    const words = this.node.getComponent(RichText) ?? this.node.addComponent(RichText);
    words.text = `<color=#ffccff>【系统消息】</color>${richWords(data.content)}`;
  }

  getData(): Announcement | null {
    return this.data;
  }
}
register('AnnounceItem', AnnounceItem);
