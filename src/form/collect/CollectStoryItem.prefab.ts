/*
 * Lays out the story page as one wide sprite, left without a picture until `fill` loads it, plus
 * the award button.
 */
import { prefab } from '../../engine';
import { CollectPanel } from './CollectPanel';
import { CollectStoryItem } from './CollectStoryItem';
import { awardButton } from './look';

export default prefab(CollectStoryItem, {}, (ui) => [
  ui.node('storyNode', { sprite: {}, size: [1300, 540] }),
  awardButton(ui.for(CollectPanel), [526, -212]),
]);
