/** Tables of guilds, of any width: the heads of their columns, and their rows. */
import { COLOR, FONT, HEADING, LEFT, label, type Pair, picture, text } from '../../../components/kit';
import { type ComponentClass, type Entry, type LabelOptions, prefab, type Ui } from '../../../engine';
import { HEAD, tableHead } from '../../base/rows/look';
import { GuildRankListItem } from './GuildRankListItem';
import { GuildRow } from './GuildRow';

/** Where the five columns about a guild begin and end, counted from the middle of the row. */
export type Span = readonly [left: number, right: number];

/** `x` is the place of a column and `room` the widest that its text may be, both as fractions of the span. */
const COLUMNS = [
  { head: '公会名称', field: 'guildNameLabel', x: 0, room: 0.3, style: { ...HEADING, ...LEFT } },
  { head: '等级', field: 'guildLevelLabel', x: 0.35, room: 0.08, style: { bold: true } },
  { head: '会长', field: 'chiefManNameLabel', x: 0.54, room: 0.26, style: {} },
  { head: '人数', field: 'memberCountLabel', x: 0.74, room: 0.1, style: {} },
  { head: '贡献', field: 'contributionLabel', x: 0.9, room: 0.2, style: { ...HEADING, color: COLOR.chilliDark } },
] as const;

const placeIn = ([left, right]: Span, { x, room }: { x: number; room: number }): LabelOptions => ({
  at: [left + x * (right - left), 0],
  maxWidth: room * (right - left),
});

export const guildHeads = <C>(ui: Ui<C>, span: Span): Entry[] =>
  COLUMNS.map((column) => text(ui, column.head, { ...HEAD, ...(column.x ? {} : LEFT), ...placeIn(span, column) }));

export const guildRowPrefab = <C extends GuildRow>(
  type: ComponentClass<C>,
  width: number,
  span: Span,
  more: (ui: Ui<C>) => Entry[],
) =>
  prefab(type, { size: [width + 4, 64], sprite: picture('section') }, (ui) => [
    ...COLUMNS.map((column) =>
      label(ui.for<GuildRow>(GuildRow), column.field, { ...column.style, ...placeIn(span, column) }),
    ),
    ...more(ui),
  ]);

const rankSpan = (width: number): Span => [104 - width / 2, width / 2 - 12];

export const guildRankHead = <C>(ui: Ui<C>, width: number, at: Pair): Entry =>
  tableHead(ui, width, at, [
    text(ui, '排名', { ...HEAD, at: [48 - width / 2, 0] }),
    ...guildHeads(ui, rankSpan(width)),
  ]);

export const guildRankRowPrefab = (width: number) =>
  guildRowPrefab(GuildRankListItem, width, rankSpan(width), (ui) => [
    ui.node('selectNode', { sprite: 'image/form/modes/chosen', size: [width + 4, 64], active: false }),
    ui.sprite('medalSprite', { at: [48 - width / 2, 0] }),
    label(ui, 'rankIndexLabel', { fontSize: FONT.name, bold: true, maxWidth: 70, at: [48 - width / 2, 0] }),
  ]);

export const SEARCH_TABLE = { width: 836, span: [-394, 270], buttonX: 346 } as const;
