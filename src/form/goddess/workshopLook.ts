/*
 * Lays out a screen for working on equipment in three parts: the piece with its materials and
 * attributes, the terms below it, and the scrolling list on the right. It only builds entries and
 * keeps no state. The caller passes in the picture, the wording and the entries of the terms, so
 * different screens can share one arrangement.
 */
import { COLOR, cells, FONT, HEADING, label, onPicture, plate, section, text } from '../../components/kit';
import { quiet } from '../../components/list';
import type { Entry, Ui } from '../../engine';
import { ATTR_SIZE } from '../base/AttrGrid';
import { workPlace } from '../role/look';
import type { EquipWorkshop } from './EquipWorkshop';

/**
 * The three parts add up to this size: their outer edges lie at -552 and 552 across, and at -270
 * and 270 down.
 */
export const WORKSHOP = { size: [1104, 540] } as const;
/**
 * Fits the gap that the parts leave at the bottom: it spans -38 to 142, between the terms, which
 * end at -52, and the list, which starts at 156.
 */
export const WORK_BUTTON = { look: 'l', width: 180, at: [52, -206] } as const;

/** The chosen piece with its materials, `terms` such as the price below it, and the list of equipment on the right. */
export const workshop = (
  ui: Ui<EquipWorkshop>,
  look: { picture: string; attrs: string; none: string; more: string },
  terms: readonly Entry[],
): Entry[] => [
  workPlace(ui, look.picture, { size: [696, 400], at: [-204, 70] }, [
    plate(ui, { size: [132, 44], at: [-266, 162] }, [label(ui, 'equipNameLabel', { ...HEADING, color: COLOR.enamel })]),
    ui.node('makeEquipNode', { at: [0, 108], scale: 1.4 }),
    label(ui, 'pieceNameLabel', { ...onPicture(FONT.body), maxWidth: 170, at: [0, 22] }),
    text(ui, '需要材料', { ...onPicture(FONT.note), at: [226, 150] }),
    cells(ui, 'makeMaterialNode', 4, { columns: 2, at: [226, 56] }),
    text(ui, look.attrs, { ...HEADING, fontSize: FONT.note, at: [0, -68] }),
    ui.slots(
      'equipAttrNode',
      7,
      {
        size: ATTR_SIZE,
        stepX: 76,
        at: [0, -124],
        layout: { kind: 'horizontal', spacingX: 24, resize: 'container' },
      },
      () => [text(ui, '', { ...onPicture(FONT.note), name: 'name', at: [0, -44] })],
    ),
  ]),
  section(ui, { size: [500, 128], at: [-302, -206] }, terms),
  section(ui, { size: [396, 540], at: [354, 0] }, [
    ui.scrollList('propsScrollViewNode', { size: [384, 530], with: [quiet('shelf', look.none, look.more)] }),
  ]),
];
