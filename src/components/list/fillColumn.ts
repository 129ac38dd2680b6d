import { type ComponentClass, Layout, Node, type ScrollView } from '../../engine';
import { fillSlots } from '../base/slots';
import type { ScrollListItem } from './ScrollListItem';

/** The options that a `ui.scrollView` needs for `fillColumn`. */
export const COLUMN = { content: { layout: { kind: 'vertical', resize: 'container', spacingY: 10 } } } as const;

type PlaceOptions<T> = Parameters<typeof fillSlots<T, ScrollListItem<T>>>[3];

/**
 * Fills a scroll view with rows of text, each as high as its own text. All rows exist at once, so this is for pages
 * that one reads from the top, and not for lists of hundreds.
 */
export async function fillColumn<T>(
  scrollView: ScrollView | null,
  type: ComponentClass<ScrollListItem<T>>,
  records: readonly T[],
  options?: PlaceOptions<T>,
): Promise<void> {
  await fillPlaces(scrollView!.content!, type, records, options);
}

/** Fills any node that has a layout with rows of different heights. By default they are as wide as the node. */
export async function fillPlaces<T>(
  holder: Node,
  type: ComponentClass<ScrollListItem<T>>,
  records: readonly T[],
  options?: PlaceOptions<T>,
  width = holder.width,
): Promise<void> {
  while (holder.children.length < records.length) holder.addChild(newPlace(width));
  await fillSlots(holder, type, records, options);
}

function newPlace(width: number): Node {
  const place = new Node('row');
  place.setSize(width, 0);
  Object.assign(place.addComponent(Layout), { kind: 'vertical', resize: 'container' });
  return place;
}
