/** Rows and columns close up when a child is hidden or changes its size, and are as long as what they hold. */
import type { Bound, Entry, Node, NodeOptions, Ui } from '../../engine';

interface LineOptions<C> extends NodeOptions {
  /** The field that the line is bound to. */
  bind?: Bound<C, Node>;
  gap?: number;
}

/** The height of a line of common text. */
const TEXT_HEIGHT = 26;

/** Puts children from left to right. `at` is the middle of the row or, with `anchor: [0, 0.5]`, its left end. */
export function row<C>(ui: Ui<C>, { bind, gap = 8, ...rest }: LineOptions<C>, children: readonly Entry[]): Entry {
  const height = Math.max(TEXT_HEIGHT, ...children.map(({ options }) => options.size?.[1] ?? 0));
  const layout = { kind: 'horizontal', spacingX: gap, resize: 'container' } as const;
  return line(ui, bind, { size: [0, height], layout, ...rest }, children);
}

/**
 * Puts children from the top down; they keep their own x. `at` is the middle of the column or, with `anchor: [0.5, 1]`,
 * its upper end.
 */
export function column<C>(ui: Ui<C>, { bind, gap = 8, ...rest }: LineOptions<C>, children: readonly Entry[]): Entry {
  const width = Math.max(0, ...children.map(({ options }) => options.size?.[0] ?? 0));
  const layout = { kind: 'vertical', spacingY: gap, resize: 'container' } as const;
  return line(ui, bind, { size: [width, 0], layout, ...rest }, children);
}

const line = <C>(ui: Ui<C>, bind: Bound<C, Node> | undefined, options: NodeOptions, children: readonly Entry[]) =>
  bind ? ui.node(bind, options, children) : ui.plain(options, children);
