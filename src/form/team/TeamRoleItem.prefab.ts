/*
 * Builds one member place in two states that lie over each other: a vacancy, and a member with
 * figure, pennant, buttons and names. TeamRoleItem shows one of them at a time, which is why both
 * can put text at the same height. Only the light plate behind that text belongs to both.
 */
import { button, COLOR, column, FONT, HEADING, label, NOTE, onPicture, row, section, text } from '../../components/kit';
import { prefab } from '../../engine';
import { teamPicture } from './look';
import { TeamRoleItem } from './TeamRoleItem';

/**
 * The leave button names its caption `leaveLabel` instead of fixing a text, because the words
 * depend on whose place it is.
 */
export default prefab(TeamRoleItem, {}, (ui) => [
  section(ui, { size: [204, 56], light: true, at: [0, -146] }),
  ui.node('emptyNode', {}, [
    ui.plain({ sprite: teamPicture('vacancy'), at: [0, 18] }),
    text(ui, '虚位以待', { ...HEADING, color: COLOR.muted, at: [0, -146] }),
  ]),
  ui.node('memberNode', {}, [
    ui.node('figureNode', { at: [0, -70] }),
    ui.node('captainNode', { at: [-70, 84] }, [
      ui.plain({ sprite: teamPicture('pennant'), scale: 1.15 }),
      text(ui, '队长', { ...onPicture(FONT.note), at: [0, 8] }),
    ]),
    row(ui, { at: [0, 146] }, [
      ui.node('friendNode', { sprite: 'image/icon/friend', size: [40, 40] }),
      button(ui, 'addFriendBtn', { text: '加好友', kind: 'secondary', look: 's', width: 88 }),
      button(ui, 'leaveBtn', { textName: 'leaveLabel', kind: 'danger', look: 's', width: 76 }),
    ]),
    column(ui, { gap: 0, at: [0, -146] }, [
      label(ui, 'nameLabel', { ...HEADING, fontSize: FONT.note, maxWidth: 188 }),
      label(ui, 'guildLabel', { ...NOTE, maxWidth: 188 }),
    ]),
  ]),
]);
