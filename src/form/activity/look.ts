/** The shared look of the screens and panels of activities. */
import { COLOR, FONT, LEFT, label, POPUP, panel, plate, stage } from '../../components/kit';
import { fitted, quiet } from '../../components/list';
import { ACTIVITY_TAB_TYPE as TAB } from '../../define';
import {
  type Bound,
  type ComponentClass,
  type Entry,
  type Label,
  type LabelOptions,
  type Node,
  prefab,
  type Ui,
} from '../../engine';
import type { EntryList } from './EntryList';

/** The right side of the hub, which each of its panels fills. */
export const HUB_PANEL = { size: [888, 568] } as const;

/** The background colour for each picture. */
const GROUNDS = {
  feast: COLOR.chilli,
  notice: COLOR.rim,
  repair: '#3C78B4',
  firewood: '#8763B5',
  breakfast: '#B8621A',
  stars: '#1E4F52',
  opening: COLOR.chilli,
  laurels: '#3C78B4',
  barter: '#4F8236',
  votes: '#8763B5',
};

type Art = keyof typeof GROUNDS;
type Place = readonly [x: number, y: number];

interface BannerTexts<C> {
  title?: string;
  titleName?: Bound<C, Label>;
  /** The line under the title, which lies on a plate. */
  noteName?: Bound<C, Label>;
  note?: string;
  /** Breaks a long note into two lines of this width. */
  noteWidth?: number;
}

const bannerGround = <C>(ui: Ui<C>, art: Art, at: Place, children: readonly Entry[] = []): Entry =>
  stage(ui, { size: [888, 128], color: GROUNDS[art], focus: [270, -32], at }, [
    ui.plain({ sprite: `image/form/activity/${art}`, anchor: [1, 0], scale: 0.94, at: [438, -60] }),
    ...children,
  ]);

function bannerTexts<C>(ui: Ui<C>, options: BannerTexts<C>): Entry[] {
  const { title = '', titleName, note = '', noteName, noteWidth } = options;
  const [titleY, noteY, noteHeight] = noteWidth ? [31, -28, 54] : [22, -31, 30];
  const light: LabelOptions = { color: COLOR.enamel, align: 'left' };
  const big: LabelOptions = { ...light, ...LEFT, fontSize: 38, bold: true, maxWidth: 430, at: [-420, titleY] };
  const width = noteWidth ? { wrapWidth: noteWidth } : { maxWidth: 484 };
  const small: LabelOptions = { ...light, fontSize: FONT.note, ...width };
  const padding = { left: 12, right: 12, top: 0, bottom: 0 };
  const layout = { kind: 'horizontal', resize: 'container', padding } as const;
  return [
    titleName ? ui.label(titleName, { text: title, ...big }) : ui.text(title, big),
    plate(ui, { size: [0, noteHeight], anchor: [0, 0.5], at: [-426, noteY], layout }, [
      noteName ? label(ui, noteName, { text: note, ...small }) : ui.text(note, small),
    ]),
  ];
}

/** A banner of 888 x 128, with a name and a note at the left and a picture at the right. `at` is its middle. */
export const banner = <C>(ui: Ui<C>, { art, at, ...texts }: BannerTexts<C> & { art: Art; at: Place }): Entry =>
  bannerGround(ui, art, at, bannerTexts(ui, texts));

/** A banner with several pictures, the children of `name`. The screen shows one of them at a time. */
export const banners = <C>(
  ui: Ui<C>,
  name: Bound<C, Node>,
  { arts, at, ...texts }: BannerTexts<C> & { arts: readonly Art[]; at: Place },
): Entry =>
  ui.plain({ at }, [
    ui.node(
      name,
      {},
      arts.map((art) => bannerGround(ui, art, [0, 0])),
    ),
    ...bannerTexts(ui, texts),
  ]);

/** The banner above the entries of each tab in the hub. */
export const HUB_BANNERS: Record<number, Art> = {
  [TAB.ACTIVITY_WELFARE]: 'feast',
  [TAB.ACTIVITY_EXCHANGE]: 'barter',
  [TAB.ACTIVITY_LIMITED_TIME]: 'firewood',
  [TAB.CONSUME]: 'laurels',
  [TAB.DAILY_WELFARE]: 'breakfast',
  [TAB.RECHARGE_RMB]: 'opening',
};

/** A pop-up with the entries of one activity under a banner. */
export const entryListPrefab = <C extends EntryList>(type: ComponentClass<C>, title: string, art: Art) =>
  prefab(type, POPUP, (own) => {
    const ui = own.for<EntryList>(type);
    return panel(ui, { size: [948, 640], at: [0, -26], title, titleName: 'formTitleLabel', close: 'closeBtn' }, [
      banner(ui, { art, at: [0, 212], title, titleName: 'activityNoteLabel', noteName: 'activityTimeLabel' }),
      ui.scrollList('activityScrollViewNode', {
        size: [892, 438],
        at: [0, -75],
        with: [fitted(), quiet('steamer', '活动还没开始，过些时候再来看看')],
      }),
    ]);
  });
