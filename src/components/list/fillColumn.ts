import { type ComponentClass, Layout, Node, type ScrollView } from '../../engine';
import { prefabPathOf } from '../base/ownership';
import { fillSlots } from '../base/slots';
import type { ScrollListItem } from './ScrollListItem';

/** For the `ui.scrollView` that is to hold such rows. */
export const COLUMN = { content: { layout: { kind: 'vertical', resize: 'container', spacingY: 10 } } } as const;

type PlaceOptions<T> = Parameters<typeof fillSlots<T, ScrollListItem<T>>>[4];

/**
 * Rows of words in a scroll view, each as high as its own prefab grows. All of them are there at once, so this is for
 * pages that are read from the top, and not for lists of hundreds.
 */
export async function fillColumn<T>(
  scrollView: ScrollView | null,
  type: ComponentClass<ScrollListItem<T>>,
  records: readonly T[],
  options?: PlaceOptions<T>,
): Promise<void> {
  await fillPlaces(scrollView!.content!, type, records, options);
}

/** The same in any node with a layout. Each place is as wide as asked for, or as the node. */
export async function fillPlaces<T>(
  holder: Node,
  type: ComponentClass<ScrollListItem<T>>,
  records: readonly T[],
  options?: PlaceOptions<T>,
  width = holder.width,
): Promise<void> {
  while (holder.children.length < records.length) holder.addChild(newPlace(width));
  await fillSlots(holder, type, prefabPathOf(type), records, options);
}

function newPlace(width: number): Node {
  const place = new Node('row');
  place.setSize(width, 0);
  Object.assign(place.addComponent(Layout), { kind: 'vertical', resize: 'container' });
  return place;
}
