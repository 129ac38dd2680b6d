/** The page of notices, rules and agreements: a picture, and each paragraph on a card of its own. */
import { COLOR, FONT, HEADING, LEFT, label, panel, picture, scrollBar, stage } from '../../../components/kit';
import { COLUMN, fillColumn } from '../../../components/list';
import { MoreBelow } from '../../../components/list/MoreBelow';
import type { HelpInfo } from '../../../config/records/game';
import {
  type Bound,
  type Button,
  type ComponentClass,
  type Entry,
  type Label,
  prefab,
  type ScrollView,
  type Ui,
} from '../../../engine';
import type { ParagraphItem } from '../rows/ParagraphItem';

export const TEXT_PAGE = [900, 560] as const;

/** The text beside the picture. */
export const TEXT = { size: [556, 480], at: [142, -9] } as const;

const GROUNDS = { notice: '#2F837D', lesson: '#7D62A6', contract: '#3C78B4', diary: '#C9772E' };

interface TextPageOptions<C> {
  art: keyof typeof GROUNDS;
  /** The scroll view that `showParagraphs` fills. */
  cards: Bound<C, ScrollView>;
  close: Bound<C, Button>;
  title?: string;
  titleName?: Bound<C, Label>;
}

export const paragraphView = <C>(
  ui: Ui<C>,
  name: Bound<C, ScrollView>,
  size: readonly [number, number],
  at: readonly [number, number],
): Entry => ui.scrollView(name, { ...COLUMN, size, at, bar: scrollBar(size[0] / 2 + 8), with: [MoreBelow] });

/** The panel and its picture, without the text. The position of `content` counts from the middle of the panel. */
export const textFrame = <C>(ui: Ui<C>, { art, ...rest }: Omit<TextPageOptions<C>, 'cards'>, content: Entry): Entry[] =>
  panel(ui, { size: TEXT_PAGE, ...rest }, [
    stage(ui, { size: [272, 482], color: GROUNDS[art], focus: [0, 69], at: [-286, -9] }, [
      ui.plain({ sprite: `image/form/pages/${art}` }),
    ]),
    content,
  ]);

export const textPage = <C>(ui: Ui<C>, { cards, ...rest }: TextPageOptions<C>): Entry[] =>
  textFrame(ui, rest, paragraphView(ui, cards, TEXT.size, TEXT.at));

/** Fills the page with one card for each paragraph. If there are few, they grow to the height of the page. */
export async function showParagraphs(
  view: ScrollView | null,
  type: ComponentClass<ParagraphItem>,
  paragraphs: readonly HelpInfo[],
): Promise<void> {
  await fillColumn(view, type, paragraphs);
  if (!view?.isValid || !paragraphs.length) return;
  const { content } = view;
  const spare = (content!.parent!.height - content!.height) / paragraphs.length;
  if (spare > 0) for (const card of content!.findComponents(type)) card.fit(spare);
}

export const paragraphPrefab = <C extends ParagraphItem>(type: ComponentClass<C>) =>
  prefab(type, { size: [556, 80], anchor: [0, 0.5], sprite: picture('section') }, (own) => {
    const ui = own.for<ParagraphItem>(type);
    return [
      ui.node('discNode', { sprite: 'image/form/pages/disc', at: [48, 0] }),
      ui.node('upGradeIconStarNode', { sprite: {}, size: [50, 50], at: [48, 0] }),
      ui.node(
        'wordsNode',
        { size: [0, 0], at: [92, 0], layout: { kind: 'vertical', resize: 'container', spacingY: 2 } },
        [
          label(ui, 'titleLabel', { ...HEADING, ...LEFT, lineHeight: 28, maxWidth: 440 }),
          ui.richText('descRichText', { fontSize: FONT.note, lineHeight: 28, color: COLOR.text, anchor: [0, 0.5] }),
        ],
      ),
    ];
  });
