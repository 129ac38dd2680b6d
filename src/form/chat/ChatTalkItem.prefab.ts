/*
 * Draws both forms of a chat message on top of each other: a player's words with head, name and
 * bubble, or a strip with a notice. ChatTalkItem shows one of them and hides the other. The sizes
 * here are only a start, since it fits the bubble, the strip and the whole node to the words.
 */
import { COLOR, FONT, HEADING, LEFT, label, NOTE, RIGHT } from '../../components/kit';
import { prefab } from '../../engine';
import { ChatTalkItem } from './ChatTalkItem';
import { chatPicture } from './look';

/**
 * Puts the origin at the top left, so that a node which grows with its words grows downwards.
 * ChatTalkItem counts on this when it adds up heights: a strip with one line of 22 and 6 above and
 * below is 34 high.
 */
const FROM_CORNER = { anchor: [0, 1] } as const;

export default prefab(ChatTalkItem, { size: [604, 84], ...FROM_CORNER }, (ui) => [
  ui.node('chatNode', {}, [
    ui.node('headNode', { sprite: chatPicture('head'), size: [66, 66], at: [33, -34] }),
    ui.plain({ sprite: chatPicture('level'), at: [33, -65] }, [
      label(ui, 'roleLevelLabel', { fontSize: FONT.count, bold: true, color: COLOR.enamel, maxWidth: 32 }),
    ]),
    label(ui, 'roleNameLabel', { ...HEADING, ...LEFT, fontSize: FONT.note, maxWidth: 220, at: [84, -14] }),
    // Titles are drawn for the place above a figure's head, so this one has to be moved down.
    ui.node('roleTitleNode', { at: [84, -14] }, [ui.plain({ scale: 0.3, at: [104, -36] })]),
    label(ui, 'chatTimeLabel', { ...NOTE, ...RIGHT, at: [604, -14] }),
    ui.node('bubbleNode', { sprite: chatPicture('bubble'), size: [120, 44], at: [82, -30], ...FROM_CORNER }, [
      ui.plain({ sprite: chatPicture('bubble_tail'), at: [-3, -18] }),
      ui.node('playRecordAudio', { sprite: chatPicture('voice'), at: [50, -22] }),
      ui.richText('talkLabel', { fontSize: FONT.body, lineHeight: 26, at: [16, -10], ...FROM_CORNER }),
    ]),
  ]),
  ui.node('systemNode', { sprite: chatPicture('notice'), size: [604, 34], ...FROM_CORNER }, [
    ui.plain({ sprite: 'image/icon/event', scale: 0.52, at: [22, -17] }),
    ui.richText('systemMessageLabel', {
      fontSize: FONT.note,
      lineHeight: 22,
      bold: true,
      color: '#1E5A59',
      at: [44, -6],
      ...FROM_CORNER,
    }),
  ]),
]);
