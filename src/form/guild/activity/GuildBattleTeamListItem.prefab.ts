/*
 * Lays out a row of the team list, with its columns at the x positions that the panel's heads use
 * too. The status text and the buttons share the last column, since the row class shows text
 * during a battle and buttons only while the team is ready.
 */
import { button, COLOR, HEADING, label, picture, row } from '../../../components/kit';
import { prefab } from '../../../engine';
import { chapterPicture } from '../../chapter/look';
import { BOARD } from './battleLook';
import { GuildBattleTeamListItem } from './GuildBattleTeamListItem';
import { ROW_HEIGHT, TEAM_COLUMNS as X } from './teamColumns';

const size = [BOARD.width, ROW_HEIGHT] as const;
/**
 * Two buttons with the gap of 16 take 164. Join and leave exclude each other, so three don't
 * appear together.
 */
const SMALL = { kind: 'secondary', look: 's', width: 74 } as const;

export default prefab(GuildBattleTeamListItem, { size, sprite: picture('section') }, (ui) => [
  ui.node('selectNode', { sprite: chapterPicture('chosen'), size }),
  label(ui, 'captainLabel', { ...HEADING, maxWidth: 128, at: [X.captain, 0] }),
  label(ui, 'countLabel', { ...HEADING, color: COLOR.rim, at: [X.count, 0] }),
  label(ui, 'mapNameLabel', { maxWidth: 116, at: [X.map, 0] }),
  label(ui, 'statusLabel', { bold: true, color: COLOR.chilliDark, at: [X.actions, 0] }),
  row(ui, { gap: 16, at: [X.actions - 2, 0] }, [
    button(ui, 'joinBtn', { ...SMALL, text: '加入' }),
    button(ui, 'inviteBtn', { ...SMALL, text: '邀请' }),
    button(ui, 'leaveBtn', { ...SMALL, text: '退出', kind: 'danger' }),
  ]),
]);
