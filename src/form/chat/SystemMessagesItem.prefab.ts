/*
 * Lays out one line of chat, with the name and the message in a row from the left edge and the
 * time at the right edge.
 */
import { COLOR, FONT, LEFT, label, RIGHT, row } from '../../components/kit';
import { prefab } from '../../engine';
import { SystemMessagesItem } from './SystemMessagesItem';

/**
 * Half of it gives both edges, -176 and 176.
 */
const WIDTH = 352;
const NAME = { ...LEFT, fontSize: FONT.note, bold: true, color: COLOR.yolk, maxWidth: 104 };

export default prefab(SystemMessagesItem, { size: [WIDTH, 22] }, (ui) => [
  row(ui, { anchor: [0, 0.5], at: [-WIDTH / 2, 0] }, [
    // A tap elsewhere on the line opens the chat.
    label(ui, 'roleNameLabel', { ...NAME, blocker: true }),
    label(ui, 'messageLabel', { ...LEFT, fontSize: FONT.note, smallestFont: FONT.note, color: COLOR.enamel }),
  ]),
  label(ui, 'chatTimeLabel', { ...RIGHT, fontSize: FONT.count, color: COLOR.mint, at: [WIDTH / 2, 0] }),
]);
