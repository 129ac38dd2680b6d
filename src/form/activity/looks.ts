/** What the screens and panels of activities have in common. */
import { COLOR, LEFT, label, POPUP, panel, plate, stage } from '../../components/kit';
import {
  type Bound,
  type ComponentClass,
  type Entry,
  type Label,
  type LabelOptions,
  prefab,
  type Ui,
} from '../../engine';
import type { EntryList } from './EntryList';

/** The right side of the hub, which each of its panels fills. */
export const HUB_PANEL = { size: [888, 568] } as const;

/** Each picture has its own ground. */
const GROUNDS = {
  feast: COLOR.chilli,
  notice: COLOR.rim,
  repair: '#3C78B4',
  firewood: '#8763B5',
  breakfast: '#DE8420',
  stars: '#1E4F52',
  opening: COLOR.chilli,
  laurels: '#3C78B4',
};

interface BannerOptions<C> {
  art: keyof typeof GROUNDS;
  /** Of its middle. */
  at: readonly [x: number, y: number];
  title?: string;
  titleName?: Bound<C, Label>;
  /** The line under the title, which lies on a plate. */
  noteName?: Bound<C, Label>;
  note?: string;
}

/** 888 x 128: a name and a note at the left, the picture at the right. */
export function banner<C>(ui: Ui<C>, { art, at, title = '', titleName, note = '', noteName }: BannerOptions<C>): Entry {
  const big: LabelOptions = { ...LEFT, fontSize: 38, bold: true, color: COLOR.enamel, maxWidth: 430, at: [-420, 22] };
  const small: LabelOptions = { fontSize: 16, color: COLOR.enamel, maxWidth: 560 };
  const padding = { left: 16, right: 16, top: 0, bottom: 0 };
  const layout = { kind: 'horizontal', resize: 'container', padding } as const;
  return stage(ui, { size: [888, 128], color: GROUNDS[art], focus: [270, -32], at }, [
    ui.plain({ sprite: `image/form/activity/${art}`, anchor: [1, 0], at: [438, -60] }),
    titleName ? ui.label(titleName, { text: title, ...big }) : ui.text(title, big),
    plate(ui, { size: [0, 30], anchor: [0, 0.5], at: [-422, -31], layout }, [
      noteName ? label(ui, noteName, { text: note, ...small }) : ui.text(note, small),
    ]),
  ]);
}

/** A pop-up with the entries of one activity under a banner. */
export const entryListPrefab = <C extends EntryList>(
  type: ComponentClass<C>,
  title: string,
  art: keyof typeof GROUNDS,
) =>
  prefab(type, POPUP, (own) => {
    const ui = own.for<EntryList>(type);
    return panel(ui, { size: [948, 640], at: [0, -26], title, titleName: 'formTitleLabel', close: 'closeBtn' }, [
      banner(ui, { art, at: [0, 212], title, titleName: 'activityNoteLabel', noteName: 'activityTimeLabel' }),
      ui.scrollList('activityScrollViewNode', { size: [892, 438], at: [0, -75] }),
      label(ui, 'emptyLabel', {
        text: '活动还没开始，过些时候再来看看',
        fontSize: 20,
        color: COLOR.muted,
        at: [0, -60],
      }),
    ]);
  });
