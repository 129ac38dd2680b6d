/** Helpers for gallery pages that show many samples side by side, each above its caption. */
import { type BinderForm, loadPrefab, makePart } from '../components/base';
import { NOTE, type Pair, text } from '../components/kit';
import type { ComponentClass, Entry, Node, Ui } from '../engine';

/** A caption, and the function that shows the sample above it. */
export type Sample = readonly [caption: string, show: (place: Node) => unknown];

export interface SampleGroup {
  samples: readonly Sample[];
  /** Position of the first sample. */
  from: Pair;
  /** Distance from one sample to the next. */
  step: Pair;
  /** How far below a sample its caption stands. */
  drop: number;
}

/** A sample that is created from a component's prefab and then filled. */
export const made =
  <C extends BinderForm>(type: ComponentClass<C>, fill: (cell: C) => unknown) =>
  async (place: Node) => {
    const cell = makePart((await loadPrefab(place, type))!, type);
    place.addChild(cell.node);
    await fill(cell);
  };

export const samplePlaces = <C>(ui: Ui<C>, groups: readonly SampleGroup[]): Entry[] =>
  groups.flatMap(({ samples, from, step, drop }) =>
    samples.map(([caption], i) =>
      ui.plain({ at: [from[0] + i * step[0], from[1] + i * step[1]] }, [
        text(ui, caption, { ...NOTE, at: [0, -drop] }),
      ]),
    ),
  );

export const showSamples = (places: Node, groups: readonly SampleGroup[]) =>
  Promise.all(groups.flatMap(({ samples }) => samples).map(([, show], i) => show(places.children[i]!)));
