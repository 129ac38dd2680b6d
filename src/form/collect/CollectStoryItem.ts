import { setPicture } from '../../components/base';
import { type Node, register, Sprite } from '../../engine';
import { CollectPanel } from './CollectPanel';

/** The book's page of stories, which is a single picture. */
export class CollectStoryItem extends CollectPanel {
  storyNode!: Node;

  protected fill(): void {
    void setPicture(this.storyNode.getComponent(Sprite), 'image/story/1');
  }
}
register('CollectStoryItem', CollectStoryItem);
