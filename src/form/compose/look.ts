/** The parts that the panels of the compose house share. */
import { COLOR, FONT, LEFT, label, onPicture, picture, RIGHT, seal, text } from '../../components/kit';
import { COST_TYPE } from '../../define';
import type { Bound, Button, Entry, Label, Node, Ui } from '../../engine';
import {
  BENCH,
  benchPicture,
  CAPTION,
  cost,
  costCaption,
  SUBJECT_NAME,
  shelf,
  terms,
  termsLine,
  tick,
  tool,
} from '../base/workbench';
import type { GamblePanel, WorkPanel } from './WorkPanel';

/** The distance (x) from the middle, for two cards side by side. */
export const TWIN = 98;
const [CLOVER_X, CHARM_X] = [-BENCH.shelf - 44, -BENCH.shelf + 44];

/** Gives access to fields that several panels share. The compiler can't find them while the panel's type is generic. */
const part = <Shared>(ui: unknown) => ui as Ui<Shared>;

/** The card that is worked on, with its name and the outline of its place. */
export function subject<C>(ui: Ui<C>, holder: Bound<C, Node>, name: Bound<C, Label>, caption: string, x = 0): Entry[] {
  const [at, scale] = [[x, BENCH.subject - (x ? 7 : 0)] as const, x ? 1.2 : 1.4];
  return [
    ui.plain({ sprite: benchPicture('card_place'), at, scale }),
    text(ui, caption, { bold: true, fontSize: FONT.body, color: COLOR.muted, at }),
    ui.node(holder, { at, scale }),
    label(ui, name, { ...SUBJECT_NAME, at: [x, BENCH.name] }),
  ];
}

/** The places of the props that are used up. */
export const ingredients = <C>(ui: Ui<C>, name: Bound<C, Node>, caption: string, count: number): Entry[] => [
  text(ui, caption, { ...CAPTION, fontSize: FONT.note, at: [0, BENCH.materialCaption] }),
  ui.slots(name, count, { size: [72, 72], stepX: 88, sprite: picture('cell'), at: [0, BENCH.materials + 10] }),
];

/** An empty place on a shelf, which opens a picker. */
export const pickButton = <C>(ui: Ui<C>, name: Bound<C, Button>, x: number): Entry =>
  ui.button(name, { sprite: picture('cell'), size: [72, 72], at: [x, BENCH.onShelf] }, [
    ui.plain({ sprite: picture('plus') }),
  ]);

export const talents = <C>(ui: Ui<C>, name: Bound<C, Node>, side: -1 | 1, caption: string): Entry[] => [
  shelf(ui, side),
  text(ui, caption, { ...onPicture(FONT.note), at: [side * BENCH.shelf, 85] }),
  ui.slots(name, 2, { size: [52, 52], stepX: 68, scale: 1.25, at: [side * BENCH.shelf, BENCH.onShelf - 3] }),
];

export const helpTool = <C extends WorkPanel>(ui: Ui<C>): Entry =>
  tool(part<WorkPanel>(ui), 'helpBtn', benchPicture('help'), '帮助');

/** The chance and the three costs. Two of these are optional, and have a check box. */
export function gambleTerms<C extends GamblePanel>(own: Ui<C>, currency = COST_TYPE.COIN): Entry[] {
  const ui = part<GamblePanel>(own);
  return [
    ...terms(ui, '成功率', 'probabilityLabel'),
    costCaption(ui),
    cost(ui, 'costCoinLabel', currency, BENCH.price),
    tick(ui, 'insuranceNode', 'insuranceSelectNode', [-46, BENCH.lines[0]]),
    cost(ui, 'costInsuranceLabel', COST_TYPE.INSURANCE, -28),
    tick(ui, 'moneyNode', 'moneySelectNode', [70, BENCH.lines[0]]),
    cost(ui, 'costMoneyLabel', COST_TYPE.MONEY, 90),
  ];
}

export const privilegeLine = <C extends GamblePanel>(ui: Ui<C>): Entry =>
  termsLine(part<GamblePanel>(ui), 'privilegeLabel', 2, { maxWidth: 284 });

export const rulesLink = <C>(ui: Ui<C>, name: Bound<C, Node>): Entry =>
  ui.node(name, { size: [372, 40], at: [-34, BENCH.lines[2]] }, [
    text(ui, '详细规则', { ...RIGHT, fontSize: FONT.note, bold: true, color: COLOR.rim, at: [186, 0] }),
  ]);

interface Stove {
  upgradeCardNode: Node | null;
  upgradeMaterialNode: Node | null;
  assistantGridNode: Node | null;
  protectGridNode: Node | null;
  upgradeSuccNode: Node | null;
  upgradeCardNameLabel: Label | null;
  protectPropCountLabel: Label | null;
}

/** The stove where cards are upgraded, and all around it. `place` makes the ground for the clover and the charm. */
export function stoveParts<C extends Stove>(
  own: Ui<C>,
  caption: string,
  place: (x: number, index: number) => Entry,
): Entry[] {
  const ui = part<Stove>(own);
  return [
    ...subject(ui, 'upgradeCardNode', 'upgradeCardNameLabel', caption),
    text(ui, '强化素材卡', { ...CAPTION, fontSize: FONT.note, at: [0, BENCH.materialCaption] }),
    ui.slots('upgradeMaterialNode', 3, { size: [118, 72], stepX: 140, at: [0, BENCH.materials] }),
    shelf(ui, -1),
    text(ui, '强化素材', { ...onPicture(FONT.note), at: [-BENCH.shelf, 85] }),
    text(ui, '四叶草', { ...CAPTION, at: [CLOVER_X, BENCH.shelfEdge] }),
    text(ui, '保级符', { ...CAPTION, at: [CHARM_X, BENCH.shelfEdge] }),
    ...[CLOVER_X, CHARM_X].map(place),
    ui.node('assistantGridNode', { at: [CLOVER_X, BENCH.onShelf] }),
    ui.node('protectGridNode', { at: [CHARM_X, BENCH.onShelf] }),
    label(ui, 'protectPropCountLabel', { ...onPicture(FONT.note), ...RIGHT, at: [CHARM_X + 30, BENCH.onShelf - 21] }),
    seal(ui, 'upgradeSuccNode', '强化成功', { at: [0, 138], active: false }),
  ];
}

export const optionCaption = <C>(ui: Ui<C>, words: string, x: number, y: number, color: string = COLOR.text): Entry =>
  text(ui, words, { ...LEFT, color, at: [x + 26, y] });
