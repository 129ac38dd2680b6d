import { type ComponentClass, Layout, Node, type ScrollView } from '../../engine';
import { prefabPathOf } from '../base/ownership';
import { fillSlots } from '../base/slots';
import type { ScrollListItem } from './ScrollListItem';

/** For the `ui.scrollView` that is to hold such rows. */
export const COLUMN = { content: { layout: { kind: 'vertical', resize: 'container', spacingY: 10 } } } as const;

/**
 * Rows of words in a scroll view, each as high as its own prefab grows. All of them are there at once, so this is for
 * pages that are read from the top, and not for lists of hundreds.
 */
export async function fillColumn<T>(
  scrollView: ScrollView | null,
  type: ComponentClass<ScrollListItem<T>>,
  records: readonly T[],
): Promise<void> {
  const { content } = scrollView!;
  while (content!.children.length < records.length) content!.addChild(newPlace(content!.width));
  await fillSlots(content, type, prefabPathOf(type), records);
}

function newPlace(width: number): Node {
  const place = new Node('row');
  place.setSize(width, 0);
  Object.assign(place.addComponent(Layout), { kind: 'vertical', resize: 'container' });
  return place;
}
