/*
 * Lays out a player's profile: the cards on the left, the figure on the right, and under it name,
 * level, id and guild. `addFriendBtn` and `friendNode` lie at almost the same place, because
 * `RoleInfoForm` shows at most one of them.
 */
import {
  button,
  HEADING,
  LEFT,
  label,
  POPUP,
  panel,
  RIGHT,
  row,
  scrollBar,
  seal,
  section,
  stage,
  text,
} from '../../components/kit';
import { quiet } from '../../components/list';
import { sideTabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { art } from './look';
import { RoleInfoForm } from './RoleInfoForm';

/**
 * Used for the panel and again for the side tabs, which must match it.
 */
const SIZE = [980, 596] as const;
const AT = [54, -20] as const;

/**
 * Measured from their centres, the left section spans x from -460 to 56 and the right column from
 * 72 to 460. This leaves a gap of 16 between them and 30 to either edge of the 980 wide panel.
 */
export default prefab(RoleInfoForm, POPUP, (ui) => [
  ...panel(ui, { size: SIZE, at: AT, title: '玩家信息', close: 'closeBtn' }, [
    section(ui, { size: [516, 520], at: [-202, -8] }, [
      ui.scrollList('cardScrollViewNode', {
        size: [504, 508],
        bar: scrollBar(250),
        with: [quiet('shelf', '还没有五星以上的卡牌')],
      }),
    ]),
    stage(ui, { size: [388, 340], at: [266, 82], color: '#2B7A75' }, [
      ui.plain({ sprite: art('platter'), at: [0, -4], scale: 1.1 }),
      ui.node('figureNode', { at: [0, -34], scale: 1.1 }),
    ]),
    section(ui, { size: [388, 168], at: [266, -184] }, [
      row(ui, { anchor: [0, 0.5], at: [-174, 61] }, [
        label(ui, 'roleNameLabel', { ...HEADING, maxWidth: 210 }),
        ui.node('roleVipLevelNode', { sprite: {}, size: [56, 26] }),
      ]),
      label(ui, 'roleLevelLabel', { ...HEADING, ...RIGHT, maxWidth: 70, at: [174, 61] }),
      text(ui, '游戏ID：', { ...LEFT, at: [-174, 31] }),
      label(ui, 'roleUinLabel', { ...LEFT, at: [-78, 31] }),
      label(ui, 'roleGuildNameLabel', { ...LEFT, maxWidth: 348, at: [-174, 1] }),
      button(ui, 'addFriendBtn', { text: '加为好友', width: 348, at: [0, -47] }),
      seal(ui, 'friendNode', '已是好友', { at: [0, -46] }),
    ]),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: SIZE, at: AT }),
]);
