/** What the shared rows look like. `more` adds the parts that only one list has. */
import {
  button,
  COLOR,
  column,
  FONT,
  HEADING,
  IN_BAR,
  LEFT,
  label,
  NOTE,
  type Pair,
  picture,
  progressBar,
  RIGHT,
  row,
  seal,
} from '../../../components/kit';
import {
  type Bound,
  type ComponentClass,
  type Entry,
  Mask,
  type Node,
  type NodeOptions,
  prefab,
  type Ui,
} from '../../../engine';
import { PROP_SIZE } from '../propParts';
import { AwardRow, COST_PLACES } from './AwardRow';
import { LogRow } from './LogRow';
import { RankRow } from './RankRow';
import type { RankTierRow } from './RankTierRow';
import { RoleRow } from './RoleRow';

type More<C> = (ui: Ui<C>) => Entry[];

/** Ids and other notes in rows. They are darker than elsewhere, since the first three places have coloured grounds. */
export const ROW_NOTE = { ...NOTE, color: COLOR.text } as const;

const rowPrefab = <C extends AwardRow | RoleRow>(
  type: ComponentClass<C>,
  width: number,
  height: number,
  build: More<C>,
) => prefab(type, { size: [width + 4, height + 4], sprite: picture('section') }, build);

/** A row of places for item cells, for any prefab. Empty places take up no room. */
export const itemPlaces = <C>(
  ui: Ui<C>,
  bind: Bound<C, Node>,
  count: number,
  options: NodeOptions & { gap?: number } = {},
): Entry =>
  row(
    ui,
    { bind, ...options },
    Array.from({ length: count }, () => ui.plain({ size: PROP_SIZE })),
  );

/**
 * A row of 888 x 80, with room for four goods, or for three costs and what they buy. `under` adds lines below the
 * description.
 */
export const awardRowPrefab = <C extends AwardRow>(type: ComponentClass<C>, more?: More<C>, under?: More<C>) =>
  rowPrefab(type, 888, 80, (own) => {
    const ui = own.for<AwardRow>(AwardRow);
    return [
      column(ui, { gap: 4, at: [-282, 0] }, [
        label(ui, 'descLabel', { ...HEADING, ...LEFT, at: [-140, 0] }),
        progressBar(ui, 'progressBar', { width: 280 }, [label(ui, 'progressLabel', IN_BAR)]),
        ...(under?.(own) ?? []),
      ]),
      row(ui, { gap: 4, anchor: [0, 0.5], at: [-106, 0] }, [
        itemPlaces(ui, 'costGridNode', COST_PLACES, { gap: 4 }),
        ui.node('arrowNode', { sprite: picture('arrow_to') }),
        itemPlaces(ui, 'awardGridNode', 4),
      ]),
      button(ui, 'actionBtn', { textName: 'actionLabel', at: [353, 0] }),
      seal(ui, 'receivedNode', '已领取', { at: [353, 0] }),
      ...(more?.(own) ?? []),
    ];
  });

/** A row that is 80 high. The player takes up 400 from its left edge; the rest is for `more`. */
export const roleRowPrefab = <C extends RoleRow>(type: ComponentClass<C>, width: number, more?: More<C>) =>
  rowPrefab(type, width, 80, (own) => {
    const ui = own.for<RoleRow>(RoleRow);
    const left = -width / 2;
    return [
      ui.node('headNode', { sprite: picture('head_frame'), at: [left + 46, 0] }),
      row(ui, { anchor: [0, 0.5], at: [left + 94, 15] }, [
        label(ui, 'roleNameLabel', { ...HEADING, maxWidth: 180 }),
        ui.sprite('vipSprite', { size: [56, 26] }),
      ]),
      row(ui, { gap: 12, anchor: [0, 0.5], at: [left + 94, -16] }, [
        label(ui, 'roleLevelLabel', { ...NOTE, bold: true, color: COLOR.text }),
        label(ui, 'onlineStatusLabel', { ...NOTE, bold: true }),
        label(ui, 'noteLabel', { ...NOTE, maxWidth: 180 }),
      ]),
      ...(more?.(own) ?? []),
    ];
  });

/** A row of 736 x 76. */
export const rankRowPrefab = <C extends RankRow>(type: ComponentClass<C>, more?: More<C>) =>
  rowPrefab(type, 736, 76, (own) => {
    const ui = own.for<RankRow>(RankRow);
    return [
      ui.sprite('medalSprite', { at: [-316, 0] }),
      label(ui, 'rankIndexLabel', { fontSize: FONT.name, bold: true, maxWidth: 80, at: [-316, 0] }),
      ui.node('headNode', { at: [-212, -34] }),
      column(ui, { gap: 4, at: [-96, 0] }, [
        ui.sprite('vipSprite', { size: [56, 26] }),
        label(ui, 'roleLevelLabel', { fontSize: FONT.count, bold: true, maxWidth: 110 }),
      ]),
      column(ui, { gap: 3, at: [-12, -1] }, [
        label(ui, 'roleNameLabel', { ...HEADING, ...LEFT, maxWidth: 180 }),
        label(ui, 'noteLabel', { ...ROW_NOTE, ...LEFT, maxWidth: 180 }),
      ]),
      column(ui, { gap: 2, at: [344, 0] }, [
        label(ui, 'rankValueLabel', { ...HEADING, ...RIGHT, fontSize: FONT.name, maxWidth: 168 }),
        label(ui, 'valueNoteLabel', { ...ROW_NOTE, ...RIGHT, maxWidth: 168 }),
      ]),
      ...(more?.(own) ?? []),
    ];
  });

/** A row of 736 x 106, with room for three awards, or more of them that are smaller. */
export const rankTierRowPrefab = <C extends RankTierRow>(type: ComponentClass<C>, more?: More<C>) =>
  rowPrefab(type, 736, 106, (own) => {
    const ui = own.for<RankTierRow>(type);
    return [
      ui.sprite('medalSprite', { at: [-322, 0], scale: 1.2 }),
      label(ui, 'rankIndexLabel', { fontSize: FONT.name, bold: true, maxWidth: 80, at: [-322, 0] }),
      label(ui, 'rankDescLabel', { ...LEFT, maxWidth: 360, at: [-268, 0] }),
      ui.node('roleRankNode', { size: [480, 106], anchor: [0.77, 0.5] }, [
        ui.node('headNode', { sprite: picture('head_frame'), at: [-234, 0] }),
        row(ui, { anchor: [0, 0.5], at: [-186, 29] }, [
          label(ui, 'roleNameLabel', { ...HEADING, maxWidth: 160 }),
          label(ui, 'roleLevelLabel', { fontSize: FONT.count, bold: true }),
          ui.sprite('vipSprite', { size: [56, 26] }),
        ]),
        label(ui, 'noteLabel', { ...ROW_NOTE, ...LEFT, maxWidth: 264, at: [-186, 1] }),
        label(ui, 'rankValueLabel', { ...LEFT, bold: true, color: COLOR.chilliDark, maxWidth: 264, at: [-186, -27] }),
      ]),
      column(ui, { gap: 0, at: [221, 0] }, [
        itemPlaces(ui, 'awardGridNode', 5, { gap: 4 }),
        ui.node('titleNameNode', { size: [270, 22] }, [
          label(ui, 'titleNameLabel', {
            ...LEFT,
            fontSize: FONT.note,
            bold: true,
            color: COLOR.rim,
            maxWidth: 264,
            at: [-132, 0],
          }),
        ]),
      ]),
      ...(more?.(own) ?? []),
    ];
  });

export const HEAD = { bold: true, color: COLOR.enamel };

/** The bar over a list, for the names of its columns in the style `HEAD`. */
export const tableHead = <C>(ui: Ui<C>, width: number, at: Pair, heads: readonly Entry[]): Entry =>
  ui.plain({ sprite: { path: picture('ground'), color: '#1E5A58' }, size: [width + 4, 40], at }, heads);

/** A log entry of one or two lines: an icon for its topic, the words, and the time at the right. */
export const logRowPrefab = <C extends LogRow<unknown>>(type: ComponentClass<C>, width: number, lines: 1 | 2) => {
  const height = lines === 1 ? 48 : 76;
  const room = width - 178;
  const words = lines === 1 ? { maxWidth: room } : { wrapWidth: room, lineHeight: 27 };
  return prefab(type, { size: [width, height] }, (own) => {
    const ui = own.for<LogRow<unknown>>(LogRow);
    return [
      ui.sprite('iconSprite', { size: [32, 32], at: [28 - width / 2, 1] }),
      // The mask cuts off words that don't fit into two lines.
      ui.plain({ size: [room + 4, height - 8], at: [-33, 1], with: lines > 1 ? [Mask] : [] }, [
        label(ui, 'logLabel', { ...LEFT, ...words, at: [-room / 2, 0] }),
      ]),
      label(ui, 'timeLabel', { ...NOTE, ...RIGHT, at: [width / 2 - 12, 1] }),
      ui.plain({ sprite: picture('divider'), size: [width, 2], at: [0, 1 - height / 2] }),
    ];
  });
};
