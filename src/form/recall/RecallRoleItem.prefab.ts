/*
 * Lays out the panel for a returning player: the gift on the left, the inviter on the right, and
 * the recharge awards below with the shared claim button. RecallRoleItem fills it and decides
 * which parts show.
 */
import { button, editBox, FONT, HEADING, LEFT, label, NOTE, section, text } from '../../components/kit';
import { prefab } from '../../engine';
import { itemPlaces } from '../base/rows/look';
import { claimButton, RECALL_PANEL } from './look';
import type { RecallPanel } from './RecallPanel';
import { RecallRoleItem } from './RecallRoleItem';

/**
 * The node names match the fields of RecallRoleItem. unboundNode and boundNode fill the same
 * section, and draw shows at most one of them. The three recharge slots stand 288 apart and the
 * award grids are 280 wide, so 8 units stay free between neighbours.
 */
export default prefab(RecallRoleItem, RECALL_PANEL, (ui) => [
  section(ui, { size: [388, 260], light: true, at: [-234, 124] }, [
    text(ui, '回归大礼包', { ...HEADING, fontSize: FONT.value, at: [0, 92] }),
    itemPlaces(ui, 'giftGridNode', 4, { at: [0, 14] }),
    button(ui, 'giftBtn', { text: '立即领取', textName: 'giftLabel', width: 180, at: [0, -84] }),
  ]),
  section(ui, { size: [460, 260], light: true, at: [198, 124] }, [
    ui.node('unboundNode', {}, [
      text(ui, '与邀请人绑定，共同完成任务获取更多奖励', { ...HEADING, at: [0, 92] }),
      editBox(ui, 'uinEditBox', { width: 300, inputMode: 'code', placeholder: '请输入邀请人游戏ID', at: [0, 30] }),
      text(ui, '友情提示成功激活玩家即可获得100钻石奖励', { ...NOTE, at: [0, -22] }),
      button(ui, 'bindBtn', { text: '立即绑定', kind: 'secondary', width: 180, at: [0, -84] }),
    ]),
    ui.node('boundNode', {}, [
      label(ui, 'inviterLabel', { ...HEADING, maxWidth: 430, at: [0, 36] }),
      button(ui, 'inviteBtn', { text: '邀请一起组队', kind: 'secondary', width: 200, at: [0, -84] }),
    ]),
  ]),
  label(ui, 'rechargeLabel', { ...HEADING, ...LEFT, at: [-420, -38] }),
  ui.node(
    'rechargeGridNode',
    { at: [0, -122] },
    [-288, 0, 288].map((x) => ui.plain({ at: [x, 0] })),
  ),
  claimButton(ui.for<RecallPanel>(RecallRoleItem)),
]);
