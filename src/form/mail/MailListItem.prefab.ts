/*
 * Lays out one row of the mail list, with a picture cell at the left, three lines of text and the
 * state marks at the right. Marks that share a place are all built here; MailListItem.updateItem
 * then shows at most one of takenNode, readNode and unreadNode.
 */
import { COLOR, FONT, HEADING, LEFT, label, NOTE, picture, seal, text } from '../../components/kit';
import { prefab } from '../../engine';
import { MailListItem } from './MailListItem';

/**
 * The selection picture takes this size too, so it covers the whole row.
 */
const SIZE = [440, 96] as const;

export default prefab(MailListItem, { size: SIZE, sprite: picture('section') }, (ui) => [
  ui.node('selectNode', { sprite: 'image/form/mail/chosen', size: SIZE }),
  ui.plain({ sprite: picture('cell'), at: [-172, 0] }, [
    ui.node('mailIconNode', { sprite: 'image/icon/mail' }),
    ui.node('stampNode'),
  ]),
  label(ui, 'titleLabel', { ...HEADING, ...LEFT, maxWidth: 236, at: [-124, 25] }),
  label(ui, 'typeLabel', { ...NOTE, ...LEFT, bold: true, color: COLOR.rim, at: [-124, -2] }),
  label(ui, 'timeLabel', { ...NOTE, ...LEFT, at: [-124, -26] }),
  seal(ui, 'takenNode', '已领取', { at: [168, 4], scale: 0.92 }),
  ui.node('readNode', { sprite: 'image/form/mail/read', at: [190, 25] }),
  ui.node('unreadNode', { sprite: 'image/form/mail/unread', at: [180, 25] }, [
    text(ui, '未读', { fontSize: FONT.note, bold: true, color: COLOR.enamel }),
  ]),
]);
