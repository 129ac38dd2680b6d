/*
 * Lays out the friends screen: a picture with the friend count on the left, the scrolling list on
 * the right, and tabs beside the panel. A small card with a friend's details and four actions lies
 * in the same dialog as the list and starts hidden. FriendForm finds the nodes by their names.
 */
import {
  button,
  COLOR,
  FONT,
  HEADING,
  LEFT,
  label,
  POPUP,
  panel,
  picture,
  plate,
  row,
  section,
  stage,
  text,
} from '../../components/kit';
import { quiet } from '../../components/list';
import { sideTabs } from '../../components/menu/look';
import { prefab, type Ui } from '../../engine';
import { chatPicture } from '../chat/look';
import { FriendForm } from './FriendForm';

/**
 * Shared by the panel and the side tabs, so that the tabs move along when the panel is moved or
 * resized.
 */
const FRAME = { size: [1180, 640], at: [40, -16] } as const;
/**
 * Spread first in each button, so that a button can still replace the kind, as the chat and delete
 * buttons do.
 */
const ACTION = { kind: 'secondary', width: 160 } as const;

const CAPTION = { color: COLOR.muted } as const;
/**
 * One line of caption and value at height y. It begins at x -76, exactly under the friend's name.
 */
const line = (y: number) => ({ gap: 4, anchor: [0, 0.5], at: [-76, y] }) as const;

const actions = (ui: Ui<FriendForm>) =>
  ui.node('friendOptNode', { size: [408, 296], active: false }, [
    ...panel(ui, { size: [400, 292] }, [
      ui.node('headNode', { sprite: picture('head_frame'), at: [-128, 80] }),
      label(ui, 'roleLevelLabel', { fontSize: FONT.count, bold: true, at: [-128, 31] }),
      label(ui, 'roleNameLabel', { ...HEADING, ...LEFT, fontSize: FONT.name, maxWidth: 240, at: [-76, 100] }),
      row(ui, line(66), [text(ui, '游戏id :', CAPTION), label(ui, 'roleUinLabel')]),
      row(ui, line(38), [text(ui, '公会：', CAPTION), label(ui, 'guildNameLabel', { maxWidth: 190 })]),
      button(ui, 'roleDetailBtn', { ...ACTION, text: '玩家信息', at: [-86, -20] }),
      button(ui, 'chatFriendBtn', { ...ACTION, text: '玩家私聊', kind: 'primary', at: [86, -20] }),
      // Farther away than usual, since a friend is deleted without a question.
      button(ui, 'blackFriendBtn', { ...ACTION, text: '拉入黑名单', at: [-86, -92] }),
      button(ui, 'deleteFriendBtn', { ...ACTION, text: '删除好友', kind: 'danger', at: [86, -92] }),
    ]),
  ]);

/**
 * The picture ends at x -280 and the dialog begins at -270, which leaves a gap of 10 between them.
 */
export default prefab(FriendForm, POPUP, (ui) => [
  ...panel(ui, { ...FRAME, title: '好友', close: 'closeBtn' }, [
    stage(ui, { size: [280, 568], color: '#C9664F', focus: [0, 0], at: [-420, -10] }, [
      ui.plain({ sprite: chatPicture('tea_time') }),
      plate(ui, { size: [232, 44], at: [0, -244] }, [label(ui, 'countLabel', { bold: true, color: COLOR.enamel })]),
    ]),
    ui.node('dialog', { size: [832, 568], at: [146, -10] }, [
      section(ui, { size: [832, 568], light: true }),
      ui.node('friendListNode', {}, [
        ui.scrollList('friendScrollViewNode', { size: [824, 558], with: [quiet('table', '')] }),
      ]),
      ui.node('panelNode'),
      actions(ui),
    ]),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: FRAME.size, at: FRAME.at }),
]);
