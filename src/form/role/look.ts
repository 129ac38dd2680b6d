/** The look that all panels for working on equipment share. */
import { niche, type Pair } from '../../components/kit';
import type { Entry, Ui } from '../../engine';

export const art = (name: string) => `image/form/role/${name}`;

/** A tiled niche with the picture of a kitchen device. */
export const workPlace = <C>(
  ui: Ui<C>,
  name: string,
  options: { size: Pair; at: Pair },
  children: readonly Entry[],
): Entry => niche(ui, options, [ui.plain({ sprite: art(name) }), ...children]);
