/** The parts of all screens in which the guide speaks. They stand in one column, to the right of the speaker. */
import { SkeletonView } from '../../components/base';
import {
  button,
  COLOR,
  column,
  FONT,
  HEADING,
  LEFT,
  label,
  niche,
  type Pair,
  panel,
  picture,
  RIGHT,
  row,
  section,
  stage,
  text,
} from '../../components/kit';
import type { Bound, Entry, Label, Node, NodeOptions, Ui } from '../../engine';
import { GuideDialog } from './GuideDialog';
import { ModelIntro } from './ModelIntro';

export const COLUMN_X = 130;
const WIDTH = 1120;

/** The place of the speaker's feet. Figures are drawn looking left; the negative scale turns them towards the text. */
export const SPEAKER = { at: [-590, -340], scale: [-1.5, 1.5] } satisfies NodeOptions;
export const speaker = <C>(ui: Ui<C>, options: NodeOptions = { with: [SkeletonView] }) =>
  ui.for(GuideDialog).node('npcNode', { ...SPEAKER, ...options });

/** The speaker's name, the text and the buttons. `more` are buttons that only one screen has. */
export function talkPanel<C>(screen: Ui<C>, more: Entry[]): Entry {
  const ui = screen.for(GuideDialog);
  return ui.node('talkBottomNode', { at: [COLUMN_X, -240], active: false }, [
    ...panel(ui, { size: [WIDTH, 200] }, [
      label(ui, 'npcTalkLabel', {
        ...LEFT,
        anchor: [0, 1],
        fontSize: FONT.value,
        lineHeight: 38,
        color: COLOR.ink,
        wrapWidth: WIDTH - 100,
        at: [50 - WIDTH / 2, 64],
      }),
      row(ui, { gap: 16, anchor: [1, 0.5], at: [WIDTH / 2 - 36, -48] }, [
        button(ui, 'skipGuideBtn', { text: '跳过引导', kind: 'secondary', active: false }),
        ...more,
        button(ui, 'goToBtn', { text: '立即前往', width: 190, active: false }),
        button(ui, 'nextTalkBtn', { text: '下一步', width: 190, active: false }),
        button(ui, 'closeBtn', { text: '我知道了', width: 190 }),
      ]),
    ]),
    ui.plain({ sprite: picture('ribbon'), size: [260, 64], at: [170 - WIDTH / 2, 100] }, [
      label(ui, 'npcNameLabel', { fontSize: FONT.title, bold: true, color: COLOR.enamel, maxWidth: 150, at: [0, 1] }),
    ]),
  ]);
}

/** A stage above the text, for what the speaker shows the player. */
export const showcase = <C>(ui: Ui<C>, name: Bound<C, Node>, size: Pair, children: Entry[]): Entry =>
  ui.node(name, { at: [COLUMN_X, 70], active: false }, [stage(ui, { size, color: '#1E5A59' }, children)]);

export function cardShowcase<C>(screen: Ui<C>): Entry {
  const ui = screen.for(GuideDialog);
  return showcase(
    ui,
    'awardCardNode',
    [720, 280],
    [ui.slots('cardSlotsNode', 3, { size: [160, 168], stepX: 176, scale: 1.25 })],
  );
}

const FACTS_WIDTH = 400;

/** Explains a card, a mouse or a piece of equipment. 1120 x 380, and hidden until a model is set. */
export function modelIntro<C>(screen: Ui<C>, options: NodeOptions): Entry {
  const ui = screen.for(ModelIntro);
  const caption = { ...LEFT, at: [-FACTS_WIDTH / 2, 0] } as const;
  const fact = (words: Entry, name: Bound<ModelIntro, Label>) =>
    ui.plain({ size: [FACTS_WIDTH, 30] }, [
      words,
      label(ui, name, { ...HEADING, ...RIGHT, maxWidth: 300, at: [FACTS_WIDTH / 2, 0] }),
    ]);
  return ui.plain({ name: 'singleCardNode', with: [ModelIntro], active: false, ...options }, [
    ...panel(ui, { size: [WIDTH, 380] }, [
      niche(ui, { size: [636, 316], at: [-214, 0] }, [ui.node('miniBattleNode')]),
      label(ui, 'modelNameLabel', { ...HEADING, ...LEFT, fontSize: FONT.page, maxWidth: FACTS_WIDTH, at: [126, 136] }),
      column(ui, { gap: 4, anchor: [0.5, 1], at: [326, 106] }, [
        section(ui, { size: [FACTS_WIDTH + 8, 124] }, [
          label(ui, 'modelDescLabel', {
            ...LEFT,
            fontSize: FONT.body,
            lineHeight: 28,
            wrapWidth: FACTS_WIDTH - 24,
            at: [12 - FACTS_WIDTH / 2, 0],
          }),
        ]),
        fact(label(ui, 'baseTypeText', caption), 'baseTypeLabel'),
        fact(label(ui, 'upgradeTypeText', caption), 'upgradeTypeLabel'),
        fact(text(ui, '训练能力', caption), 'skillTypeLabel'),
        fact(text(ui, '获取途径', caption), 'originTypeLabel'),
      ]),
    ]),
  ]);
}

export const waitCover = <C>(ui: Ui<C>): Entry =>
  ui.for(GuideDialog).node('waitNode', { size: [1800, 720], blocker: true, active: false });
